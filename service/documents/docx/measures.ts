// All in twips, 20 to the point.

/** A4 with margins of 2.5 cm. */
export const PAGE = { width: 11_906, height: 16_838, margin: 1_417 };
export const TEXT_WIDTH = PAGE.width - 2 * PAGE.margin;
/** So that some words still stand with it on its page. */
export const TALLEST_PICTURE = 8_500;

/** How far each list stands within the one around it. */
export const LIST_INDENT = 397;
export const DEEPEST_LIST = 9;

/** Drawings are measured in these. */
export const EMU_PER_TWIP = 635;
