import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { documentSaving } from './documentSaving.ts';
import { openDocumentSession } from './openDocumentSession.ts';

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const bytesOf = (text: string) => new TextEncoder().encode(text);

/** A letter that two people have open; what is typed here is `text`. */
async function openLetter() {
  const file = { text: 'old', etag: await sha256Hex(bytesOf('old')), writes: [] as string[] };
  const store = async (text: string) =>
    void Object.assign(file, { text, etag: await sha256Hex(bytesOf(text)) });
  const transport = {
    mediaUrl: () => '/letter',
    readAsset: async () => bytesOf(file.text),
    async writeAsset(_path: string, bytes: Uint8Array, etag?: string | null) {
      if (etag !== file.etag)
        return { status: 412, etag: file.etag, changed: false, reason: 'etag_mismatch' };
      await store(new TextDecoder().decode(bytes));
      file.writes.push(file.text);
      return { status: 200, etag: file.etag, changed: true, reason: null };
    },
  };
  vi.stubGlobal('fetch', async () => new Response('', { headers: { ETag: `"${file.etag}"` } }));
  const files = [{ relPath: 'NOTES.MD' }, { relPath: 'Letter.DOCX' }];
  const session = await openDocumentSession({ canWrite: false, transport }, files);
  const editor = { text: 'old' };
  const saving = documentSaving({
    session,
    transport,
    canWrite: () => true,
    getBytes: async () => bytesOf(editor.text),
    getLastBytes: () => bytesOf(editor.text),
  });
  const type = (text: string) => {
    editor.text = text;
    saving.changed();
  };
  return { session, saving, file, store, type };
}

/** Files get their digests in real time, and on a busy computer one may overtake another. */
async function pass(ms: number) {
  for (let passed = 0; passed < ms; passed += 500) {
    await vi.advanceTimersByTimeAsync(500);
    for (let wait = 0; wait < 10; wait++) await sha256Hex(new Uint8Array());
  }
}

it('saves by itself, and on leaving what is left', async () => {
  const { session, saving, file, type } = await openLetter();
  expect([session.file, session.etag]).toEqual(['Letter.DOCX', file.etag]);
  type('one');
  type('one two');
  await pass(4000);
  expect([file.writes, saving.status]).toEqual([['one two'], 'saved']);
  type('one two three');
  saving.close();
  await pass(4000);
  expect(file.text).toBe('one two three');
});

it('asks whose text counts when others have written, and loses neither', async () => {
  const { session, saving, file, store, type } = await openLetter();
  type('mine');
  await store('theirs');
  // Their news must not take away what waits here.
  await saving.follow();
  await pass(4000);
  expect([saving.conflict, file.text]).toEqual([{ etag: file.etag }, 'theirs']);
  type('mine, longer');
  await pass(4000);
  expect(file.text).toBe('theirs');
  await saving.keepMine();
  expect([saving.conflict, file.text, saving.status]).toEqual([null, 'mine, longer', 'saved']);

  type('mine again');
  await store('theirs again');
  await pass(4000);
  await saving.openNewer();
  expect([session.bytes, saving.conflict]).toEqual([bytesOf('theirs again'), null]);
  await pass(4000);
  expect(file.text).toBe('theirs again');
});

it('shows what others have written where nothing waits, and decides an open conflict on leaving', async () => {
  const { session, saving, file, store, type } = await openLetter();
  await store('theirs');
  await saving.follow();
  expect(session.bytes).toEqual(bytesOf('theirs'));
  saving.isOpening = false;
  type('mine');
  await store('theirs again');
  await pass(4000);
  saving.close();
  await pass(4000);
  expect(file.text).toBe('mine');
});
