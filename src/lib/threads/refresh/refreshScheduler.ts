import type { FailureKind } from '#lib/bridge/failures/failure.ts';

/**
 * The quiet time after the latest request, and the base of the backoff. Shorter than that of the
 * menu, which is read once then, after the answer has been seen here.
 */
export const REFRESH_DEBOUNCE_MS = 250;
/** The longest that the first request of a burst waits. */
export const REFRESH_MAX_WAIT_MS = 2_000;
export const REFRESH_BACKOFF_CAP_MS = 30_000;
/** After so many refusals in a row, only a new request tries again. */
export const REFRESH_MAX_REFUSALS = 8;
/** Refusals that pass by themselves. */
export const REFRESH_BACKOFF_KINDS: ReadonlySet<FailureKind> = new Set<FailureKind>([
  'network',
  'rate_limited',
  'server',
  'unknown',
]);

export interface RefreshRefusal {
  kind: FailureKind;
  retryAfterMs: number | null;
}

interface RefreshOptions {
  /** Reloads a key; null when that went well. */
  load(key: string): Promise<RefreshRefusal | null>;
  /** Whether a run writes into the key right now: what is stored would lag behind the page. */
  streaming(key: string): boolean;
}

export interface RefreshScheduler {
  /** Something may have changed. */
  request(key: string): void;
  /** Something was missed: reloads also while the key streams. */
  catchUp(key: string): void;
  runEnded(key: string): void;
  dispose(): void;
}

interface KeyState {
  timer?: ReturnType<typeof setTimeout> | undefined;
  /** When the burst began that waits for a reload. */
  firstAt?: number | undefined;
  backingOff: boolean;
  inFlight: boolean;
  /** A request came during a reload. */
  again: boolean;
  /** Refusals in a row. */
  refused: number;
  /** The next reload runs even while the key streams. */
  catchUp: boolean;
  /** A reload waits for the run's end. */
  held: boolean;
}

/** Turns bursts of "this may have changed" into as few reloads as possible, key by key. */
export function createRefreshScheduler({ load, streaming }: RefreshOptions): RefreshScheduler {
  const keys = new Map<string, KeyState>();
  let disposed = false;

  const stateOf = (key: string): KeyState => {
    const known = keys.get(key);
    if (known) return known;
    const flags = { backingOff: false, inFlight: false, again: false, catchUp: false, held: false };
    const state = { ...flags, refused: 0 };
    keys.set(key, state);
    return state;
  };

  const schedule = (key: string, state: KeyState) => {
    const now = Date.now();
    state.firstAt ??= now;
    const latest = state.firstAt + REFRESH_MAX_WAIT_MS - now;
    runIn(Math.max(0, Math.min(REFRESH_DEBOUNCE_MS, latest)), key, state);
  };

  const runIn = (wait: number, key: string, state: KeyState) => {
    clearTimeout(state.timer);
    state.timer = setTimeout(() => void run(key, state), wait);
  };

  const poke = (key: string, state: KeyState) => {
    if (state.inFlight) state.again = true;
    else if (!state.backingOff) schedule(key, state);
  };

  const run = async (key: string, state: KeyState) => {
    state.timer = undefined;
    state.firstAt = undefined;
    state.backingOff = false;
    if (streaming(key) && !state.catchUp) {
      state.held = true;
      return;
    }
    const forced = state.catchUp;
    state.catchUp = false;
    state.held = false;
    state.inFlight = true;
    const refusal = await attempt(key);
    state.inFlight = false;
    if (disposed) return;
    if (refusal && mayRetry(refusal, state)) {
      state.refused += 1;
      state.again = false;
      state.backingOff = true;
      // What was missed is still missing.
      state.catchUp ||= forced;
      runIn(refusal.retryAfterMs ?? backoff(state.refused), key, state);
      return;
    }
    state.refused = 0;
    if (!state.again) return;
    state.again = false;
    schedule(key, state);
  };

  const attempt = async (key: string): Promise<RefreshRefusal | null> => {
    try {
      return await load(key);
    } catch {
      // The load tells the person what failed; here it only counts as a refusal.
      return { kind: 'unknown', retryAfterMs: null };
    }
  };

  return {
    request(key) {
      if (disposed) return;
      const state = stateOf(key);
      if (streaming(key) && !state.catchUp) state.held = true;
      else poke(key, state);
    },
    catchUp(key) {
      if (disposed) return;
      const state = stateOf(key);
      state.catchUp = true;
      poke(key, state);
    },
    runEnded(key) {
      const state = keys.get(key);
      if (disposed || !state?.held) return;
      state.held = false;
      poke(key, state);
    },
    dispose() {
      disposed = true;
      for (const { timer } of keys.values()) clearTimeout(timer);
      keys.clear();
    },
  };
}

function mayRetry({ kind }: RefreshRefusal, { refused }: KeyState): boolean {
  return REFRESH_BACKOFF_KINDS.has(kind) && refused + 1 < REFRESH_MAX_REFUSALS;
}

function backoff(refused: number): number {
  return Math.min(REFRESH_DEBOUNCE_MS * 2 ** refused, REFRESH_BACKOFF_CAP_MS);
}
