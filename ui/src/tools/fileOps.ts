import type { IconDefinition } from '../icons/definition.ts';
import {
  copy,
  delete as remove,
  editFile,
  folder,
  info,
  readFile,
  writeFile,
} from '../icons/roles.ts';
import type { ToolFamily } from './families.ts';

/** What an agent does with a file. */
export type FileOp =
  'read' | 'write' | 'append' | 'edit' | 'move' | 'copy' | 'delete' | 'stat' | 'list';

export const FILE_OP_FAMILY: Readonly<Record<FileOp, ToolFamily>> = {
  read: 'lecture',
  write: 'ecriture',
  append: 'ecriture',
  edit: 'ecriture',
  move: 'ecriture',
  copy: 'ecriture',
  delete: 'ecriture',
  stat: 'lecture',
  list: 'recherche',
};

export const FILE_OP_GLYPH: Readonly<Record<FileOp, IconDefinition>> = {
  read: readFile,
  write: writeFile,
  append: writeFile,
  edit: editFile,
  move: folder,
  copy,
  delete: remove,
  stat: info,
  list: folder,
};

/** One edit of a file; the whole texts, or at least their first lines. */
export interface FileHunk {
  findFull?: string | undefined;
  findLines?: readonly string[] | undefined;
  replaceFull?: string | undefined;
  replaceLines?: readonly string[] | undefined;
  startLine?: number | undefined;
}
