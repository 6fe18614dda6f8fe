import * as v from 'valibot';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { nextCursorOf } from '#lib/bridge/channels/paging.ts';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { noteEvent } from './events.ts';
import { projects } from './projects.ts';

let service: RunningService;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
});
afterAll(() => service.stop());

let visitors = 0;
beforeEach(async () => {
  visitors += 1;
  ada = await signIn(service, `ada${visitors}@example.org`);
  for (const { id } of projects.all(service.service, ada.accountId)) {
    projects.remove(service.service, ada.accountId, id);
  }
});

const created = v.object({ id: v.string(), etag: v.string() });
async function create(name: string) {
  return v.parse(created, await ada.json('POST', '/v1/projects', { name }));
}

test('two people who edit the same instructions: the second is refused, then saves anew', async () => {
  const { id, etag } = await create('Fair');
  const save = (customInstructions: string, read: string) =>
    ada.send('PATCH', `/v1/project/${id}`, { customInstructions }, { 'if-match': `"${read}"` });

  const first = v.parse(created, await (await save('Be brief.', etag)).json());
  const second = await save('Be thorough.', etag);
  expect(second.status).toBe(412);
  expect(await second.json()).toMatchObject({ reason: 'etag_mismatch' });
  expect(await ada.json('GET', `/v1/project/${id}`)).toMatchObject({
    customInstructions: 'Be brief.',
    etag: first.etag,
  });
  expect((await save('Be thorough.', first.etag)).status).toBe(200);
});

test('pages neither skip nor repeat a project when others come and go in between', async () => {
  for (const name of ['Éclair', 'apple', 'Zebra', 'Banana', 'fig 10', 'fig 9']) await create(name);
  const gone = await create('Cherry');
  const seen: string[] = [];
  let after: string | null = null;
  do {
    const query = new URLSearchParams({ limit: '3', sort: 'name', ...(after && { after }) });
    const answer = await ada.send('GET', `/v1/projects?${query}`);
    const page = v.parse(
      v.object({ projects: v.array(v.object({ name: v.string() })) }),
      await answer.json(),
    );
    seen.push(...page.projects.map(({ name }) => name));
    after = nextCursorOf(answer.headers.get('link'));
    if (seen.length === 3) {
      projects.remove(service.service, ada.accountId, gone.id);
      await create('Aaron');
    }
  } while (after);
  expect(seen).toEqual(['apple', 'Banana', 'Cherry', 'Éclair', 'fig 9', 'fig 10', 'Zebra']);
  expect(await ada.json('GET', '/v1/projects?after=nonsense')).toMatchObject({
    status: 400,
    reason: 'invalid_cursor',
  });
});

test('an archived project leaves the list for the archive, and comes back', async () => {
  const { id } = await create('Fair');
  await create('Trip');
  const named = (name: string) => [expect.objectContaining({ name })];
  await ada.send('PATCH', `/v1/project/${id}`, { archived: true });
  expect(await ada.json('GET', '/v1/projects?all=true')).toEqual(named('Trip'));
  expect(await ada.json('GET', '/v1/projects?archived=only&total=true')).toMatchObject({
    projects: [{ name: 'Fair', archived: true, archivedAt: expect.any(String) }],
    total: 1,
    counts: { total: 1, active: 1, archived: 1 },
  });
  await ada.send('PATCH', `/v1/project/${id}`, { archived: false });
  expect(await ada.json('GET', '/v1/projects?archived=only')).toEqual({ projects: [] });
});

test('to another person, a project does not exist', async () => {
  const { id } = await create('Diary');
  const bob = await signIn(service, 'bob@example.org');
  expect((await bob.send('GET', `/v1/project/${id}`)).status).toBe(404);
  expect((await bob.send('PATCH', `/v1/project/${id}`, { name: 'Mine' })).status).toBe(404);
  expect((await bob.send('POST', '/v1/threads', { projectId: id })).status).toBe(404);
  expect(JSON.stringify(await bob.json('GET', '/v1/projects?all=true'))).not.toContain('Diary');
  expect(await ada.json('GET', `/v1/project/${id}`)).toMatchObject({ name: 'Diary' });
});

test('a change is told live once it is stored, and a refused one never', async () => {
  const { events } = service.service;
  const { id } = await create('Fair');
  const before = events.position();
  let told = 0;
  const stop = events.onNoted(ada.accountId, () => (told += 1));
  await ada.send('PATCH', `/v1/project/${id}`, { name: 'Party' }, { 'if-match': '"old"' });
  expect(events.after(ada.accountId, before)).toEqual([]);
  await ada.send('PATCH', `/v1/project/${id}`, { name: 'Party' });
  expect(events.after(ada.accountId, before)).toMatchObject([
    { type: 'project.changed', data: { projectId: id } },
  ]);
  expect(told).toBe(1);
  stop();
});

test('a deleted project takes its dates along, and leaves its conversations and artefacts behind', async () => {
  const [{ id }, other] = [await create('Fair'), await create('Trip')];
  const thread = v.parse(
    v.object({ id: v.string() }),
    await ada.json('POST', '/v1/threads', { projectId: id }),
  );
  const note = (projectId: string, title: string, startsAt: number) =>
    noteEvent(service.service, ada.accountId, {
      projectId,
      threadId: thread.id,
      title,
      startsAt,
      allDay: true,
    });
  note(id, 'Parents’ evening', Date.UTC(2027, 4, 12));
  note(id, 'Opening', Date.UTC(2027, 4, 10));
  note(id, 'parents’ evening', Date.UTC(2027, 4, 13));
  note(other.id, 'Departure', Date.UTC(2027, 5, 1));
  const events = (projectId: string) =>
    ada.json('GET', `/v1/project-events?projectId=${projectId}&from=2027-05-01T00:00:00Z&limit=5`);
  expect(await events(id)).toMatchObject({
    events: [
      { title: 'Opening' },
      { title: 'parents’ evening', startsAt: '2027-05-13T00:00:00.000Z' },
    ],
  });

  const before = service.service.events.position();
  expect((await ada.send('DELETE', `/v1/project/${id}`)).status).toBe(200);
  expect(service.service.events.after(ada.accountId, before)).toContainEqual(
    expect.objectContaining({ type: 'project.changed', data: { projectId: id } }),
  );
  expect((await ada.send('GET', `/v1/project/${id}`)).status).toBe(404);
  expect((await ada.send('DELETE', `/v1/project/${id}`)).status).toBe(404);
  expect(await events(id)).toMatchObject({ status: 404 });
  expect(await events(other.id)).toMatchObject({ events: [{ title: 'Departure' }] });
  expect(await ada.json('GET', `/v1/threads/page?q=`)).toMatchObject({
    threads: expect.arrayContaining([expect.objectContaining({ id: thread.id, attachment: null })]),
  });
});

test('projects are searched by all words of their names, without accents', async () => {
  for (const name of ['École d’été', 'Ecole de ski', 'Fête']) await create(name);
  expect(await ada.json('GET', '/v1/projects?q=%C3%A9cole%20%20ETE')).toEqual({
    projects: [expect.objectContaining({ name: 'École d’été' })],
  });
});
