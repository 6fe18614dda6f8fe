import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { failureReason } from '#lib/bridge/failures/failure.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import type { M365Site } from './records.ts';

/** The sites that the person reaches, or why nobody knows. */
export type KnownSites =
  | { ok: true; sites: readonly M365Site[] }
  /** Without a reason, the other side did not answer. */
  | { ok: false; reason: string | undefined };

/** Null before a page of Microsoft's files was opened. */
export const knownSites = createStateSlot<KnownSites | null>('m365-sites', null);

export function siteNameOf(siteId: string): string | null {
  const known = knownSites.get();
  const sites = known?.ok ? known.sites : [];
  return sites.find((site) => site.siteId === siteId)?.name ?? null;
}

const MOST_PAGES = 10;

export async function readSites(bridge: RouteBridge): Promise<void> {
  const sites: M365Site[] = [];
  try {
    let after: string | null = null;
    for (let page = 0; page < MOST_PAGES; page += 1) {
      const answer: { items: readonly M365Site[]; next: string | null } = await bridge.invoke(
        'm365:sites',
        after === null ? {} : { after },
      );
      sites.push(...answer.items);
      after = answer.next;
      if (after === null) break;
    }
    knownSites.set({ ok: true, sites });
  } catch (failure) {
    const reason = failureReason(failure);
    // They are still there when Microsoft is only busy.
    const isPassing = reason === undefined || reason === 'throttled' || reason === 'unavailable';
    if (!isPassing || !knownSites.get()?.ok) knownSites.set({ ok: false, reason });
  }
}
