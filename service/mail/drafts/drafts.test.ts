import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { signIn, startTestService, upload, type Person } from '../../testService.ts';
import { connectTestMailbox, TestMailbox } from '../testMailbox.ts';

let mailbox: TestMailbox;
let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let bo: Person;
beforeAll(async () => {
  mailbox = new TestMailbox();
  running = await startTestService();
  ada = await signIn(running);
  bo = await signIn(running, 'bo@example.org');
  const { id } = Object(await ada.json('POST', '/v1/groups', { name: 'Choir' }));
  await ada.send('PUT', `/v1/groups/${id}/members/${bo.accountId}`, { role: 'member' });
});
afterAll(async () => {
  await running.stop();
  vi.restoreAllMocks();
});

const NOTHING = { text: '', html: '' };
const create = async (draft: object) =>
  Object(await ada.json('POST', '/v1/activity/drafts', { ...NOTHING, ...draft }));

it('keeps what was emptied empty, and the mailbox that was chosen', async () => {
  const accountId = connectTestMailbox(running.service, ada.accountId);
  const full = { accountId, to: ['bo@example.org'], cc: ['cy@example.org'], subject: 'Harbour' };
  const { id, openedAt } = await create({ ...full, text: 'At noon?', quote: true });
  expect(openedAt, 'she has just begun it').not.toBeNull();
  const changed = await ada.json('PATCH', `/v1/activity/${id}/draft`, NOTHING);
  expect(changed).toMatchObject({
    title: '',
    summary: '',
    payload: { accountId, to: [], cc: [], subject: '', text: '', quote: false },
  });
});

it('lets a colleague write on, but not send, read the mailbox, or take files of others along', async () => {
  const accountId = connectTestMailbox(running.service, ada.accountId);
  const sha256 = await upload(ada, 'A map');
  const map = { sha256, name: 'map.txt', mimeType: 'text/plain', size: 1 };
  const { id, payload } = await create({ accountId, attachments: [map] });
  expect(payload.attachments, 'its real size').toMatchObject([{ size: 5 }]);
  const at = `/v1/activity/${id}`;
  expect((await bo.send('PATCH', `${at}/draft`, NOTHING)).status).toBe(404);
  await ada.json('PUT', `${at}/assignee`, { userId: bo.accountId });

  const written = { accountId: 'his', to: ['cy@example.org'], text: 'Hi', html: 'Hi' };
  const withMap = { ...written, attachments: [map] };
  expect(await bo.json('PATCH', `${at}/draft`, withMap)).toMatchObject({
    payload: { accountId, text: 'Hi', attachments: [{ sha256 }] },
  });
  const own = Object(
    await bo.json('POST', '/v1/activity/drafts', { ...NOTHING, attachments: [map] }),
  );
  expect([own.status, own.subjects]).toEqual([404, ['map.txt']]);
  const sent = await bo.send('POST', `${at}/send`, { ...written, accountId });
  expect(sent.status).toBe(403);
  for (const part of ['message', 'conversation', 'original']) {
    expect((await bo.send('GET', `${at}/${part}`)).status).toBe(404);
  }
});

it('reads the mail that a draft answers, from which files can be passed on', async () => {
  const accountId = connectTestMailbox(running.service, ada.accountId);
  const mail = [
    'Message-ID: <question@b>',
    'From: Bo <bo@example.org>',
    'Subject: When?',
    'Content-Type: multipart/mixed; boundary=x',
    '',
    '--x',
    'Content-Type: text/html',
    '',
    '<style>p{}</style><p>High<br>water</p><p>When?</p>',
    '--x',
    'Content-Type: text/plain',
    'Content-Disposition: attachment; filename=tides.txt',
    '',
    '12:04',
    '--x--',
  ].join('\r\n');
  mailbox.lay('<question@b>', 'Archive', mail);
  const first = await create({ accountId, to: ['bo@example.org'], text: 'Soon' });
  expect((await ada.send('GET', `/v1/activity/${first.id}/original`)).status).toBe(404);

  const { id } = await create({});
  const { service } = running;
  service.database.sql.run`UPDATE activity_items
    SET payload = json_set(payload, '$.inReplyTo', '<question@b>') WHERE id = ${id}`;
  const original = Object(await ada.json('GET', `/v1/activity/${id}/original`));
  expect(original).toMatchObject({
    from: { name: 'Bo' },
    text: 'High\nwater\n\nWhen?',
    attachments: [{ name: 'tides.txt' }],
  });
  const passedOn = await create({ attachments: original.attachments });
  expect(passedOn.payload.attachments).toMatchObject([{ name: 'tides.txt' }]);
  mailbox.isReachable = false;
  expect((await ada.send('GET', `/v1/activity/${id}/original`)).status).toBe(502);
  mailbox.isReachable = true;
});
