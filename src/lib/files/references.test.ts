import { afterEach, beforeEach, expect, it, test, vi } from 'vitest';
import { offerViewers, viewerOverlay } from '#lib/loading/viewers/viewers.svelte.ts';
import { addressThreadFile, type ThreadFileReader } from './addressThreadFile.ts';
import { countMarkerLines } from './countMarkerLines.ts';
import { fileKinds } from './fileKinds.ts';
import {
  normalizeWorkspacePath,
  resolveFileReference,
  type FileReference,
} from './fileReference.ts';
import { closeFlowViewer, isFlowViewerOpen, openFlowViewer } from './flowViewer.ts';
import { openFileReference } from './openFileReference.ts';

const goto = vi.hoisted(() => vi.fn());
vi.mock('$app/navigation', () => ({ goto }));

const THREAD = '0a1b2c3d-0000-4000-8000-000000000001';
const OTHER = '0a1b2c3d-0000-4000-8000-000000000002';

beforeEach(() => {
  goto.mockReset();
  offerViewers(['markdown', 'file']);
  vi.stubGlobal('location', new URL(`https://x/thread/${THREAD}?view=detailed&details`));
});
afterEach(() => vi.unstubAllGlobals());

test.each([
  ['/a/./b/../c', '/a/c'],
  ['a\\b', 'a/b'],
  ['a/../../b', undefined],
])('the path %s is %s', (path, normal) => {
  expect(normalizeWorkspacePath(path)).toEqual(normal ? { ok: true, path: normal } : { ok: false });
});

test.each<[Parameters<typeof resolveFileReference>[0], FileReference]>([
  [
    { artifactId: 'a', path: '../x' },
    { kind: 'artifact', artifactId: 'a' },
  ],
  [{ path: 'out/artifacts/art_0a-1b/deck.dvp' }, { kind: 'artifact', artifactId: 'art_0a-1b' }],
  [{ path: 'a\nb.md' }, { kind: 'none' }],
  [{ path: 'a/..' }, { kind: 'none' }],
  [{ path: '../session' }, { kind: 'refused', reason: 'escapes-workspace' }],
  [{ path: 'a/node_modules/b.js' }, { kind: 'refused', reason: 'not-kept-by-the-thread' }],
  [
    { path: 'Plan.MDX', line: 3 },
    { kind: 'markdown', path: 'Plan.MDX', line: 3 },
  ],
  [
    { path: 'a', mime: 'application/vnd.dovrane.dvp+zip' },
    { kind: 'presentation', path: 'a' },
  ],
  [{ path: 'a.DVF' }, { kind: 'flow', path: 'a.DVF' }],
  [{ path: 'a.html' }, { kind: 'page', path: 'a.html' }],
  [
    { path: 'a.html', line: 4 },
    { kind: 'file-text', path: 'a.html', line: 4 },
  ],
  [
    { path: 'a.ts', line: 0 },
    { kind: 'file', path: 'a.ts' },
  ],
  [
    { path: 'a.png', line: 4 },
    { kind: 'file', path: 'a.png' },
  ],
])('%j leads to %j', (reference, found) => {
  expect(resolveFileReference(reference, fileKinds)).toEqual(found);
});

test('a lesson is known by what it is, whatever it is called, and opens in a window of its own', () => {
  const { isFlow } = fileKinds;
  expect(isFlow('a.zip', undefined, 'learning_flow_package')).toBe(true);
  expect(isFlow('a.zip', 'application/vnd.dovrane.dvf+zip')).toBe(true);
  expect(isFlow('dvf.zip')).toBe(false);
  expect(openFlowViewer('a.dvf')).toBe(false);
  offerViewers(['flow']);
  openFlowViewer('a.dvf', 'Rivers');
  expect(isFlowViewerOpen()).toBe(true);
  expect(viewerOverlay('flow').content).toMatchObject({ threadId: THREAD, title: 'Rivers' });
  closeFlowViewer();
  expect(isFlowViewerOpen()).toBe(false);
});

it('opens a file beside its conversation, and any other over the page', () => {
  const open = viewerOverlay('file');
  openFileReference({ path: '/workspace/src/a b.ts', line: 7 });
  const beside = `/thread/${THREAD}/file/src/a%20b.ts?view=detailed&line=7`;
  expect(goto).toHaveBeenCalledExactlyOnceWith(beside, { reset: false });
  expect(open.open).toBe(false);

  openFileReference({ path: `/runs/threads/${OTHER}/.sandbox/a.ts`, line: 7, label: 'The code' });
  expect(open.content).toMatchObject({ threadId: OTHER, line: 7, title: 'The code', kind: 'text' });
  openFileReference({ path: 'notes/plan.md', line: 2 });
  expect(viewerOverlay('markdown').content).toMatchObject({ threadId: THREAD, line: 2 });
  // There is no viewer of presentations yet.
  openFileReference({ path: 'talk.dvp' });
  expect(goto).toHaveBeenLastCalledWith(`/thread/${THREAD}/file/talk.dvp?view=detailed`, {
    reset: false,
  });
  vi.stubGlobal('location', new URL('https://x/threads'));
  openFileReference({ path: 'data.xyz', line: 3, threadId: OTHER });
  expect(open.content).toMatchObject({ threadId: OTHER, path: 'data.xyz', kind: 'binary' });
  expect(goto).toHaveBeenCalledTimes(2);
});

it('looks at an HTML file as a web page, and at one that cannot become one as a file', async () => {
  const invoke = vi
    .fn()
    .mockResolvedValueOnce({ artifactId: 'art_1' })
    .mockRejectedValueOnce(new Error('gone'));
  vi.stubGlobal('window', { dovrane: { invoke } });
  openFileReference({ path: './site/index.html' });
  const asked = { threadId: THREAD, relPath: 'site/index.html' };
  expect(invoke).toHaveBeenCalledExactlyOnceWith('thread:openPage', asked);
  const page = `/thread/${THREAD}/artifact/1`;
  await vi.waitFor(() => expect(goto).toHaveBeenCalledWith(page, { reset: false }));
  openFileReference({ path: 'other.html' });
  await vi.waitFor(() =>
    expect(viewerOverlay('file').content).toMatchObject({ path: 'other.html' }),
  );
});

test.each([
  ['a.txt', 16_384, 560, true],
  ['a.txt', 16_385, 560, false],
  ['a.txt', 16_384, 561, false],
  ['a.png', 10, 1, false],
])(
  'the address of %s with %i bytes and %i lines brings its text: %s',
  async (path, bytes, lines, brings) => {
    const text = 'x\n'.repeat(lines);
    const reader: ThreadFileReader = {
      meta: async () => ({ ok: true, exists: true, bytes, mtimeMs: 5 }),
      text: async () => text,
    };
    const file = await addressThreadFile({ path, line: 2 }, fileKinds, reader);
    expect(file).toMatchObject({ state: 'read', bytes, mtimeMs: 5 });
    expect(file && 'text' in file).toBe(brings);
  },
);

it('names a file that cannot be read, and says why one is refused', async () => {
  const reader: ThreadFileReader = {
    meta: async () => ({ ok: true, exists: false, bytes: 0, mtimeMs: 0 }),
    text: () => Promise.reject(new Error('There is none')),
  };
  const at = (path: string, line?: number) => addressThreadFile({ path, line }, fileKinds, reader);
  expect(await at('data.xyz', 4)).toEqual({ state: 'unread', path: 'data.xyz', kind: 'binary' });
  expect(await at('page.html')).toMatchObject({ state: 'unread', kind: 'text' });
  expect(await at('../a')).toEqual({ state: 'refused', path: '../a', reason: 'escapes-workspace' });
  expect(await at('a/artifacts/art_1/x')).toEqual({ artifactId: 'art_1' });
  expect(await at('a/..')).toBeNull();
});

it('counts the lines of a change, not those that name its files', () => {
  const diff = '--- a.sql\n+++ a.sql\n@@ -1,3 +1,3 @@\n a\n--- old note\n-b\n+c\n';
  expect(countMarkerLines(diff)).toEqual({ added: 1, removed: 2 });
  expect(countMarkerLines('@@ -0,0 +1 @@\n+a')).toEqual({ added: 1, removed: 0 });
});
