import type { Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

/** Far longer than all else that the page does until it stands. */
const ANSWER_MS = 2000;

/** How many answers, one after the other, every page has to wait for. */
const rootLoad: Topic = async (browser) => {
  const { address, session, stop } = await startSignedInService(browser);
  const context = await browser.newContext(session);
  const page = await context.newPage();
  await page.route(/\/v1\//, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, ANSWER_MS));
    await route.continue();
  });
  const start = performance.now();
  // A page without data of its own: it waits for what the frame needs alone.
  await page.goto(`${address}/nothing/here`, { waitUntil: 'commit' });
  await page.getByRole('heading', { level: 1 }).waitFor();
  const waves = Math.floor((performance.now() - start) / ANSWER_MS);
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  await context.close();
  await stop();
  return [{ name: 'waves of requests until a page stands', value: waves, unit: '', goal: 1 }];
};
export default rootLoad;
