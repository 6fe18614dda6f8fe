import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { enter, newAddress, signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

const SIZES = [
  { width: 1440, height: 900 },
  { width: 360, height: 740 },
];

async function usableAtAllSizes(page: Page) {
  for (const size of SIZES) {
    await page.setViewportSize(size);
    expect(await violationsOf(page), `at ${size.width} px`).toEqual([]);
  }
  await page.setViewportSize({ width: 1440, height: 900 });
}

test('a file is shared by keyboard alone, counts as new until it is seen, and is missed once it is taken back', async ({
  signedIn: ada,
  browser,
  baseURL,
}) => {
  const bob = await (await browser.newContext({ baseURL: baseURL ?? '', locale: 'en' })).newPage();
  const email = newAddress('bob');
  await bob.goto('/native/sign-in');
  await signIn(bob, email);

  await ada.goto('/library/mine?kind=image');
  const address = await ada.getByRole('link', { name: 'Poster' }).getAttribute('href');
  await ada.goto(String(address));
  await ada.getByRole('button', { name: 'Share', exact: true }).press('Enter');
  const dialog = ada.getByRole('dialog', { name: 'Share “Poster”' });
  await expect(dialog.getByText('Owner')).toBeVisible();
  await ada.keyboard.type(email);
  await ada.keyboard.press('Enter');
  await expect(dialog.getByRole('listitem').nth(1)).toContainText('Can view');
  await dialog.getByLabel('Expires after (days)').fill('7');
  await ada.keyboard.press('Enter');
  await expect(dialog.getByText(/With an account: Can view · until/)).toBeVisible();
  await usableAtAllSizes(ada);

  await bob.goto('/library');
  const place = bob.getByRole('link', { name: /^Shared with me/ });
  await expect(place).toHaveAccessibleName(/1 new/);
  await bob.goto('/library/shared');
  await expect(bob.getByRole('link', { name: 'Poster' })).toBeVisible();
  await usableAtAllSizes(bob);
  await bob.goto('/library');
  await expect(place).toHaveAccessibleName('Shared with me');
  await bob.goto('/library/shared');
  await expect(bob.getByRole('link', { name: 'Poster' })).toBeVisible();

  await dialog.getByRole('button', { name: /^Remove access for Bob/ }).press('Enter');
  await expect(bob.getByText('“Poster” is no longer shared with you.')).toBeVisible();
  await ada.keyboard.press('Escape');
  await ada.goto('/library/shared-by-me');
  await expect(ada.getByRole('link', { name: 'Poster' })).toHaveCount(1);
  await usableAtAllSizes(ada);
});

test('what is new is shared from its own page, by address and by link', async ({
  signedIn: ada,
  browser,
  baseURL,
}) => {
  const visit = async () => {
    const context = await browser.newContext({ baseURL: baseURL ?? '', locale: 'en' });
    return context.newPage();
  };
  const [bob, eve] = [await visit(), await visit()];
  const email = newAddress('bob');
  await Promise.all([enter(bob, email), enter(eve, newAddress('eve'))]);
  await ada.context().grantPermissions(['clipboard-read', 'clipboard-write']);

  for (const kind of ['Document', 'Text', 'Spreadsheet', 'Presentation']) {
    await ada.goto('/library/mine');
    await ada.getByRole('button', { name: 'Add', exact: true }).press('Enter');
    await ada.getByRole('menuitem', { name: kind, exact: true }).press('Enter');
    await ada.waitForURL('**/artifact/*');
    await ada.getByRole('button', { name: 'Share', exact: true }).click();
    const dialog = ada.getByRole('dialog');
    await expect(dialog.getByRole('textbox').first()).toBeFocused();
    await ada.keyboard.type(email);
    await ada.keyboard.press('Enter');
    await expect(dialog.getByRole('listitem').nth(1)).toContainText('Can view');
    await dialog.getByRole('button', { name: 'Create', exact: true }).click();
    await dialog.getByRole('button', { name: 'Copy the address' }).click();
    const link = await ada.getByText(/^https?:.*\/s\//).textContent();

    await bob.goto(new URL(ada.url()).pathname);
    await expect(bob.getByRole('heading', { name: /^Untitled/ }).first()).toBeAttached();
    await eve.goto(new URL(String(link)).pathname);
    await expect(eve.getByText(/^Untitled/).first()).toBeVisible();
  }
});
