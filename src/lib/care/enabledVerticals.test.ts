import { afterEach, expect, it, vi } from 'vitest';
import {
  ensureVerticals,
  isVerticalOpen,
  openVerticals,
  openVerticalSet,
} from './enabledVerticals.ts';

afterEach(() => {
  openVerticals.reset();
  vi.unstubAllGlobals();
});

it('counts every module as off until the service says which are on', async () => {
  const rows = [
    { slug: 'medecine', enabled: true },
    { slug: 'law', enabled: false },
  ];
  const invoke = vi
    .fn()
    .mockRejectedValueOnce(new Error('unreachable'))
    .mockResolvedValueOnce({ ok: false, error: { kind: 'server', message: '' } })
    .mockResolvedValueOnce({ ok: true, data: { verticals: rows, canAdminister: true } });
  vi.stubGlobal('window', { dovrane: { invoke } });

  await ensureVerticals();
  await ensureVerticals();
  expect([openVerticalSet(), isVerticalOpen('medecine')]).toEqual([null, false]);
  await Promise.all([ensureVerticals(), ensureVerticals()]);
  await ensureVerticals();
  expect(invoke).toHaveBeenCalledTimes(3);
  expect([isVerticalOpen('medecine'), isVerticalOpen('law')]).toEqual([true, false]);
});
