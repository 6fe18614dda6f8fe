import type { Page } from '@playwright/test';
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { documentOf } from '../engines/document/samples/documentOf.ts';
import { startTestService } from '../service/testService.ts';
import { bring } from './broughtFiles.ts';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';
import { storeThread } from './storedThread.ts';

const TURNS = 60;

/** How many sheets the browser fills. */
async function sheetsOf(page: Page): Promise<number> {
  const pdf = await page.pdf({ format: 'A4' });
  return pdf.toString('latin1').match(/\/Type\s*\/Page\b/g)?.length ?? 0;
}

/** What can be found on each page. */
async function textsIn(pdf: Uint8Array): Promise<string[]> {
  const file = await getDocument({ data: new Uint8Array(pdf) }).promise;
  const texts: string[] = [];
  for (let page = 1; page <= file.numPages; page += 1) {
    const { items } = await (await file.getPage(page)).getTextContent();
    const words = items.map((item) => ('str' in item ? item.str + (item.hasEOL ? ' ' : '') : ''));
    texts.push(words.join('').replace(/\s+/g, ' ').trim());
  }
  return texts;
}

test('a whole conversation is printed, and only that, whatever the theme', async ({ page }) => {
  const { address, service, stop } = await startTestService();
  const { id } = service.accounts.signIn('ada@example.org', 'en').account;
  const threadId = storeThread(service, id, TURNS);
  await page.emulateMedia({ colorScheme: 'dark' });
  await page.goto(`${address}/native/sign-in`);
  await signIn(page, 'ada@example.org');
  await page.goto(`${address}/thread/${threadId}`);
  await expect(page.getByText(`Answer ${TURNS}.`)).toBeVisible();

  // In place of the browser's dialog: what stands on the page while it is open.
  const printed = page.evaluate(
    () =>
      new Promise<string[]>((resolve) => {
        window.print = () => {
          window.dispatchEvent(new Event('beforeprint'));
          const questions = document.getElementsByClassName('dv-msg-moi');
          resolve(Array.from(questions, ({ textContent }) => textContent.trim()));
          window.dispatchEvent(new Event('afterprint'));
        };
      }),
  );
  await page.keyboard.press('Control+p');
  const stored = Array.from({ length: TURNS }, (_, at) => `Question ${at + 1}: what comes next?`);
  expect(await printed).toEqual(stored);
  expect(await sheetsOf(page)).toBeGreaterThan(TURNS / 6);

  await page.emulateMedia({ media: 'print', colorScheme: 'dark' });
  await expect(page.getByText(`Answer ${TURNS}.`)).toBeVisible();
  await expect(page.getByRole('navigation')).toHaveCount(0);
  await expect(page.getByRole('textbox')).toHaveCount(0);
  await expect(page.locator('html')).toHaveCSS('color-scheme', 'light');
  await stop();
});

test('a report is printed as text, each page with its own', async ({ signedIn: page }) => {
  const paragraph = (text: string, look = '') =>
    `<w:p><w:pPr><w:jc w:val="both"/></w:pPr><w:r><w:rPr>${look}</w:rPr><w:t>${text}</w:t></w:r></w:p>`;
  const rows = Array.from({ length: 120 }, (_, row) => {
    return `<w:tr><w:tc>${paragraph(`Row ${row + 1}.`)}</w:tc></w:tr>`;
  });
  const table = `<w:tbl><w:tblGrid><w:gridCol w:w="9000"/></w:tblGrid>${rows.join('')}</w:tbl>`;
  const words = 'An efficient office files what it finds. '.repeat(9).trim();
  const report = documentOf(
    paragraph('Solar energy', '<w:b/>') + paragraph(words) + table + paragraph('The end'),
  );
  const id = await bring(page.request, 'report.docx', report);
  await page.goto(`/artifact/${id}`);
  // There as soon as all pages stand.
  await page.getByRole('textbox', { name: 'Text of the document' }).waitFor();

  const texts = await textsIn(await page.pdf({ preferCSSPageSize: true }));
  expect(texts).toHaveLength(4);
  expect(texts[0]).toBe(`Solar energy ${words}`);
  const found = Array.from(texts.join(' ').matchAll(/Row (\d+)\./g), ([, row]) => Number(row));
  expect(found).toEqual(rows.map((_, row) => row + 1));
  expect(texts.at(-1)).toMatch(/Row 120\. The end$/);

  // Paper is as wide as before, however narrow the screen is.
  await page.setViewportSize({ width: 360, height: 800 });
  await page.locator('[data-sheet] canvas').first().waitFor();
  expect(await textsIn(await page.pdf({ preferCSSPageSize: true }))).toEqual(texts);
});

test('a legal document is printed to its end', async ({ page }) => {
  await page.goto('/legal/privacy');
  await expect(page.getByRole('heading', { name: 'Privacy' })).toBeVisible();
  expect(await sheetsOf(page)).toBeGreaterThan(2);
});
