/** The frame of a card. */
export const CARD_FRAME = 'rounded-2xl border border-trait bg-carte shadow-carte';

/** The space between a card's edge and what it holds. */
export const CARD_GUTTER = 'px-4 py-3.5 sm:px-5 sm:py-4';

/** What opens a card needs no space of its own above it. */
export const CARD_FIRST = 'first:mt-0 first:border-t-0 first:pt-0';
