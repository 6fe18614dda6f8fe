import type { OfficePackage } from '@dovrane/engines/office/officePackage.ts';
import { plainTextOf, type Block } from '../blocks.ts';
import type { Picture } from '../readyPictures.ts';
import { DEEPEST_LIST, LIST_INDENT, TEXT_WIDTH } from './measures.ts';
import { append, NUMBERING, rootOf } from './parts.ts';
import { writePicture } from './writePicture.ts';
import { textOf, writeWords } from './writeWords.ts';

export interface Into {
  file: OfficePackage;
  /** By the path that the text names; what is missing is described in words. */
  pictures: ReadonlyMap<string, Picture>;
}

/** Properties of the paragraphs that blocks become, such as the place in a list around them. */
interface Around {
  style?: string;
  /** How many lists they stand in. */
  depth?: number;
}

export function writeBlocks(into: Into, blocks: readonly Block[], around: Around = {}): string {
  return blocks.map((block) => writeBlock(into, block, around)).join('');
}

function writeBlock(into: Into, block: Block, around: Around): string {
  const { file } = into;
  switch (block.kind) {
    case 'heading':
      return paragraph(`Heading${Math.min(block.level, 4)}`, writeWords(file, block.words));
    case 'paragraph':
      return paragraph(around.style, writeWords(file, block.words), indentOf(around));
    case 'quote':
      return writeBlocks(into, block.inside, { ...around, style: 'Quote' });
    case 'code':
      return paragraph('HTMLPreformatted', `<w:r>${textOf(block.text)}</w:r>`, indentOf(around));
    case 'list':
      return writeList(into, block, around);
    case 'table':
      return writeTable(into, block);
    case 'picture':
      return pictureWithCaption(into, block);
  }
}

/** The properties stand behind the style, in the order that the format wants. */
export function paragraph(style: string | undefined, runs: string, properties = ''): string {
  const all = `${style === undefined ? '' : `<w:pStyle w:val="${style}"/>`}${properties}`;
  return `<w:p>${all && `<w:pPr>${all}</w:pPr>`}${runs}</w:p>`;
}

const indentOf = ({ depth = 0 }: Around) =>
  depth === 0 ? '' : `<w:ind w:left="${depth * LIST_INDENT}"/>`;

type Of<Kind extends Block['kind']> = Extract<Block, { kind: Kind }>;

function writeList(into: Into, { start, items }: Of<'list'>, { depth = 0 }: Around): string {
  const level = Math.min(depth, DEEPEST_LIST - 1);
  const number = start === undefined ? BULLETS : newNumbers(into.file, level, start);
  const mark = `<w:numPr><w:ilvl w:val="${level}"/><w:numId w:val="${number}"/></w:numPr>`;
  return items
    .map(([first, ...rest]) => {
      const isWords = first?.kind === 'paragraph';
      const words = isWords ? writeWords(into.file, first.words) : '';
      const below = isWords || !first ? rest : [first, ...rest];
      const around = { style: 'ListParagraph', depth: level + 1 };
      return paragraph('ListParagraph', words, mark) + writeBlocks(into, below, around);
    })
    .join('');
}

/** All lists with points share one numbering; each list with numbers begins anew. */
const BULLETS = 1;

function newNumbers(file: OfficePackage, level: number, start: number): number {
  const numbering = rootOf(file, NUMBERING);
  const id = 1 + numbering.elements().filter(({ local }) => local === 'num').length;
  append(
    numbering,
    `<w:num w:numId="${id}"><w:abstractNumId w:val="1"/><w:lvlOverride w:ilvl="${level}"><w:startOverride w:val="${start}"/></w:lvlOverride></w:num>`,
  );
  return id;
}

function writeTable({ file }: Into, { columns, rows }: Of<'table'>): string {
  const widths = columnWidths(
    columns.map((_, at) => rows.map((row) => plainTextOf(row[at] ?? []))),
  );
  const written = rows.map((row, at) => {
    const cells = columns.map((side, column) => {
      const width = `<w:tcPr><w:tcW w:w="${widths[column]}" w:type="dxa"/></w:tcPr>`;
      const align = side === 'left' ? '' : `<w:jc w:val="${side}"/>`;
      return `<w:tc>${width}${paragraph(undefined, writeWords(file, row[column] ?? []), align)}</w:tc>`;
    });
    const head = at === 0 ? '<w:tblHeader/>' : '';
    return `<w:tr><w:trPr><w:cantSplit/>${head}</w:trPr>${cells.join('')}</w:tr>`;
  });
  const look =
    '<w:tblLook w:val="0620" w:firstRow="1" w:lastRow="0" w:firstColumn="0" w:lastColumn="0" w:noHBand="1" w:noVBand="1"/>';
  const grid = widths.map((width) => `<w:gridCol w:w="${width}"/>`).join('');
  return `<w:tbl><w:tblPr><w:tblStyle w:val="PlainTable2"/><w:tblW w:w="${TEXT_WIDTH}" w:type="dxa"/>${look}</w:tblPr><w:tblGrid>${grid}</w:tblGrid>${written.join('')}</w:tbl>${AFTER_TABLE}`;
}

/** The format wants a paragraph between two tables, and people want some air. */
const AFTER_TABLE = paragraph(
  undefined,
  '',
  '<w:spacing w:before="0" w:after="0" w:line="200" w:lineRule="exact"/>',
);

/** Columns with longer texts are wider, within reason. */
function columnWidths(columns: readonly (readonly string[])[]): number[] {
  const needs = columns.map((texts) =>
    Math.min(48, Math.max(9, ...texts.map(({ length }) => length + 3))),
  );
  const sum = needs.reduce((one, other) => one + other, 0);
  return needs.map((need) => Math.floor((TEXT_WIDTH * need) / sum));
}

function pictureWithCaption({ file, pictures }: Into, { path, alt, caption }: Of<'picture'>) {
  const picture = pictures.get(path);
  if (!picture) return paragraph('Caption', `<w:r>${textOf(`[${alt || path}]`)}</w:r>`);
  const below = caption === '' ? '' : paragraph('Caption', `<w:r>${textOf(caption)}</w:r>`);
  const stays = below === '' ? '' : '<w:keepNext/>';
  const look = `${stays}<w:spacing w:before="120"/><w:jc w:val="center"/>`;
  return paragraph(undefined, writePicture(file, picture, alt), look) + below;
}
