import type { Page } from '@playwright/test';
import type { RunningService } from '../service/startService.ts';
import { startTestService } from '../service/testService.ts';
import { readText, writeFile, type Workspace } from '../service/threads/threadFiles.ts';
import { expect, test as base } from './journey.ts';
import { signIn } from './signIn.ts';
import { storeAnswer } from './storedFiles.ts';
import { storeThread } from './storedThread.ts';
import { violationsOf } from './violations.ts';

const PLAN = `---
owner: Ada
---

Harbour week
============

Some __old__ signs,  and two spaces.

* [ ] Ask the harbour master
* [x] Book the boat

| Day    | Cost |
| ------ | ---: |
| Monday |   10 |

![The harbour](https://pictures.example/a.png)

That is all.
`;

interface Files extends Workspace {
  running: RunningService;
  read(path: string): string | undefined;
  /** What agents do. */
  write(path: string, content: string | Uint8Array): void;
}

const test = base.extend<{ files: Files }>({
  files: async ({ page }, use) => {
    const running = await startTestService();
    const { service, address } = running;
    const accountId = service.accounts.signIn('ada@example.org', 'en').account.id;
    const threadId = storeThread(service, accountId, 1);
    const workspace = { accountId, threadId };
    await page.goto(`${address}/native/sign-in`);
    await signIn(page, 'ada@example.org');
    await use({
      ...workspace,
      running,
      read: (path) => readText(service, workspace, path),
      write: (path, content) => void writeFile(service, workspace, path, content),
    });
    await running.stop();
  },
});

/** Opens a text that an agent has written. */
async function open(page: Page, files: Files, path: string, content: string | Uint8Array) {
  const { running, accountId, threadId } = files;
  const answer = {
    question: 'What is there?',
    answer: `See \`${path}\`.`,
    wrote: { [path]: content },
  };
  storeAnswer(running.service, accountId, threadId, answer);
  await page.goto(`${running.address}/thread/${threadId}`);
  await page.getByRole('button', { name: new RegExp(`^${path} `) }).press('Enter');
  return page.getByRole('textbox', { name: path });
}

for (const [width, colorScheme] of [
  [360, 'dark'],
  [1440, 'light'],
] as const) {
  test(`a person and an agent write in one plan, also without a network, at ${width} px`, async ({
    page,
    context,
    files,
  }) => {
    await page.setViewportSize({ width, height: 800 });
    await page.emulateMedia({ colorScheme });
    const text = await open(page, files, 'plan.md', PLAN);
    await expect(text.getByRole('cell', { name: 'Monday' })).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);

    await text.getByRole('checkbox', { name: 'Task: Ask the harbour master' }).check();
    await expect.poll(() => files.read('plan.md')).toBe(PLAN.replace('[ ] Ask', '[x] Ask'));
    await context.setOffline(true);
    await text.getByText('That is all.').click();
    await page.keyboard.press('End');
    await page.keyboard.type(' Or is it?');
    await expect(page.getByText('Not saved yet.')).toBeVisible();
    const before = files.read('plan.md') ?? '';
    files.write(
      'plan.md',
      before.replace('* [x] Book the boat', '* [x] Book the big boat\n* [ ] Pay it'),
    );
    await context.setOffline(false);

    const both = PLAN.replace('[ ] Ask', '[x] Ask')
      .replace('Book the boat', 'Book the big boat\n* [ ] Pay it')
      .replace('That is all.', 'That is all. Or is it?');
    await expect.poll(() => files.read('plan.md'), { timeout: 30_000 }).toBe(both);
    await expect(text.getByText('Pay it', { exact: true })).toBeVisible();
    await expect(page.getByText('Saved', { exact: true })).toBeVisible();

    await page.getByRole('button', { name: 'History' }).click();
    const history = page.getByRole('complementary', { name: 'History' });
    await expect(history.getByRole('listitem')).toHaveCount(4);
    expect(await violationsOf(page)).toEqual([]);
    await history.getByRole('button', { name: 'Compare' }).last().click();
    await expect(page.getByText('That is all. Or is it?').last()).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);
  });
}

test('a plan is written by keyboard alone, and closing it keeps the last word', async ({
  page,
  files,
}) => {
  const text = await open(page, files, 'plan.md', 'Tea\n');
  await text.waitFor();
  while (!(await text.evaluate((field) => field === document.activeElement))) {
    await page.keyboard.press('Tab');
  }
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  await press('Control+End', 'Enter');
  await page.keyboard.type('/task');
  await press('Enter');
  await page.keyboard.type('Boil water');
  await press('Enter', 'Enter');
  await page.keyboard.type('/table');
  await press('Enter');
  await page.keyboard.type('Cups');
  await press('Tab');
  await page.keyboard.type('4');
  // The bar of the table, its columns, the last entry.
  await page.getByRole('toolbar', { name: 'Table' }).waitFor();
  await press('Alt+F10', 'ArrowRight', 'ArrowRight', 'Enter');
  await expect(page.getByRole('menuitem', { name: 'left' })).toBeFocused();
  await press('ArrowUp', 'Enter');
  await page.keyboard.type('Five');
  // The bar of the selected word, its second button.
  await press('Control+Shift+ArrowLeft');
  await page.getByRole('toolbar', { name: 'Formatting' }).waitFor();
  await press('Alt+F10', 'ArrowRight', 'Enter');
  await press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect.poll(() => files.read('plan.md')).toBe(`Tea

- [ ] Boil water

| Cups | **Five** |
| --- | --- |
|  |  |
|  |  |
`);
});

test('words outlive the tab that was cut off without a network, beside those of an agent', async ({
  page,
  context,
  files,
}) => {
  const text = await open(page, files, 'plan.md', PLAN);
  await text.getByText('That is all.').click();
  await context.setOffline(true);
  await page.keyboard.press('End');
  await page.keyboard.type(' Or is it?');
  await expect(page.getByText('Not saved yet.')).toBeVisible();
  const address = page.url();
  await page.close();
  const others = PLAN.replace('Book the boat', 'Book the big boat');
  files.write('plan.md', others);
  await context.setOffline(false);

  const again = await context.newPage();
  await again.goto(address);
  await again.getByRole('button', { name: /^plan.md / }).press('Enter');
  const back = again.getByRole('region', { name: 'Notifications' }).getByText(/changes are back/);
  await expect(back).toBeVisible();
  const both = others.replace('That is all.', 'That is all. Or is it?');
  await expect.poll(() => files.read('plan.md')).toBe(both);
  await again.reload();
  await again.getByRole('button', { name: /^plan.md / }).press('Enter');
  await expect(again.getByRole('textbox', { name: 'plan.md' })).toContainText('Or is it?');
  await expect(back).toBeHidden();
  expect(files.read('plan.md')).toBe(both);
});

test('a long text and one in an older encoding are read, and cannot be harmed', async ({
  page,
  files,
}) => {
  const old = Buffer.from('# Zürich\r\n\r\n- [ ] Grüezi\r\n', 'latin1');
  const text = await open(page, files, 'old.md', old);
  await expect(text.getByRole('heading', { name: 'Zürich' })).toBeVisible();
  await expect(page.getByText('it can be read but not edited')).toBeVisible();
  await expect(text).toHaveAttribute('contenteditable', 'false');
  await page.keyboard.press('Escape');

  await open(page, files, 'long.md', `${'Tea is ready. '.repeat(1000)}\n\n`.repeat(200));
  await expect(page.getByText('only its beginning (2 MB) is shown')).toBeVisible();
  await expect(page.getByRole('region', { name: 'Text', exact: true })).toContainText(
    'Tea is ready.',
  );
  await expect(page.getByRole('textbox', { name: 'long.md' })).toBeHidden();
  expect(await violationsOf(page)).toEqual([]);
});
