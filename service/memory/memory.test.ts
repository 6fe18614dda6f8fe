import * as v from 'valibot';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { filesWith, signIn, startTestService, type Person } from '../testService.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
});
afterAll(() => service.stop());

let people = 0;
beforeEach(async () => {
  people += 1;
  ada = await signIn(service, `ada@${people}.example.org`);
});

const CLASS = {
  type: 'user',
  name: 'my-class',
  description: 'How many pupils there are',
  body: 'My class has 22 pupils. See [[my-school]].',
  decayPolicy: 'medium',
};

async function add(members: object = {}): Promise<string> {
  return String(Object(await ada.json('POST', '/v1/memories', { ...CLASS, ...members })).id);
}

test('keeps one memory of a name in each place, with all that it has said', async () => {
  const id = await add();
  const project = Object(await ada.json('POST', '/v1/projects', { name: 'Physics' })).id;
  expect(await ada.json('POST', '/v1/memories', CLASS)).toMatchObject({
    reason: 'memory-name-taken',
  });
  await add({ projectId: project });
  for (const name of ['My class', '-class', '']) {
    expect((await ada.send('POST', '/v1/memories', { ...CLASS, name })).status).toBe(400);
  }

  const at = `/v1/memories/${id}`;
  await ada.json('PATCH', at, { body: 'My class has 24 pupils.' }, { 'if-match': '"1"' });
  const late = await ada.send('PATCH', at, { body: 'None' }, { 'if-match': '"1"' });
  expect(late.status).toBe(412);
  expect(await ada.json('GET', `${at}/revisions?total=1`)).toMatchObject({
    total: 2,
    rows: [{ version: 2 }, { version: 1, body: CLASS.body, writtenByUserId: ada.accountId }],
  });
  await ada.json('POST', `${at}/revisions/1/restore`, undefined, { 'if-match': '"2"' });
  expect(await ada.json('GET', '/v1/memories?q=pupi&projectId=')).toMatchObject([
    { id, version: 3, body: CLASS.body },
  ]);
  const other = await signIn(service, 'bo@example.org');
  expect((await other.send('GET', at)).status).toBe(404);

  expect(await ada.json('DELETE', `/v1/project/${project}`)).toEqual({});
  expect(await ada.json('GET', '/v1/memories/stats')).toMatchObject({ total: 1 });
});

test('links follow a memory to its new name, and back', async () => {
  const id = await add();
  const trip = await add({ name: 'trip', body: 'With [[my-class]], not [[my-class-of-old]].' });
  const read = async () => Object(await ada.json('GET', `/v1/memories/${trip}`));
  const { updatedAt } = await read();
  await ada.json('PATCH', `/v1/memories/${id}`, { name: 'class-7b' });
  expect(await read()).toMatchObject({
    body: 'With [[class-7b]], not [[my-class-of-old]].',
    updatedAt,
  });
  await ada.json('POST', `/v1/memories/${id}/revisions/1/restore`);
  expect((await read()).body).toContain('With [[my-class]],');
});

test('erases exactly what was counted, and leaves no word of it in the data folder', async () => {
  const id = await add({ body: 'They call it the xylographium.' });
  await ada.json('PATCH', `/v1/memories/${id}`, { body: 'They call it the quokkarium.' });
  expect(filesWith(service, 'xylographium')).not.toEqual([]);
  const erase = async (confirm?: unknown) =>
    Object(await ada.json('POST', '/v1/memories/erase', { scope: 'all', confirm }));
  const first = await erase();
  expect(first).toMatchObject({
    reason: 'memory-erasure-unconfirmed',
    subjects: [1, expect.any(String)],
  });
  await add({ name: 'one-more' });
  const second = await erase(first.subjects[1]);
  expect(second.subjects[0]).toBe(2);
  expect(await erase(second.subjects[1])).toEqual({ erased: 2 });
  expect([...filesWith(service, 'xylographium'), ...filesWith(service, 'quokkarium')]).toEqual([]);
});

test.each(['markdown-files', 'by-scope'])(
  'brings back as %s what was taken along',
  async (format) => {
    const project = Object(await ada.json('POST', '/v1/projects', { name: 'Physics: 7/b' })).id;
    const tricky = '# my-class\n\n---\ntype: user\n---\n\\# old\n\nSee [[my-class]] “now”';
    await add({ pinned: true });
    await add({ name: 'notes', body: tricky, description: 'It says: "yes"', projectId: project });
    /** Who wrote it and how often is another matter. */
    const list = async () => {
      const all = v.parse(
        v.array(v.looseObject({ name: v.string() })),
        await ada.json('GET', '/v1/memories'),
      );
      return all
        .map((one) => ({ ...one, id: '', origin: '', version: 0 }))
        .toSorted((one, other) => one.name.localeCompare(other.name));
    };
    const before = await list();
    const file = await (await ada.send('GET', `/v1/memory/export?format=${format}`)).arrayBuffer();
    const plan = async () => {
      const { cookie } = ada;
      const at = `${service.address}/v1/memory/import/plan`;
      return Object(
        await (await fetch(at, { method: 'POST', headers: { cookie }, body: file })).json(),
      );
    };
    const kinds = async () =>
      (await plan()).entries.map(({ name, kind }: { name: string; kind: string }) => [name, kind]);
    const apply = ({ etag, entries }: { etag: string; entries: { key: string }[] }) =>
      ada.json('POST', '/v1/memory/import/apply', { etag, keys: entries.map(({ key }) => key) });

    const { subjects } = Object(await ada.json('POST', '/v1/memories/erase', { scope: 'all' }));
    await ada.json('POST', '/v1/memories/erase', { scope: 'all', confirm: subjects[1] });
    expect(await apply(await plan())).toEqual({ created: 2, updated: 0 });
    expect(await list()).toEqual(before.map((one) => ({ ...one, source: 'person' })));
    const again = await plan();
    expect(again.entries).toMatchObject([{ kind: 'unchanged' }, { kind: 'unchanged' }]);

    const [{ id }] = Object(await ada.json('GET', '/v1/memories?name=my-class'));
    await ada.json('PATCH', `/v1/memories/${id}`, { body: 'My class has 24 pupils.' });
    expect(await apply(again)).toMatchObject({ status: 412 });
    expect(await kinds()).toEqual([
      ['my-class', 'conflict'],
      ['notes', 'unchanged'],
    ]);
    await ada.json('DELETE', `/v1/project/${project}`);
    expect((await plan()).entries[1]).toMatchObject({ kind: 'refused', reason: 'project' });
  },
);
