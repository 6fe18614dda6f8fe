import { dateFormat } from '@dovrane/ui/dates/dateFormat.ts';
import type { CadencePhrases } from '#lib/core/cron/cronRules.ts';
import { resolveZone } from '#lib/core/dates/zones.ts';
import type { t as translator } from '#lib/core/translate.svelte.ts';

type Translate = typeof translator;

/** In words, how often something happens. `agenda.texts` must have been brought. */
export function cadencePhrases(t: Translate, locale: string): CadencePhrases {
  const capital = (text: string) => text.charAt(0).toLocaleUpperCase(locale) + text.slice(1);
  return {
    everyMinutes: (n) => capital(t('scheduler.everyMinutes', { n })),
    everyDay: t('scheduler.everyDay'),
    everyWeekday: t('scheduler.everyWeekday'),
    everyHourAt: (mm) => capital(t('scheduler.everyHourAt', { mm })),
    weeklyOn: (day, time) => capital(t('scheduler.weeklyOn', { day, time })),
    monthlyOn: (day, time) =>
      capital(t('scheduler.monthlyOn', { day: ordinalDay(day, locale), time })),
    at: (time) => t('scheduler.atTime', { time }),
    days: [
      t('scheduler.day0'),
      t('scheduler.day1'),
      t('scheduler.day2'),
      t('scheduler.day3'),
      t('scheduler.day4'),
      t('scheduler.day5'),
      t('scheduler.day6'),
    ],
  };
}

const ENGLISH = { one: 'st', two: 'nd', few: 'rd' } as const;

/** A day of the month, as dates are read. */
export function ordinalDay(day: number, locale: string): string {
  if (locale.startsWith('en')) {
    const category = new Intl.PluralRules('en', { type: 'ordinal' }).select(day);
    return `${day}${category in ENGLISH ? ENGLISH[category as keyof typeof ENGLISH] : 'th'}`;
  }
  if (day !== 1) return `${day}`;
  return locale.startsWith('fr') ? '1er' : locale.startsWith('it') ? '1º' : '1';
}

/** Writes when something runs, by the clocks of a zone or else of the device: "08/01, 17:00", and "—" for never. */
export const formatRunTime =
  (locale: string) =>
  (at: number | string | null | undefined, zone?: string): string =>
    at
      ? dateFormat(locale, {
          timeZone: resolveZone(zone),
          day: '2-digit',
          month: '2-digit',
          hour: '2-digit',
          minute: '2-digit',
        }).format(new Date(at))
      : '—';
