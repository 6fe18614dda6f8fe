/**
 * The locale in which the platform writes dates for an interface language. English texts are
 * international, and a bare "en" would date them the American way.
 */
export function formatLocale(locale: string): string {
  return locale === 'en' ? 'en-GB' : locale;
}
