import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import {
  connectHref,
  connectionsSchema,
  MICROSOFT_GRANT_PATH,
  MICROSOFT_WITHDRAW_PATH,
} from '#lib/m365/channels.ts';
import type { Contact, WireMailbox } from '#lib/mail/records.ts';
import * as v from 'valibot';
import { keepContent } from '../common/contents.ts';
import type { Envelope, MailServer, OutgoingMail } from '../mail/mailServer.ts';
import { readMail } from '../mail/readMail.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { PATIENCE } from './mailbox/graphServer.ts';
import { otherSideOf, type OtherSide } from './testMicrosoft.ts';

const ADA = 'ada@example.org';
const BO = 'bo@example.org';
const ACCOUNT = '/auth/connections/microsoft';
const MAIL_PAGE = `${ACCOUNT}/mail`;

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let microsoft: OtherSide;
let mailbox: MailServer;
const patience = { ...PATIENCE };
beforeAll(async () => {
  // Tests say themselves when it is read.
  Object.assign(PATIENCE, { look: 3_600_000, copyLook: 20, copy: 400 });
  running = await startTestService();
  ada = await signIn(running);
  microsoft = otherSideOf(running, ada);
});
afterAll(async () => {
  Object.assign(PATIENCE, patience);
  await running.stop();
});

const advance = (seconds: number) => running.service.clock.advance(seconds * 1000);
const mailboxes = async (person = ada): Promise<WireMailbox[]> =>
  Object(await person.json('GET', '/v1/mail-accounts'));
const connection = async () => {
  const accept = { accept: 'application/json' };
  const answer = await ada.json('GET', '/auth/connections', undefined, accept);
  return v.parse(connectionsSchema, answer).items[0];
};
const reach = (person: Person, email: string): MailServer => {
  for (const area of running.service.handedIn) {
    const server = area.reachesMailbox?.(person.accountId, email);
    if (server) return server;
  }
  throw new Error('Nobody reaches the mailbox.');
};
const outgoing = (more: Partial<OutgoingMail>): OutgoingMail => ({
  messageId: `<${crypto.randomUUID()}@example.org>`,
  from: { name: 'Ada', address: ADA },
  to: [BO],
  cc: [],
  bcc: [],
  subject: 'Harbour',
  text: 'At noon?',
  html: '<p>At noon?</p>',
  attachments: [],
  at: running.service.clock.now(),
  ...more,
});
/** The copy comes late, as the clock has it. */
const send = (mail: OutgoingMail, server = mailbox) =>
  whileTimePasses(() => server.send(mail, () => undefined));
async function whileTimePasses<Result>(work: () => Promise<Result>): Promise<Result> {
  const ticks = setInterval(() => advance(4), 50);
  try {
    return await work();
  } finally {
    clearInterval(ticks);
  }
}
/** Reads the mailbox, and gives those who have written. */
async function contacts(): Promise<string[]> {
  await ada.json('POST', '/v1/contacts/refresh');
  const known: Contact[] = Object(await ada.json('GET', '/v1/contacts'));
  return known.map(({ displayName }) => displayName);
}
const subjects = (mails: readonly Envelope[]) => mails.map(({ subject }) => subject);

test('a mailbox is added with a consent of its own, and people who write become contacts', async () => {
  expect(await microsoft.connect()).toContain('connection_result=connected');
  expect(await connection()).toMatchObject({ resources: ['files'], mailboxId: null, runs: false });
  expect(await microsoft.connect('refuse', ADA, 'mail')).toContain('outlook=denied');
  expect(await mailboxes()).toEqual([]);
  expect(await microsoft.connect('allow', ADA, 'mail')).toContain('outlook=added');
  await vi.waitFor(async () =>
    expect(await mailboxes()).toMatchObject([
      { email: ADA, authMethod: 'connection', status: 'connected', delegated: false },
    ]),
  );
  const [known] = await mailboxes();
  expect(await connection()).toMatchObject({ resources: ['files', 'mail'], mailboxId: known?.id });
  const writers = await contacts();
  expect(writers).toContain('Cleo Marin');
  expect(writers).not.toContain('Harbour News');

  expect(await microsoft.press(MICROSOFT_GRANT_PATH, {})).toContain('grant=granted');
  expect(await mailboxes()).toMatchObject([{ delegated: true }]);
  await microsoft.press(MICROSOFT_GRANT_PATH, { allow: 'false' });
  expect(await mailboxes()).toMatchObject([{ delegated: false }]);
  // Whoever lets agents use the account before it has a mailbox is asked again.
  await microsoft.press(MICROSOFT_GRANT_PATH, {});
  await ada.json('DELETE', `/v1/mail-accounts/${known?.id}`);
  await microsoft.press(connectHref('mail'), {});
  expect(await mailboxes()).toMatchObject([{ delegated: false }]);
  mailbox = reach(ada, ADA);
});

test('20 mails lie there: a conversation, letters, files, and orders to agents', async () => {
  const folders = await mailbox.folders();
  expect(folders).toContainEqual({ path: 'Courses/Receipts' });
  const [inbox, sent] = await Promise.all([mailbox.news('Inbox'), mailbox.news('Sent Items')]);
  expect(inbox.mails.length + sent.mails.length).toBe(20);
  expect(inbox.mails.filter(({ isAutomatic }) => isAutomatic)).toHaveLength(6);
  const course = sent.mails.find(({ subject }) => subject === 'Re: Autumn course');
  const last = inbox.mails.find(({ subject }) => subject === 'Re: Autumn course');
  expect(last?.references).toContain(course?.messageId);
  const minutes = inbox.mails.find(({ subject }) => subject.startsWith('Minutes'));
  const read = await readMail(
    running.service,
    await mailbox.fetch(minutes ?? { folder: '', uid: '' }),
  );
  expect(read.attachments.map(({ name }) => name)).toEqual(['Minutes.docx', 'Tides.pdf']);
});

test('news tell what came and went, also when the other side has forgotten where they ended', async () => {
  const { place } = await mailbox.news('Inbox');
  await microsoft.press(MAIL_PAGE, { from: BO, subject: 'News', text: 'Hi' });
  await microsoft.press(ACCOUNT, { act: 'useUp' });
  const news = await whileTimePasses(() => mailbox.news('Inbox', place));
  expect([subjects(news.mails), news.gone]).toEqual([['News'], []]);
  const [came] = news.mails;
  if (!came) throw new Error('It did not come.');

  await expect(mailbox.move(came, 'Archive')).rejects.toThrow('not_connected');
  const [{ id = '' } = {}] = await mailboxes();
  const consent = await ada.send('GET', `/auth/connections/large-sends?mailbox=${id}`, undefined, {
    referer: `${running.address}/activity?open=1`,
  });
  const back = await microsoft.press(consent.headers.get('Location') ?? '', {
    answer: 'allow',
    email: ADA,
  });
  const end = (await ada.send('GET', back)).headers.get('Location');
  expect(end).toBe('/activity?open=1&reauthorized=true');

  expect(await contacts()).toContain('Bo');
  const uid = await mailbox.move(came, 'Archive');
  expect(uid).not.toBe(came.uid);
  expect(await mailbox.news('Inbox', news.place)).toMatchObject({ mails: [], gone: [came.uid] });
  expect(await mailbox.find(came.messageId ?? '')).toMatchObject({ uid, folder: 'Archive' });
  advance(31 * 24 * 60 * 60);
  const anew = await mailbox.news('Inbox', news.place);
  expect([anew.isWhole, anew.mails.length]).toEqual([true, 18]);
  expect(await contacts()).not.toContain('Bo');
});

test('a mail reaches others with its files, large ones too, and its answer joins the conversation', async () => {
  const bo = await signIn(running, BO);
  await otherSideOf(running, bo).connect('allow', BO, 'mail');
  const other = reach(bo, BO);
  const before = await other.news('Inbox');
  const bytes = Buffer.alloc(7_000_000, 'harbour ');
  const file = {
    sha256: keepContent(running.service, bytes),
    name: 'Map.pdf',
    mimeType: 'application/pdf',
    size: bytes.length,
  };
  expect(other.forbids?.({ html: '', attachments: [file] })).toBe(
    'microsoft_large_send_consent_required',
  );
  const large = outgoing({ attachments: [file], headers: { 'Auto-Submitted': 'auto-generated' } });
  await send(large);
  const { mails } = await other.news('Inbox', before.place);
  expect(mails).toMatchObject([{ subject: 'Harbour', isAutomatic: true }]);
  const [came] = mails;
  const read = await readMail(running.service, await other.fetch(came ?? { folder: '', uid: '' }));
  expect(read.attachments).toEqual([file]);
  // The other side has given it an id of its own, by which the answer names it.
  expect(came?.messageId).not.toBe(large.messageId);
  expect(await mailbox.find(large.messageId)).toMatchObject({
    messageId: large.messageId,
    references: [came?.messageId],
  });

  const inReplyTo = came?.messageId ?? '';
  const answer = {
    from: { name: 'Bo', address: BO },
    to: [`Ada <${ADA}>`],
    subject: 'Re: Harbour',
  };
  const { place } = await mailbox.news('Inbox');
  await send(outgoing({ ...answer, inReplyTo, references: [inReplyTo] }), other);
  const news = await mailbox.news('Inbox', place);
  expect(news.mails).toMatchObject([{ from: { address: BO }, references: [inReplyTo] }]);
});

test('invented people answer, unknown addresses bounce, and what is refused has not left', async () => {
  const { place } = await mailbox.news('Inbox');
  await send(outgoing({ to: ['Cleo <cleo.marin@elsewhere.example>', 'nobody@nowhere.example'] }));
  advance(30);
  const { mails, place: then } = await mailbox.news('Inbox', place);
  expect(subjects(mails).toSorted()).toEqual(['Re: Harbour', 'Undeliverable: Harbour']);
  const toOneself = outgoing({ to: [ADA] });
  await send(toOneself);
  const { mails: own } = await mailbox.news('Inbox', then);
  expect(own).toMatchObject([{ messageId: toOneself.messageId }]);

  await expect(send(outgoing({ to: ['nobody'] }))).rejects.toMatchObject({ responseCode: 550 });
  const silent = outgoing({});
  // Its copy does not come in time.
  await expect(mailbox.send(silent, () => undefined)).rejects.toThrow('does not confirm');
  const kept = outgoing({});
  const stays = mailbox.send(kept, () => {
    throw new Error('Think again');
  });
  await expect(stays).rejects.toThrow('Think again');
  advance(5);
  expect(await mailbox.find(kept.messageId)).toBeUndefined();
  expect(await mailbox.find(silent.messageId)).toBeDefined();
});

test('a draft leaves from there, and a large one once the person allows it', async () => {
  const bo = await signIn(running, BO);
  const [{ id: accountId } = { id: '' }] = await mailboxes(bo);
  const written = { accountId, to: [ADA], subject: 'Tides', text: 'See', html: 'See' };
  const sent = await whileTimePasses(() => bo.json('POST', '/v1/mail/send', written));
  expect(sent).toMatchObject({ sentAt: expect.any(String) });
  const large = { ...written, html: 'x'.repeat(4_200_000) };
  expect(await bo.json('POST', '/v1/mail/send', large)).toMatchObject({
    reason: 'microsoft_large_send_consent_required',
  });
  expect(await contacts()).toContain('Bo');
});

test('a mailbox stays when its account is disconnected, and is read again with it', async () => {
  const { id = '' } = (await connection()) ?? {};
  await microsoft.press(MICROSOFT_WITHDRAW_PATH, { id });
  await contacts();
  expect(await mailboxes()).toMatchObject([
    { status: 'error', lastError: expect.stringContaining('Microsoft account') },
  ]);
  // Another account does not open it.
  await microsoft.connect('allow', 'cy@example.org', 'files');
  await expect(mailbox.folders()).rejects.toThrow('not_connected');
  await microsoft.press(MICROSOFT_WITHDRAW_PATH, { id: (await connection())?.id ?? '' });
  expect(await microsoft.connect('allow', ADA, 'mail')).toContain('outlook=added');
  await vi.waitFor(async () => expect(await mailboxes()).toMatchObject([{ status: 'connected' }]));
  expect(await ada.json('GET', '/v1/m365/files')).toMatchObject({ reason: 'not_connected' });
});
