import type { Locator, Page } from '@playwright/test';
import { say } from './conversation.ts';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

const menuOf = (page: Page) => page.getByRole('navigation', { name: 'Conversations' });
const listOf = (page: Page) => page.getByRole('list', { name: 'Conversations' });

test('a thread is pinned, put into a section, renamed, archived and restored before the eyes of another browser', async ({
  signedIn: page,
  browser,
  service,
  email,
}) => {
  await page.goto('/threads');
  const elsewhere = await browser.newContext({ baseURL: service.address, locale: 'en' });
  const other = await elsewhere.newPage();
  await other.goto('/native/sign-in');
  await signIn(other, email);
  await other.goto('/threads');
  const seen = (list: string) => menuOf(other).getByRole('list', { name: list }).getByRole('link');

  await act(menuOf(page), 'Essere or stare?', 'Pin');
  await expect(seen('Pinned')).toHaveText(['Essere or stare?']);

  await act(menuOf(page), 'Essere or stare?', 'New section…');
  await page.getByRole('textbox', { name: 'Section name' }).fill('Grammar');
  await page.keyboard.press('Enter');
  await expect(seen('Grammar')).toHaveText(['Essere or stare?']);
  const moved = menuOf(page).getByRole('list', { name: 'Grammar' }).getByRole('link');
  await expect(moved).toBeFocused();
  await expect(menuOf(other).getByText('Pinned')).toBeHidden();

  await act(listOf(page), 'Ordering in a café', 'Grammar');
  await expect(seen('Grammar')).toHaveText(['Ordering in a café', 'Essere or stare?']);

  await act(listOf(page), 'Essere or stare?', 'Rename');
  await page.getByRole('textbox', { name: 'Title' }).fill('To be');
  await page.keyboard.press('Enter');
  await expect(seen('Grammar')).toHaveText(['Ordering in a café', 'To be']);
  await expect(listOf(other).getByRole('link', { name: 'To be' })).toBeVisible();

  await act(listOf(page), 'To be', 'Archive');
  await expect(seen('Grammar')).toHaveText(['Ordering in a café']);
  await expect(listOf(other).getByRole('link', { name: 'To be' })).toBeHidden();

  await other.getByRole('link', { name: 'Archived 1' }).click();
  await act(listOf(other), 'To be', 'Unarchive');
  await expect(moved).toHaveText(['Ordering in a café', 'To be']);
  await elsewhere.close();
});

test('who leaves while a conversation starts stays where they went, and finds it in the list', async ({
  atHome: page,
}) => {
  const answers = Promise.withResolvers<void>();
  await page.route('**/v1/threads/start', async (route) => {
    await answers.promise;
    await route.continue();
  });
  const sent = page.waitForRequest('**/v1/threads/start');
  await say(page, 'Plan a trip to Rome');
  await sent;
  await page.getByRole('link', { name: 'Conversations', exact: true }).click();
  await expect(listOf(page)).toBeVisible();
  answers.resolve();
  await expect(listOf(page).getByRole('link', { name: /trip to Rome/ })).toBeVisible();
  await expect(page).toHaveURL('/threads');
});

test('a conversation that is not there is asked for once, and no bar gives it a name', async ({
  signedIn: page,
}) => {
  await page.setViewportSize({ width: 360, height: 800 });
  const asked: string[] = [];
  page.on('response', (answer) => answer.status() === 404 && asked.push(answer.url()));
  await page.goto(`/thread/${crypto.randomUUID()}`);
  await expect(
    page.getByRole('heading', { name: 'This conversation doesn’t exist' }),
  ).toBeVisible();
  await expect(
    page.getByRole('banner').getByRole('link', { name: 'New conversation' }),
  ).toBeVisible();
  await page.waitForLoadState('networkidle');
  expect(asked.length).toBeGreaterThan(0);
  expect(asked).toEqual([...new Set(asked)]);
});

test('the list that an address describes is the same for whoever opens it', async ({
  signedIn: page,
}) => {
  await page.goto('/threads');
  await page.getByRole('searchbox').fill('cafe');
  await expect(listOf(page).getByRole('link')).toHaveText([/Ordering in a café/]);
  await page.getByRole('searchbox').fill('');
  await expect(listOf(page).getByRole('link')).toHaveCount(4);
  await page.getByRole('combobox', { name: 'Belongs to' }).selectOption('A project');
  await page.getByRole('combobox', { name: 'Sort by' }).selectOption('Name');
  const sorted = [/Essere or stare/, /Ordering in a café/, /What to settle first/];
  await expect(listOf(page).getByRole('link')).toHaveText(sorted);
  await page.goto(page.url());
  await expect(listOf(page).getByRole('link')).toHaveText(sorted);
  await expect(page.getByRole('combobox', { name: 'Sort by' })).toHaveValue('name');
});

test('where agents work is told and filtered the same in every language', async ({
  atHome: page,
}) => {
  const found = page.getByRole('main').getByRole('link', { name: /^Ordering in a café/ });
  const other = page.getByRole('main').getByRole('link', { name: /^Essere or stare/ });
  await page.goto('/threads/devices');
  await page.getByRole('button', { name: /^This computer/ }).click();
  await expect(other).toBeVisible();
  await page.getByRole('searchbox').fill('cappuccino');
  await expect(other).toBeHidden();
  await expect(page).toHaveURL('/threads/devices?place=here&q=cappuccino');
  await page.goto(`${page.url()}&lang=es`);
  await expect(page.getByRole('button', { pressed: true })).toHaveText(/^Este ordenador/);
  await expect(found).toBeVisible();
  await expect(other).toBeHidden();
});

for (const width of [360, 800, 1440]) {
  test(`at ${width} px everybody can use the list`, async ({ signedIn: page }) => {
    await page.setViewportSize({ width, height: 800 });
    await page.goto('/threads');
    await expect(listOf(page)).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);
    const wider = await page.evaluate(() => document.documentElement.scrollWidth - innerWidth);
    expect(wider).toBeLessThanOrEqual(0);
  });
}

/** Chooses an entry of the menu that a listed thread has. */
async function act(list: Locator, title: string, entry: string): Promise<void> {
  await list.getByRole('link', { name: title }).first().hover();
  await list
    .getByRole('button', { name: `Actions for “${title}”` })
    .first()
    .click();
  await list.page().getByRole('menuitem', { name: entry, exact: true }).click();
}
