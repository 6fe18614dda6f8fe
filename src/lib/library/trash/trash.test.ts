import { clearToasts, toasts } from '@dovrane/ui';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { speak } from '#lib/shell/testTexts.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { BulkActionResult, RefusalReason } from '../listing.ts';
import { purgeChosen, restoreChosen } from './trashActs.ts';
import { purgeCountdown, trashOrigin, trashRow } from './trashRow.ts';

beforeAll(() => speak('en'));
beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  clearToasts();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const HOUR = 60 * 60_000;

test.each([
  [0.5, '1 hour left'],
  [24, '24 hours left'],
  [25, '2 days left'],
  [-3, '1 hour left'],
])('what goes in %s hours has %s', (hours, text) => {
  const { key, n } = purgeCountdown(hours * HOUR, 0);
  expect(t(key, { n })).toBe(text);
});

test('a row says where it was, also when that is gone', () => {
  const origins = [
    { from: null, fromGone: false },
    { from: 'Quotes', fromGone: false },
    { from: 'Quotes', fromGone: true },
  ].map((row) => trashOrigin(row, t));
  expect(origins).toEqual(['My files', 'Quotes', 'Quotes (deleted too)']);
});

test('a row looks like the kind of its file, whatever its title', () => {
  const row = { id, kind: 'document', title: 'Budget', sizeBytes: 1, items: null, from: null };
  const times = { fromGone: false, deletedAt: 0, purgeAt: HOUR };
  const glyphs = ['budget.xlsx', 'budget.pdf', null].map(
    (mainPath) =>
      trashRow({ ...row, ...times, mainPath }, { t, locale: 'en', zone: 'UTC', now: 0 }).glyph,
  );
  expect(glyphs).toEqual(['sheet', 'pdf', 'doc']);
});

const id = 'b5b4c6a0-6f0e-4a53-8a6e-1f7a0d1c2b3a';
const answer = (n: number, reasons: RefusalReason[] = []): BulkActionResult => ({
  count: { artifacts: n, folders: 0 },
  chosen: { artifacts: n, folders: 0 },
  shared: null,
  refused: {
    total: reasons.length,
    rows: reasons.map((reason) => ({ kind: 'folder', id, name: 'Quotes', reason })),
  },
  undo: n > 0 ? { id, expiresAt: '2031-05-01T10:00:00Z' } : null,
});

test.each([
  ['Plan', answer(1), 'good', '“Plan” is back', undefined],
  ['Plan', answer(0), 'bad', '“Plan” couldn’t be restored.', undefined],
  [
    'Plan',
    answer(0, ['restore_window_passed']),
    'bad',
    '“Plan” was deleted too long ago to be restored.',
    undefined,
  ],
  [undefined, answer(2), 'good', '2 items are back', undefined],
  [
    undefined,
    answer(1, ['not_found']),
    'good',
    '1 item is back',
    '1 item stays as it was. “Quotes” is no longer there.',
  ],
])('restoring "%s" tells what came of it (%#)', async (title, result, tone, text, detail) => {
  vi.stubGlobal('window', { dovrane: { invoke: async () => result } });
  const restored = restoreChosen({ select: [{ artifactIds: [id] }], n: 1, title });
  // No page is there to be brought up to date.
  await vi.advanceTimersByTimeAsync(3_000);
  expect(await restored).toEqual(result.refused.rows.map(() => `folder:${id}`));
  expect(toasts.items).toMatchObject([{ tone, text, detail }]);
  expect(toasts.items[0]?.action?.label).toBe(result.undo ? 'Undo' : undefined);
});

test('what could not be sent is told, and the question about a deletion stays', async () => {
  const invoke = () => Promise.reject({ kind: 'network', message: '' });
  vi.stubGlobal('window', { dovrane: { invoke } });
  const target = { select: [{ artifactIds: [id] }], n: 1, title: 'Plan' };
  expect(await restoreChosen(target)).toEqual([]);
  expect(toasts.items).toMatchObject([{ tone: 'bad', detail: expect.stringMatching(/^No conn/) }]);
  await expect(purgeChosen(target)).rejects.toMatchObject({ kind: 'network' });
});
