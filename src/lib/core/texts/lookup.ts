import type { Dictionary, ParamsOf, TextKey } from './dictionary.ts';
import { DEFAULT_LOCALE, normalizeLocale, type Locale } from './locale.ts';
import { fillTemplate, type TextParams } from './template.ts';

const LOADERS: Record<Locale, () => Promise<Dictionary>> = {
  en: async () => (await import('./en.ts')).en,
  fr: async () => (await import('./fr.ts')).fr,
  it: async () => (await import('./it.ts')).it,
  de: async () => (await import('./de.ts')).de,
  es: async () => (await import('./es.ts')).es,
  pt: async () => (await import('./pt.ts')).pt,
};

const installed = new Map<string, Dictionary>();

/** Fetches the texts of a language; undefined for a language that the interface lacks. */
export async function loadDictionary(locale: string): Promise<Dictionary | undefined> {
  const known = normalizeLocale(locale);
  return known === locale ? LOADERS[known]() : undefined;
}

/** Makes loaded texts available to `textIn`, for as long as the page or the service runs. */
export function installDictionary(locale: string, dictionary: Dictionary): void {
  installed.set(locale, dictionary);
}

/** The text of a key in a given language; the service uses it for the language of each person. */
export function textIn<Key extends TextKey>(
  locale: string,
  key: Key,
  ...[params]: ParamsOf<Key>
): string {
  return dynamicTextIn(locale, key, params);
}

/** As `textIn`, for a key that is put together or received; an unknown one comes back as it is. */
export function dynamicTextIn(locale: string, key: string, params?: TextParams): string {
  const text = find(dictionaryOf(locale), key) ?? find(installed.get(DEFAULT_LOCALE), key) ?? key;
  return fillTemplate(text, locale, params);
}

/** Whether the language itself holds a text at the key, whatever French would fill in. */
export function hasTextIn(locale: string, key: string): boolean {
  return find(dictionaryOf(locale), key) !== undefined;
}

function dictionaryOf(locale: string): Dictionary | undefined {
  return installed.get(locale) ?? installed.get(DEFAULT_LOCALE);
}

function find(dictionary: Dictionary | undefined, key: string): string | undefined {
  let place: string | Dictionary | undefined = dictionary;
  for (const name of key.split('.')) {
    if (typeof place !== 'object' || !Object.hasOwn(place, name)) return undefined;
    place = place[name];
  }
  return typeof place === 'string' ? place : undefined;
}
