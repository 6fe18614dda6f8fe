import { dateFormat } from '@dovrane/ui/dates/dateFormat.ts';
import { daysBefore } from '@dovrane/ui/dates/zone.ts';
import { zonedDay, zonedTime } from '#lib/core/dates/dateTexts.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

/** The time for today, "yesterday", a day's name within the week, else the day. */
export function recentDay(
  t: Translate,
  openedAt: string,
  { now, locale, zone }: { now: number; locale: string; zone: string },
): string {
  const at = Date.parse(openedAt);
  if (Number.isNaN(at)) return '';
  const days = daysBefore(at, now, zone);
  if (days <= 0) return zonedTime(at, locale, zone);
  if (days === 1) return t('today.hub.recent.yesterday');
  return days < 7
    ? dateFormat(locale, { timeZone: zone, weekday: 'long' }).format(at)
    : zonedDay(at, locale, zone, 'short', now);
}
