import { expect, test, vi } from 'vitest';
import { coalesce, singleFlight } from './sharedRuns.ts';

/** An operation whose runs end when the test says so. */
function heldOperation() {
  const runs: PromiseWithResolvers<number>[] = [];
  const operation = vi.fn(() => {
    const run = Promise.withResolvers<number>();
    runs.push(run);
    return run.promise;
  });
  return { operation, runs };
}

test('overlapping calls share a run, and a failed one does not stay', async () => {
  const { operation, runs } = heldOperation();
  const call = singleFlight(operation);
  const first = call();
  expect(call()).toBe(first);
  runs[0]?.reject(new Error('lost'));
  await expect(first).rejects.toThrow('lost');
  const second = call();
  runs[1]?.resolve(2);
  expect(await second).toBe(2);
});

test('calls during a pass cause one more, however many they are', async () => {
  const { operation, runs } = heldOperation();
  const call = coalesce(operation);
  const first = call();
  expect(call()).toBe(first);
  expect(call()).toBe(first);
  runs[0]?.resolve(1);
  await vi.waitFor(() => expect(operation).toHaveBeenCalledTimes(2));
  runs[1]?.resolve(1);
  await first;
  expect(operation).toHaveBeenCalledTimes(2);
});

test('a failed pass drops the further one, and the next call starts anew', async () => {
  const { operation, runs } = heldOperation();
  const call = coalesce(operation);
  const first = call();
  void call();
  runs[0]?.reject(new Error('lost'));
  await expect(first).rejects.toThrow('lost');
  expect(operation).toHaveBeenCalledTimes(1);
  const next = call();
  runs[1]?.resolve(1);
  await next;
  expect(operation).toHaveBeenCalledTimes(2);
});
