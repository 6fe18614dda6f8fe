import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { dynamicTextIn } from '@dovrane/ui/languages/lookup.ts';
import type {
  KeysOf,
  ParamNameIn,
  ParamsNamed,
  ParamsByKey,
  TextsByLocale,
} from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

/** The few words of the players; they come with the first that opens. */
export const playerTexts: TextsByLocale = {
  fr: () => import('./fr.ts'),
  en: () => import('./en.ts'),
  de: () => import('./de.ts'),
  it: () => import('./it.ts'),
  es: () => import('./es.ts'),
  pt: () => import('./pt.ts'),
};

export type PlayerTranslator = <Key extends KeysOf<typeof french>>(
  key: Key,
  ...params: ParamsNamed<ParamNameIn<ParamsByKey<typeof french>, Key>>
) => string;

/** Speaks a language in which `playerTexts` have been fetched. */
export const playerTranslator =
  (locale: Locale): PlayerTranslator =>
  (key, ...[params]) =>
    dynamicTextIn(locale, key, params);
