import { expect, it } from 'vitest';
import { feedKeyOf } from '../rules/feedKey.ts';
import type { FeedRow } from '../rules/feedRow.ts';
import { streamRow } from '../rules/writtenRow.ts';
import { dropAnsweredStreams } from './answeredStreams.ts';
import { holdChipsInAnswers } from './heldChips.ts';
import { mergeLiveRows } from './mergeLiveRows.ts';
import { shownTextOf } from './safeStreamCut.ts';
import { settleRowAtRunEnd } from './settleRow.ts';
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

  const rows = [...live.values(), ...stored.values()];
  dropAnsweredStreams(rows);
  expect(rows.map(feedKeyOf)).toEqual(['stream:step#0', 'msg:answer']);
});

it('forgets a live row whose stored one is gone', () => {
  const live = mapOf(prose('Taken back', 0));
  expect(mergeLiveRows(new Map(), live, new Set(live.keys())).size).toBe(0);
});

it('settles what a run leaves open', () => {
  const base = { id: 'a', timestamp: 0 };
  const page = { ...base, kind: 'pageop', verbState: 'running', status: 'action' } as const;
  const said = { key: 'goto', object: null, quoted: false, meta: null };
  expect(settleRowAtRunEnd({ ...page, said })).toMatchObject({ status: 'error' });
  const shell = { ...base, kind: 'shellop', action: 'exec', session: 'default' } as const;
  expect(settleRowAtRunEnd({ ...shell, status: 'action', live: true })).toMatchObject({
    status: 'trace',
    live: false,
  });
  const done = { ...shell, status: 'result' } as const;
  expect(settleRowAtRunEnd(done)).toBe(done);
});

it('holds the links of a run in its last answer, unless they came after it', () => {
  const chip = (id: string, timestamp: number) =>
    ({
      kind: 'chip',
      id,
      timestamp,
      runId: 'run',
      chip: { kind: 'pdf', title: id, href: `/artifact/${id}` },
    }) as const;
  const answers = [{ ...answer(''), variant: 'result' } as const];
  const { byAnswer, held } = holdChipsInAnswers([chip('a', 9), chip('b', 10)], answers);
  expect([...held]).toEqual(['a']);
  expect(byAnswer.get('answer')).toHaveLength(1);

  const written = { ...prose('', 1), timestamp: 9 };
  const under = (rows: Parameters<typeof holdChipsInAnswers>[1]) => [
    ...holdChipsInAnswers([chip('a', 9)], rows).byAnswer.keys(),
  ];
  expect(under([written])).toEqual([written.id]);
  expect(under([written, ...answers])).toEqual(['answer']);
  expect(under([...answers, { ...written, timestamp: 99 }])).toEqual(['answer']);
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
  const moved = shareStructure(before, make('old').toReversed());
  expect(moved).toEqual(before.toReversed());
  expect(moved[0]).toBe(before[1]);
});

it.each([
  ['No markup at all.', 'No markup at all.'],
  ['Look <!', 'Look '],
  ['Look <!-- a -->here', 'Look <!-- a -->here'],
  ['<!-- a --> then <!-- b', '<!-- a --> then '],
  ['See [the source](https://example.or', 'See '],
  ['See [the source](https://example.org) now', 'See [the source](https://example.org) now'],
  ['- [ ] to do', '- [ ] to do'],
  ['```js\nconst a = [1, 2', '```js\nconst a = [1, 2'],
  ['So <aside-note>for the runtime', 'So '],
  ['So <aside-note>for the runtime</aside-note>it is', 'So it is'],
])('shows of "%s" what is complete', (text, shown) => {
  expect(shownTextOf({ text, streaming: true })).toBe(shown);
});

it.each([
  ['A **bold wo', 'A **bold wo**'],
  ['A **', 'A'],
  ['中文**粗', '中文**粗**'],
  ['- one\n- **two** and `a **b', '- one\n- **two** and `a **b`'],
  ['**Look** at `C:\\`', '**Look** at `C:\\`'],
  ['Two ** three, 2**3 and \\**', 'Two ** three, 2**3 and \\**'],
  ['```py\n**kwargs', '```py\n**kwargs'],
])('ends what "%s" leaves open', (text, shown) => {
  expect(shownTextOf({ text, streaming: false })).toBe(shown);
});
