import { readTheme } from '../office/theme.ts';
import { OfficePackage } from '../office/officePackage.ts';
import { parseXml } from '../office/parseXml.ts';
import { decodeXml } from '../office/xmlBytes.ts';
import type { XmlElement } from '../office/xmlNodes.ts';
import { readSheetLayout } from './layout.ts';
import { readLooks } from './looks.ts';
import { PackedCells, type CellColumns } from './packedCells.ts';
import type { CellStyle, SheetLayout, UnseenParts, Workbook } from './records.ts';
import { scanSheet, type SharedTexts } from './scanSheet.ts';
import { readCellStyles } from './styles.ts';
import { readText } from './writtenText.ts';

/** A workbook as it travels between a worker and its page. */
export interface PackedWorkbook {
  sheets: readonly { name: string; cells: CellColumns; layout: SheetLayout }[];
  styles: readonly CellStyle[];
  /** The texts that the sheets share, one behind the other. */
  texts: string;
  date1904: boolean;
  isOutdated: boolean;
  unseen: UnseenParts;
}

export function openPacked(packed: PackedWorkbook): Workbook {
  const { sheets, styles, texts, date1904, isOutdated, unseen } = packed;
  return {
    date1904,
    isOutdated,
    unseen,
    sheets: sheets.map(({ name, cells, layout }) => ({
      name,
      layout,
      cells: new PackedCells(cells, styles, texts),
    })),
  };
}

/** Throws `UnreadableFile`, or an error of its own when there is no workbook in the file. */
export function readWorkbookAndProperties(bytes: Uint8Array): Workbook {
  return openPacked(packWorkbook(bytes));
}

export function packWorkbook(bytes: Uint8Array): PackedWorkbook {
  const file = new OfficePackage(bytes);
  const { part, root } = workbookPart(file);
  const texts = sharedTexts(file, part);
  const properties = child(root, 'workbookPr');
  const sheets = listedSheets(file).map(({ name, part: sheet }) => ({
    name,
    part: sheet,
    ...readSheet(
      file.has(sheet) ? decodeXml(file.bytes(sheet) ?? new Uint8Array()).text : '',
      texts,
    ),
  }));
  return {
    sheets: sheets.map(({ name, cells, layout }) => ({ name, cells, layout })),
    styles: stylesOf(file, part),
    texts: texts.text,
    date1904: ['1', 'true'].includes(properties?.get('date1904') ?? ''),
    isOutdated: isOutdated(child(root, 'calcPr')),
    unseen: unseenIn(file, sheets),
  };
}

function stylesOf(file: OfficePackage, workbook: string): CellStyle[] {
  const [styles, theme] = ['styles', 'theme'].map((type) => {
    const part = file.related(type, workbook);
    return part === undefined ? undefined : file.xml(part);
  });
  const looks = readLooks(styles, readTheme(theme));
  return readCellStyles(styles).map((style, index) => {
    const look = looks[index];
    return look ? { ...style, look } : style;
  });
}

/** The part that lists the sheets. */
export function workbookPart(file: OfficePackage): { part: string; root: XmlElement } {
  const part = file.related('officeDocument') ?? 'xl/workbook.xml';
  const root = file.xml(part);
  if (!root) throw new Error("There is no item named 'xl/workbook.xml' in the archive");
  return { part, root };
}

/** Those with cells, in the order of their tabs; charts that fill a sheet are none. */
export function listedSheets(file: OfficePackage): { name: string; part: string }[] {
  const { part, root } = workbookPart(file);
  const worksheets = new Map(
    file
      .relationships(part)
      .filter(({ type, external }) => type === 'worksheet' && !external)
      .map(({ id, target }) => [id, target]),
  );
  return (child(root, 'sheets')?.elements() ?? []).flatMap((sheet) => {
    const id = sheet.attributes.find(({ local, namespace }) => local === 'id' && namespace !== '');
    const target = worksheets.get(id?.value ?? '');
    return target === undefined ? [] : [{ name: sheet.get('name') ?? '', part: target }];
  });
}

const child = (element: XmlElement, name: string) =>
  element.elements().find(({ local }) => local === name);

/** Programs that do not calculate ask for it on opening; whoever has done so says that it is completed. */
function isOutdated(properties: XmlElement | undefined): boolean {
  const completed = properties?.get('calcCompleted');
  if (completed !== undefined) return ['0', 'false'].includes(completed);
  return ['1', 'true'].includes(properties?.get('fullCalcOnLoad') ?? '');
}

function unseenIn(file: OfficePackage, sheets: readonly { part: string; conditions: number }[]) {
  const unseen = { charts: 0, pictures: 0, conditions: 0 };
  for (const { part, conditions } of sheets) {
    unseen.conditions += conditions;
    for (const { type, target } of file.relationships(part)) {
      if (type !== 'drawing') continue;
      const drawn = file.relationships(target).map((one) => one.type);
      unseen.charts += drawn.filter((one) => one === 'chart' || one === 'chartEx').length;
      unseen.pictures += drawn.filter((one) => one === 'image').length;
    }
  }
  return unseen;
}

const DATA = /<(?:[^\s<>/:]+:)?sheetData(?:\s[^>]*?)?(\/?)>/;

/** Only what stands around the rows becomes a tree. */
function readSheet(
  source: string,
  texts: SharedTexts,
): { cells: CellColumns; layout: SheetLayout; conditions: number } {
  const data = DATA.exec(source);
  const from = data ? data.index + data[0].length : source.length;
  const name = data?.[0].slice(1).match(/^[^\s/>]+/)?.[0] ?? '';
  const end = !data || data[1] ? from : source.lastIndexOf(`</${name}`);
  const to = end < from ? source.length : end;
  const { cells, rows } = scanSheet(source.slice(from, to), texts);
  const around = source === '' ? '<worksheet/>' : source.slice(0, from) + source.slice(to);
  const { root } = parseXml(around);
  const conditions = root.elements().filter(({ local }) => local === 'conditionalFormatting');
  return { cells, layout: readSheetLayout(root, rows), conditions: conditions.length };
}

function sharedTexts(file: OfficePackage, workbook: string): SharedTexts {
  const part = file.related('sharedStrings', workbook);
  const root = part === undefined ? undefined : file.xml(part);
  const [starts, ends]: [number[], number[]] = [[], []];
  const texts: string[] = [];
  let length = 0;
  for (const item of root?.elements() ?? []) {
    if (item.local !== 'si') continue;
    const text = plainText(item);
    texts.push(text);
    starts.push(length);
    ends.push((length += text.length));
  }
  return { text: texts.join(''), starts, ends };
}

/** Of all runs, without what tells how they are read aloud. */
function plainText(item: XmlElement): string {
  return item
    .elements()
    .map((part) =>
      part.local === 't' ? readText(part.text) : part.local === 'r' ? plainText(part) : '',
    )
    .join('');
}
