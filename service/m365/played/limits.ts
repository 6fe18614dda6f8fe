import type { Clock } from '../../common/clock.ts';

const MOST = 300;
const WINDOW_MS = 10_000;
/** What was on its way already when the first refusal went out does not come too early. */
const UNDER_WAY_MS = 500;
/** What is asked of who has sent too much, then of who comes back before that. */
const WAITS_S = [2, 10, 30] as const;

interface Use {
  since: number;
  count: number;
  blockedAt: number;
  blockedUntil: number;
  /** How often somebody came back too early. */
  strikes: number;
  /** Other programs of the account leave nothing until then. */
  othersUntil: number;
}

/** How many of the requests that came together are let in, and when the others may come back. */
export interface Admitted {
  count: number;
  /** In seconds. */
  retryAfter: number;
}

export interface Limits {
  admit(email: string, count: number): Admitted;
  /** Other programs use up everything, once or for a while. */
  useUp(email: string, milliseconds?: number): void;
}

/** An account may send so many requests in so many seconds. */
export function createLimits(clock: Clock): Limits {
  const uses = new Map<string, Use>();

  const useOf = (email: string): Use => {
    const now = clock.now();
    const known = uses.get(email);
    if (known && now < known.since + WINDOW_MS) return known;
    const { blockedAt = 0, blockedUntil = 0, strikes = 0, othersUntil = 0 } = known ?? {};
    const fresh = { since: now, count: 0, blockedAt, blockedUntil, strikes, othersUntil };
    uses.set(email, fresh);
    return fresh;
  };

  const block = (use: Use, strikes: number): number => {
    const wait = WAITS_S[Math.min(strikes, WAITS_S.length - 1)] ?? 0;
    // Whoever keeps the wait begins anew.
    const blockedAt = clock.now();
    const blockedUntil = blockedAt + wait * 1000;
    Object.assign(use, { strikes, blockedAt, blockedUntil, since: blockedUntil, count: 0 });
    return wait;
  };

  return {
    admit(email, count) {
      const now = clock.now();
      const use = useOf(email);
      if (now < use.blockedUntil) {
        const wait = Math.ceil((use.blockedUntil - now) / 1000);
        const isEarly = now >= use.blockedAt + UNDER_WAY_MS;
        return { count: 0, retryAfter: isEarly ? block(use, use.strikes + 1) : wait };
      }
      if (now < use.othersUntil) return { count: 0, retryAfter: block(use, WAITS_S.length) };
      const admitted = Math.min(count, MOST - use.count);
      use.count += admitted;
      return { count: admitted, retryAfter: admitted < count ? block(use, 0) : 0 };
    },
    useUp(email, milliseconds = 0) {
      const now = clock.now();
      Object.assign(useOf(email), { since: now, count: MOST, othersUntil: now + milliseconds });
    },
  };
}
