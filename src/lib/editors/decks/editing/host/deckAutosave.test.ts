import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import type { AssetWriteOptions } from '#lib/collab/assetStore.ts';
import { createDeckAutosave } from './deckAutosave.ts';

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }));
afterEach(() => void vi.useRealTimers());

const bytesOf = (text: string) => new TextEncoder().encode(text);
const digestOf = (text: string) => sha256Hex(bytesOf(text));

type Options = NonNullable<Parameters<typeof createDeckAutosave>[2]>;
type Room = Pick<Options, 'roomEpoch' | 'lastPieceAt' | 'onRoomMoved' | 'takeStored'> & {
  isAnother?: boolean;
};

/** A deck that somebody changes, and the file that it is written into. */
function openDeck({ isAnother = false, ...room }: Room = {}) {
  const file: { text?: string; etag?: string; roomEpoch?: number } = {};
  const writes: [text: string, options: AssetWriteOptions | undefined][] = [];
  let isBroken = false;
  const transport = {
    async writeAsset(
      _path: string,
      bytes: Uint8Array,
      etag?: string | null,
      _leaving?: boolean,
      options?: AssetWriteOptions,
    ) {
      if (options?.roomEpoch && options.roomEpoch < (file.roomEpoch ?? 1)) {
        return { status: 412, etag: null, changed: false, reason: 'room_moved' };
      }
      if ((etag ?? undefined) !== file.etag) {
        return { status: 412, etag: file.etag ?? null, changed: false, reason: 'etag_mismatch' };
      }
      file.text = new TextDecoder().decode(bytes);
      file.etag = await digestOf(file.text);
      writes.push([file.text, options]);
      if (isBroken) throw new Error('the answer was lost');
      return { status: 200, etag: file.etag, changed: true, reason: null };
    },
  };
  const deck = { text: '', runs: '[]' };
  const conflicts = vi.fn();
  const open = { toDvo: () => bytesOf(deck.text), openRunsJson: () => deck.runs };
  const autosave = createDeckAutosave(transport, () => open, {
    ...room,
    isAnother: () => isAnother,
    onConflict: conflicts,
  });
  return {
    deck,
    file,
    writes,
    autosave,
    conflicts,
    breakDown: (is: boolean) => (isBroken = is),
    async save(text: string) {
      deck.text = text;
      autosave.schedule();
      await autosave.flush();
    },
  };
}

it('writes a deck as it changes, and never an empty one', async () => {
  const { save, writes } = openDeck();
  await save('');
  await save('one');
  await save('one two');
  expect(writes).toEqual([
    ['one', { createOnly: true }],
    ['one two', { createOnly: false }],
  ]);
});

it('asks the service to keep what another deck takes the place of', async () => {
  const { save, writes } = openDeck({ isAnother: true });
  await save('new');
  expect(writes).toEqual([['new', { createOnly: true, keepsBefore: true }]]);
});

it('stops and tells when others have written, but not when that was its own save', async () => {
  const { save, file, conflicts, breakDown, autosave } = openDeck();
  await save('one');
  breakDown(true);
  await save('two');
  breakDown(false);
  await save('three');
  expect([file.text, conflicts.mock.calls]).toEqual(['three', []]);

  Object.assign(file, { text: 'theirs', etag: await digestOf('theirs') });
  await save('four');
  await save('five');
  expect([file.text, conflicts.mock.calls.length]).toEqual(['theirs', 1]);
  autosave.rebase(file.etag ?? null);
  await autosave.flush();
  expect(file.text).toBe('five');
});

it('writes over what others in the room have stored, until that begins anew', async () => {
  const onRoomMoved = vi.fn();
  const { save, file, writes, conflicts } = openDeck({ roomEpoch: 1, onRoomMoved });
  await save('mine');
  Object.assign(file, { text: 'theirs', etag: await digestOf('theirs') });
  await save('both');
  await vi.waitFor(() =>
    expect(writes.at(-1)).toEqual(['both', { createOnly: false, roomEpoch: 1 }]),
  );
  file.roomEpoch = 2;
  await save('too late');
  await save('again');
  expect([file.text, onRoomMoved.mock.calls.length, conflicts.mock.calls]).toEqual(['both', 1, []]);
});

it('waits while an agent writes, but not when the page is left', async () => {
  const { save, file, deck, autosave } = openDeck({ lastPieceAt: () => Date.now() - 3000 });
  deck.runs = JSON.stringify([{ t: Date.now() - 5000 }]);
  await save('half');
  expect(file.text).toBeUndefined();
  await vi.advanceTimersByTimeAsync(6000);
  expect(file.text).toBe('half');
  deck.runs = JSON.stringify([{ t: Date.now() }]);
  await save('nearly');
  await autosave.dispose();
  expect(file.text).toBe('nearly');
});

it('joins without a room what others have stored of the same deck', async () => {
  const { save, file, deck, conflicts } = openDeck({
    takeStored: async (since) => {
      expect(new TextDecoder().decode(since)).toBe('mine');
      return (deck.text += ' and theirs') !== '';
    },
  });
  await save('mine');
  Object.assign(file, { text: 'theirs', etag: await digestOf('theirs') });
  await save('mine');
  expect([file.text, conflicts.mock.calls]).toEqual(['mine and theirs', []]);
});
