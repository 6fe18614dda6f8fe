import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { OFFICE_LANGUAGES } from '#lib/core/texts/officeLanguages.ts';
import { LIST_INDENT } from './measures.ts';

const INK = '1F2933';
const HEADING = '1F3A5F';
const GREY = '5F6B7A';
const LINE = 'A9B4C0';

interface Style {
  name: string;
  type?: 'paragraph' | 'character';
  next?: string;
  /** The properties of its paragraphs, and of its letters. */
  paragraph?: string;
  letters?: string;
}

const size = (points: number) => `<w:sz w:val="${points * 2}"/><w:szCs w:val="${points * 2}"/>`;
const space = (before: number, after: number, line = 264) =>
  `<w:spacing w:before="${before}" w:after="${after}" w:line="${line}" w:lineRule="auto"/>`;
const font = (name: string) => `<w:rFonts w:ascii="${name}" w:hAnsi="${name}" w:cs="${name}"/>`;
const colour = (value: string) => `<w:color w:val="${value}"/>`;
const BOLD = '<w:b/><w:bCs/>';

const heading = (level: number, points: number, before: number): Style => ({
  name: `heading ${level}`,
  next: 'Normal',
  paragraph: `<w:keepNext/><w:keepLines/>${space(before, 80, 240)}<w:outlineLvl w:val="${level - 1}"/>`,
  letters: `${BOLD}${colour(HEADING)}${size(points)}`,
});

/** By their ids; the names are those that all office programs know, and translate. */
const STYLES: Readonly<Record<string, Style>> = {
  Title: {
    name: 'Title',
    next: 'Normal',
    paragraph: `<w:keepNext/><w:keepLines/>${space(0, 240, 240)}<w:contextualSpacing/>`,
    letters: `${BOLD}${colour(HEADING)}${size(24)}`,
  },
  Heading1: heading(1, 16, 360),
  Heading2: heading(2, 13, 240),
  Heading3: heading(3, 11, 200),
  Heading4: heading(4, 11, 160),
  ListParagraph: { name: 'List Paragraph', paragraph: '<w:contextualSpacing/>' },
  Quote: {
    name: 'Quote',
    paragraph: `<w:pBdr><w:left w:val="single" w:sz="12" w:space="10" w:color="${LINE}"/></w:pBdr><w:ind w:left="${LIST_INDENT}" w:right="${LIST_INDENT}"/>`,
    letters: `<w:i/><w:iCs/>${colour(GREY)}`,
  },
  Caption: {
    name: 'caption',
    paragraph: `${space(0, 240, 240)}<w:jc w:val="center"/>`,
    letters: `${colour(GREY)}${size(9)}`,
  },
  Header: {
    name: 'header',
    paragraph: space(0, 0, 240),
    letters: `${colour(GREY)}${size(9)}`,
  },
  FootnoteText: { name: 'footnote text', paragraph: space(0, 40, 240), letters: size(9) },
  HTMLPreformatted: {
    name: 'HTML Preformatted',
    paragraph: `<w:shd w:val="clear" w:color="auto" w:fill="F2F4F7"/>${space(0, 160, 240)}`,
    letters: `${font('Consolas')}${size(9.5)}`,
  },
  FootnoteReference: {
    name: 'footnote reference',
    type: 'character',
    letters: '<w:vertAlign w:val="superscript"/>',
  },
  HTMLCode: { name: 'HTML Code', type: 'character', letters: `${font('Consolas')}${size(10)}` },
  Hyperlink: {
    name: 'Hyperlink',
    type: 'character',
    letters: `${colour('1B5E9E')}<w:u w:val="single"/>`,
  },
};

/** Lines between rows, and a heavier one below the names of the columns. */
const TABLE = `<w:style w:type="table" w:default="1" w:styleId="TableNormal"><w:name w:val="Normal Table"/><w:uiPriority w:val="99"/><w:semiHidden/><w:tblPr><w:tblInd w:w="0" w:type="dxa"/><w:tblCellMar><w:top w:w="0" w:type="dxa"/><w:left w:w="108" w:type="dxa"/><w:bottom w:w="0" w:type="dxa"/><w:right w:w="108" w:type="dxa"/></w:tblCellMar></w:tblPr></w:style>
<w:style w:type="table" w:styleId="PlainTable2"><w:name w:val="Plain Table 2"/><w:basedOn w:val="TableNormal"/><w:pPr>${space(0, 0, 240)}</w:pPr><w:tblPr><w:tblBorders><w:top w:val="single" w:sz="8" w:space="0" w:color="${HEADING}"/><w:bottom w:val="single" w:sz="8" w:space="0" w:color="${HEADING}"/><w:insideH w:val="single" w:sz="4" w:space="0" w:color="${LINE}"/></w:tblBorders><w:tblCellMar><w:top w:w="50" w:type="dxa"/><w:left w:w="108" w:type="dxa"/><w:bottom w:w="50" w:type="dxa"/><w:right w:w="108" w:type="dxa"/></w:tblCellMar></w:tblPr><w:tblStylePr w:type="firstRow"><w:rPr>${BOLD}${colour(HEADING)}</w:rPr><w:tcPr><w:tcBorders><w:bottom w:val="single" w:sz="8" w:space="0" w:color="${HEADING}"/></w:tcBorders></w:tcPr></w:tblStylePr></w:style>`;

export function stylesFor(locale: Locale): string {
  const usual = `${font('Calibri')}${colour(INK)}${size(11)}<w:lang w:val="${OFFICE_LANGUAGES[locale]}" w:eastAsia="ja-JP" w:bidi="ar-SA"/>`;
  const defaults = `<w:docDefaults><w:rPrDefault><w:rPr>${usual}</w:rPr></w:rPrDefault><w:pPrDefault><w:pPr>${space(0, 140)}</w:pPr></w:pPrDefault></w:docDefaults>`;
  const normal =
    '<w:style w:type="paragraph" w:default="1" w:styleId="Normal"><w:name w:val="Normal"/><w:qFormat/></w:style>';
  const others = Object.entries(STYLES).map(([id, style]) => {
    const { name, type = 'paragraph', next, paragraph, letters } = style;
    const based = type === 'paragraph' ? '<w:basedOn w:val="Normal"/>' : '';
    const follows = next ? `<w:next w:val="${next}"/>` : '';
    const formats = `${paragraph ? `<w:pPr>${paragraph}</w:pPr>` : ''}${letters ? `<w:rPr>${letters}</w:rPr>` : ''}`;
    return `<w:style w:type="${type}" w:styleId="${id}"><w:name w:val="${name}"/>${based}${follows}<w:qFormat/>${formats}</w:style>`;
  });
  return [defaults, normal, ...others, TABLE].join('');
}
