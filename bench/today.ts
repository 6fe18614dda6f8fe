import type { Page } from 'playwright';
import { noteRequests } from '../e2e/requests.ts';
import { downloadedBy } from './downloads.ts';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const HABITS = 9;

/** What somebody waits for who opens their day, and ticks what they have done. */
const today: Topic = async (browser) => {
  const { address, session, stop } = await startSignedInService(browser);
  const context = await browser.newContext(session);
  const page = await context.newPage();
  const post = async (path: string, data: object) =>
    (await page.request.post(`${address}/v1${path}`, { data, failOnStatusCode: true })).json();
  const { id } = await post('/goals', { title: 'Run', category: 'health' });
  const settings = { rhythm: { every: 'day' } };
  for (let at = 0; at < HABITS; at += 1)
    await post(`/goals/${id}/tracks`, { method: 'habit', name: `Habit ${at}`, settings });

  await page.goto(address);
  const open = async () => {
    await page.locator('a[href="/today"]').click();
    await page.locator('[data-today-habit] .today-act').first().waitFor();
  };
  const script = await downloadedBy(page, open, '.js');
  const { asked, untilQuiet } = noteRequests(page);
  const first = await timeTick(page);
  await untilQuiet();
  const requests = asked.length;
  const times = [first];
  while (times.length < HABITS) {
    // The page has read again what the last one has changed.
    await page.waitForTimeout(1000);
    times.push(await timeTick(page));
  }
  await context.close();
  await stop();
  return [
    { name: 'the day, opened from the start page: script', value: script, unit: 'kB', goal: 60 },
    { name: 'a tick is seen within', value: median(times), unit: 'ms', goal: 50 },
    { name: 'requests for a tick', value: requests, unit: '', goal: 3 },
  ];
};
export default today;

/** From the press until the habit stands among what is done. */
const timeTick = (page: Page): Promise<number> =>
  page.evaluate(async () => {
    const doneRows = () => document.querySelectorAll('[data-today-quiet]').length;
    const before = doneRows();
    const begun = performance.now();
    document.querySelector<HTMLElement>('[data-today-row][data-today-habit] .today-act')?.click();
    while (doneRows() === before) await new Promise(requestAnimationFrame);
    return performance.now() - begun;
  });
