import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import * as v from 'valibot';
import { CrdtEditor } from '../engines/document/crdtEditor.ts';
import { readComments } from '../engines/sheets/comments/readComments.ts';
import { writeComments } from '../engines/sheets/comments/writeComments.ts';
import { newWorkbook } from '../engines/sheets/newWorkbook.ts';
import { readWorkbookAndProperties } from '../engines/sheets/readWorkbook.ts';
import { say } from './conversation.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a budget is planned by keyboard alone, and its file holds the total', async ({
  signedIn: page,
}) => {
  await page.goto('/library/mine');
  await page.getByRole('button', { name: 'Add' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Spreadsheet' }).press('Enter');
  await expect(page.getByRole('grid')).toBeFocused();
  for (const row of ['What Cost', 'Train 1,200.50', 'Food 45.5', 'All =sum(b2:b3)']) {
    const [what = '', cost = ''] = row.split(' ');
    await page.keyboard.type(what);
    await page.keyboard.press('Tab');
    await page.keyboard.type(`${cost}\n`);
  }
  await expect.poll(() => storedIn(page, 'B4')).toBe('1246');

  // It is taken back after it was saved, and made again.
  await page.getByRole('grid').press('Control+z');
  await expect(contentOf(page)).toHaveValue('');
  await page.keyboard.press('Control+y');
  await expect(contentOf(page)).toHaveValue('=sum(b2:b3)');
  await page.locator('[data-save="saved"]').waitFor();
  await page.reload();
  expect(await textIn(page, 'B4')).toBe('=sum(b2:b3)');
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 800 });
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
});

test('two people and an agent write in one workbook', async ({ signedIn: page, browser }) => {
  await page.goto('/');
  await say(page, 'Plan a budget for the school trip');
  await page.waitForURL(/\/thread\/.+\/artifact\//);
  await expect(page.getByText('The budget is ready')).toBeVisible();
  const id = /artifact\/([^/?]+)/.exec(page.url())?.[1] ?? '';
  const { origin } = new URL(page.url());
  const open = async () => {
    const context = await browser.newContext({ storageState: await page.context().storageState() });
    const own = await context.newPage();
    await own.goto(`${origin}/artifact/${id}`);
    await own.getByRole('grid').waitFor();
    return own;
  };
  const [ada, bo] = [await open(), await open()];

  // Without a network, Bo writes in a cell of his own and in one that Ada changes too.
  await bo.context().setOffline(true);
  await write(bo, 'B3', '40');
  await write(bo, 'B2', '30');
  await write(ada, 'B2', '25');
  await expect.poll(() => storedIn(ada, 'B2')).toBe('25');
  const words = page.getByRole('textbox', { name: 'Write a message' });
  await words.fill('Add a column for what is paid');
  await words.press('Enter');
  await expect.poll(() => textIn(ada, 'E1')).toBe('Paid');
  await bo.context().setOffline(false);
  const met = bo.getByText('B2 was changed twice: “30” here, “25” elsewhere.');
  await expect(met).toBeVisible({ timeout: 30_000 });
  expect(await textIn(bo, 'E1')).toBe('Paid');
  await expect.poll(() => textIn(ada, 'B3')).toBe('40');

  await bo.getByRole('button', { name: 'Take mine' }).click();
  await expect(met).toBeHidden();
  await expect.poll(() => textIn(ada, 'B2')).toBe('30');
  // 30 × 14.50 + 40 × 9 + 22 × 6 + 85
  await expect.poll(() => storedIn(ada, 'D6')).toBe('1012');
  await Promise.all([ada, bo].map((one) => one.context().close()));
});

test('a block of cells is copied to another place, another workbook, and a letter as a table', async ({
  signedIn: page,
}) => {
  const make = async (format: string) => {
    const data = { kind: 'document', format, title: 'Trip' };
    const made = await page.request.post('/v1/library-artifacts', { data });
    const { id } = v.parse(v.object({ id: v.string() }), await made.json());
    await page.goto(`/artifact/${id.replace('art_', '')}`);
  };
  await make('xlsx');
  const grid = page.getByRole('grid');
  await expect(grid).toBeFocused();
  for (const row of ['Train 120 =b1*2', 'Food 45.5 =b2*2']) {
    for (const text of row.split(' ')) {
      await page.keyboard.type(text);
      await page.keyboard.press(text.startsWith('=') ? 'Enter' : 'Tab');
    }
  }
  await expect.poll(() => storedIn(page, 'C2')).toBe('91');
  const { x = 0, y = 0 } = (await grid.boundingBox()) ?? {};
  await page.mouse.move(x + 70, y + 35);
  await page.mouse.down();
  await page.mouse.move(x + 200, y + 55, { steps: 3 });
  await expect(page.getByText('A1:C2')).toBeAttached();
  await page.mouse.up();
  await page.keyboard.press('Control+c');

  await choose(page, 'E5');
  await page.keyboard.press('Control+v');
  await expect.poll(() => storedIn(page, 'G6')).toBe('91');
  await page.keyboard.press('Control+z');
  await expect(contentOf(page)).toHaveValue('');
  await expect.poll(() => storedIn(page, 'G6')).toBeUndefined();
  expect(await textIn(page, 'C2')).toBe('=b2*2');
  await page.locator('[data-save="saved"]').waitFor();

  await make('xlsx');
  await expect(grid).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Control+v');
  await expect.poll(() => storedIn(page, 'C3')).toBe('91');
  expect(await textIn(page, 'C3')).toBe('=B3*2');

  await make('docx');
  await expect(page.getByRole('textbox', { name: 'Text of the document' })).toBeFocused();
  await page.keyboard.press('Control+v');
  const storedTable = async () => {
    const answer = await page.request.get(await assetOf(page));
    const letter = CrdtEditor.fromDocx(new Uint8Array(await answer.body()));
    const blocks = Array.from({ length: letter.blockCount() }, (_, at) => letter.blockKind(at));
    const table = blocks.indexOf('table');
    return table < 0 ? undefined : [letter.tableDims(table), letter.cellText(table, 1, 2)];
  };
  await expect.poll(storedTable).toEqual(['2,3', '91']);
});

test('typed cells outlive a tab that crashes without a network, beside those of others', async ({
  signedIn: page,
  context,
}) => {
  const data = { kind: 'document', format: 'xlsx', title: 'Trip' };
  const made = await page.request.post('/v1/library-artifacts', { data });
  const { id } = v.parse(v.object({ id: v.string() }), await made.json());
  const open = async () => {
    const own = await context.newPage();
    await own.goto(`/artifact/${id.replace('art_', '')}`);
    await own.getByRole('grid').waitFor();
    return own;
  };
  const tunnel = await open();
  await write(tunnel, 'A1', 'Train');
  await tunnel.locator('[data-save="saved"]').waitFor();
  await tunnel.route('**/v1/**', (route) => route.abort());
  await write(tunnel, 'B1', '120');
  await write(tunnel, 'B2', '30');
  const desk = await open();
  await write(desk, 'B2', '25');
  await expect.poll(() => storedIn(desk, 'B2')).toBe('25');
  // As when it crashes: it is told nothing.
  await tunnel.close();

  const again = await open();
  await expect(again.getByText('B2 was changed twice: “30” here, “25” elsewhere.')).toBeVisible();
  await expect.poll(() => storedIn(again, 'B1')).toBe('120');
  await again.getByRole('button', { name: 'Take mine' }).click();
  await expect.poll(() => storedIn(again, 'B2')).toBe('30');
  expect(await textIn(again, 'A1')).toBe('Train');
});

test('what a file says about its cells is answered, and goes along with it', async ({
  signedIn: page,
}) => {
  const cells = [[{ value: 'Train' }, { value: 120 }]];
  const bytes = writeComments(newWorkbook([{ name: 'Trip', rows: cells }]), [
    { sheet: 'Trip', ref: 'A1', author: 'Bo', text: 'By train?' },
    { sheet: 'Trip', ref: 'B1', author: 'Bo', text: 'So dear?' },
  ]);
  const data = { kind: 'document', format: 'xlsx', title: 'Trip' };
  const made = await page.request.post('/v1/library-artifacts', { data });
  const { id } = v.parse(v.object({ id: v.string() }), await made.json());
  await page.goto(`/artifact/${id.replace('art_', '')}?pane=comments`);
  const asset = await assetOf(page);
  const etag = (await page.request.head(asset)).headers()['etag'] ?? '';
  const contentBase64 = Buffer.from(bytes).toString('base64');
  await page.request.put(asset, { headers: { 'If-Match': etag }, data: { contentBase64 } });
  await page.reload();

  const thread = (words: string) => page.getByRole('article').filter({ hasText: words });
  await thread('So dear?').getByRole('button', { name: 'Reply' }).click();
  await page.getByRole('textbox', { name: 'Reply' }).fill('It is Easter');
  await page.keyboard.press('Enter');
  await expect(thread('So dear?')).toContainText('It is Easter');
  await thread('By train?').getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await expect(thread('By train?')).toHaveCount(0);
  await page.reload();
  await expect(thread('So dear?')).toHaveCount(1);
  await expect(thread('By train?')).toHaveCount(0);
  await page.getByRole('button', { name: /^Thread 1/ }).click();
  await expect(contentOf(page)).toHaveValue('120');

  // An agent that is called there answers while the person looks on.
  const comment = page.getByRole('textbox', { name: 'Write a comment' });
  await comment.pressSequentially('@Dov');
  await page.getByRole('option').first().click();
  await comment.pressSequentially('is that right?\n');
  await expect(thread('is that right?')).toContainText('I’ve changed nothing here');
  await thread('is that right?').getByRole('button', { name: 'Delete' }).first().click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();

  const downloading = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download' }).click();
  const file = new Uint8Array(await readFile(await (await downloading).path()));
  const text = expect.stringMatching(/^So dear\?\nAda.*: It is Easter$/);
  expect(readComments(file)).toMatchObject([{ ref: 'B1', author: 'Bo', text }]);
});

const contentOf = (page: Page) => page.getByRole('textbox', { name: 'Value or formula' });

async function choose(page: Page, ref: string) {
  const reference = page.getByRole('textbox', { name: 'Cell', exact: true });
  await reference.fill(ref);
  await reference.press('Enter');
  await expect(reference).toHaveValue(ref);
}

async function textIn(page: Page, ref: string): Promise<string> {
  await choose(page, ref);
  return contentOf(page).inputValue();
}

async function write(page: Page, ref: string, text: string) {
  await choose(page, ref);
  await page.keyboard.type(`${text}\n`);
}

/** The address of the file that a page shows. */
async function assetOf(page: Page): Promise<string> {
  const id = /artifact\/([^/?]+)/.exec(page.url())?.[1] ?? '';
  const address = `/v1/library-artifacts/${id}`;
  const answer = await (await page.request.get(`${address}/manifest`)).json();
  const schema = v.object({ metadata: v.object({ primaryFile: v.string() }) });
  return `${address}/asset/${encodeURI(v.parse(schema, answer).metadata.primaryFile)}`;
}

/** What the stored file says, which agents and other programs read. */
async function storedIn(page: Page, ref: string): Promise<string | undefined> {
  const answer = await page.request.get(await assetOf(page));
  const [sheet] = readWorkbookAndProperties(new Uint8Array(await answer.body())).sheets;
  return sheet?.cells.get(ref)?.value;
}
