import { OfficePackage } from '../engines/office/officePackage.ts';
import { sameResult } from '../engines/sheets/calculatedCells.ts';
import { applyEdits } from '../engines/sheets/editing/applyEdits.ts';
import { evaluateWorkbook } from '../engines/sheets/formulas/evaluate.ts';
import { newWorkbook } from '../engines/sheets/newWorkbook.ts';
import { readWorkbookAndProperties } from '../engines/sheets/readWorkbook.ts';
import type { Workbook } from '../engines/sheets/records.ts';
import { refOf } from '../engines/sheets/references.ts';
import type { Topic } from './figures.ts';
import { publicFiles } from './office/publicFiles.ts';

/** Whether workbooks of others calculate as they did, and stay as they are where nobody has written. */
const workbooks: Topic = async () => {
  const books = publicFiles().flatMap(({ name, bytes }) => {
    const book = /\.xls[xm]$/.test(name) ? open(bytes) : undefined;
    return book ? [{ bytes, book }] : [];
  });
  let [told, differ, cells, parts] = [0, 0, 0, 0];
  for (const { bytes, book } of books) {
    if (book.sheets.some((sheet) => !isEmpty(sheet.cells.formulas()))) {
      const found = await compare(bytes, book);
      told += found.told;
      differ += found.differ;
    }
    const changed = changedBeside(bytes, book);
    cells += changed.cells;
    parts += changed.parts;
  }
  return [
    {
      name: `results that differ from those in the file, of ${told}`,
      value: Number(((100 * differ) / told).toFixed(2)),
      unit: '%',
      goal: 2,
    },
    { name: 'other cells that differ after one changed cell', value: cells, unit: '', goal: 0 },
    { name: 'other parts that differ after one changed cell', value: parts, unit: '', goal: 0 },
    {
      name: `${LOOKUPS} prices looked up in as many rows`,
      value: await lookupTime(),
      unit: 'ms',
      goal: 15_000,
    },
  ];
};
export default workbooks;

const LOOKUPS = 7_000;

async function lookupTime(): Promise<number> {
  const rows = Array.from({ length: LOOKUPS }, (_, row) => {
    const formula = `=VLOOKUP(${row}.25,$A$1:$B$${LOOKUPS},2,FALSE)`;
    return [((row * 7919) % LOOKUPS) + 0.25, row, formula].map((value) => ({ value }));
  });
  const bytes = newWorkbook([{ name: 'Prices', rows }]);
  const begun = performance.now();
  await evaluateWorkbook(bytes);
  return Math.round(performance.now() - begun);
}

/** Some files are broken on purpose, or locked. */
function open(bytes: Uint8Array): Workbook | undefined {
  try {
    return readWorkbookAndProperties(bytes);
  } catch {
    return undefined;
  }
}

const isEmpty = (places: Iterable<unknown>) => places[Symbol.iterator]().next().done === true;

/** What changes by itself says nothing about who calculates. */
const FICKLE = /\b(TODAY|NOW|RAND|RANDBETWEEN|CELL|INFO)\(/i;

async function compare(bytes: Uint8Array, book: Workbook) {
  const evaluated = await evaluateWorkbook(bytes);
  let [told, differ] = [0, 0];
  for (const [sheet, { cells }] of book.sheets.entries()) {
    for (const place of cells.formulas()) {
      const cell = cells.at(place.row, place.column);
      if (cell?.value === undefined || !cell.formula || FICKLE.test(cell.formula)) continue;
      told += 1;
      const result = evaluated[sheet]?.results.get(refOf(place));
      if (!result || !sameResult(cell, result)) differ += 1;
    }
  }
  return { told, differ };
}

/** Writes a number into a cell that had one. */
function changedBeside(bytes: Uint8Array, book: Workbook) {
  for (const [sheet, { cells }] of book.sheets.entries()) {
    for (const place of cells.places()) {
      const cell = cells.at(place.row, place.column);
      if (cell?.type !== 'n' || cell.value === undefined || cell.formula) continue;
      const ref = refOf(place);
      const edit = { sheet, ref, value: { kind: 'number', text: '47.11' } } as const;
      const saved = applyEdits(bytes, [edit]);
      const after = readWorkbookAndProperties(saved);
      const others = book.sheets.flatMap(({ cells: before }, at) =>
        [...before].filter(([other, { value, formula }]) => {
          const now = after.sheets[at]?.cells.get(other);
          const isEdited = at === sheet && other === ref;
          return !isEdited && (now?.value !== value || now?.formula !== formula);
        }),
      );
      return { cells: others.length, parts: partsBeside(bytes, saved) };
    }
  }
  return { cells: 0, parts: 0 };
}

/** Beside the sheet, and the workbook's mark that it is to be calculated anew. */
function partsBeside(before: Uint8Array, after: Uint8Array): number {
  const [one, other] = [new OfficePackage(before), new OfficePackage(after)];
  return one.names.filter((name) => {
    if (/sheet\d*\.xml$|workbook\.xml|calcChain|Content_Types/i.test(name)) return false;
    return !Buffer.from(one.bytes(name) ?? []).equals(other.bytes(name) ?? Buffer.of());
  }).length;
}
