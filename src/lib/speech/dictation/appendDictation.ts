import { GAP } from './takeTexts.ts';

/** What was said stands behind what was typed. */
export function appendDictation(typed: string, said: string): string {
  const isApart = typed === '' || said === '' || /\s$/.test(typed);
  return `${typed}${isApart ? '' : ' '}${said}`;
}

/**
 * Puts words that came late into the gaps that they left. What was dictated stands last, so the last gaps
 * are theirs; words whose gap is gone, perhaps with the message, stand last.
 */
export function fillGaps(text: string, late: readonly string[]): string {
  let gap = Math.min(0, late.length - (text.split(GAP).length - 1));
  const filled = text.replaceAll(GAP, () => {
    const words = late[gap] ?? GAP;
    gap += 1;
    return words;
  });
  return late.slice(gap).reduce(appendDictation, filled);
}
