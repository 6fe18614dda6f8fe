import { getContext, setContext } from 'svelte';
import { ar } from './ar.ts';
import { bg } from './bg.ts';
import { cs } from './cs.ts';
import { da } from './da.ts';
import { de } from './de.ts';
import { el } from './el.ts';
import { en, type PlayerDictionary } from './en.ts';
import { es } from './es.ts';
import { fi } from './fi.ts';
import { fr } from './fr.ts';
import { he } from './he.ts';
import { hi } from './hi.ts';
import { hu } from './hu.ts';
import { id } from './id.ts';
import { it } from './it.ts';
import { ja } from './ja.ts';
import { ko } from './ko.ts';
import { ms } from './ms.ts';
import { nb } from './nb.ts';
import { nl } from './nl.ts';
import { pl } from './pl.ts';
import { pt } from './pt.ts';
import { ro } from './ro.ts';
import { sk } from './sk.ts';
import { sv } from './sv.ts';
import { tr } from './tr.ts';
import { vi } from './vi.ts';
import { zh } from './zh.ts';

export const PLAYER_DICTIONARIES: Readonly<Record<string, PlayerDictionary>> = {
  ar,
  bg,
  cs,
  da,
  de,
  el,
  en,
  es,
  fi,
  fr,
  he,
  hi,
  hu,
  id,
  it,
  ja,
  ko,
  ms,
  nb,
  nl,
  pl,
  pt,
  ro,
  sk,
  sv,
  tr,
  vi,
  zh,
};

export type PlayerTranslator = (
  key: keyof PlayerDictionary,
  params?: Readonly<Record<string, string | number>>,
) => string;

/** What older programs and devices call some languages. */
const ALIASES: Readonly<Record<string, string>> = { no: 'nb', nn: 'nb', iw: 'he', in: 'id' };

/** The dictionary for "fr-CH" is that of French. */
export function dictionaryFor(locale: string): PlayerDictionary | undefined {
  const [language = ''] = locale.toLowerCase().split(/[-_]/);
  const known = ALIASES[language] ?? language;
  return Object.hasOwn(PLAYER_DICTIONARIES, known) ? PLAYER_DICTIONARIES[known] : undefined;
}

const KEY = 'dovrane.lesson.locale';

/** The root of a player says which language its lesson is in. */
export const providePlayerLocale = (locale: () => string): void => {
  setContext(KEY, locale);
};

/** Asked for while a component is made: it speaks the language of the lesson, else that of the page, else English. */
export function usePlayerI18n(): PlayerTranslator {
  const locale = getContext<(() => string) | undefined>(KEY);
  return (key, params) => {
    const dictionary =
      dictionaryFor(locale?.() ?? '') ?? dictionaryFor(document.documentElement.lang) ?? en;
    return filled(dictionary[key], params);
  };
}

const filled = (text: string, params: Readonly<Record<string, string | number>> = {}) =>
  text.replace(/\{(\w+)\}/g, (place, name: string) => `${params[name] ?? place}`);
