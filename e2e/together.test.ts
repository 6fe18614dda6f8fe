import type { Browser, Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { signIn, signOut } from './signIn.ts';
import { violationsOf } from './violations.ts';

const TABLE = '/gallery/together';

test('two people and an agent write at once, through a lost network and a killed service', async ({
  browser,
}) => {
  const service = await startOwnService();
  const [ada, bo] = await Promise.all(
    ['ada', 'bo'].map((name) => sitDown(browser, service.address, `${name}@example.org`)),
  );
  if (!ada || !bo) throw new Error('Two people sit at the table');
  await write(ada, 'Ada begins.');
  await expect(textOf(bo)).toContainText(/Ada begins\.$/);
  await expect(bo.locator('[data-peer-name="Ada"]')).toBeAttached();

  await bo.context().setOffline(true);
  await expect(bo.getByText('Offline', { exact: true }).first()).toBeVisible();
  await write(bo, 'Bo writes on the train.');
  await write(ada, 'Ada goes on.');
  await bo.context().setOffline(false);
  await expectEqual(ada, bo, ['Ada goes on.', 'Bo writes on the train.']);

  await comment(ada, '@Dovrane list what we need');
  await expect(textOf(bo)).toContainText(/List what we need/);
  await expect(bo.getByText(/^I’ve added/)).toBeVisible();

  await write(ada, 'Before the fall.');
  // What is typed without a pause is undone at once.
  await bo.waitForTimeout(1100);
  const restart = service.restart('kill');
  await write(bo, 'During the fall.');
  await restart;
  await expectEqual(ada, bo, ['Before the fall.', 'During the fall.', 'List what we need']);

  await textOf(bo).press('Control+z');
  await expect(textOf(ada)).not.toContainText(/During the fall/);
  await expectEqual(ada, bo, ['Before the fall.', 'Bo writes on the train.', 'List what we need']);

  const takeBack = (page: Page) => page.getByRole('button', { name: 'Take back' }).click();
  await Promise.all([takeBack(ada), takeBack(bo)]);
  await expect(textOf(ada)).not.toContainText(/List what we need/);
  await expectEqual(ada, bo, ['Ada begins.', 'Before the fall.', 'Bo writes on the train.']);
  await ada.getByRole('button', { name: 'Put back' }).click();
  await expect(textOf(bo)).toContainText(/List what we need/);
  await service.stop();
});

test('one writes before the room has answered, and nothing of it is lost', async ({
  signedIn: page,
}) => {
  let isOpen = false;
  await page.routeWebSocket(/\/rooms\//, (socket) => {
    if (isOpen) socket.connectToServer();
    else void socket.close();
  });
  const words = `Written early ${crypto.randomUUID()}`;
  await page.goto(TABLE);
  await write(page, words);
  await expect(page.getByText('Connecting…')).toBeVisible();
  isOpen = true;
  await expect(page.getByText('Shared live')).toBeVisible();
  await page.reload();
  await expect(textOf(page)).toContainText(words);
});

test('a place in the picture is commented on, and found by its pin', async ({ signedIn: page }) => {
  await page.goto(TABLE);
  await page.getByRole('button', { name: 'Choose an area' }).click();
  const picture = page.getByRole('img', { name: /^A garden/ });
  const layer = page.getByRole('application');
  await layer.press('Escape');
  await expect(layer).toBeHidden();
  await page.getByRole('button', { name: 'Choose an area' }).click();
  const { x = 0, y = 0 } = (await picture.boundingBox()) ?? {};
  await page.mouse.move(x + 60, y + 40);
  await page.mouse.down();
  await page.mouse.move(x + 160, y + 90, { steps: 3 });
  await page.mouse.up();
  await page.keyboard.type('What grows here?');
  await page.keyboard.press('Enter');
  const pin = page.getByRole('button', { name: /^Thread \d+, show it$/ }).last();
  await pin.click();
  await expect(pin).toHaveAttribute('aria-pressed', 'true');
  await expect(threadOf(page, 'What grows here?')).toHaveAttribute('aria-current', 'true');
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 800 });
    await expect(textOf(page)).toBeVisible();
    expect(await violationsOf(page), `at ${width} px`).toEqual([]);
  }
});

test('a comment written without a network is sent once, and by nobody else', async ({
  signedIn: page,
  email,
}) => {
  const sent: string[] = [];
  let isCut = true;
  await page.route('**/comments', async (route) => {
    if (route.request().method() !== 'POST') return route.continue();
    if (isCut) return route.abort();
    sent.push(route.request().postData() ?? '');
    return route.continue();
  });
  const words = `From the train ${crypto.randomUUID()}`;
  await page.goto(TABLE);
  await comment(page, words);
  await expect(threadOf(page, words)).toContainText('Waiting for the network');
  await page.reload();
  await expect(threadOf(page, words)).toContainText('Waiting for the network');

  isCut = false;
  await signOut(page);
  await signIn(page, `other-${email}`);
  await page.goto(TABLE);
  await expect(textOf(page)).toBeVisible();
  await comment(page, `Somebody else, after ${words}`);
  await expect(threadOf(page, 'Somebody else')).not.toContainText('Waiting');
  expect(sent).toHaveLength(1);

  await signOut(page);
  await signIn(page, email);
  await page.goto(TABLE);
  const thread = threadOf(page, words).filter({ hasNotText: 'Somebody else' });
  await expect(thread).not.toContainText('Waiting for the network');
  await expect(thread).toHaveAccessibleName(/^Ada/);
  expect(sent.filter((body) => body.includes(words))).toHaveLength(2);
});

async function sitDown(browser: Browser, baseURL: string, email: string): Promise<Page> {
  const context = await browser.newContext({ baseURL });
  const page = await context.newPage();
  await page.goto('/native/sign-in');
  await signIn(page, email);
  await page.goto(TABLE);
  await textOf(page).waitFor();
  return page;
}

const textOf = (page: Page) => page.getByRole('textbox', { name: 'notes.md' });

const writtenIn = async (page: Page) =>
  (await textOf(page).locator('.cm-line').allTextContents()).join('\n');

const threadOf = (page: Page, words: string) =>
  page.getByRole('article').filter({ hasText: words });

/** A line at the end of the text. */
async function write(page: Page, words: string) {
  await textOf(page).press('Control+End');
  await page.keyboard.type(`\n${words}`);
}

async function comment(page: Page, words: string) {
  const field = page.getByRole('textbox', { name: 'Write a comment' });
  await field.pressSequentially(words.replace(/^(@\w+) .*/, '$1'));
  // A name is chosen from those that are offered.
  if (words.startsWith('@')) {
    await page.getByRole('option').first().click();
    await field.pressSequentially(words.replace(/^@\w+ /, ''));
  }
  await field.press('Enter');
}

/** Both see the same text, with these words once each. */
async function expectEqual(one: Page, other: Page, words: readonly string[]) {
  await expect
    .poll(async () => {
      const text = await writtenIn(one);
      const counts = words.map((word) => text.split(word).length - 1);
      return { same: text === (await writtenIn(other)), counts };
    })
    .toEqual({ same: true, counts: words.map(() => 1) });
}
