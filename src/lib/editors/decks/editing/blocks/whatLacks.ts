import { missingIn } from '@dovrane/engines/lessons/kinds/faults.ts';
import type { EditorText, EditorTranslator } from '../texts/editorTexts.ts';
import { cardFaults, faultyRow, type CardFault } from './cardFaults.ts';
import { storedRecord, type EditRecord } from './editRecords.ts';
import { labelOf } from './plainFields.ts';

const FAULTS = {
  nothingAsked: 'faultNothingAsked',
  nothingWritten: 'faultNothingWritten',
  sceneWithoutText: 'faultSceneWithoutText',
  fewAnswers: 'faultFewAnswers',
  groupWithoutName: 'faultGroupWithoutName',
  noneRight: 'faultNoneRight',
  severalRight: 'faultSeveralRight',
  noBlank: 'faultNoBlank',
  blankWithoutAnswer: 'faultBlankWithoutAnswer',
  nothingToOrder: 'faultNothingToOrder',
  nothingToMatch: 'faultNothingToMatch',
  itemWithoutCategory: 'faultItemWithoutCategory',
  outOfScale: 'faultOutOfScale',
  outOfReach: 'faultOutOfReach',
  noScale: 'pnlMaxAboveMin',
  wordTwice: 'faultWordTwice',
  pictureWithoutWords: 'faultPictureWithoutWords',
} as const satisfies Record<CardFault, EditorText>;

/** What keeps people from working with a block, as its card and the slide say it; "" for nothing. */
export function whatLacks(edit: EditRecord, t: EditorTranslator): string {
  const [missing] = missingIn(edit.kind, storedRecord(edit));
  if (missing !== undefined) return t('cardMissing', { field: t(labelOf(edit.kind, missing)) });
  const [fault] = cardFaults(edit);
  return fault ? `${whereIn(edit, t)}${t(FAULTS[fault])}` : '';
}

/** Which question or scene is meant: it may not be the open one. */
function whereIn(edit: EditRecord, t: EditorTranslator): string {
  const n = faultyRow(edit);
  if (n === 0) return '';
  return `${t(edit.kind === 'quiz' ? 'cardQuestionN' : 'cardSceneN', { n })} · `;
}
