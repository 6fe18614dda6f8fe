import type { WorkbookComment } from '@dovrane/engines/sheets/comments/records.ts';
import { writtenEdit, type SheetEdit } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import type { CellEdit } from '@dovrane/engines/sheets/editing/edits.ts';
import { openPacked } from '@dovrane/engines/sheets/readWorkbook.ts';
import type { Workbook } from '@dovrane/engines/sheets/records.ts';
import type { CommentRecord } from '#lib/bridge/wire/comments.ts';
import type { CallName, Calls, Reply } from './calls.ts';
import { cellNotesOf } from './cellNotes.ts';

export const XLSX_MIME = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

type Answer<Name extends CallName> = Awaited<ReturnType<Calls[Name]>>;

interface Waiting {
  resolve(answer: unknown): void;
  reject(error: Error): void;
}

let worker: Worker | undefined;
const waiting = new Map<number, Waiting>();
let lastId = 0;

/** Starts with the first call; after a failure the next call starts it anew. */
function started(): Worker {
  if (worker) return worker;
  const fresh = new Worker(new URL('./sheetsWorker.ts', import.meta.url), { type: 'module' });
  fresh.addEventListener('message', ({ data }: MessageEvent<Reply>) => {
    const call = waiting.get(data.id);
    waiting.delete(data.id);
    if ('error' in data) call?.reject(new Error(data.error));
    else call?.resolve(data.answer);
  });
  fresh.addEventListener('error', ({ message }) => {
    fresh.terminate();
    if (worker === fresh) worker = undefined;
    const calls = [...waiting.values()];
    waiting.clear();
    for (const call of calls) call.reject(new Error(message || 'the workbook engine failed'));
  });
  return (worker = fresh);
}

function call<Name extends CallName>(
  name: Name,
  ...args: Parameters<Calls[Name]>
): Promise<Answer<Name>> {
  const { promise, resolve, reject } = Promise.withResolvers<Answer<Name>>();
  const id = (lastId += 1);
  // The worker answers a call with what that call gives.
  waiting.set(id, { resolve: (answer) => resolve(answer as Answer<Name>), reject });
  started().postMessage({ id, name, args }, []);
  return promise;
}

export async function readWorkbook(bytes: Uint8Array): Promise<Workbook> {
  return openPacked(await call('packWorkbook', bytes));
}

/** The file with what somebody typed; `opened` is the file as they opened it, for what they take back. */
export function applyWorkbookEdits(
  bytes: Uint8Array,
  edits: readonly SheetEdit[],
  opened?: Uint8Array,
): Promise<Uint8Array> {
  return applyCellEdits(bytes, edits.map(writtenEdit), opened);
}

export async function applyCellEdits(
  bytes: Uint8Array,
  edits: readonly CellEdit[],
  opened?: Uint8Array,
  isCalculated?: boolean,
): Promise<Uint8Array> {
  return edits.length === 0 ? bytes : call('applyEdits', bytes, edits, opened, isCalculated);
}

export const readWorkbookComments = (bytes: Uint8Array): Promise<WorkbookComment[]> =>
  call('readComments', bytes);

export const stripWorkbookComments = (bytes: Uint8Array): Promise<Uint8Array> =>
  call('stripComments', bytes);

/** The file as others take it along, with what was said here as notes on its cells. */
export async function workbookWithComments(
  bytes: Uint8Array,
  comments: readonly CommentRecord[],
  sheetNames?: readonly string[],
): Promise<Uint8Array> {
  const names = sheetNames ?? (await readWorkbook(bytes)).sheets.map(({ name }) => name);
  return call('writeComments', bytes, cellNotesOf(comments, names));
}
