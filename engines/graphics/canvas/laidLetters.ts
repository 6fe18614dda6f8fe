import { ByteOffsets } from '../../text/byteOffsets.ts';
import type { LayoutEngine } from '../../text/layoutEngine.ts';
import type { TextDrawing } from '../draw/drawText.ts';
import { inkOn } from '../draw/inkOn.ts';
import { boardFamily } from '../fonts/boardFonts.ts';
import type { Box, Point, TextShape, TextSpan } from '../scene/shapes.ts';
import { lineRooms } from '../text/lineRooms.ts';
import { NO_SIZE, pictureOf } from '../text/pictures.ts';
import { placeSpans } from '../text/styleRuns.ts';
import { flatRuns, type Look } from './writeText.ts';
import type { LetterPlaces } from './writingEngine.ts';

interface Options {
  /** The lines that the drawing gives a text, which are the same everywhere. */
  linesOf: TextDrawing['layout'];
  /** A colour as six digits, whatever way it is written. */
  hexOf?(colour: string): string;
}

/** A text of a drawing as it is set: enlarged, and from the left top corner of its first line on. */
interface Laid {
  text: TextShape;
  scale: number;
  fonts: number;
  isPending: boolean;
  /** Above the baseline of its first line, in the size of the drawing. */
  top: number;
}

/** Part of a text as pixels, which begin so far from the corner of its first line. */
export interface PaintedLetters {
  x: number;
  y: number;
  width: number;
  height: number;
  pixels: Uint8ClampedArray<ArrayBuffer>;
}

/** Sets the texts of a drawing, one at a time: where their letters stand, and what they look like. */
export class LaidLetters implements LetterPlaces {
  readonly layout: LayoutEngine;
  readonly #options: Options;
  #laid: Laid | undefined;

  constructor(layout: LayoutEngine, options: Options) {
    this.layout = layout;
    this.#options = options;
  }

  caret(text: TextShape, byte: number): Box {
    const corner = this.#lay(text);
    const [x = 0, y = 0, h = 0] = this.layout.caret(byte);
    return { x: corner.x + x, y: corner.y + y, w: 0, h };
  }

  boxes(text: TextShape, start: number, end: number): Box[] {
    const corner = this.#lay(text);
    const numbers = this.layout.selectionRects(start, end);
    const boxes: Box[] = [];
    for (let at = 0; at < numbers.length; at += 4) {
      const [x = 0, y = 0, w = 0, h = 0] = numbers.subarray(at, at + 4);
      boxes.push({ x: corner.x + x, y: corner.y + y, w, h });
    }
    return boxes;
  }

  hit(text: TextShape, { x, y }: Point): number {
    const corner = this.#lay(text);
    return text.text === '' ? 0 : Math.max(0, this.layout.hit(x - corner.x, y - corner.y));
  }

  /** Of all its lines; as wide as they may be where that is said. */
  bounds(text: TextShape): Box {
    const { wrapWidth = 0 } = text;
    const corner = this.#lay(text);
    return {
      ...corner,
      w: wrapWidth > 0 ? wrapWidth : this.layout.contentWidth(),
      h: this.layout.contentHeight(),
    };
  }

  /**
   * What of its letters lies in `seen`, a part of the drawing as the text itself lies in it. `beside` is how far its corner
   * stands from a whole pixel.
   */
  paint(
    text: TextShape,
    scale: number,
    seen: Box,
    beside: Point = { x: 0, y: 0 },
  ): PaintedLetters | undefined {
    const corner = this.#lay(text, scale);
    const { layout } = this;
    const width = layout.contentWidth();
    // Letters reach beyond their places, and lines that are centred beyond their room.
    const beyond = text.fontSize * scale;
    const start = Math.min(0, (text.wrapWidth ?? 0) * scale - width) - beyond;
    const left = Math.floor(Math.max(start, (seen.x - corner.x) * scale));
    const right = Math.ceil(Math.min(width + beyond, (seen.x + seen.w - corner.x) * scale));
    const top = Math.floor(Math.max(layout.contentTop(), (seen.y - corner.y) * scale));
    const low = Math.ceil(Math.min(layout.contentBottom(), (seen.y + seen.h - corner.y) * scale));
    if (right <= left || low <= top) return undefined;
    const size = { width: right - left, height: low - top };
    const pixels = new Uint8ClampedArray(size.width * size.height * 4);
    layout.paintInto(pixels, size.width, size.height, beside.x - left, beside.y - top);
    return { x: left, y: top, ...size, pixels };
  }

  /** Where its first line begins in the drawing. */
  cornerOf(text: TextShape, scale = 1): Point {
    return this.#lay(text, scale);
  }

  #lay(text: TextShape, scale = 1): Point {
    const { fontCount: fonts } = this.layout;
    let laid = this.#laid;
    const isLaid = laid?.text === text && laid.scale === scale && laid.fonts === fonts;
    if (!laid || !isLaid || laid.isPending) {
      const { starts, state, grounds } = this.#options.linesOf(text);
      this.#setRuns(text, scale, grounds !== undefined);
      const places = new ByteOffsets(text.text);
      const rooms = lineRooms(text, starts);
      this.layout.setLineStarts(
        starts.map((start) => places.toBytes(start)),
        rooms.map(({ top, height, baseline }) => ({
          height: height * scale,
          baseline: (baseline - top) * scale,
        })),
      );
      const top = rooms[0]?.top ?? 0;
      this.#laid = laid = { text, scale, fonts, isPending: state === 'pending', top };
    }
    return { x: text.x, y: text.y + laid.top };
  }

  #setRuns(text: TextShape, scale: number, hasGrounds: boolean): void {
    const { fontSize, letterSpacing = 0, wrapWidth = 0, align = '' } = text;
    const runs = styledRuns(text);
    const looks = runs.map(({ look }) => look);
    const pictures = runs.map((run) => pictureOf(run.text, run.look));
    const sizes = looks.map((look, run) => {
      if (pictures[run]) return scale * NO_SIZE;
      const size = look.fontSize ?? fontSize;
      return scale * size * (isRaised(look) ? RAISED : 1);
    });
    const flags = (is: (look: Look) => boolean) =>
      Uint8Array.from(looks, (look) => Number(is(look)));
    const hexOf = (colour: string) => (colour ? (this.#options.hexOf?.(colour) ?? colour) : '');
    this.layout.setRich(
      // An empty sign takes as many bytes.
      runs.map((run, at) => (pictures[at] ? '\u2003'.repeat(run.text.length) : run.text)),
      Float64Array.from(sizes),
      flags(({ bold = text.bold }) => bold === true),
      flags(({ italic = text.italic }) => italic === true),
      looks.map(({ color, bg }) => hexOf(color ?? (hasGrounds ? inkOn(bg, text.fill) : text.fill))),
      flags(({ underline, href }) => underline === true || Boolean(href)),
      flags(({ strike }) => strike === true),
      // The drawing itself has what lies behind them.
      looks.map(() => ''),
      Uint8Array.from(looks, ({ script }) => (script === 'super' ? 1 : script === 'sub' ? 2 : 0)),
      new Uint8Array(runs.length),
      looks.map(({ fontFamily }) => boardFamily(fontFamily?.trim() || text.fontFamily)),
      fontSize * scale,
      wrapWidth > 0 ? wrapWidth * scale : Infinity,
      1,
      Float64Array.from(
        sizes,
        (size, run) => ((letterSpacing + (pictures[run]?.w ?? 0)) * scale) / size,
      ),
      new Uint16Array(runs.length),
    );
    if (wrapWidth > 0) this.layout.setAlign(align);
  }
}

/** Letters above or below the line, to those beside them. */
const RAISED = 0.65;
const isRaised = ({ script }: Look) => script === 'sub' || script === 'super';

/** All letters of a text, those of one look together. An empty one has a place for the caret too. */
function styledRuns({ text, spans }: TextShape): { text: string; look: Look }[] {
  if (text === '') return [{ text: ' ', look: {} }];
  const runs: { text: string; look: Look }[] = [];
  let next = 0;
  const take = (end: number, look: Look) => {
    if (end > next) runs.push({ text: text.slice(next, end), look });
    next = Math.max(next, end);
  };
  for (const span of placeSpans<TextSpan>(text, flatRuns(spans))) {
    take(span.start, {});
    take(span.end, span);
  }
  take(text.length, {});
  return runs;
}
