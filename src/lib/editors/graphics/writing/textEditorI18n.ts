import { DEFAULT_LOCALE, normalizeLocale, type Locale } from '@dovrane/ui/languages/locale.ts';
import { getContext, setContext } from 'svelte';
import { de } from './texts/de.ts';
import { en } from './texts/en.ts';
import { es } from './texts/es.ts';
import { fr, type WritingTexts } from './texts/fr.ts';
import { it } from './texts/it.ts';
import { pt } from './texts/pt.ts';

export const TEXT_EDITOR_DICTIONARIES: Readonly<Record<Locale, WritingTexts>> = {
  fr,
  en,
  de,
  es,
  it,
  pt,
};

export type TextEditorTranslator = (
  key: keyof WritingTexts,
  values?: Readonly<Record<string, string | number>>,
) => string;

/** Locales may be written as "de-CH" or "de_CH"; French stands in for languages that are not here. */
export const textEditorDictionaryFor = (locale = ''): WritingTexts =>
  TEXT_EDITOR_DICTIONARIES[normalizeLocale(locale.replace('_', '-')) ?? DEFAULT_LOCALE];

export function textEditorTranslator(locale?: string): TextEditorTranslator {
  const texts = textEditorDictionaryFor(locale);
  return (key, values = {}) =>
    texts[key].replace(/\{(\w+)\}/g, (whole, name: string) => String(values[name] ?? whole));
}

const KEY = Symbol('text-editor-i18n');

/** For what stands over a text; it asks for the language each time, so that another one shows at once. */
export function provideTextEditorI18n(locale: () => string): TextEditorTranslator {
  return setContext<TextEditorTranslator>(KEY, (key, values) =>
    textEditorTranslator(locale())(key, values),
  );
}

export const useTextEditorI18n = (): TextEditorTranslator =>
  getContext<TextEditorTranslator | undefined>(KEY) ?? textEditorTranslator();
