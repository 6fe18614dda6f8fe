import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const SECTIONS = 200;
const BLOCKS = 30;
const ROUNDS = 5;

/** How a lesson as long as a book is read with all its sections one below the other. */
const longLessons: Topic = async (browser) => {
  const service = await startSignedInService(browser);
  const context = await browser.newContext(service.session);
  const page = await context.newPage();
  await page.goto(`${service.address}/gallery/lesson?sections=${SECTIONS}&blocks=${BLOCKS}`);
  const scrolling = page.getByRole('button', { name: 'Mode scroll' });
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    await scrolling.waitFor();
    times.push(await scrolling.evaluate(openAll));
    await page.getByRole('button', { name: 'Mode boutons' }).click();
  }
  await scrolling.click();
  // The last ones are drawn while the page has nothing else to do.
  const last = page.locator('.dv-scroll-section .dv-section').nth(SECTIONS - 1);
  await last.waitFor({ state: 'attached', timeout: 120_000 });
  const frames = await page.getByRole('main').evaluate(scrollOn);
  await context.close();
  await service.stop();
  const blocks = (SECTIONS * BLOCKS).toLocaleString('en');
  return [
    { name: `a lesson of ${blocks} blocks opens`, value: median(times), unit: 'ms', goal: 300 },
    { name: 'a frame while it scrolls', value: median(frames), unit: 'ms', goal: 20 },
    { name: 'the slowest of them', value: Math.max(...frames), unit: 'ms' },
  ];
};
export default longLessons;

/** Runs in the page: until its first section can be seen. */
async function openAll(button: Element): Promise<number> {
  const begun = performance.now();
  if (button instanceof HTMLElement) button.click();
  while (!document.querySelector('.dv-scroll-section'))
    await new Promise((resolve) => setTimeout(resolve));
  await new Promise(requestAnimationFrame);
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - begun;
}

async function scrollOn(scroller: Element): Promise<number[]> {
  const frames: number[] = [];
  let last = await new Promise(requestAnimationFrame);
  for (let frame = 0; frame < 120; frame += 1) {
    scroller.scrollBy({ top: 120, behavior: 'instant' });
    const now = await new Promise(requestAnimationFrame);
    frames.push(Number(now) - Number(last));
    last = now;
  }
  return frames;
}
