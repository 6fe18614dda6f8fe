import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { hasContent, keepContent } from '../../common/contents.ts';
import { newProject, projects } from '../../projects/projects.ts';
import { startLibrary } from '../testLibrary.ts';
import { emptyTrash } from '../trash/emptyTrash.ts';

const HOUR = 60 * 60_000;
const DAY = 24 * HOUR;

let library: Awaited<ReturnType<typeof startLibrary>>;
beforeAll(async () => {
  library = await startLibrary();
});
afterAll(() => library.stop());
beforeEach(() => library.act('purge', { trash: {}, asOf: '9999999999' }));

const asOfNow = async () =>
  String(Object(await library.ada.json('GET', '/v1/library/folders')).asOf);
const trashed = async () =>
  Object(await library.ada.json('GET', '/v1/library/trash?orderBy=name')).items;

it('does with 12,000 files what it does with one', async () => {
  const { service, file, folder, act, undo, ada } = library;
  const [from, to] = [folder('Many'), folder('Archive')];
  const files = service.database.transaction(() =>
    Array.from({ length: 12_000 }, (_, index) => file(`Scan ${index}`, { folderId: from })),
  );
  const inside = async (folderId: string) =>
    Object(await ada.json('GET', `/v1/library-artifacts?folderId=${folderId}&limit=1&total=true`))
      .total;
  const whole = { list: { folderId: from }, asOf: await asOfNow() };
  const late = file('Came later', { folderId: from });
  const butTwo = { ...whole, exceptArtifactIds: files.slice(0, 2) };
  const moved = await act('move', butTwo, { targetFolderId: to });
  expect(moved).toMatchObject({ chosen: { artifacts: 11_998 }, refused: { total: 0 } });
  expect([await inside(from), await inside(to)]).toEqual([3, 11_998]);
  expect(await undo(moved)).toMatchObject({ chosen: { artifacts: 11_998 }, stayed: 0 });
  expect([await inside(from), await inside(to)]).toEqual([12_001, 0]);

  const chosen = { folderIds: [from], artifactIds: [late] };
  const count = { artifacts: 12_001, folders: 1 };
  expect(await act('trash', chosen, { dryRun: true })).toMatchObject({ count, undo: null });
  expect(await inside(from)).toBe(12_001);
  expect(await act('trash', chosen)).toMatchObject({ count, chosen: { artifacts: 0, folders: 1 } });
  expect(await trashed()).toMatchObject([{ id: from, kind: 'folder', items: 12_001 }]);
  expect(await act('restore', { folderIds: [from] })).toMatchObject({ count });
  expect(await inside(from)).toBe(12_001);

  await act('trash', { folderIds: [from] });
  expect(await act('purge', { folderIds: [from] })).toMatchObject({ count, undo: null });
  expect(await trashed()).toEqual([]);
  await emptyTrash(service);
  const left = service.database.sql
    .get`SELECT count(*) AS n FROM artifacts WHERE title LIKE 'Scan%'`;
  expect(left).toEqual({ n: 0 });
});

it('says what it kept, and why, and goes on with the rest', async () => {
  const { service, ada, bob, file, folder, act } = library;
  const projectId = projects.create(service, ada.accountId, newProject({ name: 'Garden' })).id;
  const [outer, free] = [folder('Outer'), file('Free')];
  const inner = folder('Inner', outer);
  const planted = file('Planted', { projectId });
  const foreign = file('Not hers', { ownerId: bob.accountId });
  const moved = await act(
    'move',
    { folderIds: [outer], artifactIds: [free, planted, foreign] },
    { targetFolderId: inner },
  );
  expect(moved).toMatchObject({ chosen: { artifacts: 1, folders: 0 }, refused: { total: 3 } });
  expect(moved.refused.rows).toEqual([
    { kind: 'artifact', id: foreign, name: null, reason: 'not_found' },
    { kind: 'folder', id: outer, name: 'Outer', reason: 'under_itself' },
    { kind: 'artifact', id: planted, name: 'Planted', reason: 'project_differs' },
  ]);
  const pinned = await act('pin', { folderIds: [outer] }, { pinned: true });
  expect(pinned).toMatchObject({
    undo: null,
    refused: { rows: [{ reason: 'folder_not_pinnable' }] },
  });
  await act('trash', { artifactIds: [free] });
  service.clock.advance(7 * DAY + 1);
  expect(await act('restore', { artifactIds: [free] })).toMatchObject({
    undo: null,
    refused: { rows: [{ name: 'Free', reason: 'restore_window_passed' }] },
  });
  const nowhere = { select: { artifactIds: [planted] }, targetFolderId: free };
  expect(await ada.json('POST', '/v1/library/move', nowhere)).toMatchObject({
    status: 404,
    reason: 'target_folder_not_found',
  });
});

it('takes an act back once, within the hour, for whoever did it, where nothing was touched since', async () => {
  const { service, bob, file, folder, act, undo, titles } = library;
  const [here, there] = [folder('Here'), folder('There')];
  const [one, two] = [file('One', { folderId: here }), file('Two', { folderId: here })];
  const moved = await act('move', { artifactIds: [one, two] }, { targetFolderId: there });
  await act('pin', { artifactIds: [two] }, { pinned: true });
  expect(await undo(moved, bob)).toMatchObject({ status: 404 });
  expect(await undo(moved)).toMatchObject({ chosen: { artifacts: 1 }, stayed: 1 });
  expect([await titles(`folderId=${here}`), await titles(`folderId=${there}`)]).toEqual([
    ['One'],
    ['Two'],
  ]);
  expect(await undo(moved)).toMatchObject({ status: 404 });
  const late = await act('trash', { artifactIds: [one] });
  service.clock.advance(HOUR);
  expect(await undo(late)).toMatchObject({ status: 404 });
});

it('takes back into no project what lay in one that was deleted since', async () => {
  const { service, ada, file, undo, titles } = library;
  const projectId = projects.create(service, ada.accountId, newProject({ name: 'Pond' })).id;
  const frogs = file('Frogs', { projectId });
  const out = { projectId: null };
  const moved = await ada.json('PUT', `/v1/library-artifacts/${frogs}/project`, out);
  await ada.send('DELETE', `/v1/project/${projectId}`);
  expect(await undo(Object(moved))).toMatchObject({ chosen: { artifacts: 1 }, stayed: 0 });
  expect(await titles('projectId=none&q=frogs')).toEqual(['Frogs']);
});

it('never puts a folder into itself by taking back', async () => {
  const { ada, folder, act, undo } = library;
  const outer = folder('A');
  const inner = folder('B', outer);
  const out = await act('move', { folderIds: [inner] }, { targetFolderId: null });
  await act('move', { folderIds: [outer] }, { targetFolderId: inner });
  expect(await undo(out)).toMatchObject({ chosen: { folders: 0 }, stayed: 1 });
  expect(await ada.json('GET', '/v1/folders')).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ folderId: inner, parentFolderId: null }),
      expect.objectContaining({ folderId: outer, parentFolderId: inner }),
    ]),
  );
});

it('brings back to the root what lay in a folder that is gone', async () => {
  const { file, folder, act, undo, titles } = library;
  const box = folder('Box');
  const metadata = { primaryFile: 'letter.pdf' };
  const letter = file('Letter', { folderId: box, metadata });
  await act('trash', { artifactIds: [letter] });
  const boxed = await act('trash', { folderIds: [box] });
  expect(await trashed()).toMatchObject([
    { title: 'Box', mainPath: null, items: 0, from: null },
    { title: 'Letter', mainPath: 'letter.pdf', from: 'Box', fromGone: true },
  ]);
  const back = await act('restore', { artifactIds: [letter] });
  expect(await titles('folderId=none&q=letter')).toEqual(['Letter']);
  await undo(boxed);
  await undo(back);
  expect(await trashed()).toMatchObject([{ title: 'Letter', from: 'Box', fromGone: false }]);
  await act('restore', { trash: {}, asOf: await asOfNow() });
  expect(await titles(`folderId=${box}`)).toEqual(['Letter']);
});

it('leaves at the root what came into a folder that goes back into the trash', async () => {
  const { file, folder, act, undo, titles } = library;
  const box = folder('Old box');
  await act('trash', { folderIds: [box] });
  const back = await act('restore', { folderIds: [box] });
  file('New in it', { folderId: box });
  expect(await undo(back)).toMatchObject({ chosen: { folders: 1 } });
  expect(await titles('folderId=none&q=new in it')).toEqual(['New in it']);
});

it('counts beforehand what others would lose, and hides it from them afterwards', async () => {
  const { service, bob, file, folder, act, giveToBob } = library;
  const given = folder('Given');
  const below = folder('Below', given);
  const [open, secret] = [file('Open', { folderId: below }), file('Secret')];
  giveToBob('folder', given);
  const chosen = { folderIds: [below], artifactIds: [secret] };
  const counted = await act('trash', chosen, { dryRun: true });
  expect(counted).toMatchObject({ count: { artifacts: 2, folders: 1 }, shared: 2 });
  const look = async () => (await bob.send('GET', `/v1/library-artifacts/${open}`)).status;
  expect(await look()).toBe(200);
  const position = service.events.position();
  await act('trash', chosen);
  expect(await look()).toBe(404);
  const told = (service.events.after(bob.accountId, position) ?? []).map(({ type }) => type);
  expect(told).toContain('library.shared');
});

it('removes after seven days what nobody took back, and the contents that nothing else names', async () => {
  const { service, file, act } = library;
  const fileOf = (text: string) => {
    const sha256 = keepContent(service, Buffer.from(text));
    return { path: 'a.txt', sha256, size: text.length };
  };
  const [only, common] = [fileOf('only here'), fileOf('elsewhere too')];
  const gone = [file('Only', { files: [only] }), file('Common', { files: [common] })];
  file('Keeps it', { files: [common] });
  await act('trash', { artifactIds: gone });
  service.clock.advance(6 * DAY);
  await emptyTrash(service);
  expect(hasContent(service, only.sha256)).toBe(true);
  service.clock.advance(DAY);
  await emptyTrash(service);
  const kept = [only, common].map(({ sha256 }) => hasContent(service, sha256));
  expect(kept).toEqual([false, true]);
});
