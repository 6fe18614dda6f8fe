import type { Snippet } from 'svelte';
import type { IconSource } from '../glyphs/icon.ts';
import type { LeaveLabels } from '../leaving/index.ts';
import type { ToolFamily } from './families.ts';
import type { ToolState } from './states.ts';

/** The line that says what a call does: "Changed notes.md, 12 lines". */
export interface ToolLineProps {
  icon?: IconSource | undefined;
  /** Gives the icon its ink. */
  family?: ToolFamily | undefined;
  verb: string;
  object?: string | undefined;
  /** A shell command in place of the object. */
  command?: string | undefined;
  /** The object is a path or a name from code. */
  mono?: boolean | undefined;
  meta?: string | Snippet | undefined;
  fact?: string | undefined;
  time?: string | undefined;
  count?: number | string | undefined;
  state?: ToolState | undefined;
  /** Says more about the state, on a line of its own. */
  note?: string | undefined;
  opens?: Opens | undefined;
}

/** What the object of a call opens: an address, or whatever the page does. */
export interface Opens {
  label: string;
  onopen?: (() => void) | undefined;
  url?: string | undefined;
  /** With these, an address outside the product is asked about first. */
  leave?: LeaveLabels | undefined;
}

export interface ToolOutput {
  code: string;
  label?: string | undefined;
  tone?: 'neutral' | 'error' | undefined;
  maxLines?: number | undefined;
  /** Draws a text that has more than letters in it. */
  draw?: Snippet<[string]> | undefined;
}

export interface ToolAct {
  label: string;
  icon: IconSource;
  href?: string | undefined;
  onclick?: ((event: MouseEvent) => void) | undefined;
  disabled?: boolean | undefined;
  /** Why it is disabled. */
  reason?: string | undefined;
}

/** `card` has a frame, `flat` stands in the text; in a `line` the arrow that folds it leads. */
export type ToolLayout = 'card' | 'flat' | 'line';
