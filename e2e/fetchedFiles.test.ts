import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Page, Response } from '@playwright/test';
import { expect, test } from './journey.ts';

test('the sign-in page does not fetch the frame, which holds the route table', async ({ page }) => {
  const fetched = await fetchedBy(page, '/login');
  expect(fetched).toContain('everyPage');
  expect(fetched).not.toContain('frame');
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
    const pages = fetched.filter((name) => name.endsWith('Page') && name !== 'everyPage');
    expect(pages.filter((name) => name !== own)).toEqual([]);
  }
});

test('a conversation is asked for while the code of its page is on the way', async ({
  signedIn: page,
}) => {
  const code = (await builtFiles()).filter(({ name }) => name === 'threadPage');
  const asked = Promise.withResolvers<void>();
  await page.route(
    ({ pathname }) => code.some(({ file }) => pathname.endsWith(file)),
    async (route) => {
      await asked.promise;
      await route.continue();
    },
  );
  const messages = page.waitForRequest(/\/messages\?/);
  await page.goto(`/thread/${crypto.randomUUID()}`, { waitUntil: 'commit' });
  await messages;
  asked.resolve();
  await expect(page.getByRole('main')).toBeVisible();
});

/**
 * In kilobytes, packed, with a little room. Whatever opens only when somebody asks for it can be fetched then. Whoever adds an
 * area may add half a kilobyte, for its names of channels and files.
 */
test('a first visit stays light', async ({ browser, signedIn, baseURL }) => {
  const session = { baseURL, storageState: await signedIn.context().storageState() };
  for (const [address, most] of [
    ['/', 162],
    [`/thread/${crypto.randomUUID()}`, 294],
    ['/threads', 210],
    ['/projects', 218],
    ['/activity', 206],
  ] as const) {
    const context = await browser.newContext(session);
    const page = await context.newPage();
    const scripts: Response[] = [];
    page.on('response', (answer) => {
      if (answer.request().resourceType() === 'script') scripts.push(answer);
    });
    await page.goto(address, { waitUntil: 'networkidle' });
    const sizes = await Promise.all(scripts.map((script) => script.request().sizes()));
    const size = sizes.reduce((sum, { responseBodySize }) => sum + responseBodySize, 0) / 1000;
    expect(size, `scripts of ${address}`).toBeLessThan(most);
    await context.close();
  }
});

/** The scripts that a page needs to be drawn, as the build calls them. */
async function fetchedBy(page: Page, address: string): Promise<string[]> {
  const built = await builtFiles();
  const paths = new Set<string>();
  page.on('request', (request) => paths.add(new URL(request.url()).pathname.slice(1)));
  await page.goto(address);
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  page.removeAllListeners('request');
  return built.flatMap(({ name, file }) => (name && paths.has(file) ? [name] : []));
}

async function builtFiles(): Promise<{ name?: string; file: string }[]> {
  const manifest = join(import.meta.dirname, '../.svelte-kit/output/client/.vite/manifest.json');
  return Object.values(JSON.parse(await readFile(manifest, 'utf8')));
}
