/** So far from where a name is cut, a word may begin where it is cut instead. */
const WORD_REACH = 6;
/** With its dot. */
const LONGEST_EXTENSION = 6;

const graphemes = new Intl.Segmenter(undefined, { granularity: 'grapheme' });

/** A file's name without its extension; what is longer than one, or stands after a first dot, belongs to the name. */
export function stripExtension(name: string): string {
  const dot = name.lastIndexOf('.');
  return dot > 0 && name.length - dot <= LONGEST_EXTENSION ? name.slice(0, dot) : name;
}

export interface SplitName {
  /** May be cut off where room runs out. */
  start: string;
  /** Always shows: the extension, and so many characters before it as were asked for. */
  end: string;
}

/** Parts a name so that two files which differ only at the end can be told apart on a short line. */
export function splitNameForDisplay(name: string, tail = 14): SplitName {
  const stem = stripExtension(name);
  // Most names are short. A grapheme has at least one code unit, so these need no counting.
  const letters = tail === 0 || stem.length <= 2 * tail ? [] : lettersOf(stem);
  if (letters.length <= 2 * tail) return { start: stem, end: name.slice(stem.length) };

  const wordStart = cutsAround(letters.length - tail).find((at) => beginsWord(letters, at));
  const cut = wordStart ?? letters.length - tail;
  // White space at the end of a part that is cut off would be lost.
  const point = isSpace(letters[cut - 1]) ? cut - 1 : cut;
  const start = letters.slice(0, point).join('');
  return { start, end: name.slice(start.length) };
}

const lettersOf = (text: string) => Array.from(graphemes.segment(text), ({ segment }) => segment);

function cutsAround(cut: number): number[] {
  const away = Array.from({ length: WORD_REACH }, (_, index) => index + 1);
  return [cut, ...away.flatMap((by) => [cut - by, cut + by])];
}

const isSpace = (letter = '') => /^\s/.test(letter);
const beginsWord = (letters: readonly string[], at: number) =>
  /^[\s_-]/.test(letters[at - 1] ?? '') && at < letters.length && !isSpace(letters[at]);
