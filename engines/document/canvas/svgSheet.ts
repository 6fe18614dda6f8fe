import type { Colour, Ground } from '../../text/paint.ts';
import type { Piece } from '../../text/pieces.ts';
import type { Sheet } from '../pages/sheet.ts';

/** Lines lie on rows as fine as those of a sharp screen. */
const SCALE = 2;
const SVG = 'http://www.w3.org/2000/svg';

/** A page for paper, in pixels of the page: letters remain letters, of the same fonts, and can be found and copied. */
export function svgSheet(width: number, height: number): Sheet & { element: SVGSVGElement } {
  const element = document.createElementNS(SVG, 'svg');
  const size = { width: width * SCALE, height: height * SCALE };
  element.setAttribute('viewBox', `0 0 ${size.width} ${size.height}`);
  element.style.cssText =
    'display: block; text-rendering: geometricPrecision; font-kerning: normal';
  const ground = new Paper(element);
  return { ...partOf(ground, { ...size, scale: SCALE, above: 0 }), element };
}

interface Part {
  width: number;
  height: number;
  scale: number;
  /** Where it begins on the paper. */
  above: number;
}

/** Lines that stand on other pages are left out, so that nobody finds them here. */
const partOf = (paper: Paper, { width, height, scale, above }: Part): Sheet => ({
  width,
  height,
  scale,
  ground: {
    letters(piece, x, baseline, colour) {
      if (baseline > 0 && baseline <= height) paper.letters(piece, x, baseline + above, colour);
    },
    rectangle(colour, { left, right, top, bottom }) {
      const [first, last] = [Math.max(0, top), Math.min(height, bottom)];
      if (last <= first || right <= left) return;
      paper.rectangle(colour, { left, right, top: first + above, bottom: last + above });
    },
  },
  rows: (first, last) =>
    partOf(paper, { width, height: last - first, scale, above: above + first }),
  turned({ x, y, w, h }, degrees, paint) {
    const size = { width: w * scale, height: h * scale };
    const own = paper.turned({ x: x * scale, y: y * scale + above, ...size }, degrees);
    paint(partOf(own, { ...size, scale, above: 0 }));
  },
});

/** Words that follow each other in one look. */
interface Stretch {
  look: string;
  text: SVGTextElement;
  /** Where the last word ends, blanks included. */
  end: number;
  words: Text;
}

class Paper implements Ground {
  readonly #element: SVGGraphicsElement;
  #last: Stretch | undefined;

  constructor(element: SVGGraphicsElement) {
    this.#element = element;
  }

  letters(piece: Piece, x: number, baseline: number, colour: Colour): void {
    const { face, style, level, width, drawn = piece.text } = piece;
    const { font, thicken, slant } = face;
    const isBold = font.facts.bold || thicken;
    const isItalic = font.facts.italic || slant;
    const backwards = level % 2 === 1;
    const look = [
      font.inStyles,
      font.lang,
      isBold,
      isItalic,
      style.size,
      baseline,
      colour,
      backwards,
    ].join();
    let last = this.#last;
    if (last?.look !== look || backwards) {
      const text = this.#add('text', {
        y: baseline,
        style: 'white-space: pre',
        fill: ink(colour),
        'font-family': font.inStyles,
        'font-size': style.size,
        ...(font.lang && { lang: font.lang }),
        ...(isBold && { 'font-weight': 'bold' }),
        ...(isItalic && { 'font-style': 'italic' }),
        ...(style.spacing !== 0 && { 'letter-spacing': style.spacing }),
        // What runs to the left ends where it begins on the paper.
        ...(backwards && {
          direction: 'rtl',
          'text-anchor': 'end',
        }),
      });
      last = { look, text, end: NaN, words: new Text() };
    }
    if (Math.abs(last.end - x) < TOUCHING) last.words.appendData(drawn);
    else {
      const span = document.createElementNS(SVG, 'tspan');
      span.setAttribute('x', `${round(x)}`);
      last.words = new Text(drawn);
      span.append(last.words);
      last.text.append(span);
    }
    this.#last = { ...last, end: x + width };
  }

  rectangle(colour: Colour, { left, right, top, bottom }: Parameters<Ground['rectangle']>[1]) {
    const x = Math.round(left);
    const size = { width: Math.round(right) - x, height: bottom - top };
    this.#add('rect', { x, y: top, ...size, fill: ink(colour) });
    this.#last = undefined;
  }

  /** A part with places of its own. */
  turned(
    { x, y, width, height }: Record<'x' | 'y' | 'width' | 'height', number>,
    degrees: number,
  ): Paper {
    const middle = `${width / 2} ${height / 2}`;
    const transform = `translate(${x} ${y}) rotate(${degrees} ${middle})`;
    this.#last = undefined;
    return new Paper(this.#add('g', { transform }));
  }

  #add<Name extends 'text' | 'rect' | 'g'>(name: Name, values: Record<string, string | number>) {
    const element = document.createElementNS(SVG, name);
    for (const [key, value] of Object.entries(values)) element.setAttribute(key, `${value}`);
    this.#element.append(element);
    return element;
  }
}

const TOUCHING = 0.01;
const round = (length: number) => Math.round(length * 100) / 100;
const ink = ([red, green, blue]: Colour) => `rgb(${red} ${green} ${blue})`;
