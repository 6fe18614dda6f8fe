import { join } from 'node:path';
import { storedRows } from '#lib/runs/feed/storedRows.ts';
import { context } from './feed/context.ts';
import { longRun } from './feed/longRun.ts';
import type { followRun } from './feed/page.ts';
import type { Topic } from './figures.ts';
import { pageScript } from './pageScript.ts';

declare const feed: { followRun: typeof followRun };

const STORED = 5_000;
const ROUNDS = 15;

/** What the feed of a long run costs, read back and followed. */
const feedOfARun: Topic = async (browser) => {
  const events = JSON.stringify(longRun(false).take(STORED).toArray());
  const parsing: number[] = [];
  const making: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const start = performance.now();
    const read = JSON.parse(events);
    const parsed = performance.now();
    storedRows({ messages: [], events: read }, context);
    parsing.push(parsed - start);
    making.push(performance.now() - parsed);
  }

  const page = await browser.newPage();
  await page.evaluate(await pageScript(join(import.meta.dirname, 'feed/page.ts'), 'feed'));
  const followed = await page.evaluate(() => feed.followRun(200, 30));
  await page.close();
  const goal = 5 * median(parsing);
  return [
    { name: '5,000 stored events become rows in', value: median(making), unit: 'ms', goal },
    {
      name: 'draws per frame at 200 events a second',
      value: followed.drawsPerFrame,
      unit: '',
      goal: 1,
    },
    { name: 'longest task meanwhile', value: followed.longestTaskMs, unit: 'ms', goal: 50 },
  ];
};
export default feedOfARun;

function median(values: number[]): number {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)] ?? 0;
}
