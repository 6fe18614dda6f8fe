import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';

test('the sign-in page fetches neither the frame nor the route table', async ({ page }) => {
  const fetched = await fetchedBy(page, '/login');
  expect(fetched).toContain('everyPage');
  expect(fetched).not.toContain('frame');
  expect(fetched).not.toContain('routeTable');
  // What opens later brings its own.
  await expect(page.locator('link[rel="stylesheet"]')).toHaveCount(1);
});

test('a page brings no other page along', async ({ signedIn: page }) => {
  for (const [address, own] of [
    ['/', 'startPage'],
    ['/threads', 'threadsPage'],
    [`/thread/${crypto.randomUUID()}`, 'threadPage'],
  ] as const) {
    const fetched = await fetchedBy(page, address);
    expect(fetched.filter((name) => /Pages?$/.test(name) && name !== 'everyPage')).toEqual([own]);
  }
});

/** The scripts that a page needs to be drawn, as the build calls them. */
async function fetchedBy(page: Page, address: string): Promise<string[]> {
  const manifest = join(import.meta.dirname, '../.svelte-kit/output/client/.vite/manifest.json');
  const built: { name?: string; file: string }[] = Object.values(
    JSON.parse(await readFile(manifest, 'utf8')),
  );
  const paths = new Set<string>();
  page.on('request', (request) => paths.add(new URL(request.url()).pathname.slice(1)));
  await page.goto(address);
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  page.removeAllListeners('request');
  return built.flatMap(({ name, file }) => (name && paths.has(file) ? [name] : []));
}
