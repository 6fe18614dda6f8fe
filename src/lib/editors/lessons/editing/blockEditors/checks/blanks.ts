import { COLOURED } from '@dovrane/engines/lessons/checks/fillBlank.ts';
import { textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';

const nameOf = (blank: Stored) => textIn(blank['id']).trim();

/** The blank of each mark in a sentence, "" where it has no name yet. Words in a colour are none, unless they have answers. */
const marksIn = (sentence: string, blanks: readonly Stored[]): string[] =>
  [...sentence.matchAll(/\{\{([^}]*)\}\}/g)].flatMap(([, name = '']) => {
    const own = name.trim();
    return COLOURED.test(name) && !blanks.some((blank) => nameOf(blank) === own) ? [] : own;
  });

/** The names of its blanks, each once. */
export const blankNames = (sentence: string, blanks: readonly Stored[]): string[] => [
  ...new Set(marksIn(sentence, blanks).filter(Boolean)),
];

export const blankNamed = (blanks: readonly Stored[], name: string): Stored | undefined =>
  blanks.find((blank) => nameOf(blank) === name);

interface Written {
  blanks: readonly Stored[];
  /** Its mark still stands there, without a name of its own: the next name is meant for it. */
  nameless: Stored | undefined;
}

/** The blanks of a sentence that was `before` and is `now`. Who corrects a name keeps the answers. */
export function rewrittenBlanks(
  before: string,
  now: string,
  { blanks, nameless }: Written,
): Written {
  const [had, names] = [blankNames(before, blanks), blankNames(now, blanks)];
  const [gone, other] = had.filter((name) => !names.includes(name));
  const [come, another] = names.filter((name) => !had.includes(name));
  const hasSameMarks = marksIn(before, blanks).length === marksIn(now, blanks).length;

  const left = gone === undefined ? nameless : blankNamed(blanks, gone);
  const isOne = other === undefined && another === undefined;
  const renamed = isOne && (hasSameMarks || (gone && come)) ? left : undefined;
  return {
    blanks: names.map(
      (name) =>
        blankNamed(blanks, name) ??
        (renamed && name === come ? { ...renamed, id: name } : { id: name, correct: [] }),
    ),
    nameless: come === undefined && hasSameMarks ? renamed : undefined,
  };
}
