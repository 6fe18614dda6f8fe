import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { afterAll, beforeAll, beforeEach, describe, expect, it, test } from 'vitest';
import type { WireListedThread } from '#lib/bridge/channels/listedThreads.ts';
import type { RunningService } from '../../startService.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { addMessage } from '../messages.ts';
import { newThread, threads, type ThreadData } from '../threads.ts';
import { readThreadMenu } from './threadLists.ts';

let running: RunningService;
let ada: Person;
/** Later threads are more recent. */
let at = Date.UTC(2030, 0, 1);

beforeAll(async () => {
  running = await startTestService();
});
afterAll(() => running.stop());

beforeEach(async () => {
  ada = await signIn(running, `${randomUUID()}@example.org`);
  for (const { id } of threads.all(running.service, ada.accountId)) {
    threads.remove(running.service, ada.accountId, id);
  }
});

function add(title: string, members: Partial<ThreadData> = {}): string {
  const thread = { ...newThread((at += 1000), null), title, ...members };
  return threads.create(running.service, ada.accountId, thread).id;
}

const menu = () => readThreadMenu(running.service, ada.accountId);
const titles = (listed: Pick<WireListedThread, 'title'>[]) => listed.map(({ title }) => title);

async function make(person: Person, path: string, name: string): Promise<string> {
  const made = await person.json('POST', path, { name });
  return v.parse(v.object({ id: v.string() }), made).id;
}

/** The menu as a person sees it. */
function shown() {
  const { recents, pinned, sections } = menu();
  return {
    recents: titles(recents.threads),
    pinned: [titles(pinned.threads), pinned.total],
    sections: sections.map((section) => [section.name, titles(section.threads), section.total]),
  };
}

describe('the menu', () => {
  it('has each thread in one place, and tells open pages of every change', async () => {
    const [bread, walks] = [add('Bread'), add('Walks')];
    const sectionId = await make(ada, '/v1/thread-menu/sections', ' Home ');
    const place = (threadId: string, placement: object) =>
      ada.send('PUT', `/v1/thread-menu/place/${threadId}`, placement);
    const position = running.service.events.position();

    await place(bread, { sectionId, pinned: true });
    expect(shown()).toEqual({
      recents: ['Walks'],
      pinned: [['Bread'], 1],
      sections: [['Home', [], 0]],
    });
    expect(menu().pinned.threads[0]?.sectionId).toBe(sectionId);

    await place(bread, { sectionId, pinned: false });
    await place(walks, { sectionId, pinned: false });
    expect(shown().sections).toEqual([['Home', ['Walks', 'Bread'], 2]]);
    // What happens in a thread leaves it where the person put it.
    addMessage(running.service, ada.accountId, bread, {
      role: 'user',
      content: 'Rye?',
      at: (at += 1000),
    });
    expect(shown().sections).toEqual([['Home', ['Bread', 'Walks'], 2]]);

    await ada.send('DELETE', `/v1/thread-menu/section/${sectionId}`);
    expect(shown()).toEqual({ recents: ['Bread', 'Walks'], pinned: [[], 0], sections: [] });
    const told = running.service.events.after(ada.accountId, position) ?? [];
    expect(told.filter(({ type }) => type === 'thread.menu')).toHaveLength(4);
  });

  it('keeps the places of archived threads for when they come back', async () => {
    const bread = add('Bread');
    await ada.send('PUT', `/v1/thread-menu/place/${bread}`, { sectionId: null, pinned: true });
    const batch = (action: string) =>
      ada.json('POST', '/v1/threads/batch', { action, ids: [bread] });
    expect(await batch('archive')).toEqual({ results: [{ id: bread, refusal: null }] });
    expect(shown()).toEqual({ recents: [], pinned: [[], 0], sections: [] });
    expect(await ada.json('GET', '/v1/threads')).toEqual([]);
    expect(menu().counts).toMatchObject({ all: 0, archived: 1 });
    await batch('unarchive');
    expect(shown().pinned).toEqual([['Bread'], 1]);
  });

  it('refuses the places and sections of others', async () => {
    const bob = await signIn(running, 'bob@example.org');
    const sectionId = await make(bob, '/v1/thread-menu/sections', 'Bob');
    const bread = add('Bread');
    const answers = [
      ada.send('PUT', `/v1/thread-menu/place/${bread}`, { sectionId, pinned: false }),
      ada.send('PATCH', `/v1/thread-menu/section/${sectionId}`, { name: 'Ada' }),
      ada.send('DELETE', `/v1/thread-menu/section/${sectionId}`),
      bob.send('GET', `/v1/thread-menu/place/${bread}`),
      bob.send('DELETE', `/v1/thread/${bread}`),
    ];
    expect((await Promise.all(answers)).map(({ status }) => status)).toEqual(Array(5).fill(404));
  });
});

const pageSchema = v.looseObject({
  threads: v.array(v.looseObject({ title: v.string() })),
  total: v.number(),
});

test('the list finds, sorts and pages', async () => {
  const projectId = await make(ada, '/v1/projects', 'Fête');
  add('Élan', { archivedAt: at });
  add('Zoo', { status: 'running', projectId });
  add('Été au lac', { awaitingSince: at, status: 'running' });
  add('Brot', { kind: 'scheduled' });
  const said = add('Alpen');
  addMessage(running.service, ada.accountId, said, {
    role: 'assistant',
    content: `${'Viel Text davor. '.repeat(9)}Nimm **Brötchen** und [Käse](https://example.org) mit.`,
    at,
  });
  const page = async (query: string) =>
    v.parse(pageSchema, await ada.json('GET', `/v1/threads/page?${query}`));

  for (const [query, found] of [
    ['', ['Alpen', 'Brot', 'Été au lac', 'Zoo']],
    ['order=asc', ['Zoo', 'Été au lac', 'Brot', 'Alpen']],
    ['sort=name', ['Alpen', 'Brot', 'Été au lac', 'Zoo']],
    ['sort=name&order=desc', ['Zoo', 'Été au lac', 'Brot', 'Alpen']],
    ['sort=state', ['Été au lac', 'Zoo', 'Alpen', 'Brot']],
    ['state=waiting', ['Été au lac']],
    ['state=running', ['Zoo']],
    ['state=scheduled', ['Brot']],
    ['state=archived', ['Élan']],
    ['attachedTo=project', ['Zoo']],
    ['attachedTo=patient', []],
    ['place=device', []],
    [`projectId=${projectId}&place=cloud`, ['Zoo']],
    ['q=ETE', ['Été au lac']],
    ['q=lac+ete', ['Été au lac']],
    ['q=brot', ['Alpen', 'Brot']],
    ['q=kase+brotchen', ['Alpen']],
    ['q=%22%27%25*', []],
    ['start=1&limit=2', ['Brot', 'Été au lac']],
  ] as const) {
    expect([query, titles((await page(query)).threads)]).toEqual([query, found]);
  }
  expect(await page('start=50')).toMatchObject({ threads: [], total: 4, counts: { archived: 1 } });
  expect((await page('q=brotchen')).threads).toMatchObject([
    { lastMessageExcerpt: '… Text davor. Viel Text davor. Nimm Brötchen und Käse mit.' },
  ]);
  expect((await page('state=running')).threads).toMatchObject([
    { attachment: { kind: 'project', label: 'Fête' } },
  ]);
});

test('what an agent said is unread until its thread is opened', async () => {
  const thread = add('Bread');
  const say = (role: 'user' | 'assistant') =>
    addMessage(running.service, ada.accountId, thread, { role, content: 'Rye' });
  const unread = () => menu().counts.unread;
  say('user');
  expect(unread()).toBe(0);
  say('assistant');
  expect(unread()).toBe(1);
  await ada.send('GET', `/v1/thread/${thread}/messages`);
  expect(unread()).toBe(0);
});

test('a batch changes what it can and says of the rest why not', async () => {
  const [bread, unknown] = [add('Bread'), randomUUID()];
  const batch = (body: object) => ada.send('POST', '/v1/threads/batch', body);
  const ids = [unknown, bread];
  expect(await (await batch({ action: 'archive', ids })).json()).toEqual({
    results: [
      { id: unknown, refusal: 'not_found' },
      { id: bread, refusal: null },
    ],
  });
  const refused = [
    batch({ action: 'archive', ids: [bread, bread] }),
    batch({ action: 'archive', ids: Array.from({ length: 101 }, () => randomUUID()) }),
    batch({ action: 'move', ids }),
    batch({ action: 'move', ids, projectId: randomUUID() }),
  ];
  expect((await Promise.all(refused)).map(({ status }) => status)).toEqual([400, 400, 400, 404]);
  expect(await (await refused[0])?.json()).toMatchObject({ detail: 'a discussion is named once' });
});

test('a deleted thread takes its messages, runs and draft along', async () => {
  const { sql } = running.service.database;
  const id = randomUUID();
  await ada.json('POST', '/v1/threads/start', {
    id,
    message: { content: 'How do I bake bread?' },
    run: { locale: 'en' },
  });
  const draft = {
    text: 'And rye?',
    attachments: [],
    options: { calibre: null, permMode: null, effort: null },
  };
  await ada.send('PUT', `/v1/drafts/${id}`, draft, { 'if-none-match': '*' });
  const position = running.service.events.position();

  expect((await ada.send('DELETE', `/v1/thread/${id}`)).status).toBe(200);
  const left = () =>
    sql.get`SELECT (SELECT count(*) FROM messages WHERE thread_id = ${id})
      + (SELECT count(*) FROM runs WHERE thread_id = ${id})
      + (SELECT count(*) FROM run_frames WHERE thread_id = ${id})
      + (SELECT count(*) FROM records WHERE id = ${id}) AS rows`;
  expect(left()).toMatchObject({ rows: 0 });
  // The agent that was at work there does not come back to it.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(left()).toMatchObject({ rows: 0 });
  const told = (running.service.events.after(ada.accountId, position) ?? []).map(
    ({ type }) => type,
  );
  expect(told.slice(-2)).toEqual(['thread.changed', 'thread.menu']);
  expect((await ada.send('GET', `/v1/thread/${id}`)).status).toBe(404);
});
