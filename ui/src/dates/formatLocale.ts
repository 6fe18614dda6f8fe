/** Where our texts come from, for languages that the platform would take for another region's. */
const REGIONS: Readonly<Record<string, string>> = { de: 'de-CH', en: 'en-GB', pt: 'pt-PT' };

/**
 * The locale in which the platform writes dates and numbers for an interface language. A bare "en"
 * would date them the American way, and a bare "de" would write thousands as nobody does here.
 */
export function formatLocale(locale: string): string {
  return REGIONS[locale] ?? locale;
}
