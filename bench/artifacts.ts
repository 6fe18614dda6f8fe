import type { Browser, Page } from 'playwright';
import { storeThread } from '../e2e/storedThread.ts';
import { makeArtifact, writeArtifactFiles } from '../service/artifacts/artifacts.ts';
import { keepContent } from '../service/common/contents.ts';
import { downloadedBy } from './downloads.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const FEW = 10;
const MANY = 10_000;
const RUNS = 15;
const OPENED = 50;

/** What it costs to look at what was made. */
const artifacts: Topic = async (browser) => {
  const service = await startSignedInService(browser);
  const figures = [
    ...(await openBeside(browser, service)),
    await openAfterSaves(service),
    await openMany(browser, service),
  ];
  await service.stop();
  return figures;
};
export default artifacts;

/** A text that was saved so many times. */
function storeText(
  { service, accountId }: SignedInService,
  saves: number,
  originThreadId: string | null = null,
): string {
  const fileOf = (text: string) => {
    const bytes = Buffer.from(text);
    return { path: 'plan.md', sha256: keepContent(service, bytes), size: bytes.length };
  };
  const author = { kind: 'person', id: accountId } as const;
  return service.database.transaction(() => {
    const { id } = makeArtifact(service, {
      ownerId: accountId,
      kind: 'document',
      title: 'Plan',
      metadata: { primaryFile: 'plan.md' },
      originThreadId,
    });
    for (let save = 0; save < saves; save += 1) {
      writeArtifactFiles(service, id, [fileOf(`# Plan\n\nSave ${save % 100}`)], author);
    }
    return id;
  });
}

async function openBeside(browser: Browser, service: SignedInService): Promise<Figure[]> {
  const threadId = storeThread(service.service, service.accountId, 60);
  const id = storeText(service, 1, threadId);
  const context = await browser.newContext({
    ...service.session,
    viewport: { width: 1440, height: 900 },
  });
  const page = await context.newPage();
  await page.goto(`${service.address}/thread/${threadId}`);
  const line = page.getByText('Question 57: what comes next?');
  await line.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  await page.waitForTimeout(500);
  await page.evaluate(() => {
    const place = document.body;
    new PerformanceObserver((list) => {
      const longest = Math.max(...list.getEntries().map(({ duration }) => duration));
      place.dataset['longest'] = String(Math.max(Number(place.dataset['longest'] ?? 0), longest));
    }).observe({ type: 'longtask' });
  });
  const before = (await line.boundingBox())?.y ?? 0;
  const kilobytes = await downloadedBy(page, () => openPanel(page, threadId, id));
  const moved = Math.abs(((await line.boundingBox())?.y ?? 0) - before);
  const longest = await page.evaluate(() => Number(document.body.dataset['longest'] ?? 0));
  await context.close();
  return [
    { name: 'the first panel downloads', value: kilobytes, unit: 'kB', goal: 60 },
    { name: 'a line that is read moves when it opens', value: moved, unit: 'px', goal: 1 },
    { name: 'the longest task while it opens', value: longest, unit: 'ms', goal: 50 },
  ];
}

/** As a link in the conversation does. */
async function openPanel(page: Page, threadId: string, id: string): Promise<void> {
  await page.evaluate((href) => {
    const link = document.createElement('a');
    link.href = href;
    document.querySelector('main')?.append(link);
    link.click();
    link.remove();
  }, `/thread/${threadId}/artifact/${id}`);
  await page.locator(`[data-artifact="${id}"] [data-sheet]`).waitFor();
}

async function openAfterSaves(service: SignedInService): Promise<Figure> {
  const [few, many] = [FEW, MANY].map((saves) => storeText(service, saves));
  const cookies = service.session.storageState;
  const cookie =
    typeof cookies === 'object'
      ? (cookies.cookies ?? []).map(({ name, value }) => `${name}=${value}`).join('; ')
      : '';
  const timeOf = async (id = '') => {
    const address = `${service.address}/v1/library-artifacts/${id}`;
    const start = performance.now();
    for (const part of ['', '/versions', '/manifest', '/asset/plan.md']) {
      await (await fetch(address + part, { headers: { cookie } })).arrayBuffer();
    }
    return performance.now() - start;
  };
  const ratios: number[] = [];
  for (let run = 0; run < RUNS; run += 1) ratios.push((await timeOf(many)) / (await timeOf(few)));
  const value = 100 * (median(ratios) - 1);
  return { name: `${MANY} saves in place of ${FEW} cost`, value, unit: '%', goal: 20 };
}

async function openMany(browser: Browser, service: SignedInService): Promise<Figure> {
  const threadId = storeThread(service.service, service.accountId, 1);
  const ids = Array.from({ length: OPENED }, () => storeText(service, 1, threadId));
  const context = await browser.newContext({
    ...service.session,
    viewport: { width: 1440, height: 900 },
  });
  const page = await context.newPage();
  await page.goto(`${service.address}/thread/${threadId}`);
  const devtools = await context.newCDPSession(page);
  const held = async () => {
    await devtools.send('HeapProfiler.collectGarbage');
    return (await devtools.send('Runtime.getHeapUsage')).usedSize;
  };
  const open = async (id: string) => {
    await openPanel(page, threadId, id);
    await page.getByRole('button', { name: 'Close the panel' }).click();
    await page.locator('[data-artifact]').waitFor({ state: 'detached' });
  };
  await open(ids[0] ?? '');
  const before = await held();
  for (const id of ids) await open(id);
  const value = ((await held()) - before) / 1_000_000;
  await context.close();
  return { name: `${OPENED} artefacts opened and closed hold`, value, unit: 'MB', goal: 20 };
}
