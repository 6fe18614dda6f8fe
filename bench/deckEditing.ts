import { join } from 'node:path';
import { buildPage, openSlidePage } from './builtPage.ts';
import type { frames, letters, opening } from './decks/editing.ts';
import { median, type Topic } from './figures.ts';

declare global {
  /** What `decks/editing.ts` offers in the page. */
  var editing: { opening: typeof opening; letters: typeof letters; frames: typeof frames };
}

const SLIDES = 200;
const SHAPES = 200;

/** How soon one sees what one does to slides. */
const deckEditing: Topic = async (browser) => {
  const { script } = await buildPage(join(import.meta.dirname, 'decks/editing.ts'), 'editing');
  const page = await openSlidePage(browser, script);
  const open = (slides: number) =>
    page.evaluate((count) => globalThis.editing.opening(count), slides);
  // The first one brings letters and programs.
  await open(1);
  const [few, many] = [await open(10), await open(SLIDES)];
  const letter = median(await page.evaluate((count) => globalThis.editing.letters(count), SLIDES));
  const frame = await page.evaluate((count) => globalThis.editing.frames(count), SHAPES);
  await page.close();
  return [
    { name: `a letter in ${SLIDES} slides, until it is seen`, value: letter, unit: 'ms', goal: 50 },
    {
      name: `the first of ${SLIDES} slides, against that of 10`,
      value: many / few,
      unit: 'x',
      goal: 2,
    },
    {
      name: `a frame while one of ${SHAPES} shapes is dragged`,
      value: median(frame),
      unit: 'ms',
      goal: 33,
    },
    { name: 'the slowest of them', value: Math.max(...frame), unit: 'ms' },
  ];
};
export default deckEditing;
