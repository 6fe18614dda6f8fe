import type { Service } from '../common/service.ts';
import type { RunLog } from './runLog.ts';
import type { Run } from './runs.ts';

/** A run under an agent's hands; what happens to it is stored together, in one transaction. */
export interface Work {
  service: Service;
  log: RunLog;
  run: Run;
}

/**
 * What comes after something that an agent did: the wait before it looks up again, something that
 * takes time, or nothing until the person answers.
 */
export type Next = number | Later | undefined;

/**
 * Something that takes time, such as the answer of a model. It belongs in no transaction; what it
 * gives back is done in one.
 */
export type Later = (hands: Hands) => Promise<(work: Work) => Next>;

export interface Hands {
  /** Changes the run meanwhile; undefined when it has ended. */
  change<Result>(act: (work: Work) => Result): Result | undefined;
  /** Fires when the run is stopped, and when the service is. */
  stopped: AbortSignal;
}
