import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';

test('signing in leads to the start page, and lasts over a restart', async ({
  page,
  service,
  email,
}) => {
  await page.goto('/');
  await expect(page).toHaveURL(/\/login/);
  await signIn(page, email);

  await expect(page).toHaveURL('/');
  await expect(page.getByText(email)).toBeVisible();

  await service.restart();
  await page.reload();
  await expect(page.getByText(email)).toBeVisible();
});
