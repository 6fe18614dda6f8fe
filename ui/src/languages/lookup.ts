import { DEFAULT_LOCALE, type Locale } from './locale.ts';
import { fillTemplate, type TextParams } from './template.ts';
import type { Dictionary, TextsByLocale } from './translation.ts';

/** What a page says from the start, by language. */
const installed = new Map<string, Dictionary>();
/** What was fetched beside it, by language; all those are listed whose texts somebody has needed. */
const further = new Map<TextsByLocale, Map<string, Dictionary>>();

/** Makes loaded texts available to `dynamicTextIn`, for as long as the page lives. */
export function installDictionary(locale: string, dictionary: Dictionary): void {
  installed.set(locale, dictionary);
}

/** Whether it is known what a language says from the start. */
export function isInstalled(locale: string): boolean {
  return installed.has(locale);
}

/** Fetches what somebody says in a language, and makes it available too. */
export async function fetchTexts(locale: Locale, texts: TextsByLocale): Promise<void> {
  const fetched = further.get(texts) ?? new Map<string, Dictionary>();
  further.set(texts, fetched);
  if (!fetched.has(locale)) fetched.set(locale, (await texts[locale]()).default);
}

/** What somebody has needed in another language, and this one lacks. */
export function lackingTexts(locale: Locale): TextsByLocale[] {
  return [...further].filter(([, fetched]) => !fetched.has(locale)).map(([texts]) => texts);
}

/** The text of a key in a given language; an unknown key comes back as it is. */
export function dynamicTextIn(locale: string, key: string, params?: TextParams): string {
  const text = find(spoken(locale), key) ?? find(DEFAULT_LOCALE, key) ?? key;
  return fillTemplate(text, locale, params);
}

/** Whether the language itself holds a text at the key, whatever French would fill in. */
export function hasTextIn(locale: string, key: string): boolean {
  return find(spoken(locale), key) !== undefined;
}

/** French stands in for a language in which a page could not start. A player alone has no start to speak of. */
function spoken(locale: string): string {
  return installed.size === 0 || isInstalled(locale) ? locale : DEFAULT_LOCALE;
}

function find(locale: string, key: string): string | undefined {
  const path = key.split('.');
  const ofStart = textAt(installed.get(locale), path);
  if (ofStart !== undefined) return ofStart;
  // A group such as "chat" has texts at several places, but no key stands in two.
  for (const fetched of further.values()) {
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
