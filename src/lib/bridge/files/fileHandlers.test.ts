import { expect, it, test, vi } from 'vitest';
import { createTokenStore } from '../api/tokenStore.ts';
import { WebApiClient } from '../api/webApiClient.ts';
import { typedInvoke } from '../access/bridge.ts';
import { deviceAdapter } from '../device/deviceAdapter.ts';
import { fileHandlers } from './fileHandlers.ts';
import { threadFileDownloadHref } from './fileOperations.ts';
import { threadFileAssetPath } from './threadFileAddress.ts';
import { threadFileFailure } from './threadFileFailure.ts';
import { threadFileMeta } from './threadFileMeta.ts';
import { artifactIdInPath, threadIdInPath } from '../wire/workspacePaths.ts';

const tokens = createTokenStore();
const client = new WebApiClient(
  () => '',
  tokens,
  () => Promise.reject(new Error('No request')),
);

const THREAD = '0A1B2C3D-0000-4000-8000-000000000001';

test.each([
  ['a b/c#d.txt', 'a%20b/c%23d.txt'],
  ['./drafts//notes.md', 'drafts/notes.md'],
  [`/runs/threads/${THREAD}/.sandbox/x/.sandbox/out/report.md`, 'out/report.md'],
  ['/workspace/a.md', 'a.md'],
])('%s lies at %s', (path, address) => {
  expect(threadFileAssetPath('t1', path)).toBe(`/v1/thread/t1/files/asset/${address}`);
});

it('reads out of a path whose it is, and leaves no workspace', () => {
  expect(threadIdInPath(`/threads/${THREAD}/a.md`)).toBe(THREAD.toLowerCase());
  expect(artifactIdInPath('out/artifacts/art_0a-1B/deck.dvp')).toBe('art_0a-1B');
  expect(artifactIdInPath('my-artifacts/art_0a/deck.dvp')).toBeUndefined();
  expect(() => threadFileAssetPath('t1', 'a/../../session')).toThrow('..');
  const place = { web: true, threadId: 't1' };
  expect(threadFileDownloadHref('../session', place)).toBeNull();
  expect(threadFileDownloadHref('a.md', place)).toBe('/v1/thread/t1/files/asset/a.md?download=1');
});

it('asks whether a thread has a file, unless it is one that no thread keeps', async () => {
  const get = vi.fn(async () => ({ res: { exists: true, bytes: 3 }, status: 200 }));
  expect(await threadFileMeta({ get }, 't1', 'a.md')).toEqual({
    ok: true,
    exists: true,
    bytes: 3,
    mtimeMs: 0,
  });
  expect(await threadFileMeta({ get }, 't1', 'node_modules/a.js')).toMatchObject({ ok: false });
  expect(get).toHaveBeenCalledExactlyOnceWith('/v1/thread/t1/files/asset/a.md?meta=1');
});

test.each([
  ['a.md', 'Grüezi', { content: 'Grüezi', encoding: 'utf-8', bytes: 7 }],
  ['a.md', '\uFEFFGrüezi', { content: '\uFEFFGrüezi' }],
  ['a.md', Buffer.from('Zürich', 'latin1'), { content: 'Zürich', encoding: 'windows-1252' }],
  ['a.md', 'PK\0\0', { ok: false }],
  ['artifact://art_1/img/a b.md', 'Tea', { content: 'Tea' }],
])('reads %s from %j', async (path, content, read) => {
  const get = vi.spyOn(client, 'get').mockResolvedValue({
    res: {
      ok: true,
      etag: 'e1',
      dataUrl: `data:;base64,${Buffer.from(content).toString('base64')}`,
    },
    status: 200,
  });
  const { answer } = fileHandlers['file:read'];
  const tools = { client, tokens, invoke: typedInvoke(vi.fn()) };
  expect(await answer({ path, threadId: 't1' }, tools)).toMatchObject(read);
  const place =
    path === 'a.md' ? 'thread/t1/files/asset/a.md' : 'library-artifacts/art_1/asset/img/a%20b.md';
  expect(get).toHaveBeenLastCalledWith(`/v1/${place}?encode=dataurl`);
  get.mockRestore();
});

test.each([
  [{ path: 'a.md' }, 'expects a `artifact://` locator or a thread — got "a.md"'],
  [{}, 'got "(empty)"'],
  [{ path: '../session', threadId: 't1' }, '".."'],
  [{ path: 'node_modules/a.js', threadId: 't1' }, 'un cache que le fil ne conserve pas'],
])('asks nobody for %j', async (file, error) => {
  const { answer } = fileHandlers['file:read'];
  const read = await answer(file, { client, tokens, invoke: typedInvoke(vi.fn()) });
  expect(read).toMatchObject({ ok: false, error: expect.stringContaining(error) });
});

test('an artefact leaves as a package, and opens on its page', async () => {
  const opened = vi.spyOn(deviceAdapter, 'openExternal').mockResolvedValue({ ok: true });
  const saved = vi.spyOn(deviceAdapter, 'saveFile').mockReturnValue();
  const blob = new Blob(['PK']);
  const fetched = vi.spyOn(client, 'getBlob').mockResolvedValue({ res: { blob }, status: 200 });
  vi.stubGlobal('location', { origin: 'http://localhost' });
  const tools = { client, tokens, invoke: typedInvoke(vi.fn()) };
  const path = 'artifact://art_1';
  const suggestedName = 'Rivers.dvf';
  await fileHandlers['file:open'].answer({ path }, tools);
  expect(opened).toHaveBeenCalledExactlyOnceWith('http://localhost/artifact/1');
  const file = { srcPath: path, threadId: 't1', suggestedName };
  expect(await fileHandlers['file:saveAs'].answer(file, tools)).toMatchObject({ ok: true });
  expect(fetched.mock.calls[0]?.[0]).toBe('/v1/artifacts/art_1/export');
  expect(saved).toHaveBeenCalledExactlyOnceWith(blob, suggestedName);
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

it('takes the bytes of an upload as a buffer only', async () => {
  const view = new Uint8Array(3);
  const { answer } = fileHandlers['attachment:upload'];
  const payload: object = { bytes: view, name: 'a.png' };
  expect(await answer(payload, { client, tokens, invoke: typedInvoke(vi.fn()) })).toEqual({
    ok: false,
    error: 'attachment:upload requires bytes',
  });
});

test.each([
  ['report.md', 'out/report.md'],
  ['out/report.md', 'out/report.md'],
  ['t/report.md', undefined],
  ['notes.md', 'notes.md'],
])('finds a file by %s', async (basename, path) => {
  const files = ['deep/notes.md', 'notes.md', 'out/report.md', 'xreport.md'].map((relPath) => ({
    relPath,
    sizeBytes: 3,
    createdAt: '2027-01-31T12:00:00.000Z',
    mimeType: 'text/markdown',
  }));
  // The list comes in pages of two.
  const invoke = typedInvoke(async (_, payload) => {
    const from = Number(Object(payload).after ?? 0);
    const next = from + 2 < files.length ? String(from + 2) : null;
    return { files: files.slice(from, from + 2), total: files.length, next };
  });
  const { answer } = fileHandlers['file:resolveByName'];
  const found = await answer({ basename, threadId: 't1' }, { client, tokens, invoke });
  expect(found).toMatchObject(path === undefined ? { found: false } : { found: true, path });
});

test.each([
  [
    { kind: 'conflict', details: { reason: 'not-pushed-yet' } },
    { pending: true, retryable: true },
  ],
  [{ kind: 'not_found' }, { pending: true, retryable: true }],
  [
    { kind: 'server', status: 502 },
    { error: 'ce fichier est momentanément illisible — réessayez' },
  ],
  [
    { kind: 'gone', message: '' },
    { error: 'gone', retryable: false },
  ],
] as const)('tells of %j whether a later try may help', (failure, told) => {
  expect(threadFileFailure({ message: 'No.', ...failure })).toMatchObject(told);
});
