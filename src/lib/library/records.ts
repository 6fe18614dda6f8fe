import * as v from 'valibot';
import { instant, numberOrNull, text, textOrNull, trueOnly } from '#lib/bridge/channels/members.ts';

export const libraryFolderSchema = v.object({
  folderId: v.string(),
  name: text,
  /** Null outside any project. */
  projectId: textOrNull,
  /** Null at the root. */
  parentFolderId: textOrNull,
  position: v.fallback(v.number(), 0),
});
export type LibraryFolder = v.InferOutput<typeof libraryFolderSchema>;

export const libraryTrashRowSchema = v.object({
  id: v.string(),
  /** "folder", or the kind of an artefact. */
  kind: v.string(),
  title: text,
  /** The name of its main file, which tells what kind of file it is; null for a folder. */
  mainPath: textOrNull,
  /** Null for a folder. */
  sizeBytes: numberOrNull,
  /** How many files and folders went with a folder; null for a file. */
  items: numberOrNull,
  /** The folder that it was in; null at the root. */
  from: textOrNull,
  /** That folder is deleted too. */
  fromGone: trueOnly,
  /** Epoch milliseconds, as `purgeAt`: then it goes for good. */
  deletedAt: instant,
  purgeAt: instant,
});
export type LibraryTrashRow = v.InferOutput<typeof libraryTrashRowSchema>;
export type WireTrashRow = v.InferInput<typeof libraryTrashRowSchema>;
