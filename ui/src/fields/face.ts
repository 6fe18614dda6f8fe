/** The look of every field box. */
export const FIELD =
  'w-full rounded-bouton border border-champ-bord bg-champ text-(length:--dv-field-text) text-texte placeholder:text-texte-3 focus-visible:outline-2 focus-visible:-outline-offset-1 focus-visible:outline-focus aria-invalid:border-annot off:opacity-60';

/** The measures of a box with one line. */
export const FIELD_BOX = 'h-(--dv-field-h) px-(--dv-field-pad)';

/** Smaller measures for toolbars and find bars, beside a pointer's small targets. */
export const FIELD_TOOL = 'sm:[--dv-field-h:2.375rem] sm:[--dv-field-text:0.875rem]';

/** The text size of a field, for what is no field box. */
export const FIELD_TEXT = 'text-(length:--dv-field-text)';

export const LABEL = 'text-(length:--dv-field-label) font-medium';

/** A hint, or a status that is neither good nor bad. */
export const HINT = 'text-meta text-texte-3';
