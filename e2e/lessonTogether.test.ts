import type { Browser, Page } from '@playwright/test';
import { expect, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { signIn } from './signIn.ts';
import { askAgent, beginLesson, text } from './writtenLesson.ts';

test('two compose in one line, one moves it and loses the network, and the service falls with the agent inside', async ({
  browser,
}) => {
  const service = await startOwnService('human');
  const [ada, bo] = [await open(browser, service.address), await open(browser, service.address)];
  const id = await beginLesson(ada, /Explain something/);
  await bo.goto(ada.url());
  await expect(text(bo)).toBeEditable();

  await caretAt(ada, 'start');
  await caretAt(bo, 'end');
  const chosen = await Promise.all([
    compose(ada, ['に', 'にほ', 'にほん'], '日本 '),
    compose(bo, [' w', ' wa', ' wasps'], ' Wasps'),
  ]);
  await Promise.all(chosen.map((choose) => choose()));
  await expectBoth(ada, bo, /^日本 .*words\. Wasps$/);

  // Into the section before, while he writes on.
  const writing = bo.keyboard.type(' and bees', { delay: 60 });
  await ada.keyboard.press('Alt+Shift+ArrowUp');
  await writing;
  await expectBoth(ada, bo, /^日本 .*words\. Wasps and bees$/);
  await expect(text(ada).locator('section').first()).toContainText('日本');

  await askAgent(ada, id, 'add a section about wasps');
  await bo.context().setOffline(true);
  await bo.keyboard.type(' on the train');
  await expect(text(ada)).toContainText('Whoever can explain it', { timeout: 30_000 });
  await service.restart('kill');
  await bo.context().setOffline(false);
  await expectBoth(ada, bo, /Wasps and bees on the train$/);
  for (const page of [ada, bo]) await expect(text(page)).toBeEditable({ timeout: 30_000 });

  // Each takes back only what is their own: she the move and her letters, he his last one.
  await bo.keyboard.type('!');
  await expectBoth(ada, bo, /train!$/);
  await ada.getByRole('button', { name: 'Undo' }).click();
  await expect(text(bo).locator('section').first()).not.toContainText('日本');
  await ada.getByRole('button', { name: 'Undo' }).click();
  await bo.getByRole('button', { name: 'Undo' }).click();
  await expectBoth(ada, bo, /^[^日]*words\. Wasps and bees on the train$/);
  await expect(async () => {
    expect(await text(ada).innerText()).toBe(await text(bo).innerText());
    const stored = await ada.request.get(`/v1/library-artifacts/${id}/asset/current/flow.json`);
    expect(await stored.text()).toMatch(/words\. Wasps and bees on the train"/);
  }).toPass();
  await service.stop();
});

test('without a room the page stores a lesson, also the last words; without a network they wait on the device', async ({
  signedIn: page,
}) => {
  const id = await beginLesson(page, /Explain something/);
  await page.route('**/sync-token', (route) => route.abort());
  await page.reload();
  await expect(text(page)).toBeEditable();
  const write = async (words: string) => {
    await caretAt(page, 'end');
    await page.keyboard.type(words);
  };
  const leave = () => page.getByRole('link', { name: 'Library' }).first().click();
  const stored = async () =>
    (await page.request.get(`/v1/library-artifacts/${id}/asset/current/flow.json`)).text();
  await write(' Alone');
  await expect.poll(stored, { timeout: 30_000 }).toContain('words. Alone');
  await write(' to the end');
  await leave();
  await expect.poll(stored).toContain('Alone to the end');

  await page.goBack();
  await expect(text(page)).toBeEditable();
  await page.context().setOffline(true);
  await write(' of the line');
  await leave();
  const notices = page.getByRole('region', { name: 'Notifications' });
  await expect(notices.getByText(/last words stay on this device/)).toBeVisible();
  await page.context().setOffline(false);
  await page.unroute('**/sync-token');
  await page.goBack();
  await expect(line(page)).toHaveText(/words\. Alone to the end of the line$/);
});

/** The same person in another browser. */
async function open(browser: Browser, baseURL: string): Promise<Page> {
  const page = await (await browser.newContext({ baseURL })).newPage();
  await page.goto('/native/sign-in');
  await signIn(page, 'ada@example.org');
  return page;
}

const line = (page: Page) => text(page).locator('p', { hasText: 'everyday' });

async function expectBoth(ada: Page, bo: Page, words: RegExp): Promise<void> {
  for (const page of [ada, bo]) await expect(line(page)).toHaveText(words);
}

async function caretAt(page: Page, end: 'start' | 'end'): Promise<void> {
  // Sections have their size once they are on the screen.
  await line(page).hover();
  const { width = 0, height = 0 } = (await line(page).boundingBox()) ?? {};
  const position = end === 'start' ? { x: 1, y: 8 } : { x: width - 2, y: height - 8 };
  await line(page).click({ position });
}

/** Letters as an input method shows them; what is answered puts the chosen ones in their place. */
async function compose(page: Page, stages: readonly string[], chosen: string) {
  const devtools = await page.context().newCDPSession(page);
  for (const letters of stages) {
    const caret = { selectionStart: letters.length, selectionEnd: letters.length };
    await devtools.send('Input.imeSetComposition', { text: letters, ...caret });
  }
  return () => devtools.send('Input.insertText', { text: chosen });
}
