/*
 * Keeps the document libraries of each opened site in a shared state slot. readLibraries asks the
 * bridge and fills it; the two lookups read only what is already there.
 */
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import type { M365SiteLibrary } from './records.ts';

/** The document libraries of the sites that were opened, by the ids of the sites. */
const known = createStateSlot<ReadonlyMap<string, readonly M365SiteLibrary[]>>(
  'm365-libraries',
  new Map(),
);

export async function readLibraries(
  bridge: RouteBridge,
  siteId: string,
): Promise<readonly M365SiteLibrary[]> {
  const { items } = await bridge.invoke('m365:libraries', { siteId });
  // A new map replaces the old one, with a fresh list for this site; when the request throws, the
  // earlier entry stays.
  known.set(new Map([...known.get(), [siteId, items]]));
  return items;
}

export const libraryNameOf = (siteId: string, driveId: string): string | null =>
  known
    .get()
    .get(siteId)
    ?.find((library) => library.driveId === driveId)?.name ?? null;

export const knowsLibraries = (siteId: string) => known.get().has(siteId);
