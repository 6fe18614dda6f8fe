/*
 * Drives the invalidation scheduler on fake timers that start at 0, so that each expected start of
 * a reload is an exact number of milliseconds. The tests build their scheduler with `openPage`,
 * whose reloads stay open until the test ends them, and then check when reloads began and which
 * keys were reported as settled.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { LoadKey } from '#lib/core/loadKeys.ts';
import { createInvalidationScheduler } from './scheduler.ts';

/** A page whose reloads end when the test says so, and which notes when each one began. */
function openPage() {
  const begun: { key: LoadKey | null; at: number; end: (error?: Error) => void }[] = [];
  const reload = (key: LoadKey | null) =>
    new Promise<void>((resolve, reject) => {
      const end = (error?: Error) => (error ? reject(error) : resolve());
      begun.push({ key, at: Date.now(), end });
    });
  const page = { navigating: false, settled: vi.fn<(key: LoadKey | null) => void>() };
  const scheduler = createInvalidationScheduler({
    invalidate: reload,
    invalidateAll: () => reload(null),
    isNavigating: () => page.navigating,
    settled: page.settled,
  });
  const endAll = async () => {
    for (const each of begun) each.end();
    // Advancing by 0 ms lets the promise callbacks run, in which the scheduler reports the keys
    // and may begin the next batch.
    await vi.advanceTimersByTimeAsync(0);
  };
  return { page, scheduler, begun, endAll, times: () => begun.map(({ key, at }) => [key, at]) };
}

describe('the invalidation scheduler', () => {
  beforeEach(() => vi.useFakeTimers({ now: 0 }));
  afterEach(() => vi.useRealTimers());

  // Each addition restarts the 250 ms wait, but not beyond 1000 ms after the first one: 600 + 250
  // gives 850, while at 990 only min(250, 1000 - 990) = 10 ms remain.
  it.each([
    ['after 250 ms of quiet', [0, 200, 400, 600], 850],
    ['after 1000 ms at the latest', [0, 100, 200, 300, 400, 500, 600, 700, 800, 900, 990], 1000],
  ])('reloads each key once, %s', async (_, additions, expected) => {
    const { scheduler, times } = openPage();
    for (const at of additions) setTimeout(() => scheduler.add(['app:a', 'app:b']), at);
    await vi.advanceTimersByTimeAsync(1_200);
    expect(times()).toEqual([
      ['app:a', expected],
      ['app:b', expected],
    ]);
  });

  it('reloads everything once for a resync, and settles null only', async () => {
    const { page, scheduler, times, endAll } = openPage();
    scheduler.add(['app:a']);
    // This takes the place of the key that already waits: the batch runs `invalidateAll` alone, so
    // `app:a` is not reported by itself.
    scheduler.add('all');
    await vi.advanceTimersByTimeAsync(250);
    expect(times()).toEqual([[null, 250]]);
    await endAll();
    expect(page.settled.mock.calls).toEqual([[null]]);
  });

  it('keeps what comes during a batch and flushes it as soon as the batch has settled', async () => {
    const { scheduler, times, endAll } = openPage();
    scheduler.add(['app:a']);
    await vi.advanceTimersByTimeAsync(250);
    // This key's own flush comes due at 500 and does nothing because a batch is running; the key
    // stays pending until that batch ends at 2250.
    scheduler.add(['app:b']);
    await vi.advanceTimersByTimeAsync(2_000);
    expect(times()).toEqual([['app:a', 250]]);
    await endAll();
    expect(times().at(-1)).toEqual(['app:b', 2_250]);
  });

  it('gives up a reload that hangs, repeats it, and ignores its late end', async () => {
    const { page, scheduler, begun, times } = openPage();
    scheduler.add(['app:a']);
    await vi.advanceTimersByTimeAsync(250);
    scheduler.add(['app:b']);
    // The batch is abandoned 15000 ms after it began at 250. Its key goes back behind `app:b`,
    // which was already pending, hence the order below.
    await vi.advanceTimersByTimeAsync(15_000);
    expect(times()).toEqual([
      ['app:a', 250],
      ['app:b', 15_250],
      ['app:a', 15_250],
    ]);
    // The abandoned batch belongs to an earlier generation, so its end must neither report `app:a`
    // nor mark the second batch as finished.
    begun[0]?.end();
    await vi.advanceTimersByTimeAsync(0);
    expect(page.settled).not.toHaveBeenCalled();
    scheduler.add(['app:c']);
    await vi.advanceTimersByTimeAsync(500);
    expect(begun).toHaveLength(3); // the second batch still runs
    begun[1]?.end();
    begun[2]?.end();
    await vi.advanceTimersByTimeAsync(0);
    expect(page.settled.mock.calls).toEqual([['app:b'], ['app:a']]);
    expect(times().at(-1)).toEqual(['app:c', 15_750]);
  });

  it('tells only the keys whose reload succeeded, and does not repeat the failed ones', async () => {
    const { page, scheduler, begun } = openPage();
    scheduler.add(['app:a', 'app:b']);
    await vi.advanceTimersByTimeAsync(250);
    begun[0]?.end(new Error('no answer'));
    begun[1]?.end();
    // Long enough to pass the 15000 ms limit too, which must not repeat a batch that has ended.
    await vi.advanceTimersByTimeAsync(20_000);
    expect(page.settled.mock.calls).toEqual([['app:b']]);
    expect(begun).toHaveLength(2);
  });

  it('waits for the end of a navigation', async () => {
    const { page, scheduler, times } = openPage();
    page.navigating = true;
    scheduler.add(['app:a']);
    await vi.advanceTimersByTimeAsync(1_000);
    expect(times()).toEqual([]);
    page.navigating = false;
    // The flush due at 250 is tried again every 100 ms during the navigation, so the first try
    // after 1000 falls at 1050.
    await vi.advanceTimersByTimeAsync(100);
    expect(times()).toEqual([['app:a', 1_050]]);
  });

  it('forgets everything when it is disposed', async () => {
    const { page, scheduler, begun, endAll } = openPage();
    scheduler.add(['app:a']);
    await vi.advanceTimersByTimeAsync(250);
    scheduler.add(['app:b']);
    // Disposal drops `app:b` and outdates the running batch, so neither its end nor its 15000 ms
    // limit has an effect.
    scheduler.dispose();
    await endAll();
    await vi.advanceTimersByTimeAsync(20_000);
    expect(begun).toHaveLength(1);
    expect(page.settled).not.toHaveBeenCalled();
  });
});
