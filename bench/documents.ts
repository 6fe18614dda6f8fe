import { execFileSync } from 'node:child_process';
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser } from 'playwright';
import { bring } from '../e2e/broughtFiles.ts';
import { storeAnswer } from '../e2e/storedFiles.ts';
import { storeThread } from '../e2e/storedThread.ts';
import { CrdtEditor } from '../engines/document/crdtEditor.ts';
import { HeaderFooterPainter } from '../engines/document/pages/headerFooterPainter.ts';
import { PageRenderer } from '../engines/document/pages/pageRenderer.ts';
import { documentOf } from '../engines/document/samples/documentOf.ts';
import { UnreadableFile } from '../engines/office/unreadableFile.ts';
import { Paginator } from '../engines/text/paginator.ts';
import { engineWith } from '../engines/text/samples/enginesInTests.ts';
import { downloadedBy } from './downloads.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { publicFiles } from './office/publicFiles.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const SHORT = 3;
const LONG = 300;
const RUNS = 5;

/** Documents as pages: where they end, and how soon one can read. */
const documents: Topic = async (browser) => {
  const service = await startSignedInService(browser);
  const figures = [againstLibreOffice(), ...(await openInBrowser(browser, service))];
  await service.stop();
  return figures;
};
export default documents;

/** Of public files with several pages, those whose number is more than a tenth away from that of LibreOffice. */
function againstLibreOffice(): Figure {
  const folder = mkdtempSync(join(tmpdir(), 'dovrane-pages-'));
  try {
    const files = publicFiles().filter(({ name }) => name.endsWith('.docx'));
    for (const [order, { bytes }] of files.entries()) {
      writeFileSync(join(folder, `${order}.docx`), bytes);
    }
    const run = (program: string, ...options: string[]) =>
      execFileSync(program, options, { cwd: folder, stdio: 'pipe' }).toString();
    const names = files.map((_, order) => `${order}.docx`);
    run('soffice', '--headless', '--convert-to', 'pdf', ...names);
    const pairs = readdirSync(folder)
      .filter((name) => name.endsWith('.pdf'))
      .flatMap((name) => {
        const theirs = Number(/Pages:\s+(\d+)/.exec(run('pdfinfo', name))?.[1]);
        const ours = theirs > 1 && countPages(files[Number.parseInt(name, 10)]?.bytes);
        return ours ? [{ theirs, ours }] : [];
      });
    const far = pairs.filter(({ theirs, ours }) => Math.abs(theirs - ours) > theirs / 10);
    const value = (100 * far.length) / pairs.length;
    const name = `of ${pairs.length} documents, have other numbers of pages`;
    return { name, value, unit: '%', goal: 50 };
  } finally {
    rmSync(folder, { recursive: true });
  }
}

function countPages(bytes: Uint8Array | undefined): number | undefined {
  if (!bytes) return undefined;
  try {
    const document = CrdtEditor.fromDocx(bytes);
    const engine = engineWith(...JSON.parse(document.usedFonts()));
    const pages = PageRenderer.fromDocument(document, engine, new Paginator(Infinity));
    const sections = JSON.parse(document.sectionsJson());
    new HeaderFooterPainter(pages.press).reserveRoom(sections);
    pages.setSections(JSON.stringify(sections));
    pages.relayout();
    return pages.pageCount();
  } catch (error) {
    if (error instanceof UnreadableFile) return undefined;
    throw error;
  }
}

async function openInBrowser(
  browser: Browser,
  { address, service, accountId, session }: SignedInService,
): Promise<Figure[]> {
  const threadId = storeThread(service, accountId, 1);
  storeAnswer(service, accountId, threadId, {
    question: 'Where is it?',
    answer: 'In `short.docx` or `long.docx`.',
    wrote: { 'short.docx': textOf(SHORT), 'long.docx': textOf(LONG) },
  });
  const thread = `${address}/thread/${threadId}`;
  const times = new Map<string, number[]>();
  const tasks: number[] = [];
  let downloaded = 0;
  for (let run = 0; run < RUNS; run += 1) {
    for (const name of ['short.docx', 'long.docx']) {
      const context = await browser.newContext(session);
      const page = await context.newPage();
      await page.goto(thread);
      await page.getByRole('button', { name }).first().waitFor();
      const open = () => page.evaluate(untilShown, name);
      let shown = { ms: 0, longest: 0 };
      downloaded = await downloadedBy(page, async () => (shown = await open()));
      times.set(name, [...(times.get(name) ?? []), shown.ms]);
      if (name === 'long.docx') tasks.push(shown.longest);
      await context.close();
    }
  }
  const printed = await timeToPrint(browser, address, session);
  const [short = 1, long = 0] = [...times.values()].map(median);
  return [
    {
      name: `the first of ${LONG} pages, against ${SHORT}`,
      value: long / short,
      unit: 'x',
      goal: 3,
    },
    { name: 'the longest task until all stand', value: median(tasks), unit: 'ms', goal: 100 },
    { name: `a page of ${LONG} is printed`, value: printed, unit: 'ms', goal: 100 },
    { name: 'the first document downloads', value: downloaded, unit: 'kB', goal: 600 },
  ];
}

/** Milliseconds for each page of a long document. */
async function timeToPrint(
  browser: Browser,
  baseURL: string,
  session: SignedInService['session'],
): Promise<number> {
  const context = await browser.newContext({ ...session, baseURL });
  const page = await context.newPage();
  const id = await bring(page.request, 'long.docx', textOf(LONG));
  await page.goto(`/artifact/${id}`);
  await page.locator(`[data-sheet="${LONG / 2}"]`).waitFor({ state: 'attached' });
  await page.waitForTimeout(2000);
  const pages = await page.locator('[data-sheet]').count();
  const begun = performance.now();
  await page.pdf({ preferCSSPageSize: true });
  const ms = (performance.now() - begun) / pages;
  await context.close();
  return ms;
}

/** Pages of usual text: some thirty paragraphs on each. */
function textOf(pages: number): Uint8Array {
  const words = 'What people write in letters and reports is mostly like this. '.repeat(3);
  const paragraph = `<w:p><w:r><w:t>${words}</w:t></w:r></w:p>`;
  return documentOf(paragraph.repeat(pages * 20));
}

/** Runs in the page: opens a file of the conversation, and waits for its first page, then for all. */
async function untilShown(name: string): Promise<{ ms: number; longest: number }> {
  let longest = 0;
  new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries()) longest = Math.max(longest, duration);
  }).observe({ type: 'longtask' });
  const begun = performance.now();
  const named = [...document.querySelectorAll('button')].find(({ textContent }) =>
    textContent.includes(name),
  );
  if (!named) throw new Error('The answer names no such file');
  named.click();
  const until = (is: () => boolean) =>
    new Promise<void>((resolve) => {
      const look = () => (is() ? resolve() : setTimeout(look, 10));
      look();
    });
  const sheets = () => document.querySelectorAll('[data-sheet]').length;
  await until(
    () => (document.querySelector<HTMLCanvasElement>('[data-sheet] canvas')?.width ?? 0) > 300,
  );
  const ms = performance.now() - begun;
  let last = -1;
  while (sheets() !== last) {
    last = sheets();
    await new Promise((resolve) => setTimeout(resolve, 1500));
  }
  return { ms, longest };
}
