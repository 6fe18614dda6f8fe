import { weekOf } from '@dovrane/engines/goals/days.ts';
import type { GoalTrack, PersonalGoal, TrackProgress } from '@dovrane/engines/goals/records.ts';
import { dateFormat } from '@dovrane/ui/dates/dateFormat.ts';
import { formatNumber } from '#lib/core/numberTexts.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { DayItem } from '../channels.ts';

/** What a row says. */
export interface RowTexts {
  title: string;
  /** The goal that it serves. */
  goal: string | null;
  detail: string;
  hint: string;
}

interface Around {
  t: Translate;
  locale: string;
  day: string;
  items: readonly DayItem[];
  goals: readonly PersonalGoal[];
}

export function rowTexts(item: DayItem, { t, locale, day, items, goals }: Around): RowTexts {
  const track = trackOf(item, goals);
  const label = track?.items.find(({ id }) => id === item.itemId)?.label;
  const progress = track?.progress ?? null;
  const isOpen = item.when !== 'done';
  const details = [
    // The track says what the step or piece is part of.
    label && item.name,
    item.kind === 'test' && t('today.test'),
    item.kind === 'cards' &&
      !item.trackId &&
      t(items.some(isOfDeck) ? 'today.otherDecks' : 'today.allDecks'),
    isOpen && progress && progressText(t, progress, { day, locale }),
    isOpen &&
      item.minutes !== undefined &&
      t('today.aboutMinutes', { m: Math.max(1, Math.round(item.minutes)) }),
  ];
  return {
    title: label ?? item.name ?? t('today.cards'),
    goal: goals.find(({ id }) => id === (item.goalId ?? track?.goalId))?.title ?? null,
    detail: details.filter(Boolean).join(' · '),
    hint: (isOpen && item.due && dueText(t, item, locale)) || hintText(t, item, progress),
  };
}

export const trackOf = (
  { trackId }: DayItem,
  goals: readonly PersonalGoal[],
): GoalTrack | undefined =>
  goals.flatMap(({ tracks = [] }) => tracks).find(({ id }) => id === trackId);

/** Cards that are listed apart from all others. */
const isOfDeck = ({ kind, trackId }: DayItem) => kind === 'cards' && trackId !== undefined;

/** How far the day or the week is. */
function progressText(
  t: Translate,
  progress: TrackProgress,
  { day, locale }: { day: string; locale: string },
): string | undefined {
  if (progress.method === 'habit') {
    const { today, week, streakUnit } = progress;
    if (today.quota > 1) return t('today.ofDay', { done: today.done, n: today.quota });
    return streakUnit === 'week'
      ? t('today.ofWeek', { done: week.done, n: week.expected })
      : undefined;
  }
  if (progress.method !== 'train') return undefined;
  const week = progress.weeks.find((one) => one.week === weekOf(day));
  if (week?.plannedKm) {
    const [km, n] = [week.km, week.plannedKm].map((one) =>
      formatNumber(one, locale, { maximumFractionDigits: 1 }),
    );
    return t('today.kmOfWeek', { km: km ?? '', n: n ?? '' });
  }
  return week?.plannedSessions
    ? t('today.ofWeek', { done: week.sessions, n: week.plannedSessions })
    : undefined;
}

/** Days of this week are known by their names. */
function dueText(t: Translate, { due = '', when }: DayItem, locale: string): string | undefined {
  if (when === 'today') return undefined;
  const form = when === 'week' ? ({ weekday: 'long' } as const) : {};
  const date = dateFormat(locale, { timeZone: 'UTC', day: 'numeric', month: 'long', ...form });
  return when === 'week'
    ? date.format(Date.parse(due))
    : t('today.dueOn', { date: date.format(Date.parse(due)) });
}

function hintText(t: Translate, item: DayItem, progress: TrackProgress | null): string {
  if (item.kind === 'cards') return t('today.cardCount', { n: item.count ?? 0 });
  return progress?.method === 'habit' ? (streakText(t, progress) ?? '') : '';
}

export function streakText(
  t: Translate,
  { streak: n, streakUnit }: { streak: number; streakUnit: 'day' | 'week' },
): string | undefined {
  if (n < 2) return undefined;
  return streakUnit === 'week' ? t('today.streakWeeks', { n }) : t('today.streakDays', { n });
}
