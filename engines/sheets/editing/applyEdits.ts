import { OfficePackage } from '../../office/officePackage.ts';
import { UnreadableFile } from '../../office/unreadableFile.ts';
import { decodeXml, encodeXml } from '../../office/xmlBytes.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { listedSheets, workbookPart } from '../readWorkbook.ts';
import { placeOfRef, rangeOf } from '../references.ts';
import { editCell } from './cellSource.ts';
import { withWiderColumns } from './columnWidths.ts';
import type { CellEdit } from './edits.ts';
import { withReferences } from './namedCells.ts';
import { numberFormats } from './numberFormats.ts';
import { openedCells } from './openedCells.ts';
import { CellChanges, writeRows } from './rows.ts';
import { ownFormulasFor } from './sharedFormulas.ts';
import { sheetSource, type SheetSource } from './sheetSource.ts';
import { tablesOf } from './tableHeadings.ts';

/**
 * The file with other cells, everything else in it as it was. `opened` is the file as somebody opened it, from which
 * what they take back comes. Unless `isCalculated`, the file says that its formulas may give something else by now.
 * Throws `UnreadableFile` where a cell cannot be written: none is left out without a word.
 */
export function applyEdits(
  bytes: Uint8Array,
  edits: readonly CellEdit[],
  opened: Uint8Array = bytes,
  isCalculated: boolean = edits.every(({ value }) => value.kind === 'result'),
): Uint8Array {
  if (edits.length === 0) return bytes;
  const file = new OfficePackage(bytes);
  const sheets = listedSheets(file);
  const wasThere = openedCells(opened);
  const formatted = numberFormats(file);
  for (const [index, ofSheet] of Map.groupBy(edits, ({ sheet }) => sheet)) {
    const { part, name } = sheets[index] ?? {};
    if (part === undefined || name === undefined) {
      throw new UnreadableFile('incomplete', `sheet ${index + 1}`);
    }
    const encoded = decodeXml(file.bytes(part) ?? new Uint8Array());
    const read = sheetSource(encoded.text);
    if (!read) throw new UnreadableFile('incomplete', part);
    const source = withReferences(read);
    const changes = new CellChanges();
    const tables = tablesOf(file, part);
    for (const { ref, value, numFmt } of ofSheet) {
      const place = placeOfRef(firstOfMerge(source, ref));
      if (!place) throw new UnreadableFile('incomplete', `${name} ${ref}`);
      const headed = tables.heading(place, value, () => wasThere.text(name, ref));
      changes.add(place, (cell, at) =>
        headed.kind === 'opened'
          ? wasThere.cell(name, at, source.prefix, cell)
          : editCell(cell, at, headed, source.prefix),
      );
      if (numFmt !== undefined) {
        changes.add(place, (cell = '', at) => formatted(cell, at, numFmt, source.prefix));
      }
    }
    const replaced = ofSheet.filter(({ value }) => value.kind !== 'result');
    ownFormulasFor(source, replaced, changes);
    const text = withWiderColumns(writeRows(source, changes), source.prefix, ofSheet);
    file.put(part, encodeXml({ ...encoded, text }));
    tables.rename();
  }
  forgetOrder(file);
  calculateOnOpening(file, isCalculated);
  return file.save();
}

/** Of merged cells, the first one holds what all show. */
function firstOfMerge({ text, data }: SheetSource, ref: string): string {
  const place = placeOfRef(ref);
  const after = text.slice(data.end);
  if (!place || !after.includes('mergeCell')) return ref;
  for (const [, merge = ''] of after.matchAll(/mergeCell\s+ref="([^"]+)"/g)) {
    const range = rangeOf(merge);
    if (!range) continue;
    const { top, left, bottom, right } = range;
    const isWithin =
      place.row >= top && place.row <= bottom && place.column >= left && place.column <= right;
    if (isWithin) return merge.split(':')[0] ?? ref;
  }
  return ref;
}

/** The order of calculation names cells that may have no formula any more; programs make it anew. */
function forgetOrder(file: OfficePackage): void {
  const { part } = workbookPart(file);
  const chain = file.relationships(part).find(({ type }) => type === 'calcChain');
  if (!chain) return;
  file.unrelate(part, chain.id);
  file.drop(chain.target);
}

/** What stands before the element in a workbook, as its schema orders it. */
const BEFORE_CALCULATION = new Set([
  'fileVersion',
  'fileSharing',
  'workbookPr',
  'AlternateContent',
  'revisionPtr',
  'absPath',
  'workbookProtection',
  'bookViews',
  'sheets',
  'functionGroups',
  'externalReferences',
  'definedNames',
]);

function calculateOnOpening(file: OfficePackage, isCalculated: boolean): void {
  const { root } = workbookPart(file);
  let properties = root.elements().find(({ local }) => local === 'calcPr');
  if (!properties) {
    properties = new XmlElement(root.namespace, 'calcPr');
    root.insert(
      properties,
      root.elements().find(({ local }) => !BEFORE_CALCULATION.has(local)),
    );
  }
  properties.set('fullCalcOnLoad', '1');
  properties.set('calcCompleted', isCalculated ? '1' : '0');
}
