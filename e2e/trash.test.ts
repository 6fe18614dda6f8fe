import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const rows = (page: Page) => page.getByRole('main').getByRole('listitem');
const rowOf = (page: Page, name: string) => rows(page).filter({ hasText: name });
const isTold = (page: Page, text: string) => expect(page.getByText(text).first()).toBeVisible();

/** As a key does it, in the drive. */
async function remove(page: Page, name: string) {
  await page.getByRole('link', { name, exact: true }).focus();
  await page.keyboard.press('Delete');
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await expect(rowOf(page, name)).toHaveCount(0);
}

test('what was deleted comes back to where it was, and goes for good only when that is confirmed', async ({
  signedIn: page,
}) => {
  await page.goto('/library/trash');
  await isTold(page, 'The trash is empty');

  // A new account finds a folder with files in it.
  await page.goto('/library/mine');
  await page.getByRole('link', { name: 'Street party', exact: true }).click();
  await remove(page, 'Poster');
  await page.goto('/library/mine');
  await remove(page, 'Street party');
  await remove(page, 'For school');

  await page.goto('/library/trash');
  await expect(rowOf(page, 'Poster')).toContainText(/7 days left.*Street party \(deleted too\)/);
  await expect(rowOf(page, 'For school')).toContainText('My files');

  // By keyboard alone, and back.
  const folder = page.getByRole('checkbox', { name: 'Choose Street party' });
  await folder.press('Space');
  await page.getByRole('button', { name: 'Restore' }).press('Enter');
  await isTold(page, '“Street party” is back');
  await expect(folder).toHaveCount(0);
  await page.getByRole('button', { name: 'Undo' }).press('Enter');
  await expect(folder).toBeVisible();

  await page.getByRole('checkbox', { name: 'Choose Poster' }).focus();
  await page.keyboard.press('Delete');
  const question = page.getByRole('dialog', { name: 'Delete “Poster” for good?' });
  await page.keyboard.press('Escape');
  await expect(question).toHaveCount(0);
  await expect(rowOf(page, 'Poster')).toBeVisible();
  await page.keyboard.press('Delete');
  await question.getByRole('button', { name: 'Delete for good' }).click();
  await expect(rowOf(page, 'Poster')).toHaveCount(0);

  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
  await page.getByRole('button', { name: 'Empty the trash' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Empty the trash' }).click();
  await isTold(page, 'The trash is empty');
});
