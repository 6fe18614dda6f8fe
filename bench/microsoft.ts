import type { Page } from 'playwright';
import type { Figure, Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';

const PAGE = 200;
const PAGES = 15;

/** What files in OneDrive cost: those who never open them, and those with thousands in a folder. */
const microsoft: Topic = async (browser) => {
  const service = await startSignedInService(browser);
  const context = await browser.newContext({ ...service.session, baseURL: service.address });
  const page = await context.newPage();
  const unopened = await downloadedUnopened(page);

  await page.goto('/library/onedrive');
  await page.getByRole('button', { name: 'Connect' }).click();
  await page.getByRole('button', { name: 'Allow' }).click();
  await page.getByRole('link', { name: 'See the files' }).click();
  await page.getByRole('link', { name: 'Receipts' }).click();
  const figures = [unopened, await readFolder(page)];
  // The other side takes 300 requests in ten seconds, for which nobody has to wait here.
  const hurry = setInterval(() => service.service.clock.advance(1_000), 100);
  figures.push(...(await deleteFolder(page)));
  clearInterval(hurry);
  await context.close();
  await service.stop();
  return figures;
};
export default microsoft;

/** The library names these places, and has nothing else of them. */
async function downloadedUnopened(page: Page): Promise<Figure> {
  const found: string[] = [];
  page.on('requestfinished', async (request) => {
    const { pathname } = new URL(request.url());
    const isCode = pathname.endsWith('.js');
    const code = isCode ? await (await request.response())?.text().catch(() => '') : '';
    if (/\/(m365|connections)\b/.test(pathname) || code?.includes('artifacts.microsoft.more')) {
      found.push(pathname);
    }
  });
  await page.goto('/library');
  await page.getByRole('link', { name: 'OneDrive' }).first().waitFor();
  await page.waitForLoadState('networkidle');
  page.removeAllListeners('requestfinished');
  return {
    name: 'files of OneDrive’s pages with the library',
    value: found.length,
    unit: '',
    goal: 0,
  };
}

/** Reads 3,000 files page by page. */
async function readFolder(page: Page): Promise<Figure> {
  const times: number[] = [];
  for (let count = 2; count <= PAGES; count += 1) {
    const more = page.getByRole('link', { name: 'Show more' });
    await more.waitFor();
    times.push(await more.evaluate(untilRows, count * PAGE));
  }
  const [second = 0] = times;
  const value = (times.at(-1) ?? 0) / second;
  return { name: 'the 15th page of a folder to the second', value, unit: '×', goal: 1.2 };
}

/** Runs in the page. */
function untilRows(more: Element, rows: number): Promise<number> {
  // Counted by the browser itself as they come.
  const rowsShown = document.getElementsByClassName('ol-row');
  const start = performance.now();
  if (more instanceof HTMLElement) more.click();
  return new Promise((resolve) => {
    const look = () => {
      const isThere = rowsShown.length >= rows;
      if (isThere) setTimeout(() => resolve(performance.now() - start));
      else requestAnimationFrame(look);
    };
    look();
  });
}

async function deleteFolder(page: Page): Promise<Figure[]> {
  await page.getByRole('checkbox', { name: 'Choose all' }).click();
  await page.getByRole('button', { name: 'Delete' }).click();
  let sent = 0;
  page.on('request', (request) => {
    if (request.url().endsWith('/v1/m365/items/delete')) sent += 1;
  });
  const answer = page.getByRole('dialog').getByRole('button', { name: 'Delete' });
  const longest = await answer.evaluate(untilEmpty, undefined, { timeout: 300_000 });
  return [
    { name: 'requests to delete 3,000 files', value: sent, unit: '', goal: 150 },
    { name: 'the longest task meanwhile', value: longest, unit: 'ms', goal: 50 },
  ];
}

/** Runs in the page. Gives its longest task until no row is left. */
function untilEmpty(answer: Element): Promise<number> {
  const rowsShown = document.getElementsByClassName('ol-row');
  let longest = 0;
  const tasks = new PerformanceObserver((list) => {
    longest = Math.max(longest, ...list.getEntries().map(({ duration }) => duration));
  });
  tasks.observe({ type: 'longtask' });
  if (answer instanceof HTMLElement) answer.click();
  return new Promise((resolve) => {
    const look = setInterval(() => {
      if (rowsShown.length > 0) return;
      clearInterval(look);
      // What the last rows took is told a moment later.
      setTimeout(() => resolve(longest), 500);
    }, 100);
  });
}
