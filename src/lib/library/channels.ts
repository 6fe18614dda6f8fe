import * as v from 'valibot';
import { nextCursorOf, pageQuery, type PageQuery } from '#lib/bridge/channels/paging.ts';
import { route } from '#lib/bridge/channels/route.ts';
import { toBridgeError } from '#lib/bridge/failures/bridgeError.ts';
import type { ArtifactCover } from '#lib/bridge/wire/artifactCover.ts';
import { bareArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { DownloadArchive } from '#lib/artifacts/downloadArchive.ts';
import {
  readArtifactRow,
  type ArtifactHistoryEvent,
  type ArtifactOrigin,
  type RecentFile,
  type SharedItem,
  type SharedUnseenCount,
  type WireArtifact,
} from '#lib/artifacts/records.ts';
import {
  libraryStatsSchema,
  type BulkActionResult,
  type LibrarySelection,
  type LibrarySort,
  type LibraryStats,
  type RecencyPeriod,
  type SortDirection,
  type TrashSort,
  type UndoResult,
} from './listing.ts';
import {
  libraryFolderSchema,
  libraryTrashRowSchema,
  type LibraryFolder,
  type WireTrashRow,
} from './records.ts';

export { librarySelectionSchema, listFilterSchema } from './listing.ts';
export type {
  BulkActionResult,
  LibrarySort,
  LibraryStats,
  ListFilter,
  ReadSelection,
  RefusalReason,
  SortDirection,
  TrashSort,
  UndoResult,
} from './listing.ts';
export { artifactHistoryEventSchema } from '#lib/artifacts/records.ts';
export type { ArtifactHistoryEvent, ArtifactOrigin, RecentFile } from '#lib/artifacts/records.ts';
export type { LibraryFolder, WireTrashRow } from './records.ts';
export { LIBRARY_SORTS, RECENCY_PERIODS, SORT_DIRECTIONS, TRASH_SORTS } from './listing.ts';
export { FOLDER_KIND, TRASH_WINDOW_DAYS } from './listing.ts';

/** What a list asks for. Without a sort, what a search fits best comes first. */
export interface ListRequest {
  sort?: LibrarySort;
  dir?: SortDirection;
  /** Null is the root; absent, every folder. */
  folderId?: string | null;
  /** Null is what lies in no project; absent, every project. */
  projectId?: string | null;
  kind?: string;
  pinnedOnly?: boolean;
  q?: string;
  recency?: RecencyPeriod;
}

interface WireList {
  artifacts: readonly WireArtifact[];
  total?: number;
  counts?: LibraryStats;
  /** Rises with each change of place or state. */
  asOf: string;
}

interface SelectionAct {
  select: LibrarySelection;
}

const ofArtifact = ({ artifactId }: { artifactId: string }) => ({
  artifactId: bareArtifactId(artifactId),
});
const orNone = (id: string | null | undefined) => (id === null ? 'none' : id);
const readFolders = (folders: readonly object[]) => v.parse(v.array(libraryFolderSchema), folders);
const readFolder = (folder: object) => v.parse(libraryFolderSchema, folder);

export const listRoutes = {
  'artifact:list': route<ListRequest & PageQuery & { total?: boolean }, WireList>()({
    method: 'GET',
    address: '/v1/library-artifacts',
    query: ({ sort, dir, folderId, projectId, kind, pinnedOnly, q, recency, total, ...page }) => ({
      orderBy: sort,
      order: dir,
      folderId: orNone(folderId),
      projectId: orNone(projectId),
      kind,
      pinned: pinnedOnly || undefined,
      q: q || undefined,
      recency,
      total,
      ...pageQuery(page),
    }),
    map({ err, res, headers }) {
      // Callers of this channel read the failure's record itself.
      if (err) throw err;
      const next = nextCursorOf(headers?.link);
      const counts = v.safeParse(libraryStatsSchema, res.counts);
      return {
        rows: res.artifacts.map(readArtifactRow),
        next,
        hasMore: next !== null,
        etag: headers?.etag ?? null,
        total: res.total ?? null,
        counts: counts.success ? counts.output : null,
        asOf: res.asOf,
      };
    },
  }),
  'artifact:listTrash': route<
    { sort?: TrashSort; dir?: SortDirection; kind?: string } & PageQuery,
    { items: readonly WireTrashRow[]; total: number; asOf: string }
  >()({
    method: 'GET',
    address: '/v1/library/trash',
    query: ({ sort, dir, kind, ...page }) => ({
      orderBy: sort,
      order: dir,
      kind,
      ...pageQuery(page),
    }),
    map({ err, res, headers }) {
      if (err) throw err;
      const items = v.parse(v.array(libraryTrashRowSchema), res.items);
      const next = nextCursorOf(headers?.link);
      return { items, next, total: res.total ?? items.length, asOf: res.asOf };
    },
  }),
  'library:folders': route<object, { folders: readonly LibraryFolder[]; asOf: string }>()({
    method: 'GET',
    address: '/v1/library/folders',
    transform: ({ folders, asOf }) => ({ folders: readFolders(folders), asOf }),
  }),
  'folder:list': route<object, readonly LibraryFolder[]>()({
    method: 'GET',
    address: '/v1/folders',
    transform: readFolders,
  }),
  'library:recents': route<{ limit: number }, { items: readonly RecentFile[] }>()({
    method: 'GET',
    address: '/v1/library/recents',
    query: ({ limit }) => ({ limit }),
  }),
  /** A folder comes as an item of the kind "folder", with its own id. */
  'library:sharedByMe': route<
    PageQuery,
    { items: readonly SharedItem[]; total: number; next: string | null }
  >()({ method: 'GET', address: '/v1/library/shared-by-me', query: pageQuery }),
  'library:activity': route<
    { artifactId: string; limit: number },
    { items: readonly ArtifactHistoryEvent[] }
  >()({
    method: 'GET',
    address: '/v1/library-artifacts/:artifactId/activity',
    params: ofArtifact,
    query: ({ limit }) => ({ limit }),
  }),
  'library:threads': route<
    { artifactId: string; limit: number },
    { items: readonly ArtifactOrigin[] }
  >()({
    method: 'GET',
    address: '/v1/library-artifacts/:artifactId/threads',
    params: ofArtifact,
    query: ({ limit }) => ({ limit }),
  }),
  /** What a deck shows of itself; null for what has none. */
  'artifact:covers': route<
    { ids: readonly string[] },
    readonly { artifactId: string; cover: ArtifactCover | null }[]
  >()({
    method: 'GET',
    address: '/v1/library-artifacts/covers',
    query: ({ ids }) => ({ ids: ids.join(',') }),
  }),
  'artifact:opened': route<{ artifactId: string }, object>()({
    method: 'POST',
    address: '/v1/library-artifacts/:artifactId/opened',
    params: ofArtifact,
  }),
  /** How many shares came since the person last looked. */
  'library:sharedUnseen': route<object, SharedUnseenCount>()({
    method: 'GET',
    address: '/v1/library/shared-unseen',
  }),
  'library:sharedSeen': route<object, object>()({
    method: 'POST',
    address: '/v1/library/shared-seen',
  }),
};

export const actRoutes = {
  'library:trashSelection': route<SelectionAct & { dryRun?: true }, BulkActionResult>()({
    method: 'POST',
    address: '/v1/library/trash',
    body: ({ select, dryRun }) => ({ select, dryRun }),
  }),
  'library:moveSelection': route<
    SelectionAct & { targetFolderId: string | null },
    BulkActionResult
  >()({
    method: 'POST',
    address: '/v1/library/move',
    body: ({ select, targetFolderId }) => ({ select, targetFolderId }),
  }),
  'library:restoreSelection': route<SelectionAct, BulkActionResult>()({
    method: 'POST',
    address: '/v1/library/restore',
    body: ({ select }) => ({ select }),
  }),
  'library:pinSelection': route<SelectionAct & { pinned: boolean }, BulkActionResult>()({
    method: 'POST',
    address: '/v1/library/pin',
    body: ({ select, pinned }) => ({ select, pinned }),
  }),
  /** For good: it has no undo. */
  'library:purgeSelection': route<SelectionAct, BulkActionResult>()({
    method: 'POST',
    address: '/v1/library/purge',
    body: ({ select }) => ({ select }),
  }),
  'library:undo': route<{ id: string }, UndoResult>()({
    method: 'POST',
    address: '/v1/library/undo/:id',
  }),
  'library:archiveSelection': route<SelectionAct & { locale: string }, DownloadArchive>()({
    method: 'POST',
    address: '/v1/library/archive',
    body: ({ select, locale }) => ({ select, locale }),
  }),
  /** Null takes it to the root, or out of any project. */
  'artifact:setFolder': route<{ artifactId: string; folderId: string | null }, BulkActionResult>()({
    method: 'PUT',
    address: '/v1/library-artifacts/:artifactId/folder',
    params: ofArtifact,
    body: ({ folderId }) => ({ folderId }),
  }),
  'artifact:setProject': route<
    { artifactId: string; projectId: string | null },
    BulkActionResult
  >()({
    method: 'PUT',
    address: '/v1/library-artifacts/:artifactId/project',
    params: ofArtifact,
    body: ({ projectId }) => ({ projectId }),
  }),
  'folder:create': route<
    { name: string; parentFolderId?: string | null; projectId?: string | null },
    LibraryFolder
  >()({
    method: 'POST',
    address: '/v1/folders',
    body: ({ name, parentFolderId, projectId }) => ({ name, parentFolderId, projectId }),
    transform: readFolder,
  }),
  'folder:update': route<
    { folderId: string; patch: { name?: string; parentFolderId?: string | null } },
    LibraryFolder
  >()({
    method: 'PATCH',
    address: '/v1/folders/:folderId',
    body: ({ patch }) => patch,
    transform: readFolder,
  }),
};

/** What is made in the library, or brought in. */
export interface NewArtifact {
  kind: string;
  /** Of a document: the ending of its file, such as "docx" or "md". */
  format?: string;
  /** Of a kind that begins from one, such as lessons. */
  template?: string;
  title?: string;
  language?: string;
  folderId?: string;
  projectId?: string;
}

export const makingRoutes = {
  'artifact:create': route<NewArtifact, { id: ArtifactId }>()({
    method: 'POST',
    address: '/v1/library-artifacts',
    body: (options) => options,
  }),
  /** Of contents that were stored before. */
  'artifact:createFromAsset': route<
    { kind: 'image' | 'video'; projectId: string | null; sha256: string; fileName: string },
    { id: ArtifactId }
  >()({
    method: 'POST',
    address: '/v1/library-artifacts/from-asset',
    body: ({ kind, projectId, sha256, fileName }) => ({ kind, projectId, sha256, fileName }),
  }),
  'artifact:duplicateToScope': route<
    { artifactId: string; targetProjectId: string | null },
    { id: ArtifactId }
  >()({
    method: 'POST',
    address: '/v1/library-artifacts/:artifactId/duplicate',
    params: ofArtifact,
    body: ({ targetProjectId }) => ({ targetProjectId }),
    map({ err, res }): { ok: true; id: string } | { ok: false; error: string } {
      return err ? { ok: false, error: toBridgeError(err).message } : { ok: true, id: res.id };
    },
  }),
  /** The two halves of `document:import`, after the bytes were stored. */
  'document:add': route<
    { sha256: string; fileName: string; folderId?: string | null; projectId?: string | null },
    { id: ArtifactId; version: number }
  >()({
    method: 'POST',
    address: '/v1/library-artifacts/documents',
    body: ({ sha256, fileName, folderId, projectId }) => ({
      sha256,
      fileName,
      folderId,
      projectId,
    }),
  }),
  'document:addVersion': route<
    { artifactId: string; sha256: string; fileName: string },
    { version: number }
  >()({
    method: 'POST',
    address: '/v1/library-artifacts/:artifactId/document-version',
    params: ofArtifact,
    body: ({ sha256, fileName }) => ({ sha256, fileName }),
  }),
  /** Copies a document of the library into the files of a conversation. */
  'thread:attachDocument': route<
    { threadId: string; artifactId: string },
    {
      attachment: {
        name: string;
        mimeType: string;
        size: number;
        sha256: string;
        relPath: string;
      };
    }
  >()({
    method: 'POST',
    address: '/v1/thread/:threadId/files/attach-document',
    body: ({ artifactId }) => ({ artifactId: bareArtifactId(artifactId) }),
  }),
};
