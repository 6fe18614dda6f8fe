/*
 * Lets agents write, read and change workbooks. The work on the files themselves is handed to the
 * functions of `sheetFiles.ts`, which take the stop signal and answer with `ok` or not; here their
 * answers become sentences for the agent. A new workbook is stored again after each sheet, so that
 * people see it grow, while a change is prepared as a whole and handed back as a `store` function.
 * Both ways calculate the formulas first and write through `put`.
 */
import { sheetNames } from '@dovrane/engines/sheets/newWorkbook.ts';
import * as v from 'valibot';
import { letFollow } from '../area/letFollow.ts';
import { tool, type ActingCall, type ToldEvent, type ToolResult } from '../area/tool.ts';
import { workbookOf, writeArtifactFiles, type Artifact } from '../artifacts/artifacts.ts';
import {
  artifactArg,
  artifactToChange,
  findMainFile,
  hasChanged,
} from '../artifacts/findMainFile.ts';
import { authorOf, beginDocument, endDocument, mainFileOf } from '../artifacts/writtenByRun.ts';
import { UNREADABLE, type Kept } from '../common/officeFile.ts';
import { cell, sheetArgs, type SheetArgs } from './sheetArgs.ts';
import {
  calculate,
  changeCells,
  findErrors,
  readCells,
  writeSheets,
  type CellChange,
} from './sheetFiles.ts';

const text = (most: number) => v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(most));

/**
 * Upper case makes “b7” and “B7” the same cell before `changedCells` looks at the reference. The
 * name of the sheet is compared there without regard to case.
 */
const change = v.object({
  sheet: v.optional(v.pipe(v.string(), v.description('Its name; the first one without'))),
  cell: v.pipe(v.string(), v.trim(), v.toUpperCase(), v.description('Such as B7')),
  value: cell,
});

const artifact = artifactArg('workbook');

/** How agents write workbooks, and read and change those that are there. */
export const sheetTools = {
  sheet: tool({
    does: 'Makes a workbook (.xlsx) with one or several sheets beside the conversation. Formulas are calculated.',
    args: v.object({
      title: text(300),
      sheets: v.pipe(v.array(sheetArgs), v.minLength(1), v.maxLength(30)),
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
    async act(call, { artifact: id, sheet }) {
      const found = findMainFile(call, id, workbookOf);
      if (!found) return { ok: false, output: NO_WORKBOOK };
      const read = await readCells(call.stopped, found.lies, sheet);
      return read.ok ? { ok: true, output: read.answer } : { ok: false, output: UNREADABLE };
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
const NO_WORKBOOK = 'There is no such workbook.';
const TOO_MUCH = 'It is too much for one workbook. Write less at once.';
/** About as long as people take to see that something new begins. */
const PAUSE_MS = 900;

/**
 * Builds the whole workbook anew for each sheet instead of adding to the last state. With three
 * sheets, `upTo` is called with 1, 2 and 3; after the second call the third tab is there by name,
 * but has no rows.
 */
async function writeWorkbook(
  call: ActingCall,
  title: string,
  wanted: readonly SheetArgs[],
): Promise<ToolResult> {
  const { service, run, stepId, stopped, keep } = call;
  const names = sheetNames(wanted.map(({ name }) => name));
  const { folder } = service;
  /** All tabs are there from the beginning; the sheets fill one after the other. */
  const upTo = async (count: number) => {
    const written = await writeSheets(stopped, { folder }, wanted, count);
    return written.ok ? await withResults(call, written.answer) : undefined;
  };
  let content = await upTo(1);
  // No artifact exists yet, so this answer has no `made`. From `beginDocument` on, a failure hands
  // it over, since an unfinished workbook is there by then.
  if (!content) return { ok: false, output: stopped.aborted ? STOPPED : TOO_MUCH };
  // TypeScript does not carry the check above into a closure for a variable that is assigned
  // again, hence the constant; `kept` in the loop is there for the same reason.
  const begun = content;
  const files = (path: string) => [{ path, ...begun }];
  const artifact = beginDocument(call, { title, extension: 'xlsx', files });
  if (!artifact) return { ok: false, output: STOPPED };
  const made = { artifactId: artifact.id, kind: 'sheet', title };
  for (const [index, name] of names.entries()) {
    // The first sheet is filled already by `upTo(1)`, so it needs neither a pause nor another
    // build.
    if (index > 0) await letFollow(call, PAUSE_MS);
    if (index > 0) content = await upTo(index + 1);
    if (!content) return { ok: false, output: stopped.aborted ? STOPPED : TOO_MUCH, made };
    const kept = content;
    // Writes the file and returns the events about it together, so that nobody is told of a sheet
    // whose content is not stored.
    const store = (): ToldEvent[] => {
      put(call, artifact, kept);
      const type = 'artifact.writing.page';
      const about = { stepId, artifactId: artifact.id, pageCount: names.length };
      const unit = { kind: 'sheet', index, count: names.length, title: name };
      const written = { ...about, index, unit, label: name, headings: [] };
      // Undefined after the last sheet: then nothing is announced. With two sheets, the first
      // store tells of sheet 0 as written and of sheet 1 as next, the second only of sheet 1.
      const title = names[index + 1];
      if (title === undefined) return [{ type, payload: written }];
      // People read which one is being filled.
      const next = { ...about, unit: { ...unit, index: index + 1, title }, preview: ANNOUNCED };
      return [
        { type, payload: written },
        { type, payload: next },
      ];
    };
    // When `keep` returns false, it counts as stopped, and the loop goes no further.
    if (stopped.aborted || !keep(store)) return { ok: false, output: STOPPED, made };
  }
  // Looks at the last state, in which all sheets are filled: before that, a formula may refer to a
  // sheet that is still blank. If the search itself fails, the workbook still counts as written,
  // and the sentence about errors is left out.
  const wrong = content && (await findErrors(stopped, { folder, ...content }));
  return {
    ok: true,
    output: [
      `“${title}” is written; its id is ${artifact.id}.`,
      // What an agent has to know to mend its formulas.
      ...(wrong?.ok && wrong.answer.length > 0
        ? [`These formulas give errors: ${wrong.answer.slice(0, 20).join(', ')}`]
        : []),
    ].join('\n'),
    facts: { sheets: names.length },
    made,
    store: () =>
      endDocument({ service, run, stepId }, made, { sections: names.length, more: false }),
  };
}

function put({ service, run }: ActingCall, artifact: Artifact, content: Kept): void {
  const file = { path: mainFileOf(artifact), ...content };
  writeArtifactFiles(service, artifact.id, [file], authorOf(run));
}

/** As it came when its formulas cannot be calculated in time. */
async function withResults(call: ActingCall, written: Kept): Promise<Kept> {
  const { folder } = call.service;
  const done = await calculate(call.stopped, { folder, ...written });
  // Falling back keeps the content that was written, so a caller always gets something to store.
  return done.ok ? done.answer : written;
}

/**
 * Prepares the new content without storing it. Each refusal returns before there is a `store`, so
 * the workbook stays as it was.
 */
async function changeWorkbook(
  call: ActingCall,
  id: string,
  changes: readonly CellChange[],
): Promise<ToolResult> {
  const { stopped } = call;
  const found = findMainFile(call, id, workbookOf);
  if (!found) return { ok: false, output: NO_WORKBOOK };
  const { canWrite, lies } = found;
  if (!canWrite) return { ok: false, output: 'The person may not change it.' };
  const changed = await changeCells(stopped, lies, changes);
  if (!changed.ok) return { ok: false, output: UNREADABLE };
  // A string is the sentence about the first change that does not fit. One wrong cell or sheet
  // name turns down all the changes, also those before it.
  if (typeof changed.answer === 'string') return { ok: false, output: changed.answer };
  const content = await withResults(call, changed.answer);
  const artifact = artifactToChange(call, found);
  if (!artifact) return { ok: false, output: STOPPED };
  return {
    ok: true,
    output: `${changes.length === 1 ? 'The cell is' : 'The cells are'} changed.`,
    facts: { cells: changes.length },
    made: { artifactId: artifact.id, kind: 'sheet', title: artifact.title },
    // `found` dates from before the cells were changed and calculated, which takes time. Looking
    // it up anew here would hide what others have done meanwhile.
    isOvertaken: () => hasChanged(call, found),
    store() {
      put(call, artifact, content);
      return [];
    },
  };
}
