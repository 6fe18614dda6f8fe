import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { documentOf } from '@dovrane/engines/document/samples/documentOf.ts';
import { paragraph, run } from '@dovrane/engines/document/samples/writeIn.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { beforeAll, expect, it, vi } from 'vitest';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { PanelEditing } from './panelEditing.svelte.ts';

beforeAll(startTogether);

const bytesOf = (text: string) => new TextEncoder().encode(text);

function open(status = 200) {
  const writes: string[] = [];
  const editing = new PanelEditing({
    assets: () => ({
      readAsset: async () => bytesOf('theirs'),
      async writeAsset(_path, bytes) {
        writes.push(new TextDecoder().decode(bytes));
        return { status, etag: 'new', changed: true, reason: null };
      },
    }),
    file: () => 'letter.docx',
    toDocx: () => bytesOf('mine'),
    countUnreadable: () => 0,
    edit: () => {},
  });
  editing.mode = 'edit';
  return { editing, writes };
}

it('asks before unsaved changes are left, and goes on after the choice', async () => {
  const { editing, writes } = open();
  await editing.offer(bytesOf('old'));
  editing.changed();
  const go = vi.fn();
  editing.leave(go);
  expect([go.mock.calls.length, editing.mode]).toEqual([0, 'edit']);
  await editing.choose('save');
  expect([writes, go.mock.calls.length, editing.mode, editing.leaving]).toEqual([
    ['mine'],
    1,
    'read',
    null,
  ]);
  // One's own save is no news.
  await editing.offer(bytesOf('mine'));
  expect(editing.bytes).toEqual(bytesOf('old'));
  await editing.offer(bytesOf('theirs'));
  expect(editing.bytes).toEqual(bytesOf('theirs'));
});

it('keeps what could not be saved, until somebody discards it', async () => {
  for (const [status, said] of [
    [409, 'conflict'],
    [500, 'failed'],
  ] as const) {
    const { editing } = open(status);
    const old = bytesOf('old');
    await editing.offer(old);
    editing.changed();
    editing.leave();
    const saving = editing.choose('save');
    await editing.offer(bytesOf('theirs'));
    await saving;
    expect(editing.bytes).toBe(old);
    expect([editing.status, editing.dirty, editing.mode]).toEqual([said, true, 'edit']);
    await editing.offer(bytesOf('theirs'));
    await editing.choose('discard');
    expect([editing.bytes, editing.dirty, editing.mode]).toEqual([old, false, 'read']);
    expect(editing.bytes).not.toBe(old);
  }
});

it('joins what others have saved since with what is saved here', async () => {
  const letter = (...lines: string[]) =>
    new Uint8Array(documentOf(lines.map((line) => paragraph(run(line))).join('')));
  const theirs = letter('One', 'Two, theirs');
  const etag = await sha256Hex(theirs);
  let stored = theirs;
  const editing = new PanelEditing({
    assets: () => ({
      readAsset: async () => theirs,
      async writeAsset(_path, bytes, known) {
        if (known !== etag) return { status: 412, etag, changed: false, reason: 'etag_mismatch' };
        stored = new Uint8Array(bytes);
        return { status: 200, etag: 'new', changed: true, reason: null };
      },
    }),
    file: () => 'letter.docx',
    toDocx: () => letter('One, mine', 'Two'),
    countUnreadable: () => 0,
    edit: () => {},
  });
  await editing.offer(letter('One', 'Two'));
  editing.changed();
  expect(await editing.save()).toBe(true);
  const joined = CrdtEditor.fromDocx(stored);
  expect([joined.paragraphText(0), joined.paragraphText(1)]).toEqual(['One, mine', 'Two, theirs']);
  expect([editing.bytes, editing.dirty, editing.status]).toEqual([stored, false, 'saved']);
});

it('goes on from a save whose answer was lost, also when others have', async () => {
  const letter = (...lines: string[]) =>
    new Uint8Array(documentOf(lines.map((line) => paragraph(run(line))).join('')));
  const textIn = (bytes: Uint8Array) => {
    const document = CrdtEditor.fromDocx(bytes);
    return [document.paragraphText(0), document.paragraphText(1)];
  };
  let own = letter('One', 'Two');
  let stored = own;
  const past: string[] = [await sha256Hex(stored)];
  let isHeard = false;
  const store = async (bytes: Uint8Array) => {
    stored = new Uint8Array(bytes);
    past.unshift(await sha256Hex(stored));
  };
  const editing = new PanelEditing({
    assets: () => ({
      readAsset: async () => stored,
      async writeAsset(_path, bytes, known, _leaving, options) {
        const named = [known, ...(options?.orOver ?? [])];
        const [etag = ''] = past;
        if (!named.includes(etag)) {
          const since = past.find((one) => named.includes(one));
          const refused = { status: 412, etag, changed: false, reason: 'etag_mismatch' };
          return { ...refused, ...(since !== undefined && { since }) };
        }
        await store(bytes);
        if (!isHeard) throw new TypeError('Failed to fetch');
        return { status: 200, etag: past[0] ?? '', changed: true, reason: null };
      },
    }),
    file: () => 'letter.docx',
    toDocx: () => own,
    countUnreadable: () => 0,
    edit: () => {},
  });
  const save = async (text: string) => {
    own = letter(text, 'Two');
    editing.changed();
    return editing.save();
  };
  await editing.offer(own);
  expect([await save('One, mine'), editing.status]).toEqual([false, 'failed']);
  expect(await save('One, mine, more')).toBe(false);
  isHeard = true;
  expect(await save('One, mine, more, again')).toBe(true);

  isHeard = false;
  expect(await save('One, unheard')).toBe(false);
  await store(letter('One, unheard', 'Two, theirs'));
  isHeard = true;
  expect(await save('One, unheard, more')).toBe(true);
  expect(textIn(stored)).toEqual(['One, unheard, more', 'Two, theirs']);
});
