import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { ListRequest } from './channels.ts';
import { FOLDER_KIND, type LibrarySelection, type ListFilter } from './listing.ts';

/** What is chosen in a list: some rows, or the whole list but for a few. */

/** Everything that a filter finds, as it was when the list was read. */
export interface WholeList<Filter = ListRequest> {
  filter: Filter;
  asOf: string;
}

export interface SelectionState<Filter = ListRequest> {
  /** Names the rows that the choice was made among. */
  list: string;
  /** Names the filter behind those rows. */
  key: string;
  whole: WholeList<Filter> | null;
  /** The chosen rows; of a whole list those that were taken out of it again. */
  keys: ReadonlySet<string>;
}

type Choice<Filter> = Pick<SelectionState<Filter>, 'whole' | 'keys'>;

export const EMPTY_SELECTION: SelectionState<never> = {
  list: '',
  key: '',
  whole: null,
  keys: new Set(),
};

/** A click says what is chosen from now on; a check box changes what is. */
export type ChoiceMode = 'replace' | 'adjust';

/** Acts of the toolbar are for the whole choice; those of keys and of the details are for given rows. */
export type ActScope = 'choice' | 'rows';

const FOLDER_KEY = `${FOLDER_KIND}:`;

export const folderRowKey = (folderId: string) => FOLDER_KEY + folderId;

/** The folder whose row a key names; null for the row of a file. */
export const folderIdOfKey = (key: string) =>
  key.startsWith(FOLDER_KEY) ? key.slice(FOLDER_KEY.length) : null;

/** Chosen rows outlive a change of the list as long as they are in it; a whole list, as long as its filter stays. */
export function keepOrResetSelection<Filter>(
  selection: SelectionState<Filter>,
  { list, key }: { list: string; key: string },
): SelectionState<Filter> {
  const stays = selection.whole ? selection.key === key : selection.list === list;
  return stays ? selection : { ...EMPTY_SELECTION, list, key };
}

/**
 * What is chosen once the boxes of the visible rows stand as `ticked` says. Rows that were taken out of a whole list
 * (`taken`) stay out of it when the page no longer shows them.
 */
export function changeSelection<Filter>(
  mode: ChoiceMode,
  ticked: ReadonlySet<string>,
  whole: WholeList<Filter> | null,
  visible: readonly string[],
  taken: ReadonlySet<string> = new Set(),
): Choice<Filter> {
  if (!whole || mode === 'replace' || ticked.size === 0) return { whole: null, keys: ticked };
  const unticked = visible.filter((key) => !ticked.has(key));
  return { whole, keys: taken.difference(new Set(visible)).union(new Set(unticked)) };
}

/** The rows whose boxes are ticked. */
export function tickedKeys(
  { whole, keys }: Choice<unknown>,
  visible: readonly string[],
): ReadonlySet<string> {
  return whole ? new Set(visible.filter((key) => !keys.has(key))) : keys;
}

export const wholeForChoice = <Filter>(scope: ActScope, whole: WholeList<Filter> | null) =>
  scope === 'choice' ? whole : null;

export interface ChosenIds {
  artifactIds: readonly string[];
  folderIds: readonly string[];
}

/** What an act is sent. With a whole list, the ids are the exceptions. */
export function selectionPayload(
  { artifactIds, folderIds }: ChosenIds,
  whole: WholeList | null = null,
): LibrarySelection {
  const bare = artifactIds.map(bareArtifactId);
  if (!whole) return { artifactIds: bare, folderIds: [...folderIds] };
  return {
    list: listFilterOf(whole.filter),
    asOf: whole.asOf,
    exceptArtifactIds: bare,
    exceptFolderIds: [...folderIds],
  };
}

/** Artefacts and folders among the keys of rows. */
export function idsOfKeys(keys: Iterable<string>): ChosenIds {
  const artifactIds: string[] = [];
  const folderIds: string[] = [];
  for (const key of keys) {
    const folderId = folderIdOfKey(key);
    if (folderId === null) artifactIds.push(key);
    else folderIds.push(folderId);
  }
  return { artifactIds, folderIds };
}

function listFilterOf(request: ListRequest): ListFilter {
  const { folderId, projectId, kind, q, recency, pinnedOnly } = request;
  return {
    ...(folderId !== undefined && { folderId: folderId ?? 'none' }),
    ...(projectId !== undefined && { projectId: projectId ?? 'none' }),
    ...(kind && { kind }),
    ...(q && { q }),
    ...(recency && { recency }),
    ...(pinnedOnly && { pinned: true }),
  };
}

/** Stamps are numbers of up to 16 digits. */
export const earlierAsOf = (one: string, other: string) =>
  BigInt(other) < BigInt(one) ? other : one;
