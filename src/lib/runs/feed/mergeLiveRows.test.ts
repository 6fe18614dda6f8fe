/*
 * Checks how live rows give way to stored ones, how streams that an answer repeats are dropped,
 * and how unchanged parts of a list keep their identity. The helpers build small rows, and `mapOf`
 * puts them under their feed keys in the order given, so the expected key lists also check the
 * order of the result.
 */
import { expect, it } from 'vitest';
import { dropAnsweredStreams } from '../kinds/assistant/answeredStreams.ts';
import { feedKeyOf } from '../askRow.ts';
import type { FeedRow } from '../feedRow.ts';
import { streamRow } from '../kinds/stream/streamKind.ts';
import { mergeLiveRows } from './mergeLiveRows.ts';
import { shareStructure } from './shareStructure.ts';

const user = (id: string, content: string): FeedRow => ({
  kind: 'user',
  id,
  timestamp: 0,
  content,
});
const answer = (content: string, ...stepIds: string[]) =>
  ({ kind: 'assistant', id: 'answer', timestamp: 9, runId: 'run', content, stepIds }) as const;
const prose = (text: string, segment: number, streaming = false) =>
  streamRow({
    stepId: 'step',
    segment,
    fallbackId: 'step',
    timestamp: segment,
    runId: 'run',
    text,
    streaming,
    durable: false,
  });
const mapOf = (...rows: FeedRow[]) => new Map(rows.map((row) => [feedKeyOf(row), row]));

it('lets each stored message take the place of one that was shown before it', () => {
  // All three texts differ only in spacing and count as equal. The one stored message absorbs one
  // live row, `client:1`, and `client:2` stays.
  const live = mapOf(user('client:1', 'Go  on'), user('client:2', 'Go on'));
  const merged = mergeLiveRows(mapOf(user('stored', 'Go on ')), live, new Set());
  expect([...merged.keys()]).toEqual(['msg:stored', 'msg:client:2']);
});

it('drops what an answer says again, and keeps the prose before it', () => {
  const stored = mapOf(answer('The end.', 'step'));
  const live = mapOf(prose('First I look.', 0), prose('The end', 1));
  expect([...mergeLiveRows(stored, live, new Set()).keys()]).toEqual([
    'msg:answer',
    'stream:step#0',
  ]);

  // Here the live rows come first, and the list itself is changed in place, so the answer ends up
  // last.
  const rows = [...live.values(), ...stored.values()];
  dropAnsweredStreams(rows);
  expect(rows.map(feedKeyOf)).toEqual(['stream:step#0', 'msg:answer']);
});

it('forgets a live row whose stored one is gone', () => {
  // The key is in `forgotten` and no stored row has it, so the live row is skipped.
  const live = mapOf(prose('Taken back', 0));
  expect(mergeLiveRows(new Map(), live, new Set(live.keys())).size).toBe(0);
});

it('keeps every part of a list that stays the same', () => {
  const make = (text: string) => [
    { key: 'a', nested: { list: [1, 2] } },
    { key: 'b', text },
  ];
  const before = make('old');
  expect(shareStructure(before, make('old'))).toBe(before);
  const after = shareStructure(before, make('new'));
  expect(after[0]).toBe(before[0]);
  expect(after[1]).toEqual({ key: 'b', text: 'new' });
  // Each `make` builds new objects, so identity can only come from `before`: `b` now stands first
  // and is found by its key, not its place.
  const moved = shareStructure(before, make('old').toReversed());
  expect(moved).toEqual(before.toReversed());
  expect(moved[0]).toBe(before[1]);
});
