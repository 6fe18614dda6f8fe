import { DEFAULT_KEEP_DAYS, DEFAULT_MASTER_AFTER, type RepertoireSettings } from '../contract.ts';
import { dayNumber } from '../days.ts';
import type { MilestonesProgress, PieceStatus, RepertoireProgress, TrackItem } from '../records.ts';
import type { AsOf, Logged } from './logged.ts';

type Item = Pick<TrackItem, 'id' | 'planned'>;

export function milestonesProgress(
  steps: readonly Item[],
  entries: readonly Logged[],
  { today }: AsOf,
): MilestonesProgress {
  const items = steps.map(({ id, planned: { due = '' } }) => {
    const reached = entries.filter(({ itemId }) => itemId === id).map(({ day }) => day);
    const reachedOn = reached.toSorted()[0] ?? null;
    const late = due ? dayNumber(reachedOn ?? today) - dayNumber(due) : 0;
    return { itemId: id, due, reachedOn, lateDays: Math.max(0, late) };
  });
  const open = items.filter(({ reachedOn }) => reachedOn === null);
  const late = open.filter(({ lateDays }) => lateDays > 0).length;
  const [next] = open.toSorted((one, other) => (one.due < other.due ? -1 : 1));
  const reached = items.length - open.length;
  return {
    method: 'milestones',
    state:
      late > 0 ? 'behind' : reached === 0 ? 'not_started' : open.length === 0 ? 'met' : 'under_way',
    meter: items.length > 0 ? reached / items.length : null,
    total: items.length,
    reached,
    late,
    next: next
      ? {
          itemId: next.itemId,
          due: next.due,
          inDays: dayNumber(next.due || today) - dayNumber(today),
        }
      : null,
    items,
  };
}

/** Failing ones come first, then those that rust, the oldest before the others, then what is being learnt, then what is new. */
const PRACTICE: readonly PieceStatus[] = ['failing', 'rusty', 'learning', 'new', 'mastered'];

export function repertoireProgress(
  settings: RepertoireSettings,
  pieces: readonly Item[],
  entries: readonly Logged[],
  { today }: AsOf,
): RepertoireProgress {
  const { keepDays = DEFAULT_KEEP_DAYS, masterAfter = DEFAULT_MASTER_AFTER } = settings;
  const items = pieces.map(({ id }) => {
    const practices = entries
      .filter(({ itemId }) => itemId === id)
      .toSorted((one, other) => dayNumber(one.day) - dayNumber(other.day));
    const lastFailure = practices.findLastIndex(({ measures }) => measures.outcome === 'failed');
    const okInARow = practices.length - 1 - lastFailure;
    const lastOn = practices.at(-1)?.day ?? null;
    const wasMastered = okInARow >= masterAfter;
    const status: PieceStatus =
      lastOn === null
        ? 'new'
        : okInARow === 0
          ? 'failing'
          : !wasMastered
            ? 'learning'
            : dayNumber(today) - dayNumber(lastOn) > keepDays
              ? 'rusty'
              : 'mastered';
    return { itemId: id, status, okInARow, lastOn };
  });
  const of = (...wanted: PieceStatus[]) => items.filter(({ status }) => wanted.includes(status));
  const mastered = of('mastered').length;
  const isDone = mastered === items.length;
  return {
    method: 'repertoire',
    state:
      of('new').length === items.length
        ? 'not_started'
        : of('rusty', 'failing').length > 0
          ? 'behind'
          : isDone
            ? 'met'
            : 'under_way',
    meter: items.length > 0 ? mastered / items.length : null,
    total: items.length,
    mastered,
    items,
    next: items
      .toSorted(
        (one, other) =>
          PRACTICE.indexOf(one.status) - PRACTICE.indexOf(other.status) ||
          (one.lastOn ?? '').localeCompare(other.lastOn ?? ''),
      )
      .map(({ itemId }) => itemId),
  };
}
