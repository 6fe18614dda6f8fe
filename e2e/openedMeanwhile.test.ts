import type { Page } from '@playwright/test';
import * as v from 'valibot';
import { documentOf } from '../engines/document/samples/documentOf.ts';
import { newWorkbook } from '../engines/sheets/newWorkbook.ts';
import { makeDeck, textOf, write } from './editedDeck.ts';
import { expect, test } from './journey.ts';

const FILES = {
  xlsx: {
    news: () => newWorkbook([{ name: 'Trip', rows: [[{ value: 'Train' }]] }]),
    see: (page: Page) =>
      expect(page.getByRole('textbox', { name: 'Value or formula' })).toHaveValue('Train'),
  },
  docx: {
    news: () => documentOf('<w:p><w:r><w:t>By train</w:t></w:r></w:p>'),
    see: (page: Page) => expect(page.locator('[data-sheet="0"]')).toContainText('By train'),
  },
  md: {
    news: () => new TextEncoder().encode('By train'),
    see: (page: Page) =>
      expect(page.getByRole('textbox', { name: 'Trip.md' })).toHaveText('By train'),
  },
};

for (const [format, { news, see }] of Object.entries(FILES)) {
  test(`what is stored while a page reads a .${format} file is shown there`, async ({
    signedIn: page,
  }) => {
    const data = { kind: 'document', format, title: 'Trip' };
    const made = await page.request.post('/v1/library-artifacts', { data });
    const { id } = v.parse(v.object({ id: v.string() }), await made.json());
    const contentBase64 = Buffer.from(news()).toString('base64');
    const { missed } = await missChange(page, async (asset, etag) => {
      await page.request.put(asset, { headers: { 'If-Match': etag }, data: { contentBase64 } });
    });
    await page.goto(`/artifact/${id.replace('art_', '')}`);
    await missed;
    await see(page);
  });
}

test('so is what is stored of a deck, where no room can be entered', async ({ signedIn: page }) => {
  await makeDeck(page);
  const other = await page.context().newPage();
  await other.route('**/sync-token', (route) => route.abort());
  const { missed } = await missChange(other, async (asset, etag) => {
    await write(page, 'Bees');
    const stored = async () => (await page.request.head(asset)).headers()['etag'];
    await expect.poll(stored).not.toBe(etag);
  });
  await other.goto(page.url());
  await missed;
  await expect(textOf(other)).toHaveText('Bees');
});

/**
 * The page is going to hear that a file was changed before it gets what it has read there, which is older. Answers with
 * what settles then.
 */
async function missChange(page: Page, change: (asset: string, etag: string) => Promise<void>) {
  const missed = Promise.withResolvers<void>();
  let isFirst = true;
  await page.route('**/asset/**', async (route) => {
    if (!isFirst || route.request().method() !== 'GET') return route.continue();
    isFirst = false;
    const answer = await route.fetch();
    await expect.poll(() => lastHeard(page)).not.toBeNull();
    const before = await lastHeard(page);
    await change(new URL(route.request().url()).pathname, answer.headers()['etag'] ?? '');
    await expect.poll(() => lastHeard(page)).not.toBe(before);
    await route.fulfill({ response: answer });
    return missed.resolve();
  });
  return { missed: missed.promise };
}

/** The id of the last live event. */
const lastHeard = (page: Page): Promise<unknown> =>
  page.evaluate(() => {
    const look: unknown = Reflect.get(globalThis, '__dovraneLive');
    return typeof look === 'function' ? look().reader.lastId : null;
  });
