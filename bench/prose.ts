import { join } from 'node:path';
import { buildPage, openPage } from './builtPage.ts';
import { median, type Topic } from './figures.ts';
import type { drawMessages, growAnswer } from './prose/page.ts';

declare const prose: { drawMessages: typeof drawMessages; growAnswer: typeof growAnswer };

const MESSAGES = 1_000;
const RUNS = 5;

/** How fast the text of agents is drawn, beside a browser that is handed the same markup ready-made. */
const drawnText: Topic = async (browser) => {
  const built = await buildPage(join(import.meta.dirname, 'prose/page.ts'), 'prose');
  const page = await openPage(browser, built);
  const ratios: number[] = [];
  const times: number[] = [];
  for (let run = 0; run <= RUNS; run += 1) {
    const { drawn, markup } = await page.evaluate((count) => prose.drawMessages(count), MESSAGES);
    // The first run only warms up.
    if (run === 0) continue;
    times.push(drawn);
    ratios.push(drawn / markup);
  }
  await page.close();

  const fresh = await openPage(browser, built);
  const longestTask = await fresh.evaluate(() => prose.growAnswer(20_000, 40, 10));
  await fresh.close();
  return [
    { name: '1,000 messages are drawn in', value: median(times), unit: 'ms' },
    { name: 'times as long as innerHTML takes', value: median(ratios), unit: '', goal: 3 },
    { name: 'longest task while a long answer grows', value: longestTask, unit: 'ms', goal: 50 },
  ];
};
export default drawnText;
