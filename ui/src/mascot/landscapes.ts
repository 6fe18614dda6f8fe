import type { SpriteName } from './sprites.ts';

/** Why there is nothing to see. */
export type EmptyKind = 'empty' | 'waiting' | 'stopped' | 'error' | 'offline';

interface Landscape {
  decor: 'vert' | 'bleu' | 'creme' | 'peche' | 'ardoise';
  pose: SpriteName;
  /** The hills on the horizon, on a canvas of 400 by 160. */
  far: string;
}

/** The near ground; flat where everything has come to rest. It reaches above the eyes of who stands on it. */
export const GENTLE = 'M0 106C70 96 150 97 220 102S350 112 400 102V160H0Z';
export const FLAT = 'M0 104H400V160H0Z';

export const LANDSCAPES: Record<EmptyKind, Landscape> = {
  empty: {
    decor: 'vert',
    pose: 'puce-salue-1',
    far: 'M0 80C48 60 104 56 164 70S290 94 400 64V160H0Z',
  },
  waiting: {
    decor: 'bleu',
    pose: 'puce-repos',
    far: 'M0 90L52 56L74 70L118 30L164 74L188 60L226 84L280 38L322 76L348 60L400 88V160H0Z',
  },
  stopped: { decor: 'creme', pose: 'puce-dort', far: 'M0 82H400V160H0Z' },
  error: {
    decor: 'peche',
    pose: 'puce-surprise',
    far: 'M0 88C80 79 140 78 200 86S330 96 400 84V160H0Z',
  },
  offline: {
    decor: 'ardoise',
    pose: 'puce-absente',
    far: 'M0 76C60 52 120 54 190 76S320 94 400 62V160H0Z',
  },
};
