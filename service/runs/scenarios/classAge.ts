import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Request } from '../../area/scenario.ts';
import { plainText } from '../courtesy.ts';

export interface ClassAge {
  /** In years; of several the youngest. */
  from: number;
  /** As it is written: "9", "8–10" or "18+". */
  years: string;
}

/** The age that an answer names: "They are nine", "8 à 10 ans", "eine 4. Klasse". */
export function ageInAnswer({ plain, locale }: Request): ClassAge | undefined {
  const text = withDigits(plain, locale);
  const isBare = text.split(' ').length <= 8 && !DURATION.test(text);
  return readAge(text) ?? (isBare ? ageOf(LAST_NUMBERS.exec(text)) : undefined);
}

/** The age that a request names by the way: "a lesson on tides for nine-year-olds". */
export function ageInRequest({ plain, locale }: Request): ClassAge | undefined {
  const [, audience] = /\b(?:for|pour|fur|per|para)\b(.*)$/.exec(withDigits(plain, locale)) ?? [];
  return audience === undefined ? undefined : readAge(audience);
}

/** The age that a memory names: "My class has 22 pupils, nine years old". */
export const ageInMemory = (text: string, locale: Locale): ClassAge | undefined =>
  readAge(withDigits(plainText(text), locale));

function readAge(text: string): ClassAge | undefined {
  const grade = GRADE.exec(text);
  if (grade) {
    // The first year of school begins at six.
    const from = Number(grade[1] ?? grade[2]) + 5;
    return { from, years: `${from}–${from + 1}` };
  }
  if (BEFORE_SCHOOL.test(text)) return { from: 4, years: '4–6' };
  if (ADULTS.test(text)) return { from: 18, years: '18+' };
  return ageOf(YEARS.exec(text));
}

function ageOf(found: RegExpExecArray | null): ClassAge | undefined {
  const [, first, last] = found ?? [];
  const from = Number(first);
  if (first === undefined || from < YOUNGEST) return undefined;
  return { from, years: last === undefined ? first : `${first}–${last}` };
}

const YOUNGEST = 3;

// All in plain letters.
const NUMBERS =
  /\b(\d{1,2})(?:(?: ?[-–/] ?| (?:to|and|or|a|et|ou|bis|und|oder|e|o|y|u) )(\d{1,2}))?(?!\d)/;
const LAST_NUMBERS = new RegExp(`${NUMBERS.source}[\\s.!?]*$`);
const YEARS = new RegExp(`${NUMBERS.source}[ -]*(?:years?|yrs?|ans?|jahr|anni|anos)`);
const GRADE =
  /\b(\d{1,2})(?:\.|st|nd|rd|th|º|°|ª)?[ºª]? ?(?:klasse|grade|elementare|de primaria|ano)\b|\bgrade (\d{1,2})\b/;
const BEFORE_SCHOOL =
  /\b(kindergarten\w*|preschool\w*|(ecole )?maternelle|scuola dell'infanzia|(educacion )?infantil|pre-escolar)\b/;
const ADULTS = /\b(adults?|adultes?|erwachsenen?|adulti|adultos)\b/;
const DURATION = /\d ?(min|h\b|hour|heure|uhr|stunde|ora\b|ore\b|hora)/;

function withDigits(plain: string, locale: Locale): string {
  return NUMBER_WORDS[locale].reduce(
    // German writes "neunjährige" in one word.
    (text, word, at) =>
      text.replace(new RegExp(`\\b${word}(?=jahr|\\b)`, 'g'), String(at + FIRST_WORD)),
    plain,
  );
}

const FIRST_WORD = 4;
const NUMBER_WORDS: Record<Locale, readonly string[]> = {
  en: 'four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen'.split(
    ' ',
  ),
  fr: 'quatre cinq six sept huit neuf dix onze douze treize quatorze quinze seize'.split(' '),
  de: 'vier funf sechs sieben acht neun zehn elf zwolf dreizehn vierzehn funfzehn sechzehn'.split(
    ' ',
  ),
  it: 'quattro cinque sei sette otto nove dieci undici dodici tredici quattordici quindici sedici'.split(
    ' ',
  ),
  es: 'cuatro cinco seis siete ocho nueve diez once doce trece catorce quince dieciseis'.split(' '),
  pt: 'quatro cinco seis sete oito nove dez onze doze treze catorze quinze dezasseis'.split(' '),
};
