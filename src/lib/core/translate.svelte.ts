/**
 * The interface's texts, in the language that is in use.
 *
 * In a component, call `t('errorPage.retry')` or `t('files.saveFailed', { name })` in the markup, in
 * `$derived` or in an effect: it is drawn again when the language changes. So is what reads
 * `currentLocale()`. A key that is put together at run time goes through `dynamicText`. Modules that
 * run outside a page too take `textIn` of `texts/lookup.ts`, which is told the language.
 */
import {
  DEFAULT_LOCALE,
  localeFromQuery,
  normalizeLocale,
  resolveLocale,
  type Locale,
} from '@dovrane/ui/languages/locale.ts';
import {
  dynamicTextIn,
  fetchTexts,
  hasTextIn,
  installDictionary,
  isInstalled,
  lackingTexts,
} from '@dovrane/ui/languages/lookup.ts';
import type { TextParams } from '@dovrane/ui/languages/template.ts';
import type { Dictionary } from '@dovrane/ui/languages/translation.ts';
import { sharedCookieDomain } from '@dovrane/ui/theme/sharedCookie.ts';
import { untrack } from 'svelte';
import { isWeb } from './platform.ts';
import type { AreaTexts, ParamsOf, TextKey } from './texts/dictionary.ts';
import { loadDictionary, textIn } from './texts/lookup.ts';

/** A record and not the bare code, so that setting a language again draws its new texts. */
let active = $state.raw({ locale: initialLocale() });

/** The language in use. `setLocale` changes it. */
export function currentLocale(): Locale {
  return active.locale;
}

/** A text in the language in use, drawn again when that changes. */
export function t<Key extends TextKey>(key: Key, ...params: ParamsOf<Key>): string {
  return textIn(active.locale, key, ...params);
}

/** A text as it reads now, for messages that are written once; an effect does not follow it. */
export function translate<Key extends TextKey>(key: Key, ...params: ParamsOf<Key>): string {
  return untrack(() => t(key, ...params));
}

/** As `t`, for a key that no type knows; a key without a text comes back as it is. */
export function dynamicText(key: string, params?: TextParams): string {
  return dynamicTextIn(active.locale, key, params);
}

/** Whether the language in use holds a text at the key itself. */
export function hasTranslation(key: string): boolean {
  return hasTextIn(active.locale, key);
}

/** Changes the language at once; its texts must be installed. `switchLocale` fetches them first. */
export function setLocale(locale: Locale): void {
  active = { locale };
  markPage(locale);
}

/** Fetches the texts of a language, then changes to it; when that fails, the old one stays. */
export async function switchLocale(locale: Locale): Promise<void> {
  // So it is whenever a page starts, and nothing that stands there is to be drawn anew.
  if (locale === active.locale && isInstalled(locale)) return markPage(locale);
  let dictionary: Dictionary | undefined;
  do {
    [dictionary] = await Promise.all([
      loadDictionary(locale),
      ...lackingTexts(locale).map((texts) => fetchTexts(locale, texts)),
    ]);
    // The person may have come to another area meanwhile.
  } while (lackingTexts(locale).length > 0);
  if (dictionary) installDictionary(locale, dictionary);
  setLocale(locale);
}

/** Fetches what areas say. A language that is on its way brings it too, since it was asked for. */
export async function bringTexts(...areas: readonly (AreaTexts | undefined)[]): Promise<void> {
  const { locale } = active;
  await Promise.all(areas.map((texts) => texts && fetchTexts(locale, texts)));
}

/** Applies a language setting: a code, or "system" for the language in `fallback`. */
export function applyLocaleSetting(setting: unknown, fallback?: unknown): Promise<void> {
  return switchLocale(resolveLocale(setting, fallback));
}

/** What to write so that the choice holds here, or on all pages of the product's own domain. */
export function localeCookies(locale: Locale, domain?: string): string[] {
  const cookie = `dovrane.locale=${locale};path=/;max-age=31536000;samesite=lax`;
  return domain
    ? ['dovrane.locale=;path=/;max-age=0', `${cookie};domain=${domain};secure`]
    : [cookie];
}

function markPage(locale: Locale): void {
  if (typeof document === 'undefined') return;
  const root = document.documentElement;
  // Even the same language, set again, has the whole page styled anew.
  if (root.lang !== locale) root.lang = locale;
  for (const cookie of localeCookies(locale, sharedCookieDomain(location.hostname)))
    writeCookie(cookie);
}

function initialLocale(): Locale {
  if (typeof window === 'undefined') return DEFAULT_LOCALE;
  const root = document.documentElement;
  const stamped = isWeb ? normalizeLocale(root.lang) : null;
  if (stamped) return stamped;
  const locale = localeOfReader();
  if (!isWeb) root.lang = locale;
  return locale;
}

function localeOfReader(): Locale {
  try {
    return (
      localeFromQuery(location.search) ??
      normalizeLocale(storedLocale()) ??
      normalizeLocale(navigator.language) ??
      DEFAULT_LOCALE
    );
  } catch {
    // Storage may be refused, or hold what is no JSON.
    return DEFAULT_LOCALE;
  }
}

function storedLocale(): unknown {
  const config: unknown = JSON.parse(localStorage.getItem('dovrane.web.config') ?? 'null');
  return typeof config === 'object' && config !== null && 'locale' in config
    ? config.locale
    : undefined;
}

function writeCookie(cookie: string): void {
  try {
    document.cookie = cookie;
  } catch {
    // A page that may not write cookies keeps its language until it is left.
  }
}
