import { tokenizer, type Reading } from './markdownTokens.ts';
import { frontMatterOf } from './sourceText.ts';

/** The lines of a block, counted from 1. */
export interface BlockLines {
  start: number;
  end: number;
}

export function blockLineRanges(text: string): BlockLines[] {
  const reading: Reading = { references: {}, places: [] };
  tokenizer.parse(text, reading);
  return reading.places.map(([from, to]) => ({ start: from + 1, end: to }));
}

/** The block that holds a line, or the last one before it; −1 without blocks. */
export function blockIndexForLine(ranges: readonly BlockLines[], line: number): number {
  const next = ranges.findIndex(({ start }) => start > line);
  return next < 0 ? ranges.length - 1 : Math.max(0, next - 1);
}

export function frontMatterLineCount(text: string): number {
  return frontMatterOf(text).match(/\n/g)?.length ?? 0;
}
