import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { begin, composerOf, say } from './conversation.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

interface Given {
  name: string;
  mimeType: string;
  content: string;
}

const table = (name: string, ...amounts: number[]): Given => ({
  name,
  mimeType: 'text/csv',
  content: ['amount', ...amounts].join('\n'),
});

/** A picture of 40 by 30 points, as a page draws it. */
const pictureIn = (page: Page) =>
  page.evaluate(async () => {
    const canvas = new OffscreenCanvas(40, 30);
    canvas.getContext('2d')?.fillRect(5, 5, 20, 10);
    const bytes = new Uint8Array(await (await canvas.convertToBlob()).arrayBuffer());
    return btoa(String.fromCharCode(...bytes));
  });

/** Lets files fall on whatever stands at this place; gives whether the page stays. */
function drop(page: Page, place: string, files: readonly Given[]): Promise<boolean> {
  const given = { place, files };
  return page.evaluate(({ place, files }) => {
    const dataTransfer = new DataTransfer();
    for (const { name, mimeType, content } of files) {
      dataTransfer.items.add(new File([content], name, { type: mimeType }));
    }
    const event = { dataTransfer, bubbles: true, cancelable: true };
    const target = document.querySelector(place);
    target?.dispatchEvent(new DragEvent('dragover', event));
    return target?.dispatchEvent(new DragEvent('drop', event)) === false;
  }, given);
}

/** Pastes a picture that was copied as such, perhaps with the cells that it shows. */
function pastePicture(page: Page, picture: string, cells?: string): Promise<void> {
  return composerOf(page).evaluate(
    (field, { picture, cells }) => {
      const clipboardData = new DataTransfer();
      const bytes = Uint8Array.from(atob(picture), (letter) => letter.charCodeAt(0));
      clipboardData.items.add(new File([bytes], 'image.png', { type: 'image/png' }));
      if (cells !== undefined) {
        clipboardData.setData('text/plain', cells);
        clipboardData.setData('text/html', `<table><td>${cells}</td></table>`);
      }
      const event = { clipboardData, bubbles: true, cancelable: true };
      field.dispatchEvent(new ClipboardEvent('paste', event));
    },
    { picture, cells },
  );
}

async function pick(page: Page, entry: string, files: readonly Given[]): Promise<void> {
  await page.getByRole('button', { name: 'Attach', exact: true }).click();
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('menuitem', { name: entry }).click();
  const buffers = files.map(({ content, ...file }) => ({ ...file, buffer: Buffer.from(content) }));
  await (await choosing).setFiles(buffers);
}

const filesIn = (page: Page) => page.getByRole('list', { name: 'Files of your message' });
const fault = (page: Page, data: object) => page.request.post('/test/faults', { data });

/** Keeps back what the page asks for there, until the answer is called. */
async function holdBack(page: Page, address: string): Promise<() => void> {
  const { promise, resolve } = Promise.withResolvers<void>();
  await page.route(address, async (route) => {
    await promise;
    await route.continue();
  });
  return resolve;
}

test('files are dropped, picked and pasted, and only what is left goes along', async ({
  signedIn: page,
}) => {
  await begin(page, 'Hello');
  const files = filesIn(page);
  expect(await drop(page, 'header, nav', [table('may.csv', 10, 20), table('june.csv', 5)])).toBe(
    true,
  );
  await pick(page, 'Files', [table('july.csv', 400)]);
  const picture = await pictureIn(page);
  await pastePicture(page, picture, '12\t13');
  await pastePicture(page, picture);
  await expect(files.getByRole('listitem')).toHaveCount(4);
  // A picture without a name is called after the day and the time.
  await expect(files.getByText(/^\d{4}-\d\d-\d\d \d\d\.\d\d\.\d\d\.png$/)).toBeVisible();

  await page.getByRole('button', { name: 'Remove july.csv' }).click();
  await say(page, 'What do they add up to?');
  await expect(files).toBeHidden();
  const answer = page.locator('.dv-msg-agent').last();
  await expect(answer).toContainText(/may\.csv[^]*30 in total/);
  await expect(answer).toContainText(/june\.csv[^]*5 in total/);
  await expect(page.getByText('july.csv')).toHaveCount(0);

  const thread = `/v1${new URL(page.url()).pathname}`;
  const kept = await (await page.request.get(`${thread}/files`)).text();
  expect(kept).toContain('may.csv');
  expect(kept).not.toContain('july.csv');
  const made = page.getByRole('listitem').filter({ hasText: 'may-clean.csv' });
  const downloading = page.waitForEvent('download');
  await made.getByRole('link', { name: 'Download' }).click();
  const bytes = await readFile(await (await downloading).path());
  const told = await (await page.request.get(`${thread}/events`)).text();
  expect(told).toContain(createHash('sha256').update(bytes).digest('hex'));
});

test('a message waits for its files, and both stay where they belong', async ({
  signedIn: page,
}) => {
  const elsewhere = await begin(page, 'Hello');
  await begin(page, 'Hello');
  const letGo = await holdBack(page, '**/v1/sync/blobs/upload-url');
  await drop(page, 'main', [table('may.csv', 10, 20)]);
  await say(page, 'Add this up');
  await expect(page.getByText('Your message goes as soon as the files are there.')).toBeVisible();
  await expect(composerOf(page)).toHaveValue('Add this up');

  await page
    .locator(`a[href="${new URL(elsewhere).pathname}"]`)
    .first()
    .click();
  await page.waitForURL(elsewhere);
  await expect(filesIn(page)).toBeHidden();
  await page.goBack();
  letGo();
  await expect(page.locator('.dv-msg-moi').last()).toContainText('Add this up');
  await expect(page.locator('.dv-msg-agent').last()).toContainText('may.csv');
  await page.goto(elsewhere);
  await expect(page.locator('.dv-msg-agent').last()).toBeVisible();
  await expect(page.getByText('may.csv')).toHaveCount(0);
});

test('an upload that fails keeps words and files, and sending tries again', async ({
  signedIn: page,
}) => {
  await begin(page, 'Hello');
  await drop(page, 'main', [table('may.csv', 10, 20)]);
  await expect(filesIn(page).getByRole('listitem')).toHaveCount(1);
  await expect(filesIn(page).locator('[aria-busy]')).toHaveCount(0);
  await fault(page, { path: '/v1/sync/blobs/upload-url', status: 400, delayMs: 1000 });
  await drop(page, 'main', [table('june.csv', 5)]);
  await say(page, 'Add these up');
  await expect(page.getByText(/^june\.csv couldn’t be uploaded: /)).toBeVisible();
  await expect(composerOf(page)).toHaveValue('Add these up');
  await expect(filesIn(page).getByRole('listitem')).toHaveCount(2);

  await composerOf(page).press('Enter');
  await expect(filesIn(page)).toBeHidden();
  await expect(page.locator('.dv-msg-agent').last()).toContainText('june.csv');
});

test('a conversation starts with twenty files at most, which the page does not lose', async ({
  signedIn: page,
}) => {
  await page.goto('/');
  await expect(composerOf(page)).toBeVisible();
  const files = Array.from({ length: 21 }, (_, index) => table(`${index + 1}.csv`, index));
  await drop(page, 'main', files);
  await expect(page.getByText(/20 files at most.*: 21\.csv$/)).toBeVisible();

  const asking = page.waitForEvent('dialog');
  await page.close({ runBeforeUnload: true });
  const question = await asking;
  expect(question.type()).toBe('beforeunload');
  await question.dismiss();

  await fault(page, { path: '/v1/threads/start', status: 400 });
  await say(page, 'Read them');
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(filesIn(page).getByRole('listitem')).toHaveCount(20);
  const letGo = await holdBack(page, '**/v1/threads/start');
  await composerOf(page).press('Enter');
  await expect(filesIn(page).locator('[aria-busy]')).toHaveCount(20);
  // What comes too late for the start goes along all the same.
  await drop(page, 'main', [table('late.csv', 1)]);
  letGo();
  await page.waitForURL('**/thread/*');
  await expect(page.getByText('20.csv', { exact: true }).first()).toBeVisible();
  await expect(filesIn(page).getByText('late.csv', { exact: true })).toBeVisible();
});

for (const width of [360, 1440]) {
  test(`a picture is drawn on, at ${width} px`, async ({ signedIn: page }) => {
    await page.setViewportSize({ width, height: 800 });
    await begin(page, 'Hello');
    await pastePicture(page, await pictureIn(page));
    const draw = page.getByRole('button', { name: /^Edit .*png$/ });
    await expect(draw).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);

    await draw.click();
    await page.getByRole('button', { name: 'Add a frame' }).click();
    const frame = page.getByRole('button', { name: 'Frame 1' });
    await expect(frame).toBeFocused();
    const before = await frame.boundingBox();
    await page.keyboard.press('ArrowRight');
    await page.keyboard.press('Shift+ArrowDown');
    const after = await frame.boundingBox();
    expect(after?.x).toBeGreaterThan(before?.x ?? 0);
    expect(after?.height).toBeGreaterThan(before?.height ?? 0);
    expect(await violationsOf(page)).toEqual([]);
    await page.getByRole('button', { name: 'Attach to the message' }).click();
    await expect(filesIn(page).getByText(/\(drawn on\)\.png$/)).toBeVisible();

    // What was drawn is there the next time, and can still be undone.
    await draw.first().click();
    await expect(frame).toBeVisible();
    await page.getByRole('button', { name: 'Undo' }).click();
    await expect(frame).toBeHidden();
  });
}
