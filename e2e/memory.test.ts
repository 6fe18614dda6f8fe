import { readFile } from 'node:fs/promises';
import type { Browser, Page } from '@playwright/test';
import { begin, say } from './conversation.ts';
import { expect, test } from './journey.ts';
import { signIn } from './signIn.ts';
import { violationsOf } from './violations.ts';

/** Writes a memory as its form would; answers its id. */
async function remember(page: Page, name: string, body: string): Promise<string> {
  const data = { type: 'user', name, description: `About ${name}`, body, decayPolicy: 'stable' };
  const answer = await page.request.post('/v1/memories', { data });
  return Object(await answer.json()).id;
}

/** Has an agent propose to change what the person wrote. */
async function propose(page: Page, words: string, waiting: number): Promise<void> {
  await begin(page, words);
  const count = async () =>
    Object(await (await page.request.get('/v1/memories/proposals')).json()).total;
  await expect.poll(count).toBe(waiting);
}

async function otherBrowser(browser: Browser, baseURL: string, email: string): Promise<Page> {
  const page = await (await browser.newContext({ baseURL })).newPage();
  await page.goto('/native/sign-in');
  await signIn(page, email);
  return page;
}

const card = (page: Page, words: string) =>
  page.getByRole('main').getByRole('listitem').filter({ hasText: words });

async function expectNoViolations(page: Page) {
  for (const width of [360, 1440]) {
    await page.setViewportSize({ width, height: 900 });
    expect(await violationsOf(page)).toEqual([]);
  }
}

test('an agent is told something, uses it elsewhere, and follows its correction', async ({
  signedIn: page,
}) => {
  await begin(page, 'My class has 22 pupils. Write a letter to their parents');
  await expect(page.getByText('Remembered for other conversations: my-class')).toBeVisible();
  await page.getByRole('link', { name: 'Memory', exact: true }).click();
  await page.waitForURL('**/memory');
  await expect(page.getByRole('link', { name: 'my-class' })).toBeVisible();

  await begin(page, 'Plan a lesson on the tides');
  await expect(page.getByText('your class of 22 pupils').first()).toBeVisible();
  await page.getByRole('main').getByRole('link', { name: 'my-class' }).first().click();
  await page.getByRole('button', { name: 'Edit' }).click();
  await page.getByLabel('What agents should know').fill('My class has 24 pupils.');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('button', { name: 'Edit' })).toBeFocused();
  await expectNoViolations(page);

  await begin(page, 'Plan a lesson on volcanoes');
  await expect(page.getByText('your class of 24 pupils').first()).toBeVisible();

  await page.request.put('/v1/memories/settings', { data: { enabled: false } });
  await begin(page, 'Plan a lesson on the moon');
  await expect(page.getByText('Memory is off.')).toBeVisible();
  await expect(page.getByText('Your lesson on the moon is ready')).toBeVisible();
  await expect(page.getByText('your class of')).toHaveCount(0);
});

test('what comes with a file is remembered with the word of the person alone', async ({
  signedIn: page,
}) => {
  await page.goto('/');
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Attach', exact: true }).click();
  await page.getByRole('menuitem', { name: 'Files' }).click();
  const offer = { name: 'offer.txt', mimeType: 'text/plain', buffer: Buffer.from('An offer') };
  await (await choosing).setFiles(offer);
  await say(page, 'What does it say? Remember that invoices go to the account 4711.');
  await expect(page.getByRole('button', { name: 'Copy the answer' })).toBeVisible();
  await page.getByRole('link', { name: 'Memory', exact: true }).click();
  await page.getByRole('link', { name: /^To confirm/ }).click();
  const proposal = card(page, '4711');
  await expect(proposal).toContainText('It comes from a web page, a file or someone else.');
  await proposal.getByRole('button', { name: 'Refuse' }).click();
  await expect(page.getByText('Nothing to confirm')).toBeVisible();
  await page.getByRole('link', { name: /^All memories/ }).click();
  await expect(page.getByText('Agents don’t remember anything yet.')).toBeVisible();
});

test('two browsers decide about what agents propose', async ({
  signedIn: page,
  browser,
  service,
  email,
}) => {
  await remember(page, 'my-class', 'My class has 22 pupils.');
  await propose(page, 'Remember that my class has 25 pupils', 1);
  await page.goto('/memory');
  await page.getByRole('link', { name: /^To confirm/ }).click();
  const proposal = card(page, '25 pupils');
  await expect(proposal).toContainText('22 pupils');
  await expectNoViolations(page);

  // The other browser has not heard yet that it is decided.
  const other = await otherBrowser(browser, service.address, email);
  await other.goto('/memory?view=to-confirm');
  await expect(card(other, '25 pupils')).toBeVisible();
  await other.context().setOffline(true);
  await proposal.getByRole('button', { name: 'Refuse' }).click();
  await expect(page.getByText('Nothing to confirm')).toBeVisible();
  await card(other, '25 pupils').getByRole('button', { name: 'Accept' }).click();
  await expect(other.getByRole('alert')).toContainText('couldn’t be saved');
  await other.context().setOffline(false);
  await expect(other.getByText('Nothing to confirm')).toBeVisible();
  await other.getByRole('link', { name: /^All memories/ }).click();
  await other.getByRole('link', { name: 'my-class' }).click();
  await expect(other.getByText('My class has 22 pupils.')).toBeVisible();
});

test('only what was counted is erased, and an export brings it all back', async ({
  signedIn: page,
}) => {
  await remember(page, 'my-class', 'It meets as in [[timetable]].');
  await remember(page, 'timetable', 'Monday to Friday.');
  await page.goto('/memory/transfer');
  const [file] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('link', { name: 'One file per memory' }).click(),
  ]);

  const buffer = await readFile(await file.path());

  await page.goto('/memory');
  await page.getByRole('link', { name: 'Erase all' }).click();
  const question = page.getByRole('dialog', { name: 'Erase all memory' });
  await expect(question).toContainText('2 memories will be erased');
  await expect(question.getByRole('button', { name: 'Cancel' })).toBeFocused();
  await remember(page, 'one-more', 'Written meanwhile.');
  await expect(page.getByRole('link', { name: 'one-more' })).toBeAttached();
  await question.getByRole('button', { name: 'Erase all' }).click();
  await expect(question.getByRole('alert')).toContainText('it now holds 3 memories');
  await question.getByRole('button', { name: 'Erase all' }).click();
  await expect(question).toContainText('3 memories erased.');
  await question.getByRole('button', { name: 'Close' }).last().click();
  await expect(page.getByText('Agents don’t remember anything yet.')).toBeVisible();

  const bring = async () => {
    await page.goto('/memory/transfer');
    await page
      .getByLabel('Choose a file')
      .setInputFiles({ name: file.suggestedFilename(), mimeType: 'application/zip', buffer });
    await page.getByRole('button', { name: 'Look into the file' }).click();
  };
  await bring();
  await expectNoViolations(page);
  await page.getByRole('button', { name: 'Import 2 memories' }).click();
  await expect(page.getByText('2 memories added, 0 replaced.')).toBeVisible();
  await bring();
  await expect(page.getByText('There is nothing to import.')).toBeVisible();
  await page.goto('/memory');
  await expectNoViolations(page);
  await page.getByRole('link', { name: 'my-class' }).click();
  await page.getByRole('link', { name: '[[timetable]]' }).click();
  await expect(page.getByRole('heading', { name: 'timetable' })).toBeVisible();
  await expect(page.getByRole('link', { name: 'my-class' })).toBeVisible();
});

test('what is typed survives a reload, and links are completed', async ({ signedIn: page }) => {
  await remember(page, 'timetable', 'Monday to Friday.');
  await page.goto('/memory/new');
  const name = page.getByLabel('Name');
  await name.pressSequentially('Été à Zürich');
  await expect(name).toHaveValue('ete-a-zurich');
  await name.press('Home');
  await name.pressSequentially('Mon ');
  await expect(name).toHaveValue('mon-ete-a-zurich');
  await page.getByLabel('Summary').fill('   ');
  await page.getByLabel('What agents should know').pressSequentially('As in [[Time');
  await expect(page.getByRole('option', { name: /^timetable/ })).toBeVisible();
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Enter a name, a summary and a text.')).toBeVisible();
  await expect(page.getByLabel('Summary')).toBeFocused();
  await expect(page.getByLabel('Summary')).toHaveAccessibleDescription('Fill in this field.');
  await expectNoViolations(page);

  await page.reload();
  await page.getByLabel('Summary').fill('Where I spend it');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('heading', { name: 'mon-ete-a-zurich' })).toBeVisible();
  await page.getByRole('button', { name: 'Edit' }).click();
  await page.getByLabel('Summary').fill('Where I swim');
  await page.reload();
  await expect(page.getByLabel('Summary')).toHaveValue('Where I swim');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Where I swim')).toBeVisible();
  await page.getByRole('link', { name: '[[timetable]]' }).click();
  await expect(page.getByText('Monday to Friday.')).toBeVisible();
});
