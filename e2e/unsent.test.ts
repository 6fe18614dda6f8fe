import type { Page } from '@playwright/test';
import { begin, composerOf, expectEachOnce, messagesIn, say } from './conversation.ts';
import { expect as expectSoon, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { signIn } from './signIn.ts';

const expect = expectSoon.configure({ timeout: 15_000 });

/** What the service does to the next requests at an address, as the tests of faults name it. */
const upset = (page: Page, fault: Record<string, unknown>) =>
  page.request.post('/test/faults', { data: fault });

/** The person turns to another of their windows; pages of a test all believe to be looked at. */
async function turnTo(page: Page, from: Page): Promise<void> {
  await from.evaluate(() => window.dispatchEvent(new Event('blur')));
  await page.evaluate(() => window.dispatchEvent(new Event('focus')));
}

const TYPING = { delay: 30 };

test('whoever writes in two windows while the line comes and goes finds every word once', async ({
  signedIn: train,
  context,
}) => {
  test.setTimeout(120_000);
  await train.goto('/');
  // The service does it, and the line breaks before it can say so.
  await upset(train, { path: '/v1/threads/start', delayMs: 800, cut: true });
  await composerOf(train).click();
  await train.keyboard.type('Photosynthesis', TYPING);
  await train.keyboard.press('Enter');
  await train.keyboard.type('a talk at school, on Monday', TYPING);
  await train.waitForURL('**/thread/*');
  await train.keyboard.type(' morning', TYPING);
  await expect(composerOf(train)).toHaveValue('a talk at school, on Monday morning');

  const desk = await context.newPage();
  await turnTo(desk, train);
  await desk.goto(train.url());
  await expect(desk.getByText('What do you need “Photosynthesis” for?')).toBeVisible();
  await expect(composerOf(desk)).toHaveValue('a talk at school, on Monday morning');

  // Both go on with it in the tunnel.
  await context.setOffline(true);
  await composerOf(desk).pressSequentially(', ten minutes');
  await composerOf(train).pressSequentially(', with pictures');
  await desk.waitForTimeout(2_000);
  await context.setOffline(false);
  await turnTo(train, desk);
  await expect(composerOf(train)).toHaveValue(/ten minutes/);
  await expect(composerOf(train)).toHaveValue(/with pictures/);
  await composerOf(train).press('Enter');
  await turnTo(desk, train);
  await expect(composerOf(desk)).toHaveValue('');

  // An agent is done at once here, so each of these starts one.
  await expectEachOnce(desk);
  await upset(desk, { path: '/v1/runs', method: 'POST', cut: true });
  await say(desk, 'How do I learn to read music?');
  await desk.keyboard.type('I play the violin.', TYPING);
  await expect(composerOf(desk)).toHaveValue('I play the violin.');
  await expect(train.locator('.dv-msg-moi').getByText('read music')).toBeVisible();
  await context.setOffline(true);
  await composerOf(desk).press('Enter');
  await desk.keyboard.type('And I sing.', TYPING);
  await expect(composerOf(desk)).toHaveValue('I play the violin.\n\nAnd I sing.');
  await context.setOffline(false);
  await composerOf(desk).press('Enter');
  await expect(train.locator('.dv-msg-moi').getByText('And I sing.')).toBeVisible();

  const [talk, settings] = [train.url(), train];
  await settings.goto('/settings/memory');
  const memory = settings.getByRole('switch', { name: 'Remember you' });
  await upset(settings, { path: '/v1/memories/settings', method: 'PUT', cut: true });
  await memory.click();
  await expect(memory).not.toBeChecked();
  await settings.reload();
  await expect(memory).not.toBeChecked();
  await settings.goto(talk);

  const shown = await expectEachOnce(desk);
  expect(await expectEachOnce(train)).toEqual(shown);
  const said = shown.filter((one) => one.startsWith('user:'));
  expect(said.slice(0, 1)).toEqual(['user:Photosynthesis']);
  expect(said.slice(-2)).toEqual(['user:HowdoIlearntoreadmusic', 'user:IplaytheviolinAndIsing']);
  for (const page of [train, desk]) await expect(composerOf(page)).toHaveValue('');
});

test('words written offline are there after a look at a page that could not open', async ({
  signedIn: page,
  context,
}) => {
  test.setTimeout(60_000);
  const address = await begin(page, 'How do I learn to read music?');
  const open = (path: string) => page.locator(`nav a[href="${path}"]`).first().click();
  await context.setOffline(true);
  await composerOf(page).click();
  await page.keyboard.type('In the tunnel');
  await open('/threads?q=');
  await expect(page.getByRole('heading', { name: 'This page is unavailable' })).toBeVisible();
  // It reloads by itself.
  await context.setOffline(false);
  await expect(page.getByRole('heading', { name: 'Conversations' })).toBeVisible();
  await open(new URL(address).pathname);
  await expect(composerOf(page)).toHaveValue('In the tunnel');
});

test('a conversation that is deleted in another window leaves the words that were not sent', async ({
  signedIn: page,
  context,
}) => {
  await begin(page, 'How do I learn to read music?');
  await expectEachOnce(page);
  await composerOf(page).fill('I play the violin.');
  const other = await context.newPage();
  await other.goto('/threads');
  const row = other.getByRole('main').getByRole('listitem').filter({ hasText: 'read music' });
  await row.getByRole('button', { name: /^Actions/ }).click();
  await other.getByRole('menuitem', { name: 'Delete' }).click();
  await other.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await page.waitForURL((url) => url.pathname === '/');
  await expect(page.getByText('This conversation is no longer available.').last()).toBeVisible();
  await expect(composerOf(page)).toHaveValue('I play the violin.');
});

test('two short messages in a row go to one agent, also when the line is slow', async ({
  page,
}) => {
  test.setTimeout(90_000);
  // One that is still at work when the second message arrives.
  const { address, stop } = await startOwnService('human');
  await page.goto(`${address}/native/sign-in`);
  await signIn(page, 'ada@example.org');
  await say(page, 'How do I learn to read music?');
  await page.waitForURL('**/thread/*');
  await expectEachOnce(page);
  const fault = { path: '/v1/*', delayMs: 600, count: 1000 };
  await page.request.post(`${address}/test/faults`, { data: fault });
  for (const words of ['I play the violin.', 'And I sing.']) {
    await page.keyboard.type(words);
    await page.keyboard.press('Enter');
  }
  await expect.poll(() => messagesIn(page), { timeout: 30_000 }).toHaveLength(5);
  await page.request.delete(`${address}/test/faults`);
  await expectEachOnce(page);
  const runs = await page.request.get(`${address}/v1${new URL(page.url()).pathname}/runs?limit=20`);
  expect(await runs.json()).toHaveLength(2);
  await stop();
});

test('a conversation starts after a first try without its code', async ({ signedIn: page }) => {
  await page.goto('/', { waitUntil: 'load' });
  await composerOf(page).click();
  const failed = new Set<string>();
  await page.route('**/_app/immutable/**', (route) => {
    failed.add(route.request().resourceType());
    return route.abort();
  });
  await say(page, 'How do I learn to read music?');
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(composerOf(page)).toHaveValue('How do I learn to read music?');
  // Browsers may keep a script that failed as such.
  expect([...failed]).toEqual(['fetch']);
  await page.unroute('**/_app/immutable/**');
  await composerOf(page).press('Enter');
  await page.waitForURL('**/thread/*');
  await expectEachOnce(page);
});

test('while an agent waits for a secret, the caret is where the secret goes', async ({
  signedIn: page,
}) => {
  await begin(page, '/play askSecret');
  const secret = page.locator('textarea[data-secret-value]');
  await expect(secret).toBeFocused();
  await composerOf(page).click();
  await page.keyboard.type('It is the new one.');
  await page.keyboard.press('Enter');
  await expect(page.getByText('The agent reads this once you’ve answered')).toBeVisible();
  await expect(secret).toBeFocused();
});
