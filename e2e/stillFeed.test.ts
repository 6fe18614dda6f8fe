import type { Page } from '@playwright/test';
import { begin } from './conversation.ts';
import { expect, test as base } from './journey.ts';
import { watchRows } from './rowMoves.ts';
import { startOwnService, type OwnService } from './service.ts';

const test = base.extend<object, { service: OwnService }>({
  service: [
    async ({}, use) => {
      const service = await startOwnService('human');
      await use(service);
      await service.stop();
    },
    { scope: 'worker' },
  ],
});

test.use({ viewport: { width: 1280, height: 800 } });

test('no row moves while an agent works and answers, and a reload shows each in its place', async ({
  signedIn: page,
}) => {
  await begin(page, '/play lesson the tides');
  await page.locator('[data-feed]').first().waitFor();
  const moves = await watchRows(page);
  await expect(page.getByRole('button', { name: 'Copy the answer' })).toBeVisible({
    timeout: 60_000,
  });
  expect(await moves()).toEqual({ count: 0, furthest: 0 });

  const followed = await placesOf(page);
  expect(followed).toHaveLength(6);
  await page.reload();
  await expect.poll(() => placesOf(page)).toEqual(followed);
});

const placesOf = (page: Page) =>
  page
    .locator('[data-feed]')
    .evaluateAll((rows) => rows.map((row) => Math.round(row.getBoundingClientRect().top)));
