import { normalizeLocale, DEFAULT_LOCALE } from '@dovrane/ui/languages/locale.ts';
import type { AreaTexts, ParamsOf, PlainTextKey, TextKey } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import type french from './fr.ts';

export type EditorTexts = typeof french;

/** All that the editor of presentations says; it comes with the editor. */
export const editorTexts: AreaTexts = {
  fr: () => import('./fr.ts'),
  en: () => import('./en.ts'),
  de: () => import('./de.ts'),
  it: () => import('./it.ts'),
  es: () => import('./es.ts'),
  pt: () => import('./pt.ts'),
};

export type EditorText = TextKey extends infer Key
  ? Key extends `deckEditor.${infer Rest}`
    ? Rest
    : never
  : never;

/** Those that stand as they are, for lists of names. */
export type PlainEditorText = PlainTextKey extends infer Key
  ? Key extends `deckEditor.${infer Rest}`
    ? Rest
    : never
  : never;

export type EditorTranslator = <Key extends EditorText>(
  key: Key,
  ...params: ParamsOf<`deckEditor.${Key}`>
) => string;

/** Speaks the language of a tag such as "de-CH"; `editorTexts` must have been brought. */
export function editorTranslator(tag: string): EditorTranslator {
  const locale = normalizeLocale(tag.replace('_', '-')) ?? DEFAULT_LOCALE;
  return (key, ...params) => textIn(locale, `deckEditor.${key}`, ...params);
}
