import type { Workbook } from '@dovrane/engines/sheets/records.ts';
import { within } from '#lib/core/within.ts';
import { createSheetEvaluator, LONGEST_MS } from '../formulas/sheetEvaluator.ts';
import { Trust, withResults } from './calculation.ts';

/** The workbook with the results that its file lacks; undefined when nobody can calculate them in time. */
export async function calculatedOnce(
  bytes: Uint8Array,
  book: Workbook,
): Promise<Workbook | undefined> {
  const evaluator = createSheetEvaluator();
  try {
    const evaluated = evaluator && (await within(LONGEST_MS, evaluator.evaluate(bytes)));
    if (!evaluated) return undefined;
    return withResults(book, new Trust(book, evaluated).judge(book, evaluated));
  } finally {
    evaluator?.dispose();
  }
}
