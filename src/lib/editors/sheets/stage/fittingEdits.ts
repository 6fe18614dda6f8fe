import type { CellEdit } from '@dovrane/engines/sheets/editing/edits.ts';
import { applyCellEdits } from '../engine/workbookEngine.ts';

/** How often a file is written to find out which cells stand in the way; what is not told apart by then counts as one. */
const MOST_TRIES = 40;

/** The file with every edit that can be written into it, and those that cannot. */
export async function writeFitting(
  bytes: Uint8Array,
  edits: readonly CellEdit[],
  opened?: Uint8Array,
  isCalculated?: boolean,
): Promise<{ bytes: Uint8Array; left: readonly CellEdit[] }> {
  const write = (some: readonly CellEdit[]) => applyCellEdits(bytes, some, opened, isCalculated);
  try {
    return { bytes: await write(edits), left: [] };
  } catch {
    let tries = 0;
    const leftOf = async (some: readonly CellEdit[]): Promise<readonly CellEdit[]> => {
      if (tries >= MOST_TRIES) return some;
      tries += 1;
      try {
        await write(some);
        return [];
      } catch {
        if (some.length === 1) return some;
        const half = Math.ceil(some.length / 2);
        return [...(await leftOf(some.slice(0, half))), ...(await leftOf(some.slice(half)))];
      }
    };
    const left: CellEdit[] = [];
    // Mostly it is a sheet that cannot take any.
    for (const ofSheet of Map.groupBy(edits, ({ sheet }) => sheet).values()) {
      const first = await leftOf(ofSheet.slice(0, 1));
      const isWhole = first.length > 0 && (await leftOf(ofSheet.slice(-1))).length > 0;
      left.push(...(isWhole ? ofSheet : await leftOf(ofSheet)));
    }
    const without = new Set(left);
    return { bytes: await write(edits.filter((edit) => !without.has(edit))), left };
  }
}
