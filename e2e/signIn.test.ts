import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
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

test('the sign-in page fetches neither the frame nor the route table', async ({ page }) => {
  const manifest = join(import.meta.dirname, '../.svelte-kit/output/client/.vite/manifest.json');
  const built: { name?: string; file: string }[] = Object.values(
    JSON.parse(await readFile(manifest, 'utf8')),
  );
  const spared = built.filter(({ name = '' }) => ['frame', 'routeTable'].includes(name));
  expect(spared).toHaveLength(2);
  const fetched: string[] = [];
  page.on('request', (request) => fetched.push(new URL(request.url()).pathname.slice(1)));
  await page.goto('/login');
  await page.waitForLoadState('networkidle');
  expect(fetched.length).toBeGreaterThan(5);
  expect(fetched.filter((path) => spared.some(({ file }) => file === path))).toEqual([]);
});
