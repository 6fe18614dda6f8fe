import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';

async function search(page: Page, words: string): Promise<void> {
  await page.keyboard.press('Control+k');
  await page.getByRole('combobox', { name: 'Search everything' }).fill(words);
  await page.keyboard.press('Enter');
}

test('the palette finds a conversation by what was said in it, opens it and renames it', async ({
  atHome: page,
}) => {
  await search(page, 'cappuccino');
  await expect(page.getByRole('heading', { name: 'Ordering in a café' })).toBeVisible();

  await search(page, 'rename');
  await page.getByRole('textbox', { name: 'Title' }).fill('A coffee, please');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'A coffee, please' })).toBeVisible();

  await search(page, 'sign out');
  await expect(page.getByRole('dialog', { name: 'Sign out?' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await search(page, 'sign out');
  await page.getByRole('button', { name: 'Sign out' }).click();
  await expect(page).toHaveURL('/login');
});

test('the palette finds single settings and the legal documents, by words in any order', async ({
  atHome: page,
}) => {
  await search(page, 'hours quiet');
  await expect(page).toHaveURL('/settings/notifications');
  await search(page, 'café ordering');
  await expect(page.getByRole('heading', { name: 'Ordering in a café' })).toBeVisible();
  await search(page, 'terms');
  await expect(page.getByRole('heading', { name: 'Terms of use' })).toBeVisible();
});

test('what is typed while the palette is still fetched stands in its field', async ({
  atHome: page,
}) => {
  const isThere = Promise.withResolvers<void>();
  await page.route('**/*.js', async (route) => {
    await isThere.promise;
    await route.continue();
  });
  const message = page.getByRole('textbox');
  await message.focus();
  await page.keyboard.press('Control+k');
  await page.keyboard.type('termz');
  await page.keyboard.press('Backspace');
  const field = page.getByRole('combobox', { name: 'Search everything' });
  await expect(field).toHaveCount(0);
  isThere.resolve();
  await expect(field).toBeFocused();
  await page.keyboard.type('s');
  await expect(field).toHaveValue('terms');
  await expect(page.getByRole('option', { name: 'Terms of use' })).toBeVisible();

  await page.keyboard.press('Escape');
  await expect(message).toBeFocused();
  await expect(message).toHaveText('');
  await page.keyboard.press('Control+k');
  await expect(field).toHaveValue('');
});

test('a finger opens the palette from the menu, and goes on from there', async ({
  atHome: page,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await page.getByRole('button', { name: 'Open or close the menu' }).click();
  await page.getByRole('button', { name: 'Search everything' }).click();
  await page.getByRole('combobox', { name: 'Search everything' }).fill('cappuccino');
  await page.getByRole('option', { name: 'Ordering in a café' }).click();
  await expect(page.getByRole('banner')).toContainText('Ordering in a café');
  await expect(page.locator('#main-content')).toBeFocused();
});

test('a conversation of the sidebar has its menu at the pointer', async ({ atHome: page }) => {
  const thread = page.getByRole('link', { name: 'Essere or stare?' }).first();
  await thread.click({ button: 'right' });
  const menu = page.getByRole('menu', { name: 'Actions for “Essere or stare?”' });
  await expect(menu.getByRole('menuitem')).toHaveText(['Rename', 'Delete']);
  await page.keyboard.press('Escape');
  await expect(menu).toBeHidden();
  await expect(thread).toBeFocused();

  await thread.click({ button: 'right' });
  await expect(menu).toBeVisible();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByRole('link', { name: 'Essere or stare?' })).toHaveCount(0);
});
