import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { forgetUnsavedWork, hasUnsavedWork, rewriteMissed } from '../device/unsavedWork.ts';
import type { AssetWriteOutcome } from './assetWrite.ts';
import { createPendingWriter, type PendingWriterOptions } from './pendingWriter.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  forgetUnsavedWork();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const ok = (etag: string): AssetWriteOutcome => ({ kind: 'ok', etag, changed: true });
const failed = (status: number): AssetWriteOutcome => ({ kind: 'error', status });

/** An editor with a text, and a service that gives the listed answers, then accepts everything. */
function editor(answers: AssetWriteOutcome[] = [], more: Partial<PendingWriterOptions> = {}) {
  const sent: string[] = [];
  const statuses: string[] = [];
  const held = { text: '' };
  const writer = createPendingWriter({
    getBytes: async () => new TextEncoder().encode(held.text),
    put: async (bytes, etag) => {
      sent.push(`${new TextDecoder().decode(bytes)} over ${etag}`);
      return answers.shift() ?? ok(`e${sent.length}`);
    },
    initialEtag: 'e0',
    onStatus: (status) => statuses.push(status),
    ...more,
  });
  const type = (text: string) => {
    held.text = text;
    writer.schedule();
  };
  return { writer, sent, statuses, type };
}

it('waits for a pause, and then writes over what it wrote last', async () => {
  const { type, sent, statuses } = editor();
  type('a');
  await vi.advanceTimersByTimeAsync(2000);
  type('ab');
  await vi.advanceTimersByTimeAsync(2999);
  expect(sent).toEqual([]);
  expect(hasUnsavedWork()).toBe(true);
  await vi.advanceTimersByTimeAsync(1);
  expect(hasUnsavedWork()).toBe(false);
  type('abc');
  await vi.advanceTimersByTimeAsync(3000);
  expect(sent).toEqual(['ab over e0', 'abc over e1']);
  expect(statuses).toEqual(['unsaved', 'saving', 'saved', 'unsaved', 'saving', 'saved']);
});

it('saves somebody who never pauses', async () => {
  const { type, sent } = editor();
  for (let second = 0; second < 20; second += 1) {
    type(`${second}`);
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(sent).toHaveLength(1);
});

it('tries again later and later, for as long as it takes', async () => {
  const { type, sent, statuses } = editor(Array.from({ length: 9 }, () => failed(503)));
  type('a');
  const waits = [3, 2, 5, 10, 20, 40, 60, 60, 60, 60];
  for (const [index, seconds] of waits.entries()) {
    await vi.advanceTimersByTimeAsync(seconds * 1000 - 1);
    expect(sent).toHaveLength(index);
    await vi.advanceTimersByTimeAsync(1);
  }
  expect(sent).toHaveLength(10);
  expect(new Set(statuses)).toEqual(new Set(['unsaved', 'saving', 'retrying', 'error', 'saved']));
});

it.each([
  ['a lost network', 0],
  ['a service behind a proxy', 502],
  ['an ended session', 401],
])('writes at once when %s is back', async (_, status) => {
  const { type, sent } = editor([failed(status)]);
  type('a');
  await vi.advanceTimersByTimeAsync(3000);
  rewriteMissed();
  await vi.advanceTimersByTimeAsync(0);
  expect(sent).toHaveLength(2);
  expect(hasUnsavedWork()).toBe(false);
});

it('gives up what will never be accepted, until it is something else', async () => {
  const { type, sent, statuses } = editor([failed(413)]);
  type('too long');
  await vi.advanceTimersByTimeAsync(600_000);
  expect(sent).toHaveLength(1);
  expect([statuses.at(-1), hasUnsavedWork()]).toEqual(['refused', true]);
  type('short');
  await vi.advanceTimersByTimeAsync(3000);
  expect([statuses.at(-1), hasUnsavedWork()]).toEqual(['saved', false]);
});

it('says at once that a file cannot be made, and stores the next one that can', async () => {
  let isBroken = true;
  const { type, sent, statuses } = editor([], {
    getBytes: async () => {
      if (isBroken) throw new Error('no such sheet');
      return new Uint8Array();
    },
  });
  type('a');
  await vi.advanceTimersByTimeAsync(3000);
  expect([statuses.at(-1), hasUnsavedWork(), sent]).toEqual(['refused', true, []]);
  isBroken = false;
  type('b');
  await vi.advanceTimersByTimeAsync(3000);
  expect([statuses.at(-1), hasUnsavedWork(), sent.length]).toEqual(['saved', false, 1]);
});

it('writes over nobody else’s words, unless it is told to', async () => {
  const conflict: AssetWriteOutcome = { kind: 'conflict', etag: 'theirs' };
  const onConflict = vi.fn();
  const careful = editor([conflict], { onConflict });
  careful.type('mine');
  await vi.advanceTimersByTimeAsync(3000);
  careful.type('mine too');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(onConflict).toHaveBeenCalledExactlyOnceWith(conflict);
  expect(careful.sent).toEqual(['mine over e0']);
  careful.writer.rebase('theirs');
  await vi.advanceTimersByTimeAsync(3000);
  expect(careful.sent.at(-1)).toBe('mine too over theirs');

  const bold = editor([conflict], { conflict: () => 'rewrite' });
  bold.type('mine');
  await vi.advanceTimersByTimeAsync(3001);
  expect(bold.sent).toEqual(['mine over e0', 'mine over theirs']);
});

it('takes any write whose answer was lost for its own', async () => {
  const onConflict = vi.fn();
  const answers = [failed(0), failed(0), { kind: 'conflict', etag: '#a' } as const];
  const hashBytes = async (bytes: Uint8Array) => `#${new TextDecoder().decode(bytes)}`;
  const { type, sent } = editor(answers, { hashBytes, onConflict });
  type('a');
  await vi.advanceTimersByTimeAsync(3000);
  type('ab');
  await vi.advanceTimersByTimeAsync(2000);
  type('abc');
  await vi.advanceTimersByTimeAsync(5000);
  expect(sent).toEqual(['a over e0', 'ab over e0', 'abc over e0', 'abc over #a']);
  expect(onConflict).not.toHaveBeenCalled();
});

it('an editor that closes, or opens something else, leaves nothing behind', async () => {
  const { writer, type, sent } = editor([failed(503)]);
  type('last words');
  await writer.dispose();
  expect(hasUnsavedWork()).toBe(true);
  await vi.advanceTimersByTimeAsync(2000);
  expect(sent).toEqual(['last words over e0', 'last words over e0']);
  expect(hasUnsavedWork()).toBe(false);

  const other = editor();
  other.type('of the first');
  other.writer.reset();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(other.sent).toEqual([]);
});
