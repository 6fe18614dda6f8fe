import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import {
  createRefreshScheduler,
  REFRESH_BACKOFF_CAP_MS,
  REFRESH_DEBOUNCE_MS as DEBOUNCE,
  REFRESH_MAX_REFUSALS,
  REFRESH_MAX_WAIT_MS,
  type RefreshRefusal,
} from './refreshScheduler.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A thread that streams when told to, and reloads in 50 ms. */
function openThread(refusals: (RefreshRefusal | Error)[] = []) {
  const thread = { streams: false };
  const start = Date.now();
  const loads: number[] = [];
  const scheduler = createRefreshScheduler({
    streaming: () => thread.streams,
    async load() {
      loads.push(Date.now() - start);
      await new Promise((resolve) => setTimeout(resolve, 50));
      const refusal = refusals.shift() ?? null;
      if (refusal instanceof Error) throw refusal;
      return refusal;
    },
  });
  const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
  return { thread, loads, scheduler, pass };
}

describe('requests', () => {
  it('of a burst give one reload, and a burst without end one each time the wait is over', async () => {
    const { loads, scheduler, pass } = openThread();
    for (let at = 0; at < 2 * REFRESH_MAX_WAIT_MS; at += 100) {
      scheduler.request('t');
      await pass(100);
    }
    await pass(10_000);
    expect(loads[0]).toBe(REFRESH_MAX_WAIT_MS);
    expect(loads).toHaveLength(2);
  });

  it('during a reload give exactly one more', async () => {
    const { loads, scheduler, pass } = openThread();
    scheduler.request('t');
    await pass(DEBOUNCE + 10);
    scheduler.request('t');
    scheduler.request('t');
    await pass(10_000);
    expect(loads).toEqual([DEBOUNCE, 2 * DEBOUNCE + 50]);
  });

  it('wait for the end of the run that writes; what was missed does not', async () => {
    const { thread, loads, scheduler, pass } = openThread();
    thread.streams = true;
    scheduler.request('t');
    await pass(10_000);
    expect(loads).toHaveLength(0);
    scheduler.catchUp('t');
    await pass(DEBOUNCE + 10);
    scheduler.catchUp('t');
    await pass(10_000);
    expect(loads).toHaveLength(2);
    scheduler.request('t');
    thread.streams = false;
    scheduler.runEnded('t');
    await pass(10_000);
    scheduler.runEnded('t');
    scheduler.runEnded('other');
    await pass(10_000);
    expect(loads).toHaveLength(3);
  });
});

describe('a refused reload', () => {
  const refused = (kind: RefreshRefusal['kind'], retryAfterMs: number | null = null) => ({
    kind,
    retryAfterMs,
  });

  it('is tried again ever later, and given up in the end', async () => {
    const { loads, scheduler, pass } = openThread(Array(20).fill(refused('server')));
    scheduler.request('t');
    await pass(DEBOUNCE + 100);
    scheduler.request('t');
    await pass(10 * 60_000);
    const waits = loads.slice(1).map((at, index) => at - (loads[index] ?? 0) - 50);
    expect(waits.slice(0, 3)).toEqual([2 * DEBOUNCE, 4 * DEBOUNCE, 8 * DEBOUNCE]);
    expect(waits.at(-1)).toBe(REFRESH_BACKOFF_CAP_MS);
    expect(loads).toHaveLength(REFRESH_MAX_REFUSALS);
  });

  // A timer of 0 ms fires after 1.
  it.each([
    { refusal: refused('rate_limited', 0), next: DEBOUNCE + 51 },
    { refusal: refused('rate_limited', 90_000), next: DEBOUNCE + 50 + 90_000 },
    { refusal: new Error('broken'), next: DEBOUNCE + 50 + 2 * DEBOUNCE },
    { refusal: refused('forbidden'), next: undefined },
  ])('is tried again when the service says so: $refusal', async ({ refusal, next }) => {
    const { loads, scheduler, pass } = openThread([refusal]);
    scheduler.request('t');
    await pass(10 * 60_000);
    expect(loads[1]).toBe(next);
  });

  it('that was to catch up still does so while a run writes', async () => {
    const { thread, loads, scheduler, pass } = openThread([refused('network')]);
    thread.streams = true;
    scheduler.catchUp('t');
    await pass(10_000);
    expect(loads).toHaveLength(2);
  });
});

it('does nothing any more once it is disposed of, also in the middle of a reload', async () => {
  const { loads, scheduler, pass } = openThread([{ kind: 'server', retryAfterMs: 0 }]);
  scheduler.request('t');
  await pass(DEBOUNCE + 10);
  scheduler.request('t');
  scheduler.dispose();
  scheduler.catchUp('t');
  await pass(10_000);
  expect(loads).toHaveLength(1);
});
