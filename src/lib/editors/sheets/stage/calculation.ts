import { CalculatedCells, sameResult } from '@dovrane/engines/sheets/calculatedCells.ts';
import type { CellEdit, CellResult } from '@dovrane/engines/sheets/editing/edits.ts';
import type { Workbook, WorkbookCell } from '@dovrane/engines/sheets/records.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { SheetResults } from '../formulas/newResults.ts';
import { cellsReader } from './readCells.ts';

/** What changes by itself says nothing about who calculates. */
const FICKLE = /\b(?:TODAY|NOW|RAND|RANDBETWEEN|RANDARRAY|CELL|INFO|OFFSET|INDIRECT)\s*\(/i;

/** Sheet by sheet, in the order of the tabs. */
export interface Judged {
  /** What formulas give, where the file holds something else. */
  results: readonly Map<string, CellResult>[];
  /** The cells that nobody can calculate anew: they say so, and the file holds no result of them. */
  stale: readonly Set<string>[];
}

/** Somebody has written something else into the cell. */
export function forgetResult({ results, stale }: Judged, edit: { sheet: number; ref: string }) {
  results[edit.sheet]?.delete(edit.ref);
  stale[edit.sheet]?.delete(edit.ref);
}

interface Doubted {
  /** As the file has it. */
  cell: WorkbookCell;
  /** What our engine says. */
  answer: CellResult | null;
  /** What the cells held that its formula names, where our engine cannot calculate that. */
  read?: number;
}

/**
 * What our engine makes of a file as others have calculated it. Where the two differ, the file is right for as long as
 * nothing has changed that the result depends on.
 */
export class Trust {
  /** By sheet and cell: what our engine gets wrong. */
  readonly #doubted: readonly ReadonlyMap<string, Doubted>[];

  constructor(book: Workbook, evaluated: readonly SheetResults[], before?: Trust) {
    // Old results say nothing; what was known before still holds.
    if (book.isOutdated) {
      this.#doubted = before ? before.#doubted : [];
      return;
    }
    const reads = cellsReader(book);
    this.#doubted = book.sheets.map(({ cells }, sheet) => {
      const doubted = new Map<string, Doubted>();
      for (const [ref, answer] of evaluated[sheet]?.values ?? []) {
        const cell = cells.get(ref);
        if (cell?.value === undefined || FICKLE.test(cell.formula ?? '')) continue;
        const isFailure = cell.type !== 'e' && (answer?.type ?? 'e') === 'e';
        const read = isFailure && { read: reads(cell.formula ?? '', sheet) };
        doubted.set(ref, { cell, answer, ...read });
      }
      return doubted;
    });
  }

  /** Of the workbook as it is now. */
  judge(book: Workbook, evaluated: readonly SheetResults[]): Judged {
    const stale = book.sheets.map(() => new Set<string>());
    const unsure: { sheet: number; ref: string; cell: WorkbookCell; read: number }[] = [];
    const results = book.sheets.map(({ cells }, sheet) => {
      const answers = evaluated[sheet]?.values;
      const now = new Map<string, CellResult>();
      for (const [ref, answer] of answers ?? []) {
        if (answer) now.set(ref, answer);
        else if (cells.get(ref)?.value === undefined) stale[sheet]?.add(ref);
      }
      for (const [ref, { cell, answer, read }] of this.#doubted[sheet] ?? []) {
        const current = cells.get(ref);
        // Somebody may have written something else there.
        if (current?.formula !== cell.formula) continue;
        const ours = answers?.get(ref);
        const isSame = answer?.value === ours?.value;
        const isFailure = read !== undefined && (ours === null || ours?.type === 'e');
        if (isFailure) unsure.push({ sheet, ref, cell, read });
        else if (!isSame) continue;
        now.delete(ref);
        stale[sheet]?.delete(ref);
        if (current?.value !== cell.value) now.set(ref, resultIn(cell));
      }
      return now;
    });
    if (unsure.length > 0) {
      const reads = cellsReader(withResults(book, { results, stale }));
      for (const { sheet, ref, cell, read } of unsure) {
        if (reads(cell.formula ?? '', sheet) === read) continue;
        results[sheet]?.delete(ref);
        stale[sheet]?.add(ref);
      }
    }
    return { results, stale };
  }
}

function resultIn({ type, value = '' }: WorkbookCell): CellResult {
  if (type === 'n') return { type, value: Number(value) };
  if (type === 'b') return { type, value: value === '1' };
  return { type: type === 'e' ? 'e' : 'str', value };
}

/** The workbook with these results in the cells of its formulas. */
export function withResults(book: Workbook, { results, stale }: Judged): Workbook {
  return {
    ...book,
    sheets: book.sheets.map((sheet, index) => {
      const shown = new Map(results[index]);
      for (const ref of stale[index] ?? []) {
        shown.set(ref, { type: 'str', value: t('sheets.notCalculated') });
      }
      return shown.size > 0 ? { ...sheet, cells: new CalculatedCells(sheet.cells, shown) } : sheet;
    }),
  };
}

/** What the file has to be told, so that programs without formulas read the right numbers. */
export function resultEdits(book: Workbook, { results, stale }: Judged): CellEdit[] {
  return book.sheets.flatMap(({ cells }, sheet) => {
    const edits: CellEdit[] = [];
    for (const [ref, result] of results[sheet] ?? []) {
      const cell = cells.get(ref);
      const isKnown = cell?.value !== undefined && sameResult(cell, result);
      if (cell?.formula === undefined || isKnown) continue;
      edits.push({ sheet, ref, value: { kind: 'result', result } });
    }
    for (const ref of stale[sheet] ?? []) {
      if (cells.get(ref)?.value === undefined) continue;
      edits.push({ sheet, ref, value: { kind: 'result', result: null } });
    }
    return edits;
  });
}

export const hasFormulas = ({ sheets }: Workbook): boolean =>
  sheets.some(({ cells }) => {
    for (const _place of cells.formulas()) return true;
    return false;
  });

/** Files written by programs often have formulas without their results, or with old ones. */
export const lacksResults = (book: Workbook): boolean =>
  book.isOutdated ? hasFormulas(book) : book.sheets.some(({ cells }) => cells.lacksResults);
