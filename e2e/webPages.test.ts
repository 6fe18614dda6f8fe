import type { Browser, Locator, Page } from '@playwright/test';
import { say } from './conversation.ts';
import { expect, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

test('two people and an agent write one page, through a lost network and a killed service', async ({
  browser,
}) => {
  const service = await startOwnService();
  const [ada, bo] = await Promise.all(
    ['ada', 'bo'].map((name) => newPerson(browser, service.address, `${name}@example.org`)),
  );
  if (!ada || !bo) throw new Error('Two people write the page');
  const id = await makePage(ada);
  const target = { targetType: 'artifact', targetId: id, docTitle: 'My bakery' };
  await ada.request.post('/v1/access/invites', {
    data: { ...target, email: 'bo@example.org', permission: 'editor' },
  });
  await Promise.all([ada, bo].map((page) => openPage(page, id)));

  // A photograph is pointed at, and the agent has it smaller.
  await ada.getByRole('button', { name: 'Comment on an area' }).click();
  await clickIn(ada, shownIn(ada).getByRole('img').first());
  const field = ada.getByRole('textbox', { name: 'Write a comment' });
  await field.pressSequentially('@Dovrane');
  await ada.getByRole('option').first().click();
  await field.pressSequentially(' smaller, please');
  await field.press('Enter');
  await expect(ada.getByText(/^Done/)).toBeVisible();
  await ada.getByRole('link', { name: 'Close the panel' }).click();

  // Typed where it is read, and typed in the code.
  await ada.getByRole('button', { name: 'Edit the text' }).click();
  await typeIn(ada, shownIn(ada).getByText('Made by hand'), ' Come in!');
  await expect(shownIn(bo).getByText('every morning. Come in!')).toBeVisible();
  await openCode(bo, 'index.html');
  await writeLine(bo, 'index.html', '<header>', '<p>By Bo</p>');
  await ada.getByRole('button', { name: 'Done' }).click();
  await expect(shownIn(ada).getByText('By Bo')).toBeVisible();
  await expectOnPicture(ada);

  await bo.context().setOffline(true);
  await writeLine(bo, 'index.html', '<header>', '<p>On the train</p>');
  await expect(bo.locator('[data-save]')).not.toHaveAttribute('data-save', 'saved');
  await openCode(ada, 'index.html');
  await writeLine(ada, 'index.html', '<main>', '<p>At home</p>');
  await bo.context().setOffline(false);
  await expectEqual(ada, bo, ['By Bo', 'On the train', 'At home', 'Come in!']);

  const restart = service.restart('kill');
  await writeLine(bo, 'index.html', '<main>', '<p>During the fall</p>');
  await restart;
  await expectEqual(ada, bo, ['On the train', 'At home', 'During the fall']);

  // What the agent did goes and comes as a whole.
  const change = /<img[^>]*style/;
  await expect(codeOf(bo, 'index.html')).toContainText(change);
  await ada.getByRole('button', { name: 'Take back' }).click();
  await expect(codeOf(bo, 'index.html')).not.toContainText(change);
  await bo.getByRole('button', { name: 'Put back' }).click();
  await expect(codeOf(ada, 'index.html')).toContainText(change);
  await expectEqual(ada, bo, ['By Bo', 'On the train', 'At home', 'During the fall']);
  await expectOnPicture(ada);

  await expect(ada.locator('[data-save]')).toHaveAttribute('data-save', 'saved');
  const stored = `/v1/library-artifacts/${id}/asset/index.html`;
  await expect
    .poll(async () => (await ada.request.get(stored)).text(), { timeout: 30_000 })
    .toBe(await writtenIn(ada));
  await service.stop();
});

test('code outlives a tab that crashes while the service is away, and comes back once', async ({
  browser,
}) => {
  const service = await startOwnService();
  const page = await newPerson(browser, service.address, 'ada@example.org');
  const id = await makePage(page);
  await openPage(page, id);
  await openCode(page, 'index.html');
  await writeLine(page, 'index.html', '<header>', '<p>Stored</p>');
  await expect(page.locator('[data-save]')).toHaveAttribute('data-save', 'saved');
  if (service.pid) process.kill(service.pid, 'SIGKILL');
  await writeLine(page, 'index.html', '<header>', '<p>In the tunnel</p>');
  await expect(page.locator('[data-save]')).not.toHaveAttribute('data-save', 'saved');
  const context = page.context();
  await page.close();
  await service.restart('kill');
  const tabs = [await context.newPage(), await context.newPage()] as const;
  for (const tab of tabs) {
    await openPage(tab, id);
    await openCode(tab, 'index.html');
  }
  await expectEqual(...tabs, ['Stored', 'In the tunnel']);
  await service.stop();
});

test('whoever the room refuses writes alone, and nobody loses a word', async ({
  signedIn: page,
}) => {
  const id = await makePage(page);
  const alone = await page.context().newPage();
  await alone.route('**/sync-token', (route) => route.fulfill({ status: 403, json: {} }));
  for (const one of [page, alone]) {
    await openPage(one, id);
    await openCode(one, 'index.html');
  }
  await writeLine(alone, 'index.html', '<header>', '<p>Alone</p>');
  await writeLine(page, 'index.html', '<header>', '<p>In the room</p>');
  await expect(shownIn(page).getByText('Alone')).toBeVisible({ timeout: 30_000 });
  await writeLine(alone, 'index.html', '<main>', '<p>Once more</p>');
  await expect(shownIn(alone).getByText('In the room')).toBeVisible({ timeout: 30_000 });
  await expect(shownIn(page).getByText('Once more')).toBeVisible({ timeout: 30_000 });
});

test('who writes before the room has answered goes on when it does', async ({ signedIn: page }) => {
  const id = await makePage(page);
  await openPage(page, id);
  await openCode(page, 'index.html');
  await writeLine(page, 'index.html', '<main>', '<p>Before</p>');
  const stored = `/v1/library-artifacts/${id}/asset/index.html`;
  await expect
    .poll(async () => (await page.request.get(stored)).text(), { timeout: 30_000 })
    .toContain('Before');
  const early = await page.context().newPage();
  const answer = Promise.withResolvers<void>();
  await early.route('**/sync-token', async (route) => {
    await answer.promise;
    await route.continue();
  });
  await openPage(early, id);
  await openCode(early, 'index.html');
  await writeLine(early, 'index.html', '<header>', '<p>Early ');
  await writeLine(page, 'index.html', '<html', '<!-- Meanwhile -->');
  answer.resolve();
  await expect(codeOf(early, 'index.html')).toContainText('Meanwhile');
  await early.keyboard.type('and late</p>');
  await expectEqual(page, early, ['Before', 'Meanwhile', '<p>Early and late</p>']);
  await early.keyboard.press('Control+z');
  await expectEqual(page, early, ['Before', 'Meanwhile']);
});

test('older addresses lead to the page, with all that they ask for', async ({ signedIn: page }) => {
  const id = await makePage(page);
  for (const old of [`/artifacts/${id}`, `/library/artifacts/${id}`]) {
    await page.goto(`${old}?pane=versions`);
    await page.waitForURL(`**/artifact/${id}?pane=versions`);
  }
  for (const path of ['documents', 'sheets', 'pages']) {
    await page.goto(`/${path}/${id}?to=https://example.org`);
    await page.waitForURL(`**/artifact/${id}`);
  }
  await expect(shownIn(page).getByRole('heading').first()).toBeVisible();
});

test('the code is written by keyboard alone, and by touch on a phone', async ({
  signedIn: page,
  browser,
}) => {
  const id = await makePage(page);
  await openPage(page, id);
  await page.getByRole('button', { name: 'View the code' }).press('Enter');
  const code = codeOf(page, 'index.html');
  await expect(code).toBeVisible();
  await page.getByRole('button', { name: 'style.css' }).press('Enter');
  await expect(codeOf(page, 'style.css')).toBeVisible();
  await page.getByRole('button', { name: 'index.html' }).press('Enter');
  await expect(code).toBeVisible();
  while (!(await code.evaluate((element) => element === document.activeElement))) {
    await page.keyboard.press('Tab');
  }
  await page.keyboard.press('Control+Home');
  await page.keyboard.type('<!-- By keyboard -->');
  await page.keyboard.press('Control+z');
  await expect(code).not.toContainText('By keyboard');
  await page.keyboard.press('Control+y');
  await expect(code).toContainText('By keyboard');
  await page.keyboard.press('Tab');
  await expect(code).not.toBeFocused();
  expect(await violationsOf(page)).toEqual([]);

  const storageState = await page.context().storageState();
  const phone = await browser.newContext({
    baseURL: new URL(page.url()).origin,
    storageState,
    hasTouch: true,
    isMobile: true,
    viewport: { width: 360, height: 740 },
  });
  const small = await phone.newPage();
  await openPage(small, id);
  await small.getByRole('button', { name: 'More actions' }).tap();
  await small.getByRole('menu').getByText('View the code').tap();
  await small.getByRole('button', { name: 'index.html' }).tap();
  await codeOf(small, 'index.html').tap({ position: { x: 100, y: 100 } });
  await small.keyboard.type('By touch');
  await expect(code).toContainText('By touch');
  await expect(small.locator('[data-page-preview]')).toBeHidden();
  expect(await violationsOf(small)).toEqual([]);
  await phone.close();
});

async function newPerson(browser: Browser, baseURL: string, email: string): Promise<Page> {
  // An editor draws only the lines that are seen, and all of them are compared.
  const viewport = { width: 1280, height: 1800 };
  const context = await browser.newContext({ baseURL, locale: 'en', viewport });
  const page = await context.newPage();
  await page.goto('/native/sign-in');
  await signIn(page, email);
  return page;
}

/** Asks an agent for a page; answers its id. */
async function makePage(page: Page): Promise<string> {
  await page.goto('/');
  await say(page, 'Make a web page for my bakery');
  await expect(page.getByText('The page is ready')).toBeVisible();
  await page.locator('[data-chip-id]').getByRole('link').click();
  return String(await page.locator('[data-artifact]').getAttribute('data-artifact'));
}

/** What the frame shows, in the page of ours that holds it. */
const shownIn = (page: Page) =>
  page.frameLocator('[data-page-preview] iframe').frameLocator('iframe');

async function openPage(page: Page, id: string): Promise<void> {
  await page.goto(`/artifact/${id}`);
  await expect(shownIn(page).getByRole('heading').first()).toBeVisible();
  // One can write as soon as the shared text is there.
  await expect(page.locator('[data-page-code]')).toBeAttached();
}

async function clickIn(page: Page, element: Locator): Promise<void> {
  const { x = 0, y = 0 } = (await element.boundingBox()) ?? {};
  await page.mouse.click(x + 30, y + 30);
}

async function typeIn(page: Page, element: Locator, words: string): Promise<void> {
  await element.click();
  await page.keyboard.press('End');
  await page.keyboard.type(words);
}

const codeOf = (page: Page, path: string) => page.getByRole('textbox', { name: path });
const writtenIn = async (page: Page) =>
  (await codeOf(page, 'index.html').locator('.cm-line').allTextContents()).join('\n');

async function openCode(page: Page, path: string): Promise<void> {
  const files = page.getByRole('navigation', { name: 'Files of the page' });
  if (!(await files.isVisible())) await page.getByRole('button', { name: 'View the code' }).click();
  await files.getByRole('button', { name: path }).click();
  await expect(codeOf(page, path)).toBeVisible();
}

/** Below the first line with these words. */
async function writeLine(page: Page, path: string, after: string, line: string): Promise<void> {
  await codeOf(page, path).locator('.cm-line').filter({ hasText: after }).first().click();
  await page.keyboard.press('End');
  await page.keyboard.type(`\n${line}`);
}

/** The comment stays on the photograph that it is about. */
async function expectOnPicture(page: Page): Promise<void> {
  await expect(async () => {
    const pin = await page.locator('[data-comment-pin]').boundingBox();
    const picture = await shownIn(page).getByRole('img').first().boundingBox();
    if (!pin || !picture) throw new Error('One of them is not there');
    expect(Math.abs(pin.y + pin.height / 2 - picture.y)).toBeLessThan(15);
    expect(Math.abs(pin.x - picture.x - picture.width)).toBeLessThan(40);
  }).toPass();
}

/** Both see the same code, with these words once each. */
async function expectEqual(one: Page, other: Page, words: readonly string[]): Promise<void> {
  await expect
    .poll(async () => {
      const text = await writtenIn(one);
      const counts = words.map((word) => text.split(word).length - 1);
      return { same: text === (await writtenIn(other)), counts };
    })
    .toEqual({ same: true, counts: words.map(() => 1) });
}
