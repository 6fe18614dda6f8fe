/*
 * Checks how failures of runs are put into words and gathered on cards. The table covers
 * `runErrorLine` one failure at a time, and the last test gives `runErrorCards` rows of several
 * runs. The expected texts are the keys of the messages, as the wording of the test context gives
 * them back.
 */
import { expect, it } from 'vitest';
import type { FeedRow } from '../rules/feedRow.ts';
import { testContext } from '../testContext.ts';
import { runErrorCards } from './runErrorCards.ts';
import { runErrorLine } from './runErrorText.ts';

const { wording } = testContext;

it.each([
  [
    { runErrorKind: 'died_in_acting_call', actingTool: 'bash' },
    { text: 'chat.runErrorKind.died_in_acting_call', action: 'relaunch' },
  ],
  [{ runErrorKind: 'killed' }, { text: 'chat.runErrorKind.killed' }],
  [
    { runErrorKind: 'unheard_of', exceptionType: 'LlmRateLimitedError' },
    { text: 'chat.runErrorKind.provider_rate_limited' },
  ],
  [
    { exceptionType: 'ArtifactNotDeliveredError', artifactReason: 'moon' },
    { text: 'chat.artifactNotDelivered.unknown' },
  ],
  [{}, { text: 'chat.runFailed', detail: 'raw' }],
])('tells the failure %j', (failure, line) => {
  expect(runErrorLine(failure, 'raw', wording)).toEqual(line);
});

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
  // Run `failed` has rows 1 and 4 with the same failure, which become one line on one card. Row 2
  // stays with its step, row 3 has no step and goes, and row 5 goes without a card because its run
  // is in the set. The card takes the time 6 from the last row of its run.
  const rows = [
    row('1', 'failed', { stepId: 's', failure }),
    row('2', 'survived', { stepId: 't', failure }),
    row('3', 'survived', { failure }),
    row('4', 'failed', { failure, failedEnd: true }),
    row('5', 'again', { failure, failedEnd: true }),
    row('6', 'failed', { category: 'action' }),
  ];
  const { rows: kept, cards } = runErrorCards(rows, new Set(['again']), wording);
  expect(kept.map(({ id }) => id)).toEqual(['2', '6']);
  expect(cards).toEqual([
    { runId: 'failed', lines: [{ text: 'chat.runErrorKind.killed' }], timestamp: 6 },
  ]);
});
