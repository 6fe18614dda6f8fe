import type { Browser, Page } from 'playwright';
import { bring } from '../e2e/broughtFiles.ts';
import { documentOf } from '../engines/document/samples/documentOf.ts';
import { newWorkbook } from '../engines/sheets/newWorkbook.ts';
import { median, type Figure, type Topic } from './figures.ts';
import { startSignedInService, type SignedInService } from './signedInService.ts';

const ROUNDS = 15;
const LETTERS = 'so it is said ';
const [ROWS, COLUMNS] = [1000, 12];

interface Kind {
  file: string;
  content: Uint8Array;
  /** What takes the keys. */
  field: string;
  /** One round of work. */
  work(page: Page): Promise<void>;
}

const paragraph = '<w:p><w:r><w:t>What people write in letters is like this.</w:t></w:r></w:p>';
const row = Array.from({ length: COLUMNS }, (_, column) => ({ value: column }));
const cells = newWorkbook([{ name: 'Numbers', rows: Array.from({ length: ROWS }, () => row) }]);
const type = (page: Page) => page.keyboard.type(LETTERS);

const KINDS: Record<string, Kind> = {
  'a letter in a document': {
    file: 'letter.docx',
    content: documentOf(paragraph.repeat(200)),
    field: '[data-written-text]',
    work: type,
  },
  'a cell in a workbook': {
    file: 'numbers.xlsx',
    content: cells,
    field: '[role=grid]',
    work: (page) => page.keyboard.type('1\n2\n3\n4\n'),
  },
  'a letter in a text': {
    file: 'notes.md',
    content: new TextEncoder().encode('What people write in notes is like this.\n\n'.repeat(200)),
    field: '[contenteditable=true]',
    work: type,
  },
  [`emptying ${ROWS * COLUMNS} cells`]: {
    file: 'emptied.xlsx',
    content: cells,
    field: '[role=grid]',
    async work(page) {
      for (const keys of ['Control+a', 'Delete', 'Control+z']) await page.keyboard.press(keys);
    },
  },
};

/** What it costs whoever writes that their words are kept on the device until they are stored. */
const kept: Topic = async (browser) => {
  const service = await startSignedInService(browser);
  const figures: Figure[] = [];
  for (const [name, kind] of Object.entries(KINDS)) {
    const value = await compare(browser, service, kind);
    figures.push({ name: `${name}: kept, against not kept`, value, unit: '', goal: 1.1 });
  }
  await service.stop();
  return figures;
};
export default kept;

/** In turns, so that whatever else this computer does slows both. */
async function compare(browser: Browser, service: SignedInService, kind: Kind): Promise<number> {
  const keeps = await open(browser, service, kind, true);
  const keepsNot = await open(browser, service, kind, false);
  const ratios: number[] = [];
  for (let round = 0; round <= ROUNDS; round += 1) {
    const [one, other] = [await keeps.work(), await keepsNot.work()];
    // The first one brings what writing takes.
    if (round > 0) ratios.push(one / other);
  }
  await Promise.all([keeps.close(), keepsNot.close()]);
  return median(ratios);
}

async function open(
  browser: Browser,
  { address, session }: SignedInService,
  { file, content, field, work }: Kind,
  keeps: boolean,
) {
  const context = await browser.newContext({ ...session, baseURL: address });
  // Nothing is kept in browsers without locks.
  if (!keeps)
    await context.addInitScript(() => Reflect.deleteProperty(Navigator.prototype, 'locks'));
  const page = await context.newPage();
  await page.goto(`/artifact/${await bring(page.request, file, content)}`);
  await page.locator(field).first().focus();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Performance.enable');
  const busy = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics');
    return metrics.find((metric) => metric.name === 'TaskDuration')?.value ?? 0;
  };
  return {
    /** How long the page was busy with it. */
    async work() {
      await page.bringToFront();
      const before = await busy();
      await work(page);
      await page.waitForTimeout(100);
      return (await busy()) - before;
    },
    close: () => context.close(),
  };
}
