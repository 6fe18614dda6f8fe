import type { Page } from '@playwright/test';
import { expect, settingsLink, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const rowOf = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name });
/** In a long list they are counted at a glance, and not by their names. */
const rowsIn = (page: Page) => page.locator('[data-select-id]');
const fault = (page: Page, data: object) => page.request.post('/test/faults', { data });

/** Connects the account there, and opens OneDrive. */
async function connect(page: Page) {
  await page.goto('/library/onedrive');
  await page.getByRole('button', { name: 'Connect' }).click();
  await page.getByRole('button', { name: 'Allow' }).click();
  await page.getByRole('link', { name: 'See the files' }).click();
  await expect(page.getByRole('link', { name: 'Regatta' })).toBeVisible();
}

async function expectNoViolations(page: Page) {
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page), `at ${width} px`).toEqual([]);
  }
}

test('consent is refused, then given, and a long folder is read to its end', async ({
  signedIn: page,
}) => {
  await page.goto('/library');
  await page.getByRole('link', { name: 'OneDrive' }).first().click();
  await page.getByRole('button', { name: 'Connect' }).click();
  await page.getByRole('button', { name: 'Refuse' }).click();
  await expect(page.getByRole('alert')).toContainText('access was refused');
  await page.getByRole('button', { name: 'Connect' }).click();
  await page.getByRole('button', { name: 'Allow' }).click();
  await expect(page.getByText('Your Microsoft account is connected')).toBeVisible();
  await expectNoViolations(page);

  // Slower than anybody waits for a page: it opens, and the files come later.
  await fault(page, { path: '/v1/m365/files', delayMs: 4_000 });
  await page.getByRole('link', { name: 'See the files' }).click();
  await expect(page.locator('main [aria-busy="true"]')).toBeVisible();
  await page.getByRole('link', { name: 'Regatta' }).click();
  const photos = rowsIn(page);
  await expect(photos).toHaveCount(200);
  // Longer than the client waits unseen: the page says so, and goes on by itself.
  const busy = { status: 429, reason: 'throttled', retryAfterSeconds: 5 };
  await fault(page, { path: '/v1/m365/files', ...busy });
  const more = page.getByRole('link', { name: 'Show more' });
  await more.click();
  await expect(page.getByRole('alert')).toContainText('too many requests');
  await expect(photos).toHaveCount(200);
  await expect(photos).toHaveCount(400);
  await more.click();
  await expect(photos).toHaveCount(450);
  await expect(more).toBeHidden();
  await expect(page.getByRole('link', { name: 'Photo 450.jpg' })).toBeVisible();
});

test('a whole folder is deleted but for what has to stay', async ({ signedIn: page }) => {
  await connect(page);
  await page.getByRole('link', { name: 'Minutes' }).click();
  const files = rowsIn(page);
  await expect(files).toHaveCount(45);
  for (const [name, act] of [
    ['Minutes 04.docx', 'opens'],
    ['Minutes 08.docx', 'changes'],
  ] as const) {
    const there = await page.getByRole('link', { name }).getAttribute('href');
    await page.request.post(there ?? '', { form: { act } });
  }
  await page.getByRole('checkbox', { name: 'Select all' }).click();
  await page.getByRole('button', { name: 'Delete' }).click();
  const question = page.getByRole('dialog', { name: 'Delete 45 items?' });
  await expect(question).toContainText('and 40 more');
  await expectNoViolations(page);
  await fault(page, { path: '/v1/m365/items/delete', method: 'POST', cut: true });
  await question.getByRole('button', { name: 'Delete' }).click();

  await expect(page.getByRole('status').filter({ hasText: '42 items deleted' })).toBeAttached();
  const kept = page.getByRole('alert').getByRole('listitem');
  await expect(kept).toHaveText([
    /Minutes 04.docx · somebody has it open/,
    /Minutes 08.docx · changed meanwhile/,
    /Minutes 45.docx · your organisation keeps it/,
  ]);
  await expect(files).toHaveCount(3);

  // What stayed is chosen still, and the changed file goes as it is now: once the page has read that.
  await expect(files.filter({ hasText: 'Minutes 08' })).not.toContainText(/\b20\d\d\b/);
  await page.getByRole('button', { name: 'Delete' }).click();
  const again = page.getByRole('dialog', { name: 'Delete 3 items?' });
  await again.getByRole('button', { name: 'Delete' }).click();
  await expect(kept).toHaveCount(2);
  await expect(files).toHaveText([/04/, /45/]);
});

test('three files come along into a new conversation', async ({ signedIn: page }) => {
  await connect(page);
  for (const name of ['Backup.zip', 'Budget.xlsx', 'Tides.txt']) {
    await rowOf(page, name).getByRole('checkbox').click();
  }
  await fault(page, { path: '/v1/library/m365-attachment', status: 403, reason: 'forbidden' });
  await page.getByRole('link', { name: 'Talk about it' }).click();
  const files = page.getByRole('list', { name: 'Files of your message' });
  await expect(files.getByRole('alert')).toContainText('doesn’t give you access');
  await expect(files.getByRole('button', { name: /^Remove/ })).toHaveCount(2);
  await files.getByRole('button', { name: 'Try again' }).click();
  await expect(files.getByRole('button', { name: /^Remove/ })).toHaveCount(3);
  await expect(page).toHaveURL(({ pathname, search }) => pathname + search === '/');

  await page.getByRole('textbox').fill('What is in these?');
  await page.getByRole('textbox').press('Enter');
  await page.waitForURL(/\/thread\//);
  await expect(page.getByRole('main').getByText('Budget.xlsx').first()).toBeVisible();
});

test('a link and a copy stand in the library, and the link says when the account is gone', async ({
  signedIn: page,
}) => {
  await connect(page);
  await rowOf(page, 'Budget.xlsx').getByRole('checkbox').click();
  await page.getByRole('button', { name: 'More actions' }).click();
  await page.getByRole('menuitem', { name: 'Details' }).click();
  await expect(page.getByRole('region', { name: 'Who has access' })).toContainText('Owner');
  await expectNoViolations(page);
  await page.getByRole('link', { name: 'Copy here' }).first().click();
  await page.getByRole('dialog').getByRole('button', { name: 'Copy', exact: true }).click();
  await page.waitForURL(/\/artifact\//);

  await page.goto('/library/onedrive');
  await rowOf(page, 'Tides.txt').getByRole('checkbox').click();
  await page.getByRole('link', { name: 'Link', exact: true }).click();
  await expectNoViolations(page);
  await page.getByRole('dialog').getByRole('button', { name: 'Add the link' }).click();
  await page.waitForURL(/\/artifact\//);
  await expect(page.getByText('always up to date')).toBeVisible();
  const link = page.url();
  await page.goto('/library/mine');
  await expect(page.getByRole('link', { name: 'Budget.xlsx' })).toBeVisible();
  await expect(page.getByRole('link', { name: 'Tides.txt' })).toBeVisible();

  await page.goto('/settings');
  await settingsLink(page, 'Connections').click();
  await page.getByRole('link', { name: 'Disconnect' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Disconnect' }).click();
  await expect(page.getByText('The Microsoft account is disconnected')).toBeVisible();
  await page.goto(link);
  await expect(page.getByText('No Microsoft account is connected')).toBeVisible();
});

test('one search looks through one’s own files, OneDrive and every site', async ({
  signedIn: page,
}) => {
  // Who has connected nothing is not told of it at each search.
  await page.goto('/library/search?q=tides');
  await expect(page.getByRole('region', { name: 'My files' }).getByRole('link')).not.toHaveCount(0);
  await expect(page.getByRole('region', { name: 'OneDrive' })).toHaveCount(0);

  await connect(page);
  await page.goto('/library/search?q=budget');
  await expect(page.getByRole('region', { name: 'OneDrive' }).getByRole('link')).toHaveCount(1);
  const sites = page.getByRole('region', { name: 'SharePoint sites' });
  await expect(sites.getByRole('heading', { level: 3 })).toHaveCount(11);
  await expect(sites.getByText('doesn’t give you access')).toHaveCount(1);

  await page.goto('/library/sites');
  await expect(page.getByRole('main').getByRole('listitem')).toHaveCount(12);
  await page.getByRole('main').getByRole('link', { name: 'Harbour school' }).click();
  await page.getByRole('link', { name: 'Documents' }).click();
  await page.getByRole('main').getByRole('link', { name: 'Sailing' }).click();
  await expect(page.getByRole('heading', { name: 'Sailing' })).toBeVisible();
  await expectNoViolations(page);
});
