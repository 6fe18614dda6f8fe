import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import type { Download, Page } from '@playwright/test';
import { startTestService } from '../service/testService.ts';
import { writeFile } from '../service/threads/threadFiles.ts';
import { begin } from './conversation.ts';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';
import { storeAnswer } from './storedFiles.ts';
import { storeThread } from './storedThread.ts';
import { violationsOf } from './violations.ts';

const detailsOf = (page: Page) =>
  page.getByRole('dialog').or(page.getByRole('complementary', { name: 'Details' }));

for (const width of [360, 1440]) {
  test(`files stand under the answer that names them, and in the details, at ${width} px`, async ({
    page,
  }) => {
    await page.setViewportSize({ width, height: 800 });
    const { service, address, stop } = await startTestService();
    const { id } = service.accounts.signIn('ada@example.org', 'en').account;
    const threadId = storeThread(service, id, 1);
    const table = 'month,amount\nMay,10\n';
    storeAnswer(service, id, threadId, {
      question: 'What is there?',
      answer: 'The table `tables/may.csv`, `my notes.md` and other.md. Nothing is in gone.md.',
      wrote: { 'tables/may.csv': table, 'texts/my notes.md': 'Notes' },
      tooLarge: 2,
    });
    for (const name of ['other.md', ...Array(60).keys()]) {
      writeFile(service, { accountId: id, threadId }, `more/${name}`, `${name}`);
    }
    await page.goto(`${address}/native/sign-in`);
    await signIn(page, 'ada@example.org');
    await page.goto(`${address}/thread/${threadId}`);

    const files = page.getByRole('list', { name: 'Files' }).getByRole('listitem');
    await expect(files).toHaveText([/may\.csv/, /my notes\.md/, /other\.md/]);
    const saving = page.waitForEvent('download');
    await files.first().getByRole('link', { name: 'Download' }).click();
    expect(await digestOf(await saving)).toBe(createHash('sha256').update(table).digest('hex'));

    if (width === 360) {
      await page.getByRole('button', { name: 'Page actions' }).click();
      await page.getByRole('menuitem', { name: 'Details' }).click();
    } else await page.getByRole('link', { name: 'Details' }).click();
    const details = detailsOf(page);
    await expect(details.getByText('2 files weren’t kept')).toBeVisible();
    await expect(details.getByRole('listitem')).toHaveCount(50);
    expect(await violationsOf(page)).toEqual([]);
    await details.getByRole('link', { name: 'Show more files' }).click();
    await expect(details.getByRole('listitem')).toHaveCount(63);

    const search = details.getByRole('searchbox');
    await search.fill('notes');
    await expect(details.getByRole('listitem')).toHaveText([/my notes\.md/]);
    await search.fill('nowhere');
    await expect(details.getByText('No file has this name.')).toBeVisible();
    await page.reload();
    await expect(search).toHaveValue('nowhere');
    await search.fill('');
    await expect(details.getByRole('listitem')).toHaveCount(50);

    await details.getByRole('heading', { name: 'Details' }).last().click();
    await page.keyboard.press('Escape');
    await expect(details).toBeHidden();
    await expect(page).toHaveURL(({ search }) => search === '');
    await stop();
  });
}

test('a command that goes on is stopped from the details, and stays stopped', async ({
  signedIn: page,
}) => {
  await begin(page, '/play toolCards');
  await page.getByRole('link', { name: 'Details' }).click();
  const details = detailsOf(page);
  const command = details.getByRole('listitem').filter({ hasText: 'sleep 600 &' });
  await expect(command).toContainText(/[2-9]\ss/);
  await command.getByRole('button', { name: 'Stop' }).click();
  await page.getByRole('menuitem', { name: 'Stop this work' }).click();
  await details.getByRole('link', { name: '1 stopped' }).click();
  await expect(command.last()).toContainText('Stopped');
  await page.reload();
  await expect(command.last()).toContainText('Stopped');
});

async function digestOf(download: Download): Promise<string> {
  return createHash('sha256')
    .update(await readFile(await download.path()))
    .digest('hex');
}
