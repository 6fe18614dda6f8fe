/** Letters in the place of others; places are units of the text's string. */
export interface LetterEdit {
  start: number;
  end: number;
  text: string;
}

interface Done {
  /** From the end of the text on, so that no place moves before its turn. */
  edits: readonly LetterEdit[];
  /** Where the carets stand then. */
  caret: number;
  others: readonly number[];
}

/** What somebody does at the caret, or with what is chosen there, done at other carets as well. */
export function editAtCarets(
  text: string,
  edit: LetterEdit,
  chosen: { start: number; end: number },
  others: readonly number[],
): Done {
  const back = lettersIn(text.slice(edit.start, chosen.start)).length;
  const ahead = lettersIn(text.slice(chosen.end, edit.end)).length;
  const all = [
    { ...edit, other: -1 },
    ...others.map((place, other) => ({
      start: place - lengthOf(lastOf(lettersIn(text.slice(0, place)), back)),
      end: place + lengthOf(lettersIn(text.slice(place)).slice(0, ahead)),
      text: edit.text,
      other,
    })),
  ].toSorted((one, another) => one.start - another.start || one.end - another.end);
  const edits: LetterEdit[] = [];
  const carets = new Map<number, number>();
  let [taken, moved] = [0, 0];
  for (const { start, end, text, other } of all) {
    // Two carets side by side take no letter twice.
    const own = { start: Math.max(start, taken), end: Math.max(end, taken), text };
    edits.unshift(own);
    carets.set(other, own.start + moved + text.length);
    moved += text.length - (own.end - own.start);
    taken = own.end;
  }
  const caret = carets.get(-1) ?? 0;
  const places = others.map((_, other) => carets.get(other) ?? 0);
  return { edits, caret, others: [...new Set(places)].filter((place) => place !== caret) };
}

/** With their marks, as one sees them. */
const lettersIn = (text: string) =>
  Array.from(new Intl.Segmenter().segment(text), ({ segment }) => segment);
const lastOf = (letters: readonly string[], count: number) =>
  letters.slice(Math.max(0, letters.length - count));
const lengthOf = (letters: readonly string[]) => letters.join('').length;
