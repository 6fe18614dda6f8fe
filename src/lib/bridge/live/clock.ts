export type Timer = ReturnType<typeof setTimeout>;

/** The time as a module sees it; a caller may hand in another one. */
export interface Clock {
  now: () => number;
  setTimeout: (callback: () => void, ms: number) => Timer;
  clearTimeout: (timer: Timer | undefined) => void;
}

export const PAGE_CLOCK: Clock = {
  now: () => Date.now(),
  setTimeout: (callback, ms) => setTimeout(callback, ms),
  clearTimeout: (timer) => clearTimeout(timer),
};
