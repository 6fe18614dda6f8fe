/** The one source of the time: tests move it, so nothing in the service asks `Date` itself. */
export interface Clock {
  /** Epoch milliseconds. */
  now(): number;
  /** The same, but later than all that it gave before: what is made one after the other is listed in that order. */
  next(): number;
  advance(milliseconds: number): void;
}

export function createClock(): Clock {
  let ahead = 0;
  let latest = 0;
  const now = () => Date.now() + ahead;
  return {
    now,
    next: () => (latest = Math.max(latest + 1, now())),
    advance(milliseconds) {
      ahead += milliseconds;
    },
  };
}

/** An instant as the service sends it; null stays null. */
export function iso(at: number): string;
export function iso(at: number | null): string | null;
export function iso(at: number | null): string | null {
  return at === null ? null : new Date(at).toISOString();
}
