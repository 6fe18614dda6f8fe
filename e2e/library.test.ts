import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

const rowOf = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name });

/** Picks files as a person does, from the menu of the drive. */
async function bringIn(page: Page, files: readonly { name: string; text: string }[]) {
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Add' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Import files' }).press('Enter');
  const picked = files.map(({ name, text }) => ({
    name,
    mimeType: 'text/markdown',
    buffer: Buffer.from(text),
  }));
  await (await chooser).setFiles(picked);
}

async function makeFolder(page: Page, name: string) {
  await page.getByRole('button', { name: 'Add' }).press('Enter');
  await page.getByRole('menuitem', { name: 'New folder' }).press('Enter');
  await page.keyboard.type(name);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('link', { name })).toBeVisible();
}

test('files are brought in, found, renamed, moved, deleted and taken back by keyboard alone', async ({
  signedIn: page,
}) => {
  await page.goto('/library/mine');
  await makeFolder(page, 'Flat');
  await bringIn(page, [
    { name: 'lease.md', text: 'The tenant waters the marigolds.' },
    { name: 'keys.md', text: 'Two for the door, one for the cellar.' },
    { name: 'meter.md', text: 'Read on the first of May.' },
  ]);
  await expect(page.getByText('3 files imported')).toBeVisible();

  // By a word that stands in it alone.
  await page.keyboard.press('ControlOrMeta+f');
  await page.keyboard.type('marigolds');
  await expect(page.getByRole('link', { name: 'keys.md' })).toHaveCount(0);
  await page.getByRole('link', { name: 'lease.md' }).focus();
  await page.keyboard.press('F2');
  await page.keyboard.press('ControlOrMeta+a');
  await page.keyboard.type('Rental contract.md');
  await page.keyboard.press('Enter');
  const contract = page.getByRole('link', { name: 'Rental contract.md' });
  await expect(contract).toBeFocused();
  await page.keyboard.press('ControlOrMeta+f');
  await page.keyboard.press('Delete');

  // A range of two; they came together, so either may be the newer one.
  const last = page.getByRole('link', { name: 'meter.md' });
  await page
    .getByRole('link', { name: /^(keys|meter)\.md$/ })
    .first()
    .focus();
  await page.keyboard.press('Shift+ArrowDown');
  await expect(page.getByText('2 chosen')).toBeVisible();
  await page.keyboard.press('Delete');
  const question = page.getByRole('dialog', { name: 'Delete 2 items?' });
  await question.getByRole('button', { name: 'Delete' }).press('Enter');
  await expect(last).toHaveCount(0);
  await page.keyboard.press('ControlOrMeta+z');
  await expect(last).toBeVisible();

  await contract.focus();
  await page.keyboard.press('x');
  await page.getByRole('button', { name: 'Move' }).press('Enter');
  await page.keyboard.type('flat');
  await page.getByRole('radio', { name: 'Flat' }).press('Space');
  await page.keyboard.press('Enter');
  await expect(contract).toHaveCount(0);
  await page.getByRole('link', { name: 'Flat' }).press('Enter');
  await expect(contract).toBeVisible();
});

test('all but two of a list that is longer than the page move, and come back', async ({
  signedIn: page,
}) => {
  await page.goto('/library/mine');
  await makeFolder(page, 'Flat');
  const numbers = Array.from({ length: 60 }, (_, index) => index + 1);
  await Promise.all(
    numbers.map((number) =>
      page.request.post('/v1/library-artifacts', {
        data: { kind: 'document', format: 'md', title: `Bill ${number}` },
      }),
    ),
  );
  await page.goto('/library/mine?sort=name');
  await page.getByRole('checkbox', { name: 'Select all' }).check();
  await page.getByRole('button', { name: /^Select all \d+$/ }).click();
  for (const name of ['Bill 2', 'Bill 10', 'Flat']) {
    await page.getByRole('checkbox', { name: `Choose ${name}`, exact: true }).uncheck();
  }
  await page.getByRole('button', { name: 'Move' }).click();
  const question = page.getByRole('dialog', { name: 'Move' });
  await question.getByText('Flat', { exact: true }).click();
  await question.getByRole('button', { name: 'Move' }).click();
  const bills = page.getByRole('link', { name: /^Bill/ });
  await expect(bills).toHaveCount(2);
  await expect(bills.last()).toHaveAccessibleName('Bill 10');
  await page.keyboard.press('ControlOrMeta+z');
  await expect(page.getByRole('link', { name: 'Bill 3', exact: true })).toBeVisible();
  await page.getByRole('link', { name: 'Flat', exact: true }).click();
  await expect(page.getByText('This folder is empty')).toBeVisible();
});

test('a row is renewed in place when its file changes elsewhere, and the list is not read again', async ({
  signedIn: page,
}) => {
  await page.goto('/library/mine');
  await bringIn(page, [
    { name: 'first.md', text: 'One.' },
    { name: 'second.md', text: 'Two.' },
  ]);
  await expect(page.getByText('2 files imported')).toBeVisible();
  const href = await page.getByRole('link', { name: 'first.md' }).getAttribute('href');
  const id = href?.split('/').at(-1);
  // What the import makes stale has been read.
  await page.waitForLoadState('networkidle');
  const lists: string[] = [];
  page.on('request', (request) => {
    const { pathname, search } = new URL(request.url());
    if (pathname === '/v1/library-artifacts' && !search.includes('pinned')) lists.push(search);
  });
  const contentBase64 = Buffer.from('A longer text than before.').toString('base64');
  await page.request.put(`/v1/library-artifacts/${id}/asset/first.md`, { data: { contentBase64 } });
  await expect(rowOf(page, 'first.md')).toContainText('26 bytes');
  expect(lists).toEqual([]);
});

test('a file that does not arrive says why, and comes with the next try', async ({
  signedIn: page,
}) => {
  await page.goto('/library/mine');
  await page.request.post('/test/faults', {
    data: { path: '/v1/library-artifacts/documents', status: 500, count: 1 },
  });
  await bringIn(page, [{ name: 'plan.md', text: 'Soon.' }]);
  const notice = page.getByRole('alert').filter({ hasText: 'plan.md' });
  await notice.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('link', { name: 'plan.md' })).toBeVisible();
  await expect(notice).toHaveCount(0);
});

for (const width of [360, 1440]) {
  test(`nothing keeps anybody from using the files at ${width} pixels`, async ({
    signedIn: page,
  }) => {
    await page.setViewportSize({ width, height: 800 });
    await page.goto('/library/mine');
    await makeFolder(page, 'Flat');
    await bringIn(page, [
      { name: 'lease.md', text: '' },
      { name: 'keys.md', text: 'Two.' },
    ]);
    await expect(page.getByRole('link', { name: 'keys.md' })).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);
    await page.getByRole('link', { name: 'keys.md' }).press('x');
    await expect(page.getByText('1 chosen')).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);
    await page.goto('/library/mine?view=grid');
    await expect(page.getByRole('link', { name: 'keys.md' })).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);
  });
}

test('a long list that is come back to stands where it was left, before anything is read anew', async ({
  browser,
}) => {
  const service = await startOwnService(undefined, ['--more-files', '300']);
  const page = await browser.newPage({ baseURL: service.address });
  await page.goto('/native/sign-in');
  await signIn(page, 'ada@example.org');
  const row = page.locator('[data-select-id]').nth(200);
  for (const view of ['list', 'grid']) {
    await page.goto(`/library/mine?recency=30d&start=250&view=${view}`);
    await row.scrollIntoViewIfNeeded();
    // Its facts come as it comes into view.
    await expect(row.getByRole('link')).toBeInViewport();
    const before = await row.boundingBox();
    await page.getByRole('link', { name: 'Trash' }).click();
    await expect(page.getByRole('heading', { name: 'Trash' })).toBeVisible();
    await page.route('**/v1/library-artifacts?*', () => {});
    await page.goBack();
    await expect(row.getByRole('link')).toBeInViewport();
    await expect.poll(async () => (await row.boundingBox())?.y).toBeCloseTo(before?.y ?? 0, 0);
    await page.unrouteAll();
  }
  await service.stop();
});
