import type { Page } from '@playwright/test';
import * as v from 'valibot';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const withId = v.object({ id: v.string() });

const panel = (page: Page) => page.getByRole('region', { name: 'Files' });
const fileIn = (page: Page, name: string) =>
  panel(page).getByRole('listitem').filter({ hasText: name });

/** Opens a new project; answers where its files are kept. */
async function openProject(page: Page): Promise<string> {
  const made = await page.request.post('/v1/projects', { data: { name: 'School trip' } });
  const { id } = v.parse(withId, await made.json());
  const base = await page.request.post(`/v1/projects/${id}/knowledge-base`);
  await page.goto(`/projects/${id}`);
  return `/v1/knowledge-bases/${v.parse(withId, await base.json()).id}`;
}

async function choose(page: Page, button: string, ...names: string[]) {
  const chooser = page.waitForEvent('filechooser');
  await page
    .getByRole('button', { name: button })
    .or(page.getByRole('menuitem', { name: button }))
    .click();
  const files = names.map((name) => ({
    name,
    mimeType: 'text/plain',
    buffer: Buffer.from(`These are the words of ${name}.`),
  }));
  await (await chooser).setFiles(files);
}

const fault = (page: Page, data: object) => page.request.post('/test/faults', { data });

test('files reach the agents of a project once, whatever breaks off, and are replaced and removed', async ({
  signedIn: page,
}) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  const base = await openProject(page);

  // What was sent whole is not sent again.
  const sent: string[] = [];
  page.on('request', (request) => request.method() === 'PUT' && sent.push(request.url()));
  await fault(page, { path: `${base}/sources/*`, method: 'POST', status: 502 });
  await choose(page, 'Add files', 'letter.txt');
  await page.getByRole('button', { name: 'Upload “letter.txt” again' }).click();
  await expect(fileIn(page, 'letter.txt')).toHaveText(/Ready/);
  expect(sent).toHaveLength(1);

  // One that is on its way stays with the page when the person goes elsewhere, and can be called off.
  const uploads = '**/v1/knowledge-uploads/*';
  await page.route(uploads, () => {});
  await choose(page, 'Add files', 'wrong.txt');
  await page.getByRole('link', { name: 'Open knowledge base' }).click();
  await page.getByRole('button', { name: 'Stop uploading “wrong.txt”' }).click();
  await expect(page.getByText('wrong.txt')).toHaveCount(0);
  await page.unroute(uploads);
  await page.getByRole('link', { name: 'Open project' }).click();

  await fault(page, { path: '/v1/knowledge-uploads/*', status: 503 });
  await choose(page, 'Add files', 'bus.txt', 'meals.txt');
  const again = page.getByRole('button', { name: /^Upload “(bus|meals).txt” again$/ });
  await expect(again).toHaveCount(1);
  expect(await violationsOf(page)).toEqual([]);
  await again.press('Enter');
  for (const name of ['bus.txt', 'meals.txt']) {
    await expect(fileIn(page, name)).toHaveText(/Ready/);
  }

  await page.getByRole('button', { name: 'Actions for “letter.txt”' }).click();
  await choose(page, 'Replace with a file', 'new letter.txt');
  await expect(fileIn(page, 'new letter.txt')).toHaveText(/Ready/);
  await expect(panel(page).getByRole('listitem')).toHaveCount(3);

  await page.getByRole('button', { name: 'Actions for “bus.txt”' }).click();
  await page.getByRole('menuitem', { name: 'Remove' }).click();
  const question = page.getByRole('dialog', { name: 'Remove this file?' });
  await expect(question.getByRole('button', { name: 'Cancel' })).toBeFocused();
  await question.getByRole('button', { name: 'Remove' }).click();
  await expect(fileIn(page, 'bus.txt')).toHaveCount(0);
  await expect(panel(page).getByRole('listitem')).toHaveCount(2);
});

test('what an answer cites is shown in its file, until the file changes or goes', async ({
  signedIn: page,
}) => {
  await page.goto('/knowledge');
  // A new account finds a project with files.
  await page.getByRole('main').getByRole('link', { name: 'Class trip' }).click();
  await page.getByRole('link', { name: 'Open project' }).click();
  const words = page.getByRole('main').getByRole('textbox', { name: /What would you/ });
  await words.fill('Who pays when a child falls ill?');
  await words.press('Enter');
  const answer = page.getByRole('main');
  const quote = await answer.getByRole('blockquote').first().innerText();
  await answer.locator('a[href^="/knowledge/"]').first().click();

  const cited = page.getByRole('region', { name: /^Cited passage/ });
  await expect(cited.getByRole('blockquote')).toContainText(quote.trim());
  const file = page.getByRole('listitem').and(page.locator('[data-current]'));
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
  await file.getByRole('button', { name: /^Actions for/ }).click();
  await choose(page, 'Replace with a file', 'other words.txt');
  await expect(cited).toContainText('has changed since');
  await page.getByRole('button', { name: 'Actions for “other words.txt”' }).click();
  await page.getByRole('menuitem', { name: 'Remove' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Remove' }).click();
  await expect(cited).toContainText('no longer in this knowledge base');

  await page.getByRole('link', { name: 'Knowledge bases' }).first().click();
  await page.getByRole('searchbox').fill('nothing is called so');
  await expect(page.getByText('No knowledge base matches')).toBeVisible();
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
});
