import type { IconDefinition } from '../icons/definition.ts';
import { done, failed, stop, waiting } from '../icons/roles.ts';
import type { Stop } from './stop.ts';

export type RunStatus = 'running' | 'done' | 'failed' | 'waiting' | 'stopped';

/** The icon of each status and its ink; what runs has a mark that moves. */
export const RUN_MARKS: Readonly<Record<RunStatus, { ink: string; icon?: IconDefinition }>> = {
  running: { ink: 'text-ok-encre' },
  done: { ink: 'text-ok-encre', icon: done },
  failed: { ink: 'text-annot', icon: failed },
  waiting: { ink: 'text-annot', icon: waiting },
  stopped: { ink: 'text-texte-3', icon: stop },
};

/** An agent of a run, with those that it called. All but the name is drawn when it is known. */
export interface RunNode {
  id?: string | undefined;
  name: string;
  /** Where its work is shown. */
  href?: string | undefined;
  status?: RunStatus | undefined;
  /** It may change by the second, so it is only seen. */
  elapsed?: string | undefined;
  /** A word on the same line, such as its part in the work. */
  fact?: string | undefined;
  texts?: readonly string[] | undefined;
  summary?: string | undefined;
  links?: readonly RunLink[] | undefined;
  acts?: readonly RunLink[] | undefined;
  stop?: Stop | undefined;
  progress?: { value: number; max: number; label: string } | undefined;
  /** What it is doing. */
  working?: string | undefined;
  findings?: readonly { label: string; text: string }[] | undefined;
  children?: readonly RunNode[] | undefined;
}

/** Leads somewhere, or does something. */
export interface RunLink {
  label: string;
  href?: string | undefined;
  onclick?: (() => void) | undefined;
}
