import { expect, type APIRequestContext, type Page } from '@playwright/test';
import { CrdtEditor } from '../engines/document/crdtEditor.ts';
import { documentOf } from '../engines/document/samples/documentOf.ts';
import { newWorkbook } from '../engines/sheets/newWorkbook.ts';
import { readWorkbookAndProperties } from '../engines/sheets/readWorkbook.ts';
import { bring, make } from './broughtFiles.ts';
import { canvas, textOf, write as writeOnSlide } from './editedDeck.ts';

/** Something that people write in, for journeys that do the same with several kinds. Two write in it beside each other. */
export interface WrittenKind {
  make(request: APIRequestContext): Promise<string>;
  open(page: Page, id: string): Promise<void>;
  /** A word of its own, behind what this person has written. */
  write(page: Page, word: string, who: 0 | 1): Promise<void>;
  /** All that is stored; of a deck, what the page shows. */
  read(page: Page, id: string): Promise<string>;
}

export async function stored({ request }: Page, id: string): Promise<Uint8Array> {
  const address = `/v1/library-artifacts/${id}`;
  const { files } = await (await request.get(`${address}/manifest`)).json();
  const answer = await request.get(`${address}/asset/${encodeURI(files[0].relPath)}`);
  return new Uint8Array(await answer.body());
}

const goTo = (page: Page, id: string) => page.goto(`/artifact/${id}`);

const lines = ['<p>Ada:</p>', '<p>Bo:</p>'] as const;
const paragraphs = ['Ada:', 'Between', 'Bo:'];

export const WRITTEN_KINDS = {
  document: {
    make: (request) =>
      bring(
        request,
        'letter.docx',
        documentOf(paragraphs.map((text) => `<w:p><w:r><w:t>${text}</w:t></w:r></w:p>`).join('')),
      ),
    async open(page, id) {
      await goTo(page, id);
      await expect(page.locator('[data-sheet="0"]')).toContainText('Bo:');
    },
    async write(page, word, who) {
      await page.getByRole('textbox', { name: 'Text of the document' }).focus();
      await page.keyboard.press(who === 0 ? 'Control+Home' : 'Control+End');
      await page.keyboard.press('End');
      await page.keyboard.type(` ${word}`);
    },
    async read(page, id) {
      const letter = CrdtEditor.fromDocx(await stored(page, id));
      const all = Array.from({ length: letter.blockCount() }, (_, at) => letter.paragraphText(at));
      return all.join('\n');
    },
  },
  workbook: {
    make: (request) =>
      bring(request, 'trip.xlsx', newWorkbook([{ name: 'Trip', rows: [[{ value: 'Trip' }]] }])),
    async open(page, id) {
      await goTo(page, id);
      await page.getByRole('grid').waitFor();
    },
    async write(page, word, who) {
      const cell = page.getByRole('textbox', { name: 'Cell', exact: true });
      const ref = `${who === 0 ? 'B' : 'D'}${Number(/\d+/.exec(word)) + 1}`;
      await cell.fill(ref);
      await cell.press('Enter');
      await expect(cell).toHaveValue(ref);
      await page.keyboard.type(`${word}\n`);
    },
    async read(page, id) {
      const [sheet] = readWorkbookAndProperties(await stored(page, id)).sheets;
      return Array.from(sheet?.cells.values() ?? [], ({ value }) => value).join('\n');
    },
  },
  deck: {
    make: (request) => make(request, '', { kind: 'dvp', title: 'Bees' }),
    async open(page, id) {
      await goTo(page, id);
      await canvas(page).waitFor();
    },
    write: (page, word) => writeOnSlide(page, ` ${word}`),
    read: async (page) => (await textOf(page).textContent()) ?? '',
  },
  'web page': {
    make: (request) =>
      bring(request, 'index.html', new TextEncoder().encode(`<h1>Shop</h1>\n${lines.join('\n')}`)),
    async open(page, id) {
      await goTo(page, id);
      await expect(page.locator('[data-page-code]')).toBeAttached();
      const files = page.getByRole('navigation', { name: 'Files of the page' });
      await page.getByRole('button', { name: 'View the code' }).click();
      await files.getByRole('button', { name: 'index.html' }).click();
      await expect(codeOf(page)).toBeVisible();
    },
    async write(page, word, who) {
      const line = codeOf(page).locator('.cm-line').filter({ hasText: lines[who] });
      await line.click();
      await page.keyboard.press('End');
      await page.keyboard.type(` ${word}`);
    },
    read: async (page, id) => new TextDecoder().decode(await stored(page, id)),
  },
} as const satisfies Record<string, WrittenKind>;

const codeOf = (page: Page) => page.getByRole('textbox', { name: 'index.html' });
