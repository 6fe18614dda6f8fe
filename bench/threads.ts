import type { Browser } from 'playwright';
import { newThread, threads } from '../service/threads/threads.ts';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const RUNS = 9;
const FEW = 100;
const MANY = 10_000;

/** Whether many conversations leave the sidebar and the list as quick as few do. */
const manyThreads: Topic = async (browser) => {
  const services = [await startWithThreads(browser, FEW), await startWithThreads(browser, MANY)];
  const times: number[][] = [[], []];
  // By turns, so that whatever else the machine does slows both.
  for (let run = 0; run < RUNS; run += 1) {
    for (const [index, service] of services.entries()) times[index]?.push(await service.open());
  }
  const [few = 0, many = 0] = times.map(median);
  for (const { stop } of services) await stop();
  return [
    { name: `sidebar and list of ${FEW} threads can be used after`, value: few, unit: 'ms' },
    { name: `those of ${MANY} threads`, value: many, unit: 'ms', goal: Math.round(1.2 * few) },
  ];
};
export default manyThreads;

async function startWithThreads(browser: Browser, count: number) {
  const { address, service, accountId, session, stop } = await startSignedInService(browser);
  const now = service.clock.now();
  service.database.transaction(() => {
    for (let index = 0; index < count; index += 1) {
      const thread = { ...newThread(now - index * 60_000, null), title: `Conversation ${index}` };
      threads.create(service, accountId, thread);
    }
  });
  return {
    stop,
    async open(): Promise<number> {
      const context = await browser.newContext(session);
      const page = await context.newPage();
      await page.goto(`${address}/threads`, { waitUntil: 'commit' });
      const rows = 'a[href^="/thread/"]';
      await page.locator(`main ${rows}`).first().waitFor();
      await page.locator(`nav ${rows}`).first().waitFor();
      const time = await page.evaluate(() => performance.now());
      await context.close();
      return Math.round(time);
    },
  };
}
