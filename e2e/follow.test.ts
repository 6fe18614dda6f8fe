import { chromium, expect, test, type BrowserContext, type Page } from '@playwright/test';
import { startOwnService } from './service.ts';
import { signIn } from './signIn.ts';

const CHROMIUM = process.env['DOVRANE_CHROMIUM'] ?? '/usr/bin/chromium';

test('seven tabs follow two runs each while the service is killed and started again', async () => {
  const service = await startOwnService('human');
  const browser = await chromium.launch({ executablePath: CHROMIUM });
  const context = await browser.newContext({ baseURL: service.address, locale: 'en' });
  const first = await context.newPage();
  await first.goto('/');
  await signIn(first, 'ada@example.org');

  const music = await ask(first, 'How do I learn to read music?');
  const bread = await ask(first, 'How do I bake bread with my children?');
  const tabs = [first];
  for (let tab = 2; tab <= 6; tab += 1) tabs.push(await follow(context, music, bread));

  await service.restart('kill');
  // A browser opens six connections to a host at most, for all its tabs together.
  tabs.push(await follow(context, music, bread));

  const answers = await Promise.all(tabs.map(readWhenDone));
  const [answer] = answers;
  expect(answer?.match(/bake bread with my children/g)?.length).toBeGreaterThan(1);
  expect(new Set(answers)).toEqual(new Set([answer]));
  await first.reload();
  expect(await readWhenDone(first)).toBe(answer);

  await browser.close();
  await service.stop();
});

test('a run asks, waits for the answer and goes on with it', async () => {
  const service = await startOwnService();
  const browser = await chromium.launch({ executablePath: CHROMIUM });
  const context = await browser.newContext({ baseURL: service.address, locale: 'en' });
  const page = await context.newPage();
  await page.goto('/');
  await signIn(page, 'ada@example.org');

  await ask(page, 'Photosynthesis');
  const other = await context.newPage();
  await other.goto(page.url());
  await expect(other.getByText('The agent is waiting for your answer')).toBeVisible();
  await page.getByRole('textbox', { name: 'Answer' }).fill('a talk at school');
  await page.getByRole('button', { name: 'Send' }).click();

  await expect(other.getByText(/for this: a talk at school/)).toBeVisible();
  await expect(other.getByText('The agent is waiting for your answer')).toBeHidden();
  expect(await readWhenDone(other)).toBe(await readWhenDone(page));

  await browser.close();
  await service.stop();
});

/** Starts a run in a new conversation and gives the conversation's address. */
async function ask(page: Page, words: string): Promise<string> {
  const before = page.url();
  await page.getByRole('button', { name: 'New' }).click();
  await expect(page).not.toHaveURL(before);
  await page.getByRole('textbox').fill(words);
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByRole('listitem').filter({ hasText: words }).first()).toBeVisible();
  return page.url();
}

/** Opens the first conversation and goes on to the second, so that the tab follows both. */
async function follow(context: BrowserContext, first: string, second: string): Promise<Page> {
  const page = await context.newPage();
  await page.goto(first);
  const { pathname, search } = new URL(second);
  await page.locator(`a[href="${pathname}${search}"]`).click();
  await expect(page).toHaveURL(second);
  return page;
}

/** What the conversation says once no agent works on it any more. */
async function readWhenDone(page: Page): Promise<string> {
  const conversation = page.getByRole('list').last();
  await expect(conversation.getByRole('listitem')).not.toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Send' })).toBeVisible({ timeout: 60_000 });
  await expect(page.getByText('Connection lost')).toBeHidden();
  return conversation.innerText();
}
