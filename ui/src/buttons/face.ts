/**
 * Puts together the class strings for buttons and for elements that should look like them.
 * `buttonFace` joins a shared base with the colours, states and box of the chosen variant and
 * size, while a split button gets its look from `splitPill` outside and `splitWords` inside. The
 * tables are keyed by the types here, so a new variant or size does not compile until each table
 * has an entry for it. They are constants declared below the functions, which read them only when
 * called.
 */
export type ButtonVariant = 'primary' | 'secondary' | 'danger' | 'ghost' | 'quiet' | 'link';
/** `sm` stands in cards, rows and notices; `tool` in toolbars. */
export type ButtonSize = 'md' | 'sm' | 'tool';

/** The look of a button, for elements that are not `Button` themselves. */
export function buttonFace(variant: ButtonVariant = 'secondary', size: ButtonSize = 'md'): string {
  // A link stands in running text, so it takes only the text size and skips the minimum height and
  // padding of `BOX`.
  const box = variant === 'link' ? `touch-area ${TEXT[size]}` : `${BOX[size]} ${TEXT[size]}`;
  return `${FACE} ${COLOURS[variant]} ${STATES[variant]} ${box}`;
}

/** The outer pill of a split button. */
export function splitPill(variant: ButtonVariant = 'secondary'): string {
  // The two variants without a fill or visible border get no shadow either.
  const raised = variant !== 'ghost' && variant !== 'quiet';
  return `inline-flex max-w-full items-stretch rounded-bouton ${raised ? 'shadow-xs' : ''} ${COLOURS[variant]}`;
}

/** The main, worded half of a split button; it takes the colours of the pill. */
export function splitWords(variant: ButtonVariant = 'secondary'): string {
  // The weight is repeated here because the halves do not use `STATES`, where `buttonFace` gets
  // it; the two have to agree.
  return `${WORDED_HALF} ${variant === 'quiet' ? 'font-medium' : 'font-semibold'}`;
}

const WORDS =
  'inline-flex items-center justify-center gap-2 text-center text-balance no-underline select-none';

/**
 * The half is 42px high because the pill adds a border of 1px above and below: 42 + 2 = 44px, the
 * height of `min-h-11` at a root size of 16px.
 */
const WORDED_HALF = `${WORDS} min-h-[42px] min-w-0 rounded-l-[7px] px-4 py-2 text-ui transition-colors duration-fast focus-ring-inset [--dv-focus:currentcolor] hover:bg-current/8 off:opacity-50`;

const FACE = `${WORDS} max-w-full rounded-bouton focus-ring transition-[background-color,border-color,color,box-shadow,filter,translate] duration-fast active:translate-y-px`;

/**
 * Ghost and quiet have a transparent border, so they take up the same room as the bordered
 * variants beside them.
 */
const COLOURS: Record<ButtonVariant, string> = {
  primary: 'border border-action-bord bg-action text-action-texte',
  secondary: 'border border-trait-fort bg-surface text-texte',
  danger: 'border border-danger bg-danger-fill text-papier-2',
  ghost: 'border border-transparent text-texte',
  quiet: 'border border-transparent text-texte-3',
  link: 'text-lien',
};

/**
 * Shared by the two filled variants, which swap their colours when off; ghost, quiet and link fade
 * instead.
 */
const OFF_FILLED =
  'off:border-transparent off:bg-action-off off:text-action-off-texte off:shadow-none';

const STATES: Record<ButtonVariant, string> = {
  primary: `font-semibold shadow-xs hover:brightness-105 active:shadow-none ${OFF_FILLED}`,
  secondary:
    'font-semibold shadow-xs hover:border-texte-3 hover:bg-survol active:shadow-none off:border-trait off:bg-transparent off:text-texte-3 off:shadow-none',
  danger: `font-semibold shadow-xs hover:brightness-110 active:shadow-none ${OFF_FILLED}`,
  ghost: 'font-semibold hover:bg-survol off:opacity-50',
  quiet: 'font-medium hover:text-texte off:opacity-50',
  link: 'font-medium underline decoration-trait-fort underline-offset-4 hover:decoration-current off:no-underline off:opacity-50',
};

/**
 * At a root size of 16px the minimum heights are 44, 36 and 32px; the two lower sizes also carry
 * `touch-area`.
 */
const BOX: Record<ButtonSize, string> = {
  md: 'min-h-11 px-4 py-2',
  sm: 'touch-area min-h-9 px-3 py-1',
  tool: 'touch-area min-h-8 gap-1.5 px-2.5 py-1',
};

const TEXT: Record<ButtonSize, string> = { md: 'text-ui', sm: 'text-ui', tool: 'text-meta' };
