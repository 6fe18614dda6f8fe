import { afterAll, beforeAll, expect, it } from 'vitest';
import { nextCursorOf } from '#lib/bridge/channels/paging.ts';
import { readArtifactRow } from '#lib/artifacts/records.ts';
import { LIBRARY_SORTS, SORT_DIRECTIONS, TRASH_SORTS } from '#lib/library/channels.ts';
import { libraryStatsSchema } from '#lib/library/listing.ts';
import * as v from 'valibot';
import { newProject, projects } from '../../projects/projects.ts';
import type { Person } from '../../testService.ts';
import { newThread, threads } from '../../threads/threads.ts';
import { startLibrary } from '../testLibrary.ts';

let library: Awaited<ReturnType<typeof startLibrary>>;
beforeAll(async () => {
  library = await startLibrary();
});
afterAll(() => library.stop());

const DAY = 24 * 60 * 60_000;

/** Goes through all pages, and lets others do something after the first. */
async function allPages(person: Person, address: string, between: () => unknown) {
  const ids: string[] = [];
  let after: string | null = '';
  while (after !== null) {
    const answer = await person.send('GET', `${address}&limit=3${after && `&after=${after}`}`);
    const { artifacts, items = artifacts } = Object(await answer.json());
    ids.push(...items.map(({ id }: { id: string }) => id));
    if (after === '') await between();
    after = nextCursorOf(answer.headers.get('link'));
  }
  return ids;
}

it('neither skips nor repeats a row while others come and go', async () => {
  const { ada, file, act, service } = library;
  const made = Array.from({ length: 11 }, (_, index) => {
    service.clock.advance(index % 3);
    const kind = index % 2 ? 'image' : 'document';
    const size = index % 4;
    return file(`Plan ${index % 5}`, { kind, files: [{ path: 'a', sha256: '', size }] });
  });
  const waits = () => service.database.sql.get`SELECT 1 FROM indexed_artifacts WHERE waits`;
  const wholeWay = [...LIBRARY_SORTS, undefined].flatMap((sort) =>
    SORT_DIRECTIONS.map((dir) => (sort ? `orderBy=${sort}&order=${dir}` : `q=plan&order=${dir}`)),
  );
  for (const query of wholeWay) {
    // Until their texts are read, what fits best changes.
    if (query.startsWith('q=')) await expect.poll(waits).toBeUndefined();
    const found = await allPages(ada, `/v1/library-artifacts?${query}`, async () => {
      // Nor does a place among the best ones hold when there are others.
      if (query.startsWith('q=')) return;
      await act('trash', { artifactIds: [file('Other')] });
      file('Plan 3');
    });
    const known = found.filter((id) => made.includes(id));
    expect(known.toSorted(), query).toEqual(made.toSorted());
    expect(new Set(found).size, query).toBe(found.length);
  }
  await act('trash', { artifactIds: made });
  for (const query of TRASH_SORTS) {
    const found = await allPages(ada, `/v1/library/trash?orderBy=${query}`, () => undefined);
    expect(found.filter((id) => made.includes(id)).toSorted(), query).toEqual(made.toSorted());
  }
  await act('trash', { list: {}, asOf: '9999999999' });
  const refused = await ada.json('GET', '/v1/library-artifacts?orderBy=kind&after=WzEsMl0');
  expect(refused).toMatchObject({ status: 400, reason: 'invalid_cursor' });
});

it('narrows and counts', async () => {
  const { ada, bob, service, file, folder, titles, act } = library;
  const projectId = projects.create(service, ada.accountId, newProject({ name: 'P' })).id;
  const box = folder('Box');
  file('Old contract');
  service.clock.advance(8 * DAY);
  file('Photo 10', { kind: 'image', folderId: box });
  file('photo 9', { kind: 'image', folderId: box });
  const planned = file('Élan', { projectId, metadata: { primaryFile: 'elan.pptx' } });
  file('Of Bob', { ownerId: bob.accountId });
  await act('pin', { artifactIds: [planned] }, { pinned: true });
  const cases: [string, string[]][] = [
    ['', ['Élan', 'Old contract', 'photo 9', 'Photo 10']],
    ['folderId=none', ['Élan', 'Old contract']],
    [`folderId=${box}`, ['photo 9', 'Photo 10']],
    ['projectId=none&kind=document', ['Old contract']],
    [`projectId=${projectId}`, ['Élan']],
    ['kind=dvp', ['Élan']],
    ['recency=7d', ['Élan', 'photo 9', 'Photo 10']],
    ['recency=today&kind=image', ['photo 9', 'Photo 10']],
    ['pinned=true', ['Élan']],
    ['q=contr', ['Old contract']],
    ['q=photo&kind=document', []],
  ];
  for (const [query, expected] of cases) {
    expect(await titles(`orderBy=name&${query}`), query).toEqual(expected);
  }
  const answer = Object(await ada.json('GET', '/v1/library-artifacts?kind=image&total=true'));
  expect(answer.total).toBe(2);
  expect(v.parse(libraryStatsSchema, answer.counts)).toEqual({
    all: 4,
    bytes: 0,
    pinned: 1,
    kinds: { document: 2, image: 2 },
    folders: { [box]: 2 },
  });
  expect(readArtifactRow(answer.artifacts[0])).toMatchObject({ kind: 'image', folderId: box });
  expect(await ada.json('GET', `/v1/project/${projectId}`)).toMatchObject({ artifactCount: 1 });
});

it('puts what is made in a conversation into its project, and says where it came from', async () => {
  const { ada, service, file, act } = library;
  const projectId = projects.create(service, ada.accountId, newProject({ name: 'P' })).id;
  const thread = newThread(service.clock.now(), projectId);
  const { id: threadId } = threads.create(service, ada.accountId, { ...thread, title: 'Talk' });
  const id = file('Made there', { originThreadId: threadId });
  const one = `/v1/library-artifacts/${id}`;
  expect(await ada.json('GET', one)).toMatchObject({ projectId });
  expect(await ada.json('GET', `${one}/threads`)).toMatchObject({
    items: [{ threadId, title: 'Talk', via: 'origin' }],
  });
  const ofThread = () => ada.json('GET', `/v1/thread/${threadId}/artifacts`);
  expect(await ofThread()).toMatchObject({ total: 1 });
  await act('trash', { artifactIds: [id] });
  expect(await ofThread()).toMatchObject({ total: 0, artifacts: [] });
});

it('tells what happened to a file, and to others nothing about its place', async () => {
  const { ada, bob, service, file, folder, act, undo, giveToBob } = library;
  const [id, box] = [file('Draft'), folder('Secret plans')];
  const one = `/v1/library-artifacts/${id}`;
  giveToBob('artifact', id);
  service.clock.advance(1);
  await bob.json('PATCH', one, { title: 'Final' });
  service.clock.advance(1);
  await undo(await act('move', { artifactIds: [id] }, { targetFolderId: box }));
  const activity = async (person: Person) =>
    Object(await person.json('GET', `${one}/activity`)).items;
  const to = { id: box, name: 'Secret plans' };
  const renamed = { kind: 'renamed', from: 'Draft', to: 'Final', by: { name: 'Bob' } };
  expect(await activity(ada)).toMatchObject([
    { kind: 'moved', from: to, to: null },
    { kind: 'moved', from: null, to, by: { name: 'Ada' } },
    renamed,
    { kind: 'version', version: 1 },
  ]);
  expect(await activity(bob)).toMatchObject([renamed, { kind: 'version' }]);

  const recents = async (person: Person) =>
    Object(await person.json('GET', '/v1/library/recents?limit=7')).items;
  await bob.json('POST', `${one}/opened`);
  expect(await recents(ada)).toEqual([]);
  expect(await recents(bob)).toMatchObject([{ id, mine: false, owner: { name: 'Ada' } }]);
  await act('trash', { artifactIds: [id] });
  expect(await recents(bob)).toEqual([]);
  expect((await bob.send('GET', `${one}/activity`)).status).toBe(404);
});
