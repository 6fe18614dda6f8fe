export interface MatchOptions {
  matchCase?: boolean;
  wholeWord?: boolean;
  /** Also those that begin within another one. */
  overlapping?: boolean;
}

/** In code points. */
export interface Match {
  from: number;
  to: number;
}

export const isWord = (letter: string | undefined) =>
  letter !== undefined && /[\p{L}\p{N}\p{M}_]/u.test(letter);

export function findMatches(
  text: string,
  needle: string,
  { matchCase = false, wholeWord = false, overlapping = false }: MatchOptions = {},
): Match[] {
  // Letter by letter, so that places stay what they are.
  const folded = (of: string) =>
    Array.from(of, (letter) => (matchCase ? letter : letter.toLowerCase().normalize('NFC')));
  const [letters, wanted] = [folded(text), folded(needle)];
  const found: Match[] = [];
  if (wanted.length === 0) return found;
  for (let at = 0; at + wanted.length <= letters.length; at += 1) {
    if (!wanted.every((letter, index) => letters[at + index] === letter)) continue;
    const to = at + wanted.length;
    if (wholeWord && (isWord(letters[at - 1]) || isWord(letters[to]))) continue;
    found.push({ from: at, to });
    if (!overlapping) at = to - 1;
  }
  return found;
}
