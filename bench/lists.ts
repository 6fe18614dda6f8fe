import { join } from 'node:path';
import { buildPage, openPage } from './builtPage.ts';
import type { Topic } from './figures.ts';
import type { chooseAll, scrollThrough } from './lists/page.ts';

declare const lists: { chooseAll: typeof chooseAll; scrollThrough: typeof scrollThrough };

const ROWS = 2_000;

/** Whether a long list stays at hand. */
const longList: Topic = async (browser) => {
  const page = await openPage(
    browser,
    await buildPage(join(import.meta.dirname, 'lists/page.ts'), 'lists'),
  );
  const scrolling = await page.evaluate((rows) => lists.scrollThrough(rows), ROWS);
  const choosing = await page.evaluate(() => lists.chooseAll());
  await page.close();
  return [
    { name: 'tasks above 50 ms while 2,000 rows scroll', value: scrolling, unit: '', goal: 0 },
    { name: 'tasks above 50 ms as all of them are chosen', value: choosing, unit: '', goal: 0 },
  ];
};
export default longList;
