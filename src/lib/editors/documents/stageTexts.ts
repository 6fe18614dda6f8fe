import type { AreaTexts, ParamsOf, TextKey } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import type french from './ribbon/texts/fr.ts';

export type RibbonTexts = typeof french;

/** What the ribbon and the stage around the pages say; it comes with them. */
export const stageTexts: AreaTexts = {
  fr: () => import('./ribbon/texts/fr.ts'),
  en: () => import('./ribbon/texts/en.ts'),
  de: () => import('./ribbon/texts/de.ts'),
  it: () => import('./ribbon/texts/it.ts'),
  es: () => import('./ribbon/texts/es.ts'),
  pt: () => import('./ribbon/texts/pt.ts'),
};

export type StageText = TextKey extends infer Key
  ? Key extends `documentStage.${infer Rest}`
    ? Rest
    : never
  : never;

export type StageTexts = <Key extends StageText>(
  key: Key,
  ...params: ParamsOf<`documentStage.${Key}`>
) => string;

export const documentStageT =
  (locale: string): StageTexts =>
  (key, ...params) =>
    textIn(locale, `documentStage.${key}`, ...params);
