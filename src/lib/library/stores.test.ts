import { afterEach, expect, test, vi } from 'vitest';
import { typedInvoke } from '#lib/bridge/access/bridge.ts';
import { CHANNEL_CLASSES } from '#lib/bridge/channels/classes.ts';
import { dispatchLive } from '#lib/bridge/live/hub.ts';
import { coverOfPicture } from '#lib/bridge/wire/artifactCover.ts';
import { COVER_FILE, DECK_FILE } from '#lib/bridge/wire/deckFiles.ts';
import { covers, coverOf, fetchArtifactCovers, requestCover, showCover } from './covers.svelte.ts';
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

const alps = coverOfPicture({ path: 'alps.webp', digest: 'a1' });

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

test('a card that is in view follows its artefact, and asks once for all that changed while it was not', async () => {
  const { asked, invoke } = openService();
  vi.stubGlobal('window', { dovrane: { invoke } });
  const settled = async () => {
    await new Promise((done) => setTimeout(done));
    return asked.splice(0).length;
  };
  const tell = (version: number, path = DECK_FILE) =>
    dispatchLive({ type: 'artifact.changed', artifactId: 'd0', version, paths: [path] });
  const leave = showCover('art_d0', 7);
  expect(await settled()).toBe(1);
  tell(7);
  expect(await settled()).toBe(0);
  tell(8);
  expect(await settled()).toBe(1);
  // The picture of the same version is stored after it.
  tell(8, COVER_FILE);
  expect(await settled()).toBe(1);

  leave();
  tell(9);
  tell(10);
  expect(await settled()).toBe(0);
  showCover('d0', null);
  expect(await settled()).toBe(1);
});

test('where nobody answers covers, the file of a deck says how it begins', async () => {
  vi.stubGlobal('window', {});
  const served = CHANNEL_CLASSES['artifact:covers'];
  delete CHANNEL_CLASSES['artifact:covers'];
  const slides = [{ id: 'one', objects: [] }, { id: 'two' }];
  const invoke = typedInvoke(async (_, payload) =>
    Object(payload).path === 'artifact://d0/current/presentation.json'
      ? { ok: true, content: JSON.stringify({ visual_style: 'nature', slides }) }
      : { ok: false, error: 'It is gone.' },
  );
  const found = await fetchArtifactCovers({ invoke }, ['d0', 'd1']);
  if (served) CHANNEL_CLASSES['artifact:covers'] = served;
  expect(found.get('d0')).toMatchObject({ visual_style: 'nature', slides: [{ id: 'one' }] });
  expect(found.get('d1')).toBeNull();
});
