/*
 * Checks how a failure becomes the line on its card, and how an unfinished turn becomes a few
 * sentences that name its cause and what it leaves.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { testContext } from './testContext.ts';
import { runErrorLine, unfinishedTurnText } from './runFailure.ts';

const { wording } = testContext;
const t: Translate = (key, ...params) => textIn('en', key, ...params);

// No run cause is called "unheard_of", so the exception type decides there; "moon" is no delivery
// reason and ends as "unknown".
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
  // Every case passes "raw", yet only the empty failure may return it, because the others have a
  // text; a stray detail or action fails the comparison.
  expect(runErrorLine(failure, 'raw', wording)).toEqual(line);
});

describe('in words', () => {
  // The cases above go by the keys of their texts.
  beforeAll(() => speak('en'));

  it('says of an unfinished turn what there is to go on from', () => {
    expect(unfinishedTurnText(undefined, t)).toBeUndefined();
    // With 2 findings and 2 files no part is dropped.
    expect(
      unfinishedTurnText({ cause: 'time_limit', gathered: 2, files: ['a.md', 'b.md'] }, t),
    ).toBe(
      'The agent stopped before it answered: time ran out. It had gathered 2 findings. Files that were kept: a.md, b.md. Ask again to go on.',
    );
  });
});
