import { beforeAll, expect, test } from 'vitest';
import { speak } from '#lib/shell/testTexts.ts';
import { contextMeters, contextUseIn } from './contextMeters.ts';

beforeAll(() => speak('en'));

test('a conversation says how much room it has left, once it has begun', () => {
  const told = (percentLeft: number, conversationTokens: number) => ({
    eventType: 'context.snapshot',
    payload: {
      percentLeft,
      conversationTokens,
      fixedOverheadTokens: 12_000,
      effectiveWindow: 200_000,
    },
  });
  const events = [told(90, 8_000), told(63.4, 61_450), { eventType: 'run.completed' }];
  const { ring, limits } = contextMeters(contextUseIn(events));
  expect(ring).toMatchObject([{ left: 63, says: 'Room left: 63%' }]);
  expect(limits[0]?.rows).toMatchObject([
    { value: '63%', share: 63, detail: '73.5k of 200k tokens used' },
  ]);

  const fresh = contextMeters(contextUseIn([]));
  expect(fresh.ring).toEqual([]);
  expect(fresh.limits[0]?.rows).toMatchObject([{ value: 'all of it', share: 100 }]);
});
