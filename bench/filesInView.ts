import type { Browser, Page } from 'playwright';
import { makeArtifact } from '../service/artifacts/artifacts.ts';
import { makeFolder } from '../service/artifacts/folders.ts';
import { keepContent } from '../service/common/contents.ts';
import { loadSharp } from '../service/common/sharp.ts';
import { written } from '../service/decks/deckFiles.ts';
import { COMPOSITION_FILE } from '#lib/bridge/wire/deckFiles.ts';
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
    const { responseBodySize } = await request.sizes();
    downloaded += responseBodySize;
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
  const laidOut = (title: string) => {
    const bytes = Buffer.from(JSON.stringify({ visual_style: 'nature', slides: [titleOf(title)] }));
    const file = { sha256: keepContent(service, bytes), size: bytes.length };
    return [{ path: COMPOSITION_FILE, ...file }];
  };
  const stored = async (title: string) => {
    const slides = [{ kind: 'title', title }] as const;
    return (await written(service, { title, language: 'en-GB', slides })).files;
  };
  let requests = 0;
  let script = 0;
  page.on('requestfinished', async (request) => {
    if (new URL(request.url()).pathname.endsWith('/covers')) requests += 1;
    if (!/\/immutable\/.*\.js$/.test(request.url())) return;
    const { responseBodySize } = await request.sizes();
    script += Math.max(0, responseBodySize) / 1000;
  });
  const figures: Figure[] = [];
  for (const [name, filesOf, most] of [
    ['decks', stored, 15],
    ['laid out decks', laidOut, 60],
  ] as const) {
    const folder = makeFolder(service, { ownerId: accountId, name });
    for (let index = 0; index < DECKS; index += 1) {
      const title = `Deck ${index}`;
      const made = { ownerId: accountId, kind: 'dvp', title, folderId: folder.id };
      makeArtifact(service, { ...made, files: await filesOf(title) });
    }
    await page.goto(`${address}/library/mine?folder=${folder.id}&view=list`);
    await page
      .locator('[data-select-id]')
      .nth(DECKS - 1)
      .waitFor({ state: 'attached' });
    await page.waitForLoadState('networkidle');
    [requests, script] = [0, 0];
    await browser.startTracing(page, { categories: ['toplevel'] });
    await page.getByRole('link', { name: 'Grid' }).click();
    await page.waitForFunction(
      () =>
        document.querySelectorAll('[data-slide-id]').length +
          [...document.images].filter(({ naturalWidth }) => naturalWidth === 640).length >
        6,
    );
    await page.waitForLoadState('networkidle');
    const task = longestTask(await browser.stopTracing());
    const about = `${DECKS} ${name} show their first slides`;
    figures.push(
      { name: `longest task as ${about}`, value: task, unit: 'ms', goal: 50 },
      { name: `requests for covers as ${about}`, value: requests, unit: '', goal: 1 },
      { name: `script that comes as ${about}`, value: script, unit: 'kB', goal: most },
    );
  }
  return figures;
}

/** A first slide as agents lay them out. */
const titleOf = (content: string) => ({
  background: { variant: 'solid', color: { token: 'primary' } },
  objects: [
    { type: 'shape', x: 0, y: 900, w: 1920, h: 180, props: { fill: { token: 'accent' } } },
    { type: 'icon', x: 160, y: 160, w: 160, h: 160, props: { icon: 'leaf', glyph: LEAF } },
    ...[120, 48, 32].map((fontSize, at) => ({
      type: 'text',
      x: 160,
      y: 360 + 160 * at,
      w: 1600,
      h: 140,
      props: { content, fontSize, color: '#fff' },
    })),
  ],
});
const LEAF = { body: '<path d="M4 20c0-9 7-16 16-16 0 9-7 16-16 16z"/>', width: 24, height: 24 };
