import type { Browser, Frame, Page, Request } from 'playwright';
import { startOwnService } from '../e2e/service.ts';
import { signIn } from '../e2e/signIn.ts';
import { downloadedBy } from './downloads.ts';
import { median, type Topic } from './figures.ts';

const LETTERS = 15;
const LONG = '<p class="line">Some <b>words</b> here</p>\n<ul><li>One</li></ul>\n'.repeat(12_000);

/** How soon people see what they write in a web page, and what it costs them. */
const webPages: Topic = async (browser) => {
  const service = await startOwnService();
  const ada = await newPage(browser, service.address);
  const made = await makePage(ada);
  const early = await programsBefore(ada, made);
  const storageState = await ada.context().storageState();
  const bo = await (await browser.newContext({ baseURL: service.address, storageState })).newPage();
  await openPage(bo, made);
  const code = await downloadedBy(ada, () => openCode(ada));
  const letters = await lettersFrom(ada, bo);
  await bo.context().close();

  await openPage(ada, await makePage(ada, `<!doctype html>\n<h1>Long</h1>\n${LONG}`));
  const picking = await pickingTask(ada);
  await openCode(ada);
  const key = await answerToKeys(ada);
  await service.stop();
  const size = `${Math.round(LONG.length / 1000)} kB`;
  return [
    {
      name: 'a letter in the code is in the preview after',
      value: letters.own,
      unit: 'ms',
      goal: 400,
    },
    { name: 'and in that of a colleague', value: letters.others, unit: 'ms', goal: 600 },
    { name: `a key in a code of ${size} answers after`, value: key, unit: 'ms', goal: 50 },
    { name: 'longest task while an element is picked there', value: picking, unit: 'ms', goal: 50 },
    { name: 'shared core fetched before the preview shows', value: early, unit: '×', goal: 0 },
    { name: 'opening the code downloads', value: code, unit: 'kB', goal: 180 },
  ];
};
export default webPages;

async function newPage(browser: Browser, baseURL: string): Promise<Page> {
  const page = await (await browser.newContext({ baseURL })).newPage();
  await page.goto('/native/sign-in');
  await signIn(page, 'ada@example.org');
  return page;
}

/** The page of a shop, or one of this text alone; answers its id. */
async function makePage({ request }: Page, text?: string): Promise<string> {
  const { id: threadId } = await (await request.post('/v1/threads', { data: {} })).json();
  const files = `/v1/thread/${threadId}/files`;
  const content = text ?? '<!doctype html>\n<h1>Shop</h1>\n<p>Open on Monday</p>\n';
  await request.put(`${files}/asset/index.html`, { data: { content, label: 'bench' } });
  const data = { relPath: 'index.html' };
  const { artifactId } = await (await request.post(`${files}/open-page`, { data })).json();
  return artifactId;
}

const shownIn = (page: Page): Frame | undefined =>
  page.frames().find((frame) => frame.url().includes('/page-frame/'));

async function openPage(page: Page, id: string): Promise<void> {
  await page.goto(`/artifact/${id}`);
  const preview = page.frameLocator('[data-page-preview] iframe').frameLocator('iframe');
  await preview.getByRole('heading').first().waitFor();
  // One can write as soon as the shared text is there.
  await page.locator('[data-page-code]').waitFor({ state: 'attached' });
}

/** How often the program of shared documents was asked for before the page was seen. */
async function programsBefore(page: Page, id: string): Promise<number> {
  const asked: Request[] = [];
  page.on('request', (request) => {
    if (/loro.*\.wasm/.test(request.url())) asked.push(request);
  });
  await page.goto(`/artifact/${id}`);
  const preview = page.frameLocator('[data-page-preview] iframe').frameLocator('iframe');
  await preview.getByRole('heading').first().waitFor();
  await page.locator('[data-page-code]').waitFor({ state: 'attached' });
  const shown = await shownIn(page)?.evaluate(() => {
    const [paint] = performance.getEntriesByName('first-contentful-paint');
    return performance.timeOrigin + (paint?.startTime ?? 0);
  });
  if (shown === undefined || asked.length === 0) throw new Error('The page is not shared');
  return asked.filter((request) => request.timing().startTime < shown).length;
}

async function openCode(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'View the code' }).click();
  const files = page.getByRole('navigation', { name: 'Files of the page' });
  await files.getByRole('button', { name: 'index.html' }).click();
  await page.getByRole('textbox', { name: 'index.html' }).waitFor();
}

/** Of letters that one page types, in milliseconds until they stand in both previews. */
async function lettersFrom(page: Page, other: Page) {
  const heading = page.locator('.cm-line').filter({ hasText: '<h1>' });
  await heading.click();
  await page.keyboard.press('Home');
  for (let step = 0; step < '<h1>'.length; step += 1) await page.keyboard.press('ArrowRight');
  const own: number[] = [];
  const others: number[] = [];
  for (let letter = 0; letter < LETTERS; letter += 1) {
    const seen = [page, other].map((one) => nextChange(one));
    await page.waitForTimeout(300);
    const begun = Date.now();
    await page.keyboard.type('a');
    const [mine = 0, theirs = 0] = await Promise.all(seen);
    own.push(mine - begun);
    others.push(theirs - begun);
  }
  return { own: median(own), others: median(others) };
}

/** When the heading of the shown page changes next. */
const nextChange = (page: Page): Promise<number> =>
  shownIn(page)?.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const watcher = new MutationObserver(() => {
          watcher.disconnect();
          resolve(Date.now());
        });
        const heading = document.querySelector('h1') ?? document.body;
        watcher.observe(heading, { characterData: true, childList: true, subtree: true });
      }),
  ) ?? Promise.reject(new Error('Nothing is shown'));

/** The longest task of our page, in milliseconds; browsers tell those above 50. */
async function pickingTask(page: Page): Promise<number> {
  await page.getByRole('button', { name: 'Comment on an area' }).click();
  const longest = watchEntries(page, 'longtask');
  for (let move = 0; move < 60; move += 1) await page.mouse.move(500 + move * 4, 300 + move * 3);
  const tasks = await longest();
  await page.keyboard.press('Escape');
  return Math.max(0, ...tasks);
}

/** From a key to what it changes on the screen; browsers tell what takes 16 ms and more. */
async function answerToKeys(page: Page): Promise<number> {
  await page.getByRole('textbox', { name: 'index.html' }).click();
  const answers = watchEntries(page, 'event');
  await page.keyboard.type('Some more words', { delay: 120 });
  return median(await answers());
}

function watchEntries(page: Page, type: 'longtask' | 'event'): () => Promise<number[]> {
  const watched = page.evaluateHandle((type) => {
    const durations: number[] = [];
    const watcher = new PerformanceObserver((list) => {
      for (const { duration, name } of list.getEntries()) {
        if (type === 'longtask' || name === 'keydown') durations.push(duration);
      }
    });
    const observed: PerformanceObserverInit & { durationThreshold: number } = {
      type,
      durationThreshold: 16,
    };
    watcher.observe(observed);
    return durations;
  }, type);
  return async () => {
    await page.waitForTimeout(500);
    return (await watched).jsonValue();
  };
}
