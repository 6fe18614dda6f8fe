import type { Browser, Page } from '@playwright/test';
import { say } from './conversation.ts';
import { expect, test } from './journey.ts';
import { newAddress, signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

/** Has a handout written; answers its id. */
async function writeHandout(page: Page): Promise<string> {
  await page.goto('/');
  await say(page, 'Write a handout on tides, please');
  await expect(page.getByText('The handout on tides is ready')).toBeVisible();
  await page.locator('[data-chip-id]').getByRole('link').click();
  return String(await page.locator('[data-artifact]').getAttribute('data-artifact'));
}

async function send({ request }: Page, path: string, data: object = {}) {
  const answer = await request.post(path, { data });
  expect(answer.ok(), `${path} answers ${answer.status()}`).toBe(true);
  return answer.json();
}

/** A browser in which nobody has signed in. */
async function newBrowser(browser: Browser, baseURL = ''): Promise<Page> {
  const context = await browser.newContext({ baseURL, locale: 'en' });
  return context.newPage();
}

test('a colleague comments in a shared folder, cannot write, and loses it while it is open', async ({
  signedIn: ada,
  browser,
  baseURL,
}) => {
  const id = await writeHandout(ada);
  const { folderId } = await send(ada, '/v1/folders', { name: 'Course' });
  await ada.request.put(`/v1/library-artifacts/${id}/folder`, { data: { folderId } });
  const bob = await newBrowser(browser, baseURL);
  const email = newAddress('bob');
  await bob.goto('/native/sign-in');
  await signIn(bob, email);

  const folder = { targetType: 'folder', targetId: folderId };
  const permission = 'commenter';
  await send(ada, '/v1/access/invites', { ...folder, email, permission, docTitle: 'Course' });
  await bob.goto('/library/shared');
  await bob.getByRole('link', { name: 'Course' }).click();
  await bob.getByRole('link', { name: /Tides/ }).waitFor();
  await bob.goto(`/artifact/${id}?pane=comments`);
  await expect(bob.getByText('Read-only')).toBeVisible();
  await bob.getByRole('textbox', { name: 'Write a comment' }).fill('And the moon?');
  await bob.keyboard.press('Control+Enter');
  await expect(bob.getByText('And the moon?')).toBeVisible();
  const file = `/v1/library-artifacts/${id}/asset/Tides%20handout.md`;
  const written = await bob.request.put(file, { data: { contentBase64: 'QQ==' } });
  expect(written.status()).toBe(403);

  const grants = await ada.request.get('/v1/access/grants', { params: folder });
  const [grant] = (await grants.json()).grants;
  await send(ada, '/v1/access/revoke', { authorizationId: grant.id });
  await expect(bob.getByText('It was deleted, or it isn’t shared with you.')).toBeVisible();
  expect((await bob.request.get(file)).status()).toBe(404);
});

test('a link with a password opens without an account, on a phone too, until it is taken back', async ({
  signedIn: ada,
  browser,
  baseURL,
}) => {
  const { shareId } = await send(ada, '/v1/shares', {
    targetType: 'artifact',
    targetId: await writeHandout(ada),
    permission: 'viewer',
    password: 'spring',
    expiresAt: null,
    downloadAllowed: true,
  });
  const visitor = await newBrowser(browser, baseURL);
  await visitor.clock.install();
  await visitor.setViewportSize({ width: 360, height: 740 });
  await visitor.goto(`/s/${shareId}`);
  await expect(visitor.getByRole('heading', { name: 'Sign in to open this link' })).toBeVisible();
  await send(ada, `/v1/shares/${shareId}/publish`);
  await visitor.reload();

  const password = visitor.getByLabel('Password');
  await password.fill('neap');
  await password.press('Enter');
  await expect(visitor.getByText('That isn’t the password.')).toBeVisible();
  expect(await violationsOf(visitor)).toEqual([]);
  await password.fill('spring');
  await password.press('Enter');
  await expect(visitor.getByRole('heading', { name: 'To take home' })).toBeVisible();
  await expect(visitor.getByRole('img', { name: 'Four questions about Tides' })).toBeVisible();
  expect(await violationsOf(visitor)).toEqual([]);
  const download = visitor.waitForEvent('download');
  await visitor.getByRole('link', { name: 'Download' }).click();
  expect((await download).suggestedFilename()).toBe('Tides handout.md');

  await ada.request.delete(`/v1/shares/${shareId}`);
  await visitor.clock.fastForward(15_000);
  await expect(visitor.getByText('This link leads nowhere any more')).toBeVisible();
});
