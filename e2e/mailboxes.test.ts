import {
  mailboxAt,
  startTestMailHost,
  TEST_PASSWORD,
  type TestMailHost,
} from '../service/mail/testMailHost.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const ADA = 'ada@example.org';
const BEN = 'ben@example.org';

let host: TestMailHost;
test.beforeAll(async () => {
  host = await startTestMailHost([ADA, BEN]);
  const write = (from: string, id: string) =>
    host.deliver(ADA, `From: ${from}\r\nTo: ${ADA}\r\nMessage-ID: <${id}@x>\r\n\r\nHello\r\n`);
  await write('Zoe Martin <zoe@example.org>', 'one');
  await write('ben@example.org', 'two');
});
test.afterAll(() => host.stop());

test('a mailbox is set up by hand, and brings the people one writes with', async ({
  signedIn: page,
}) => {
  await page.goto('/settings/email');
  const dialog = page.getByRole('dialog');
  await page.getByRole('link', { name: 'IMAP/SMTP' }).click();
  await expect(dialog.getByLabel('Email address')).toBeFocused();
  await page.keyboard.type(ADA);
  const password = dialog.getByLabel('Password', { exact: true });
  await password.fill('wrong');
  for (const [at, port] of [host.imapPort, host.smtpPort].entries()) {
    await dialog.getByLabel('Server').nth(at).fill('localhost');
    await dialog.getByLabel('Port').nth(at).fill(String(port));
  }
  await dialog.getByRole('button', { name: 'Connect' }).click();
  await expect(dialog.getByRole('alert')).toContainText(/Incoming.*refuses.*Outgoing.*refuses/s);
  expect(await violationsOf(page)).toEqual([]);
  await password.fill(TEST_PASSWORD);
  await password.press('Enter');
  await expect(dialog).toHaveCount(0);
  await expect(page.getByText('Connected', { exact: true })).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);

  await page.getByRole('link', { name: 'Contacts' }).click();
  const people = page.getByRole('list', { name: 'Contacts' }).getByRole('listitem');
  await expect(people).toHaveCount(2);
  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);
  await page.getByRole('searchbox').fill('zoe');
  await expect(people).toHaveCount(1);
  await page.getByRole('button', { name: 'Hide Zoe Martin' }).click();
  await expect(page.getByText('Nobody matches “zoe”.')).toBeVisible();
  await page.getByRole('button', { name: 'Put back' }).click();
  await expect(people).toHaveCount(1);

  await page.goto('/settings/email');
  await page.getByRole('button', { name: `Remove ${ADA}` }).click();
  await dialog.getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByText('No mailboxes')).toBeVisible();
});

test('a mail that was sent lies in the inbox, with the one that it answers', async ({
  signedIn: page,
}) => {
  const html = '<p>When does <b>the bus</b> leave?</p><img src="https://x.example/a.png">';
  await host.deliver(
    BEN,
    `From: Zoe Martin <${ADA}>\r\nTo: ${BEN}\r\nSubject: Excursion\r\nMessage-ID: <bus@x>\r\n` +
      `Content-Type: text/html\r\n\r\n${html}\r\n`,
  );
  const post = async (address: string, data: object) =>
    Object(await (await page.request.post(address, { data, failOnStatusCode: true })).json());
  const mailbox = await post('/v1/mail-accounts', mailboxAt(host, BEN));
  await post('/v1/contacts/refresh', {});
  const text = 'At eight.';
  const written = { subject: 'Re: Excursion', text, html: `<p>${text}</p>`, to: [ADA] };
  const draft = await post('/v1/activity/drafts', written);
  const sent = { ...written, accountId: mailbox.id, inReplyTo: '<bus@x>', references: ['<bus@x>'] };
  await post(`/v1/activity/${draft.id}/send`, sent);
  await expect.poll(() => host.taken.length, { timeout: 20_000 }).toBe(1);

  await page.goto(`/activity?open=${draft.id}`);
  await expect(page.getByRole('heading', { name: 'Re: Excursion' })).toBeVisible();
  const words = page.frameLocator('iframe');
  await expect(words.first().getByText(text)).toBeVisible();
  const others = page.getByRole('link', { name: '1 other mail in this conversation' });
  // The conversation is known once the copy lies among the sent mails.
  await expect(async () => {
    await post('/v1/contacts/refresh', {});
    await page.reload();
    await expect(others).toBeVisible({ timeout: 2000 });
  }).toPass();
  await others.click();
  await page.getByText('Zoe Martin', { exact: true }).click();
  await expect(words.last().getByText('the bus')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Show pictures' })).toBeVisible();
  expect(await violationsOf(page)).toEqual([]);
  await page.setViewportSize({ width: 360, height: 740 });
  expect(await violationsOf(page)).toEqual([]);
});
