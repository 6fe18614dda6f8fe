import type { Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const PHONE = { width: 360, height: 740 };

const menuOf = (page: Page) => page.getByRole('navigation', { name: 'Main menu' });
const opener = (page: Page) => page.getByRole('button', { name: 'Open or close the menu' });

for (const width of [360, 800, 1440]) {
  test(`at ${width} px everybody can use the frame`, async ({ atHome: page }) => {
    await page.setViewportSize({ width, height: 800 });
    const menu = menuOf(page);
    if (width < 960) {
      expect(await violationsOf(page)).toEqual([]);
      await opener(page).click();
    }
    await expect(menu.getByRole('link', { name: 'Essere or stare?' })).toBeVisible();
    // Only what stands still has its colours.
    await menu.evaluate((element) =>
      Promise.all(element.getAnimations({ subtree: true }).map(({ finished }) => finished)),
    );
    expect(await violationsOf(page)).toEqual([]);
    const wider = await page.evaluate(() => document.documentElement.scrollWidth - innerWidth);
    expect(wider).toBeLessThanOrEqual(0);
  });
}

test('a phone says that the connection is gone, and nothing of it once it is back', async ({
  atHome: page,
}) => {
  await page.setViewportSize(PHONE);
  const words = page.getByRole('textbox', { name: 'What would you like to do?' });
  await words.fill('How do tides work?');
  await page.context().setOffline(true);
  const offline = page.getByText('Offline');
  await expect(offline).toBeVisible();
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByRole('alert')).toBeVisible();
  await page.context().setOffline(false);
  await expect(offline).toBeHidden();
  await expect(page.getByRole('alert')).toBeHidden();
  await expect(words).toHaveValue('How do tides work?');
});

test('on a phone the menu is a drawer that keys and fingers open and close', async ({
  atHome: page,
}) => {
  await page.setViewportSize(PHONE);
  const menu = menuOf(page);
  await opener(page).press('Enter');
  await expect(menu).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(menu.getByRole('link', { name: 'Home' })).toBeFocused();

  await menu.getByRole('button', { name: 'Actions for “Essere or stare?”' }).press('Enter');
  await expect(page.getByRole('menuitem', { name: 'Pin' })).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('menu')).toBeHidden();
  await expect(menu).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(menu).toBeHidden();
  await expect(opener(page)).toBeFocused();

  await opener(page).click();
  await page.mouse.click(PHONE.width - 10, 300);
  await expect(menu).toBeHidden();

  await opener(page).click();
  await menu.getByRole('link', { name: 'Essere or stare?' }).click();
  await expect(menu).toBeHidden();
  await expect(page.getByRole('banner')).toContainText('Essere or stare?');
});

test('the menu folds where a page needs the room, and stays as the person wants it', async ({
  atHome: page,
}) => {
  const recent = menuOf(page).getByRole('link', { name: 'Essere or stare?' });
  await expect(recent).toBeVisible();
  await menuOf(page).getByRole('link', { name: 'Settings' }).click();
  await expect(recent).toBeHidden();
  await menuOf(page).getByRole('link', { name: 'New conversation' }).click();
  await expect(recent).toBeVisible();

  await page.getByRole('button', { name: 'Collapse the menu' }).press('Enter');
  await expect(page.getByRole('button', { name: 'Expand the menu' })).toBeFocused();
  await menuOf(page).getByRole('link', { name: 'Conversations' }).click();
  await expect(page.getByRole('heading', { name: 'Conversations' })).toBeVisible();
  await expect(recent).toBeHidden();
});

test('a page that is gone back to stands where it was left', async ({ signedIn: page }) => {
  await page.setViewportSize({ width: 1280, height: 320 });
  await page.goto('/settings/general');
  const main = page.locator('#main-content');
  const top = () => main.evaluate((element) => element.scrollTop);
  const agents = page.getByRole('heading', { name: 'Agents at once' });
  await agents.scrollIntoViewIfNeeded();
  const left = await top();
  expect(left).toBeGreaterThan(0);
  await menuOf(page).getByRole('link', { name: 'Conversations' }).click();
  await expect(page.getByRole('heading', { name: 'Conversations' })).toBeVisible();
  expect(await top()).toBe(0);
  await page.goBack();
  await expect(agents).toBeInViewport();
  await expect.poll(top).toBe(left);
});

test('going back does not end at a conversation that is gone', async ({ signedIn: page }) => {
  await page.goto('/threads');
  const thread = menuOf(page).getByRole('link', { name: 'Essere or stare?' });
  await thread.click();
  await expect(page).toHaveURL(/thread\//);
  await thread.click({ button: 'right' });
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByRole('heading', { name: 'Hello' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Conversations' })).toBeVisible();
});

test('nothing is read for a page before its visitor has signed in', async ({ page }) => {
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await page.goto('/threads?q=cafe');
  await expect(page).toHaveURL('/login?next=%2Fthreads%3Fq%3Dcafe');
  await expect(page.getByRole('main')).toBeVisible();
  expect(asked.filter((path) => path.startsWith('/v1/'))).toEqual([]);
});

test('the first key press leads past the menu', async ({ signedIn: page }) => {
  await page.goto('/threads');
  await expect(page.getByRole('heading', { name: 'Conversations' })).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('link', { name: 'Skip to content' })).toBeInViewport();
  await page.keyboard.press('Enter');
  await expect(page.locator('#main-content')).toBeFocused();
});

test('what cannot be fetched says so, and the page stays', async ({ atHome: page }) => {
  const row = menuOf(page).getByRole('link', { name: 'Essere or stare?' });
  await expect(row).toBeVisible();
  await page.context().setOffline(true);
  const notice = page.getByRole('button', { name: 'Close' });
  const told = async (look = async () => {}) => {
    await expect(page.getByText('This couldn’t be loaded.').first()).toBeVisible();
    await look();
    // On a slow machine it has gone by itself.
    await notice.click({ timeout: 5_000 }).catch(() => {});
    await expect(notice).toBeHidden();
  };
  await row.click({ button: 'right' });
  await told(async () => expect(await violationsOf(page)).toEqual([]));
  await menuOf(page).getByRole('button', { name: 'Actions for “Essere or stare?”' }).press('Enter');
  await told();
  await menuOf(page)
    .getByRole('button', { name: /^Account/ })
    .click();
  await told();
  await expect(page.getByRole('heading', { name: 'Hello' })).toBeVisible();

  await page.context().setOffline(false);
  await row.click({ button: 'right' });
  await expect(page.getByRole('menuitem', { name: 'Rename' })).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);
});

test('the account menu changes how Dovrane looks and speaks, for good', async ({
  atHome: page,
}) => {
  const open = (name: RegExp) => menuOf(page).getByRole('button', { name }).click();
  const choose = (name: string) => page.getByRole('menuitemradio', { name }).click();
  await open(/^Account/);
  await page.getByRole('menuitem', { name: 'Theme' }).click();
  await choose('Dark');
  await expect(page.locator('html')).toHaveAttribute('data-theme', 'dark');
  await open(/^Account/);
  await page.getByRole('menuitem', { name: 'Language' }).click();
  await choose('Deutsch');
  await expect(page.getByRole('heading', { name: 'Guten Tag' })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Guten Tag' })).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('data-theme', 'dark');
});
