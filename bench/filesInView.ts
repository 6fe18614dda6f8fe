import type { Browser, Page } from 'playwright';
import { makeArtifact } from '../service/artifacts/artifacts.ts';
import { makeFolder } from '../service/artifacts/folders.ts';
import { keepContent } from '../service/common/contents.ts';
import { loadSharp } from '../service/common/sharp.ts';
import { written } from '../service/decks/deckFiles.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { longestTask } from './longestTask.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const SHOWN = 2_000;
const VIEWS = ['list', 'dense', 'grid'];
const PHOTOGRAPHS = 50;
const DECKS = 50;

/** Whether a long list of files stays at hand, and what its tiles download. */
const filesInView: Topic = async (browser) => {
  const service = await startSignedInService(browser, { moreFiles: SHOWN });
  const context = await browser.newContext({
    ...service.session,
    viewport: { width: 1440, height: 900 },
  });
  const page = await context.newPage();
  const figures: Figure[] = [];
  for (const view of VIEWS) figures.push(await chooseRow(page, service.address, view));
  figures.push(await showPhotographs(page, service));
  figures.push(...(await showDecks(browser, page, service)));
  await service.stop();
  return figures;
};
export default filesInView;

async function chooseRow(page: Page, address: string, view: string): Promise<Figure> {
  await page.goto(`${address}/library/mine?recency=30d&start=${SHOWN - 50}&view=${view}`);
  const rows = page.locator('[data-select-id]');
  const boxes = rows.getByRole('checkbox');
  await rows.nth(SHOWN - 1).waitFor({ state: 'attached' });
  // Pictures and widths have come to rest by then.
  await page.waitForTimeout(2_000);
  const times = [];
  for (let row = 3; row < 12; row += 1) {
    times.push(await (await boxes.nth(row).elementHandle())?.evaluate(untilDrawn));
    await page.waitForTimeout(200);
  }
  const value = median(times.filter((time) => time !== undefined));
  return { name: `a row among 2,000 is chosen, ${view}`, value, unit: 'ms', goal: 50 };
}

/** Runs in the page. What follows a frame comes after it was painted. */
function untilDrawn(box: Element): Promise<number> {
  const start = performance.now();
  if (box instanceof HTMLElement) box.click();
  return new Promise((resolve) =>
    requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start))),
  );
}

/** What 50 photographs as a camera makes them download as tiles, in parts of a hundred. */
async function showPhotographs(page: Page, { service, accountId, address }: SignedInService) {
  const sharp = await loadSharp();
  // Fine enough to weigh as much as a real one, and coarse enough to be seen on a tile.
  const noise = { type: 'gaussian', mean: 128, sigma: 30 } as const;
  const photograph = await sharp({
    create: { width: 1_000, height: 750, channels: 3, background: 'grey', noise },
  })
    .resize(4_000)
    .jpeg({ quality: 90 })
    .toBuffer();
  const folder = makeFolder(service, { ownerId: accountId, name: 'Photographs' });
  for (let index = 0; index < PHOTOGRAPHS; index += 1) {
    // What follows the picture makes each another file.
    const bytes = Buffer.concat([photograph, Buffer.from(String(index))]);
    const path = `photograph-${index}.jpg`;
    makeArtifact(service, {
      ownerId: accountId,
      kind: 'image',
      title: path,
      metadata: { primaryFile: path },
      folderId: folder.id,
      files: [{ path, sha256: keepContent(service, bytes), size: bytes.length }],
    });
  }

  let downloaded = 0;
  page.on('requestfinished', async (request) => {
    if (request.resourceType() !== 'image') return;
    downloaded += (await request.sizes()).responseBodySize;
  });
  await page.goto(`${address}/library/mine?folder=${folder.id}&view=grid`);
  for (const tile of await page.locator('[data-select-id]').all()) {
    await tile.scrollIntoViewIfNeeded();
    await page.waitForTimeout(50);
  }
  await page.waitForLoadState('networkidle');
  const value = (100 * downloaded) / (photograph.length * PHOTOGRAPHS);
  return { name: 'photographs as tiles download of their size', value, unit: '%', goal: 2 };
}

/** What it costs that each of 50 decks, which no editor has opened, shows its first slide. */
async function showDecks(
  browser: Browser,
  page: Page,
  { service, accountId, address }: SignedInService,
): Promise<Figure[]> {
  const folder = makeFolder(service, { ownerId: accountId, name: 'Decks' });
  for (let index = 0; index < DECKS; index += 1) {
    const title = `Deck ${index}`;
    const slides = [{ kind: 'title', title }] as const;
    const { files } = await written(service, { title, language: 'en-GB', slides });
    const made = { ownerId: accountId, kind: 'dvp', title, folderId: folder.id, files };
    makeArtifact(service, made);
  }
  let requests = 0;
  page.on('request', (request) => {
    if (new URL(request.url()).pathname.endsWith('/covers')) requests += 1;
  });
  await page.goto(`${address}/library/mine?folder=${folder.id}&view=list`);
  await page
    .locator('[data-select-id]')
    .nth(DECKS - 1)
    .waitFor({ state: 'attached' });
  await page.waitForLoadState('networkidle');
  await browser.startTracing(page, { categories: ['toplevel'] });
  await page.getByRole('link', { name: 'Grid' }).click();
  await page.waitForFunction(
    () => [...document.images].filter(({ naturalWidth }) => naturalWidth === 640).length > 6,
  );
  await page.waitForLoadState('networkidle');
  const task = longestTask(await browser.stopTracing());
  return [
    {
      name: `longest task as ${DECKS} decks show their first slides`,
      value: task,
      unit: 'ms',
      goal: 50,
    },
    { name: 'requests for their covers', value: requests, unit: '', goal: 1 },
  ];
}
