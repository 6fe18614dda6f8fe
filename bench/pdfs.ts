import type { Browser } from 'playwright';
import { storeThread } from '../e2e/storedThread.ts';
import { writeFile } from '../service/threads/threadFiles.ts';
import { downloadedBy } from './downloads.ts';
import { median, type Topic } from './figures.ts';
import { publicPdfs } from './office/publicFiles.ts';
import { startSignedInService } from './signedInService.ts';

const FEW = 10;
const MANY = 1_000;
const RUNS = 5;
const PATIENCE_MS = 5_000;

/** Whether PDFs show their first page, and how soon. */
const pdfs: Topic = async (browser) => {
  const { address, service, accountId, session, stop } = await startSignedInService(browser);
  const threadId = storeThread(service, accountId, 1);
  const store = (name: string, bytes: Uint8Array) =>
    void writeFile(service, { accountId, threadId }, name, bytes);
  const files = publicPdfs();
  for (const [order, { bytes }] of files.entries()) store(`${order}.pdf`, bytes);
  for (const pages of [FEW, MANY]) store(`pages${pages}.pdf`, await printed(browser, pages));

  const context = await browser.newContext(session);
  const page = await context.newPage();
  const open = async (name: string) => {
    await page.goto(`${address}/thread/${threadId}/file/${name}`);
    const begun = performance.now();
    const drawn = page.locator('.pdf-page canvas').first();
    const isShown = await drawn.waitFor({ timeout: PATIENCE_MS }).then(
      () => true,
      () => false,
    );
    return isShown ? performance.now() - begun : undefined;
  };
  const downloaded = await downloadedBy(page, () => open(`pages${FEW}.pdf`));
  let missed = 0;
  for (const order of files.keys()) if ((await open(`${order}.pdf`)) === undefined) missed += 1;
  const ratios: number[] = [];
  for (let run = 0; run < RUNS; run += 1) {
    const [few, many] = [await open(`pages${FEW}.pdf`), await open(`pages${MANY}.pdf`)];
    ratios.push((many ?? Infinity) / (few ?? 1));
  }
  await context.close();
  await stop();
  return [
    { name: `of ${files.length} public PDFs, show no page`, value: missed, unit: '', goal: 18 },
    {
      name: `the first of ${MANY} pages, against ${FEW}`,
      value: median(ratios),
      unit: 'x',
      goal: 2.5,
    },
    { name: 'the first PDF, and its page, download', value: downloaded, unit: 'kB' },
  ];
};
export default pdfs;

async function printed(browser: Browser, pages: number): Promise<Uint8Array> {
  const page = await browser.newPage();
  const sheet = '<p style="break-after: page">Some words on a page.</p>';
  await page.setContent(sheet.repeat(pages));
  const bytes = await page.pdf();
  await page.close();
  return bytes;
}
