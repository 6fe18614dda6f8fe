import type { Connectable } from '#lib/area/connectable.ts';
import { sectionContent, type SectionContent } from '#lib/area/settingsSection.ts';
import { DEP_CONNECTIONS } from '#lib/core/loadKeys.ts';
import ConnectorsSection from './ConnectorsSection.svelte';
import { readConnectors } from './readConnectors.ts';

export async function connectorsContent(known: readonly Connectable[]): Promise<SectionContent> {
  const offers = await Promise.all(
    known.map(async ({ provider, labelKey, content }) => ({
      provider,
      labelKey,
      ...(await content()),
    })),
  );
  return sectionContent({
    keys: [...new Set([DEP_CONNECTIONS, ...offers.flatMap(({ keys }) => keys)])],
    read: (bridge, url) => readConnectors(offers, bridge, url),
    view: ConnectorsSection,
  });
}
