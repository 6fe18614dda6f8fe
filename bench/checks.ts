import { join } from 'node:path';
import { buildPage, openPage } from './builtPage.ts';
import { median, type Topic } from './figures.ts';
import type { drawSorting, moves, startQuiz } from './lessons/checksPage.ts';

declare global {
  /** What `checksPage.ts` offers in the page. */
  var checks: {
    drawSorting: typeof drawSorting;
    moves: typeof moves;
    startQuiz: typeof startQuiz;
  };
}

const ITEMS = 100;
const MOVES = 60;
const QUESTIONS = 1000;

/** How closely things in lessons follow the hand that drags them, and how soon a quiz begins. */
const checks: Topic = async (browser) => {
  const built = await buildPage(join(import.meta.dirname, 'lessons/checksPage.ts'), 'checks');
  const page = await openPage(browser, built);
  await page.evaluate((count) => globalThis.checks.drawSorting(count), ITEMS);
  const first = await page.locator('.dv-draggable').first().boundingBox();
  const [x, y] = [(first?.x ?? 0) + 60, (first?.y ?? 0) + 20];
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x, y + 300, { steps: MOVES });
  await page.locator('.dv-draggable--dragging').waitFor();
  const times = await page.evaluate(() => globalThis.checks.moves);
  const start = await page.evaluate((count) => globalThis.checks.startQuiz(count), QUESTIONS);
  await page.close();
  return [
    {
      name: `a thing that is dragged in a list of ${ITEMS} follows within`,
      value: median(times),
      unit: 'ms',
      goal: 16,
    },
    {
      name: `a quiz that is drawn from ${QUESTIONS} questions starts within`,
      value: start,
      unit: 'ms',
      goal: 50,
    },
  ];
};
export default checks;
