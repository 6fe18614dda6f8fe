import { documentOf } from '../engines/document/samples/documentOf.ts';
import { CrdtEditor } from '../engines/document/crdtEditor.ts';
import { bring } from './broughtFiles.ts';
import { expect, test } from './journey.ts';
import { stored } from './writtenKinds.ts';

test.use({ viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true });

test('a report of four pages is read and corrected on a phone', async ({ signedIn: page }) => {
  const words = 'The tide comes in twice a day, and with it the boats. '.repeat(12);
  const p = (text: string) => `<w:p><w:r><w:t xml:space="preserve">${text}</w:t></w:r></w:p>`;
  const body = p('Tides') + p(words).repeat(23) + p('The end.');
  const id = await bring(page.request, 'report.docx', documentOf(body));
  await page.goto(`/artifact/${id}`);

  const pages = page.getByRole('region', { name: 'Pages of the document' });
  const field = page.getByRole('textbox', { name: 'Text of the document' });
  await expect(pages.locator('[data-paper]')).toHaveText(['2', '3', '4']);
  // Letters are as large as they are written, and nothing is wider than the screen.
  const sheet = pages.locator('[data-sheet]').first();
  expect((await sheet.boundingBox())?.width).toBe(360);
  expect(await pages.evaluate(({ scrollWidth }) => scrollWidth)).toBe(360);

  await field.waitFor({ state: 'attached' });
  const { x = 0, y = 0 } = (await sheet.boundingBox()) ?? {};
  await page.touchscreen.tap(x + 300, y + 10);
  await page.keyboard.type(' of the bay');
  await expect(pages).toContainText('Tides of the bay');
  await pages.evaluate((element) => element.scrollTo(0, element.scrollHeight));
  const end = (await pages.locator('[data-sheet]').last().boundingBox()) ?? { y: 0, height: 0 };
  await page.touchscreen.tap(300, end.y + end.height - 10);
  await page.keyboard.press('Backspace');
  await page.keyboard.type(', for now');

  // The sheets show the same place, and the file knows nothing of the screen.
  await page.getByRole('button', { name: 'Show the sheets' }).click();
  await expect(pages.locator('[data-sheet]')).toHaveCount(4);
  await expect(pages.locator('[data-sheet]').last()).toBeInViewport();
  await expect(async () => {
    const file = CrdtEditor.fromDocx(await stored(page, id));
    expect(file.paragraphText(0)).toBe('Tides of the bay');
    expect(file.paragraphText(file.blockCount() - 1)).toBe('The end, for now');
  }).toPass();
});
