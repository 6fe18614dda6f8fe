import type { Tone } from '../chips/tones.ts';

export type SiteTone = Exclude<Tone, 'waiting'>;

/** Classes of the dot that stands for a state. */
export const SITE_DOT: Readonly<Record<SiteTone, string>> = {
  good: 'bg-ok',
  warn: 'bg-texte',
  running: 'bg-(--dv-fichier-doc) motion-safe:animate-pulse',
  bad: 'bg-annot',
  neutral: 'bg-trait-fort',
  pending: 'bg-ambre motion-safe:animate-pulse',
};

/** Classes of the pill that names it. */
export const SITE_PILL: Readonly<Record<SiteTone, string>> = {
  good: 'border-transparent bg-ok/12 text-ok-encre',
  warn: 'border-transparent bg-voile text-texte',
  running: 'border-transparent bg-(--dv-fichier-doc)/15 text-texte',
  bad: 'border-transparent bg-annot/10 text-annot',
  neutral: 'border-transparent bg-surface-2 text-texte-2',
  pending: 'border-ambre bg-ambre/15 text-texte',
};
