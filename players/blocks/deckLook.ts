import { inkOn } from './colours.ts';

/** What gives blocks the colour and the letters of a deck, and their size in pixels, as a style. */
export function deckLook(
  { accent, bodyFont }: { accent: string; bodyFont: string },
  size: number,
): string {
  const colour = /^#?([\da-f]{6})$/i.exec(accent)?.[1];
  return [
    `--ib-size:${size}px`,
    colour ? `--ib-accent:#${colour};--ib-accent-ink:${inkOn(colour)}` : '',
    /^[\w -]+$/.test(bodyFont) ? `font-family:'${bodyFont}',var(--font-sans)` : '',
  ]
    .filter(Boolean)
    .join(';');
}
