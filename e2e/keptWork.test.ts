import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { signIn } from './signIn.ts';

test('words outlive a tab that crashes while the service is away, and come back once', async ({
  browser,
}) => {
  const service = await startOwnService();
  const context = await browser.newContext({ baseURL: service.address, locale: 'en' });
  const page = await context.newPage();
  await page.goto('/native/sign-in');
  await signIn(page, 'ada@example.org');
  await openTable(page);
  await write(page, 'Stored before.');
  await expect(page.getByText('Shared live')).toBeVisible();
  if (service.pid) process.kill(service.pid, 'SIGKILL');
  await expect(page.getByText('Connecting…')).toBeVisible();
  await write(page, 'Typed in the tunnel.');
  // As when it crashes: it is told nothing.
  await page.close();
  await service.restart('kill');

  const tabs = [await context.newPage(), await context.newPage()];
  await Promise.all(tabs.map(openTable));
  // One of them has brought it.
  await expect
    .poll(async () => (await Promise.all(tabs.map((tab) => toldBack(tab).count()))).toSorted())
    .toEqual([0, 1]);
  for (const tab of tabs) {
    await expectOnce(tab, ['Stored before.', 'Typed in the tunnel.']);
    await tab.reload();
    await expectOnce(tab, ['Stored before.', 'Typed in the tunnel.']);
    await expect(toldBack(tab)).toBeHidden();
  }
  await service.stop();
});

async function openTable(page: Page): Promise<void> {
  await page.goto('/gallery/together');
  await textOf(page).waitFor();
}

const textOf = (page: Page) => page.getByRole('textbox', { name: 'notes.md' });

const toldBack = (page: Page) =>
  page.getByRole('region', { name: 'Notifications' }).getByText('Your unsaved changes are back.');

async function write(page: Page, words: string): Promise<void> {
  await textOf(page).press('Control+End');
  await page.keyboard.type(`\n${words}`);
}

async function expectOnce(page: Page, words: readonly string[]): Promise<void> {
  await expect
    .poll(async () => {
      const text = (await textOf(page).locator('.cm-line').allTextContents()).join('\n');
      return words.map((word) => text.split(word).length - 1);
    })
    .toEqual(words.map(() => 1));
}
