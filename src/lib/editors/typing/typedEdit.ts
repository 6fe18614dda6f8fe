/** What an input field holds: its text, and what is chosen in it. Counted in units of strings. */
export interface FieldText {
  text: string;
  start: number;
  end: number;
}

export interface TypedEdit {
  /** What went before the selection, and behind it. */
  back: number;
  ahead: number;
  text: string;
}

const isHigh = (text: string, at: number) => /[\uD800-\uDBFF]/.test(text.charAt(at));
const isLow = (text: string, at: number) => /[\uDC00-\uDFFF]/.test(text.charAt(at));

/**
 * What somebody has written in a field, however it came about: by keys, by a composition, by dictation, by a keyboard that
 * completes words. It takes the place of the selection, and of letters beside it.
 */
export function typedEdit(before: FieldText, now: FieldText): TypedEdit | null {
  if (before.text === now.text) return null;
  const mostBefore = Math.min(before.start, now.start);
  let same = 0;
  while (same < mostBefore && before.text[same] === now.text[same]) same += 1;
  if (isHigh(now.text, same - 1)) same -= 1;
  const mostBehind = Math.min(before.text.length - before.end, now.text.length - same);
  let behind = 0;
  const fromEnd = (text: string) => text.at(-1 - behind);
  while (behind < mostBehind && fromEnd(before.text) === fromEnd(now.text)) behind += 1;
  if (behind > 0 && isLow(now.text, now.text.length - behind)) behind -= 1;
  return {
    back: before.start - same,
    ahead: before.text.length - behind - before.end,
    text: now.text.slice(same, now.text.length - behind),
  };
}
