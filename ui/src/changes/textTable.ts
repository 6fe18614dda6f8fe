/** The parts of a head cell, for other table heads. */
export const TABLE_HEAD_TEXT = 'font-semibold text-texte';
export const TABLE_HEAD_HEIGHT = 'h-11';
export const TABLE_HEAD_RULE = `${TABLE_HEAD_HEIGHT} border-b border-trait`;

// A long word breaks, but not before it has taken half a page: the table rather scrolls than cuts every word.
const WORDS = 'max-w-96 wrap-break-word';

export const TEXT_TABLE = 'w-full border-collapse text-start';
export const TEXT_TABLE_HEAD_CELL = `${TABLE_HEAD_TEXT} ${TABLE_HEAD_RULE} ${WORDS} px-3 text-start align-middle`;
export const TEXT_TABLE_CELL = `${WORDS} px-3 py-2 align-top text-texte has-[code]:min-w-[16ch]`;

/** Code in a cell wraps between its pieces, each line with a box of its own. */
export const TEXT_TABLE_CODE = 'box-decoration-clone whitespace-normal';
export const TEXT_TABLE_CODE_PIECE = 'whitespace-nowrap';

export const TABLE_BODY_ROW = 'border-b border-trait last:border-b-0 even:bg-survol';

/** For the element that holds `ol-row`s: every second one is striped, and so is the detail that is open under it. */
export const LIST_ZEBRA =
  '[&>:nth-child(even_of_.ol-row)]:[--ol-zebra:var(--dv-survol)] [&>:nth-child(even_of_.ol-row)+:not(.ol-row)]:[--ol-zebra:var(--dv-survol)]';
