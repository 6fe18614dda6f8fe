import type { LoadEvent } from '@sveltejs/kit';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_LIBRARY } from '#lib/core/loadKeys.ts';
import { inTimeToOpen } from '#lib/loading/opensInTime.svelte.ts';
import { gatherPages } from '#lib/loading/paging.ts';
import type { AccessSummaryItem } from '#lib/sharing/channels.ts';
import type { ListRequest } from './channels.ts';
import type { LibraryStats } from './listing.ts';
import { LIST_CALL_MAX, LIST_PAGE } from './listUrlState.ts';
import type { LibraryFolder } from './records.ts';
import { earlierAsOf } from './selection.ts';
import { driveListRequest, readDriveState } from './drive/driveState.ts';

/** The files that answer one filter, as far as they were read. */
export interface DriveList {
  rows: readonly ArtifactRecord[];
  total: number;
  /** The cursor of the next page. */
  next: string | null;
  /** Null when they are not known. */
  counts: LibraryStats | null;
  /** Names the filter. */
  key: string;
  /** Why it could not be read, or not all of it. */
  error: string | null;
  /** The stamp of its first page. */
  asOf: string | null;
}

export interface DriveListing {
  list: DriveList;
  /** All of them, wherever they lie; null when they could not be read, as `access`. */
  folders: readonly LibraryFolder[] | null;
  /** The stamp of the folders. */
  foldersAsOf: string | null;
  access: readonly AccessSummaryItem[] | null;
}

interface DriveRead {
  drive: DriveListing | null;
  /** What a choice of the whole list is sent with. */
  asOf: string | null;
}

export interface DriveData extends DriveRead {
  /** The list, where it comes after the page has opened. */
  late: Promise<DriveRead> | null;
}

/** Lists as they were read last, by their filters. Links load their lists when the pointer rests on them. */
const held = new Map<string, DriveListing>();
const MOST_HELD = 5;

/** What the page showed last: whoever comes back sees it until the new is there. */
let left: DriveRead | null = null;

/** What is held is only as new as the page that shows it. */
export function forgetDrive(): void {
  const drive = [...held.values()].at(-1);
  left = drive ? withStamp(drive) : null;
  held.clear();
}

type Load = Pick<LoadEvent, 'url' | 'fetch' | 'depends'>;

export async function loadDrive({ url, fetch, depends }: Load): Promise<DriveData> {
  depends(DEP_LIBRARY);
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { drive: null, asOf: null, late: null };
  const before = takeLeft(url);
  if (before) return { ...before, late: readDrive(bridge, url) };
  const { read, late } = await inTimeToOpen(url.pathname, readDrive(bridge, url));
  return { ...(read ?? { drive: null, asOf: null }), late };
}

/** The list that was left, when it is the one that is asked for. */
function takeLeft(url: URL): DriveRead | null {
  const state = readDriveState(url);
  const before = left;
  left = null;
  const list = before?.drive?.list;
  const isSame = list?.key === keyOf(driveListRequest(state)) && list.error === null;
  const length = list?.rows.length ?? 0;
  return isSame && length > state.start && length <= state.start + LIST_PAGE ? before : null;
}

const keyOf = (request: ListRequest) => JSON.stringify(request);

async function readDrive(bridge: RouteBridge, url: URL): Promise<DriveRead> {
  const state = readDriveState(url);
  const request = driveListRequest(state);
  const key = keyOf(request);
  const before = held.get(key);
  const drive =
    before && goesOn(before.list, state.start)
      ? { ...before, list: await readMore(bridge, request, before.list) }
      : await readAll(bridge, request, { key, start: state.start, before });
  held.delete(key);
  held.set(key, drive);
  const [oldest] = held.keys();
  if (held.size > MOST_HELD && oldest !== undefined) held.delete(oldest);
  return withStamp(drive);
}

function withStamp(drive: DriveListing): DriveRead {
  const stamps = [drive.list.asOf, drive.foldersAsOf].filter((stamp) => stamp !== null);
  return { drive, asOf: stamps.length > 0 ? stamps.reduce(earlierAsOf) : null };
}

/** The person has asked for more of a list, and everything before that is there. */
const goesOn = ({ rows, next, error }: DriveList, start: number) =>
  start > 0 && rows.length === start && next !== null && error === null;

async function readMore(
  bridge: RouteBridge,
  request: ListRequest,
  list: DriveList,
): Promise<DriveList> {
  try {
    const page = { limit: LIST_PAGE, ...(list.next !== null && { after: list.next }) };
    const { rows, next } = await bridge.invoke('artifact:list', { ...request, ...page });
    const known = new Set(list.rows.map(({ artifactId }) => artifactId));
    const more = rows.filter(({ artifactId }) => !known.has(artifactId));
    return { ...list, rows: [...list.rows, ...more], next };
  } catch (failure) {
    return { ...list, error: failureText(failure) };
  }
}

async function readAll(
  bridge: RouteBridge,
  request: ListRequest,
  { key, start, before }: { key: string; start: number; before: DriveListing | undefined },
): Promise<DriveListing> {
  const [list, folders, access] = await Promise.all([
    readList(bridge, request, key, start + LIST_PAGE).catch((failure: unknown): DriveList => {
      const error = failureText(failure);
      return before ? { ...before.list, error } : { ...NOTHING, key, error };
    }),
    bridge.invoke('library:folders').catch(() => null),
    bridge.invoke('access:summary').catch(() => null),
  ]);
  return {
    list,
    folders: folders?.folders ?? [...held.values()].at(-1)?.folders ?? null,
    foldersAsOf: folders?.asOf ?? null,
    access: access?.ok ? access.data.items : null,
  };
}

const NOTHING = { rows: [], total: 0, next: null, counts: null, asOf: null };

async function readList(
  bridge: RouteBridge,
  request: ListRequest,
  key: string,
  wanted: number,
): Promise<DriveList> {
  /** What the first page alone says: how many there are, and when that was. */
  let head: Pick<DriveList, 'total' | 'counts' | 'asOf'> | undefined;
  const { rows, last } = await gatherPages(
    async (limit, after) => {
      const page = { limit, ...(after === undefined ? { total: true } : { after }) };
      const answer = await bridge.invoke('artifact:list', { ...request, ...page });
      const { total, counts, asOf } = answer;
      head ??= { total: total ?? answer.rows.length, counts, asOf };
      return answer;
    },
    wanted,
    LIST_CALL_MAX,
  );
  return { ...NOTHING, ...head, key, rows, next: last.next, error: null };
}
