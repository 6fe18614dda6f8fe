import { join } from 'node:path';
import { buildPage, openSlidePage } from './builtPage.ts';
import type * as offered from './decks/around.ts';
import { median, type Topic } from './figures.ts';

declare global {
  /** What `decks/around.ts` offers in the page. */
  var around: typeof offered;
}

const SLIDES = 200;
const MEGABYTE = 1_048_576;

/** How soon one sees what layouts look like, where words stand, and what a deck was like before. */
const aroundSlides: Topic = async (browser) => {
  const { script } = await buildPage(join(import.meta.dirname, 'decks/around.ts'), 'around');
  const page = await openSlidePage(browser, script);
  const { first, longest } = await page.evaluate(
    (count) => globalThis.around.previews(count),
    SLIDES,
  );
  const searches = await page.evaluate((count) => globalThis.around.searches(count), SLIDES);

  const devtools = await page.context().newCDPSession(page);
  const held = async () => {
    await devtools.send('HeapProfiler.collectGarbage');
    const { usedSize, backingStorageSize } = await devtools.send('Runtime.getHeapUsage');
    return usedSize + backingStorageSize;
  };
  const older = async (slides: number) => {
    await page.evaluate((count) => globalThis.around.store(count), slides);
    const before = await held();
    const times = [];
    for (let again = 0; again < 5; again += 1) {
      times.push(await page.evaluate(() => globalThis.around.showStored()));
    }
    return { took: median(times), more: (await held()) - before };
  };
  const [few, many] = [await older(10), await older(SLIDES)];
  await page.close();
  return [
    { name: 'the first layout as it looks', value: first, unit: 'ms', goal: 400 },
    { name: 'the longest task while the others come', value: longest, unit: 'ms', goal: 50 },
    { name: `words in ${SLIDES} slides`, value: Math.max(...searches), unit: 'ms', goal: 50 },
    {
      name: `the first slide of an older version with ${SLIDES}, against 10`,
      value: many.took / few.took,
      unit: 'x',
      goal: 2,
    },
    { name: 'what it holds', value: many.more / MEGABYTE, unit: 'MB', goal: 40 },
  ];
};
export default aroundSlides;
