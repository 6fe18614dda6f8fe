import type { Area } from './scroller.ts';

/** From the upper edge of what scrolls. */
export interface Span {
  top: number;
  bottom: number;
}

export interface ReadingPlace {
  section: number;
  /** How much of it was read, from 0 to 1. */
  fill: number;
  /** Other sections that can be seen whole. */
  seen: number[];
}

/**
 * The section that covers the middle of the screen is being read. Short ones at the end never get there, so within the last half
 * screen the line moves down with whoever scrolls.
 */
export function readingPlace(
  spans: readonly Span[],
  { height, scrolled, rest }: Pick<Area, 'height' | 'scrolled' | 'rest'>,
): ReadingPlace | undefined {
  const end = Math.min(height / 2, scrolled + rest);
  const line = height / 2 + (end > 0 ? (height / 2) * (1 - Math.min(rest, end) / end) : 0);
  const section = Math.max(
    0,
    spans.findLastIndex(({ top }) => top <= line),
  );
  const span = spans[section];
  if (!span) return undefined;
  const fill = (line - span.top) / Math.max(1, span.bottom - span.top);
  return {
    section,
    fill: Math.min(1, Math.max(0, fill)),
    seen: spans.flatMap(({ top, bottom }, at) =>
      at !== section && top >= 0 && bottom <= height ? at : [],
    ),
  };
}
