import { scriptOf } from './characters.ts';
import type { Mask } from './glyphMask.ts';
import { lendBoxes, type Lender } from './lentFont.ts';

/** Older browsers know no language here. */
type Canvas = OffscreenCanvasRenderingContext2D & { lang?: string };

/** The browser's own fonts, as a canvas beside the page draws them; works in workers too. */
export function browserLetters(): Lender {
  const canvas =
    typeof OffscreenCanvas === 'undefined'
      ? null
      : new OffscreenCanvas(64, 64).getContext('2d', { willReadFrequently: true });
  if (!canvas) return lendBoxes;
  return (letters, { font, lang }) => {
    const before = SHARED.test(letters) ? HAN : '';
    const at = (size: number) => ({ before, letters, font: font(size), lang });
    let own: TextMetrics | undefined;
    const extent = () => (own ??= measure(canvas, at(EM)).outline);
    const isHan = scriptOf(letters.codePointAt(0) ?? 0) === 'han';
    return {
      // In all fonts; to ask for thousands of them takes seconds.
      width: isHan ? EM : Math.round(measure(canvas, at(EM)).width),
      outline: {
        get highest() {
          return extent().actualBoundingBoxAscent;
        },
        get lowest() {
          return -extent().actualBoundingBoxDescent;
        },
        draw: ({ scale, right }) => draw(canvas, at(scale * EM), right),
      },
    };
  };
}

const EM = 1000;
/** Chinese and Japanese signs are found in many fonts: behind a letter, browsers take the one of that letter. */
const SHARED = /^[\u3000-\u303f\uff00-\uffef]/;
/** With room at its right side, so that the sign can be cut off there. */
const HAN = '卜';

interface Written {
  before: string;
  letters: string;
  font: string;
  lang: string;
}

function choose(canvas: Canvas, { font, lang }: Written): void {
  canvas.lang = lang || 'inherit';
  canvas.font = font;
}

function measure(canvas: Canvas, written: Written) {
  const { before, letters } = written;
  choose(canvas, written);
  const start = before === '' ? 0 : canvas.measureText(before).width;
  const outline = canvas.measureText(before + letters);
  return { start, width: outline.width - start, outline };
}

/** Room for what hinting and soft edges add. */
const MARGIN = 2;
const MOST_PIXELS = 4096 * 4096;

function draw(canvas: Canvas, written: Written, right: number): Mask | undefined {
  const { before, letters } = written;
  const { start, outline } = measure(canvas, written);
  const left = before ? 0 : Math.floor(right - outline.actualBoundingBoxLeft) - MARGIN;
  const top = Math.floor(-outline.actualBoundingBoxAscent) - MARGIN;
  const width = Math.ceil(right - start + outline.actualBoundingBoxRight) + MARGIN - left;
  const height = Math.ceil(outline.actualBoundingBoxDescent) + MARGIN - top;
  if (!(width > 0 && height > 0 && width * height <= MOST_PIXELS)) return undefined;
  const { canvas: sheet } = canvas;
  if (sheet.width < width) sheet.width = width;
  if (sheet.height < height) sheet.height = height;
  // A larger sheet has forgotten how it writes.
  choose(canvas, written);
  canvas.clearRect(0, 0, width, height);
  canvas.fillText(before + letters, right - left - start, -top);
  const { data } = canvas.getImageData(0, 0, width, height);
  const cover = new Uint8Array(width * height);
  let hasColours = false;
  for (let pixel = 0, at = 0; pixel < cover.length; pixel += 1, at += 4) {
    cover[pixel] = data[at + 3] ?? 0;
    // Letters are black.
    hasColours ||= (data[at] || data[at + 1] || data[at + 2] || 0) > 0;
  }
  return { left, top, width, height, cover, ...(hasColours && { colours: data }) };
}
