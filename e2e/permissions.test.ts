import type { Page } from '@playwright/test';
import { begin, say } from './conversation.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const dialog = (page: Page) => page.getByRole('dialog');
const ruleIn = (page: Page, text: string) =>
  page
    .getByRole('list', { name: 'Your agents’ rules' })
    .getByRole('listitem')
    .filter({ hasText: text });

async function chooseFor(page: Page, rule: string, act: string) {
  await page.getByRole('button', { name: `Actions for ${rule}` }).click();
  await page.getByRole('menuitem', { name: act }).click();
}

test('what was answered for good stands among the rules, and forbids or allows from there', async ({
  signedIn: page,
}) => {
  const address = await begin(page, '/play askCommand');
  await page.getByRole('button', { name: 'Don’t ask me this again' }).click();
  await page.getByRole('button', { name: 'Approve in this conversation' }).click();
  await expect(page.getByText('You agreed')).toBeVisible();

  await page.goto('/settings/permissions');
  await expect(ruleIn(page, 'bash(wc:*)')).toContainText('Allow');
  await chooseFor(page, 'bash(wc:*)', 'Edit');
  await dialog(page).getByLabel('Effect').selectOption('Deny');
  await dialog(page).getByRole('button', { name: 'Save' }).click();
  await expect(ruleIn(page, 'bash(wc:*)')).toContainText('Deny');

  const refused = page.getByText('You said no');
  await page.goto(address);
  await say(page, '/play askCommand');
  await expect(refused).toBeVisible();

  await page.goto('/settings/permissions');
  await page.getByRole('link', { name: 'Add', exact: true }).click();
  const field = dialog(page).getByRole('textbox', { name: 'Rule' });
  await expect(field).toBeFocused();
  await page.keyboard.type('bash(wc');
  await page.keyboard.press('Enter');
  await expect(field).toHaveAccessibleDescription(/Write the tool’s name/);
  expect(await violationsOf(page)).toEqual([]);
  await field.fill('bash(wc notes.md)');
  await field.press('Enter');
  await expect(ruleIn(page, 'bash(wc notes.md)')).toContainText('My conversations');
  await chooseFor(page, 'bash(wc:*)', 'Remove');
  await dialog(page).getByRole('button', { name: 'Remove' }).click();
  await expect(ruleIn(page, 'bash(wc:*)')).toHaveCount(0);
  expect(await violationsOf(page)).toEqual([]);

  await begin(page, '/play askCommand');
  await expect(page.getByText('You agreed')).toBeVisible();
});

test('rules are filtered by where they hold, and one that changed elsewhere is not overwritten', async ({
  signedIn: page,
}) => {
  const write = (method: string, at: string, data: object) =>
    page.request.fetch(`/v1/permission-rules${at}`, { method, data, failOnStatusCode: true });
  await page.goto('/settings/permissions');
  const added = await write('POST', '', { text: 'bash(ls)', behavior: 'ask', scope: 'person' });
  const { id } = await added.json();
  await write('POST', '', { text: 'bash', behavior: 'deny', scope: 'workspace' });
  await expect(ruleIn(page, 'bash(ls)')).toContainText('No effect: denied by bash (Workspace)');
  await page.getByRole('link', { name: 'Workspace' }).click();
  await expect(ruleIn(page, 'bash(ls)')).toHaveCount(0);
  await page.getByRole('link', { name: 'Conversation', exact: true }).click();
  await page.getByRole('link', { name: 'Show all rules' }).click();

  await chooseFor(page, 'bash(ls)', 'Edit');
  const field = dialog(page).getByRole('textbox', { name: 'Rule' });
  await field.fill('bash(ls -l)');
  // The page hears of the change, but what is being written stands on what was read before.
  await write('PATCH', `/${id}`, { text: 'bash(ls -a)', behavior: 'ask' });
  await dialog(page).getByRole('button', { name: 'Save' }).click();
  await expect(dialog(page).getByRole('alert')).toContainText('changed elsewhere');
  await expect(field).toHaveValue('bash(ls -l)');
});
