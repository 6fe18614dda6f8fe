import { beforeAll, expect, test } from 'vitest';
import { switchLocale } from '#lib/core/translate.svelte.ts';
import { contextMeters } from './contextMeters.ts';

beforeAll(() => switchLocale('en'));

test('a conversation says how much room it has left, once it has begun', () => {
  const { ring, limits } = contextMeters({
    percentLeft: 63.4,
    fixedOverheadTokens: 12_000,
    conversationTokens: 61_450,
    effectiveWindow: 200_000,
  });
  expect(ring).toMatchObject([{ left: 63, says: 'Room left: 63%' }]);
  expect(limits[0]?.rows).toMatchObject([
    { value: '63%', share: 63, detail: '73.5K of 200K tokens used' },
  ]);

  const fresh = contextMeters(null);
  expect(fresh.ring).toEqual([]);
  expect(fresh.limits[0]?.rows).toMatchObject([{ value: 'all of it', share: 100 }]);
});
