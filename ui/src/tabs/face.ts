/** The look of a tab; the one that is current says so by `aria-selected` or `aria-current`. */
export const TAB = [
  'relative inline-flex min-h-11 min-w-11 shrink-0 items-center justify-center gap-2 text-ui whitespace-nowrap text-texte-3 no-underline focus-ring-inset transition-colors duration-fast hover:text-texte',
  'after:absolute after:inset-x-0 after:bottom-0 after:h-0.5 after:bg-transparent',
  'aria-selected:font-medium aria-selected:text-texte aria-selected:after:bg-texte forced-colors:aria-selected:after:bg-[Highlight]',
  'aria-[current]:font-medium aria-[current]:text-texte aria-[current]:after:bg-texte forced-colors:aria-[current]:after:bg-[Highlight]',
].join(' ');

/** The look of a segment; it is current, or holds the radio button that is chosen. */
export const SEGMENT = [
  'inline-flex items-center justify-center gap-1.5 rounded-md whitespace-nowrap text-texte-2 no-underline transition-colors duration-fast select-none hover:text-texte',
  'aria-[current]:bg-voile aria-[current]:font-semibold aria-[current]:text-texte forced-colors:aria-[current]:border-b-2',
  'has-checked:bg-voile has-checked:font-semibold has-checked:text-texte forced-colors:has-checked:border-b-2',
].join(' ');

export const SEGMENT_SIZE = {
  md: 'min-h-11 min-w-11 px-4 text-ui',
  sm: 'touch-area min-h-9 min-w-9 px-3 text-meta max-sm:text-ui',
};
