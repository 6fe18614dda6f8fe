import { readComments } from '@dovrane/engines/sheets/comments/readComments.ts';
import { stripComments, writeComments } from '@dovrane/engines/sheets/comments/writeComments.ts';
import { applyEdits } from '@dovrane/engines/sheets/editing/applyEdits.ts';
import { packWorkbook } from '@dovrane/engines/sheets/readWorkbook.ts';

/** What is too long for the page: a worker does it. */
export const calls = { applyEdits, packWorkbook, readComments, stripComments, writeComments };

export type Calls = typeof calls;
export type CallName = keyof Calls;

export interface Request<Name extends CallName = CallName> {
  id: number;
  name: Name;
  args: Parameters<Calls[Name]>;
}

export type Reply = { id: number; answer: unknown } | { id: number; error: string };
