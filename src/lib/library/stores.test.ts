import { afterEach, expect, test, vi } from 'vitest';
import { typedInvoke } from '#lib/bridge/access/bridge.ts';
import { covers, coverOf, fetchArtifactCovers, requestCover } from './covers.svelte.ts';
import { childFoldersOf, folderPathOf } from './folders.svelte.ts';

afterEach(() => {
  covers.reset();
  vi.unstubAllGlobals();
});

const folder = (folderId: string, parentFolderId: string | null, position = 0) => ({
  folderId,
  parentFolderId,
  position,
  name: folderId.toUpperCase(),
  projectId: null,
});

test('folders are found by their place, also when that makes no sense', () => {
  const all = [folder('b', null, 2), folder('c', null, 1), folder('d', 'b'), folder('a', null, 2)];
  const ids = (found: readonly { folderId: string }[]) => found.map(({ folderId }) => folderId);
  expect(ids(childFoldersOf(all, null, null))).toEqual(['c', 'a', 'b']);
  expect(ids(folderPathOf(all, 'd'))).toEqual(['b', 'd']);
  expect(folderPathOf(all, null)).toEqual([]);
  expect(ids(folderPathOf([folder('x', 'y'), folder('y', 'x')], 'x'))).toEqual(['y', 'x']);
});

const alps = { path: 'alps.webp', digest: 'a1' };

/** Has a cover for "d0" alone, and refuses the second of several requests. */
function openService() {
  const asked: number[] = [];
  const invoke = typedInvoke(async (_, payload) => {
    const ids: string[] = Object(payload).ids;
    asked.push(ids.length);
    if (asked.length === 2) throw new Error('The service is away.');
    return ids.includes('d0') ? [{ artifactId: 'd0', cover: alps }] : [];
  });
  return { asked, invoke };
}

test('covers are asked for in parts, and those of a failed part stay unknown', async () => {
  const service = openService();
  const ids = Array.from({ length: 250 }, (_, index) => `d${index}`);
  const found = await fetchArtifactCovers(service, ids);
  expect(service.asked).toEqual([100, 100, 50]);
  expect([found.get('d0'), found.get('d1'), found.has('d150')]).toEqual([alps, null, false]);
});

test('what is wanted in one moment goes out together, once', async () => {
  const { asked, invoke } = openService();
  vi.stubGlobal('window', { dovrane: { invoke } });
  for (const id of ['d0', 'd1', 'd0']) requestCover(id);
  await vi.waitFor(() => expect(coverOf('d0')).toBe(alps));
  requestCover('d1');
  await Promise.resolve();
  expect(asked).toEqual([2]);
});
