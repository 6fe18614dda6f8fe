import { expect, test } from 'vitest';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import {
  itemAttachments,
  mailMoves,
  synthesisCounts,
  synthesisSpan,
  synthesisTitle,
} from './activityItemReaders.ts';
import { mailGestures } from './mailGestures.ts';

const t = ((key: string, params: object) =>
  `${key} ${Object.values(params).join(' ')}`) as Translate;
const synthesis = (payload: Record<string, unknown>) => ({ kind: 'synthesis', payload });
const moved = (payload: Record<string, unknown>) => ({ kind: 'mail_moved', payload });

test.each([
  ['2020-01-31T22:30:00Z', '2020-01-31T22:59:59Z', 'activity.synthesisTitleDay 3 31 Jan 2020'],
  [
    '2020-01-31T22:59:59Z',
    '2020-01-31T23:00:00Z',
    'activity.synthesisTitleSpan 3 31 Jan 2020 1 Feb 2020',
  ],
  ['2020-01-31T22:30:00Z', 'soon', 'activity.synthesisTitle 3'],
  [undefined, 1_770_000_000_000, 'activity.synthesisTitle 3'],
])('what was summed up from %s to %s is named after the days there', (from, to, title) => {
  const item = synthesis({ entries: 3, from, to });
  expect(synthesisTitle(item, t, 'en', 'Europe/Zurich')).toBe(title);
});

test('a summary says what it was made of, if anything', () => {
  expect(synthesisCounts(synthesis({ concerns: '2' }))).toBeNull();
  const counts = { concerns: 0, episodes: 0, messages: 7 };
  expect(synthesisCounts(synthesis({ concerns: -1, messages: 7 }))).toEqual(counts);
  expect(synthesisSpan(synthesis({}))).toEqual({ n: 0, from: null, to: null });
  expect([synthesisSpan(moved({})), synthesisCounts(moved({ messages: 7 }))]).toEqual([null, null]);
});

test('moves are read as far as they can be', () => {
  const none = { subject: null, from: '', to: '', sender: null, messageId: null };
  const told = { subject: '', from: 'INBOX', to: 3, sender: 'a@b.ch' };
  expect(mailMoves(moved({ moves: [told, null, 'x'] }))).toEqual({
    count: 3,
    moves: [{ ...none, from: 'INBOX', sender: 'a@b.ch' }, none, none],
  });
  expect(mailMoves(moved({ moves: {}, count: 5 }))).toEqual({ count: 5, moves: [] });
  expect(mailMoves({ kind: 'mail', payload: { moves: [told] } })).toBeNull();
  expect(itemAttachments({ payload: { attachments: [{ name: 'a' }] } })).toEqual([]);
});

test('only their owner puts mails back, and only once', () => {
  const person = { id: 'a', name: 'Ada', self: true, former: false };
  const item = { ...moved({ moves: [] }), owner: person };
  const all = ['undo', 'exception', 'fly'];
  expect(mailGestures(item, all)).toEqual(['undo', 'exception']);
  expect(mailGestures(item, ['exception'])).toEqual(['exception']);
  expect(mailGestures({ ...item, payload: { undoneAt: '2026' } }, all)).toEqual(['exception']);
  expect(mailGestures({ ...item, owner: { ...person, self: false } }, all)).toEqual([]);
  expect(mailGestures({ ...item, kind: 'mail' }, all)).toEqual([]);
});
