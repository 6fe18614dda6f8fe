import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a class is followed under pseudonyms, and a campaign of one’s own begins', async ({
  signedIn: page,
}) => {
  test.setTimeout(45_000);
  await page.goto('/revision/campaigns');
  await page.getByRole('link', { name: 'Autumn revision' }).click();
  await expect(page.getByRole('img', { name: 'Retention, week by week' })).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);
  await page.getByRole('button', { name: 'Hand out a test' }).click();
  await expect(page.getByText('0/14')).toBeVisible();
  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);

  await page.goto('/revision/campaigns/new');
  await page.getByRole('textbox', { name: 'Name' }).fill('First aid for all');
  expect(await violationsOf(page)).toEqual([]);
  await page.getByRole('button', { name: 'Create campaign' }).click();
  await page.getByRole('button', { name: 'Launch' }).click();
  await expect(page.getByText('Fewer than five people have answered')).toBeVisible();
  await page.goto('/revision/campaigns');
  await expect(page.getByRole('listitem').filter({ hasText: 'First aid for all' })).toContainText(
    '14',
  );
});
