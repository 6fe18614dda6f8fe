import type { Connectable } from '#lib/area/connectable.ts';
import { sectionContent, type SectionContent } from '#lib/area/settingsSection.ts';
import ConnectorsSection from './ConnectorsSection.svelte';
import { readConnectors } from './readConnectors.ts';

export async function connectorsContent(known: readonly Connectable[]): Promise<SectionContent> {
  const offers = await Promise.all(
    known.map(async ({ provider, content }) => ({ provider, ...(await content()) })),
  );
  return sectionContent({
    keys: offers.flatMap(({ keys }) => keys),
    read: (bridge, url) => readConnectors(offers, bridge, url),
    view: ConnectorsSection,
  });
}
