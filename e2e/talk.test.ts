import type { BrowserContext, Page } from '@playwright/test';
import {
  begin,
  composerOf,
  expectAllRead,
  expectEachOnce,
  messagesIn,
  say,
} from './conversation.ts';
import { expect as expectSoon, test as base } from './journey.ts';
import { startOwnService, type OwnService } from './service.ts';
import { signIn, signOut } from './signIn.ts';

const expect = expectSoon.configure({ timeout: 30_000 });

/** These journeys follow agents that write at a human pace, and may end their service. */
const test = base.extend<{ ownService: OwnService }>({
  ownService: async ({}, use) => {
    const service = await startOwnService('human');
    await use(service);
    await service.stop();
  },
  baseURL: ({ ownService }, use) => use(ownService.address),
});

test.beforeEach(() => test.setTimeout(90_000));

/** Lets an agent go on that has asked for a secret. */
const decline = (page: Page) => page.getByRole('button', { name: 'Don’t give it' });

test('an answer stays where it was read when its agent is done', async ({ signedIn: page }) => {
  await page.setViewportSize({ width: 1000, height: 480 });
  await begin(page, '/play lesson');
  const ending = page.getByText('I adapt the words.');
  await expect(ending).toBeVisible();
  // The links under the answer are written after its last line, and push it up while it is followed.
  await expect(page.locator('.dv-msg-agent [data-chip-id]')).toHaveCount(2);
  // In every frame from now on, until the stored answer has taken the place of the streamed one.
  const places = await ending.evaluate(async () => {
    const seen = new Set<number>();
    const acts = () => document.querySelector('.dv-msg-agent [aria-label="Copy the answer"]');
    for (let after = 0; after < 30; after += acts() ? 1 : 0) {
      await new Promise(requestAnimationFrame);
      const line = document.querySelector('.dv-msg-agent p:last-of-type');
      seen.add(Math.round(line?.getBoundingClientRect().top ?? Number.NaN));
    }
    return [...seen];
  });
  expect(places).toHaveLength(1);
});

test('a person speaks into the work, takes a word back and stops the agent', async ({
  signedIn: page,
}) => {
  await begin(page, '/play askSecret');
  const unread = page.getByRole('region', { name: 'Messages the agent hasn’t read yet' });
  // An agent that waits for an answer reads nothing: there is time to take a word back.
  await expect(decline(page)).toBeVisible();

  await say(page, 'I play the violin.');
  await say(page, 'And I sing.');
  const takeBack = unread.getByRole('button', { name: 'Take this message back' });
  // Words on their way cannot be taken back yet.
  await expect(takeBack).toHaveCount(2);
  await takeBack.last().click();
  await expect(unread.getByText('And I sing.')).toBeHidden();
  await decline(page).click();
  await expect(page.getByText('I’ve read what you added')).toBeVisible();
  await expect(unread).toBeHidden();

  await expectAllRead(page);
  await expectEachOnce(page);

  // What a stopped agent has not read waits for the next one.
  await say(page, 'Now tell me about the bass clef, please.');
  await say(page, 'The cello needs it.');
  await page.getByRole('button', { name: 'Stop', exact: true }).click();
  const shown = await expectEachOnce(page);
  expect(shown).toContain('user:Iplaytheviolin');
  await page.reload();
  expect(await expectEachOnce(page)).toEqual(shown);
});

test('an agent that was stopped too early starts again on the same question', async ({
  signedIn: page,
}) => {
  await begin(page, 'How do I learn to read music?');
  await page.getByRole('button', { name: 'Stop', exact: true }).click();
  await page.getByRole('button', { name: 'Start again' }).dblclick();
  const asked = (messages: string[]) =>
    messages.filter((one) => one === 'user:HowdoIlearntoreadmusic');
  await expect.poll(async () => asked(await messagesIn(page))).toHaveLength(2);
  const shown = await expectEachOnce(page);
  expect(asked(shown)).toHaveLength(2);
  expect(shown.at(-1)).toMatch(/^assistant/);
});

test('an agent that was stopped in its answer starts again on the same question', async ({
  signedIn: page,
}) => {
  await begin(page, 'How do I learn to read music?');
  await expect(page.getByText('Four steps lead into it')).toBeVisible();
  await page.getByRole('button', { name: 'Stop', exact: true }).click();
  const again = page.getByRole('button', { name: 'Start again' });
  await expect(again).toHaveCount(1);
  await again.click();
  const question = 'user:HowdoIlearntoreadmusic';
  await expect.poll(() => messagesIn(page)).toHaveLength(4);
  const shown = await expectEachOnce(page);
  expect(shown.filter((one) => one === question)).toHaveLength(2);
  await expect(again).toBeHidden();
});

test('an answer typed in one tab lets the agent go on in all of them', async ({
  signedIn: page,
  context,
}) => {
  const other = await context.newPage();
  await other.goto(await begin(page, 'Photosynthesis'));
  const asked = (tab: Page) => tab.getByRole('region', { name: 'The agent is waiting' });
  for (const tab of [page, other]) {
    await expect(asked(tab)).toContainText('What do you need “Photosynthesis” for?');
  }
  await say(other, 'a talk at school');
  await expect(page.getByText(/for this: a talk at school/)).toBeVisible();
  await expect(asked(page)).toBeHidden();
  // The question and its answer stay in the conversation.
  await expect(page.getByText('What do you need “Photosynthesis” for?')).toBeVisible();
  expect(await expectEachOnce(page)).toEqual(await expectEachOnce(other));
});

test('two tabs talk in one conversation', async ({ signedIn: page, context }) => {
  const other = await context.newPage();
  await other.goto(await begin(page, '/play askSecret'));
  await expect(decline(other)).toBeVisible();
  await say(other, 'I play the violin.');
  await expect(page.getByText('I play the violin.')).toBeVisible();
  await decline(page).click();
  await expect(page.getByText('I’ve read what you added')).toBeVisible();
  await expectEachOnce(page);
  await say(page, 'How do I bake bread with my children?');
  await expect(other.getByText('How do I bake bread with my children?')).toBeVisible();
  expect(await expectEachOnce(other)).toEqual(await expectEachOnce(page));
  for (const tab of [page, other]) await expectAllRead(tab);
});

test('a reload in the middle of a run loses nothing and doubles nothing', async ({
  signedIn: page,
}) => {
  await begin(page, 'How do I learn to read music?');
  for (const reached of ['Thought it through', 'Four steps lead into it', 'Find an example']) {
    await expect(page.getByText(reached)).toBeVisible();
    await page.reload();
  }
  await expectEachOnce(page);
});

test('seven tabs follow two runs each while the service is killed and started again', async ({
  signedIn: first,
  context,
  ownService,
}) => {
  const music = await begin(first, 'How do I learn to read music?');
  const bread = await begin(first, 'How do I bake bread with my children?');
  const tabs = [first];
  for (let tab = 2; tab <= 6; tab += 1) tabs.push(await follow(context, music, bread));

  await ownService.restart('kill');
  // A browser opens six connections to a host at most, for all its tabs together.
  tabs.push(await follow(context, music, bread));

  const answers = await Promise.all(tabs.map(expectEachOnce));
  expect(new Set(answers.map(String)).size).toBe(1);
  for (const tab of tabs) await openFromMenu(tab, music);
  const others = await Promise.all(tabs.map(expectEachOnce));
  expect(new Set(others.map(String)).size).toBe(1);
  expect(others).not.toEqual(answers);
});

test('unsent words follow the person to another browser, even those written before signing out', async ({
  signedIn: page,
  browser,
  ownService,
  email,
}) => {
  const address = await begin(page, 'How do I learn to read music?');
  await composerOf(page).fill('What about the bass clef?');
  await signOut(page);
  await page.waitForURL('**/login**');
  const elsewhere = await browser.newContext({ baseURL: ownService.address, locale: 'en' });
  const other = await elsewhere.newPage();
  await other.goto('/native/sign-in');
  await signIn(other, email);
  await other.goto(address);
  await expect(composerOf(other)).toHaveValue('What about the bass clef?');

  await composerOf(other).press('Enter');
  await expect.poll(() => messagesIn(other)).toContain('user:Whataboutthebassclef');
  await signIn(page, email);
  await page.goto(address);
  await expect(page.getByText('What about the bass clef?')).toBeVisible();
  await expect(composerOf(page)).toHaveValue('');
  await elsewhere.close();
});

/** Opens the first conversation and goes on to the second, so that the tab follows both. */
async function follow(context: BrowserContext, first: string, second: string): Promise<Page> {
  const page = await context.newPage();
  await page.goto(first);
  await openFromMenu(page, second);
  return page;
}

async function openFromMenu(page: Page, address: string): Promise<void> {
  await page
    .locator(`nav a[href="${new URL(address).pathname}"]`)
    .first()
    .click();
  await expect(page).toHaveURL(address);
}
