import { escapeAttribute, escapeText } from '../office/xmlEscapes.ts';
import { writeZip } from '../office/zip.ts';
import { storedFormula } from './editing/typedEdits.ts';
import { colName } from './references.ts';
import { writtenText } from './writtenText.ts';

/** How a cell of a new workbook looks. */
export const LOOKS = [
  'plain',
  'heading',
  'total',
  'money',
  'moneyTotal',
  'percent',
  'date',
] as const;
export type Look = (typeof LOOKS)[number];

export interface NewCell {
  /** A text that begins with "=" is a formula. */
  value: string | number | boolean | null;
  look?: Look;
}

export interface NewSheet {
  name: string;
  rows: readonly (readonly NewCell[])[];
  /** In letters; the others have the usual width. */
  widths?: readonly number[];
  /** So many rows stay in sight. */
  frozenRows?: number;
}

const MAIN = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main';
const OFFICE = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';
const PACKAGE = 'http://schemas.openxmlformats.org/package/2006';
const TYPES = 'application/vnd.openxmlformats-officedocument.spreadsheetml';
const HEAD = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n';

/** The bytes of an `.xlsx`. */
export function newWorkbook(sheets: readonly NewSheet[]): Uint8Array<ArrayBuffer> {
  const names = sheetNames(sheets.map(({ name }) => name));
  const sheetPart = (index: number) => `xl/worksheets/sheet${index + 1}.xml`;
  const parts: [string, string][] = [
    [
      '[Content_Types].xml',
      `<Types xmlns="${PACKAGE}/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Default Extension="xml" ContentType="application/xml"/><Override PartName="/xl/workbook.xml" ContentType="${TYPES}.sheet.main+xml"/><Override PartName="/xl/styles.xml" ContentType="${TYPES}.styles+xml"/>${sheets
        .map(
          (_, index) =>
            `<Override PartName="/${sheetPart(index)}" ContentType="${TYPES}.worksheet+xml"/>`,
        )
        .join('')}</Types>`,
    ],
    ['_rels/.rels', relationships([['officeDocument', 'xl/workbook.xml']])],
    [
      'xl/workbook.xml',
      `<workbook xmlns="${MAIN}" xmlns:r="${OFFICE}"><bookViews><workbookView/></bookViews><sheets>${names
        .map(
          (name, index) =>
            `<sheet name="${escapeAttribute(name)}" sheetId="${index + 1}" r:id="rId${index + 1}"/>`,
        )
        .join('')}</sheets><calcPr calcId="191029" fullCalcOnLoad="1"/></workbook>`,
    ],
    [
      'xl/_rels/workbook.xml.rels',
      relationships([
        ...sheets.map((_, index) => ['worksheet', `worksheets/sheet${index + 1}.xml`] as const),
        ['styles', 'styles.xml'],
      ]),
    ],
    ['xl/styles.xml', STYLES],
    ...sheets.map((sheet, index): [string, string] => [sheetPart(index), sheetXml(sheet)]),
  ];
  const encoder = new TextEncoder();
  return writeZip(
    parts.map(([name, text]) => ({ name, content: { bytes: encoder.encode(HEAD + text) } })),
  );
}

const relationships = (rows: readonly (readonly [type: string, target: string])[]) =>
  `<Relationships xmlns="${PACKAGE}/relationships">${rows
    .map(
      ([type, target], index) =>
        `<Relationship Id="rId${index + 1}" Type="${OFFICE}/${type}" Target="${target}"/>`,
    )
    .join('')}</Relationships>`;

/** As programs take them: without some signs, at most 31 letters, and none twice. */
export function sheetNames(wanted: readonly string[]): string[] {
  const taken = new Set<string>();
  return wanted.map((name, index) => {
    const clean = name
      .replaceAll(/[\\/?*:[\]]/g, ' ')
      .replace(/^'+|'+$/g, '')
      .trim();
    const base = clean || `Sheet${index + 1}`;
    let free = base.slice(0, 31);
    for (let number = 2; taken.has(free.toLowerCase()); number += 1) {
      free = `${base.slice(0, 27)} ${number}`;
    }
    taken.add(free.toLowerCase());
    return free;
  });
}

function sheetXml({ rows, widths = [], frozenRows = 0 }: NewSheet): string {
  const pane = `<pane ySplit="${frozenRows}" topLeftCell="A${frozenRows + 1}" activePane="bottomLeft" state="frozen"/>`;
  const columns = widths.map(
    (width, index) =>
      `<col min="${index + 1}" max="${index + 1}" width="${width}" customWidth="1"/>`,
  );
  return [
    `<worksheet xmlns="${MAIN}"><sheetViews><sheetView workbookViewId="0">${frozenRows > 0 ? pane : ''}</sheetView></sheetViews>`,
    '<sheetFormatPr defaultRowHeight="15"/>',
    columns.length > 0 ? `<cols>${columns.join('')}</cols>` : '',
    '<sheetData>',
    ...rows.map((cells, row) => {
      const written = cells.map((cell, column) => cellXml(cell, colName(column + 1) + (row + 1)));
      return `<row r="${row + 1}">${written.join('')}</row>`;
    }),
    '</sheetData></worksheet>',
  ].join('');
}

function cellXml({ value, look = 'plain' }: NewCell, ref: string): string {
  const style = LOOKS.indexOf(look);
  const tag = `c r="${ref}"${style > 0 ? ` s="${style}"` : ''}`;
  if (value === null || value === '') return style > 0 ? `<${tag}/>` : '';
  if (typeof value === 'number') return `<${tag}><v>${value}</v></c>`;
  if (typeof value === 'boolean') return `<${tag} t="b"><v>${Number(value)}</v></c>`;
  if (value.startsWith('=') && value.length > 1) {
    return `<${tag}><f>${escapeText(storedFormula(value.slice(1)))}</f></c>`;
  }
  const text = escapeText(writtenText(value));
  return `<${tag} t="inlineStr"><is><t xml:space="preserve">${text}</t></is></c>`;
}

/** One format a look, in their order. */
const STYLES = `<styleSheet xmlns="${MAIN}"><numFmts count="1"><numFmt numFmtId="164" formatCode="#,##0.00"/></numFmts><fonts count="2"><font><sz val="11"/><name val="Calibri"/><family val="2"/></font><font><b/><sz val="11"/><name val="Calibri"/><family val="2"/></font></fonts><fills count="3"><fill><patternFill patternType="none"/></fill><fill><patternFill patternType="gray125"/></fill><fill><patternFill patternType="solid"><fgColor rgb="FFECEAE4"/></patternFill></fill></fills><borders count="2"><border/><border><left/><right/><top style="thin"><color rgb="FF8A877E"/></top><bottom/><diagonal/></border></borders><cellStyleXfs count="1"><xf/></cellStyleXfs><cellXfs count="7"><xf xfId="0"/><xf xfId="0" fontId="1" fillId="2" applyFont="1" applyFill="1"/><xf xfId="0" fontId="1" borderId="1" applyFont="1" applyBorder="1"/><xf xfId="0" numFmtId="164" applyNumberFormat="1"/><xf xfId="0" numFmtId="164" fontId="1" borderId="1" applyNumberFormat="1" applyFont="1" applyBorder="1"/><xf xfId="0" numFmtId="9" applyNumberFormat="1"/><xf xfId="0" numFmtId="14" applyNumberFormat="1"/></cellXfs><cellStyles count="1"><cellStyle name="Normal" xfId="0" builtinId="0"/></cellStyles></styleSheet>`;
