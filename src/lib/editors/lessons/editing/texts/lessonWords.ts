import type { AreaTexts, ParamsOf, PlainTextKey, TextKey } from '#lib/core/texts/dictionary.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type panel from '../properties/texts/fr.ts';
import type french from './fr.ts';

export type LessonEditorTexts = typeof french | typeof panel;

/** All that the editor of lessons says; it comes with the editor. */
export const lessonTexts: AreaTexts = {
  fr: () => import('./fr.ts'),
  en: () => import('./en.ts'),
  de: () => import('./de.ts'),
  it: () => import('./it.ts'),
  es: () => import('./es.ts'),
  pt: () => import('./pt.ts'),
};

type WordIn<Key> = Key extends `lessonEditor.${infer Rest}` ? Rest : never;

export type LessonWord = WordIn<TextKey>;
/** Those that stand as they are, for lists of names. */
export type PlainLessonWord = WordIn<PlainTextKey>;

export type LessonWords = <Key extends LessonWord>(
  key: Key,
  ...params: ParamsOf<`lessonEditor.${Key}`>
) => string;

/** Speaks the language in use; `lessonTexts` must have been brought. */
export const lessonWords =
  (): LessonWords =>
  (key, ...params) =>
    t(`lessonEditor.${key}`, ...params);
