import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { documentOf } from '@dovrane/engines/document/samples/documentOf.ts';
import { paragraph, run } from '@dovrane/engines/document/samples/writeIn.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { documentSaving } from './documentSaving.ts';
import { openDocumentSession } from './openDocumentSession.ts';

beforeAll(startTogether);
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** Each line is a paragraph. */
const bytesOf = (text: string) =>
  new Uint8Array(
    documentOf(
      text
        .split('\n')
        .map((line) => paragraph(run(line)))
        .join(''),
    ),
  );
function textOf(bytes: Uint8Array | null): string {
  const letter = bytes && CrdtEditor.fromDocx(bytes);
  const lines = Array.from({ length: letter?.blockCount() ?? 0 }, (_, at) =>
    letter?.paragraphText(at),
  );
  return lines.join('\n');
}

/** A letter that two people have open; what is typed here is `text`. */
async function openLetter(first = 'old') {
  const file = { text: '', bytes: bytesOf(first), etag: '', writes: [] as string[], aside: '' };
  const past: string[] = [];
  /** "unheard": it does what it is asked, and the answer is lost. */
  const service = { state: 'up' as 'up' | 'down' | 'unheard', reads: true };
  const put = async (bytes: Uint8Array) => {
    Object.assign(file, { text: textOf(bytes), bytes, etag: await sha256Hex(bytes.slice()) });
    past.unshift(file.etag);
  };
  await put(file.bytes);
  const transport = {
    mediaUrl: () => '/letter',
    async readAsset() {
      if (!service.reads) throw new TypeError('Failed to fetch');
      return file.bytes;
    },
    async writeAsset(
      _path: string,
      bytes: Uint8Array,
      etag?: string | null,
      _leaving?: boolean,
      options?: { isAside?: boolean; orOver?: readonly string[] },
    ) {
      if (service.state === 'down') throw new TypeError('Failed to fetch');
      const named = [etag, ...(options?.orOver ?? [])];
      if (!named.includes(file.etag)) {
        const since = past.find((one) => named.includes(one));
        const refused = { status: 412, etag: file.etag, changed: false, reason: 'etag_mismatch' };
        return { ...refused, ...(since !== undefined && { since }) };
      }
      if (options?.isAside) file.aside = textOf(bytes);
      else await put(bytes);
      if (!options?.isAside) file.writes.push(file.text);
      if (service.state === 'unheard') throw new TypeError('Failed to fetch');
      return { status: 200, etag: file.etag, changed: true, reason: null };
    },
  };
  vi.stubGlobal('fetch', async () => new Response('', { headers: { ETag: `"${file.etag}"` } }));
  const files = [{ relPath: 'NOTES.MD' }, { relPath: 'Letter.DOCX' }];
  const session = await openDocumentSession({ canWrite: false, transport }, files);
  const editor = { text: first, isBusy: false };
  const { saving } = documentSaving({
    session,
    artifactId: 'letter',
    transport,
    canWrite: () => true,
    isBusy: () => editor.isBusy,
    getBytes: async () => bytesOf(editor.text),
    getLastBytes: () => bytesOf(editor.text),
  });
  const type = (text: string) => {
    editor.text = text;
    saving.changed();
  };
  /** The editor has opened what it was given. */
  const show = () => {
    editor.text = textOf(session.bytes);
    saving.opened();
  };
  const store = (text: string) => put(bytesOf(text));
  return { session, saving, file, service, store, type, show, editor };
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

it('joins what others have stored with what waits here, whoever hears of it first', async () => {
  const { session, saving, file, store, type, show, editor } = await openLetter('one\ntwo\nthree');
  type('one, mine\ntwo\nthree');
  await store('one\ntwo\nthree, theirs');
  await saving.follow();
  expect([textOf(session.bytes), saving.isOpening]).toEqual([
    'one, mine\ntwo\nthree, theirs',
    true,
  ]);
  show();
  await vi.waitFor(() => expect(file.text).toBe('one, mine\ntwo\nthree, theirs'));

  // No news has come, and somebody writes in a header.
  editor.isBusy = true;
  await store('one, mine\nTWO\nthree, theirs');
  type('one, mine, more\ntwo\nthree, theirs');
  await pass(4000);
  expect([file.text, saving.isOpening]).toEqual(['one, mine\nTWO\nthree, theirs', false]);
  editor.isBusy = false;
  saving.catchUp();
  await vi.waitFor(() => expect(saving.isOpening).toBe(true));
  await vi.waitFor(() => expect(textOf(session.bytes)).toContain('more'));
  show();
  await vi.waitFor(() => expect(file.text).toBe('one, mine, more\nTWO\nthree, theirs'));
  expect(saving.conflict).toBeNull();
});

it('joins also what somebody leaves behind', async () => {
  const { saving, file, store, type } = await openLetter('one\ntwo');
  type('one, mine\ntwo');
  await store('one\ntwo, theirs');
  saving.close();
  await vi.waitFor(() => expect(file.text).toBe('one, mine\ntwo, theirs'));
});

it('asks whose text counts where both have written in one place, and loses neither', async () => {
  const { session, saving, file, store, type } = await openLetter();
  type('mine');
  await store('theirs');
  // Their news must not take away what waits here.
  await saving.follow();
  await vi.waitFor(() => expect(saving.conflict).toEqual({ etag: file.etag }));
  expect(file.text).toBe('theirs');
  type('mine, longer');
  await pass(4000);
  expect(file.text).toBe('theirs');
  await saving.keepMine();
  expect([saving.conflict, file.text, saving.status]).toEqual([null, 'mine, longer', 'saved']);

  type('mine again');
  await store('theirs again');
  await vi.waitFor(() => expect(saving.conflict).not.toBeNull());
  await saving.openNewer();
  expect([textOf(session.bytes), saving.conflict]).toEqual(['theirs again', null]);
  await pass(4000);
  expect([file.text, file.aside]).toEqual(['theirs again', 'mine again']);
});

it('reads again what it could not read after a refused save', async () => {
  const { saving, file, service, store, type, show } = await openLetter('one\ntwo');
  service.reads = false;
  await store('one\ntwo, theirs');
  type('one, mine\ntwo');
  await pass(10_000);
  expect([saving.conflict, file.text]).toEqual([null, 'one\ntwo, theirs']);
  service.reads = true;
  await pass(4000);
  show();
  await vi.waitFor(() => expect(file.text).toBe('one, mine\ntwo, theirs'));
});

it.each(['the next save', 'news of them'])(
  'joins what others have written over a save whose answer was lost, told by %s',
  async (teller) => {
    const { session, saving, file, service, store, type, show } = await openLetter('one\ntwo');
    service.state = 'unheard';
    type('one, mine\ntwo');
    await pass(3500);
    expect(file.text).toBe('one, mine\ntwo');
    service.state = 'down';
    type('one, mine, more\ntwo');
    await pass(3000);
    await store('one, mine\ntwo, theirs');
    service.state = 'up';
    if (teller === 'news of them') await saving.follow();
    else await pass(10_000);
    await vi.waitFor(() => expect(textOf(session.bytes)).toBe('one, mine, more\ntwo, theirs'));
    show();
    await vi.waitFor(() => expect(file.text).toBe('one, mine, more\ntwo, theirs'));
    expect(saving.conflict).toBeNull();
  },
);

it('shows what others have written where nothing waits, and decides an open conflict on leaving', async () => {
  const { session, saving, file, store, type, show } = await openLetter();
  await store('theirs');
  await saving.follow();
  expect(textOf(session.bytes)).toBe('theirs');
  show();
  type('mine');
  await store('yours');
  await vi.waitFor(() => expect(saving.conflict).not.toBeNull());
  saving.close();
  await vi.waitFor(() => expect(file.text).toBe('mine'));
});
