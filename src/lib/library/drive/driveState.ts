import { myArtifactsHref } from '#lib/core/routes/library.ts';
import { withQuery } from '#lib/core/routes/address.ts';
import type { ListRequest } from '../channels.ts';
import {
  LIBRARY_SORTS,
  LIBRARY_VIEWS,
  RECENCY_PERIODS,
  type LibrarySort,
  type LibraryView,
  type RecencyPeriod,
} from '../listing.ts';
import { listUrlState, type ListUrlState } from '../listUrlState.ts';
import { viewOrFallback } from '../viewChoices.ts';

/** What of a person's files is shown, and how; the address says all of it. */
export interface DriveState extends ListUrlState<LibrarySort> {
  q: string;
  /** "none" is outside any project; null, wherever they are. */
  project: string | null;
  /** The open folder; null at the root. */
  folder: string | null;
  recency: RecencyPeriod | null;
  pinned: boolean;
  view: LibraryView;
  /** The artefact whose details stand beside the list. */
  details: string | null;
}

const list = listUrlState<LibrarySort>({
  sorts: LIBRARY_SORTS,
  defaultSort: 'recent',
  ascending: ['name', 'kind'],
  path: myArtifactsHref,
});

export function readDriveState(
  { searchParams: query }: { searchParams: Pick<URLSearchParams, 'get'> },
  defaultView: LibraryView = LIBRARY_VIEWS[0],
): DriveState {
  return {
    ...list.read(query),
    q: (query.get('q') ?? '').trim(),
    project: query.get('project') || null,
    folder: query.get('folder') || null,
    recency: RECENCY_PERIODS.find((period) => period === query.get('recency')) ?? null,
    pinned: query.get('pinned') === '1',
    view: viewOrFallback(query.get('view'), defaultView),
    details: query.get('details') || null,
  };
}

/** The address of the drive with some of its state changed. The list begins at its first rows again. */
export function driveHref(
  state: DriveState,
  patch: Partial<DriveState> = {},
  defaultView: LibraryView = LIBRARY_VIEWS[0],
): string {
  const next = { ...state, start: 0, ...patch };
  if (patch.sort !== undefined && patch.dir === undefined) next.dir = list.defaultDir(patch.sort);
  // A folder belongs to one project.
  if (patch.project !== undefined && patch.folder === undefined) next.folder = null;
  if (next.folder !== state.folder && patch.details === undefined) next.details = null;
  return withQuery(myArtifactsHref(), {
    q: next.q,
    kind: next.kind,
    project: next.project,
    folder: next.folder,
    recency: next.recency,
    pinned: next.pinned ? '1' : null,
    sort: next.sort === list.defaultSort ? null : next.sort,
    order: next.dir === list.defaultDir(next.sort) ? null : next.dir,
    view: next.view === defaultView ? null : next.view,
    start: next.start > 0 ? next.start : null,
    details: next.details,
  });
}

/** What takes every filter away and stays where the person is. */
export const NO_FILTERS = { q: '', kind: null, recency: null, pinned: false } as const;

/** Without a folder in mind: these look through all of them. */
export function isSearch({ q, pinned, folder, kind, recency }: DriveState): boolean {
  return q !== '' || pinned || (folder === null && (kind !== null || recency !== null));
}

/** Whether rows may be missing that lie in the open folder. */
export const isFiltered = (state: DriveState) =>
  isSearch(state) || state.kind !== null || state.recency !== null;

export function driveListRequest(state: DriveState): ListRequest {
  const { sort, dir, folder, project, kind, pinned, q, recency } = state;
  return {
    sort,
    dir,
    ...(!isSearch(state) && { folderId: folder }),
    ...(project !== null && { projectId: project === 'none' ? null : project }),
    ...(kind !== null && { kind }),
    ...(pinned && { pinnedOnly: true }),
    ...(q !== '' && { q }),
    ...(recency !== null && { recency }),
  };
}
