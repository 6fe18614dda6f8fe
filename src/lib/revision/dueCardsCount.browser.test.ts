import { expect, test, vi } from 'vitest';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { dispatchLive } from '#lib/bridge/live/hub.ts';
import { dueCardsCount } from './dueCardsCount.svelte.ts';

test('one reading serves all who ask meanwhile, and gives way to what was told since', async () => {
  const answers = [{ count: 12, checkpoints: 1 }, new Error('The line is down.'), { count: 7 }];
  const invoke = vi.fn(async () => {
    const answer = answers.shift();
    if (answer instanceof Error) throw answer;
    return answer;
  });
  window.dovrane = { invoke, on: () => () => {}, platform: 'web' } as unknown as Bridge;
  const { refreshDueCount } = dueCardsCount;
  await Promise.all([refreshDueCount(), refreshDueCount(), refreshDueCount()]);
  expect(invoke).toHaveBeenCalledOnce();
  await refreshDueCount();
  expect([dueCardsCount.dueCount, dueCardsCount.dueCheckpoints]).toEqual([12, 1]);

  const leave = dueCardsCount.follow();
  dispatchLive({ type: 'revision.changed', count: 5, checkpoints: 0 });
  await refreshDueCount();
  expect(dueCardsCount.dueCount).toBe(5);
  leave();
});
