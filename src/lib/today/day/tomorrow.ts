import { addDays } from '@dovrane/engines/goals/days.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { DayItem } from '../channels.ts';

interface Known {
  day: string;
  items: readonly DayItem[];
  /** How many cards come back on which day. */
  upcoming: readonly { day: string; count: number }[];
}

/** What is known already of the day after. */
export function tomorrowText(t: Translate, { day, items, upcoming }: Known): string {
  const tomorrow = addDays(day, 1);
  const things = items.filter(({ due }) => due === tomorrow).length;
  const cards = upcoming.find((one) => one.day.slice(0, 10) === tomorrow)?.count ?? 0;
  const parts = [
    things > 0 && t('today.hub.tomorrow.things', { n: things }),
    cards > 0 && t('today.cardCount', { n: cards }),
  ].filter(Boolean);
  return parts.join(' · ') || t('today.hub.tomorrow.nothing');
}
