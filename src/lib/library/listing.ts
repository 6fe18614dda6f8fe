import * as v from 'valibot';
import { isoDateTime } from '#lib/bridge/wire/dateTime.ts';
import { uuidSchema } from '#lib/bridge/wire/identifiers.ts';

/** What every list of the library speaks: how it is sorted and narrowed, what is chosen in it, and what came of an act. */

export const LIBRARY_SORTS = ['recent', 'name', 'kind', 'size'] as const;
export const TRASH_SORTS = ['deleted', 'name', 'size'] as const;
export const SORT_DIRECTIONS = ['asc', 'desc'] as const;
export const RECENCY_PERIODS = ['today', '7d', '30d'] as const;
export const LIBRARY_VIEWS = ['list', 'dense', 'grid'] as const;
export const REFUSAL_REASONS = [
  'not_found',
  'project_differs',
  'under_itself',
  'folder_not_pinnable',
  'restore_window_passed',
] as const;
export type LibrarySort = (typeof LIBRARY_SORTS)[number];
export type TrashSort = (typeof TRASH_SORTS)[number];
export type SortDirection = (typeof SORT_DIRECTIONS)[number];
export type RecencyPeriod = (typeof RECENCY_PERIODS)[number];
export type LibraryView = (typeof LIBRARY_VIEWS)[number];
export type RefusalReason = (typeof REFUSAL_REASONS)[number];

/** The kind of a row that is a folder. */
export const FOLDER_KIND = 'folder';
/** Between a deletion and its end. */
export const TRASH_WINDOW_DAYS = 7;

const count = v.pipe(v.number(), v.integer(), v.minValue(0));

export const libraryStatsSchema = v.object({
  all: count,
  bytes: count,
  pinned: count,
  /** By kind, and by the folder that they lie in directly; what has none is absent. */
  kinds: v.record(v.string(), count),
  folders: v.record(v.string(), count),
});
export type LibraryStats = v.InferOutput<typeof libraryStatsSchema>;

const searchText = v.pipe(
  v.string(),
  v.trim(),
  v.minLength(1),
  v.maxLength(200),
  // eslint-disable-next-line no-control-regex -- exactly these are refused
  v.regex(/^[^\u0000-\u001f]*$/, 'no control characters'),
);
const kind = v.pipe(v.string(), v.minLength(1), v.maxLength(64));
const none = v.literal('none');

/** Which rows a list holds. "none" is the root, or no project. */
export const listFilterSchema = v.strictObject({
  folderId: v.optional(v.union([none, uuidSchema])),
  projectId: v.optional(v.union([none, uuidSchema])),
  kind: v.optional(kind),
  q: v.optional(searchText),
  recency: v.optional(v.picklist(RECENCY_PERIODS)),
  pinned: v.optional(v.literal(true)),
});
export type ListFilter = v.InferOutput<typeof listFilterSchema>;

const once = <Ids extends readonly string[]>(ids: Ids) => new Set(ids).size === ids.length;
const ids = v.pipe(v.array(uuidSchema), v.check(once, 'an id is named once'));
const fewIds = v.pipe(ids, v.maxLength(500));
/** The stamp of a list's first page; what changed its place since stays as it is. */
const asOf = v.pipe(v.string(), v.regex(/^\d{1,16}$/));
const exceptions = {
  asOf,
  exceptArtifactIds: v.optional(ids, []),
  exceptFolderIds: v.optional(ids, []),
};

/** What an act is for: named things, or everything in a list or in the trash but for a few. */
export const librarySelectionSchema = v.union([
  v.strictObject({ list: listFilterSchema, ...exceptions }),
  v.strictObject({
    trash: v.strictObject({ kind: v.optional(kind), q: v.optional(searchText) }),
    ...exceptions,
  }),
  v.pipe(
    v.strictObject({ artifactIds: v.optional(fewIds, []), folderIds: v.optional(fewIds, []) }),
    v.check(
      ({ artifactIds, folderIds }) => artifactIds.length + folderIds.length > 0,
      'name at least one item',
    ),
  ),
]);
/** As pages send it. */
export type LibrarySelection = v.InferInput<typeof librarySelectionSchema>;
/** As the service reads it. */
export type ReadSelection = v.InferOutput<typeof librarySelectionSchema>;

const bothCounts = v.object({ artifacts: count, folders: count });

export const bulkActionResultSchema = v.object({
  /** What went, with all that folders held. */
  count: bothCounts,
  /** How many of the chosen ones went; a folder counts one. */
  chosen: bothCounts,
  /** How many of them another person would lose; only when it is counted beforehand. */
  shared: v.nullable(count),
  refused: v.object({
    total: count,
    rows: v.array(
      v.object({
        kind: v.picklist(['artifact', 'folder']),
        id: uuidSchema,
        /** Null for what is not the person's. */
        name: v.nullable(v.string()),
        reason: v.picklist(REFUSAL_REASONS),
      }),
    ),
  }),
  undo: v.nullable(v.object({ id: uuidSchema, expiresAt: isoDateTime({ offset: true }) })),
});
export type BulkActionResult = v.InferOutput<typeof bulkActionResultSchema>;

export const undoResultSchema = v.object({
  count: bothCounts,
  chosen: bothCounts,
  /** How many were changed by hand since, and stay. */
  stayed: count,
});
export type UndoResult = v.InferOutput<typeof undoResultSchema>;
