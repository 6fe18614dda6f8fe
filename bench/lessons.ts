import { join } from 'node:path';
import { buildPage, openPage } from './builtPage.ts';
import { sizeOfScripts } from './decks/playerScripts.ts';
import { median, type Topic } from './figures.ts';
import { blockScripts } from './lessons/blockScripts.ts';
import type { answering, entering } from './lessons/page.ts';

declare global {
  /** What `page.ts` offers in the page. */
  var lessons: { answering: typeof answering; entering: typeof entering };
}

const RULES = 500;
const BLOCKS = 12;
const ROUNDS = 9;

/** What questions cost decks that have none, and how soon slides that have some answer. */
const lessons: Topic = async (browser) => {
  const { fetched, always } = await blockScripts();
  const built = await buildPage(join(import.meta.dirname, 'lessons/page.ts'), 'lessons');
  const page = await openPage(browser, built);
  const times = { answering: [0], entering: [0] };
  for (let round = 0; round < ROUNDS; round += 1) {
    times.answering[round] = await page.evaluate((n) => globalThis.lessons.answering(n), RULES);
    times.entering[round] = await page.evaluate((n) => globalThis.lessons.entering(n), BLOCKS);
  }
  await page.close();
  const alone = sizeOfScripts(['players/lesson.js']);
  return [
    { name: 'a page of its own that plays a lesson', value: alone, unit: 'kB', goal: 170 },
    ...['scorm', 'cmi5'].map((name) => ({
      name: `what a course adds to reach its platform by ${name}`,
      value: sizeOfScripts([`players/${name}.js`]),
      unit: 'kB',
      goal: 8,
    })),
    { name: 'scripts that come with the first question', value: fetched, unit: 'kB', goal: 60 },
    { name: 'of them with every deck, unpacked', value: always, unit: 'kB', goal: 1 },
    {
      name: `an answer that ${RULES} rules wait for`,
      value: median(times.answering),
      unit: 'ms',
      goal: 50,
    },
    {
      name: `a slide with ${BLOCKS} questions`,
      value: median(times.entering),
      unit: 'ms',
      goal: 100,
    },
  ];
};
export default lessons;
