import type { Shape } from './shapes.ts';

/** A subject of teaching or work. */
export interface Subject {
  /** Its title. */
  label: string;
  concept: string;
  /** What people may search for, in their languages. */
  tags: string;
  drawing: readonly Shape[];
}
