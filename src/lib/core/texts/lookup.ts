import { DEFAULT_LOCALE, normalizeLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import { fillTemplate, type TextParams } from '@dovrane/ui/languages/template.ts';
import type { AreaTexts, Dictionary, ParamsOf, TextKey } from './dictionary.ts';

/** What is said from the start. */
const LOADERS: Record<Locale, () => Promise<Dictionary>> = {
  en: async () => (await import('./en.ts')).en,
  fr: async () => (await import('./fr.ts')).fr,
  it: async () => (await import('./it.ts')).it,
  de: async () => (await import('./de.ts')).de,
  es: async () => (await import('./es.ts')).es,
  pt: async () => (await import('./pt.ts')).pt,
};

const installed = new Map<string, Dictionary>();
/** What areas say beside it, by language; all those are listed whose texts somebody has needed. */
const ofAreas = new Map<AreaTexts, Map<string, Dictionary>>();

/** Fetches what a language says from the start; undefined for one that the interface lacks. */
export async function loadDictionary(locale: string): Promise<Dictionary | undefined> {
  const known = normalizeLocale(locale);
  return known === locale ? LOADERS[known]() : undefined;
}

/** Makes loaded texts available to `textIn`, for as long as the page lives. */
export function installDictionary(locale: string, dictionary: Dictionary): void {
  installed.set(locale, dictionary);
}

/** Whether `textIn` knows what a language says from the start. */
export function isInstalled(locale: string): boolean {
  return installed.has(locale);
}

/** Fetches what an area says in a language, and makes it available too. */
export async function fetchTexts(locale: Locale, texts: AreaTexts): Promise<void> {
  const fetched = ofAreas.get(texts) ?? new Map<string, Dictionary>();
  ofAreas.set(texts, fetched);
  if (!fetched.has(locale)) fetched.set(locale, (await texts[locale]()).default);
}

/** What somebody has needed in another language, and this one lacks. */
export function lackingTexts(locale: Locale): AreaTexts[] {
  return [...ofAreas].filter(([, fetched]) => !fetched.has(locale)).map(([texts]) => texts);
}

/** The text of a key in a given language. */
export function textIn<Key extends TextKey>(
  locale: string,
  key: Key,
  ...[params]: ParamsOf<Key>
): string {
  return dynamicTextIn(locale, key, params);
}

/** As `textIn`, for a key that is put together or received; an unknown one comes back as it is. */
export function dynamicTextIn(locale: string, key: string, params?: TextParams): string {
  const text = find(spoken(locale), key) ?? find(DEFAULT_LOCALE, key) ?? key;
  return fillTemplate(text, locale, params);
}

/** Whether the language itself holds a text at the key, whatever French would fill in. */
export function hasTextIn(locale: string, key: string): boolean {
  return find(spoken(locale), key) !== undefined;
}

/** French stands in for a language whose own texts are not there. */
function spoken(locale: string): string {
  return isInstalled(locale) ? locale : DEFAULT_LOCALE;
}

function find(locale: string, key: string): string | undefined {
  const path = key.split('.');
  const ofStart = textAt(installed.get(locale), path);
  if (ofStart !== undefined) return ofStart;
  // A group such as "chat" has texts in several areas, but no key stands in two.
  for (const fetched of ofAreas.values()) {
    const text = textAt(fetched.get(locale), path);
    if (text !== undefined) return text;
  }
  return undefined;
}

function textAt(dictionary: Dictionary | undefined, path: readonly string[]): string | undefined {
  let place: string | Dictionary | undefined = dictionary;
  for (const name of path) {
    if (typeof place !== 'object' || !Object.hasOwn(place, name)) return undefined;
    place = place[name];
  }
  return typeof place === 'string' ? place : undefined;
}
