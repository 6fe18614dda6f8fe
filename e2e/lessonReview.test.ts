import type { Page } from '@playwright/test';
import {
  filesOfArtifact,
  makeArtifact,
  writeArtifactFiles,
} from '../service/artifacts/artifacts.ts';
import { keepGrant } from '../service/artifacts/grants.ts';
import { readContent } from '../service/common/contents.ts';
import { keptJson } from '../service/lessons/beginLesson.ts';
import { startTestService } from '../service/testService.ts';
import type { SharePermission } from '#lib/sharing/channels.ts';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

const LESSON = 'current/flow.json';
const paragraph = (text: string) => ({ type: 'paragraph', props: { text } });
const lesson = {
  title: 'Rivers',
  locale: 'en',
  sections: [
    {
      id: 's1',
      title: 'Spring',
      kind: 'content',
      blocks: [
        paragraph('Water always finds the lowest way.'),
        { type: 'heading', variant: 'h2', props: { text: 'Stones and sand' } },
        paragraph('It ends in the sea.'),
      ],
    },
  ],
};

const ADA = 'ada@example.org';

async function begin() {
  const { service, address, stop } = await startTestService();
  const { id: ownerId } = service.accounts.signIn(ADA, 'en').account;
  const { id } = makeArtifact(service, {
    ownerId,
    kind: 'dvf',
    title: 'Rivers',
    files: [keptJson(service, LESSON, lesson)],
    metadata: { primaryFile: LESSON },
  });
  return {
    address,
    stop,
    /** What learners read. */
    read(): { sections: { blocks: { props: { text: string } }[] }[] } {
      const file = filesOfArtifact(service, id).find(({ path }) => path === LESSON);
      return JSON.parse(new TextDecoder().decode(file && readContent(service, file.sha256)));
    },
    write: (flow: object) =>
      writeArtifactFiles(service, id, [keptJson(service, LESSON, flow)], null),
    invite(email: string, permission: SharePermission) {
      keepGrant(service, {
        id: `${email} ${id}`,
        targetType: 'artifact',
        targetId: id,
        ownerId,
        accountId: service.accounts.signIn(email, 'en').account.id,
        domain: null,
        permission,
        shareId: null,
        createdAt: 0,
        expiresAt: null,
      });
    },
    async open(page: Page, email: string) {
      await page.goto(`${address}/native/sign-in`);
      await signIn(page, email);
      await page.goto(`${address}/flow/${id}`);
      const text = page.getByRole('textbox', { name: 'Text of the lesson' });
      await expect(text).toContainText('It ends in the sea.');
      // Those who may write can do so once its room has come.
      if (email === ADA) await expect(text).toHaveAttribute('contenteditable', 'true');
      return text;
    },
  };
}

/** Chooses a word as people do. */
async function choose(page: Page, word: string) {
  const { x, y } = await page.evaluate((wanted) => {
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    for (let node = walker.nextNode(); node; node = walker.nextNode()) {
      const at = node.textContent?.indexOf(wanted) ?? -1;
      if (at < 0 || !node.parentElement?.closest('.fe-writing')) continue;
      const range = document.createRange();
      range.setStart(node, at);
      range.setEnd(node, at + wanted.length);
      const box = range.getBoundingClientRect();
      return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
    }
    throw new Error(`Nobody sees ${wanted}`);
  }, word);
  await page.mouse.dblclick(x, y);
}

/** People write headings in whatever order they like. */
const barriersOf = async (page: Page) =>
  (await violationsOf(page)).filter((one) => !one.startsWith('heading-order'));

test('recorded changes are decided one by one, while an agent writes past the room', async ({
  page,
}) => {
  const { stop, read, write, open } = await begin();
  const text = await open(page, ADA);
  await page.getByRole('button', { name: 'Comments' }).click();
  await page.getByRole('link', { name: 'Changes' }).click();
  await page.getByRole('switch', { name: 'Track changes' }).click();

  await choose(page, 'always');
  await page.keyboard.type('often');
  await choose(page, 'sand');
  await page.keyboard.press('Backspace');
  await choose(page, 'sea');
  await page.keyboard.press('End');
  await page.keyboard.press('Enter');
  await page.keyboard.type('Or in a lake.');
  const changes = page.getByRole('listitem').filter({ has: page.getByText('Accept') });
  await expect(changes).toHaveText([/always → often/, /sand/, /Or in a lake/]);
  const wordsOf = () => read().sections[0]?.blocks.map(({ props }) => props.text);
  const accepted = [
    'Water often finds the lowest way.',
    'Stones and ',
    'It ends in the sea.',
    'Or in a lake.',
  ];
  await expect.poll(wordsOf, { timeout: 10_000 }).toEqual(accepted);
  const { sections, ...about } = read();
  const blocks = [paragraph('An agent was here.'), ...(sections[0]?.blocks ?? [])];
  write({ ...about, sections: [{ ...sections[0], blocks }] });
  await expect(text).toContainText('An agent was here.');

  await expect(changes).toHaveCount(3);
  await changes.nth(0).getByRole('button', { name: 'Accept' }).click();
  await changes.nth(0).getByRole('button', { name: 'Reject' }).click();
  await expect(changes).toHaveText([/Or in a lake/]);
  await expect(text.locator('del')).toHaveCount(0);
  expect(await barriersOf(page)).toEqual([]);
  const now = ['An agent was here.', accepted[0], 'Stones and sand', ...accepted.slice(2)];
  await expect.poll(wordsOf, { timeout: 10_000 }).toEqual(now);
  await stop();
});

test('other words are suggested by somebody who may not write, and accepted after the text has changed', async ({
  page,
  browser,
}) => {
  const { stop, read, open, invite } = await begin();
  invite('bob@example.org', 'suggester');
  const context = await browser.newContext({ locale: 'en' });
  const bob = await context.newPage();
  const bobs = await open(bob, 'bob@example.org');
  await choose(bob, 'lowest');
  await bob.keyboard.type('Nobody reads this');
  await bob.getByRole('button', { name: 'Suggest' }).click();
  const field = bob.getByRole('textbox', { name: 'Instead of “lowest”' });
  await expect(field).toBeFocused();
  await bob.keyboard.type('quickest');
  await bob.keyboard.press('Tab');
  await bob.keyboard.press('Enter');
  await expect(bobs.locator('ins')).toHaveText('quickest');

  // By keys alone, at the beginning of the next paragraph.
  await bobs.focus();
  await bob.keyboard.press('ArrowDown');
  await bob.keyboard.press('Home');
  await bob.keyboard.press('Shift+Control+ArrowRight');
  await bob.keyboard.press('Enter');
  const next = bob.getByRole('textbox', { name: /Instead of “Stones/ });
  await expect(next).toBeFocused();
  await expect(next).toHaveValue(/Stones/);
  await bob.keyboard.type('Pebbles ');
  await bob.keyboard.press('Tab');
  await bob.keyboard.press('Enter');
  await expect(bobs.locator('ins')).toHaveText(['quickest', 'Pebbles ']);

  // Nobody has to wait for others to take back one's own.
  await bob.getByRole('button', { name: 'Comments' }).click();
  await bob.getByRole('link', { name: 'Changes' }).click();
  const own = bob.getByRole('listitem').filter({ hasText: 'Pebbles' });
  await expect(own.getByRole('button', { name: 'Accept' })).toHaveCount(0);
  await own.getByRole('button', { name: 'Withdraw' }).click();
  await expect(bobs.locator('ins')).toHaveText(['quickest']);

  const text = await open(page, ADA);
  await choose(page, 'Water');
  await page.keyboard.type('Rain');
  await expect(text).toContainText('Rain always finds');
  await expect(bobs).toContainText('Rain always finds');
  await page.getByRole('button', { name: 'Comments' }).click();
  await page.getByRole('link', { name: 'Changes' }).click();
  const changes = page.getByRole('listitem').filter({ has: page.getByText('Accept') });
  await expect(changes).toHaveText([/Bob.*lowest → quickest/s]);
  await changes.getByRole('button', { name: 'Accept' }).click();
  await expect(changes).toHaveCount(0);
  await expect(text).toContainText('Rain always finds the quickest way.');
  await expect(bobs).toContainText('Rain always finds the quickest way.');
  await expect
    .poll(() => read().sections[0]?.blocks[0]?.props.text, { timeout: 10_000 })
    .toBe('Rain always finds the quickest way.');
  await context.close();
  await stop();
});

test('a passage is commented on by keys alone, also by somebody who may not write, and an agent answers', async ({
  page,
  browser,
}) => {
  const { stop, open, invite } = await begin();
  invite('bob@example.org', 'commenter');
  const context = await browser.newContext({
    locale: 'en',
    colorScheme: 'dark',
    viewport: { width: 360, height: 800 },
  });
  const bob = await context.newPage();
  const bobs = await open(bob, 'bob@example.org');
  await expect(bobs).toHaveAttribute('contenteditable', 'false');
  await expect(bob.getByRole('button', { name: /to undo|Actions for the section/ })).toHaveCount(0);
  expect(await barriersOf(bob)).toEqual([]);
  await bobs.focus();
  await bob.keyboard.press('Home');
  await bob.keyboard.press('Shift+Control+ArrowRight');
  await bob.keyboard.press('Enter');
  await expect(bob.getByRole('textbox', { name: 'Write a comment' })).toBeFocused();
  await expect(bob.getByText('About: 1. Spring')).toBeVisible();
  await bob.keyboard.type('Rain, too?');
  await bob.keyboard.press('Enter');
  const pinsOf = (one: Page) => one.locator('[data-comment-pins] button');
  await expect(pinsOf(bob)).toHaveCount(1);
  expect(await barriersOf(bob)).toEqual([]);

  const text = await open(page, ADA);
  await expect(pinsOf(page)).toHaveCount(1);
  await choose(page, 'sea');
  await page.getByRole('button', { name: 'Comments' }).press('Enter');
  const field = page.getByRole('textbox', { name: 'Write a comment' });
  await expect(field).toBeFocused();
  await page.keyboard.type('@Dovrane');
  await page.getByRole('option').first().waitFor();
  await page.keyboard.press('Enter');
  await page.keyboard.type(' add a section about tides');
  await page.keyboard.press('Enter');
  await expect(text).toContainText('Say it in one sentence');
  await expect(bobs).toContainText('Say it in one sentence');
  await expect(page.getByText(/^The lesson has one more section/)).toBeVisible();
  await context.close();
  await stop();
});

test('those who write a lesson talk beside it, and who may not write only reads that', async ({
  page,
  browser,
}) => {
  const { stop, open, invite } = await begin();
  invite('bob@example.org', 'suggester');
  await open(page, ADA);
  await openDiscussion(page);
  await page.getByRole('textbox', { name: 'Message' }).fill('Who draws the delta?');
  await page.keyboard.press('Enter');
  const said = page.getByRole('listitem').filter({ hasText: 'Who draws the delta?' });
  await expect(said).toContainText('You');
  await expect(page.getByRole('textbox', { name: 'Message' })).toHaveValue('');
  // That is nothing to take back.
  await expect(page.getByRole('button', { name: 'Undo' })).toBeDisabled();

  const context = await browser.newContext({ locale: 'en' });
  const bob = await context.newPage();
  await open(bob, 'bob@example.org');
  await openDiscussion(bob);
  await expect(bob.getByText('Who draws the delta?')).toBeVisible();
  await expect(bob.getByRole('textbox', { name: 'Message' })).toBeDisabled();
  expect(await barriersOf(page)).toEqual([]);
  await context.close();
  await stop();
});

/** In the bar, or in its menu: that depends on who else is there. */
async function openDiscussion(page: Page): Promise<void> {
  const pane = page.getByRole('region', { name: 'Discussion' });
  const act = page.getByRole('button', { name: 'Discussion', exact: true });
  const item = page.getByRole('menuitemcheckbox', { name: 'Discussion' });
  await expect(async () => {
    if (await pane.isVisible()) return;
    if (await act.isVisible()) await act.click({ timeout: 2000 });
    else {
      await page.getByRole('button', { name: 'More actions' }).click({ timeout: 2000 });
      await item.click({ timeout: 2000 });
    }
    await expect(pane).toBeVisible({ timeout: 2000 });
  }).toPass();
}
