import { guardWriter, trackWrite } from '../device/unsavedWork.ts';
import { isOffline } from '../live/online.ts';
import { isRetryableWriteStatus, type AssetWriteOutcome } from './assetWrite.ts';

/**
 * "error" after many failures: it goes on trying. "refused" when trying cannot help: the change is on
 * this page alone.
 */
export type WriterStatus = 'saved' | 'unsaved' | 'saving' | 'retrying' | 'error' | 'refused';

type Conflict = Extract<AssetWriteOutcome, { kind: 'conflict' }>;
/** There is nothing to send: the file could not be made. */
type Outcome = AssetWriteOutcome | { kind: 'unmade' };

export interface PendingWriterOptions {
  /** What is to be stored; null when there is nothing. Where it rejects, trying again would not help. */
  getBytes(): Promise<Uint8Array | null>;
  /**
   * Writes over what has the ETag, or over one of the earlier saves that got no answer, whose ETags come with it. A
   * failure without an answer may reject.
   */
  put(
    bytes: Uint8Array,
    etag: string | null,
    unanswered: readonly string[],
  ): Promise<AssetWriteOutcome>;
  /** The ETag of what the editor has opened, read with the first write. */
  readonly initialEtag?: string | null;
  /** The ETag that bytes would have: equal ones are not sent. */
  hashBytes?(bytes: Uint8Array): Promise<string>;
  /** Nothing is written while it answers false. */
  isEnabled?(): boolean;
  debounceMs?: number;
  onStatus?(status: WriterStatus): void;
  /** Nothing is written from then on until `rebase`. */
  onConflict?(conflict: Conflict): void;
  /** The same, when what is written together goes on elsewhere. */
  onMoved?(): void;
  /** "rewrite" puts one's own over what others wrote; left out, or "resource", somebody has to decide. */
  conflict?(): 'rewrite' | 'resource';
}

export interface PendingWriter {
  /** Something was changed: it is written soon. */
  schedule(): void;
  /** Writes now, and settles when that is done or has failed. */
  flush(): Promise<void>;
  /** Settles when nothing is on its way. */
  settle(): Promise<void>;
  /** Forgets what was not written, for an editor that opens something else. */
  reset(): void;
  /** The editor stands on this version now, or on one of those that were sent without an answer. */
  rebase(etag: string | null, sent?: readonly string[]): void;
  getEtag(): string | null;
  /** Whether it was sent and got no answer: it may be stored, and others may have gone on from it. */
  isUnanswered(etag: string | null): boolean;
  /** Writes what is left, and stands guard until that is stored; settles after the first try. */
  dispose(): Promise<void>;
}

const DEBOUNCE_MS = 3000;
/** Somebody who writes without a pause is saved all the same. */
const LONGEST_PAUSES = 5;
const RETRY_MS = [2000, 5000, 10_000, 20_000, 40_000, 60_000];
const FAILURES_TO_TELL = 8;
const REWRITES = 5;
/** As many as a request can name; somebody writes on for a quarter of an hour until then. */
const MOST_UNANSWERED = 20;

/** Writes one file again and again as it changes, and loses nothing on the way. */
export function createPendingWriter(options: PendingWriterOptions): PendingWriter {
  const { getBytes, put, hashBytes, debounceMs = DEBOUNCE_MS } = options;
  let etag: string | null = null;
  let isOpened = false;
  /** Counts changes; `written` says how many of them are stored. */
  let changes = 0;
  let written = 0;
  let firstUnwritten = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let flight: Promise<void> | undefined;
  let failures = 0;
  let rewrites = 0;
  let missed = false;
  /** The ETags of what was sent without an answer, the oldest first. */
  let unanswered: readonly string[] = [];
  /** Somebody has to decide, or nothing more can be done. */
  let held: 'conflict' | 'moved' | 'refused' | undefined;
  /** Rises when the editor opens something else: what is still on its way then counts no more. */
  let round = 0;
  let status: WriterStatus = 'saved';
  let isClosing = false;

  const isDirty = () => changes !== written;
  const known = () => {
    if (!isOpened) base(options.initialEtag ?? null);
    return etag;
  };
  const base = (next: string | null) => {
    etag = next;
    isOpened = true;
  };

  const tell = (next: WriterStatus) => {
    if (next === status) return;
    status = next;
    options.onStatus?.(next);
  };

  const writeWithin = (wait: number) => {
    clearTimeout(timer);
    timer = setTimeout(() => void write(), wait);
  };

  const write = (): Promise<void> => {
    clearTimeout(timer);
    timer = undefined;
    flight ??= trackWrite(writeOnce()).finally(() => {
      flight = undefined;
    });
    return flight;
  };

  const writeOnce = async () => {
    if (!isDirty() || held) return;
    if (options.isEnabled?.() === false) return writeWithin(debounceMs);
    if (isOffline()) return fail({ kind: 'error', status: 0 });
    const asked = { round, changes };
    tell('saving');
    const outcome = await send().catch((error: unknown): Outcome => {
      console.warn('[saving] a write got no answer:', error);
      return { kind: 'error', status: 0 };
    });
    if (asked.round === round) take(outcome, asked.changes);
    else if (isDirty()) begin();
    if (isClosing && (held || !isDirty())) stopGuarding();
  };

  const send = async (): Promise<Outcome> => {
    const bytes = await getBytes().catch((error: unknown) => {
      console.warn('[saving] the file could not be made:', error);
      return 'unmade' as const;
    });
    if (bytes === 'unmade') return { kind: bytes };
    const hash = bytes && (await hashBytes?.(bytes));
    if (!bytes || (hash !== undefined && hash === known())) {
      return { kind: 'ok', etag: known(), changed: false };
    }
    const before = unanswered;
    if (hash) {
      unanswered = [...before.filter((one) => one !== hash), hash].slice(-MOST_UNANSWERED);
    }
    const outcome = await put(bytes, known(), before);
    if (outcome.kind !== 'error') unanswered = [];
    if (outcome.kind === 'conflict') {
      // An earlier try was stored after all, and only its answer was lost.
      const stored = before.find((one) => one === outcome.etag);
      if (stored !== undefined) {
        base(stored);
        return send();
      }
      if (outcome.since !== undefined) base(outcome.since);
    }
    if (outcome.kind !== 'ok') return outcome;
    return { ...outcome, etag: outcome.etag ?? hash ?? null };
  };

  const take = (outcome: Outcome, upTo: number) => {
    switch (outcome.kind) {
      case 'ok':
        base(outcome.etag);
        written = upTo;
        [failures, rewrites, missed] = [0, 0, false];
        tell(isDirty() ? 'unsaved' : 'saved');
        if (isDirty()) begin();
        break;
      case 'conflict':
        if (options.conflict?.() === 'rewrite' && rewrites < REWRITES) {
          rewrites += 1;
          base(outcome.etag);
          writeWithin(0);
        } else {
          held = 'conflict';
          tell('unsaved');
          options.onConflict?.(outcome);
        }
        break;
      case 'moved':
        held = 'moved';
        tell('unsaved');
        options.onMoved?.();
        break;
      case 'unmade':
        failures += 1;
        held = 'refused';
        tell('refused');
        break;
      case 'error':
        fail(outcome);
    }
  };

  const fail = ({ status, retryAfterMs = 0 }: Extract<AssetWriteOutcome, { kind: 'error' }>) => {
    failures += 1;
    const waitsForSignIn = status === 401;
    if (!waitsForSignIn && !isRetryableWriteStatus(status)) {
      held = 'refused';
      return tell('refused');
    }
    // What stands before a service answers in its place while that is away.
    const isAway = status === 0 || status === 502 || status === 503 || status === 504;
    missed = waitsForSignIn || (isAway && retryAfterMs === 0);
    tell(failures >= FAILURES_TO_TELL ? 'error' : 'retrying');
    if (waitsForSignIn) return undefined;
    const wait = RETRY_MS[Math.min(failures, RETRY_MS.length) - 1] ?? 0;
    return writeWithin(Math.max(wait, retryAfterMs));
  };

  /** Waits for a pause, though not for ever. */
  const begin = () => {
    const now = Date.now();
    if (timer === undefined) firstUnwritten = now;
    const latest = firstUnwritten + LONGEST_PAUSES * debounceMs;
    writeWithin(Math.min(debounceMs, Math.max(0, latest - now)));
  };

  const stopGuarding = guardWriter({
    wouldLose: isDirty,
    missed: () => missed && isDirty(),
    write: () => void write(),
    failures: () => failures,
    lost: () => held === 'refused' && isDirty(),
  });

  return {
    schedule() {
      changes += 1;
      // Other words may be accepted where the last ones were not.
      if (held === 'refused') {
        held = undefined;
        failures = 0;
      }
      if (held || flight || failures > 0) return;
      tell('unsaved');
      begin();
    },
    async flush() {
      // What is on its way may be older than what stands in the editor.
      await flight;
      await write();
    },
    async settle() {
      for (let under = flight; under; under = flight) await under;
    },
    reset() {
      clearTimeout(timer);
      timer = undefined;
      round += 1;
      written = changes;
      isOpened = false;
      unanswered = [];
      held = undefined;
      [failures, rewrites, missed] = [0, 0, false];
      tell('saved');
    },
    rebase(next, sent = []) {
      base(next);
      unanswered = [...unanswered, ...sent].slice(-MOST_UNANSWERED);
      held = undefined;
      rewrites = 0;
      if (isDirty() && !flight) begin();
    },
    getEtag: known,
    isUnanswered: (one) => one !== null && unanswered.includes(one),
    async dispose() {
      isClosing = true;
      await flight;
      await write();
      if (held || !isDirty()) stopGuarding();
    },
  };
}
