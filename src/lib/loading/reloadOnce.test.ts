import { expect, test, vi } from 'vitest';
import { reloadOnce } from './reloadOnce.ts';

test('a page reloads once for a build in a tab, and never over unsaved work', () => {
  const kept = new Map<string, string>();
  const storage = {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => void kept.set(key, value),
  };
  const reload = vi.fn();
  const attempt = (buildId: string, unsaved = false, reason?: string) =>
    reloadOnce({
      buildId,
      hasUnsavedWork: () => unsaved,
      reload,
      storage,
      ...(reason && { reason }),
    });

  expect(attempt('deck/4', true)).toBe('unsaved-work');
  expect(kept.size).toBe(0);
  expect(attempt('deck/4')).toBeNull();
  expect([...kept.keys()]).toEqual(['dovrane.reloaded.engine.deck/4']);
  expect(attempt('deck/4')).toBe('already-reloaded');
  expect(attempt('deck/4', false, 'release')).toBeNull();

  // The page that came back remembers by the tab's storage alone.
  kept.set('dovrane.reloaded.engine.deck/5', '1');
  expect(attempt('deck/5')).toBe('already-reloaded');
  expect(reload).toHaveBeenCalledTimes(2);
});

test('a tab without storage reloads all the same, and a place without a page does not', () => {
  const refused = () => {
    throw new Error('storage is refused');
  };
  const options = { buildId: 'deck/6', hasUnsavedWork: () => false };
  expect(reloadOnce(options)).toBe('no-page');
  const storage = { getItem: refused, setItem: refused };
  expect(reloadOnce({ ...options, reload: () => {}, storage })).toBeNull();
  expect(reloadOnce({ ...options, reload: () => {}, storage })).toBe('already-reloaded');
});
