import { escapeText } from '@dovrane/engines/office/xmlEscapes.ts';
import { writeZip } from '@dovrane/engines/office/zip.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { DEEPEST_LIST, LIST_INDENT, PAGE, TEXT_WIDTH } from './measures.ts';
import { BODY, NAMESPACES, NOTES, NUMBERING } from './parts.ts';
import { stylesFor } from './styles.ts';
import { paragraph } from './writeBlocks.ts';
import { textOf } from './writeWords.ts';

const PACKAGE = 'http://schemas.openxmlformats.org/package/2006';
const OFFICE = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';
const WORD = 'application/vnd.openxmlformats-officedocument.wordprocessingml';

const HEADER = 'word/header1.xml';
const FIRST_HEADER = 'word/header2.xml';

/** Part, relationship and content type, in the order of their ids from "rId1" on. */
const PARTS = [
  ['word/styles.xml', 'styles', 'styles'],
  ['word/settings.xml', 'settings', 'settings'],
  [NUMBERING, 'numbering', 'numbering'],
  [NOTES, 'footnotes', 'footnotes'],
  [HEADER, 'header', 'header'],
  [FIRST_HEADER, 'header', 'header'],
] as const;

/**
 * A Word file that holds nothing but its title, ready for the blocks that `addBlocks` puts into it. Without a title it is
 * blank, for somebody who begins to write.
 */
export function newDocx({ title, locale }: { title: string; locale: Locale }): Uint8Array {
  const content: Readonly<Record<string, string>> = {
    '[Content_Types].xml': contentTypes(),
    '_rels/.rels': relationships([
      [BODY, `${OFFICE}/officeDocument`],
      ['docProps/core.xml', `${PACKAGE}/relationships/metadata/core-properties`],
    ]),
    'docProps/core.xml': `<cp:coreProperties xmlns:cp="${PACKAGE}/metadata/core-properties" xmlns:dc="http://purl.org/dc/elements/1.1/"><dc:title>${escapeText(title)}</dc:title></cp:coreProperties>`,
    [BODY]: `<w:document ${NAMESPACES}><w:body>${title ? paragraph('Title', run(title)) : paragraph(undefined, '')}${title ? SECTION : BLANK_SECTION}</w:body></w:document>`,
    'word/_rels/document.xml.rels': relationships(
      PARTS.map(([part, type]) => [part, `${OFFICE}/${type}`]),
    ),
    'word/styles.xml': `<w:styles ${NAMESPACES}>${stylesFor(locale)}</w:styles>`,
    'word/settings.xml': `<w:settings ${NAMESPACES}>${SETTINGS}</w:settings>`,
    [NUMBERING]: `<w:numbering ${NAMESPACES}>${NUMBERINGS}</w:numbering>`,
    [NOTES]: `<w:footnotes ${NAMESPACES}>${SEPARATORS}</w:footnotes>`,
    [HEADER]: header(title),
    [FIRST_HEADER]: header(''),
  };
  return writeZip(
    Object.entries(content).map(([name, xml]) => ({
      name,
      content: {
        bytes: Buffer.from(`<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n${xml}`),
      },
    })),
  );
}

const run = (text: string) => `<w:r>${textOf(text)}</w:r>`;

function contentTypes(): string {
  const usual = [
    ['rels', 'application/vnd.openxmlformats-package.relationships+xml'],
    ['xml', 'application/xml'],
    ['png', 'image/png'],
    ['jpeg', 'image/jpeg'],
  ].map(([extension, type]) => `<Default Extension="${extension}" ContentType="${type}"/>`);
  const own = [
    [BODY, `${WORD}.document.main+xml`],
    ['docProps/core.xml', 'application/vnd.openxmlformats-package.core-properties+xml'],
    ...PARTS.map(([part, , type]) => [part, `${WORD}.${type}+xml`]),
  ].map(([part, type]) => `<Override PartName="/${part}" ContentType="${type}"/>`);
  return `<Types xmlns="${PACKAGE}/content-types">${[...usual, ...own].join('')}</Types>`;
}

function relationships(rows: readonly (readonly [part: string, type: string])[]): string {
  const written = rows.map(
    ([part, type], at) => `<Relationship Id="rId${at + 1}" Type="${type}" Target="/${part}"/>`,
  );
  return `<Relationships xmlns="${PACKAGE}/relationships">${written.join('')}</Relationships>`;
}

const idOf = (part: string) => `rId${PARTS.findIndex(([name]) => name === part) + 1}`;

const PAGES = `<w:pgSz w:w="${PAGE.width}" w:h="${PAGE.height}"/><w:pgMar w:top="${PAGE.margin}" w:right="${PAGE.margin}" w:bottom="${PAGE.margin}" w:left="${PAGE.margin}" w:header="709" w:footer="709" w:gutter="0"/><w:cols w:space="708"/>`;

const BLANK_SECTION = `<w:sectPr>${PAGES}</w:sectPr>`;

/** The first page shows the title in large letters already. */
const SECTION = `<w:sectPr><w:headerReference w:type="default" r:id="${idOf(HEADER)}"/><w:headerReference w:type="first" r:id="${idOf(FIRST_HEADER)}"/>${PAGES}<w:titlePg/></w:sectPr>`;

/** The title on the left, and on the right which page it is of how many. */
function header(title: string): string {
  const tab = `<w:tabs><w:tab w:val="right" w:pos="${TEXT_WIDTH}"/></w:tabs>`;
  const pages = `${field('PAGE')}${run(' / ')}${field('NUMPAGES')}`;
  return `<w:hdr ${NAMESPACES}>${paragraph('Header', `${run(title)}<w:r><w:tab/></w:r>${pages}`, tab)}</w:hdr>`;
}

/** Programs work out its result when they lay out the pages. */
function field(code: string): string {
  const sign = (type: string) => `<w:r><w:fldChar w:fldCharType="${type}"/></w:r>`;
  const instruction = `<w:r><w:instrText xml:space="preserve"> ${code} </w:instrText></w:r>`;
  return `${sign('begin')}${instruction}${sign('separate')}${run('1')}${sign('end')}`;
}

/** The version of the format that programs open without offering to convert the file. */
const SETTINGS =
  '<w:defaultTabStop w:val="708"/><w:footnotePr><w:footnote w:id="-1"/><w:footnote w:id="0"/></w:footnotePr><w:compat><w:compatSetting w:name="compatibilityMode" w:uri="http://schemas.microsoft.com/office/word" w:val="15"/></w:compat>';

const SEPARATORS = [
  [-1, 'separator'],
  [0, 'continuationSeparator'],
]
  .map(
    ([id, type]) =>
      `<w:footnote w:type="${type}" w:id="${id}">${paragraph(undefined, `<w:r><w:${type}/></w:r>`, '<w:spacing w:after="0" w:line="240" w:lineRule="auto"/>')}</w:footnote>`,
  )
  .join('');

const POINTS = ['•', '–', '▪'];
const NUMBERS = ['decimal', 'lowerLetter', 'lowerRoman'];

/** Lists with points are number 1; those with numbers get one each. */
const NUMBERINGS = `${listOf(0, (level) => ['bullet', POINTS[level % 3]])}${listOf(1, (level) => [NUMBERS[level % 3], `%${level + 1}.`])}<w:num w:numId="1"><w:abstractNumId w:val="0"/></w:num>`;

function listOf(id: number, markOf: (level: number) => (string | undefined)[]): string {
  const levels = Array.from({ length: DEEPEST_LIST }, (_, level) => {
    const [format, text] = markOf(level);
    const indent = `<w:ind w:left="${(level + 1) * LIST_INDENT}" w:hanging="${LIST_INDENT}"/>`;
    return `<w:lvl w:ilvl="${level}"><w:start w:val="1"/><w:numFmt w:val="${format}"/><w:lvlText w:val="${text}"/><w:lvlJc w:val="left"/><w:pPr>${indent}</w:pPr></w:lvl>`;
  });
  return `<w:abstractNum w:abstractNumId="${id}"><w:multiLevelType w:val="hybridMultilevel"/>${levels.join('')}</w:abstractNum>`;
}
