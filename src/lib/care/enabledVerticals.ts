import type { PageReading, StartReading } from '#lib/area/atStart.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { singleFlight } from '#lib/bridge/access/sharedRuns.ts';
import type { VerticalDirectory, VerticalRow } from '#lib/bridge/channels/verticals.ts';
import type { BridgeEnvelope } from '#lib/bridge/failures/envelope.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';

export interface VerticalsDirectory {
  rows: VerticalRow[];
  canAdminister: boolean;
}

/** The module of the care practice. */
const CARE = 'medecine';

/** The modules for a trade that this workspace has switched on; null until somebody has asked. */
export const openVerticals = createStateSlot<string[] | null>('open-verticals', null);

export function openVerticalSet(): Set<string> | null {
  const slugs = openVerticals.get();
  return slugs && new Set(slugs);
}

export function isVerticalOpen(slug: string): boolean {
  return openVerticals.get()?.includes(slug) ?? false;
}

export function hasCareVertical(slugs: readonly string[] | null): boolean {
  return slugs?.includes(CARE) ?? false;
}

/** What an answer of `verticals:list` switches on; null when it failed. */
export function enabledVerticalSlugs(answer: BridgeEnvelope<VerticalDirectory>): string[] | null {
  if (!answer.ok) return null;
  return answer.data.verticals.filter(({ enabled }) => enabled).map(({ slug }) => slug);
}

export const verticalsAtStart: StartReading<string[] | null> = {
  slot: openVerticals,
  read: async (bridge) => enabledVerticalSlugs(await bridge.invoke('verticals:list')),
};

/** Every module with its state, for the settings; null unless the same load reads which are on. */
export const verticalsDirectory: PageReading<VerticalsDirectory> = {
  async read(bridge) {
    const answer = openVerticals.known ? null : await bridge.invoke('verticals:list');
    if (!answer?.ok) return null;
    return { rows: answer.data.verticals, canAdminister: answer.data.canAdminister };
  },
};

/** Asks which modules are on, unless the page knows already. */
export const ensureVerticals = singleFlight(async () => {
  if (openVerticals.known || !hasBridge()) return;
  try {
    const slugs = enabledVerticalSlugs(await getBridge().invoke('verticals:list'));
    if (slugs) openVerticals.set(slugs);
  } catch {
    // Every module counts as off until a later call succeeds.
  }
});
