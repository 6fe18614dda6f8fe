import { ByteOffsets } from '../../text/byteOffsets.ts';
import type { TextShape, TextSpan } from '../scene/shapes.ts';
import { pictureOf, type TextPicture } from './pictures.ts';

/** What the lines of a text go by. */
export type BoardText = Pick<TextShape, 'text' | 'fontSize'> &
  Partial<
    Pick<
      TextShape,
      'fontFamily' | 'bold' | 'italic' | 'letterSpacing' | 'lineHeight' | 'wrapWidth' | 'spans'
    >
  >;

/** Letters that one face shows in one size. */
export interface TextRun {
  /** Places in the text; the end is the first one behind it. */
  start: number;
  end: number;
  family: string;
  weight: 500 | 700;
  italic: boolean;
  fontSize: number;
  /** In the place of each of its letters. */
  picture?: TextPicture;
}

export type StyleRuns =
  | { ok: true; runs: TextRun[] }
  | { ok: false; reason: 'unmeasured_span'; span: number; part: 'embed' | 'script' };

/** A text that wraps is refused when it holds something whose width nobody knows. */
export function textStyleRuns(shape: BoardText, fallbackFamily: string): StyleRuns {
  const { text, spans = [] } = shape;
  if ((shape.wrapWidth ?? 0) > 0) {
    const span = spans.findIndex((one) => isUnknown(one) || isRaised(one.script));
    if (span >= 0) {
      const part = spans[span]?.embed ? 'embed' : 'script';
      return { ok: false, reason: 'unmeasured_span', span, part };
    }
  }
  const base = {
    family: shape.fontFamily?.trim() || fallbackFamily,
    weight: weightOf(shape.bold),
    italic: shape.italic === true,
    fontSize: shape.fontSize,
  };
  if (text === '') return { ok: true, runs: [{ start: 0, end: 0, ...base }] };
  const placed = placeSpans(text, spans);
  const runs: TextRun[] = [];
  for (const [start, end] of piecesBetween(text, placed)) {
    const run: TextRun = { start, end, ...base };
    const looks = placed.filter((span) => span.start <= start && span.end >= end);
    for (const span of looks) restyle(run, span);
    const picture = pictureOf(text.slice(start, end), looks.findLast(({ embed }) => embed) ?? {});
    if (picture) run.picture = picture;
    const last = runs.at(-1);
    if (last && isAlike(last, run)) last.end = end;
    else runs.push(run);
  }
  return { ok: true, runs };
}

const isUnknown = ({ embed, embedWidth = 0 }: TextSpan) => Boolean(embed) && embedWidth <= 0;
const isRaised = (script: unknown) => script === 'sub' || script === 'super';
const weightOf = (bold: boolean | undefined): TextRun['weight'] => (bold ? 700 : 500);

function restyle(run: TextRun, { fontFamily, fontSize, bold, italic }: TextSpan): void {
  run.family = fontFamily?.trim() || run.family;
  run.fontSize = fontSize ?? run.fontSize;
  run.weight = bold === undefined ? run.weight : weightOf(bold);
  run.italic = italic ?? run.italic;
}

const isAlike = (one: TextRun, other: TextRun) =>
  one.family === other.family &&
  one.weight === other.weight &&
  one.italic === other.italic &&
  one.picture === undefined &&
  other.picture === undefined &&
  one.fontSize === other.fontSize;

/** The same spans, their bytes as places in the text. A byte that begins no letter stands for the end of the text. */
export function placeSpans<Span extends { start: number; end: number }>(
  text: string,
  spans: readonly Span[],
): Span[] {
  const offsets = new ByteOffsets(text);
  const placeOf = (bytes: number) => {
    const place = offsets.toPlace(bytes);
    const isBetween = offsets.toBytes(place) === bytes && !isSecondHalf(text.charCodeAt(place));
    return isBetween ? place : text.length;
  };
  return spans.map((span) => ({ ...span, start: placeOf(span.start), end: placeOf(span.end) }));
}

const isSecondHalf = (unit: number) => unit >= 0xdc00 && unit < 0xe000;

/** The stretches of a text in which no span begins or ends. */
export function piecesBetween(
  text: string,
  placed: readonly { start: number; end: number }[],
): [start: number, end: number][] {
  const cuts = new Set([0, text.length, ...placed.flatMap(({ start, end }) => [start, end])]);
  const sorted = [...cuts].toSorted((one, other) => one - other);
  return sorted.slice(1).map((end, at) => [sorted[at] ?? 0, end]);
}
