/** The look of a link among words, or of an act that reads like one. */
export const TEXT_LINK =
  'rounded-xs text-lien underline decoration-trait-fort underline-offset-3 focus-ring hover:decoration-lien';
