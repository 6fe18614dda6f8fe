import { formatLocale } from './formatLocale.ts';

type Unit = Intl.RelativeTimeFormatUnit;
type Style = Intl.RelativeTimeFormatStyle;

/** One and several of a unit, then the words for none, one and two of them back, where there are any. */
type Words = readonly [one: string, several: string, ...instead: string[]];

/**
 * The ages that pages write as they start, in the platform's words. Making its formatter would hold
 * them back.
 */
const AGES: Readonly<Record<string, { ago: string } & Partial<Record<Unit, Words>>>> = {
  'de-CH': {
    ago: 'vor #',
    second: ['Sekunde', 'Sekunden', 'jetzt'],
    minute: ['Minute', 'Minuten'],
    hour: ['Stunde', 'Stunden'],
    day: ['Tag', 'Tagen', 'heute', 'gestern', 'vorgestern'],
  },
  'en-GB': {
    ago: '# ago',
    second: ['second', 'seconds', 'now'],
    minute: ['minute', 'minutes'],
    hour: ['hour', 'hours'],
    day: ['day', 'days', 'today', 'yesterday'],
  },
  'pt-PT': {
    ago: 'há #',
    second: ['segundo', 'segundos', 'agora'],
    minute: ['minuto', 'minutos'],
    hour: ['hora', 'horas'],
    day: ['dia', 'dias', 'hoje', 'ontem', 'anteontem'],
  },
  es: {
    ago: 'hace #',
    second: ['segundo', 'segundos', 'ahora'],
    minute: ['minuto', 'minutos'],
    hour: ['hora', 'horas'],
    day: ['día', 'días', 'hoy', 'ayer', 'anteayer'],
  },
  fr: {
    ago: 'il y a #',
    second: ['seconde', 'secondes', 'maintenant'],
    minute: ['minute', 'minutes'],
    hour: ['heure', 'heures'],
    day: ['jour', 'jours', 'aujourd’hui', 'hier', 'avant-hier'],
  },
  it: {
    ago: '# fa',
    second: ['secondo', 'secondi', 'ora'],
    minute: ['minuto', 'minuti'],
    hour: ['ora', 'ore'],
    day: ['giorno', 'giorni', 'oggi', 'ieri', 'l’altro ieri'],
  },
};

/** "5 minutes ago", "yesterday", "in 2 days": amounts of the past are negative. */
export function relativeTime(
  locale: string,
  amount: number,
  unit: Unit,
  style: Style = 'long',
): string {
  const known = style === 'long' && amount <= 0 ? knownAge(locale, -amount, unit) : undefined;
  return known ?? formatOf(locale, style).format(amount, unit);
}

function knownAge(locale: string, count: number, unit: Unit): string | undefined {
  const ages = AGES[formatLocale(locale)];
  const words = ages?.[unit];
  if (!words) return undefined;
  const [one, several, ...instead] = words;
  if (instead[count] !== undefined || count === 0) return instead[count];
  return ages.ago.replace('#', `${count} ${count === 1 ? one : several}`);
}

const formats = new Map<string, Intl.RelativeTimeFormat>();

/** Formatters are slow to make, and a list writes many ages in one form. */
function formatOf(locale: string, style: Style): Intl.RelativeTimeFormat {
  const key = `${locale} ${style}`;
  let format = formats.get(key);
  if (!format) {
    format = new Intl.RelativeTimeFormat(formatLocale(locale), { numeric: 'auto', style });
    formats.set(key, format);
  }
  return format;
}
