import type { TextEdit } from '@dovrane/engines/together/text.ts';

/**
 * How a text comes in the place of a passage that stands there exactly once, or else at the end, on a line of its
 * own. What stays the same is left alone: carets and comments hold on to it. Undefined without such a passage.
 */
export function planEdit(before: string, text: string, replaces?: string): TextEdit | undefined {
  if (replaces === undefined) {
    const gap = before === '' || before.endsWith('\n') ? '' : '\n';
    return { at: before.length, remove: 0, insert: gap + text };
  }
  const at = before.indexOf(replaces);
  if (at === -1 || before.includes(replaces, at + 1)) return undefined;
  // Letters such as 😀 take two places, and are never cut.
  const [old, next] = [[...replaces], [...text]];
  const begin = sameLetters(old, next);
  const end = sameLetters(old.slice(begin).toReversed(), next.slice(begin).toReversed());
  const between = (letters: string[]) => letters.slice(begin, letters.length - end).join('');
  return {
    at: at + old.slice(0, begin).join('').length,
    remove: between(old).length,
    insert: between(next),
  };
}

function sameLetters(one: string[], other: string[]): number {
  const differs = one.findIndex((letter, at) => letter !== other[at]);
  return differs === -1 ? one.length : differs;
}
