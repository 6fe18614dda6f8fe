import { escapeAttribute, escapeText } from '../../../office/xmlEscapes.ts';
import type { Theme } from '../../../themes/theme.ts';
import { linesOf } from '../../write/fitText.ts';
import { isPageAddress } from '../../targets/openTargets.ts';
import { readRichText, type RichParagraph, type RichRun } from '../richText.ts';
import { type Ink, solid } from './inks.ts';
import { shadowXml } from './lines.ts';
import type { Sheet } from './sheet.ts';

/** The letters of a box. Lengths are pixels. */
export interface Letters {
  size: number;
  ink: Ink;
  font: string;
  bold?: boolean;
  italic?: boolean;
  align?: string | undefined;
  /** Times the size of the letters. */
  lineHeight?: number;
  spacing?: number | undefined;
  transform?: string | undefined;
  shadow?: string | undefined;
}

export interface TextRoom {
  w: number;
  h: number;
  /** Above and below, and at both sides. */
  padding?: readonly [number, number];
  anchor?: 'top' | 'middle' | 'bottom';
}

/** As large as letters are that say nothing of it. */
export const USUAL_SIZE = 28;

const ANCHORS = { top: 't', middle: 'ctr', bottom: 'b' } as const;

/** What a text body holds. Its lines are as far apart as a page has them. */
export function textXml(
  text: string | readonly RichParagraph[],
  letters: Letters,
  room: TextRoom,
  sheet: Sheet,
): string {
  const paragraphs = typeof text === 'string' ? readRichText(text) : text;
  const { padding: [above, beside] = [0, 0], anchor = 'top' } = room;
  const [down, across] = [above, beside].map((one) => Math.round(one * sheet.unit));
  // Pages cut off what is too much, and a little of that is seen by nobody.
  const fit = isOverfull(paragraphs, letters, room, sheet) ? 'normAutofit' : 'noAutofit';
  const body = `<a:bodyPr wrap="square" lIns="${across}" tIns="${down}" rIns="${across}" bIns="${down}" rtlCol="0" anchor="${ANCHORS[anchor]}"><a:${fit}/></a:bodyPr><a:lstStyle/>`;
  const starts: (number | undefined)[] = [];
  const written = paragraphs.map((paragraph) => {
    const start = startOf(paragraph, starts);
    return paragraphXml(paragraph, start, letters, sheet);
  });
  return body + (written.join('') || `<a:p>${runXml('endParaRPr', {}, letters, sheet)}</a:p>`);
}

const OVERFULL = 1.2;

function isOverfull(
  paragraphs: readonly RichParagraph[],
  { size, lineHeight = 1.4 }: Letters,
  { w, h, padding: [above, beside] = [0, 0] }: TextRoom,
  { unit }: Sheet,
): boolean {
  const lines = paragraphs.reduce((sum, { runs }) => {
    const text = runs.map((run) => run.text).join('');
    return sum + linesOf(text, (size * unit) / 12_700, (w - 2 * beside) * unit);
  }, 0);
  return lines * size * lineHeight > (h - 2 * above) * OVERFULL;
}

/** With which number the list begins that a paragraph goes on. Another paragraph between two items ends it. */
function startOf(
  { level, marker }: RichParagraph,
  starts: (number | undefined)[],
): number | undefined {
  starts.length = Math.min(starts.length, level + 1);
  starts[level] = typeof marker === 'number' ? (starts[level] ?? marker) : undefined;
  return starts[level];
}

const ALIGNMENTS: Readonly<Record<string, string>> = {
  center: 'ctr',
  right: 'r',
  end: 'r',
  justify: 'just',
};
/** How far each level of a list stands in, and a quotation, in letters. */
const INDENT = 1.4;
const QUOTE = 0.8;

function paragraphXml(
  { runs, level, marker, align, isQuote }: RichParagraph,
  start: number | undefined,
  letters: Letters,
  sheet: Sheet,
): string {
  const em = letters.size * sheet.unit;
  const margin = Math.round(em * (level > 0 ? level * INDENT : isQuote ? QUOTE : 0));
  const hanging = marker === undefined ? 0 : -Math.round(em * INDENT);
  const largest = Math.max(letters.size, ...runs.map((run) => sizeOf(run, letters)));
  const lines = points(largest * (letters.lineHeight ?? 1.4), sheet);
  const sign =
    start !== undefined
      ? `<a:buAutoNum type="arabicPeriod"${start === 1 ? '' : ` startAt="${start}"`}/>`
      : marker === 'bullet'
        ? '<a:buFont typeface="Arial"/><a:buChar char="•"/>'
        : '<a:buNone/>';
  const nothing = '<a:spcPts val="0"/>';
  const look = `<a:pPr${level > 1 ? ` lvl="${Math.min(8, level - 1)}"` : ''} marL="${margin}" indent="${hanging}" algn="${ALIGNMENTS[align ?? letters.align ?? ''] ?? 'l'}"><a:lnSpc><a:spcPts val="${lines}"/></a:lnSpc><a:spcBef>${nothing}</a:spcBef><a:spcAft>${nothing}</a:spcAft>${sign}</a:pPr>`;
  const written = runs.map((run) =>
    run.text
      .split('\n')
      .map((line) => {
        const said = escapeText(asWritten(line, letters.transform));
        return said && `<a:r>${runXml('rPr', run, letters, sheet)}<a:t>${said}</a:t></a:r>`;
      })
      .join(`<a:br>${runXml('rPr', run, letters, sheet)}</a:br>`),
  );
  return `<a:p>${look}${written.join('')}</a:p>`;
}

function asWritten(text: string, transform: string | undefined): string {
  if (transform === 'lowercase') return text.toLowerCase();
  if (transform !== 'capitalize') return text;
  return text.replaceAll(/(?<![\p{L}\p{N}'’])\p{L}/gu, (letter) => letter.toUpperCase());
}

/** Hundredths of a point. */
const points = (length: number, { unit }: Sheet) => Math.round((length * unit) / 127);

const sizeOf = ({ size, scale = 1 }: Omit<RichRun, 'text'>, letters: Letters) =>
  (size ?? letters.size) * scale;

function runXml(
  element: 'rPr' | 'endParaRPr',
  run: Omit<RichRun, 'text'>,
  letters: Letters,
  sheet: Sheet,
): string {
  const { paints, theme, unit } = sheet;
  const ink = run.colour === undefined ? letters.ink : paints.ink(run.colour);
  const size = Math.min(400_000, Math.max(100, points(sizeOf(run, letters), sheet)));
  const looks = Object.entries({
    sz: size,
    b: (run.bold ?? letters.bold) ? 1 : 0,
    i: (run.italic ?? letters.italic) ? 1 : 0,
    u: run.underline || run.href ? 'sng' : undefined,
    strike: run.strike ? 'sngStrike' : undefined,
    cap: letters.transform === 'uppercase' ? 'all' : undefined,
    spc: letters.spacing ? points(letters.spacing, sheet) : undefined,
    baseline: run.raised && { super: 30_000, sub: -25_000 }[run.raised],
  });
  const said = looks.flatMap(([name, value]) => (value === undefined ? [] : ` ${name}="${value}"`));
  const font = run.font ? fontOf(run.font, theme) : run.code ? theme.fonts.mono : letters.font;
  const face = escapeAttribute(font);
  const fill = ink.a === 0 ? '<a:noFill/>' : solid(ink);
  const shadow = shadowXml(letters.shadow, unit, paints);
  const link = run.href ? linkXml(run.href, sheet) : '';
  return `<a:${element}${said.join('')}>${fill}${shadow}<a:latin typeface="${face}"/><a:cs typeface="${face}"/>${link}</a:${element}>`;
}

/** Links have the colour of the text around them. */
const KEEPS_COLOUR =
  '<a:extLst><a:ext uri="{A12FA001-AC4F-418D-AE19-62706E023703}"><ahyp:hlinkClr xmlns:ahyp="http://schemas.microsoft.com/office/drawing/2018/hyperlinkcolor" val="tx"/></a:ext></a:extLst>';

/** Nothing for what is no page and no mailbox. */
export function linkXml(href: string, { at }: Sheet): string {
  const address = isPageAddress(href) && URL.canParse(href) ? new URL(href).href : undefined;
  if (address === undefined) return '';
  const id = at.file.relate(at.part, 'hyperlink', address, true);
  return `<a:hlinkClick r:id="${id}">${KEEPS_COLOUR}</a:hlinkClick>`;
}

/** The first family of a list, or one of the design's. */
export function fontOf(
  written: string | undefined,
  { fonts }: Pick<Theme, 'fonts'>,
  usual: keyof Theme['fonts'] = 'body',
): string {
  const [first = ''] = (written ?? '').split(',');
  const family = first.trim().replaceAll(/^["']|["']$/g, '');
  if (family.startsWith('var(')) {
    return family.includes('heading')
      ? fonts.heading
      : family.includes('mono')
        ? fonts.mono
        : fonts.body;
  }
  return /^(|system-ui|sans-serif|serif|inherit)$/.test(family) ? fonts[usual] : family;
}

export const isBold = (weight: string | number | undefined): boolean =>
  weight === 'bold' || weight === 'bolder' || Number(weight) >= 600;
