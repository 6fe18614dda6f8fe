import { mkdtempSync, rmSync } from 'node:fs';
import { connect, createServer, type Socket } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { getCACertificates, setDefaultCACertificates } from 'node:tls';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { keepContent } from '../common/contents.ts';
import type { Access } from './access.ts';
import { testMailbox } from './faults.ts';
import { ImapServer, PATIENCE } from './imapServer.ts';
import { accessOf } from './mailboxes.ts';
import type { OutgoingMail } from './mailServer.ts';
import { readMail } from './readMail.ts';
import { ELSEWHERE, startTestMailHost, TEST_PASSWORD, type TestMailHost } from './testMailHost.ts';

const ADA = 'ada@example.org';
const BOB = 'bob@example.org';

let host: TestMailHost;
let folder: string;
beforeAll(async () => {
  host = await startTestMailHost([ADA, BOB]);
  folder = mkdtempSync(join(tmpdir(), 'dovrane-test-'));
});
afterAll(async () => {
  await host.stop();
  rmSync(folder, { recursive: true });
});

const accessTo = (port: number, more: Partial<Access> = {}): Access => ({
  host: '127.0.0.1',
  port,
  isEncrypted: false,
  user: ADA,
  password: TEST_PASSWORD,
  ...more,
});
const serverOf = (user: string) =>
  new ImapServer(
    { folder },
    { imap: accessTo(host.imapPort, { user }), smtp: accessTo(host.smtpPort, { user }) },
    { ...PATIENCE, copy: 50 },
  );

const mail = (more: Partial<OutgoingMail> = {}): OutgoingMail => ({
  messageId: '<walk@example.org>',
  from: { name: 'Ada', address: ADA },
  to: ['"Bob, the walker" <bob@example.org>'],
  cc: [],
  bcc: [ADA],
  subject: 'Une balade à Évian ?',
  text: 'Zwölf Uhr?\n.\nAda',
  html: '<p>Zwölf Uhr?</p>',
  attachments: [],
  at: Date.UTC(2026, 4, 1, 12),
  ...more,
});

it('sends a mail with a file, which arrives as it was written, and files one copy', async () => {
  const map = Buffer.from('a map\r\nof the lake');
  const sha256 = keepContent({ folder }, map);
  const attachments = [{ sha256, name: 'Carte du lac.txt', mimeType: 'text/plain', size: 18 }];
  const sent = mail({ attachments, references: ['<first@example.org>'] });
  const [ada, bob] = [serverOf(ADA), serverOf(BOB)];
  const before = host.taken.length;
  let takenBefore = -1;
  expect(await ada.send(sent, () => (takenBefore = host.taken.length))).toEqual([]);
  expect(takenBefore).toBe(before);
  expect(host.taken.at(-1)?.text).not.toMatch(/^bcc/im);

  const { mails } = await bob.news('INBOX');
  expect(mails).toMatchObject([
    {
      messageId: sent.messageId,
      references: ['<first@example.org>'],
      from: { name: 'Ada', address: ADA },
      to: [{ name: 'Bob, the walker', address: BOB }],
      subject: sent.subject,
      isAutomatic: false,
    },
  ]);
  const [arrived = { folder: '', uid: '' }] = mails;
  expect(await readMail({ folder }, await bob.fetch(arrived))).toMatchObject({
    to: ['"Bob, the walker" <bob@example.org>'],
    text: expect.stringMatching(/^Zwölf Uhr\?\n\.\nAda/),
    html: expect.stringContaining('<p>Zwölf Uhr?</p>'),
    attachments: [{ sha256, name: 'Carte du lac.txt', mimeType: 'text/plain' }],
  });

  for (const _ of ['after a restart', 'again']) await ada.keepCopy(sent);
  const copies = await ada.news('Envoyés');
  expect(copies.mails).toMatchObject([{ messageId: sent.messageId, at: sent.at }]);
  expect(await ada.find(sent.messageId)).toMatchObject({ subject: sent.subject });
  expect(await ada.find('<alk@example.org>')).toBeUndefined();
  ada.close();
  bob.close();
});

it('says whom the server does not take a mail for, and keeps nothing that nobody got', async () => {
  const ada = serverOf(ADA);
  const to = [BOB, 'nobody@example.org'];
  expect(await ada.send(mail({ to, bcc: [] }), () => {})).toEqual(['nobody@example.org']);
  await expect(ada.send(mail({ to: to.slice(1), bcc: [] }), () => {})).rejects.toThrow();
  vi.spyOn(console, 'error').mockReturnValueOnce();
  const attachments = [{ sha256: 'gone', name: 'a.txt', mimeType: 'text/plain', size: 1 }];
  let left = false;
  await expect(ada.send(mail({ attachments }), () => (left = true))).rejects.toThrow(/a\.txt/);
  expect(left).toBe(false);
  ada.close();
});

it('tells what is new and what is gone since the last time, also after a mail has moved', async () => {
  const bob = serverOf(BOB);
  const first = await bob.news('INBOX');
  for (const id of ['one', 'two']) {
    await host.deliver(BOB, `From: ${ADA}\r\nMessage-ID: <${id}@a>\r\nSubject: ${id}\r\n\r\nHi`);
  }
  const second = await bob.news('INBOX', first.place);
  expect(second).toMatchObject({ mails: [{ subject: 'one' }, { subject: 'two' }], gone: [] });
  const [one = { folder: '', uid: '' }] = second.mails;
  const uid = await bob.move(one, 'Archive');
  expect(await bob.find('<one@a>')).toMatchObject({ folder: 'Archive', uid });
  const third = await bob.news('INBOX', second.place);
  expect(third).toMatchObject({ mails: [], gone: [one.uid] });
  // As after a server that was set up anew: its uids begin again.
  const [, uids] = third.place.split(' ');
  const anew = await bob.news('INBOX', `1 ${uids}`);
  expect(anew.gone).toHaveLength(anew.mails.length);
  expect(anew.mails.length).toBeGreaterThan(1);
  bob.close();
});

it('hears of a new mail at once, with 5,000 in the inbox, and of a lost connection', async () => {
  const many = Array.from({ length: 5_000 }, (_, at) => `From: ${ADA}\nSubject: ${at}\n\nHi\n`);
  await host.lay(BOB, many);
  const bob = serverOf(BOB);
  const { place, mails } = await bob.news('INBOX');
  expect(mails).toHaveLength(5_000);

  const stop = new AbortController();
  const changes = bob.changes(stop.signal)[Symbol.asyncIterator]();
  await changes.next();
  const next = changes.next();
  const begin = performance.now();
  await host.deliver(BOB, `From: ${ADA}\r\nSubject: The newest\r\n\r\nHi`);
  await next;
  const news = await bob.news('INBOX', place);
  expect(news.mails).toMatchObject([{ subject: 'The newest' }]);
  // What is no longer among the newest is let go.
  expect(news.gone).toHaveLength(1);
  expect(performance.now() - begin).toBeLessThan(3_000);

  const lost = expect(
    (async () => {
      while (!(await changes.next()).done);
    })(),
  ).rejects.toThrow();
  await host.pause();
  await lost;
  await host.begin();
  expect((await bob.folders()).map(({ path }) => path)).toContain('Archive');
  bob.close();
});

it('notices that a server says nothing any more', async () => {
  const ways: Socket[] = [];
  const between = createServer((client) => {
    const way = connect(host.imapPort, '127.0.0.1');
    client.pipe(way).pipe(client);
    ways.push(way);
  });
  const port = await new Promise<number>((resolve) => {
    between.listen(0, '127.0.0.1', () => resolve(Object(between.address()).port));
  });
  const imap = accessTo(port);
  const server = new ImapServer(
    { folder },
    { imap, smtp: imap },
    { ...PATIENCE, idle: 100, silence: 300 },
  );
  const changes = server.changes(AbortSignal.timeout(10_000))[Symbol.asyncIterator]();
  await changes.next();
  // For longer than the silence: who is spoken to answers.
  let isLost = false;
  const lost = changes.next().catch(() => (isLost = true));
  await setTimeout(600);
  expect(isLost).toBe(false);
  for (const way of ways) way.unpipe();
  await lost;
  expect(isLost).toBe(true);
  between.close();
  for (const way of ways) way.destroy();
});

it.each([
  [993, false, true],
  [465, false, true],
  [587, true, false],
  [2525, true, true],
  [2525, false, false],
])('encrypts from the first byte at port %i, ticked %s: %s', (port, isTicked, isEncrypted) => {
  const settings = {
    email: ADA,
    displayName: '',
    imapHost: 'mail.example.org',
    imapPort: port,
    imapSsl: isTicked,
    imapUser: '',
    smtpHost: 'mail.example.org',
    smtpPort: port,
    smtpSsl: isTicked,
    smtpUser: '',
  };
  const { imap, smtp } = accessOf(settings, { imap: null, smtp: null });
  expect([imap, smtp]).toMatchObject([{ isEncrypted }, { isEncrypted }]);
});

it('says which half of a mailbox cannot be used, and why', async () => {
  const { imapPort, imapsPort, smtpPort } = host;
  const imap = accessTo(imapPort);
  const smtp = accessTo(smtpPort);
  const away = { host: ELSEWHERE };
  const cases: [Partial<Access>, Partial<Access>, string | null, string | null][] = [
    [{}, {}, null, null],
    [{ port: imapsPort, isEncrypted: true }, {}, null, null],
    [{ host: 'mail.invalid' }, { password: 'wrong' }, 'name', 'password'],
    [{ password: null }, { host: 'mail.invalid' }, 'password', 'name'],
    [{ port: 1 }, { password: null }, 'port', 'password'],
    [{ isEncrypted: true }, { port: 1 }, 'encryption', 'port'],
    [{ port: imapsPort }, { isEncrypted: true }, 'encryption', 'encryption'],
    // Somebody could listen on the way: only a certificate that is known will do.
    [away, away, 'certificate', 'certificate'],
    [{ ...away, port: imapsPort, isEncrypted: true }, {}, 'certificate', null],
  ];
  const found = await Promise.all(
    cases.map(([more, less]) => testMailbox({ ...imap, ...more }, { ...smtp, ...less })),
  );
  expect(found).toEqual(cases.map(([, , imap, smtp]) => ({ imap, smtp })));

  const known = getCACertificates('default');
  setDefaultCACertificates([...known, host.certificate]);
  const trusted = await testMailbox({ ...imap, ...away }, { ...smtp, ...away });
  setDefaultCACertificates(known);
  expect(trusted).toEqual({ imap: null, smtp: null });
});
