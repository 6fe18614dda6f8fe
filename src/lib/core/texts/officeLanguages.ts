import type { Locale } from '@dovrane/ui/languages/locale.ts';

/** As the texts of the interface are spelled, so that office programs mark no mistakes in them. */
export const OFFICE_LANGUAGES: Readonly<Record<Locale, string>> = {
  en: 'en-GB',
  fr: 'fr-CH',
  de: 'de-CH',
  it: 'it-CH',
  es: 'es-ES',
  pt: 'pt-PT',
};
