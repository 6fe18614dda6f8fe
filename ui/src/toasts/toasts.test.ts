import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { clearToasts, dismissToast, TOAST_MS, toast, toasts } from './toasts.svelte.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  clearToasts();
  vi.useRealTimers();
});

test('each toast goes after its own time, a sticky one stays', () => {
  const texts = () => toasts.items.map(({ text }) => text);
  toast('first');
  const sticky = toast('sticky', 'info', undefined, { sticky: true });
  vi.advanceTimersByTime(TOAST_MS - 1);
  const third = toast('third');
  expect(texts()).toEqual(['first', 'sticky', 'third']);
  vi.advanceTimersByTime(1);
  expect(texts()).toEqual(['sticky', 'third']);

  dismissToast(third);
  dismissToast(sticky);
  expect(texts()).toEqual([]);
  expect(toast('fourth')).toBe(third + 1);
});
