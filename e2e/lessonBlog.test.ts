import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { enter, newAddress } from './signIn.ts';
import { violationsOf } from './violations.ts';

const text = (page: Page) => page.getByRole('textbox', { name: 'Text of the lesson' });

const PICTURE =
  '<svg xmlns="http://www.w3.org/2000/svg" width="300" height="200"><rect width="300" height="200" fill="#e8b04a"/></svg>';

const FACTS =
  'Karl von Frisch explained how bees dance to each other. The queen lays up to 2000 eggs on a summer day. ' +
  'Workers collect nectar from thousands of flowers each week. The drones leave the hive in May and never come back. ';

test('a lesson gets questions from the assistant and a picture, is handed out, and becomes a post that everybody reads', async ({
  browser,
}) => {
  // Its first account writes the blog.
  const service = await startOwnService();
  const baseURL = service.address;
  const page = await (await browser.newContext({ baseURL, locale: 'en' })).newPage();
  await enter(page, newAddress('ada'));
  await page.goto('/library');
  await page.getByRole('button', { name: 'Add' }).click();
  await page.getByRole('menuitem', { name: 'Lesson' }).click();
  await page.getByRole('button', { name: /Blank page/ }).click();
  await expect(text(page)).toBeEditable();
  await page.keyboard.type('Bees that dance');
  await expect(page).toHaveTitle(/^Bees/);
  await text(page).locator('p').click();
  // The caret follows the click by some milliseconds.
  await expect
    .poll(() => page.evaluate(() => document.getSelection()?.anchorNode?.nodeName))
    .toBe('P');
  await page.keyboard.insertText(FACTS);
  await expect(text(page)).toContainText('never come back');

  await page.getByRole('button', { name: 'Assistant' }).click();
  await page.getByRole('textbox', { name: 'Ask the assistant' }).fill('Write questions on this');
  await page.keyboard.press('Enter');
  await expect(page.getByText('The questions stand at the end')).toBeVisible({ timeout: 40_000 });
  await expect(text(page).locator('[data-atom]')).toHaveCount(3);
  await expect(page.getByRole('link', { name: 'Open the conversation' })).toBeVisible();

  await text(page).locator('p').first().click();
  await page.getByRole('button', { name: 'Insert a block' }).click();
  await page.getByRole('combobox', { name: 'Find a block' }).fill('picture');
  await page.keyboard.press('Enter');
  const choosing = page.waitForEvent('filechooser');
  await page
    .getByRole('button', { name: /^Choose a picture/ })
    .last()
    .click();
  const file = { name: 'hive.svg', mimeType: 'image/svg+xml', buffer: Buffer.from(PICTURE) };
  await (await choosing).setFiles(file);
  await expect(text(page).locator('[data-atom=image] img')).toBeVisible();

  await page.getByRole('button', { name: /^More/ }).click();
  await page.getByRole('menuitemcheckbox', { name: 'Links' }).click();
  await page.getByRole('button', { name: 'Create a link' }).click();
  const link = page.getByRole('textbox', { name: 'Public link' });
  await expect(link).toHaveValue(/\/s\//);
  expect(await violationsOf(page)).toEqual([]);

  const reader = await (await browser.newContext({ locale: 'en' })).newPage();
  await reader.goto(await link.inputValue());
  await expect(reader.getByText('Karl von Frisch')).toBeVisible();

  await page.getByRole('button', { name: 'File' }).click();
  await page.getByRole('menuitem', { name: 'Publish on the blog…' }).click();
  const form = page.getByRole('dialog');
  await expect(form.getByRole('textbox', { name: 'Address' })).toHaveValue('bees-that-dance');
  await form.getByRole('textbox', { name: 'Keywords' }).fill('Bees, dance');
  expect(await violationsOf(page)).toEqual([]);
  await form.getByRole('button', { name: 'Publish' }).click();
  await expect(form.getByText(/The blog can’t show: Question with choices/)).toBeVisible();
  const address = await form.getByRole('link', { name: 'Read the post' }).getAttribute('href');

  await reader.goto(String(address));
  await expect(reader.getByRole('heading', { name: 'Bees that dance' })).toBeVisible();
  const picture = reader.locator('img');
  await expect
    .poll(() => picture.evaluate((img) => 'naturalWidth' in img && img.naturalWidth))
    .toBe(300);
  const shown = String(await picture.getAttribute('src'));
  expect(
    (await reader.request.get(baseURL + shown.replace(/media.*$/, 'flow.json'))).status(),
  ).toBe(404);
  expect(await violationsOf(reader)).toEqual([]);
  await service.stop();
});
