import { artifactKindOf } from '#lib/artifacts/kinds.ts';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import type { ArtifactCover } from './channels.ts';

/** What artefacts such as decks show of themselves, by their ids: null for one that has nothing. */
export type Covers = ReadonlyMap<string, ArtifactCover | null>;

type Cover = [artifactId: string, ArtifactCover | null];

const COVER_BATCH = 100;

export const covers = createStateSlot<Covers>('artifact-covers', new Map(), {
  merge: (held, incoming) => new Map([...held, ...incoming]),
});

let queue = new Set<string>();
const underWay = new Set<string>();

/** Undefined as long as nobody has asked. */
export const coverOf = (artifactId: string): ArtifactCover | null | undefined =>
  covers.get().get(artifactId);

export function deckIdsOf(
  records: readonly Pick<ArtifactRecord, 'kind' | 'artifactId'>[],
): string[] {
  return records
    .filter(({ kind }) => artifactKindOf(kind)?.hasCover)
    .map(({ artifactId }) => artifactId);
}

/** The ids of a request that fails are left out, and can be asked for again. */
export async function fetchArtifactCovers(
  bridge: RouteBridge | null,
  ids: readonly string[],
): Promise<Covers> {
  if (!bridge || !isChannelAvailable('artifact:covers')) return new Map();
  const slices = Array.from({ length: Math.ceil(ids.length / COVER_BATCH) }, (_, at) =>
    ids.slice(at * COVER_BATCH, (at + 1) * COVER_BATCH),
  );
  const answers = await Promise.all(
    slices.map(async (slice) => {
      try {
        const found = await bridge.invoke('artifact:covers', { ids: slice });
        const none = slice.map((id): Cover => [id, null]);
        return [...none, ...found.map(({ artifactId, cover }): Cover => [artifactId, cover])];
      } catch {
        return [];
      }
    }),
  );
  return new Map(answers.flat());
}

/** Asks for a cover together with all others that are wanted in the same moment. */
export function requestCover(artifactId: string, force = false): void {
  if (!hasBridge() || !isChannelAvailable('artifact:covers')) return;
  if (!force && (underWay.has(artifactId) || covers.get().has(artifactId))) return;
  if (queue.size === 0) queueMicrotask(() => void flush());
  queue.add(artifactId);
}

async function flush(): Promise<void> {
  const ids = [...queue];
  queue = new Set();
  for (const id of ids) underWay.add(id);
  const found = await fetchArtifactCovers(getBridge(), ids);
  for (const id of ids) underWay.delete(id);
  if (found.size > 0) covers.set(found);
}
