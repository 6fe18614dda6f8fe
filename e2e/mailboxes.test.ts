import {
  startTestMailHost,
  TEST_PASSWORD,
  type TestMailHost,
} from '../service/mail/testMailHost.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

const ADA = 'ada@example.org';

let host: TestMailHost;
test.beforeAll(async () => {
  host = await startTestMailHost([ADA]);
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
