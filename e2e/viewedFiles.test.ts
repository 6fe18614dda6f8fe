import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { MODEL, MODEL_GOES_ON } from '../service/runs/scenarios/rare/tideModel.ts';
import { startTestService } from '../service/testService.ts';
import { writeFile } from '../service/threads/threadFiles.ts';
import { threads } from '../service/threads/threads.ts';
import { begin } from './conversation.ts';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';
import { storeAnswer } from './storedFiles.ts';
import { storeThread } from './storedThread.ts';
import { violationsOf } from './violations.ts';

const named = (page: Page, path: string) => page.getByRole('button', { name: path, exact: true });
const textOf = (page: Page) => page.getByRole('region', { name: 'Text', exact: true });

test('a file that an agent has named opens before it is there, comes, and grows', async ({
  page,
}) => {
  const { service, address, stop } = await startTestService();
  const { id: accountId } = service.accounts.signIn('ada@example.org', 'en').account;
  const threadId = storeThread(service, accountId, 1);
  storeAnswer(service, accountId, threadId, {
    question: 'How high is the water?',
    answer: 'The model will be in `tides/model.py`, and begins at `tides/model.py:9`.',
  });
  threads.change(service, accountId, threadId, (thread) => ({ ...thread, status: 'running' }));
  const write = (text: string) =>
    writeFile(service, { accountId, threadId }, 'tides/model.py', text);
  await page.goto(`${address}/native/sign-in`);
  await signIn(page, 'ada@example.org');
  await page.goto(`${address}/thread/${threadId}`);

  await named(page, 'tides/model.py').click();
  await expect(page.getByText('hasn’t handed over this file yet')).toBeVisible();
  const model = textOf(page);
  write(MODEL);
  await expect(model.getByText('def height')).toBeVisible();
  write(MODEL + MODEL_GOES_ON);
  await expect(model.getByText('def high_tides')).toBeVisible();

  await named(page, 'tides/model.py:9').click();
  await expect(page).toHaveURL(/\/file\/tides\/model\.py\?line=9$/);
  const marked = model.locator('[data-target]');
  await expect(marked).toHaveText(/^def height/);
  await expect(marked.locator('.tok-function')).toHaveText('height');
  await page.reload();
  await expect(marked).toHaveText(/^def height/);
  await page.getByRole('button', { name: 'Close', exact: true }).click();
  await expect(page).toHaveURL(/\/thread\/[\w-]+$/);
  await stop();
});

for (const width of [360, 1440]) {
  test(`files are read as they are, and a path says why it opens nothing, at ${width} px`, async ({
    page,
  }) => {
    await page.setViewportSize({ width, height: 800 });
    const { service, address, stop } = await startTestService();
    const { id } = service.accounts.signIn('ada@example.org', 'en').account;
    const threadId = storeThread(service, id, 1);
    const log = Array.from({ length: 3_000 }, (_, n) => `${n + 1} ${'tea '.repeat(250)}\n`).join(
      '',
    );
    storeAnswer(service, id, threadId, {
      question: 'What is there?',
      answer:
        'The notes `old/notes.txt`, the log `out/tea.log:1500`, `out/gone.py`, and `x/../../../etc/hosts.txt`.',
      wrote: { 'old/notes.txt': Buffer.from('Zürich\r\n', 'latin1'), 'out/tea.log': log },
    });
    await page.goto(`${address}/native/sign-in`);
    await signIn(page, 'ada@example.org');
    await page.goto(`${address}/thread/${threadId}`);
    const close = page.getByRole('button', { name: 'Close', exact: true });

    await named(page, 'old/notes.txt').click();
    await expect(textOf(page)).toHaveText('Zürich');
    expect(await violationsOf(page)).toEqual([]);
    await close.click();

    await named(page, 'out/tea.log:1500').click();
    await expect(textOf(page).locator('[data-target]')).toBeInViewport();
    await expect(page.getByText('only its beginning is shown (2 MB)')).toBeVisible();
    const saving = page.waitForEvent('download');
    await page.getByRole('link', { name: 'Download' }).last().click();
    const saved = await readFile(await (await saving).path());
    expect(digestOf(saved)).toBe(digestOf(log));
    await close.click();

    await named(page, 'out/gone.py').click();
    await expect(page.getByText('This file doesn’t exist in this conversation.')).toBeVisible();
    await close.click();
    await named(page, 'x/../../../etc/hosts.txt').click();
    await expect(page.getByText('This path leads out').last()).toBeVisible();
    await stop();
  });
}

const digestOf = (bytes: string | Uint8Array) => createHash('sha256').update(bytes).digest('hex');

test('the way back closes a file over the page first, and leaves the page then', async ({
  signedIn: page,
}) => {
  const address = await begin(page, 'Prepare a lesson about volcanoes');
  await page
    .getByRole('button', { name: /^lesson-volcanoes/ })
    .last()
    .click();
  const file = page.getByRole('dialog', { name: /^lesson-volcanoes/ });
  await expect(file).toBeVisible();
  await page.goBack();
  await expect(file).toBeHidden();
  await expect(page).toHaveURL(address);
  await page.goBack();
  await expect(page).toHaveURL('/');
});

test('a film plays, and an answer is taken along with its looks and its formulas', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const { service, address, stop } = await startTestService();
  const { id } = service.accounts.signIn('ada@example.org', 'en').account;
  const threadId = storeThread(service, id, 1);
  const answer = 'The **film** is `out/tides.webm`, and \\(h_0 * t_1\\,dt\\) the height.';
  const film = await readFile(join(import.meta.dirname, '../service/artifacts/samples/tides.webm'));
  const wrote = { 'out/tides.webm': film };
  storeAnswer(service, id, threadId, { question: 'How high?', answer, wrote });
  await page.goto(`${address}/native/sign-in`);
  await signIn(page, 'ada@example.org');
  await page.goto(`${address}/thread/${threadId}`);

  await page.getByRole('button', { name: 'Copy the answer' }).first().click();
  await expect(page.getByRole('button', { name: 'Copied' })).toBeVisible();
  const copied = await page.evaluate(async () => {
    const [item] = await navigator.clipboard.read();
    const read = async (type: string) => (await item?.getType(type))?.text();
    return [await read('text/plain'), await read('text/html')];
  });
  expect(copied[0]).toBe(answer);
  expect(copied[1]).toContain('The <strong>film</strong> is <code>out/tides.webm</code>');
  expect(copied[1]).toContain('\\(h_0 * t_1\\,dt\\)');

  await named(page, 'out/tides.webm').click();
  const player = page.locator('video');
  await expect
    .poll(() => player.evaluate((one: HTMLVideoElement) => one.duration))
    .toBeGreaterThan(1);
  await stop();
});
