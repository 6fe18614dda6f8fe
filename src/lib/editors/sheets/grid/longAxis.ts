/** Browsers end elements at some 17 million pixels, and a full sheet has 21. */
const LONGEST = 10_000_000;

/** A scroll bar for something longer than browsers can scroll. */
export function longAxis(length: number, view: number) {
  const shown = Math.min(length, LONGEST);
  const scale = length > shown ? (length - view) / (shown - view) : 1;
  return {
    /** Of the element that is scrolled. */
    size: shown,
    toContent: (scrolled: number) => scrolled * scale,
    toScroll: (position: number) => position / scale,
  };
}
