import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const KEY = '-----BEGIN KEY-----\ncorrect-horse\n-----END KEY-----';

const dialog = (page: Page) => page.getByRole('dialog');

async function chooseFor(page: Page, name: string, act: string) {
  await page.getByRole('button', { name: `Actions for ${name}` }).click();
  await page.getByRole('menuitem', { name: act }).click();
}

test('a secret is added, replaced and revoked, and its value is nowhere to be read', async ({
  signedIn: page,
}) => {
  await page.goto('/settings/secrets');
  await page.getByRole('link', { name: 'Add', exact: true }).click();
  await expect(dialog(page).getByLabel('Name', { exact: true })).toBeFocused();
  await page.keyboard.type('school_token');
  await dialog(page).getByLabel('Value').fill(KEY);
  await dialog(page).getByLabel('For a Git server').check();
  await dialog(page).getByLabel('Server', { exact: true }).fill('https://git.school.example/ada');
  expect(await violationsOf(page)).toEqual([]);
  await dialog(page).getByRole('button', { name: 'Save' }).click();
  const server = dialog(page).getByLabel('Server', { exact: true });
  await expect(server).toHaveAccessibleDescription(/isn’t valid/);
  await server.fill('git.school.example');
  const sent = page.waitForRequest((request) => request.method() === 'PUT');
  await dialog(page).getByLabel('Value').press('Enter');
  expect((await sent).postDataJSON()).toEqual({
    value: KEY,
    gitHost: { hostname: 'git.school.example' },
  });

  await expect(dialog(page)).toHaveCount(0);
  const row = page.getByRole('listitem').filter({ hasText: 'SCHOOL_TOKEN' });
  await expect(row).toContainText('git.school.example');
  await expect(row.getByText('Never')).toHaveCount(2);
  expect(await violationsOf(page)).toEqual([]);

  await chooseFor(page, 'SCHOOL_TOKEN', 'Replace the value');
  await expect(page).toHaveURL(/replace=SCHOOL_TOKEN/);
  await page.reload();
  await dialog(page).getByLabel('New value').fill('another');
  await dialog(page).getByRole('button', { name: 'Replace' }).click();
  await expect(row.getByText('Never')).toHaveCount(1);

  await chooseFor(page, 'SCHOOL_TOKEN', 'Revoke');
  await dialog(page).getByRole('link', { name: 'Keep' }).click();
  await expect(row).toBeVisible();
  await chooseFor(page, 'SCHOOL_TOKEN', 'Revoke');
  await dialog(page).getByRole('button', { name: 'Revoke' }).click();
  await expect(page.getByText('You have no secrets yet')).toBeVisible();
  await page.goto('/settings/secrets?replace=SCHOOL_TOKEN');
  await expect(page.getByRole('alert')).toContainText('no longer');
});
