import { isSameText } from '../blocks/sameText.ts';
import type { FlowProps } from '../flow/blocks.ts';

export type Blank = FlowProps<'fill_blank'>['blanks'][number];

const MARK = /\{\{([^}]+)\}\}/;
/** Words in a colour are written in the same braces. */
export const COLOURED = /^\s*(#[\da-f]{6}|[a-z][a-z\d-]{0,20})\s*:/i;

/** A text piece by piece. Its numbers are blanks, by their places in the list; what names none shows nothing. */
export function passageOf(text: string, blanks: readonly Pick<Blank, 'id'>[]): (string | number)[] {
  const pieces: (string | number)[] = [];
  const write = (words: string) => {
    const last = pieces.at(-1);
    if (typeof last === 'string') pieces[pieces.length - 1] = last + words;
    else if (words) pieces.push(words);
  };
  for (const [at, piece] of text.split(MARK).entries()) {
    const blank = at % 2 ? blanks.findIndex(({ id }) => id.trim() === piece.trim()) : -1;
    if (blank >= 0) pieces.push(blank);
    else if (at % 2 === 0) write(piece);
    else if (COLOURED.test(piece)) write(`{{${piece}}}`);
  }
  return pieces;
}

export const isRightBlank = (blank: Blank, answer: string, caseSensitive: boolean): boolean =>
  blank.correct.some((one) => isSameText(answer, one, blank.caseSensitive ?? caseSensitive));

/** Of equal words in a bank the first ones are used up first. */
export function isUsedUp(bank: readonly string[], at: number, answers: readonly string[]): boolean {
  const same = (one: string) => one === bank[at];
  return bank.slice(0, at).filter(same).length < answers.filter(same).length;
}
