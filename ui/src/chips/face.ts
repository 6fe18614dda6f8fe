/** The look of a filter that is pressed, or is the link to what the page shows. */
export const FILTER_CHIP =
  'touch-area inline-flex min-h-9 max-w-full items-center gap-1.5 rounded-pill border border-champ-bord px-3 text-meta font-medium text-texte-2 no-underline focus-ring transition-colors duration-fast hover:bg-survol hover:text-texte off:opacity-50 chosen:border-trait-fort chosen:bg-voile chosen:font-semibold chosen:text-texte forced-colors:chosen:border-2';
