import { t } from '#lib/core/translate.svelte.ts';
import type { ParamsOf, TextKey } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import type { SheetLabels } from './grid/sheetLabels.ts';

export const sheetLabels = (): SheetLabels => ({
  sheets: t('artifactPanel.workbookSheets'),
  sheetEmpty: t('artifactPanel.workbookSheetEmpty'),
  sheetWriting: t('artifactPanel.workbookSheetWriting'),
  sheetWritingText: t('artifactPanel.workbookSheetWritingText'),
  sheetPlanned: t('artifactPanel.workbookSheetPlanned'),
  sheetPlannedText: t('artifactPanel.workbookSheetPlannedText'),
  howToLeave: t('sheets.howToLeave'),
  tooMany: t('sheets.tooMany'),
});

type SheetText = TextKey extends infer Key
  ? Key extends `sheets.${infer Rest}`
    ? Rest
    : never
  : never;

/** What the stage says, in the language of whoever it was opened for. */
export const sheetStageT =
  (locale: string) =>
  <Key extends SheetText>(key: Key, ...params: ParamsOf<`sheets.${Key}`>): string =>
    textIn(locale, `sheets.${key}`, ...params);
