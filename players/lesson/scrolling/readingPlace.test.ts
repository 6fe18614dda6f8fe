import { expect, test } from 'vitest';
import { readingPlace } from './readingPlace.ts';

/** Sections of these heights on a screen of 600, scrolled so far. */
function placeIn(heights: readonly number[], scrolled: number) {
  let top = -scrolled;
  const spans = heights.map((height) => ({ top, bottom: (top += height) }));
  return readingPlace(spans, { height: 600, scrolled, rest: Math.max(0, top - 600) });
}

test.each([
  { heights: [1000, 1000], scrolled: 0, section: 0, seen: [] },
  { heights: [1000, 1000], scrolled: 690, section: 0, seen: [] },
  { heights: [1000, 1000], scrolled: 710, section: 1, seen: [] },
  // Short ones at the end never reach the middle.
  { heights: [1000, 200, 100], scrolled: 700, section: 2, seen: [1] },
  { heights: [100, 100, 1000], scrolled: 0, section: 2, seen: [0, 1] },
  { heights: [200, 200, 200], scrolled: 0, section: 1, seen: [0, 2] },
])('$heights scrolled by $scrolled: section $section', ({ heights, scrolled, section, seen }) => {
  expect(placeIn(heights, scrolled)).toMatchObject({ section, seen });
});
