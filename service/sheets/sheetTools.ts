import { applyEdits } from '@dovrane/engines/sheets/editing/applyEdits.ts';
import { writtenEdit, type SheetEdit } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import {
  newWorkbook,
  sheetNames,
  type Look,
  type NewCell,
  type NewSheet,
} from '@dovrane/engines/sheets/newWorkbook.ts';
import { readWorkbookAndProperties } from '@dovrane/engines/sheets/readWorkbook.ts';
import type { Workbook } from '@dovrane/engines/sheets/records.ts';
import { placeOfRef } from '@dovrane/engines/sheets/references.ts';
import * as v from 'valibot';
import { letFollow } from '../area/letFollow.ts';
import { tool, type ActingCall, type ToldEvent, type ToolResult } from '../area/tool.ts';
import {
  findArtifactFile,
  workbookOf,
  writeArtifactFiles,
  type Artifact,
} from '../artifacts/artifacts.ts';
import { openMainFile, type OpenedFile } from '../artifacts/openMainFile.ts';
import { authorOf, beginDocument, endDocument, mainFileOf } from '../artifacts/writtenByRun.ts';
import { keepContent, readContent } from '../common/contents.ts';
import { calculated } from './calculated.ts';
import { cellsAsText } from './cellsAsText.ts';

const cell = v.union([v.string(), v.number(), v.boolean(), v.null()]);
const text = (most: number) => v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(most));

const FORMATS = ['text', 'number', 'money', 'percent', 'date'] as const;

const newSheet = v.object({
  name: text(100),
  columns: v.pipe(
    v.array(v.object({ title: text(200), format: v.optional(v.picklist(FORMATS), 'text') })),
    v.minLength(1),
    v.maxLength(100),
  ),
  rows: v.pipe(
    v.array(v.pipe(v.array(cell), v.maxLength(100))),
    v.maxLength(10_000),
    v.description(
      "Below the titles, from row 2 on. Formulas begin with “=”, as in “=SUM(B2:B9)” or “='Trip costs'!C4”; function names are English, with commas between arguments",
    ),
  ),
  totals: v.optional(v.pipe(v.boolean(), v.description('The last row holds totals')), false),
});

const change = v.object({
  sheet: v.optional(v.pipe(v.string(), v.description('Its name; the first one without'))),
  cell: v.pipe(v.string(), v.trim(), v.toUpperCase(), v.description('Such as B7')),
  value: cell,
});

const artifact = v.pipe(
  v.string(),
  v.description('The id of the workbook, or the title of one that was made in this conversation'),
);

/** How agents write workbooks, and read and change those that are there. */
export const sheetTools = {
  sheet: tool({
    does: 'Makes a workbook (.xlsx) with one or several sheets beside the conversation. Formulas are calculated.',
    args: v.object({
      title: text(300),
      sheets: v.pipe(v.array(newSheet), v.minLength(1), v.maxLength(30)),
    }),
    changes: 'files',
    act: (call, { title, sheets }) => writeWorkbook(call, title, sheets),
  }),

  read_workbook: tool({
    does: 'Reads the cells of a workbook (.xlsx) that is there, with their formulas.',
    args: v.object({
      artifact,
      sheet: v.optional(v.pipe(v.string(), v.description('Reads this sheet alone'))),
    }),
    act(call, { artifact: id, sheet }) {
      const opened = openWorkbook(call, id);
      if (typeof opened === 'string') return { ok: false, output: opened };
      return { ok: true, output: cellsAsText(opened.book, sheet) };
    },
  }),

  change_workbook: tool({
    does: 'Changes cells of a workbook (.xlsx) that is there; everything else in it stays as it is, and its formulas are calculated anew. Read it first.',
    args: v.object({
      artifact,
      changes: v.pipe(v.array(change), v.minLength(1), v.maxLength(5000)),
    }),
    changes: 'files',
    act: (call, { artifact: id, changes }) => changeWorkbook(call, id, changes),
  }),
};

export type SheetTools = typeof sheetTools;

/** A sheet that is still to come. */
const ANNOUNCED = { kind: 'page' };

const STOPPED = 'It was stopped before the end.';
/** About as long as people take to see that something new begins. */
const PAUSE_MS = 900;

async function writeWorkbook(
  call: ActingCall,
  title: string,
  wanted: readonly v.InferOutput<typeof newSheet>[],
): Promise<ToolResult> {
  const { service, run, stepId, stopped, keep } = call;
  const names = sheetNames(wanted.map(({ name }) => name));
  /** All tabs are there from the beginning; the sheets fill one after the other. */
  const upTo = (count: number) =>
    newWorkbook(
      wanted.map((sheet, at): NewSheet => {
        const name = names[at] ?? sheet.name;
        return at < count ? { ...laidOut(sheet), name } : { name, rows: [] };
      }),
    );
  let content = await calculated(upTo(1));
  const files = (path: string) => {
    return [{ path, sha256: keepContent(service, content), size: content.length }];
  };
  const artifact = beginDocument(call, { title, extension: 'xlsx', files });
  if (!artifact) return { ok: false, output: STOPPED };
  const made = { artifactId: artifact.id, kind: 'sheet', title };
  for (const [index, name] of names.entries()) {
    if (index > 0) await letFollow(call, PAUSE_MS);
    if (index > 0) content = await calculated(upTo(index + 1));
    const store = (): ToldEvent[] => {
      put(call, artifact, content);
      const type = 'artifact.writing.page';
      const about = { stepId, artifactId: artifact.id, pageCount: names.length };
      const unit = { kind: 'sheet', index, count: names.length, title: name };
      const written = { ...about, index, unit, label: name, headings: [] };
      const title = names[index + 1];
      if (title === undefined) return [{ type, payload: written }];
      // People read which one is being filled.
      const next = { ...about, unit: { ...unit, index: index + 1, title }, preview: ANNOUNCED };
      return [
        { type, payload: written },
        { type, payload: next },
      ];
    };
    if (stopped.aborted || !keep(store)) return { ok: false, output: STOPPED, made };
  }
  return {
    ok: true,
    output: `“${title}” is written; its id is ${artifact.id}.\n${errorsIn(call, artifact)}`.trim(),
    facts: { sheets: names.length },
    made,
    store: () =>
      endDocument({ service, run, stepId }, made, { sections: names.length, more: false }),
  };
}

function put({ service, run }: ActingCall, artifact: Artifact, content: Uint8Array): void {
  const sha256 = keepContent(service, content);
  const file = { path: mainFileOf(artifact), sha256, size: content.length };
  writeArtifactFiles(service, artifact.id, [file], authorOf(run));
}

const LOOK_OF: Readonly<Record<(typeof FORMATS)[number], Look>> = {
  text: 'plain',
  number: 'plain',
  money: 'money',
  percent: 'percent',
  date: 'date',
};

function laidOut({ name, columns, rows, totals }: v.InferOutput<typeof newSheet>): NewSheet {
  const titles = columns.map(({ title }): NewCell => ({ value: title, look: 'heading' }));
  const body = rows.map((row, at) =>
    row.map((value, column): NewCell => {
      const format = columns[column]?.format ?? 'text';
      const isTotal = totals && at === rows.length - 1;
      const look = isTotal ? (format === 'money' ? 'moneyTotal' : 'total') : LOOK_OF[format];
      return { value: format === 'date' ? dayOf(value) : value, look };
    }),
  );
  const widths = columns.map(({ title }, column) => {
    const lengths = rows.map((row) => {
      const value = row[column];
      return typeof value === 'string' && !value.startsWith('=') ? value.length : 0;
    });
    return Math.min(60, Math.max(11, title.length + 3, ...lengths.map((length) => length + 2)));
  });
  return { name, rows: [titles, ...body], widths, frozenRows: 1 };
}

/** Files count days. */
function dayOf(value: NewCell['value']): NewCell['value'] {
  const day =
    typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value) ? Date.parse(value) : NaN;
  return Number.isNaN(day) ? value : (day - Date.UTC(1899, 11, 30)) / 86_400_000;
}

/** Or why it cannot be read. */
function openWorkbook(call: ActingCall, id: string): (OpenedFile & { book: Workbook }) | string {
  const opened = openMainFile(call, id, workbookOf);
  if (!opened) return 'There is no such workbook.';
  try {
    return { ...opened, book: readWorkbookAndProperties(opened.bytes) };
  } catch {
    // Damaged, or protected by a password.
    return 'The file cannot be read.';
  }
}

async function changeWorkbook(
  call: ActingCall,
  id: string,
  changes: readonly v.InferOutput<typeof change>[],
): Promise<ToolResult> {
  const { service } = call;
  for (;;) {
    const opened = openWorkbook(call, id);
    if (typeof opened === 'string') return { ok: false, output: opened };
    const { artifact, access, path, sha256, bytes, book } = opened;
    if (!access.canWrite) return { ok: false, output: 'The person may not change it.' };
    const names = book.sheets.map(({ name }) => name);
    const edits: SheetEdit[] = [];
    for (const { sheet = names[0] ?? '', cell: ref, value } of changes) {
      const index = names.findIndex((name) => name.toLowerCase() === sheet.trim().toLowerCase());
      if (index < 0) {
        return { ok: false, output: `It has no sheet “${sheet}”, only: ${names.join(', ')}.` };
      }
      if (!placeOfRef(ref)) return { ok: false, output: `“${ref}” is no cell.` };
      edits.push({ sheet: index, ref, value: String(value ?? '') });
    }
    const content = await calculated(applyEdits(bytes, edits.map(writtenEdit)));
    const isStill = () => findArtifactFile(service, artifact.id, path)?.sha256 === sha256;
    // Somebody has written it meanwhile: the changes go into what stands there now.
    if (!isStill()) continue;
    const made = { artifactId: artifact.id, kind: 'sheet', title: artifact.title };
    return {
      ok: true,
      output: `${changes.length === 1 ? 'The cell is' : 'The cells are'} changed.`,
      facts: { cells: changes.length },
      made,
      store() {
        if (isStill()) put(call, artifact, content);
        else putAnew(call, artifact, edits);
        return [];
      },
    };
  }
}

/** Somebody was quicker by a moment: the results follow with the next change. */
function putAnew(call: ActingCall, artifact: Artifact, edits: readonly SheetEdit[]): void {
  const file = findArtifactFile(call.service, artifact.id, mainFileOf(artifact));
  const bytes = file && readContent(call.service, file.sha256);
  if (bytes) put(call, artifact, applyEdits(bytes, edits.map(writtenEdit)));
}

/** What an agent has to know to mend its formulas. */
function errorsIn({ service }: ActingCall, artifact: Artifact): string {
  const file = findArtifactFile(service, artifact.id, mainFileOf(artifact));
  const bytes = file && readContent(service, file.sha256);
  const wrong = (bytes ? readWorkbookAndProperties(bytes).sheets : []).flatMap(({ name, cells }) =>
    [...cells].flatMap(([ref, { type, value }]) =>
      type === 'e' ? `${name}!${ref}: ${value}` : [],
    ),
  );
  return wrong.length > 0 ? `These formulas give errors: ${wrong.slice(0, 20).join(', ')}` : '';
}
