import { DEFAULT_LOCALE, type Locale } from '@dovrane/ui/languages/locale.ts';
import { dynamicTextIn } from '@dovrane/ui/languages/lookup.ts';
import type {
  ParamNameIn,
  ParamsNamed,
  ParamsByKey,
  TextsByLocale,
} from '@dovrane/ui/languages/translation.ts';
import { getContext, setContext } from 'svelte';
import type french from './fr.ts';

/** What questions and other blocks say; it comes with the first of them. */
export const blockTexts: TextsByLocale = {
  fr: () => import('./fr.ts'),
  en: () => import('./en.ts'),
  de: () => import('./de.ts'),
  it: () => import('./it.ts'),
  es: () => import('./es.ts'),
  pt: () => import('./pt.ts'),
};

export type BlockTranslator = <Key extends keyof (typeof french)['blocks']>(
  key: Key,
  ...params: ParamsNamed<ParamNameIn<ParamsByKey<typeof french>, `blocks.${Key}`>>
) => string;

const CONTEXT = Symbol('presentation-editor-i18n');

/** Speaks to all components below, in a language in which `blockTexts` have been fetched. */
export function provideEditorI18n(getLocale: () => Locale): BlockTranslator {
  const t: BlockTranslator = (key, ...[params]) =>
    dynamicTextIn(getLocale(), `blocks.${key}`, params);
  setContext(CONTEXT, t);
  return t;
}

export const useEditorI18n = (): BlockTranslator =>
  getContext<BlockTranslator | undefined>(CONTEXT) ??
  ((key, ...[params]) => dynamicTextIn(DEFAULT_LOCALE, `blocks.${key}`, params));
