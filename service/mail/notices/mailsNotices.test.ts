import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { notify } from '../../notifications/notices.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { mailboxAt, startTestMailHost, type TestMailHost } from '../testMailHost.ts';

const ADA = 'ada@example.org';
const HOUR = 60 * 60_000;

let host: TestMailHost;
let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeEach(async () => {
  host = await startTestMailHost([ADA]);
  running = await startTestService();
  ada = await signIn(running);
});
afterEach(async () => {
  await running.stop();
  await host.stop();
});

/** The mailbox can be used once it was read. */
async function connect(): Promise<string> {
  const made = await ada.json('POST', '/v1/mail-accounts', mailboxAt(host, ADA));
  await vi.waitFor(async () => expect((await prefs()).available).toContain('email'), {
    timeout: 10_000,
  });
  return Object(made).id;
}

const prefs = async () => Object(await ada.json('GET', '/v1/notification-prefs'));
/** Wants to be mailed of what agents have finished, and of what planned tasks have found. */
async function choose(more: object) {
  const { topics, etag, quietHours, emailDigest } = await prefs();
  const wanted = topics.map((one: { topic: string; channels: object }) =>
    /^(agent.finished|cadence.result)$/.test(one.topic)
      ? { ...one, channels: { ...one.channels, email: true } }
      : one,
  );
  const body = { topics: wanted, quietHours, emailDigest, ...more };
  const put = await ada.send('PUT', '/v1/notification-prefs', body, { 'if-match': `"${etag}"` });
  expect(put.status).toBe(200);
}
const finish = (title: string) =>
  notify(running.service, ada.accountId, { topic: 'agent.finished', title, url: '/thread/t1' });
const left = (count: number) =>
  vi.waitFor(() => expect(host.taken).toHaveLength(count), { timeout: 5_000 });
const zone = { namespace: 'profile', key: 'timezone', value: 'Europe/Zurich', baseRev: 0 };

it('mails notices one by one or together at eight, and never hears of its own mails', async () => {
  expect((await prefs()).available).not.toContain('email');
  await connect();
  await ada.json('POST', '/v1/sync/push', { changes: { user_settings: { upserts: [zone] } } });

  finish('Nobody asked for a mail');
  await choose({});
  finish('Volcanoes <1>');
  await left(1);
  const [first] = host.taken;
  expect(first?.to).toEqual([ADA]);
  expect(first?.text).toMatch(/^Auto-Submitted: auto-generated\r$/m);
  expect(first?.text).toMatch(/^Subject: Volcanoes <1>\r$/m);
  expect(first?.text).toContain('&lt;1&gt;</strong>');
  expect(first?.text).toContain(`${running.address}/thread/t1`);
  const tried = await ada.json('POST', '/v1/notifications/test', { channel: 'email' });
  expect(tried).toEqual({ outcome: 'sent' });

  // Nothing rings in quiet hours; what waits leaves when they end.
  const { clock, database } = running.service;
  const hour = (Number(new Date(clock.now()).toLocaleString('en', HOUR_THERE)) + 24) % 24;
  await choose({ quietHours: { start: hour, end: (hour + 2) % 24 } });
  finish('Tides');
  expect(host.taken).toHaveLength(2);
  clock.advance(2 * HOUR);
  await left(3);

  await choose({ quietHours: null, emailDigest: true });
  finish('Rivers');
  finish('Lakes');
  const row = database.sql.get`SELECT next_at AS at FROM timetable WHERE kind = 'notices.mail'`;
  const at = Number(row?.['at']);
  expect(new Date(at).toLocaleTimeString('de-CH', { timeZone: zone.value })).toBe('08:00:00');
  clock.advance(at - clock.now());
  await left(4);
  expect(host.taken[3]?.text).toMatch(/^Subject: Dovrane: 2 notifications\r$/m);
  expect(host.taken[3]?.text).toMatch(/Rivers[^]+Lakes/);

  // All of them lie in the inbox by now, and so does a machine's answer.
  const id = /^Message-ID: (<.+>)\r$/m.exec(first?.text ?? '')?.[1];
  const head = `From: Away <${ADA}>\r\nTo: ${ADA}\r\nSubject: Away\r\nAuto-Submitted: auto-replied`;
  await host.deliver(ADA, `${head}\r\nMessage-ID: <a@b>\r\nIn-Reply-To: ${id}\r\n\r\nAway\r\n`);
  await host.deliver(ADA, `From: Bo <bo@example.org>\r\nMessage-ID: <b@b>\r\n\r\nHello\r\n`);
  const known = () => database.sql.all`SELECT envelope ->> 'messageId' AS id FROM mails`;
  await vi.waitFor(
    async () => {
      await ada.json('POST', '/v1/contacts/refresh');
      expect(known()).toEqual([{ id: '<b@b>' }]);
    },
    { timeout: 10_000 },
  );
}, 40_000);

const HOUR_THERE = { hour: 'numeric', hourCycle: 'h23', timeZone: zone.value } as const;

it('mails what a watch has found in the mailbox, which the watch then passes over', async () => {
  const id = await connect();
  await ada.json('PATCH', `/v1/mail-accounts/${id}`, { delegated: true });
  await choose({});
  const task = { name: 'Mail', objective: 'Look at “Work”', cron: '20 8-19 * * 1-5', tz: 'UTC' };
  const watch = { ...task, kind: 'watch', example: 'mailWatch' };
  const { id: taskId } = Object(await ada.json('POST', '/v1/schedules', watch));
  const look = async (ends: string, count: number) => {
    running.service.clock.advance(60_000);
    await ada.json('POST', `/v1/schedules/${taskId}/trial`);
    await vi.waitFor(
      async () => {
        const runs = Object(await ada.json('GET', `/v1/schedules/${taskId}/runs`));
        expect(runs).toHaveLength(count);
        expect(runs[0].outcome).toBe(ends);
      },
      { timeout: 10_000 },
    );
  };
  await host.deliver(ADA, `From: Bo <bo@example.org>\r\nMessage-ID: <b@b>\r\n\r\nHello\r\n`);
  await look('completed', 1);
  await left(1);
  expect(host.taken[0]?.text).toContain('Subject: New mails: 1');
  await look('empty', 2);
  await look('empty', 3);
  expect(host.taken).toHaveLength(1);
}, 40_000);
