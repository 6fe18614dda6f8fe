import { beforeEach, expect, it, vi } from 'vitest';
import { movePlaces } from '../acts/movePlaces.ts';
import { targetOf } from '../acts/picked.ts';
import { driveHref, driveListRequest, readDriveState, type DriveState } from './driveState.ts';
import { forgetDrive, loadDrive } from '../loadDrive.ts';

vi.mock('#lib/bridge/live/pageReloads.ts', () => ({ pageReloads: {} }));
vi.mock('$app/state', () => ({
  page: { url: new URL('http://client/library/mine'), route: { id: '/library/mine' } },
}));
const invoke = vi.hoisted(() => vi.fn());
vi.mock('#lib/bridge/loads/loadBridge.ts', () => ({ loadBridge: () => ({ invoke }) }));

const at = (query: string) => readDriveState(new URL(`http://client/library/mine?${query}`));

it.each<[string, Partial<DriveState>, string]>([
  ['sort=name&order=desc', { sort: 'recent' }, ''],
  ['project=p&folder=f&details=a', { project: 'q' }, '?project=q'],
  ['folder=f&details=a&start=50', { q: 'oak' }, '?q=oak&folder=f&details=a'],
  ['folder=f&details=a', { folder: 'g' }, '?folder=g'],
  [
    'kind=image&pinned=1&view=grid&start=50',
    { start: 100 },
    '?kind=image&pinned=1&view=grid&start=100',
  ],
  ['kind=nonsense&sort=odd&start=1.5&recency=ever', {}, ''],
])('%s changed by %j leads to %s', (query, patch, search) => {
  expect(driveHref(at(query), patch)).toBe(`/library/mine${search}`);
});

it.each([
  ['', { folderId: null }],
  ['kind=image', { kind: 'image' }],
  ['kind=image&folder=f', { kind: 'image', folderId: 'f' }],
  ['folder=f&q=oak', { q: 'oak' }],
  ['folder=f&pinned=1&project=none', { pinnedOnly: true, projectId: null }],
])('%s looks in %j', (query, request) => {
  expect(driveListRequest(at(query))).toEqual({ sort: 'recent', dir: 'desc', ...request });
});

let files: number;
let fails: boolean;
let asked: string[];
beforeEach(() => {
  forgetDrive();
  [files, fails, asked] = [300, false, []];
  invoke.mockImplementation(async (channel: string, wish: { after?: string; limit: number }) => {
    if (channel !== 'artifact:list') throw new Error('It is not there.');
    if (fails) throw new Error('The line is dead.');
    const start = Number(wish.after ?? 0);
    const end = Math.min(files, start + wish.limit);
    asked.push(`${start}-${end}`);
    const rows = Array.from({ length: end - start }, (_, index) => ({ artifactId: start + index }));
    return { rows, total: files, counts: null, asOf: '7', next: end < files ? String(end) : null };
  });
});

async function load(query: string) {
  asked = [];
  const url = new URL(`http://client/library/mine?${query}`);
  const { drive } = await loadDrive({ url, fetch, depends: () => {} });
  return { shown: drive?.list.rows.length, error: drive?.list.error, asked };
}

it('showing more reads what is missing, another list begins anew, and a failure keeps the rows', async () => {
  expect(await load('')).toEqual({ shown: 50, error: null, asked: ['0-50'] });
  // A link that the pointer rests on loads another list in between.
  await load('kind=image');
  expect(await load('start=50')).toEqual({ shown: 100, error: null, asked: ['50-100'] });
  expect(await load('start=50')).toMatchObject({ shown: 100, asked: ['0-100'] });
  expect(await load('start=250&sort=size')).toMatchObject({
    shown: 300,
    asked: ['0-200', '200-300'],
  });
  fails = true;
  expect(await load('start=50')).toMatchObject({ shown: 100, error: expect.any(String) });
  expect(await load('q=oak')).toMatchObject({ shown: 0, error: expect.any(String) });
});

const folder = (folderId: string, parentFolderId: string | null, position = 0) => ({
  folderId,
  name: folderId,
  parentFolderId,
  position,
  projectId: null,
});

it('a folder can go neither into itself nor below, and to the root', () => {
  const folders = [
    folder('b', null, 2),
    folder('a', null, 1),
    folder('in a', 'a'),
    folder('x', 'in a'),
  ];
  const places = movePlaces(folders, { projectId: null, moving: ['a'], rootName: 'Mine' });
  expect(places.map(({ name, depth, carried }) => [name, depth, carried])).toEqual([
    ['Mine', 0, false],
    ['a', 1, true],
    ['in a', 2, true],
    ['x', 3, true],
    ['b', 1, false],
  ]);
});

it('names no more things in one request than the service takes', () => {
  const folders = Array.from({ length: 1200 }, (_, index) => folder(String(index), null));
  const { select, n } = targetOf({ artifacts: [], folders });
  expect(n).toBe(1200);
  expect(select.map((part) => 'folderIds' in part && part.folderIds?.length)).toEqual([
    500, 500, 200,
  ]);
});
