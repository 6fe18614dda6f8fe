import { artifactKindOf } from '#lib/artifacts/kinds.ts';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { ARTIFACT_LOCATOR_PREFIX } from '#lib/bridge/wire/artifactAddresses.ts';
import { coverOfComposition, type ArtifactCover } from '#lib/bridge/wire/artifactCover.ts';
import { COMPOSITION_FILE, COVER_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { bareArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';

/** What artefacts such as decks show of themselves, by their ids: null for one that has nothing. */
export type Covers = ReadonlyMap<string, ArtifactCover | null>;

type Cover = [artifactId: string, ArtifactCover | null];

const COVER_BATCH = 100;

export const covers = createStateSlot<Covers>('artifact-covers', new Map(), {
  merge: (held, incoming) => new Map([...held, ...incoming]),
});

let queue = new Set<string>();
/** The latest request for each, whose answer counts. */
const underWay = new Map<string, symbol>();
/** Somebody has changed them since they were fetched. */
const outdated = new Set<string>();
/** How many cards show each at the moment. */
const shown = new Map<string, number>();
const versions = new Map<string, number>();
let listed: readonly string[] = [];
let stopFollowing: (() => void) | undefined;

/** Undefined as long as nobody has asked. */
export const coverOf = (artifactId: ArtifactId): ArtifactCover | null | undefined =>
  covers.get().get(bareArtifactId(artifactId));

/** Tells what the open list holds: the first cards that ask bring the others along. Answers how to take that back. */
export function listCovers(
  records: readonly Pick<ArtifactRecord, 'kind' | 'artifactId'>[],
): () => void {
  const own = records
    .filter(({ kind }) => artifactKindOf(kind)?.hasCover)
    .map(({ artifactId }) => bareArtifactId(artifactId));
  listed = own;
  return () => {
    if (listed === own) listed = [];
  };
}

/** Keeps the cover of an artefact as it is now, until the answered function is called. `version` is what the card knows. */
export function showCover(artifactId: ArtifactId, version: number | null): () => void {
  const id = bareArtifactId(artifactId);
  stopFollowing ??= onLive(['artifact.changed', 'resync'], (news) => {
    if (news.type === 'resync') covers.get().forEach((_, known) => renew(known));
    else if (isNews(news)) renew(news.artifactId);
  });
  if (version !== null) versions.set(id, Math.max(version, versions.get(id) ?? 0));
  shown.set(id, (shown.get(id) ?? 0) + 1);
  requestCover(id);
  return () => void shown.set(id, (shown.get(id) ?? 1) - 1);
}

/** A picture of the newest version comes after it, and makes none. */
function isNews(news: { artifactId: string; version: number; paths: readonly string[] }): boolean {
  const { artifactId, version, paths } = news;
  const known = versions.get(artifactId);
  versions.set(artifactId, Math.max(version, known ?? 0));
  return known === undefined || version > known || paths.includes(COVER_FILE);
}

function renew(id: string): void {
  outdated.add(id);
  if (shown.get(id)) requestCover(id, true);
}

const isWanted = (id: string) => !underWay.has(id) && (outdated.has(id) || !covers.get().has(id));

/** Asks for a cover together with all others that are wanted in the same moment. */
export function requestCover(artifactId: string, force = false): void {
  if (!hasBridge() || !(force || isWanted(artifactId))) return;
  if (queue.size === 0) queueMicrotask(() => void flush());
  queue.add(artifactId);
}

async function flush(): Promise<void> {
  const asked = [...queue];
  const room = Math.ceil(asked.length / COVER_BATCH) * COVER_BATCH - asked.length;
  const along = listed.filter((id) => !queue.has(id) && isWanted(id)).slice(0, room);
  queue = new Set();
  const request = Symbol('covers');
  const ids = [...asked, ...along];
  for (const id of ids) {
    underWay.set(id, request);
    outdated.delete(id);
  }
  const found = await fetchArtifactCovers(getBridge(), ids);
  const latest = ids.filter((id) => underWay.get(id) === request);
  for (const id of latest) {
    underWay.delete(id);
    if (!found.has(id)) outdated.add(id);
  }
  const news = latest.flatMap((id): Cover[] => {
    const cover = found.get(id);
    return cover === undefined ? [] : [[id, cover]];
  });
  if (news.length > 0) covers.set(new Map(news));
}

/** The ids of a request that fails are left out, and can be asked for again. */
export async function fetchArtifactCovers(
  bridge: RouteBridge | null,
  ids: readonly string[],
): Promise<Covers> {
  if (!bridge) return new Map();
  if (!isChannelAvailable('artifact:covers')) {
    return new Map(await Promise.all(ids.map((id) => readCover(bridge, id))));
  }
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

/** Where nobody answers covers, the file of the deck says how it begins. */
async function readCover(bridge: RouteBridge, id: string): Promise<Cover> {
  try {
    const path = `${ARTIFACT_LOCATOR_PREFIX}${id}/${COMPOSITION_FILE}`;
    const read = await bridge.invoke('file:read', { path });
    return [id, read.ok ? coverOfComposition(JSON.parse(read.content)) : null];
  } catch {
    // The card shows what kind of thing it is.
    return [id, null];
  }
}
