import { expect, test, vi } from 'vitest';
import { dispatchLive, setTells } from '#lib/bridge/live/hub.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { keptAnswer } from './keptAnswer.ts';

const bridge: RouteBridge = { invoke: () => Promise.reject(new Error('asked by nobody')) };

test('an answer stays until it is touched, and for its day', async () => {
  const ask = vi.fn(async () => ask.mock.calls.length);
  const kept = keptAnswer(['goal.changed'], ask);
  const read = (day: string) => kept.read(bridge, day);

  // Nobody would tell of a change yet.
  expect([await read('1'), await read('1')]).toEqual([1, 2]);
  setTells(['goal.changed']);
  expect([await read('1'), await read('2'), await read('2')]).toEqual([2, 3, 3]);

  dispatchLive({ type: 'library.changed' });
  expect(await read('2')).toBe(3);
  const underWay = read('2');
  dispatchLive({ type: 'goal.changed', goalId: 'a' });
  expect([await underWay, await read('2')]).toEqual([3, 4]);

  ask.mockRejectedValueOnce(new Error('The line is down.'));
  kept.forget();
  await expect(read('2')).rejects.toThrow('down');
  expect(await read('2')).toBe(6);
});
