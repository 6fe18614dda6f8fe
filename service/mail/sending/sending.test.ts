import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { rmSync } from 'node:fs';
import {
  dataOfKilled,
  personAt,
  signIn,
  startTestService,
  type Person,
} from '../../testService.ts';
import { connectTestMailbox, TestMailbox } from '../testMailbox.ts';

type Running = Awaited<ReturnType<typeof startTestService>>;

const BO = 'Bo <bo@example.org>';
const HOLD = 10_000;

let mailbox: TestMailbox;
let running: Running;
let ada: Person;
let accountId: string;
const ends: (() => unknown)[] = [];
beforeEach(async () => {
  mailbox = new TestMailbox();
  running = await startTestService();
  ends.push(() => running.stop());
  ada = await signIn(running);
  accountId = connectTestMailbox(running.service, ada.accountId);
});
afterEach(async () => {
  for (const end of ends.splice(0)) await end();
  vi.restoreAllMocks();
});

const written = (more: object = {}) => ({
  accountId,
  to: [BO],
  subject: 'Harbour',
  text: 'At noon?',
  html: '<p>At noon?</p>',
  ...more,
});
const draft = async (more: object = {}): Promise<string> =>
  Object(await ada.json('POST', '/v1/activity/drafts', written(more))).id;
const payloadOf = async (id: string) =>
  Object(await ada.json('GET', `/v1/activity/${id}`)).payload as Record<string, unknown>;
const send = (id: string, more: object = {}) =>
  ada.send('POST', `/v1/activity/${id}/send`, written(more));
const cancel = async (id: string) =>
  Object(await ada.json('DELETE', `/v1/activity/${id}/send`)).state as string;
const becomes = (id: string, expected: object) =>
  vi.waitFor(async () => expect(await payloadOf(id)).toMatchObject(expected), { timeout: 5_000 });
/** Until the service has looked at what is due. */
const wait = () => new Promise((resolve) => setTimeout(resolve, 400));
const texts = () => mailbox.sent.map(({ text }) => text);

/** The service is killed at this moment, and started again on what it leaves. */
async function killed(): Promise<void> {
  const data = dataOfKilled(running);
  const before = running;
  const { cookie } = ada;
  running = await startTestService({ data });
  running.service.clock.advance(before.service.clock.now() - running.service.clock.now());
  ada = personAt(running.address, cookie, ada.accountId);
  ends.push(before.stop, () => rmSync(data, { recursive: true }));
}

it('holds a mail for ten seconds, in which it can be taken back, changed and sent again', async () => {
  const id = await draft();
  const held = await send(id, { text: 'At one?' });
  expect([held.status, await held.json()]).toMatchObject([
    202,
    { state: 'scheduled', secondsLeft: 10 },
  ]);
  expect((await ada.send('PATCH', `/v1/activity/${id}/draft`, written())).status).toBe(409);
  running.service.clock.advance(HOLD - 1_000);
  expect(await cancel(id)).toBe('cancelled');
  const back = await payloadOf(id);
  expect(back, 'what was sent, not what was saved before').toMatchObject({ text: 'At one?' });
  expect(back['scheduledSendAt']).toBeUndefined();
  running.service.clock.advance(HOLD);

  const quoted = { text: '\n\n> When?', html: '<blockquote>When?</blockquote>' };
  await send(id, { text: 'At two?', quoted, inReplyTo: '<q@b>', references: ['<p@b>', '<q@b>'] });
  running.service.clock.advance(HOLD);
  await becomes(id, { sentAt: expect.any(String), inReplyTo: '<q@b>', text: 'At two?' });
  expect(mailbox.sent).toMatchObject([
    { to: [BO], from: { name: 'Ada' }, text: 'At two?\n\n> When?', references: ['<p@b>', '<q@b>'] },
  ]);
  expect([await cancel(id), (await send(id)).status], 'too late').toEqual(['left', 409]);
  expect(await ada.json('GET', `/v1/activity/${id}/message`)).toMatchObject({
    from: { address: 'ada@example.org' },
    text: 'At two?\n\n> When?',
  });
  await vi.waitFor(() => expect(mailbox.mails).toMatchObject([{ at: { folder: 'Sent' } }]));
});

it('keeps back a mail that is cancelled, changed or thrown away while the mail server answers', async () => {
  const [id, other] = [await draft(), await draft()];
  const isConnected = Promise.withResolvers<void>();
  const goesOn = Promise.withResolvers<void>();
  mailbox.on = async (step) => {
    if (step !== 'connected') return;
    isConnected.resolve();
    await goesOn.promise;
  };
  await send(id, { text: 'First' });
  await send(other, { text: 'Thrown away' });
  running.service.clock.advance(HOLD);
  await isConnected.promise;
  expect(await cancel(id)).toBe('cancelled');
  await send(id, { text: 'Second' });
  await ada.json('POST', '/v1/activity/marks', { ids: [other], act: 'dismiss' });
  goesOn.resolve();
  await vi.waitFor(async () =>
    expect(await payloadOf(other)).not.toHaveProperty('scheduledSendAt'),
  );
  expect(texts()).toEqual([]);
  running.service.clock.advance(HOLD);
  await becomes(id, { sentAt: expect.any(String) });
  expect(texts()).toEqual(['Second']);
});

it.each([
  // Nothing had left: the restarted service sends it.
  ['connected', { sentAt: expect.any(String) }, 1],
  // The server may have it, and nobody knows: the person decides.
  ['leaving', { sendFailure: 'interrupted' }, 0],
  // It has left, and its copy says so.
  ['taken', { sentAt: expect.any(String) }, 1],
] as const)(
  'sends nothing twice when the service is killed once it is %s',
  async (at, end, times) => {
    const id = await draft();
    const reached = Promise.withResolvers<void>();
    mailbox.on = async (step) => {
      if (step !== at) return;
      const [mail] = mailbox.sent;
      if (mail) await mailbox.keepCopy(mail);
      reached.resolve();
      // Nobody hears of it any more.
      await new Promise(() => undefined);
    };
    await send(id);
    running.service.clock.advance(HOLD);
    await reached.promise;
    mailbox.on = () => undefined;
    await killed();
    if (at === 'leaving') {
      await wait();
      expect((await payloadOf(id))['sendFailure'], 'a server may file it late').toBeUndefined();
      running.service.clock.advance(HOLD);
    }
    await becomes(id, end);
    running.service.clock.advance(60_000);
    await wait();
    expect(mailbox.sent).toHaveLength(times);
  },
);

it('sends a mail by itself as soon as the mailbox can be reached again', async () => {
  const id = await draft();
  mailbox.isReachable = false;
  await send(id);
  running.service.clock.advance(HOLD);
  await wait();
  expect(await payloadOf(id)).not.toHaveProperty('sendFailure');
  mailbox.isReachable = true;
  await becomes(id, { sentAt: expect.any(String) });
  expect(mailbox.sent).toHaveLength(1);
});

it('says why a mail has not left, or not to everybody, and has it found unread', async () => {
  const [id, another] = [await draft(), await draft()];
  const unread = async () => Object(await ada.json('GET', '/v1/activity/unread')).count as number;
  const before = await unread();
  const tries: [string, () => void][] = [
    ['unavailable', () => (mailbox.isReachable = false)],
    [
      'refused',
      () => {
        mailbox.isReachable = true;
        mailbox.on = (step) => {
          if (step === 'leaving')
            throw Object.assign(new Error('Too large'), { responseCode: 552 });
        };
      },
    ],
  ];
  for (const [sendFailure, prepare] of tries) {
    prepare();
    await send(id);
    running.service.clock.advance(HOLD);
    await wait();
    running.service.clock.advance(2 * HOLD);
    await becomes(id, { sendFailure });
    expect(await payloadOf(id)).not.toHaveProperty('scheduledSendAt');
  }
  expect(await unread()).toBe(before + 1);
  mailbox.on = () => undefined;
  mailbox.refuses = ['cy@example.org'];
  await send(another, { cc: ['cy@example.org'] });
  running.service.clock.advance(HOLD);
  await becomes(another, { sentAt: expect.any(String) });
  await vi.waitFor(async () =>
    expect(await ada.json('GET', '/v1/activity?kinds=platform')).toMatchObject([
      { title: 'A mail did not leave for everybody.', summary: 'Harbour · cy@example.org' },
    ]),
  );
});

it('sends without a hold, and leaves no draft of what cannot leave', async () => {
  const now = (more: object) => ada.send('POST', '/v1/mail/send', written(more));
  const file = { sha256: 'a'.repeat(64), name: 'map.pdf', mimeType: 'application/pdf', size: 1 };
  const refused: [object, unknown][] = [
    [{ to: [] }, ['recipient']],
    [{ to: ['Bo'], accountId: 'gone' }, ['address', 'mailbox']],
    [{ attachments: [file] }, ['map.pdf']],
  ];
  for (const [more, subjects] of refused) {
    expect(await (await now(more)).json()).toMatchObject({ subjects });
  }
  expect(await ada.json('GET', '/v1/activity?kinds=mail_draft')).toEqual([]);
  expect((await now({ text: 'Now' })).status).toBe(200);
  expect(texts()).toEqual(['Now']);
  mailbox.isReachable = false;
  const answer = now({});
  await wait();
  running.service.clock.advance(2 * HOLD);
  expect(await (await answer).json()).toMatchObject({ reason: 'mailbox_unavailable' });
  expect(await ada.json('GET', '/v1/activity?kinds=mail_draft')).toMatchObject([
    { payload: { sendFailure: 'unavailable' } },
    { payload: { text: 'Now' } },
  ]);
});
