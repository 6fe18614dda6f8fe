export type IconShape = 'round' | 'square' | 'start' | 'end';
/** True is small everywhere, "desk" small only under a fine pointer on a wide screen. */
export type Compact = boolean | 'desk';

/** The look of an icon control, for elements that are not `IconAction` themselves. */
export function iconButton(
  shape: IconShape = 'round',
  compact: Compact = false,
  primary = false,
  worded = false,
): string {
  const size = compact === 'desk' ? 'desk' : compact ? 'on' : 'off';
  return [
    'inline-flex shrink-0 items-center justify-center no-underline select-none',
    'transition-[background-color,color,filter] duration-fast',
    worded
      ? `gap-2 px-3 text-ui font-medium rounded-bouton ${WORDED[size]}`
      : `${SQUARE[size]} ${SHAPE[shape]}`,
    primary
      ? 'bg-action text-action-texte inset-ring inset-ring-action-bord focus-ring-inset [--dv-focus:var(--dv-action-texte)] hover:brightness-105'
      : 'text-(--icon-ink,var(--dv-texte-2)) focus-ring hover:bg-survol hover:text-texte',
    primary ? OFF_FILLED : shape === 'square' && !worded ? OFF_MUTED : OFF_FADED,
  ].join(' ');
}

/** For what holds icon controls that come second: they are quieter there. */
export const QUIET_ICONS = '[--icon-ink:var(--dv-texte-3)]';

const WORDED = {
  off: 'h-11 min-w-11',
  on: 'touch-area h-8 min-w-8',
  desk: 'h-11 min-w-11 desk:pointer-fine:touch-area desk:pointer-fine:h-8 desk:pointer-fine:min-w-8',
};

const SQUARE = {
  off: 'size-11',
  on: 'touch-area size-8',
  desk: 'size-11 desk:pointer-fine:touch-area desk:pointer-fine:size-8',
};

const SHAPE: Record<IconShape, string> = {
  round: 'rounded-bouton',
  square: 'inset-ring inset-ring-trait',
  start: 'rounded-l-bouton',
  end: 'rounded-r-bouton',
};

const OFF_FILLED =
  'off:bg-action-off off:text-action-off-texte off:inset-ring-transparent off:[--dv-focus:currentcolor]';
const OFF_MUTED = 'off:text-texte-3 has-[:disabled]:text-texte-3';
const OFF_FADED = 'off:opacity-50 has-[:disabled]:opacity-50';
