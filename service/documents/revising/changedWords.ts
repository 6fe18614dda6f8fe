/** Letters of a text that others take the place of. */
export interface WordChange {
  at: number;
  remove: number;
  insert: string;
}

/** What differs between two versions of a sentence, word by word, so that only that is marked. */
export function changedWords(before: string, after: string): WordChange[] {
  return changesBetween(wordsOf(before), wordsOf(after), 0);
}

const wordsOf = (text: string): string[] => text.match(/\s+|[\p{L}\p{M}\p{N}]+|./gu) ?? [];
const lengthOf = (words: readonly string[]) => words.join('').length;

/** Fewer in a row are left alike by chance: a word, a space, a word. */
const FEWEST_SHARED = 3;

function changesBetween(
  before: readonly string[],
  after: readonly string[],
  at: number,
): WordChange[] {
  const most = Math.min(before.length, after.length);
  let start = 0;
  while (start < most && before[start] === after[start]) start += 1;
  let end = 0;
  while (end < most - start && before.at(-1 - end) === after.at(-1 - end)) end += 1;
  const [old, now] = [
    before.slice(start, before.length - end),
    after.slice(start, after.length - end),
  ];
  if (old.length === 0 && now.length === 0) return [];
  const begin = at + lengthOf(before.slice(0, start));
  const shared = longestShared(old, now);
  if (shared.length < FEWEST_SHARED) {
    return [{ at: begin, remove: lengthOf(old), insert: now.join('') }];
  }
  const next = shared.old + shared.length;
  return [
    ...changesBetween(old.slice(0, shared.old), now.slice(0, shared.now), begin),
    ...changesBetween(
      old.slice(next),
      now.slice(shared.now + shared.length),
      begin + lengthOf(old.slice(0, next)),
    ),
  ];
}

/** Comparing each word with each other one takes too long beyond this. */
const MOST_PAIRS = 1_000_000;

/** The longest row of words that stands in both. */
function longestShared(old: readonly string[], now: readonly string[]) {
  const longest = { old: 0, now: 0, length: 0 };
  if (old.length * now.length > MOST_PAIRS) return longest;
  let above: number[] = [];
  for (const [row, word] of old.entries()) {
    const lengths = now.map((other, column) => (word === other ? (above[column - 1] ?? 0) + 1 : 0));
    for (const [column, length] of lengths.entries()) {
      if (length <= longest.length) continue;
      Object.assign(longest, { old: row - length + 1, now: column - length + 1, length });
    }
    above = lengths;
  }
  return longest;
}
