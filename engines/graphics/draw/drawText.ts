import { writePathData } from '../paths/pathData.ts';
import { turnedPath } from '../paths/placedPath.ts';
import type { PathShape, TextShape, TextSpan } from '../scene/shapes.ts';
import { draw, numberText, paintOf, type Drawn } from './drawn.ts';
import { isHere, MISSING } from './drawPicture.ts';
import { inkOn } from './inkOn.ts';
import type { BoardTextLayout } from '../text/layoutBoardText.ts';
import { lineRooms } from '../text/lineRooms.ts';
import { NO_SIZE, pictureOf, type TextPicture } from '../text/pictures.ts';
import { placeSpans, piecesBetween } from '../text/styleRuns.ts';
import { fontStack } from '../fonts/boardFonts.ts';

/** What drawing a text asks. */
export interface TextDrawing {
  /** Its lines, and where each begins in the text. */
  layout(text: TextShape): Readonly<BoardTextLayout>;
  /** The path that a text follows. */
  pathOf(id: string): PathShape | undefined;
  /** For texts that name no family. Boards know the page's own, files name a real one. */
  displayFont?: string | undefined;
}

const DISPLAY_FONT = 'var(--font-display, sans-serif)';

export function drawText(shape: TextShape, drawing: TextDrawing): Drawn[] {
  const path = shape.pathId === undefined ? undefined : drawing.pathOf(shape.pathId);
  return path ? drawAlong(shape, path, drawing) : drawLines(shape, drawing);
}

function drawAlong(shape: TextShape, path: PathShape, drawing: TextDrawing): Drawn[] {
  const { id, pathOffset = 0 } = shape;
  const text = shape.text.replace(/\n+/g, ' ');
  const reference = `textpath-${id}`;
  return [
    draw('defs', {}, draw('path', { id: reference, d: writePathData(turnedPath(path)) })),
    draw(
      'text',
      { 'data-shape-id': id, ...fontOf(shape, drawing) },
      draw('textPath', { href: `#${reference}`, startOffset: `${pathOffset * 100}%` }, text),
    ),
  ];
}

function drawLines(shape: TextShape, drawing: TextDrawing): Drawn[] {
  const { id } = shape;
  const { lines, starts, state, grounds, pictures } = drawing.layout(shape);
  const { x, anchor } = edgeOf(shape);
  const spans = placeSpans(shape.text, shape.spans ?? []);
  const rooms = lineRooms(shape, starts);
  const baselineOf = (line: number) => rooms[line]?.baseline ?? 0;
  const leftOf = ({ left, lineWidth }: { left: number; lineWidth: number }) =>
    x - (anchor === 'middle' ? lineWidth / 2 : anchor === 'end' ? lineWidth : 0) + left;
  const behind = grounds?.map((ground) => {
    const { line, width, colour } = ground;
    return draw('rect', {
      x: leftOf(ground),
      y: shape.y + (rooms[line]?.top ?? 0),
      width,
      height: rooms[line]?.height,
      fill: paintOf(colour),
      // Whoever points there means the letters.
      style: 'pointer-events: none',
    });
  });
  const text = draw(
    'text',
    {
      'data-shape-id': id,
      x,
      y: shape.y,
      ...fontOf(shape, drawing),
      'text-anchor': anchor,
      'data-layout': state === 'pending' || state === 'unmeasured' ? state : undefined,
    },
    ...lines.map((line, at) =>
      draw(
        'tspan',
        { x, dy: at === 0 ? 0 : baselineOf(at) - baselineOf(at - 1) },
        // A blank at its end would push an aligned line aside.
        ...drawRuns(anchor ? line.trimEnd() : line, starts[at] ?? 0, spans, {
          shape,
          hasGrounds: grounds !== undefined,
        }),
      ),
    ),
  );
  const among = pictures?.map((placed) => {
    const { href, w: width, h: height } = placed.picture;
    const y = shape.y + baselineOf(placed.line) - height;
    const shown = isHere(href) ? { href, preserveAspectRatio: 'none' } : MISSING;
    const place = { x: leftOf(placed), y, width, height };
    return draw(isHere(href) ? 'image' : 'rect', { 'data-shape-id': id, ...place, ...shown });
  });
  return [...(behind ?? []), text, ...(among ?? [])];
}

/** Aligned lines stand at the middle or the end of their box. */
function edgeOf({ x, wrapWidth = 0, align }: TextShape) {
  if (wrapWidth > 0 && align === 'center') return { x: x + wrapWidth / 2, anchor: 'middle' };
  if (wrapWidth > 0 && align === 'right') return { x: x + wrapWidth, anchor: 'end' };
  return { x, anchor: undefined };
}

/** The letters of a line, those of another look each in an element of their own. */
function drawRuns(
  line: string,
  start: number,
  spans: readonly TextSpan[],
  around: Around,
): (Drawn | string)[] {
  const end = start + line.length;
  const here = spans.filter((span) => span.start < end && span.end > start);
  if (here.length === 0) return [line];
  const within = here.map((span) => ({
    ...span,
    start: Math.max(0, span.start - start),
    end: Math.min(line.length, span.end - start),
  }));
  return piecesBetween(line, within).map(([from, to]) => {
    const text = line.slice(from, to);
    const looks = within.filter((span) => span.start <= from && span.end >= to);
    const picture = pictureOf(text, looks.findLast(({ embed }) => embed) ?? {});
    if (picture) return roomFor(picture, text.length, around.shape);
    return looks.length > 0 ? draw('tspan', lookOf(looks, around), text) : text;
  });
}

/** A sign that nobody sees, so that the letters behind it leave room for a picture. */
function roomFor({ w }: TextPicture, count: number, { letterSpacing = 0 }: TextShape): Drawn {
  const wide = { 'font-size': NO_SIZE, 'letter-spacing': `${numberText(w + letterSpacing)}px` };
  return draw('tspan', wide, '\u00a0'.repeat(count));
}

interface Around {
  shape: TextShape;
  /** Whether the colours behind letters are drawn. */
  hasGrounds: boolean;
}

/** Of several that cover the same letters, the last one counts. */
function lookOf(spans: readonly TextSpan[], { shape, hasGrounds }: Around) {
  const look: TextSpan = Object.assign({ start: 0, end: 0 }, ...spans);
  const { bold, italic, fontFamily, fontSize, href, script, underline, strike } = look;
  const ink = look.color ?? (hasGrounds ? inkOn(look.bg, shape.fill) : shape.fill);
  const lines = [(underline || href) && 'underline', strike && 'line-through'].filter(Boolean);
  const isRaised = script === 'sub' || script === 'super';
  const size = fontSize ?? shape.fontSize;
  return {
    fill: ink === shape.fill ? undefined : paintOf(ink),
    'font-weight': bold === undefined ? undefined : bold ? 700 : 500,
    'font-style': italic === undefined ? undefined : italic ? 'italic' : 'normal',
    'font-family': fontFamily?.trim() ? fontStack(fontFamily) : undefined,
    'font-size': isRaised ? size * 0.65 : fontSize,
    'baseline-shift': isRaised ? script : undefined,
    'text-decoration': lines.length > 0 ? lines.join(' ') : undefined,
  };
}

function fontOf(shape: TextShape, { displayFont = DISPLAY_FONT }: TextDrawing) {
  const { fill, fontSize, fontFamily, bold, italic, letterSpacing } = shape;
  return {
    fill: paintOf(fill),
    'font-size': fontSize,
    'font-family': fontFamily.trim() ? fontStack(fontFamily) : displayFont,
    'font-weight': bold ? 700 : 500,
    'font-style': italic ? 'italic' : undefined,
    'letter-spacing': letterSpacing ? `${letterSpacing}px` : undefined,
    // As wide as it was measured, in each size and at each zoom.
    'text-rendering': 'geometricPrecision',
    // Blanks count as they were typed.
    style: 'white-space: pre',
  };
}
