import type { Act } from '../acts/act.ts';

/** The look of an act in a context bar; a current value stands out more than a name. */
export function contextActFace({ primary, value }: Act, compact = false): string {
  const ink = primary
    ? 'bg-action text-action-texte font-medium hover:brightness-105'
    : value === undefined
      ? 'text-texte-2 hover:bg-survol hover:text-texte'
      : 'text-meta text-texte tabular-nums hover:bg-survol';
  return `${FACE} ${ink} ${compact ? 'w-11' : 'px-3'}`;
}

const FACE =
  'inline-flex h-11 shrink-0 items-center justify-center gap-2 rounded-md text-ui whitespace-nowrap no-underline transition-colors duration-fast focus-ring-inset aria-expanded:bg-surface-2 aria-pressed:bg-voile aria-pressed:text-texte off:opacity-50';
