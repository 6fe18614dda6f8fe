import type { LoadEvent } from '@sveltejs/kit';
import type { SectionContent, SettingsSection } from '#lib/area/settingsSection.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_SETTINGS } from '#lib/core/loadKeys.ts';
import { inTimeToOpen, type OpeningRead } from '#lib/loading/opensInTime.svelte.ts';
import { sectionNamed, settingsSections } from './sections.ts';

export interface SettingsPageData {
  sections: readonly SettingsSection[];
  section: SettingsSection;
  view: SectionContent['view'];
  /** What the section shows; it may come after the page has opened. */
  opening: OpeningRead<unknown>;
}

/** Reads only what the section shows. */
export async function settingsLoad({
  params,
  url,
  fetch,
  depends,
  untrack,
}: Pick<
  LoadEvent<{ section?: string }>,
  'params' | 'url' | 'fetch' | 'depends' | 'untrack'
>): Promise<SettingsPageData> {
  depends(DEP_SETTINGS);
  const [sections] = await Promise.all([settingsSections(), bridgeReady]);
  const section = sectionNamed(params.section, sections);
  const { keys, read, view } = await section.content();
  depends(...keys);
  const bridge = loadBridge(fetch);
  const pathname = untrack(() => url.pathname);
  const opening = await inTimeToOpen(pathname, bridge ? read(bridge, url) : Promise.resolve(null));
  return { sections, section, view, opening };
}
