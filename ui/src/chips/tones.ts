/** The states in which a thing can be, from settled to under way. */
export type Tone = 'good' | 'warn' | 'bad' | 'neutral' | 'waiting' | 'running' | 'pending';

/** Classes: the ink in which a state is written. */
export const TONE_INK: Readonly<Record<Tone, string>> = {
  good: 'text-ok-encre',
  warn: 'text-texte',
  bad: 'text-annot',
  neutral: 'text-texte-3',
  waiting: 'text-annot',
  running: 'text-ok-encre',
  pending: 'text-texte',
};
