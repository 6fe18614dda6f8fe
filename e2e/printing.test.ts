import type { Page } from '@playwright/test';
import { startTestService } from '../service/testService.ts';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';
import { storeThread } from './storedThread.ts';

const TURNS = 60;

/** How many sheets the browser fills. */
async function sheetsOf(page: Page): Promise<number> {
  const pdf = await page.pdf({ format: 'A4' });
  return pdf.toString('latin1').match(/\/Type\s*\/Page\b/g)?.length ?? 0;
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

test('a legal document is printed to its end', async ({ page }) => {
  await page.goto('/legal/privacy');
  await expect(page.getByRole('heading', { name: 'Privacy' })).toBeVisible();
  expect(await sheetsOf(page)).toBeGreaterThan(2);
});
