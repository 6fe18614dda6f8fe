import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { CrdtEditor } from '../engines/document/crdtEditor.ts';
import type { NoteRecord } from '../engines/document/records.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a letter is written by keyboard alone, and all of it is there again', async ({
  signedIn: page,
}) => {
  await begin(page);
  const press = (name: string) => page.getByRole('button', { name, exact: true }).press('Enter');
  await page.getByRole('button', { name: /^Style/ }).press('Enter');
  await page.getByRole('menuitemradio', { name: 'Heading 1' }).press('Enter');
  await page.keyboard.type('The trip\nDear Ada,\nPlease bring:\n');
  await press('Bulleted list');
  await page.keyboard.type('Bread\nCheese\n\n');
  await press('Table');
  await page.getByRole('textbox', { name: 'Columns' }).fill('2');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toBeHidden();
  for (const cell of ['Who', 'What', 'Bo']) {
    await page.keyboard.type(cell);
    await page.keyboard.press('Tab');
  }
  await page.keyboard.press('Control+ArrowDown');
  await page.keyboard.press('Control+End');
  await page.keyboard.type('See you soon');
  await press('Footnote');
  await page.getByRole('textbox', { name: 'Note 1' }).fill('On Friday');
  await page.keyboard.press('Escape');
  await press('Header');
  await page.keyboard.type('Cy, Bern');
  await page.keyboard.press('Escape');
  await page.keyboard.type('.');
  await page.locator('[data-save="saved"]').waitFor();

  await page.reload();
  await expect(page.locator('[data-sheet="0"]')).toContainText('See you soon');
  const letter = await storedIn(page);
  const texts = Array.from({ length: letter.blockCount() }, (_, at) => letter.paragraphText(at));
  expect(texts.filter((text) => text !== '')).toEqual([
    'The trip',
    'Dear Ada,',
    'Please bring:',
    'Bread',
    'Cheese',
    'See you soon.',
  ]);
  const styleOf = (block: number) => JSON.parse(letter.paragraphPropsJson(block)).style;
  expect([styleOf(0), styleOf(1)]).toEqual(['Heading1', 'Normal']);
  expect(JSON.parse(letter.paragraphListJson(4)).glyph).toBe('•');
  const table = texts.findIndex((_, block) => letter.blockKind(block) === 'table');
  expect([letter.tableDims(table), letter.cellText(table, 1, 0)]).toEqual(['3,2', 'Bo']);
  const notes: NoteRecord[] = JSON.parse(letter.footnotesJson());
  expect(notes.map(({ text }) => text)).toEqual(['On Friday']);
  expect(letter.sectionHeaderFooterText(0, false, 0)).toBe('Cy, Bern');
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
});

test('two people write in one sentence, one of them with the service gone for a while', async ({
  signedIn: page,
}) => {
  await begin(page);
  await page.keyboard.type('We meet at noon');
  await page.locator('[data-save="saved"]').waitFor();
  const other = await page.context().newPage();
  await other.goto(page.url());
  await expect(other.locator('[data-sheet="0"]')).toContainText('We meet at noon');

  await page.route('**/asset/**', (route) => route.abort());
  await page.keyboard.type(', sharp');
  await other.getByRole('textbox', { name: 'Text of the document' }).focus();
  await other.keyboard.press('Control+Home');
  await other.keyboard.press('Control+ArrowRight');
  await other.keyboard.type(' all');
  await other.locator('[data-save="saved"]').waitFor();
  await page.locator('[data-save="retrying"]').waitFor();
  await page.unroute('**/asset/**');
  await expect(page.locator('[data-sheet="0"]')).toContainText('We all meet');
  // Both go on where they were.
  await page.keyboard.type('. Yours');
  await expect(other.locator('[data-sheet="0"]')).toContainText('Yours');
  await other.keyboard.type(' should');
  const sentence = 'We all should meet at noon, sharp. Yours';
  for (const one of [page, other]) {
    await expect(one.locator('[data-sheet="0"]')).toContainText(sentence);
    await expect(one.getByRole('button', { name: 'Keep my text' })).toBeHidden();
  }
  await expect.poll(async () => (await storedIn(page)).paragraphText(0)).toBe(sentence);
});

test('of one word that two people change at once, both texts are kept', async ({
  signedIn: page,
}) => {
  await begin(page);
  await page.keyboard.type('First');
  await page.locator('[data-save="saved"]').waitFor();
  const other = await page.context().newPage();
  await other.goto(page.url());
  await expect(other.locator('[data-sheet="0"]')).toContainText('First');

  await page.route('**/asset/**', (route) => route.abort());
  await page.keyboard.type('ly');
  await other.getByRole('textbox', { name: 'Text of the document' }).focus();
  await other.keyboard.press('Control+End');
  await other.keyboard.type('born');
  await other.locator('[data-save="saved"]').waitFor();
  await page.unroute('**/asset/**');
  await page.getByRole('button', { name: 'Keep my text' }).click();
  await expect.poll(async () => (await storedIn(page)).paragraphText(0)).toBe('Firstly');
  // Where nothing waits to be saved, the newer text comes by itself.
  await expect(other.locator('[data-sheet="0"]')).toContainText('Firstly');

  await other.route('**/asset/**', (route) => route.abort());
  await other.keyboard.press('Control+End');
  await other.keyboard.type('Aside');
  await page.getByRole('textbox', { name: 'Text of the document' }).focus();
  await page.keyboard.press('Control+End');
  await page.keyboard.type('Again');
  await expect.poll(async () => (await storedIn(page)).paragraphText(0)).toBe('FirstlyAgain');
  await other.unroute('**/asset/**');
  await other.getByRole('button', { name: 'Open the other version' }).click();
  await expect(other.locator('[data-sheet="0"]')).toContainText('FirstlyAgain');
  const [, id] = /artifact\/([^/?]+)/.exec(page.url()) ?? [];
  const versions = await page.request.get(`/v1/library-artifacts/${id}/versions`);
  const texts = (await versions.json()).map(async ({ version }: { version: number }) =>
    (await storedIn(page, version)).paragraphText(0),
  );
  expect(await Promise.all(texts)).toContainEqual(expect.stringContaining('Aside'));
});

test('what two people write in different places at once is joined', async ({ signedIn: page }) => {
  await begin(page);
  await page.keyboard.type('First\nSecond');
  await page.locator('[data-save="saved"]').waitFor();
  const other = await page.context().newPage();
  await other.goto(page.url());
  await expect(other.locator('[data-sheet="0"]')).toContainText('Second');
  await other.getByRole('textbox', { name: 'Text of the document' }).focus();
  await other.keyboard.press('Control+Home');
  await Promise.all([
    page.keyboard.type(' is written here', { delay: 50 }),
    other.keyboard.type('There: ', { delay: 50 }),
  ]);
  // One saves, the other joins that with their own and saves both, and the first one hears of it.
  for (const one of [page, other]) {
    const sheet = one.locator('[data-sheet="0"]');
    await expect(sheet).toContainText('There: First', { timeout: 30_000 });
    await expect(sheet).toContainText('Second is written here', { timeout: 30_000 });
    await expect(one.getByRole('button', { name: 'Keep my text' })).toBeHidden();
  }
});

test('a passage is commented on, and recorded changes are decided', async ({ signedIn: page }) => {
  await begin(page);
  await page.keyboard.type('Thank you for the letter');
  await expect(page.locator('[data-sheet="0"]')).toContainText('letter');
  await page.keyboard.press('Control+Shift+ArrowLeft');
  await page.getByRole('button', { name: 'Comment on the selection' }).press('Enter');
  await expect(page.getByRole('textbox', { name: /comment/i })).toBeFocused();
  await page.keyboard.type('Which one?');
  await page.keyboard.press('Control+Enter');
  const pin = page.locator('[data-comment-pins] button');
  await expect(pin).toHaveCount(1);
  await page.getByRole('textbox', { name: 'Text of the document' }).focus();
  await page.keyboard.press('Control+Home');
  await page.getByRole('button', { name: 'Track changes' }).press('Enter');
  await page.keyboard.type('Ada, ');
  await page.getByRole('button', { name: 'Accept change' }).press('Enter');
  await expect(page.getByRole('button', { name: 'Accept change' })).toBeHidden();
  const stored = async () => {
    const letter = await storedIn(page);
    const [comment] = JSON.parse(letter.commentsJson());
    const [place] = JSON.parse(letter.commentAnchors());
    return [letter.paragraphText(0), letter.revisionListJson(), comment?.text, place?.lo];
  };
  await expect.poll(stored).toEqual(['Ada, Thank you for the letter', '[]', 'Which one?', 23]);
  await page.reload();
  await expect(pin).toHaveCount(1);
});

test('a comment on words in a table is in the file that is downloaded at once', async ({
  signedIn: page,
}) => {
  await begin(page);
  await page.getByRole('button', { name: 'Table', exact: true }).press('Enter');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.keyboard.type('Bread and cheese');
  await expect(page.locator('[data-sheet="0"]')).toContainText('Bread and cheese');
  await page.locator('[data-save="saved"]').waitFor();
  await page.keyboard.press('Control+Shift+ArrowLeft');
  // Where there is less room, comments open over the page.
  await page.setViewportSize({ width: 1000, height: 800 });
  await page.getByRole('button', { name: 'More actions' }).press('Enter');
  await page.getByRole('button', { name: 'Comment on the selection' }).press('Enter');
  await expect(page.getByRole('textbox', { name: /comment/i })).toBeFocused();
  await page.keyboard.type('Which one?');
  await page.keyboard.press('Control+Enter');
  await page.setViewportSize({ width: 1920, height: 900 });
  await expect(page.locator('[data-comment-pins] button')).toHaveCount(1);
  const downloading = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download' }).click();
  const bytes = await readFile(await (await downloading).path());
  const letter = CrdtEditor.fromDocx(new Uint8Array(bytes));
  expect(JSON.parse(letter.commentsJson())).toMatchObject([{ text: 'Which one?' }]);
  const place = { lo: 10, hi: 16, cell: { row: 0, col: 0 } };
  expect(JSON.parse(letter.commentAnchors())).toMatchObject([place]);
});

test('no word is lost without a network, nor by leaving at once', async ({ signedIn: page }) => {
  await begin(page);
  await page.keyboard.type('One');
  await expect(page.locator('[data-sheet="0"]')).toContainText('One');
  const address = page.url();
  await page.context().setOffline(true);
  await page.keyboard.type(' two');
  await page.locator('[data-save="retrying"]').waitFor();
  await page.context().setOffline(false);
  await page.keyboard.type(' three');
  await expect.poll(async () => (await storedIn(page)).paragraphText(0)).toBe('One two three');

  await page.keyboard.type(' four');
  await page.getByRole('link', { name: 'Library' }).click();
  await page.waitForURL('/library');
  await page.goto(address);
  await expect(page.locator('[data-sheet="0"]')).toContainText('One two three four');
});

test('a new text takes the keyboard at once', async ({ signedIn: page }) => {
  await page.goto('/library/mine');
  await page.getByRole('button', { name: 'Add' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Text', exact: true }).press('Enter');
  await expect(page.locator('.md-prose')).toBeFocused();
});

async function begin(page: Page) {
  // All tools have room.
  await page.setViewportSize({ width: 1920, height: 900 });
  await page.goto('/library/mine');
  await page.getByRole('button', { name: 'Add' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Document', exact: true }).press('Enter');
  await expect(page.getByRole('textbox', { name: 'Text of the document' })).toBeFocused();
}

/** The document as others would open it. */
async function storedIn(page: Page, version?: number): Promise<CrdtEditor> {
  const [, id = ''] = /artifact\/([^/?]+)/.exec(page.url()) ?? [];
  const address = `/v1/library-artifacts/${id}/asset/Untitled%20document.docx`;
  const answer = await page.request.get(version ? `${address}?version=${version}` : address);
  return CrdtEditor.fromDocx(new Uint8Array(await answer.body()));
}
