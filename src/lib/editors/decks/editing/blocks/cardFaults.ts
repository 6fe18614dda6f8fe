import { blockOf } from '@dovrane/engines/lessons/blocks/block.ts';
import { askedBy, blockText } from '@dovrane/engines/lessons/blocks/blockText.ts';
import { faultsOf, type BlockFault } from '@dovrane/engines/lessons/kinds/faults.ts';
import { listIn, recordIn, textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { picturesIn } from '@dovrane/engines/lessons/kinds/pictures.ts';
import {
  storedRecord,
  wordsMarkedTwice,
  type EditRecord,
  type EditRecords,
} from './editRecords.ts';
import { isPlain } from './plainFields.ts';

export type CardFault =
  | BlockFault
  | 'nothingAsked'
  | 'nothingWritten'
  | 'sceneWithoutText'
  | 'wordTwice'
  | 'pictureWithoutWords';

/** Why nobody could answer or read yet what stands on a card. */
export function cardFaults(edit: EditRecord): CardFault[] {
  const stored = storedRecord(edit);
  const wordTwice = edit.kind === 'hotText' && wordsMarkedTwice(edit.template).length > 0;
  return [
    ...lacking(edit, stored),
    ...faultsOf(edit.kind, stored),
    ...(wordTwice ? ['wordTwice' as const] : []),
    ...(isUnnamed(edit) ? ['pictureWithoutWords' as const] : []),
  ];
}

/** Whoever does not see a picture on the right of a matching could not choose it. */
const isUnnamed = (edit: EditRecord): boolean =>
  edit.kind === 'matching' &&
  edit.pairs.some(
    ({ right, rightImage, rightAlt }) => rightImage !== '' && !right.trim() && !rightAlt.trim(),
  );

function lacking(edit: EditRecord, stored: Stored): CardFault[] {
  const { kind } = edit;
  // These say which of their fields is missing.
  if (isPlain(kind)) return [];
  const isEmpty = blockText(stored).length === 0 && picturesIn(kind, stored).length === 0;
  switch (edit.kind) {
    // Answers alone ask nothing.
    case 'mcq':
    case 'trueFalse':
      return askedBy(blockOf(stored)).trim() === '' ? ['nothingAsked'] : [];
    case 'quiz': {
      const questions = rowsIn(stored, 'questions');
      return questions.length > 0 && questions.every(isAsked) ? [] : ['nothingAsked'];
    }
    case 'scenario':
      if (isEmpty) return ['nothingWritten'];
      return untoldScene(edit, stored) < 0 ? [] : ['sceneWithoutText'];
    case 'accordion':
    case 'tabs':
    case 'carousel':
    case 'flashcards':
    case 'timeline':
    case 'process':
    case 'buttonStack':
      return isEmpty ? ['nothingWritten'] : [];
    default:
      return isEmpty ? ['nothingAsked'] : [];
  }
}

const rowsIn = (stored: Stored, name: string) => listIn(stored[name]).map(recordIn);
const isAsked = (question: Stored) => textIn(question['question']).trim() !== '';

/** Without a text, though something else stands there or a choice leads there. */
function untoldScene({ scenes }: EditRecords['scenario'], stored: Stored): number {
  const written = new Set(rowsIn(stored, 'scenes').map(({ k }) => k));
  const next = new Set(scenes.flatMap(({ choices }) => choices.map((one) => one.nextSceneId)));
  return scenes.findIndex(
    ({ k, id, scene }) => scene.trim() === '' && (written.has(k) || (id !== '' && next.has(id))),
  );
}

/** Of questions and scenes only one is open: the place of the first that lacks something, counted from 1, and 0 for none. */
export function faultyRow(edit: EditRecord): number {
  const stored = storedRecord(edit);
  if (edit.kind === 'quiz') {
    const isWhole = (one: Stored) =>
      isAsked(one) && faultsOf('quiz', { questions: [one] }).length === 0;
    const found = rowsIn(stored, 'questions').find((one) => !isWhole(one));
    return edit.questions.findIndex(({ k }) => k === found?.['k']) + 1;
  }
  return edit.kind === 'scenario' ? untoldScene(edit, stored) + 1 : 0;
}
