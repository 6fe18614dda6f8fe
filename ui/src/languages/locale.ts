/** The languages of the interface. French holds every text first and fills in for the others. */
export const SUPPORTED_LOCALES = ['en', 'fr', 'it', 'de', 'es', 'pt'] as const;
export type Locale = (typeof SUPPORTED_LOCALES)[number];

export const DEFAULT_LOCALE: Locale = 'fr';

/** The languages as a person looks for them: each by its own name. */
export const uiLanguages: readonly { code: Locale; nativeName: string }[] = [
  { code: 'en', nativeName: 'English' },
  { code: 'fr', nativeName: 'Français' },
  { code: 'it', nativeName: 'Italiano' },
  { code: 'de', nativeName: 'Deutsch' },
  { code: 'es', nativeName: 'Español' },
  { code: 'pt', nativeName: 'Português' },
];

/** The options of a language select; the first follows the system and is labelled by the caller. */
export function languageChoices(systemLabel: string): { value: string; label: string }[] {
  return [
    { value: '', label: systemLabel },
    ...uiLanguages.map(({ code, nativeName }) => ({ value: code, label: nativeName })),
  ];
}

/** Reads a language tag: "fr-CH" gives "fr", a language that the interface lacks gives null. */
export function normalizeLocale(tag: unknown): Locale | null {
  if (typeof tag !== 'string') return null;
  const language = languageOf(tag).trim().toLowerCase();
  return SUPPORTED_LOCALES.find((locale) => locale === language) ?? null;
}

/** The part of a tag that names the language: "de" of "de-CH". */
export function languageOf(tag: string): string {
  return tag.split('-', 1)[0] ?? '';
}

/** Turns a language setting, a code or "system", into a language of the interface. */
export function resolveLocale(setting: unknown, fallback?: unknown): Locale {
  return (
    (setting === 'system' ? null : normalizeLocale(setting)) ??
    normalizeLocale(fallback) ??
    DEFAULT_LOCALE
  );
}

/** The language that an address asks for with `?lang=`. */
export function localeFromQuery(query: string): Locale | null {
  return normalizeLocale(new URLSearchParams(query).get('lang'));
}
