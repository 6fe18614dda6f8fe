import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Known, Request } from '../../area/scenario.ts';
import { searchText } from '../../common/searchText.ts';

/**
 * Reads "The parents' evening is on 12 May at seven": what takes place, the day and the time as
 * `note_date` wants them, and when it is in the person's own words. Undefined for other words.
 */
export function readDatedWords({ text, plain, locale }: Request): Known | undefined {
  const said = dated(locale).exec(plain);
  const { title = '', before = '', day = '', month = '', year, rest = '' } = said?.groups ?? {};
  const monthNumber = monthsIn(locale).findIndex((name) => name.startsWith(month)) + 1;
  if (!said || monthNumber === 0) return undefined;
  const named = text.slice(0, title.length).replace(ARTICLE, '');
  return {
    event: named.charAt(0).toLocaleUpperCase(locale) + named.slice(1),
    when: text.slice(title.length + before.length).replace(/[\s.!]+$/, ''),
    day: [year, twoDigits(monthNumber), twoDigits(Number(day))].filter(Boolean).join('-'),
    time: timeIn(rest, locale),
  };
}

const ARTICLE =
  /^(the|our|le|la|les|l['’]|der|die|das|il|lo|i|gli|el|los|las|o|a|os|as)(?: |(?<=['’]))/i;

/** What stands between a thing and its date, in plain letters. */
const TAKES_PLACE: Record<Locale, string> = {
  en: '(?:is|will be|takes place|starts|begins|has moved|was moved)(?: now)?(?: to| on)*',
  fr: '(?:est|sera|a lieu|aura lieu|se tient|commence|est (?:reporte|deplace)e?)(?: au| le)*',
  de: '(?:ist|findet|beginnt|startet)(?: jetzt| neu)?(?: am| vom)*',
  it: '(?:e|sara|si tiene|si svolge|inizia|comincia)(?: stat[oa] spostat[oa])?(?: al| il| l)*',
  es: '(?:es|sera|tiene lugar|se celebra|empieza|comienza)(?: el| al)*',
  pt: '(?:e|sera|realiza-se|tem lugar|comeca)(?: a| no| em)*(?: dia)?',
};

const dated = (locale: Locale) =>
  new RegExp(
    `^(?<title>.{2,100}?)(?<before> ${TAKES_PLACE[locale]} )(?:\\p{L}+,? (?:the |den )?)?` +
      '(?:(?<day>\\d{1,2})(?:st|nd|rd|th|er|\\.|º|°)? (?:of |de )?(?<month>\\p{L}{3,})' +
      '|(?<month>\\p{L}{3,}) (?<day>\\d{1,2})(?:st|nd|rd|th)?)' +
      '(?:,? (?:de |del )?(?<year>\\d{4}))?(?<rest>.*)$',
    'u',
  );

/** In plain letters, from January on. */
function monthsIn(locale: Locale): string[] {
  const format = new Intl.DateTimeFormat(locale, { month: 'long', timeZone: 'UTC' });
  return Array.from({ length: 12 }, (_, month) =>
    searchText(format.format(Date.UTC(2027, month, 1))),
  );
}

/** From one to twelve. */
const HOURS: Record<Locale, readonly string[]> = {
  en: 'one two three four five six seven eight nine ten eleven twelve'.split(' '),
  fr: 'une deux trois quatre cinq six sept huit neuf dix onze douze'.split(' '),
  de: 'eins zwei drei vier funf sechs sieben acht neun zehn elf zwolf'.split(' '),
  it: 'una due tre quattro cinque sei sette otto nove dieci undici dodici'.split(' '),
  es: 'una dos tres cuatro cinco seis siete ocho nueve diez once doce'.split(' '),
  pt: 'uma duas tres quatro cinco seis sete oito nove dez onze doze'.split(' '),
};

const TIME =
  /(?<!\p{L})(?:at|from|a las?|a|des|um|ab|alle|ore|as)\s+(?<hour>\d{1,2}|\p{L}+)(?:\s?[:.h]\s?(?<minute>\d{2}))?(?!\d)/u;
const MORNING =
  /(?<!\p{L})(am|a\.m|morning|matin|morgens?|fruh|mattin\p{L}*|manana|manha)(?!\p{L})/u;

/** As "19:00"; empty when none is named. */
function timeIn(words: string, locale: Locale): string {
  const { hour = '', minute = '00' } = TIME.exec(words)?.groups ?? {};
  const written = HOURS[locale].indexOf(hour) + 1;
  const count = written || Number(hour);
  if (hour === '' || !(count < 24)) return '';
  const isAfternoon = /(?<!\p{L})(pm|p\.m)(?!\p{L})/u.test(words);
  // Whoever says "at seven" of something to come means the evening.
  const isHalf = written > 0 || locale === 'en';
  const later = count < 12 && (isAfternoon || (isHalf && count < 8 && !MORNING.test(words)));
  return `${twoDigits(count + (later ? 12 : 0))}:${minute}`;
}

const twoDigits = (part: number) => String(part).padStart(2, '0');
