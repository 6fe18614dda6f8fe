/** As much as a comment may quote. */
const LONGEST_QUOTE = 2000;

/** What is selected; with nothing selected, the line in which the caret stands. Without the spaces around it. */
export function passageAround(text: string, from: number, to: number) {
  const start = from < to ? from : text.lastIndexOf('\n', from - 1) + 1;
  const lineEnd = text.indexOf('\n', to);
  const end = from < to ? to : lineEnd < 0 ? text.length : lineEnd;
  const words = text.slice(start, end);
  const first = start + words.length - words.trimStart().length;
  return { from: first, to: Math.min(first + words.trim().length, first + LONGEST_QUOTE) };
}

/** How often the same words stand before this place. */
export function occurrenceOf(quote: string, text: string, from: number): number {
  return Math.min(10_000, text.slice(0, from).split(quote).length - 1);
}

/** The heading under which a place stands, as people mark headings in plain text. */
export function headingAbove(text: string, at: number): string | undefined {
  const headings = text.slice(0, text.lastIndexOf('\n', at - 1) + 1).matchAll(/^#{1,6} +(.+)$/gm);
  return [...headings].at(-1)?.[1];
}
