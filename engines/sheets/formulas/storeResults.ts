import { applyEdits } from '../editing/applyEdits.ts';
import type { CellEdit } from '../editing/edits.ts';
import { evaluateWorkbook } from './evaluate.ts';

/** The same workbook with what its formulas give, for whoever reads it without calculating. */
export async function storeResults(bytes: Uint8Array): Promise<Uint8Array> {
  const sheets = await evaluateWorkbook(bytes);
  const edits = sheets.flatMap(({ results }, sheet): CellEdit[] =>
    [...results].map(([ref, result]) => ({ sheet, ref, value: { kind: 'result', result } })),
  );
  return applyEdits(bytes, edits);
}
