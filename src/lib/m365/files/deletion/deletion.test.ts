/*
 * Checks how a deletion of 45 items is split, repeated and counted, which items may be deleted,
 * and what is said beforehand. `remove` runs `deleteMicrosoftItems` against a fake `invoke` that
 * takes one prepared answer per call and notes how many items it was sent. The table then compares
 * those batch sizes with the number deleted and the reasons for what stayed. The last two tests
 * call `isDeletable` and `deletionSummary` directly.
 */
import { expect, test, vi } from 'vitest';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { VersionedItem } from '../../channels.ts';
import { deleteMicrosoftItems, isDeletable, type Deletable } from './deleteMicrosoftItems.ts';
import { deletionSummary } from './deletionWords.ts';

/**
 * Deletable in drive `d` by default; `more` comes last, so a test names just the member that
 * differs.
 */
const item = (n: number, more: Partial<Deletable> = {}): Deletable => ({
  driveId: 'd',
  itemId: `i${n}`,
  name: `File ${n}`,
  kind: 'file',
  webUrl: null,
  eTag: 'e',
  shared: false,
  folderPath: '',
  lastModified: null,
  modifiedBy: null,
  childCount: null,
  size: 1,
  ...more,
});
/**
 * 45 makes two full batches of 20 and a rest of 5, so a run that stops early shows in the sizes.
 */
const items = Array.from({ length: 45 }, (_, n) => item(n));

/** Deletes the 45 items; each answer is for one batch, and those after the last keep nothing. */
async function remove(...answers: (Record<string, string> | Error)[]) {
  const sizes: number[] = [];
  const invoke = vi.fn(async (_: string, { items }: { items: readonly VersionedItem[] }) => {
    // Noted before the answer is looked at, so a call that throws is counted too.
    sizes.push(items.length);
    const answer = answers.shift() ?? {};
    if (answer instanceof Error) throw answer;
    const kept = items.flatMap(({ driveId, itemId }) => {
      // An item without a reason in the answer counts as deleted.
      const reason = answer[itemId];
      return reason ? [{ driveId, itemId, reason }] : [];
    });
    return { kept, recycleBinUrl: sizes.length === 2 ? '/bin' : null };
  });
  const { deleted, kept, recycleBinUrl } = await deleteMicrosoftItems({ invoke } as never, items);
  const reasons = Map.groupBy(kept, ({ reason }) => reason);
  // Each group is reduced to its length: two items kept as `throttled` become `{ throttled: 2 }`.
  const left = Object.fromEntries([...reasons].map(([reason, { length }]) => [reason, length]));
  return { sizes, deleted: deleted.length, left, recycleBinUrl };
}

/**
 * The two errors differ in `kind`: after `network` the same batch is sent once more, after
 * `unauthorized` the run ends at the first call.
 */
const lost = Object.assign(new Error('The line is dead.'), { kind: 'network' });
const signedOut = Object.assign(new Error('Sign in.'), { kind: 'unauthorized' });

// Columns are the answers, the batch sizes, the number deleted and the kept items by reason. With
// two lost answers the second batch is sent twice, and its 20 items and the 5 unsent ones are
// `unavailable`. In the last case 3 of 20 are kept, and the 25 unsent ones join the 2 throttled to
// make 27.
test.each([
  [
    'what stays is named',
    [{ i3: 'locked', i7: 'changed' }],
    [20, 20, 5],
    43,
    { locked: 1, changed: 1 },
  ],
  ['a lost answer is asked for again', [{}, lost], [20, 20, 20, 5], 45, {}],
  ['nobody answers', [{}, lost, lost], [20, 20, 20], 20, { unavailable: 25 }],
  ['the page is signed out', [signedOut], [20], 0, { sign_in: 45 }],
  [
    'what holds for all ends the run',
    [{ i3: 'forbidden', i5: 'throttled', i6: 'throttled' }],
    [20],
    17,
    { forbidden: 1, throttled: 27 },
  ],
])('%s', async (_, answers, sizes, deleted, left) => {
  expect(await remove(...answers)).toMatchObject({ sizes, deleted, left });
});

test('only what lies in the listed drive, and has a version, can be deleted', () => {
  expect([item(1), item(1, { driveId: 'other' })].map((one) => isDeletable(one, 'd'))).toEqual([
    true,
    false,
  ]);
  expect(isDeletable({ ...item(1), eTag: null }, 'd')).toBe(false);
});

test('what others lose is named first', () => {
  // Answers with the last part of the key, so the expected words are key endings such as
  // `binSiteMany`.
  const t: Translate = (...[key]) => key.split('.').at(-1) ?? key;
  const chosen = [item(1), item(2, { shared: true })];
  const { title, names, outcome } = deletionSummary(chosen, { inSite: true, t });
  expect([title, names.map(({ name }) => name), outcome]).toEqual([
    'many',
    ['File 2', 'File 1'],
    ['binSiteMany', 'sharedLosesMany'],
  ]);
});
