import type { Browser } from 'playwright';
import { storeAnswer } from '../e2e/storedFiles.ts';
import { storeThread } from '../e2e/storedThread.ts';
import { loadSharp } from '../service/common/sharp.ts';
import { addMessage } from '../service/threads/messages.ts';
import { writeFile } from '../service/threads/threadFiles.ts';
import { downloadedBy } from './downloads.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const PHOTOGRAPHS = 20;
const FEW = 50;
const MANY = 5_000;
const RUNS = 9;

/** What the files of a conversation cost whoever only looks at it. */
const threadFiles: Topic = async (browser) => {
  const service = await startSignedInService(browser);
  const figures = [
    await showPhotographs(browser, service),
    ...(await openDetails(browser, service)),
    await openCode(browser, service),
  ];
  await service.stop();
  return figures;
};
export default threadFiles;

async function showPhotographs(
  browser: Browser,
  { address, service, accountId, session }: SignedInService,
): Promise<Figure> {
  const threadId = storeThread(service, accountId, 1);
  const takePhotograph = await camera();
  const attachments = [];
  for (let index = 0; index < PHOTOGRAPHS; index += 1) {
    const name = `${index}.jpg`;
    const photograph = await takePhotograph();
    const { sha256, size } = writeFile(service, { accountId, threadId }, name, photograph);
    attachments.push({ name, mimeType: 'image/jpeg', size, sha256, relPath: name });
  }
  addMessage(service, accountId, threadId, { role: 'user', content: 'Look.', attachments });

  const context = await browser.newContext(session);
  const page = await context.newPage();
  const downloads: Promise<number>[] = [];
  page.on('requestfinished', (request) => {
    if (!request.url().includes('/files/asset/')) return;
    downloads.push(request.sizes().then((sizes) => sizes.responseBodySize));
  });
  await page.goto(`${address}/thread/${threadId}`);
  await page.waitForFunction((count) => {
    const pictures = [...document.querySelectorAll<HTMLImageElement>('li img')];
    return pictures.filter(({ naturalWidth }) => naturalWidth > 0).length >= count;
  }, PHOTOGRAPHS);
  const downloaded = (await Promise.all(downloads)).reduce((sum, size) => sum + size, 0);
  await context.close();
  const whole = attachments.reduce((sum, { size }) => sum + size, 0);
  return {
    name: `${PHOTOGRAPHS} photographs of ${Math.round(whole / 1_000_000)} MB download`,
    value: downloaded / 1000,
    unit: 'kB',
    goal: Math.round(whole / 50_000),
  };
}

/** Takes pictures of 12 megapixels that hold about as much as real ones: blurred shapes under some grain. */
async function camera(): Promise<() => Promise<Buffer>> {
  const sharp = await loadSharp();
  const noise = { type: 'gaussian', mean: 128, sigma: 40 } as const;
  const random = (width: number, height: number) =>
    sharp({ create: { width, height, channels: 3, background: 'white', noise } });
  const input = await random(1000, 750).png().toBuffer();
  const grain = { input, tile: true, blend: 'soft-light' } as const;
  return () => random(200, 150).resize(4000).composite([grain]).jpeg().toBuffer();
}

async function openDetails(
  browser: Browser,
  { address, service, accountId, session }: SignedInService,
): Promise<Figure[]> {
  const threads = [FEW, MANY].map((count) => {
    const threadId = storeThread(service, accountId, 1);
    service.database.transaction(() => {
      for (let index = 0; index < count; index += 1) {
        writeFile(service, { accountId, threadId }, `notes/${index}.md`, 'What is left to do');
      }
    });
    return { threadId, taken: [] as number[] };
  });
  const context = await browser.newContext(session);
  // By turns, so that whatever else the machine does slows both. The first round fills the cache.
  for (let run = 0; run <= RUNS; run += 1) {
    for (const { threadId, taken } of threads) {
      const page = await context.newPage();
      await page.goto(`${address}/thread/${threadId}`);
      await page.locator('.dv-msg-agent').waitFor();
      const time = await page.evaluate(untilListed);
      if (run > 0) taken.push(time);
      await page.close();
    }
  }
  await context.close();
  const [few = 0, many = 0] = threads.map(({ taken }) => median(taken));
  return [
    { name: `the details with ${FEW} files open within`, value: few, unit: 'ms' },
    { name: `with ${MANY} files`, value: many, unit: 'ms', goal: Math.round(1.2 * few) },
  ];
}

async function openCode(
  browser: Browser,
  { address, service, accountId, session }: SignedInService,
): Promise<Figure> {
  const threadId = storeThread(service, accountId, 1);
  storeAnswer(service, accountId, threadId, {
    question: 'Where is it?',
    answer: 'In `src/tea.py:20`.',
    wrote: { 'src/tea.py': 'cups = [1, 2, 3]\n'.repeat(100) },
  });
  const context = await browser.newContext(session);
  const page = await context.newPage();
  await page.goto(`${address}/thread/${threadId}`);
  const value = await downloadedBy(page, async () => {
    await page.getByRole('button', { name: 'src/tea.py:20' }).click();
    await page.locator('[data-target] .tok-number').first().waitFor();
  });
  await context.close();
  return { name: 'opening code downloads', value, unit: 'kB', goal: 40 };
}

/** Runs in the page. */
function untilListed(): Promise<number> {
  const begun = performance.now();
  document.querySelector<HTMLElement>('a[href*="?details"]')?.click();
  return new Promise((resolve) => {
    const look = () => {
      if (document.querySelector('a[href*="/files/asset/"]')) resolve(performance.now() - begun);
      else requestAnimationFrame(look);
    };
    look();
  });
}
