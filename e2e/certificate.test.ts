import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('who answers the last question of a lesson prints a certificate of one page', async ({
  signedIn: page,
}) => {
  await page.goto('/gallery/lesson?sections=2&blocks=1&certificate=1');
  const card = page.getByRole('dialog', { name: 'Certificate of Completion' });
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page.getByRole('region', { name: /Section 2 of 2/ })).toBeVisible();
  await expect(card).toBeHidden();
  await page.getByRole('button', { name: 'Where it grows slow' }).click();
  await page.getByRole('button', { name: 'Check Answer' }).click();
  await expect(card).toContainText('100%');
  expect(await violationsOf(page)).toEqual([]);

  // The browser's dialog would stand there until somebody answers it.
  await page.evaluate(() => (window.print = () => {}));
  await card.getByRole('button', { name: 'Download PDF' }).click();
  await expect(page.locator('html')).toHaveAttribute('data-dv-printing-cert', '1');
  const pdf = await page.pdf({ preferCSSPageSize: true, printBackground: true });
  const file = await getDocument({ data: new Uint8Array(pdf) }).promise;
  expect(file.numPages).toBe(1);
  const sheet = await file.getPage(1);
  const { width, height } = sheet.getViewport({ scale: 1 });
  expect([Math.round(width), Math.round(height)]).toEqual([842, 595]);
  const words = (await sheet.getTextContent()).items.map((item) => ('str' in item ? item.str : ''));
  expect(words.join(' ')).toMatch(
    /This is to certify that.*How rivers shape the land.*School of Rivers/,
  );
  await expect(page.locator('html')).not.toHaveAttribute('data-dv-printing-cert');
});
