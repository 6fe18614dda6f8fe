import type { DayItem } from '../channels.ts';

/** Something in the agenda that has a time. */
export interface AgendaEntry {
  key: string;
  at: number;
  endsAt: number | null;
  label: string;
  place: string | null;
  /** Nobody has to be told of it. */
  quiet: boolean;
}

/** A letter that was written for the person, who has not read it yet. */
export interface Draft {
  id: string;
  title: string;
  at: number;
}

export type NowCandidate =
  | { kind: 'event'; entry: AgendaEntry; ongoing: boolean }
  | { kind: 'row'; item: DayItem }
  | { kind: 'draft'; draft: Draft };

interface Sources {
  entries: readonly AgendaEntry[];
  items: readonly DayItem[];
  drafts: readonly Draft[];
  now: number;
  /** Something can be done about it right away. */
  hasAction: (item: DayItem) => boolean;
}

const SOON_MS = 60 * 60_000;

/** What presses most comes first: who is expected somewhere, then what is late, then the day. */
export function nowQueueOf({ entries, items, drafts, now, hasAction }: Sources): NowCandidate[] {
  const events = entries
    .filter(({ quiet }) => !quiet)
    .map((entry) => ({ kind: 'event' as const, entry, ongoing: isOngoing(entry, now) }))
    .filter(({ entry: { at }, ongoing }) => ongoing || (at >= now && at <= now + SOON_MS))
    .toSorted((one, other) => one.entry.at - other.entry.at);
  const today = (kind: DayItem['kind']) =>
    items.filter((item) => item.when === 'today' && item.kind === kind);
  const rows = [...lateOf(items), ...today('cards'), ...today('habit')].filter(hasAction);
  return [
    ...events,
    ...rows.map((item) => ({ kind: 'row' as const, item })),
    ...drafts.map((draft) => ({ kind: 'draft' as const, draft })),
  ];
}

/** What has waited longest comes first; what has no day waits at the end. */
export const lateOf = (items: readonly DayItem[]): DayItem[] =>
  items
    .filter(({ when }) => when === 'overdue')
    .toSorted(({ due: one = '9999' }, { due: other = '9999' }) =>
      one < other ? -1 : Number(one > other),
    );

/** What has no end is over as soon as it has begun. */
const isOngoing = ({ at, endsAt }: AgendaEntry, now: number) =>
  at <= now && endsAt !== null && now < endsAt;
