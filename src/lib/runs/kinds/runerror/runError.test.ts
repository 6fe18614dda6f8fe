import { expect, it } from 'vitest';
import { testContext } from '../../testContext.ts';
import type { FeedRow } from '../../feedRow.ts';
import { runErrorCards } from './runErrorKind.ts';

it('gathers the failures of a failed run on one card, and leaves those of others with their steps', () => {
  const row = (id: string, runId: string, more: object): FeedRow => ({
    kind: 'flow',
    id,
    runId,
    timestamp: Number(id),
    category: 'error',
    text: '',
    ...more,
  });
  const failure = { runErrorKind: 'killed' };
  const rows = [
    row('1', 'failed', { stepId: 's', failure }),
    row('2', 'survived', { stepId: 't', failure }),
    row('3', 'survived', { failure }),
    row('4', 'failed', { failure, failedEnd: true }),
    row('5', 'again', { failure, failedEnd: true }),
    row('6', 'failed', { category: 'action' }),
  ];
  const { rows: kept, cards } = runErrorCards(rows, new Set(['again']), testContext.wording);
  expect(kept.map(({ id }) => id)).toEqual(['2', '6']);
  expect(cards).toEqual([
    { runId: 'failed', lines: [{ text: 'chat.runErrorKind.killed' }], timestamp: 6 },
  ]);
});
