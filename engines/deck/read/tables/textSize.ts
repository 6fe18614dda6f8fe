import type { SceneRun } from '../../scene.ts';

/** Shares of the font's size that letters take, as common fonts have them. */
const WIDTHS: readonly (readonly [letters: RegExp, width: number])[] = [
  [/[ijl'|.,:;!ftrI[\]()/ -]/, 0.29],
  [/[mwMW@%]/, 0.85],
  [/[A-Z&]/, 0.68],
  [/[\u2e80-\uffef]/, 1],
];
const USUAL_WIDTH = 0.54;
const NARROW = /calibri|carlito|cambria|times|garamond|georgia|lora/i;
const WIDE = /verdana|dejavu|lucida/i;

const LINE = 1.15;
const HIGH_LINE = 1.22;
const HIGH = /calibri|carlito|verdana|dejavu|lucida/i;

/** Of a line, in the unit of the runs' sizes. */
export const lineHeight = (runs: readonly SceneRun[]): number =>
  Math.max(...runs.map(({ sz = 0, f = '' }) => sz * (HIGH.test(f) ? HIGH_LINE : LINE)));

/**
 * How many lines a text takes, nearly: reading a deck loads no fonts. The room has the unit of the runs' sizes.
 */
export function countLines(runs: readonly SceneRun[], room: number): number {
  // A letter has its place in the narrowest column.
  const width = Math.max(room, ...runs.map(({ sz = 0 }) => sz), 1);
  let lines = 1;
  let at = 0;
  const begin = () => {
    lines += 1;
    at = 0;
  };
  for (const run of runs) {
    for (const [order, line] of run.t.split('\u000B').entries()) {
      if (order > 0) begin();
      for (const word of line.split(/(?<=[\s-])/)) {
        const length = widthOf(word.trimEnd(), run);
        if (at > 0 && at + length > width) begin();
        // A word that is too long for any line goes on in the next ones.
        const more = Math.floor(length / width);
        lines += more;
        at += widthOf(word, run) - more * width;
      }
    }
  }
  return lines;
}

function widthOf(text: string, { sz = 0, sp = 0, f = '' }: SceneRun): number {
  const breadth = NARROW.test(f) ? 0.9 : WIDE.test(f) ? 1.17 : 1;
  let width = 0;
  for (const letter of text) {
    const share = WIDTHS.find(([letters]) => letters.test(letter))?.[1] ?? USUAL_WIDTH;
    width += share * sz * breadth + sp;
  }
  return width;
}
