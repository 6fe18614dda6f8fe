/*
 * Checks `whenOnline` with a stubbed navigator and fake timers: it waits while offline, can be
 * cancelled, and calls at once when online.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { whenOnline } from './online.ts';

beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

it('waits until the device is online, also when it comes back without a word', () => {
  const device = new EventTarget();
  const callback = vi.fn<() => void>();
  vi.stubGlobal('window', device);
  vi.stubGlobal('navigator', { onLine: false });
  whenOnline(callback);
  const cancel = whenOnline(callback);
  vi.advanceTimersByTime(30_000);
  expect(callback).not.toHaveBeenCalled();

  cancel();
  vi.stubGlobal('navigator', { onLine: true });
  // No event was sent yet, so the periodic check finds the device online. It also removes the
  // listener, so the event below calls nothing again.
  vi.advanceTimersByTime(30_000);
  device.dispatchEvent(new Event('online'));
  expect(callback).toHaveBeenCalledTimes(1);
  whenOnline(callback);
  expect(callback).toHaveBeenCalledTimes(2);
});
