import type { Change } from '../together/changesOf.ts';
import { withoutSameEnds, wordChangesOf, wordsOf } from './mergeTexts.ts';

/** Other letters in the place of some. Places count characters. */
export interface LetterEdit {
  at: number;
  gone: number;
  put: string;
  /** Where that stands in mine. */
  mine: number;
}

export interface WrittenOver {
  /** What brings my words into their line, the last ones first. */
  edits: readonly LetterEdit[];
  /** For each letter that stands there then, its place in mine; nothing for those that only they have. */
  mine: readonly (number | undefined)[];
}

/** Two have changed one line: writes mine into theirs, letter by letter. Null where both changed the same word. */
export function writeOver(base: string, mine: string, theirs: string): WrittenOver | null {
  const words = wordsOf(base);
  const [own, others] = [wordChangesOf(words, mine), wordChangesOf(words, theirs)];
  const shared = own.filter((one) => others.some((other) => isSame(one, other)));
  // What both did is as if it had always been there.
  if (shared.length > 0) return writeOver(withChanges(words, shared), mine, theirs);
  if (own.some((one) => others.some((other) => areAtOdds(one, other)))) return null;

  const ownSteps = own.map((one) => stepOf(words, one, 1));
  const theirSteps = others.map((one) => stepOf(words, one, 2));
  const letters = Array.from(theirs, (letter): Letter => ({ letter, mine: undefined }));
  for (const at of Array.from(base).keys()) {
    const letter = letters[placeAfter(theirSteps, at) ?? letters.length];
    if (letter) letter.mine = placeAfter(ownSteps, at);
  }
  const edits = ownSteps.toReversed().map((step): LetterEdit => {
    const start = step.at + growthOf(theirSteps.filter((one) => isBefore(one, step)));
    const first = step.at + growthOf(ownSteps.filter((one) => isBefore(one, step)));
    const put = step.put.map((letter, more) => ({ letter, mine: first + more }));
    letters.splice(start, step.gone, ...put);
    return { at: start, gone: step.gone, put: step.put.join(''), mine: first };
  });
  const known = new Set([...wordsOf(mine), ...wordsOf(theirs)]);
  const isWhole = wordsOf(letters.map(({ letter }) => letter).join('')).every((word) =>
    known.has(word),
  );
  // Else two of their words have become one that neither wrote.
  return isWhole ? { edits, mine: letters.map((one) => one.mine) } : null;
}

interface Letter {
  letter: string;
  mine: number | undefined;
}

const isSame = (one: Change, other: Change) =>
  one.from === other.from &&
  one.gone.length === other.gone.length &&
  one.put.join('') === other.put.join('');

/** What both only leave out is no question. */
const areAtOdds = (one: Change, other: Change) =>
  one.from < other.from + other.gone.length &&
  other.from < one.from + one.gone.length &&
  one.put.length + other.put.length > 0;

const withChanges = (words: readonly string[], changes: readonly Change[]) =>
  changes
    .toReversed()
    .reduce((all, { from, gone, put }) => all.toSpliced(from, gone.length, ...put), [...words])
    .join('');

/** A change of letters, at a place of the line that both began with. */
interface Step {
  at: number;
  gone: number;
  put: readonly string[];
  /** Of those in one place: the end of a word, new words of mine, new ones of theirs, the beginning of a word. */
  rank: number;
}

function stepOf(words: readonly string[], { from, gone, put }: Change, rank: number): Step {
  const start = lettersIn(words.slice(0, from)).length;
  const step = withoutSameEnds({ from: start, gone: lettersIn(gone), put: lettersIn(put) });
  const within = step.from > start ? 0 : 3;
  return {
    at: step.from,
    gone: step.gone.length,
    put: step.put,
    rank: gone.length === 0 ? rank : within,
  };
}

const lettersIn = (words: readonly string[]) => Array.from(words.join(''));

const isBefore = (one: Step, other: Step) =>
  one.at < other.at || (one.at === other.at && one.gone === 0 && one.rank < other.rank);

const growthOf = (steps: readonly Step[]) =>
  steps.reduce((sum, { gone, put }) => sum + put.length - gone, 0);

/** Where a letter of the first line stands after these; nothing when it is gone. */
function placeAfter(steps: readonly Step[], at: number): number | undefined {
  if (steps.some((one) => one.at <= at && at < one.at + one.gone)) return undefined;
  return at + growthOf(steps.filter((one) => one.at <= at));
}
