import { mailboxAt, startTestMailHost, type TestMailHost } from '../service/mail/testMailHost.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const ADA = 'ada@example.org';
const BO = 'bo@example.org';

let host: TestMailHost;
test.beforeAll(async () => {
  host = await startTestMailHost([ADA, BO]);
});
test.afterAll(() => host.stop());

test('a mail is written in the inbox, called back, corrected and sent', async ({
  signedIn: page,
}) => {
  await page.goto('/activity?filter=mail');
  const write = page.getByRole('link', { name: 'Write a mail' });
  await expect(page.getByRole('link', { name: 'Watches' })).toBeVisible();
  await expect(write).toHaveCount(0);
  await page.request.post('/v1/mail-accounts', {
    failOnStatusCode: true,
    data: mailboxAt(host, ADA),
  });
  await write.click();
  await page.getByRole('textbox', { name: 'To', exact: true }).pressSequentially(`${BO},`);
  await page.getByLabel('Subject').fill('Harbour');
  await page.getByRole('textbox', { name: 'Message' }).fill('At noon?');
  await expect(page.getByText('Draft saved')).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);

  // Whoever loads the page again writes on.
  await page.reload();
  await expect(page.getByRole('textbox', { name: 'Message' })).toHaveText('At noon?');
  await page.getByRole('button', { name: 'Send' }).click();
  await page.getByRole('button', { name: 'Don’t send' }).click();
  const mailWindow = page.getByRole('dialog', { name: 'Harbour' });
  await mailWindow.getByLabel('Subject').fill('');
  expect(await violationsOf(page)).toEqual([]);

  const row = page.getByRole('list', { name: 'Activity' }).getByRole('link').first();
  await row.click();
  await page.getByRole('button', { name: 'Show it here' }).click();
  await page.getByRole('textbox', { name: 'Message' }).press('Control+Enter');
  await expect(page.getByRole('timer')).toBeVisible();
  await page.reload();
  await expect(page.getByRole('timer')).toHaveText(/Leaves in \d s/);
  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);
  await expect(page.getByRole('article').getByText('Mail sent')).toBeVisible({ timeout: 30_000 });
  expect(host.taken.map(({ to }) => to)).toEqual([[BO]]);
  expect(host.taken[0]?.text).not.toContain('Harbour');

  await page.getByRole('link', { name: 'Reply' }).click();
  await expect(page.getByRole('button', { name: `Remove ${BO}` })).toBeVisible();
  await page.getByRole('textbox', { name: 'Message' }).fill('Or at one?');
  const leaves = page.waitForRequest((request) => request.url().endsWith('/send'));
  await page.keyboard.press('Control+Enter');
  const sent = Object((await leaves).postDataJSON());
  expect(sent.quoted.text).toMatch(/wrote:\n> At noon\?$/);
  expect(sent.references).toEqual([sent.inReplyTo]);
  const told = page.getByRole('region', { name: 'Notifications' });
  await expect(told.getByRole('button', { name: 'Don’t send' })).toBeVisible();
});
