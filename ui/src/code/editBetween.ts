import type { TextEdit } from './editor.ts';

/** The one edit that makes `after` of `before`; it never cuts a character in half. */
export function editBetween(before: string, after: string): TextEdit {
  const most = Math.min(before.length, after.length);
  let at = 0;
  while (at < most && before[at] === after[at]) at += 1;
  if (isHigh(before, at - 1)) at -= 1;

  let same = 0;
  while (same < most - at && before.at(-1 - same) === after.at(-1 - same)) same += 1;
  const halved = isHigh(before, before.length - same - 1) || isHigh(after, after.length - same - 1);
  if (same > 0 && halved) same -= 1;

  return {
    at,
    remove: before.length - same - at,
    insert: after.slice(at, after.length - same),
  };
}

/** The first half of a character that takes two places. */
const isHigh = (text: string, at: number) => /[\uD800-\uDBFF]/.test(text.charAt(at));
