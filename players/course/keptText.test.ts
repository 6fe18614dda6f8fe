import { expect, test, vi } from 'vitest';
import { keptText, readKeptText } from './keptText.ts';

/** Answers as people write them, which hardly get shorter by packing. */
const written = (length: number, seed: number) =>
  Array.from({ length }, (_, at) => ((at + seed) ** 3 % 46_649).toString(36)).join('');
const lessonState = {
  v: 1,
  visitedSections: [0, 1, 2],
  currentSection: 2,
  scroll: { 0: written(60, 100) },
  media: { film: written(60, 1000) },
  surveys: { short: 'Größe 3', long: written(150, 9000) },
};
const { v, visitedSections, currentSection, surveys, media } = lessonState;
const lesson = { v, visitedSections, currentSection, surveys };

test.each([
  [4096, lessonState],
  [800, { ...lesson, media }],
  [640, lesson],
  [250, { ...lesson, surveys: { short: 'Größe 3' } }],
])('in %i letters a platform keeps what learners would miss most', async (limit, expected) => {
  const text = keptText({ progress: 0.5, lessonState }, limit) ?? '';
  expect(text.length).toBeLessThanOrEqual(limit);
  expect(await readKeptText(text)).toEqual({ progress: 0.5, lessonState: expected });
});

test('the answers of a long deck are packed, and none is left out', async () => {
  const results = Object.fromEntries(
    Array.from({ length: 200 }, (_, at) => [`ppt/slides/slide${at}.xml/${at % 7}`, 'correct']),
  );
  const text = keptText({ lessonState: { score: 200, results } }, 4096) ?? '';
  expect(text.length).toBeLessThanOrEqual(4096);
  expect(await readKeptText(text)).toEqual({ lessonState: { score: 200, results } });
  expect(keptText({ lessonState: { results: written(5000, 1) } }, 4096)).toBeUndefined();
});

test('what another course has left there is no reason not to begin', async () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(await readKeptText('viewed=1,2,3')).toEqual({});
  expect(warned).toHaveBeenCalledOnce();
  warned.mockRestore();
});
