import { MATH } from '../office/names.ts';
import type { XmlElement } from '../office/xmlNodes.ts';
import { ByteOffsets } from '../text/byteOffsets.ts';
import { attribute, childOf, twipsOf, valueOf, W } from './file/names.ts';
import type { ParagraphFormat, Side, TabStop } from './formats/paragraphFormat.ts';
import type {
  Alignment,
  LineRecord,
  ListRecord,
  ParagraphRecord,
  RunRecord,
  TabRecord,
} from './records.ts';
import type { Opened, Paragraph, Story } from './story.ts';
import { isDrawn } from './drawings/drawingsIn.ts';
import { pageNumberAt } from './text/contentsLine.ts';
import { linkAt } from './text/links.ts';
import type { Reading, Stretch } from './text/readParagraph.ts';
import { runRecord, runsOf } from './text/runs.ts';

export interface ParagraphPlace {
  opened: Opened;
  story: Story;
  paragraph: Paragraph;
}

export const isContentsLine = ({ reading, look, open }: Paragraph) =>
  pageNumberAt(reading, look, open) !== undefined;

export const textOf = (paragraph: Paragraph) =>
  isContentsLine(paragraph) ? '' : paragraph.reading.text;

export function runRecords({ opened, story, paragraph }: ParagraphPlace): RunRecord[] {
  const { formats, file } = opened;
  const { look, reading, open } = paragraph;
  const formatOf = (number: number) => formats.text(look, number);
  const address = (id: string | undefined) => file.target(story.part, id)?.name;
  const runs = (stretches: readonly Stretch[]) =>
    runsOf(stretches, formatOf, (stretch) => linkAt(stretch, address), look.ground);
  const page = pageNumberAt(reading, look, open);
  if (page !== undefined) {
    const number = runs(cut(reading, page + 1, reading.text.length));
    const [first] = number;
    const t = number.map((run) => run.t.trim()).join('');
    // Files mark these lines as links, but programs show them in the colour of the text.
    const { c, u } = runRecord('', formatOf(0), look.ground);
    return [...runs(cut(reading, 0, page)), ...(first ? [{ ...first, t }] : [])].map((run) => ({
      ...run,
      c,
      u,
    }));
  }
  // An empty line is as high as its mark.
  return reading.stretches.length > 0
    ? runs(reading.stretches)
    : [runRecord('', formatOf(look.mark), look.ground)];
}

const cut = ({ stretches }: Reading, from: number, to: number): Stretch[] =>
  stretches.flatMap((stretch) => {
    const text = stretch.text.slice(Math.max(0, from - stretch.at), Math.max(0, to - stretch.at));
    return text === '' ? [] : [{ ...stretch, text }];
  });

export function alignmentOf({ alignment, rtl }: ParagraphFormat): Alignment {
  switch (alignment) {
    case undefined:
    case 'left':
    case 'start':
    case 'num':
      return rtl ? 'right' : 'left';
    case 'right':
    case 'end':
      return rtl ? 'left' : 'right';
    case 'center':
      return 'center';
    default:
      return 'justify';
  }
}

/** An equation that has a line to itself stands in its middle, unless somebody has moved the paragraph or the equation. */
export function alignmentShown({ opened, paragraph }: Omit<ParagraphPlace, 'story'>): Alignment {
  const { look, reading, node } = paragraph;
  const shown = reading.stretches.filter(({ text }) => text.trim() !== '');
  const equation = shown[0]?.piece.thing;
  const isAlone = shown.every(({ piece }) => piece === shown[0]?.piece);
  const isMoved = valueOf(opened.nodes.properties(node), 'jc') !== undefined;
  if (!equation?.is(MATH, 'oMathPara') || !isAlone || isMoved) return alignmentOf(look.format);
  const own = equation.child(MATH, 'oMathParaPr')?.child(MATH, 'jc')?.get('val', MATH);
  return own === 'left' || own === 'right' ? own : 'center';
}

export function lineRecord({ line = 240, lineRule = 'auto' }: ParagraphFormat): LineRecord {
  if (lineRule === 'auto') return { line: line / 240 };
  return lineRule === 'exact' ? { line: 1, lineExact: line } : { line: 1, lineLeast: line };
}

/** What paragraphs in cells say too. */
export function spacingRecord(format: ParagraphFormat) {
  const { left = 0, right = 0, first = 0, before = 0, after = 0, rtl } = format;
  const [indL, indR] = rtl ? [right, left] : [left, right];
  const ctxSp = format.contextual ?? false;
  return { indL, indR, indF: first, before, after, ctxSp, ...lineRecord(format) };
}

export function paragraphRecord(
  { opened, paragraph }: ParagraphPlace,
  around: { before: ParagraphFormat | undefined; after: ParagraphFormat | undefined },
): ParagraphRecord {
  const { look, reading, node } = paragraph;
  const { format, style } = look;
  const properties = opened.nodes.properties(node);
  const isEmpty = reading.text === '' && !reading.things.some(({ thing }) => isDrawn(thing));
  return {
    style,
    ...spacingRecord(format),
    tabs: [...tabRecords(format.tabs ?? []), ...ownTabs(reading)],
    tabStep: opened.formats.tabStep,
    ...breaksOf(reading),
    breakBefore: format.breakBefore ?? false,
    keepNext: format.keepNext ?? false,
    shd: format.shade ?? '',
    bdr: sidesOf(format, around.before, around.after),
    rtl: format.rtl ?? false,
    hidden: isEmpty && opened.formats.text(look, look.mark).hidden === true,
    frame: frameOf(childOf(properties, 'framePr')),
  };
}

/** Tables and what cannot be shown have none of all that, but a table can begin a page. */
export function blockRecord(tabStep: number, first: Paragraph | undefined): ParagraphRecord {
  return {
    style: '',
    ...spacingRecord({}),
    tabs: [],
    tabStep,
    pageBreak: false,
    columnBreak: false,
    breaks: [],
    breakAfter: '',
    breakBefore: first?.look.format.breakBefore ?? false,
    keepNext: false,
    shd: '',
    bdr: '',
    rtl: false,
    hidden: false,
  };
}

const TABS: Readonly<Record<string, TabRecord['a']>> = {
  left: 'left',
  start: 'left',
  num: 'left',
  center: 'center',
  right: 'right',
  end: 'right',
  decimal: 'decimal',
};

const tabRecords = (stops: readonly TabStop[]): TabRecord[] =>
  stops
    .flatMap(({ alignment, leader, position }) => {
      const a = TABS[alignment];
      return a ? [{ a, l: leader, p: position }] : [];
    })
    .toSorted((one, other) => one.p - other.p);

/** Tabs that say themselves where they lead: to the middle or the end of the line. */
function ownTabs({ stretches }: Reading): TabRecord[] {
  return stretches.flatMap(({ piece: { thing } }) => {
    if (!thing?.is(W, 'ptab')) return [];
    const a = TABS[attribute(thing, 'alignment') ?? ''] ?? 'left';
    return a === 'left' ? [] : [{ a, l: '', p: 0, of: a === 'center' ? 0.5 : 1 }];
  });
}

/** A break begins a page before the text, within it or behind it. */
function breaksOf({ things, text }: Reading) {
  const found: Pick<ParagraphRecord, 'pageBreak' | 'columnBreak' | 'breaks' | 'breakAfter'> = {
    pageBreak: false,
    columnBreak: false,
    breaks: [],
    breakAfter: '',
  };
  const drawn = things.map(({ thing }) => isDrawn(thing));
  for (const [order, { at, thing }] of things.entries()) {
    const kind = thing.is(W, 'br') ? attribute(thing, 'type') : undefined;
    if (kind !== 'page' && kind !== 'column') continue;
    const isFirst = at === 0 && !drawn.slice(0, order).includes(true);
    if (text.slice(at).trim() === '' && !drawn.includes(true, order)) found.breakAfter = kind;
    else if (!isFirst) found.breaks.push(new ByteOffsets(text).toBytes(at));
    else if (kind === 'page') found.pageBreak = true;
    else found.columnBreak = true;
  }
  return found;
}

const SIDES = [
  ['top', 't'],
  ['bottom', 'b'],
  ['left', 'l'],
  ['right', 'r'],
] as const satisfies [Side, string][];

/** Neighbours with the same lines stand in one frame. */
function sidesOf(
  own: ParagraphFormat,
  before: ParagraphFormat | undefined,
  after: ParagraphFormat | undefined,
): string {
  const { borders } = own;
  if (!borders) return '';
  const frame = ({ borders, left, right }: ParagraphFormat) =>
    JSON.stringify([borders, left, right]);
  const joins = (other: ParagraphFormat | undefined) =>
    other?.borders !== undefined && frame(other) === frame(own);
  return SIDES.filter(([side]) => {
    if (!borders[side]) return false;
    return !(side === 'top' && joins(before)) && !(side === 'bottom' && joins(after));
  })
    .map(([, letter]) => letter)
    .join('');
}

/** Large first letters have frames too, and are read as a paragraph of their own. */
function frameOf(element: XmlElement | undefined): ParagraphRecord['frame'] {
  if (!element || attribute(element, 'dropCap')) return undefined;
  const x = attribute(element, 'xAlign');
  const isRight = x === 'right' || x === 'outside';
  const w = twipsOf(attribute(element, 'w')) ?? 0;
  return { x: isRight ? 'right' : x === 'center' ? 'center' : 'left', w };
}

export function listRecord({ opened, paragraph }: ParagraphPlace): ListRecord | undefined {
  const { look, marker } = paragraph;
  const { level, format } = look;
  if (marker === undefined || !level) return undefined;
  const mark = runRecord(marker, opened.formats.marker(look), look.ground);
  return {
    fmt: level.kind === 'bullet' ? 5 : 0,
    lvl: format.listLevel ?? 0,
    glyph: marker,
    mark,
    al: alignmentOf({ alignment: level.alignment }),
    gap: level.gap === 'space' ? 'space' : level.gap === 'nothing' ? '' : 'tab',
  };
}
