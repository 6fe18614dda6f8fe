import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';

test('a deep address asks to sign in, is come back to, and keeps theme and language', async ({
  page,
  email,
}) => {
  await page.goto('/?thread=none');
  await expect(page).toHaveURL('/login?next=%2F%3Fthread%3Dnone');
  await page.getByRole('button', { name: 'Switch to the dark theme' }).click();
  await chooseLanguage(page, 'Italiano');
  await expect(page.getByRole('heading', { level: 1 })).toHaveText(
    'Imparare e lavorare con gli agenti',
  );

  await signIn(page, email);
  await expect(page).toHaveURL('/?thread=none');
  await page.reload();
  await expect(page.locator('html')).toHaveAttribute('lang', 'it');
  await expect(page.locator('html')).toHaveAttribute('data-theme', 'dark');
  await expect(page.getByText(email)).toBeVisible();
});

test('what is not there leads back to the conversations', async ({ signedIn: page }) => {
  await page.goto('/no/such/page');
  await expect(page.locator('[data-page-error="404"]')).toContainText('This page doesn’t exist');
  await page.getByRole('link', { name: 'Back to conversations' }).click();
  await expect(page.getByRole('heading', { name: 'Conversations', exact: true })).toBeVisible();
});

test('a legal document opens at its section for anybody, and changes language in place', async ({
  page,
}) => {
  await page.goto('/legal/privacy?lang=en#device');
  await expect(page.getByRole('heading', { name: 'On your device' })).toBeInViewport();
  await page.getByRole('button', { name: 'Back to top' }).click();
  await chooseLanguage(page, 'Deutsch');
  await expect(page).toHaveURL('/legal/privacy?lang=de#device');
  await expect(page.getByRole('heading', { name: 'Auf Ihrem Gerät' })).toBeAttached();
});

async function chooseLanguage(page: Page, name: string): Promise<void> {
  await page.locator('summary', { hasText: 'Language' }).click();
  await page.getByRole('link', { name }).click();
}
