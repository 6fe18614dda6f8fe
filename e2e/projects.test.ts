import type { Browser, Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

/** Wide enough for the instructions beside the conversations. */
const viewport = { width: 1440, height: 900 };
test.use({ viewport });

const column = (page: Page) => page.getByRole('navigation', { name: 'Your projects' });
const aside = (page: Page) => page.getByRole('complementary', { name: 'Instructions' });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, level: 1 });

/** What can be done with the project that is open. */
async function choose(page: Page, act: string) {
  await page.getByRole('main').getByRole('button', { name: 'Actions for “' }).first().click();
  await page.getByRole('menuitem', { name: act }).click();
}

/** Another browser of the same person, at the same page. */
async function otherBrowser(browser: Browser, page: Page, email: string): Promise<Page> {
  const { origin, href } = new URL(page.url());
  const other = await (await browser.newContext({ viewport })).newPage();
  await other.goto(origin);
  await signIn(other, email);
  await other.goto(href);
  return other;
}

test('a project is made by keyboard, gathers a conversation, is put away, comes back and goes', async ({
  atHome: page,
}) => {
  await page.getByRole('link', { name: 'Projects', exact: true }).press('Enter');
  await page.getByRole('main').getByRole('link', { name: 'New project' }).press('Enter');
  const dialog = page.getByRole('dialog', { name: 'New project' });
  await expect(dialog.getByRole('button', { name: 'Create project' })).toBeDisabled();
  await expect(dialog.getByRole('textbox', { name: 'Name' })).toBeFocused();
  await page.keyboard.type('  School trip ');
  await page.keyboard.press('Tab');
  await page.keyboard.type('Always name the source.');
  await dialog.getByRole('button', { name: 'Create project' }).press('Enter');
  await expect(heading(page, 'School trip')).toBeVisible();
  await expect(aside(page)).toContainText('Always name the source.');
  await expect(column(page).getByRole('link', { name: 'School trip' })).toHaveAttribute(
    'aria-current',
    'page',
  );

  const address = page.url();
  await page
    .getByRole('main')
    .getByRole('textbox', { name: /What would you/ })
    .fill('Hello!');
  await page.keyboard.press('Enter');
  await page.waitForURL(/\/thread\//);
  const thread = new URL(page.url()).pathname;
  await page.goto(address);
  const conversation = page.getByRole('main').getByRole('listitem').getByRole('link');
  await expect(conversation).toHaveCount(1);
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
  await page.getByRole('link', { name: 'Instructions and files' }).click();
  await expect(aside(page)).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);
  await page.goBack();
  await expect(aside(page)).toBeHidden();
  await page.setViewportSize(viewport);

  await choose(page, 'Archive');
  await page.getByRole('dialog').getByRole('button', { name: 'Archive' }).click();
  await expect(column(page).getByRole('link', { name: 'School trip' })).toHaveCount(0);
  await column(page).getByRole('link', { name: 'Archived projects' }).click();
  await page.getByRole('main').getByRole('button', { name: 'Restore' }).click();
  await expect(page.getByText('No archived projects')).toBeVisible();
  await column(page).getByRole('link', { name: 'School trip' }).click();

  await choose(page, 'Delete');
  const question = page.getByRole('dialog', { name: 'Delete “School trip”?' });
  await expect(question).toContainText('Its conversations and documents stay');
  await question.getByRole('button', { name: 'Delete' }).click();
  await expect(page).toHaveURL('/projects');
  await expect(column(page).getByRole('link', { name: 'School trip' })).toHaveCount(0);
  await page.goto('/threads');
  await expect(page.getByRole('main').locator(`a[href="${thread}"]`)).toBeVisible();
  await page.goto(address);
  await expect(page.getByText('Project not found')).toBeVisible();
});

test('instructions that change in two browsers are never replaced unseen, and a deleted project closes in both', async ({
  signedIn: here,
  browser,
  email,
}) => {
  await here.goto('/projects');
  await column(here).getByRole('link', { name: 'Street party' }).click();
  await expect(heading(here, 'Street party')).toBeVisible();
  const there = await otherBrowser(browser, here, email);
  const write = async (page: Page, text: string) => {
    await aside(page)
      .getByRole('button', { name: /(Edit|Write) instructions/ })
      .click();
    await aside(page).getByRole('textbox').fill(text);
  };
  const save = (page: Page) => aside(page).getByRole('button', { name: 'Save' }).click();

  await write(here, 'Be brief.');
  await write(there, 'Be thorough.');
  await save(there);
  await expect(aside(there).getByRole('textbox')).toHaveCount(0);
  await save(here);
  await expect(aside(here)).toContainText('changed elsewhere');
  await expect(aside(here)).toContainText('Be thorough.');
  await expect(aside(here).getByRole('textbox')).toHaveValue('Be brief.');
  await save(here);
  await expect(aside(there)).toContainText('Be brief.');

  // Another name keeps nobody from saving.
  await write(here, 'Be kind.');
  await choose(there, 'Rename');
  await there.getByRole('dialog').getByRole('textbox').fill('Block party');
  await there.keyboard.press('Enter');
  await expect(heading(here, 'Block party')).toBeVisible();
  await save(here);
  await expect(aside(there)).toContainText('Be kind.');

  await choose(here, 'Delete');
  await here.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  // Both say so for a moment.
  await Promise.all(
    [here, there].map((page) =>
      expect(page.getByText('This project was deleted.').first()).toBeVisible(),
    ),
  );
  for (const page of [here, there]) {
    await expect(page).toHaveURL(/\/projects$/);
    await expect(column(page).getByRole('link', { name: 'Block party' })).toHaveCount(0);
  }
});
