/** Of all rows of the day, so that their cells stand under each other. */
export const ROW_COLUMNS = 'max-content minmax(0, 1fr) minmax(0, 14rem) max-content';
