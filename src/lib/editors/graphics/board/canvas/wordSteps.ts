/** What takes the place of what, in units of strings. */
export interface Written {
  start: number;
  end: number;
  text: string;
}

/** Undo takes typed text back by words: a word, with the blanks before the next one, is one step. */
export class WordSteps {
  #last: { from: number; to: number; text: string } | undefined;

  /** Whether it belongs to the step that goes on. */
  goesOn({ start, end, text }: Written): boolean {
    const last = this.#last;
    const isErasing = text === '';
    // Keys erase letter by letter, and compositions write their letters again.
    const isNear = last !== undefined && end === last.to && (isErasing || start >= last.from);
    const isSame = isNear && isErasing === (last.text === '');
    const isNewWord = /\s$/.test(last?.text ?? '') && /^\S/.test(text);
    const goesOn = isSame && !isNewWord;
    const from = goesOn ? Math.min(last.from, start) : start;
    this.#last = { from, to: start + text.length, text };
    return goesOn;
  }

  /** What is written next begins a step. */
  end(): void {
    this.#last = undefined;
  }
}

/** Where the caret belongs in a text that undo has changed: behind what is there now and was not before. */
export function endOfChange(before: string, now: string): number {
  const most = Math.min(before.length, now.length);
  let same = 0;
  while (same < most && before[same] === now[same]) same += 1;
  let behind = 0;
  while (behind < most - same && before.at(-1 - behind) === now.at(-1 - behind)) behind += 1;
  return now.length - behind;
}
