import type { Request } from 'playwright';
import { noteRequests } from '../e2e/requests.ts';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const ROUNDS = 15;
/** What colours code comes with the first code, and `nodes` are the pages around, here with the slides that they show. */
const OWN = /\/_app\/immutable\/(?!workers|nodes).*\.(?:js|css)$/;

/** What it costs to show slides that were laid out as objects. */
const slideObjects: Topic = async (browser) => {
  const service = await startSignedInService(browser);
  const context = await browser.newContext(service.session);
  const page = await context.newPage();
  await page.goto(`${service.address}/gallery/text`);
  const { untilQuiet } = noteRequests(page);
  await untilQuiet();
  const asked: Request[] = [];
  page.on('requestfinished', (request) => {
    if (OWN.test(request.url())) asked.push(request);
  });
  await page.evaluate(() => {
    const link = document.createElement('a');
    link.href = '/gallery/slides';
    document.querySelector('main')?.append(link);
    link.click();
  });
  await page.locator('[data-object-id="result"]').waitFor();
  await untilQuiet();
  const sizes = await Promise.all(asked.map((request) => request.sizes()));
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) times.push(await page.evaluate(drawAnew));
  await context.close();
  await service.stop();
  return [
    {
      name: 'all kinds of objects download',
      value:
        sizes.reduce((sum, { responseBodySize }) => sum + Math.max(0, responseBodySize), 0) / 1000,
      unit: 'kB',
      goal: 60,
    },
    { name: 'a slide with one of each is drawn', value: median(times), unit: 'ms', goal: 100 },
  ];
};
export default slideObjects;

/** Runs in the page: until the slide is laid out. */
async function drawAnew(): Promise<number> {
  const buttons = [...document.querySelectorAll('button')];
  const restart = buttons.find(({ textContent }) => textContent.trim() === 'Restart');
  const before = document.querySelector('[data-slide-id]');
  const begun = performance.now();
  restart?.click();
  while (document.querySelector('[data-slide-id]') === before) await Promise.resolve();
  document.querySelector('[data-slide-id]')?.getBoundingClientRect();
  return performance.now() - begun;
}
