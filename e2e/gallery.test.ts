import type { Locator } from '@playwright/test';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a list is searched, filtered, sorted and paged through its address', async ({ page }) => {
  const rows = page.getByRole('row');
  await page.goto('/gallery?area=list');
  await page.getByRole('button', { name: 'Show more' }).click();
  await expect(rows).toHaveCount(1 + 50);
  await page.getByRole('searchbox').fill('bread');
  await expect(rows).toHaveCount(1 + 25);
  await page.getByRole('navigation', { name: 'Kind' }).getByText('Slides').click();
  await page.getByRole('columnheader', { name: 'Name' }).getByRole('link').click();
  await expect(rows).toHaveCount(1 + 6);
  await expect(rows.nth(1)).toContainText('Flour and water, slides');

  const copied = await page.context().newPage();
  await copied.goto(page.url());
  await expect(copied.getByRole('searchbox')).toHaveValue('bread');
  await expect(copied.getByRole('row')).toHaveCount(1 + 6);
  await expect(copied.getByRole('row').nth(1)).toContainText('Flour and water, slides');

  for (const count of [6, 25, 50]) {
    await page.goBack();
    await expect(rows).toHaveCount(1 + count);
  }
  await expect(page.getByRole('searchbox')).toHaveValue('');
  await page.goForward();
  await expect(page.getByRole('searchbox')).toHaveValue('bread');
});

test('list, form and dialog can be used by keyboard alone', async ({ page }) => {
  const { keyboard } = page;
  await page.goto('/gallery');
  await tabTo(page.getByRole('link', { name: 'A list' }));
  await keyboard.press('Enter');

  await tabTo(page.getByRole('searchbox'));
  await keyboard.type('sourdough');
  const menu = page.getByRole('button', { name: 'More about Sourdough, slides' });
  await expect(page.getByRole('row')).toHaveCount(5);
  await tabTo(menu);
  await keyboard.press('Enter');
  await expect(page.getByRole('menuitem').first()).toBeFocused();
  await keyboard.press('Enter');
  await expect(page.getByRole('textbox', { name: 'Name' })).toBeFocused();
  await keyboard.type('Sourdough, film');
  await keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'More about Sourdough, film' })).toBeFocused();

  await keyboard.press('Control+k');
  await keyboard.type('general');
  await keyboard.press('Enter');
  const name = page.getByRole('textbox', { name: 'Name' });
  await tabTo(name);
  await keyboard.press('Control+a');
  await keyboard.press('Delete');
  await keyboard.press('Enter');
  await expect(name).toBeFocused();
  await expect(name).toHaveAccessibleDescription(/./);
  await keyboard.type('Night School');
  const save = page.getByRole('button', { name: 'Save' });
  await tabTo(save);
  await keyboard.press('Enter');
  await expect(page.getByText('The settings are saved').first()).toBeVisible();
  await expect(save).toBeFocused();

  await tabTo(page.getByRole('button', { name: 'Delete' }));
  await keyboard.press('Enter');
  await tabTo(page.getByRole('dialog').getByRole('textbox'));
  await keyboard.type('Harbour Evening School');
  await keyboard.press('Enter');
  await expect(page.getByRole('alert')).toBeVisible();
  await keyboard.press('Control+a');
  await keyboard.type('Night School');
  await keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'Night School is gone' })).toBeVisible();
});

for (const area of [
  'list&open=3',
  'list&new=1',
  'list&q=nothing',
  'conversation',
  'settings',
  'settings&page=notifications',
  'settings&page=people',
  'settings&page=usage',
]) {
  test(`${area} is accessible in every scheme`, async ({ page }) => {
    // The conversation then shows at once what it would play.
    await page.emulateMedia({ reducedMotion: 'reduce' });
    await page.goto(`/gallery?area=${area}`);
    await expect(page.getByRole('main')).toBeVisible();
    // Colours are judged as they come to rest.
    await page.addStyleTag({ content: '* { transition: none !important }' });
    for (const scheme of ['light', 'dark', 'amber']) {
      await page.evaluate(dress, scheme);
      expect(await violationsOf(page), scheme).toEqual([]);
    }
  });
}

test('text of our own engine is clicked and written in', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 780 });
  await page.goto('/gallery/text');
  const text = page.getByRole('textbox', { name: 'Text' });
  await expect(text).toHaveValue(/^Text that looks the same/);
  await page.locator('canvas').click({ position: { x: 2, y: 12 } });
  await page.keyboard.type('Our ');
  await page.keyboard.press('End');
  await page.keyboard.type('(here) ');
  await expect(text).toHaveValue(/^Our Text that looks ?(the same)?\(here\) /);
  expect(await violationsOf(page)).toEqual([]);
});

/** Walks on with the Tab key until it comes there. */
async function tabTo(target: Locator) {
  await target.waitFor();
  for (let steps = 0; steps < 100; steps += 1) {
    if (await target.evaluate((element) => element === document.activeElement)) return;
    await target.page().keyboard.press('Tab');
  }
  throw new Error(`The Tab key does not lead to ${target}`);
}

/** Draws the page in one of its colour schemes. */
function dress(scheme: string): void {
  const root = document.documentElement;
  root.dataset['theme'] = scheme === 'light' ? 'light' : 'dark';
  root.toggleAttribute('data-phosphore', scheme === 'amber');
}
