import { afterAll, beforeAll, expect, it } from 'vitest';
import { removeAlong } from '../area/goesWith.ts';
import { makeArtifact } from '../artifacts/artifacts.ts';
import { hasContent, keepContent, sweepContents } from '../common/contents.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { fileItem } from './items.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
let bo: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
  bo = await signIn(running, 'bo@example.org');
  const { id } = Object(await ada.json('POST', '/v1/groups', { name: 'Choir' }));
  await ada.send('PUT', `/v1/groups/${id}/members/${bo.accountId}`, { role: 'member' });
});
afterAll(() => running.stop());

const file = (title: string, more = {}) =>
  fileItem(running.service, ada.accountId, { kind: 'routine', title, ...more });
const titles = async (person: Person, query = '') =>
  Object(await person.json('GET', `/v1/activity?${query}`)).map(
    ({ title }: { title: string }) => title,
  );
const unread = async (person: Person) => Object(await person.json('GET', '/v1/activity/unread'));
const mark = async (person: Person, ids: string[] | 'all', act: string) =>
  Object(await person.json('POST', '/v1/activity/marks', { ids, act })).ids;

it('lets a colleague read and answer an item, and nobody else', async () => {
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  const document = { ownerId: ada.accountId, kind: 'document', title: 'Week 12' };
  const { id: artifactId } = makeArtifact(running.service, document);
  const documents = [{ artifactId, title: 'Week 12', kind: 'document' }];
  const id = file('The week', {
    payload: { documents },
    source: { threadId, scheduleId: 'friday' },
  });
  const at = `/v1/activity/${id}`;
  expect((await bo.send('GET', at)).status, 'nobody learns that it exists').toBe(404);
  expect((await bo.send('PUT', `${at}/assignee`, { userId: bo.accountId })).status).toBe(404);
  expect((await ada.send('POST', `${at}/answers`, { text: 'Me?' })).status).toBe(409);

  await ada.json('PUT', `${at}/assignee`, { userId: bo.accountId });
  expect(await titles(bo, 'assigned=me')).toEqual(['The week']);
  expect(await unread(bo)).toMatchObject({ count: 1, assigned: 1, byKind: { routine: 1 } });
  expect(await bo.json('GET', at)).toMatchObject({
    owner: { self: false },
    assignee: { self: true },
    lastEvent: 'reassigned',
    sourceThreadId: null,
    payload: { documents },
  });
  expect(Object(await bo.json('GET', at)).payload.threadHref, 'her conversation').toBeUndefined();
  expect((await bo.send('GET', `/v1/library-artifacts/${artifactId}`)).status).toBe(200);
  expect(await bo.json('GET', '/v1/notifications')).toMatchObject([{ title: 'The week' }]);
  expect(await mark(bo, [id], 'archive'), 'only she puts it away').toEqual([]);
  expect((await bo.send('PUT', `${at}/assignee`, { userId: null })).status).toBe(403);

  await mark(ada, [id], 'read');
  expect((await unread(bo)).count, 'each has a read mark').toBe(1);
  await bo.json('POST', `${at}/answers`, { text: 'All done.' });
  expect((await unread(bo)).count).toBe(0);
  expect(await ada.json('GET', at)).toMatchObject({
    openedAt: null,
    lastEvent: 'answered',
    answers: [{ by: { id: bo.accountId }, text: 'All done.' }],
    payload: { threadHref: `/thread/${threadId}` },
  });

  await ada.json('PUT', `${at}/assignee`, { userId: null });
  expect((await bo.send('GET', at)).status).toBe(404);
});

it('moves items between the inbox, the archive and the trash, and pages through each', async () => {
  await mark(ada, 'all', 'read');
  const [first, second, third] = ['one', 'two', 'three'].map((title) =>
    file(title, title === 'two' ? { kind: 'watch' } : {}),
  ) as [string, string, string];
  const page = await ada.send('GET', '/v1/activity?limit=2&unread=1');
  const next = /<(.+)>/.exec(page.headers.get('link') ?? '')?.[1] ?? '';
  // What comes or moves meanwhile neither repeats nor skips one.
  file('four');
  expect(await ada.json('GET', next)).toMatchObject([{ title: 'one' }]);
  expect(await titles(ada, 'kinds=watch,team')).toEqual(['two']);

  expect(await mark(ada, [first, second], 'archive')).toHaveLength(2);
  expect(await mark(ada, [first, third], 'archive'), 'what it changed').toEqual([third]);
  expect(await mark(ada, [first], 'dismiss')).toEqual([first]);
  expect(await mark(ada, [first], 'read'), 'in the trash nothing is read').toEqual([]);
  expect(await titles(ada, 'tier=archive')).toEqual(['three', 'two']);
  expect(await titles(ada, 'tier=trash')).toEqual(['one']);
  await mark(ada, [first], 'restore');
  expect(await titles(ada, 'tier=archive'), 'back to where it was').toContain('one');
  expect((await unread(ada)).count, 'what was put away does not count').toBe(1);
});

it('keeps the files of mails for as long as the items that carry them', () => {
  const { service } = running;
  const [kept, other] = ['map', 'other'].map((text) => keepContent(service, Buffer.from(text)));
  file('A mail', { kind: 'mail', payload: { attachments: [{ sha256: kept, name: 'map.pdf' }] } });
  file('Odd', { payload: { attachments: 'none' } });
  sweepContents(service);
  expect([kept, other].map((sha256 = '') => hasContent(service, sha256))).toEqual([true, false]);
});

it('tells open pages how much is unread, and of the results of tasks apart', async () => {
  const { events } = running.service;
  const from = events.position();
  await mark(ada, 'all', 'read');
  const id = file('Result', { source: { scheduleId: 'friday' } });
  await mark(ada, [id], 'read');
  const told = events.after(ada.accountId, from) ?? [];
  expect(told.flatMap(({ type, data }) => (type === 'schedule.changed' ? data : []))).toEqual([
    { unread: 1 },
    { unread: 0 },
  ]);
  expect(told.at(-2)).toMatchObject({ type: 'activity.changed', data: { unread: { count: 0 } } });
});

it('keeps each question that wants a yes, with how it ended', async () => {
  const asked = async (name: string) => {
    const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
    const objective = `/play ${name}`;
    const { id } = Object(
      await ada.json('POST', '/v1/runs', { threadId, objective, locale: 'en' }),
    );
    const open = async () => Object(await ada.json('GET', `/v1/run/${id}/interrupts`)).interrupts;
    await expect.poll(open).not.toHaveLength(0);
    return { id, threadId, question: (await open())[0].interruptId };
  };
  const answered = await asked('askPlan');
  await ada.json('POST', `/v1/run/${answered.id}/resolve`, {
    response: { interruptId: answered.question, approved: true },
  });
  const stopped = await asked('askPlan');
  await ada.send('POST', `/v1/run/${stopped.id}/stop`);
  const waiting = await asked('askPlan');

  const page = await ada.send('GET', '/v1/approvals?limit=2');
  expect(page.headers.get('total-count')).toBe('3');
  expect(await page.json()).toMatchObject([
    { type: 'plan_proposal', outcome: 'pending', threadId: waiting.threadId, answeredAt: null },
    { outcome: 'withdrawn' },
  ]);
  expect(await ada.json('GET', '/v1/approvals')).toMatchObject([
    { id: waiting.question },
    { id: stopped.question },
    { id: answered.question, outcome: 'approved' },
  ]);
  removeAlong(running.service, 'thread', ada.accountId, answered.threadId);
  expect(await ada.json('GET', '/v1/approvals'), 'it goes with its conversation').toHaveLength(2);
});
