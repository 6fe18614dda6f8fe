import type { Workbook } from '@dovrane/engines/sheets/records.ts';
import { readWorkbook } from '../engine/workbookEngine.ts';
import { lacksResults } from '../stage/calculation.ts';

/** The workbook in a file, to read. What was read last stays until there is something newer. */
export function workbookIn(file: () => Uint8Array | undefined) {
  let book = $state.raw<Workbook>();
  let failed = $state(false);
  $effect(() => {
    const bytes = file();
    if (!bytes) return undefined;
    let isLeft = false;
    const show = (now: Workbook | undefined) => {
      if (!isLeft) book = now ?? book;
    };
    const read = async () => {
      const found = await readWorkbook(bytes);
      show(found);
      // Files written by programs often have formulas without results.
      if (!lacksResults(found)) return;
      const { calculatedOnce } = await import('../stage/calculatedOnce.ts');
      show(await calculatedOnce(bytes, found));
    };
    read().catch((error: unknown) => {
      console.warn('[sheets]', error);
      failed = !isLeft;
    });
    return () => {
      isLeft = true;
    };
  });
  return {
    get book() {
      return book;
    },
    /** Nothing of it could be read. */
    get failed() {
      return failed && !book;
    },
  };
}
