/** The frame of a card. */
export const CARD_FRAME = 'rounded-2xl border border-trait bg-carte shadow-carte';

/** The edge that all words in a card stand on. */
export const CARD_EDGE = 'px-4 sm:px-5';

/** The space between a card's edge and what it holds. */
export const CARD_GUTTER = `${CARD_EDGE} py-3.5 sm:py-4`;

/** What opens a card needs no space of its own above it. */
export const CARD_FIRST = 'first:mt-0 first:border-t-0 first:pt-0';
