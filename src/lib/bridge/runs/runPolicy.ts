/** How often a followed run is read. All periods in ticks divide into each other on purpose. */
export const RUN_POLICY = {
  tickMs: 2_000,
  /** A refused run stream is tried again every half minute. */
  streamResumeEveryTicks: 15,
  questionsEveryTicks: 5,
  /** A question may be told a moment before the service lists it. */
  secondQuestionReadMs: 1_500,
  questionBackoffMs: 2_000,
  questionBackoffCapMs: 60_000,
  /** Reads outside the ticks, such as when a page is shown again, keep this distance. */
  readSpacingMs: 1_000,
};

/**
 * A stream tells by itself what happens, and a run that waits has little to tell; the first tick
 * always reads.
 */
export function skipsTick(tick: number, streamOpen: boolean, waiting: boolean): boolean {
  const period = streamOpen ? 15 : waiting ? 5 : 1;
  return tick > 1 && tick % period !== 0;
}

/** The tick before which a run whose record was refused is not read again: a minute at most. */
export function retryTick(tick: number, refused: number): number {
  return tick + Math.min(2 ** refused, 30);
}

export function questionDelay(refused: number): number {
  const { questionBackoffMs, questionBackoffCapMs } = RUN_POLICY;
  return Math.min(questionBackoffMs * 2 ** refused, questionBackoffCapMs);
}
