import { PAGE_CLOCK, type Clock, type Timer } from './clock.ts';
import type { Connect, ConnectionAnswer } from './connector.ts';
import { isEventStreamType, readSseStream, type SseFrame } from './frames.ts';

export const RECONNECT_POLICY = {
  /** The first wait between two attempts, and the longest. */
  baseMs: 1_000,
  capMs: 60_000,
  /** A connection that stayed up this long clears the count of attempts. */
  healthyMs: 30_000,
  /** After so many attempts within the window, each further one waits `capMs`. */
  maxAttempts: 10,
  windowMs: 600_000,
  /** How soon `ready` is asked again. */
  notReadyMs: 2_000,
  /** How long a connection may deliver frames without an id before it is reported. */
  unmarkedMs: 3_000,
  /** A connection without a single byte for this long is given up. */
  stallMs: 45_000,
  /** One without a byte for this long is no longer trusted when the person comes back to the page. */
  quietMs: 20_000,
} as const;

/** "idle" is paused or not started, "waiting" between two attempts or for `ready`. */
export type ReaderState = 'idle' | 'waiting' | 'connecting' | 'open' | 'stopped';

export interface ReaderOptions {
  connect: Connect;
  /** Whether the stream may connect now. */
  ready: () => boolean;
  /** The event to go on after, or null for what comes from now on. */
  from: string | null;
  onFrame: (frame: SseFrame) => void;
  onId?: (id: string) => void;
  onState?: (state: ReaderState) => void;
  /** The service sends frames without ids, so nothing could be resumed. Told once. */
  onUnmarked?: () => void;
  random?: () => number;
  clock?: Clock;
}

export interface ReaderStats {
  state: ReaderState;
  connections: number;
  frames: number;
  lastId: string | null;
  lastByteAt: number | null;
  /** Attempts that count against the policy. */
  attempts: number;
  /** The status of the last answer when it was not a stream. */
  refusedWith: number | null;
}

/**
 * Keeps one event stream connected: resumes after the last id, gives up a connection that has gone
 * silent, and spaces its attempts. Callbacks of a connection that was given up are ignored.
 */
export class LiveStreamReader {
  readonly #options: ReaderOptions;
  readonly #clock: Clock;
  #state: ReaderState = 'idle';
  #connection: AbortController | undefined;
  /** The next attempt, or the next look at a silent connection. */
  #timer: Timer | undefined;
  #unmarkedTimer: Timer | undefined;
  /** Whether it is settled that the service sends ids, or that it sends none. */
  #idsSettled = false;
  #attempts: number[] = [];
  #openedAt = 0;
  #notBefore = 0;
  #connections = 0;
  #frames = 0;
  #lastId: string | null;
  #lastByteAt: number | null = null;
  #refusedWith: number | null = null;

  constructor(options: ReaderOptions) {
    this.#options = options;
    this.#clock = options.clock ?? PAGE_CLOCK;
    this.#lastId = options.from;
  }

  start(): void {
    this.resume();
  }

  /** Ends the reader for good. */
  stop(): void {
    this.#hangUp();
    this.#enter('stopped');
  }

  /** Closes the connection until `resume`. */
  pause(): void {
    if (this.#state === 'stopped' || this.#state === 'idle') return;
    this.#hangUp();
    this.#enter('idle');
  }

  resume(): void {
    if (this.#state === 'idle') this.#attempt();
  }

  /** Tries again at once instead of waiting, unless the service asked for the wait. */
  nudge(): void {
    const now = this.#clock.now();
    if (this.#state === 'open' && now - (this.#lastByteAt ?? 0) > RECONNECT_POLICY.quietMs) {
      this.#hangUp();
      this.#attempt();
    } else if (this.#state === 'waiting' && now >= this.#notBefore) {
      this.#attempt();
    }
  }

  stats(): ReaderStats {
    return {
      state: this.#state,
      connections: this.#connections,
      frames: this.#frames,
      lastId: this.#lastId,
      lastByteAt: this.#lastByteAt,
      attempts: this.#attempts.length,
      refusedWith: this.#refusedWith,
    };
  }

  #enter(state: ReaderState): void {
    if (this.#state === state) return;
    this.#state = state;
    this.#options.onState?.(state);
  }

  #attempt(): void {
    this.#clock.clearTimeout(this.#timer);
    if (!this.#options.ready()) {
      this.#enter('waiting');
      this.#timer = this.#clock.setTimeout(() => this.#attempt(), RECONNECT_POLICY.notReadyMs);
      return;
    }
    this.#attempts.push(this.#clock.now());
    this.#connections += 1;
    const connection = new AbortController();
    this.#connection = connection;
    this.#lastByteAt = this.#clock.now();
    this.#watchForSilence(connection);
    this.#enter('connecting');
    void this.#follow(connection);
  }

  async #follow(connection: AbortController): Promise<void> {
    let retryAfterMs: number | null = null;
    try {
      const answer = await this.#options.connect(this.#lastId, connection.signal);
      if (this.#connection !== connection) return;
      retryAfterMs = answer.retryAfterMs;
      await this.#read(answer, connection);
    } catch {
      // No answer, or a stream that broke off: both end in the next attempt.
    }
    this.#lose(connection, retryAfterMs);
  }

  async #read(answer: ConnectionAnswer, connection: AbortController): Promise<void> {
    if (!answer.body || !isEventStreamType(answer.contentType)) {
      this.#refusedWith = answer.status;
      return;
    }
    this.#refusedWith = null;
    this.#openedAt = this.#clock.now();
    this.#lastByteAt = this.#openedAt;
    this.#enter('open');
    await readSseStream(answer.body, (frame) => this.#deliver(frame, connection), {
      signal: connection.signal,
      onBytes: () => (this.#lastByteAt = this.#clock.now()),
    });
  }

  #deliver(frame: SseFrame, connection: AbortController): void {
    if (this.#connection !== connection) return;
    this.#frames += 1;
    if (frame.id === undefined) this.#watchForIds();
    else {
      this.#lastId = frame.id;
      this.#idsSettled = true;
      this.#options.onId?.(frame.id);
    }
    try {
      this.#options.onFrame(frame);
    } catch (error) {
      // The frame's id is noted, so it is not asked for again and cannot fail for ever.
      console.error('[live] a frame could not be handled', error);
    }
  }

  /** Frames without ids are reported unless an id follows soon. */
  #watchForIds(): void {
    if (this.#idsSettled || this.#unmarkedTimer !== undefined) return;
    this.#unmarkedTimer = this.#clock.setTimeout(() => {
      if (!this.#idsSettled) this.#options.onUnmarked?.();
      this.#idsSettled = true;
    }, RECONNECT_POLICY.unmarkedMs);
  }

  #watchForSilence(connection: AbortController): void {
    const silent = this.#clock.now() - (this.#lastByteAt ?? 0);
    if (silent >= RECONNECT_POLICY.stallMs) {
      this.#lose(connection, null);
      return;
    }
    this.#timer = this.#clock.setTimeout(
      () => this.#watchForSilence(connection),
      RECONNECT_POLICY.stallMs - silent,
    );
  }

  #lose(connection: AbortController, retryAfterMs: number | null): void {
    if (this.#connection !== connection) return;
    const wasOpen = this.#state === 'open';
    this.#hangUp();
    const now = this.#clock.now();
    const healthy = wasOpen && now - this.#openedAt >= RECONNECT_POLICY.healthyMs;
    this.#attempts = healthy
      ? []
      : this.#attempts.filter((at) => at > now - RECONNECT_POLICY.windowMs);
    this.#notBefore = now + (retryAfterMs ?? 0);
    this.#timer = this.#clock.setTimeout(
      () => this.#attempt(),
      Math.max(this.#backoff(), retryAfterMs ?? 0),
    );
    this.#enter('waiting');
  }

  /** Doubles with every attempt; half of it is left to chance, so that pages do not come at once. */
  #backoff(): number {
    const { baseMs, capMs, maxAttempts } = RECONNECT_POLICY;
    const attempts = this.#attempts.length;
    if (attempts >= maxAttempts) return capMs;
    const whole = Math.min(capMs, baseMs * 2 ** Math.max(0, attempts - 1));
    return (whole * (1 + (this.#options.random ?? Math.random)())) / 2;
  }

  #hangUp(): void {
    const connection = this.#connection;
    this.#connection = undefined;
    this.#clock.clearTimeout(this.#timer);
    this.#clock.clearTimeout(this.#unmarkedTimer);
    this.#unmarkedTimer = undefined;
    connection?.abort();
  }
}
