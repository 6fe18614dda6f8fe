import * as v from 'valibot';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Idea } from '#lib/ideas/channels.ts';
import { taskRun } from '#lib/tasks/records.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { readNews } from '../keptMails.ts';
import type { Envelope } from '../mailServer.ts';
import { connectTestMailbox, TestMailbox } from '../testMailbox.ts';

const MINUTE = 60_000;
const ADA = { name: 'Ada', address: 'ada@example.org' };
const SHOP = { from: { name: 'Shop', address: 'news@shop.example' }, isAutomatic: true };

let mailbox: TestMailbox;
let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let accountId: string;
beforeEach(async () => {
  mailbox = new TestMailbox();
  running = await startTestService();
  ada = await signIn(running);
  accountId = connectTestMailbox(running.service, ada.accountId, { delegated: true });
});
afterEach(async () => {
  await running.stop();
  vi.restoreAllMocks();
});

/** Each came a minute ago. */
async function receive(...mails: [id: string, more?: Partial<Envelope>][]) {
  const at = running.service.clock.now() - MINUTE;
  for (const [id, more] of mails) {
    const bytes = `Message-ID: <${id}@b>\r\nSubject: ${id}\r\n\r\nHello`;
    mailbox.lay(`<${id}@b>`, 'INBOX', bytes, { subject: id, to: [ADA], at, ...more });
  }
  const place = { accountId: ada.accountId, mailboxId: accountId };
  await readNews(running.service, place, mailbox, new AbortController().signal);
}

async function plan(example: string, more: object = {}) {
  const kind = example === 'mailWatch' ? 'watch' : 'recurring';
  const task = { name: example, objective: 'Look at “Work”', cron: '20 8-19 * * 1-5', tz: 'UTC' };
  const made = await ada.json('POST', '/v1/schedules', { ...task, kind, example, ...more });
  const { id } = Object(made);
  const runs = async () =>
    v.parse(v.array(taskRun), await ada.json('GET', `/v1/schedules/${id}/runs`));
  return {
    made,
    async run() {
      const { length } = await runs();
      await ada.json('POST', `/v1/schedules/${id}/trial`);
      return vi.waitFor(
        async () => {
          const all = await runs();
          expect(all).toHaveLength(length + 1);
          expect(all[0]?.outcome).toMatch(/^(completed|empty|failed)$/);
          return all[0]?.outcome;
        },
        { timeout: 10_000 },
      );
    },
  };
}
const items = async (kind: string) => Object(await ada.json('GET', `/v1/activity?kinds=${kind}`));

it('sums up the new mails, drafts answers to people, and files newsletters where it may', async () => {
  const mailGrants = [{ accountId, folders: ['Archive'] }];
  await receive(
    ['Harbour'],
    ['Tides', { references: ['<Harbour@b>'], at: running.service.clock.now() - MINUTE / 2 }],
    ['Sale', { ...SHOP, subject: '[Sale](https://shop.example)' }],
    ['Mine', { from: ADA }],
  );
  const { made, run } = await plan('mailMorning', { mailGrants });
  expect(made).toMatchObject({ mailGrants });
  expect(await run()).toBe('completed');
  expect(await items('synthesis')).toMatchObject([
    {
      title: 'New mails: 3',
      summary:
        'Written by somebody: 2\n- Bo – Tides\n- Bo – Harbour\n\nNewsletters and notices: 1\n- Shop – \\[Sale\\](https://shop.example)',
      payload: { entries: 3, from: expect.any(String), to: expect.any(String) },
    },
  ]);
  // The last mail of a conversation is the one to answer.
  expect(await items('mail_draft')).toMatchObject([
    { payload: { subject: 'Re: Tides', to: ['Bo <bo@example.org>'] } },
  ]);
  const folders = mailbox.mails.map(({ at }) => `${at.subject}: ${at.folder}`);
  expect(folders).toEqual([
    'Harbour: INBOX',
    'Tides: INBOX',
    '[Sale](https://shop.example): Archive',
    'Mine: INBOX',
  ]);
  expect(mailbox.sent).toEqual([]);
  expect(await run()).toBe('empty');
});

it('watches a mailbox: tells once of what somebody wrote, and is suggested until then', async () => {
  const ideas = async () =>
    ((await ada.json('GET', '/v1/ideas')) as Idea[]).filter(({ kind }) => kind === 'mailWatch');
  expect(await ideas()).toMatchObject([{ label: 'Work' }]);
  const { run } = await plan('mailWatch');
  expect(await ideas()).toEqual([]);

  await receive(['Sale', SHOP]);
  expect(await run()).toBe('empty');
  running.service.clock.advance(2 * MINUTE);
  await receive(['Harbour']);
  expect(await run()).toBe('completed');
  expect(await items('watch')).toMatchObject([
    { summary: 'Written by somebody: 1\n- Bo – Harbour' },
  ]);
  expect(await run()).toBe('empty');
});
