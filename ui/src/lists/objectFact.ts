import type { Snippet } from 'svelte';
import type { IconSource } from '../glyphs/icon.ts';

/** One thing that is known of a row; the rows of a list have the same ones in the same order. */
export interface ObjectFact {
  nodes?: Snippet | undefined;
  /** There is nothing to know; in columns the place stays. */
  empty?: boolean | undefined;
  icon?: IconSource | undefined;
  /** A number, at the end of its column. */
  align?: 'end' | undefined;
  /** The whole of it, where the row keeps to one line. */
  title?: string | undefined;
  /** Which facts stay when room runs out: 1 before 2. */
  keep?: number | undefined;
}
