import { CalculatedCells, sameResult } from '@dovrane/engines/sheets/calculatedCells.ts';
import type { CellEdit, CellResult } from '@dovrane/engines/sheets/editing/edits.ts';
import type { Workbook, WorkbookCell } from '@dovrane/engines/sheets/records.ts';
import type { SheetResults } from '../formulas/newResults.ts';

/** What changes by itself says nothing about who calculates. */
const FICKLE = /\b(?:TODAY|NOW|RAND|RANDBETWEEN|RANDARRAY|CELL|INFO|OFFSET|INDIRECT)\s*\(/i;

/** Sheet by sheet, in the order of the tabs. */
export interface Judged {
  /** What formulas give, where the file holds something else. */
  results: readonly Map<string, CellResult>[];
  /** The cells that nobody could calculate anew, with what they gave before: it is shown, and stored no more. */
  stale: readonly Map<string, CellResult>[];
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
}

/**
 * What our engine makes of a file as others have calculated it. Where the two differ, ours is not trusted: a result is
 * shown as long as nothing that it depends on has changed, and marked from then on.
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
    this.#doubted = book.sheets.map(({ cells }, sheet) => {
      const doubted = new Map<string, Doubted>();
      for (const [ref, answer] of evaluated[sheet]?.values ?? []) {
        const cell = cells.get(ref);
        if (cell?.value === undefined || FICKLE.test(cell.formula ?? '')) continue;
        doubted.set(ref, { cell, answer });
      }
      return doubted;
    });
  }

  /** Of the workbook as it is now. */
  judge(book: Workbook, evaluated: readonly SheetResults[]): Judged {
    const stale = book.sheets.map(() => new Map<string, CellResult>());
    const results = book.sheets.map(({ cells }, sheet) => {
      const answers = evaluated[sheet]?.values;
      const now = new Map<string, CellResult>();
      for (const [ref, answer] of answers ?? []) if (answer) now.set(ref, answer);
      for (const [ref, { cell, answer }] of this.#doubted[sheet] ?? []) {
        const current = cells.get(ref);
        // Somebody may have written something else there.
        if (current?.formula !== cell.formula) continue;
        now.delete(ref);
        if (answer?.value !== answers?.get(ref)?.value) stale[sheet]?.set(ref, resultIn(cell));
        else if (current?.value === undefined) now.set(ref, resultIn(cell));
      }
      return now;
    });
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
      const shown = [results[index], stale[index]].filter((one) => one && one.size > 0);
      const cells = shown.reduce(
        (below, over) => (over ? new CalculatedCells(below, over) : below),
        sheet.cells,
      );
      return cells === sheet.cells ? sheet : { ...sheet, cells };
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
    for (const ref of stale[sheet]?.keys() ?? []) {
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
