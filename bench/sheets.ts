import type { Page } from 'playwright';
import { storeThread } from '../e2e/storedThread.ts';
import { storeAnswer } from '../e2e/storedFiles.ts';
import { newWorkbook } from '../engines/sheets/newWorkbook.ts';
import { makeArtifact } from '../service/artifacts/artifacts.ts';
import { keepContent } from '../service/common/contents.ts';
import type { Figure, Topic } from './figures.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const ROWS = 50_000;
const COLUMNS = 20;

/** What a workbook costs whoever reads it and writes in it. */
const sheets: Topic = async (browser) => {
  const running = await startSignedInService(browser);
  const openPage = async () => (await browser.newContext(running.session)).newPage();
  const figures = [
    ...(await inMillion(await openPage(), running)),
    await firstRead(await openPage(), running),
    await firstFormula(await openPage(), running),
  ];
  await running.stop();
  return figures;
};
export default sheets;

const workbookOf = (rows: number) =>
  newWorkbook([
    {
      name: 'Numbers',
      rows: Array.from({ length: rows }, (_, row) =>
        Array.from({ length: COLUMNS }, (_, column) => ({ value: (row * 31 + column) / 7 })),
      ),
    },
  ]);

function keepWorkbook({ address, service, accountId }: SignedInService, rows: number): string {
  const content = workbookOf(rows);
  const path = 'Numbers.xlsx';
  const { id } = makeArtifact(service, {
    ownerId: accountId,
    kind: 'document',
    title: 'Numbers',
    files: [{ path, sha256: keepContent(service, content), size: content.length }],
    metadata: { primaryFile: path },
  });
  return `${address}/artifact/${id}`;
}

async function inMillion(page: Page, service: SignedInService): Promise<Figure[]> {
  const address = keepWorkbook(service, ROWS);
  await page.goto(service.address);
  const begun = performance.now();
  await page.goto(address);
  await page.waitForFunction(() => (document.querySelector('canvas')?.width ?? 0) > 300);
  const opened = performance.now() - begun;
  await page.waitForTimeout(2_000);
  const wheel = await page.evaluate(frameTime, 'wheel');
  const bar = await page.evaluate(frameTime, 'bar');
  const task = page.evaluate(longestTask, 4_000);
  await page.getByRole('grid').press('ArrowDown');
  for (const key of ['4', '7', 'Enter', '1', 'Enter']) {
    await page.keyboard.press(key);
    await page.waitForTimeout(100);
  }
  return [
    { name: 'a million cells open within', value: opened, unit: 'ms' },
    {
      name: 'a frame while they are scrolled',
      value: wheel,
      unit: 'ms',
      goal: 17,
    },
    { name: 'the same by the scroll bar', value: bar, unit: 'ms', goal: 17 },
    {
      name: 'longest task above 50 ms when somebody types',
      value: await task,
      unit: 'ms',
      goal: 50,
    },
  ];
}

/** Runs in the page: what half of the frames keep to, to a whole millisecond. */
async function frameTime(by: string): Promise<number> {
  const grid = document.querySelector('[role="grid"]');
  if (!grid) throw new Error('There is no grid');
  const most = grid.scrollHeight - grid.clientHeight;
  const times: number[] = [];
  let last = performance.now();
  for (let frame = 0; frame < 200; frame += 1) {
    if (by === 'wheel') grid.scrollBy(0, 120);
    else grid.scrollTop = (most * ((frame * 37) % 200)) / 200;
    await new Promise(requestAnimationFrame);
    times.push(performance.now() - last);
    last = performance.now();
  }
  return Math.floor(times.toSorted((one, other) => one - other)[100] ?? 0);
}

/** Runs in the page; 0 when none takes longer than 50 ms. */
async function longestTask(ms: number): Promise<number> {
  let longest = 0;
  new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries()) longest = Math.max(longest, duration);
  }).observe({ type: 'longtask' });
  await new Promise((resolve) => setTimeout(resolve, ms));
  return longest;
}

/** What a workbook brings when another file was read before. */
async function firstRead(page: Page, { address, service, accountId }: SignedInService) {
  const threadId = storeThread(service, accountId, 1);
  const content = workbookOf(20);
  storeAnswer(service, accountId, threadId, {
    question: 'Where is it?',
    answer: 'In `notes.txt` or `book.xlsx`.',
    wrote: { 'notes.txt': 'Notes', 'book.xlsx': content },
  });
  await page.goto(`${address}/thread/${threadId}`);
  await page.getByRole('button', { name: 'notes.txt' }).first().click();
  await page.getByText('Notes', { exact: true }).waitFor();
  await page.keyboard.press('Escape');
  const before = await downloaded(page);
  await page.getByRole('button', { name: 'book.xlsx' }).first().click();
  await page.getByRole('grid').waitFor();
  const value = (await downloaded(page)) - before - content.length / 1000;
  return { name: 'whoever reads one downloads', value, unit: 'kB', goal: 60 };
}

async function firstFormula(page: Page, service: SignedInService) {
  await page.goto(keepWorkbook(service, 20));
  await page.getByRole('grid').waitFor();
  const before = await downloaded(page);
  const stored = page.waitForResponse((answer) => answer.request().method() === 'PUT');
  await page.getByRole('grid').press('=');
  await page.keyboard.type('B1+1');
  await page.keyboard.press('Enter');
  await stored;
  const value = (await downloaded(page)) - before;
  return { name: 'the first formula downloads', value, unit: 'kB', goal: 380 };
}

/** By the page and its workers until now, in kB. */
async function downloaded(page: Page): Promise<number> {
  await page.waitForTimeout(3_000);
  const sum = () =>
    performance
      .getEntriesByType('resource')
      .reduce((bytes, entry) => bytes + Object(entry).encodedBodySize, 0);
  const sizes = [page.evaluate(sum), ...page.workers().map((worker) => worker.evaluate(sum))];
  return (await Promise.all(sizes)).reduce((all, bytes) => all + bytes, 0) / 1000;
}
