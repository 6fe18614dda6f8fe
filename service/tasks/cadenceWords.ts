import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { describeCron } from '#lib/core/cron/cronRules.ts';
import type { Words } from '../area/scenario.ts';
import { words } from '../area/words.ts';

/** How often something happens, for a person who is asked about it. */
export function cadenceWords(cron: string, locale: Locale): string {
  const say = (text: Words, facts: Record<string, string | number> = {}) =>
    Object.entries(facts).reduce(
      (said, [name, fact]) => said.replace(`{{${name}}}`, () => `${fact}`),
      text[locale],
    );
  const weekday = new Intl.DateTimeFormat(locale, { weekday: 'long', timeZone: 'UTC' });
  return describeCron(cron, {
    everyMinutes: (n) => say(MINUTES, { n }),
    everyDay: say(DAY),
    everyWeekday: say(WEEKDAY),
    everyHourAt: (mm) => say(HOUR, { mm }),
    weeklyOn: (day, time) => say(WEEK, { day, time }),
    monthlyOn: (day, time) => say(MONTH, { day, time }),
    at: (time) => say(AT, { time }),
    // The first of them was a Sunday.
    days: [4, 5, 6, 7, 8, 9, 10].map((day) => weekday.format(Date.UTC(1970, 0, day))),
  });
}

const MINUTES = words(
  'Toutes les {{n}} minutes',
  'Every {{n}} minutes',
  'Alle {{n}} Minuten',
  'Ogni {{n}} minuti',
  'Cada {{n}} minutos',
  'A cada {{n}} minutos',
);
const DAY = words(
  'Chaque jour',
  'Every day',
  'Jeden Tag',
  'Ogni giorno',
  'Cada día',
  'Todos os dias',
);
const WEEKDAY = words(
  'Du lundi au vendredi',
  'Monday to Friday',
  'Montag bis Freitag',
  'Dal lunedì al venerdì',
  'De lunes a viernes',
  'De segunda a sexta-feira',
);
const HOUR = words(
  'Chaque heure, à la minute {{mm}}',
  'Every hour, at minute {{mm}}',
  'Jede Stunde, zur Minute {{mm}}',
  'Ogni ora, al minuto {{mm}}',
  'Cada hora, en el minuto {{mm}}',
  'De hora a hora, ao minuto {{mm}}',
);
const WEEK = words(
  'Chaque {{day}} à {{time}}',
  'Every {{day}} at {{time}}',
  'Jeden {{day}} um {{time}}',
  'Ogni {{day}} alle {{time}}',
  'Cada {{day}} a las {{time}}',
  'Todas as semanas, {{day}} às {{time}}',
);
const MONTH = words(
  'Chaque mois, le {{day}} à {{time}}',
  'Every month, on day {{day}} at {{time}}',
  'Jeden Monat am {{day}}. um {{time}}',
  'Ogni mese, il {{day}} alle {{time}}',
  'Cada mes, el día {{day}} a las {{time}}',
  'Todos os meses, no dia {{day}} às {{time}}',
);
const AT = words(
  'à {{time}}',
  'at {{time}}',
  'um {{time}}',
  'alle {{time}}',
  'a las {{time}}',
  'às {{time}}',
);
