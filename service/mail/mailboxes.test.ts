import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import type { Contact, WireMailbox } from '#lib/mail/records.ts';
import { filesWith, personAt, signIn, startTestService, type Person } from '../testService.ts';
import { ImapServer, PATIENCE } from './imapServer.ts';
import { conversationOf } from './keptMails.ts';
import { mailboxAt, startTestMailHost, TEST_PASSWORD, type TestMailHost } from './testMailHost.ts';

const ADA = 'ada@example.org';
const BOB = 'bob@example.org';

let host: TestMailHost;
let data: string;
let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  host = await startTestMailHost([ADA, BOB]);
});
afterAll(() => host.stop());
beforeEach(async () => {
  data = mkdtempSync(join(tmpdir(), 'dovrane-test-'));
  running = await startTestService({ data });
  ada = await signIn(running);
});
afterEach(async () => {
  await running.stop();
  rmSync(data, { recursive: true });
});

const settings = (more: object = {}) => ({ ...mailboxAt(host, ADA), ...more });
const connect = async (more: object = {}): Promise<WireMailbox> =>
  Object(await ada.json('POST', '/v1/mail-accounts', settings(more)));
const list = async (): Promise<WireMailbox[]> => Object(await ada.json('GET', '/v1/mail-accounts'));
const contacts = async (query = ''): Promise<Contact[]> =>
  Object(await ada.json('GET', `/v1/contacts${query}`));
const addresses = async (query = '') => (await contacts(query)).map(({ address }) => address);
const becomes = (expected: object) =>
  vi.waitFor(async () => expect(await list()).toMatchObject([expected]), { timeout: 10_000 });

const write = (from: string, id: string, headers = '') =>
  host.deliver(
    ADA,
    `From: ${from}\r\nTo: ${ADA}\r\nMessage-ID: <${id}>\r\nSubject: ${id}\r\n${headers}\r\nHi\r\n`,
  );

it('follows a mailbox, also after a restart of the service, and tells no password', async () => {
  const made = await connect();
  expect(made).toMatchObject({ hasImapPassword: true, hasSmtpPassword: true, delegated: false });
  await becomes({ status: 'connected', lastTestedAt: expect.any(String) });
  const { position } = running.service.events;
  const before = position();
  await write('Bob <bob@example.org>', 'first@b');
  await vi.waitFor(async () => expect(await addresses()).toEqual([BOB]));
  const news = running.service.events.after(ada.accountId, before);
  expect(news?.map(({ type }) => type)).toContain('mailbox.changed');
  expect(JSON.stringify([made, await list()])).not.toContain(TEST_PASSWORD);
  expect(filesWith(running, TEST_PASSWORD)).toEqual([]);

  await running.stop();
  await write('Cleo <cleo@example.org>', 'second@c');
  running = await startTestService({ data });
  ada = personAt(running.address, ada.cookie, ada.accountId);
  await vi.waitFor(async () => expect(await addresses()).toContain('cleo@example.org'));
  expect(await ada.json('GET', `/v1/mail-accounts/${made.id}/folders`)).toContain('Archive');
});

it('makes contacts of those with whom somebody writes, and conversations of their mails', async () => {
  await connect();
  const access = { host: 'localhost', isEncrypted: false, user: ADA, password: TEST_PASSWORD };
  const server = new ImapServer(
    { folder: data },
    { imap: { ...access, port: host.imapPort }, smtp: { ...access, port: host.smtpPort } },
    { ...PATIENCE, copy: 0 },
  );
  await write('Shop <no-reply@shop.example>', 'order@shop');
  await write('News <news@shop.example>', 'news@shop', 'List-Unsubscribe: <mailto:a@b>\r\n');
  await write('"Zoé, at work" <Zoe@example.org>', 'question@z');
  await server.keepCopy({
    messageId: '<answer@a>',
    from: { name: 'Ada', address: ADA },
    to: ['zoe@example.org', ADA],
    cc: ['Dan <dan@example.org>'],
    bcc: [],
    subject: 'Re: question',
    text: 'Yes',
    html: 'Yes',
    inReplyTo: '<question@z>',
    attachments: [],
    at: Date.now(),
  });
  server.close();
  // It knows the answer alone, which another program has sent.
  await write('Dan <dan@example.org>', 'thanks@d', 'References: <answer@a> <lost@e>\r\n');
  await write('Eve <eve@example.org>', 'late@e', 'In-Reply-To: <lost@e>\r\n');
  const { scannedAt } = Object(await ada.json('POST', '/v1/contacts/refresh'));
  expect(Date.parse(scannedAt)).toBeGreaterThan(0);

  const [first, ...others] = await contacts();
  expect([first, others[0]]).toMatchObject([
    { address: 'dan@example.org', displayName: 'Dan', sent: 1, received: 1 },
    { address: 'zoe@example.org', displayName: 'Zoé, at work', sent: 1, received: 1 },
  ]);
  expect(await addresses()).not.toContain(ADA);
  expect((await addresses()).filter((address) => address.endsWith('shop.example'))).toEqual([]);
  expect(await addresses('?q=ZOE%20work&limit=5')).toEqual(['zoe@example.org']);
  expect(await addresses('?limit=1')).toHaveLength(1);

  const conversation = conversationOf(running.service, ada.accountId, '<thanks@d>');
  expect(conversation.map(({ messageId }) => messageId).toSorted()).toEqual(
    ['<answer@a>', '<late@e>', '<question@z>', '<thanks@d>'].toSorted(),
  );

  const bob = await signIn(running, BOB);
  const hide = `/v1/contacts/${first?.id}/hide`;
  expect((await bob.send('POST', hide)).status).toBe(404);
  expect((await ada.send('POST', hide)).status).toBe(200);
  expect(await addresses()).not.toContain('dan@example.org');
  expect(await bob.json('GET', '/v1/contacts')).toEqual([]);
});

it('says what is wrong with a mailbox, takes another password, and forgets it when removed', async () => {
  const { id } = await connect({ imapPassword: 'wrong' });
  const at = `/v1/mail-accounts/${id}`;
  await becomes({ status: 'error', lastError: 'The mail server refuses the password.' });
  expect(await connect()).toMatchObject({ status: 409, reason: 'mailbox_known', id });
  await ada.json('PATCH', at, { imapPassword: TEST_PASSWORD, delegated: true });
  await becomes({ status: 'connected', delegated: true });

  // A stored password goes to no other server than its own.
  const test = (more: object) =>
    ada.json('POST', '/v1/mail-accounts/test', {
      ...settings({ imapPassword: undefined, ...more }),
      accountId: id,
    });
  expect(await test({})).toEqual({ imap: null, smtp: null });
  expect(await test({ imapHost: '127.0.0.1' })).toEqual({ imap: 'password', smtp: null });
  expect(await ada.json('PATCH', at, { smtpHost: '127.0.0.1' })).toMatchObject({
    hasImapPassword: true,
    hasSmtpPassword: false,
  });

  // Whose mails these were is not asked any more.
  await vi.waitFor(async () => expect(await contacts()).not.toEqual([]));
  await ada.json('PATCH', at, { imapUser: BOB, imapPassword: TEST_PASSWORD });
  await becomes({ status: 'connected' });
  expect(await contacts()).toEqual([]);

  const bob = await signIn(running, BOB);
  for (const method of ['PATCH', 'DELETE']) {
    expect((await bob.send(method, at, {})).status).toBe(404);
  }
  expect((await bob.send('GET', `${at}/folders`)).status).toBe(404);
  await host.deliver(BOB, 'From: eve@example.org\r\n\r\nHi');
  await vi.waitFor(async () => expect(await contacts()).not.toEqual([]));
  expect((await ada.send('DELETE', at)).status).toBe(200);
  expect([await list(), await contacts()]).toEqual([[], []]);
});
