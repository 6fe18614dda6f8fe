import { dayNumber } from '../days.ts';
import type { MilestonesProgress, PieceStatus, RepertoireProgress, TrackItem } from '../records.ts';

export interface MilestoneRow {
  itemId: string;
  label: string;
  how: string | undefined;
  due: string | null;
  reachedOn: string | null;
  lateDays: number;
  status: 'reached' | 'late' | 'today' | 'upcoming';
}

/** By their days; those without one come last. */
export function milestoneRows(
  items: readonly TrackItem[],
  progress: MilestonesProgress | null,
  today: string,
): MilestoneRow[] {
  const rows = items.map(({ id, label = '', planned: { due: planned, how } }): MilestoneRow => {
    const known = progress?.items.find(({ itemId }) => itemId === id);
    const due = planned || known?.due || null;
    const row = { itemId: id, label, how, due, reachedOn: known?.reachedOn ?? null };
    if (row.reachedOn) return { ...row, status: 'reached', lateDays: known?.lateDays ?? 0 };
    if (due !== null && due < today)
      return { ...row, status: 'late', lateDays: dayNumber(today) - dayNumber(due) };
    return { ...row, status: due === today ? 'today' : 'upcoming', lateDays: 0 };
  });
  return rows.toSorted((one, other) => compare(one.due ?? '9999', other.due ?? '9999'));
}

export interface PieceRow {
  itemId: string;
  label: string;
  how: string | undefined;
  status: PieceStatus;
  okInARow: number;
  lastOn: string | null;
}

const RANKS: readonly PieceStatus[] = ['failing', 'rusty', 'learning', 'new', 'mastered'];

/** In the order in which to practise them. */
export function repertoireRows(
  items: readonly TrackItem[],
  progress: RepertoireProgress | null,
): PieceRow[] {
  const ids = new Set(items.map(({ id }) => id));
  const next = (progress?.next ?? []).filter((id) => ids.has(id));
  const rank = ({ itemId, status }: PieceRow) =>
    next.includes(itemId) ? next.indexOf(itemId) - next.length : RANKS.indexOf(status);
  const last = ({ status, lastOn }: PieceRow) => (status === 'new' ? '' : (lastOn ?? ''));
  return items
    .map(({ id, label = '', planned: { how } }) => {
      const known = progress?.items.find(({ itemId }) => itemId === id);
      const { status = 'new', okInARow = 0, lastOn = null } = known ?? {};
      return { itemId: id, label, how, status, okInARow, lastOn };
    })
    .toSorted((one, other) => rank(one) - rank(other) || compare(last(one), last(other)));
}

const compare = (one: string, other: string) => (one < other ? -1 : Number(one > other));
