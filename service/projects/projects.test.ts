import * as v from 'valibot';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { nextCursorOf } from '#lib/bridge/channels/paging.ts';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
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
