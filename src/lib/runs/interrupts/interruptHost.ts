import {
  answerInterrupt,
  type AnswerOutcome,
  type OpenInterrupt,
} from './openInterrupts.svelte.ts';

/** What the place that shows an open question does for its card. */
export interface InterruptHost {
  /** Gives the run the answer; what it says depends on what was asked. */
  answer(
    interrupt: OpenInterrupt,
    answer: Readonly<Record<string, unknown>>,
  ): Promise<AnswerOutcome>;
}

export const bridgeHost: InterruptHost = { answer: answerInterrupt };
