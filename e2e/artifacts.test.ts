import { createHash } from 'node:crypto';
import type { Page } from '@playwright/test';
import { holdAgents, say } from './conversation.ts';
import { expect, test } from './journey.ts';
import { startOwnService } from './service.ts';
import { signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

const panelOf = (page: Page) => page.locator('[data-artifact]');
const composerOf = (page: Page) =>
  page.getByRole('textbox', { name: /^(Write a message|Add a word for the agent)$/ });

async function ask(page: Page, words: string): Promise<void> {
  await composerOf(page).fill(words);
  await composerOf(page).press('Enter');
}

/** Has a handout written, and waits until the agent is done. */
async function writeHandout(page: Page): Promise<void> {
  await page.goto('/');
  await say(page, 'Write a handout on tides, please');
  await page.waitForURL('**/thread/**');
  await expect(page.getByText('The handout on tides is ready')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Stop', exact: true })).toBeHidden();
}

/** Opens the link to what was written. */
async function openHandout(page: Page): Promise<void> {
  await page.locator('[data-chip-id]').getByRole('link').click();
  await expect(panelOf(page)).toBeVisible();
}

async function openFromMenu(page: Page, act: string): Promise<void> {
  await panelOf(page).getByRole('button', { name: 'More actions' }).click();
  await page.locator('[role^="menuitem"]').filter({ hasText: act }).click();
}

async function showOldest(page: Page): Promise<void> {
  await openFromMenu(page, 'Versions');
  await page.getByRole('dialog').getByRole('button', { name: 'Show' }).last().click();
}

test('a handout is written beside the conversation, changed there, put back and had again', async ({
  page,
}) => {
  const { address, stop } = await startOwnService('human');
  await page.goto(`${address}/native/sign-in`);
  await signIn(page, 'ada@example.org');
  await holdAgents(page, 'writing');
  await say(page, 'Write a handout on tides, please');
  const panel = panelOf(page);
  await expect(panel.getByText('Writing “In one sentence” · 1 of 4')).toBeVisible({
    timeout: 30_000,
  });
  await expect(panel.getByRole('heading', { name: 'To take home' })).toBeHidden();
  // Whoever types while it opens goes on typing.
  await expect(composerOf(page)).toBeFocused();
  await holdAgents(page, 'nothing');
  await expect(panel.getByRole('heading', { name: 'To take home' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Stop', exact: true })).toBeHidden({
    timeout: 30_000,
  });

  await ask(page, 'Make it longer');
  const added = panel.getByRole('heading', { name: 'Check yourself' });
  await expect(added).toBeVisible({ timeout: 30_000 });
  await showOldest(page);
  await expect(added).toBeHidden();
  await panel.getByRole('button', { name: 'Restore this version' }).click();
  await page.getByRole('button', { name: 'Undo' }).click();
  await expect(added).toBeVisible();

  // Who closes it is left alone.
  await panel.getByRole('button', { name: 'Close the panel' }).click();
  await expect(page).toHaveURL(/\/thread\/[\w-]+$/);
  await stop();
});

test('two people who put back versions at once do not undo each other', async ({
  signedIn: page,
  context,
}) => {
  await writeHandout(page);
  await openHandout(page);
  await ask(page, 'Make it longer');
  await expect(panelOf(page).getByRole('heading', { name: 'Check yourself' })).toBeVisible();
  const other = await context.newPage();
  await other.goto(page.url());
  for (const one of [page, other]) await showOldest(one);
  const restore = (one: Page) => one.getByRole('button', { name: 'Restore this version' }).click();
  // The second asks before it can hear of the first, and is answered after it.
  const first = page.waitForResponse('**/restore');
  await other.route('**/restore', async (route) => {
    await first;
    await route.continue();
  });
  const asked = other.waitForRequest('**/restore');
  await restore(other);
  await asked;
  await restore(page);
  await expect(other.getByText('A newer version was saved meanwhile.')).toBeVisible();
  // Whoever has seen that can still do it.
  await restore(other);
  await expect(other.getByText('Version restored').first()).toBeVisible();
});

test('every version is there again after the service has started anew', async ({
  signedIn: page,
  service,
}) => {
  await writeHandout(page);
  await openHandout(page);
  await ask(page, 'Make it longer');
  await expect(panelOf(page).getByRole('heading', { name: 'Check yourself' })).toBeVisible();
  const id = await panelOf(page).getAttribute('data-artifact');
  const digests = async () => {
    const address = `/v1/library-artifacts/${id}`;
    const versions: { version: number }[] = await (
      await page.request.get(`${address}/versions`)
    ).json();
    return Promise.all(
      versions.map(async ({ version }) => {
        const place = `${address}/asset/Tides%20handout.md?version=${version}`;
        const answer = await page.request.get(place);
        return [version, answer.status(), digestOf(await answer.body())];
      }),
    );
  };
  const before = await digests();
  expect(before.map(([, status]) => status)).toEqual([200, 200]);
  await service.restart();
  expect(await digests()).toEqual(before);
});

const digestOf = (bytes: Buffer) => createHash('sha256').update(bytes).digest('hex');

test('what one person saves reaches the other editor, where unsaved words stay', async ({
  signedIn: page,
  context,
}) => {
  const other = await context.newPage();
  const fieldOf = (one: Page) => one.getByRole('main').locator('textarea');
  for (const one of [page, other]) {
    await one.goto('/gallery/editor');
    await expect(fieldOf(one)).toBeVisible();
  }
  await fieldOf(page).fill('From the first');
  await expect(fieldOf(other)).toHaveValue('From the first');
  await other.route('**/asset/**', (route) =>
    route.request().method() === 'PUT' ? route.abort() : route.continue(),
  );
  await fieldOf(other).fill('From the second');
  await fieldOf(page).fill('From the first again');
  await expect(page.locator('[data-save="saved"]')).toBeVisible();
  await expect(fieldOf(other)).toHaveValue('From the second');
});

test('the address of an editor leads on to the artefact, and one of no editor to nothing', async ({
  signedIn: page,
}) => {
  const made = await page.request.post('/v1/library-artifacts', { data: { kind: 'dvp' } });
  const { id } = await made.json();
  await page.goto(`/flow/${id}`);
  await expect(page).toHaveURL(`/artifact/${id}`);
  await page.goto(`/nothing/${id}`);
  await expect(page.locator('[data-page-error="404"]')).toBeVisible();
});

for (const width of [360, 800, 1440]) {
  test(`what was made can be read by everybody at ${width} px`, async ({ signedIn: page }) => {
    await page.setViewportSize({ width, height: 800 });
    await writeHandout(page);
    await openHandout(page);
    expect(await violationsOf(page)).toEqual([]);
    await openFromMenu(page, 'Comments');
    await expect(page.getByRole('textbox', { name: 'Write a comment' })).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);
    await page.goto(`/artifact/${await panelOf(page).getAttribute('data-artifact')}`);
    await expect(page.getByRole('heading', { name: 'In one picture' })).toBeVisible();
    expect(await violationsOf(page)).toEqual([]);
  });
}
