import { normalizeLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import { dynamicTextIn } from '@dovrane/ui/languages/lookup.ts';
import type { Dictionary } from '@dovrane/ui/languages/translation.ts';
import type { ParamsOf, TextKey } from './dictionary.ts';

/** What is said from the start. */
const LOADERS: Record<Locale, () => Promise<Dictionary>> = {
  en: async () => (await import('./en.ts')).en,
  fr: async () => (await import('./fr.ts')).fr,
  it: async () => (await import('./it.ts')).it,
  de: async () => (await import('./de.ts')).de,
  es: async () => (await import('./es.ts')).es,
  pt: async () => (await import('./pt.ts')).pt,
};

/** Fetches what a language says from the start; undefined for one that the interface lacks. */
export async function loadDictionary(locale: string): Promise<Dictionary | undefined> {
  const known = normalizeLocale(locale);
  return known === locale ? LOADERS[known]() : undefined;
}

/** The text of a key in a given language. */
export function textIn<Key extends TextKey>(
  locale: string,
  key: Key,
  ...[params]: ParamsOf<Key>
): string {
  return dynamicTextIn(locale, key, params);
}
