/** A heading of a text that is shown. */
export interface OutlineEntry {
  id: string;
  text: string;
  level: number;
}

/** The headings of the first three levels, each of which gets an id to be found by. */
export function outlineOf(text: Element): OutlineEntry[] {
  return [...text.querySelectorAll('h1, h2, h3')].flatMap((heading, index) => {
    const words = heading.textContent.trim();
    const name = words.toLowerCase().replaceAll(/[^a-z\d]+/g, '-');
    heading.id = `h-${index}-${name.slice(0, 60)}`;
    return words === '' ? [] : [{ id: heading.id, text: words, level: Number(heading.tagName[1]) }];
  });
}

/** Where a text is scrolled to, in pixels. */
interface Scrolled {
  offset: number;
  visible: number;
  whole: number;
}

const EDGE = 8;

/** The index of the heading under which somebody reads, by where each of them stands. */
export function currentHeading(tops: readonly number[], scrolled: Scrolled): number {
  const { offset, visible, whole } = scrolled;
  if (offset <= EDGE) return 0;
  if (offset + visible >= whole - EDGE) return tops.length - 1;
  return Math.max(
    0,
    tops.findLastIndex((top) => top <= offset + visible * 0.3),
  );
}
