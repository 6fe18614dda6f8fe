/** An engine, as far as it can read the copies that a relay sends. */
export interface CopyReader {
  copyIsLight(copy: Uint8Array): boolean;
  copyVersion(copy: Uint8Array): Uint8Array | null;
  copyHolds(copy: Uint8Array, version: Uint8Array): boolean;
}

export interface RelayCopyView {
  /** Without what came before some point in time. */
  light(copy: Uint8Array): boolean;
  /** Null when nobody can tell. */
  version(copy: Uint8Array): Uint8Array | null;
  /** Whether it has everything of that version. */
  holds(copy: Uint8Array, version: Uint8Array): boolean;
}

export function relayCopyView(engine: CopyReader): RelayCopyView {
  return {
    light: (copy) => engine.copyIsLight(copy),
    version: (copy) => engine.copyVersion(copy),
    holds: (copy, version) => engine.copyHolds(copy, version),
  };
}

/** Holds nothing: pieces since then are all there are. */
const EMPTY_VERSION = new Uint8Array([0]);

/** Sends what somebody lacks who has this version, or nothing yet. */
export function sendUpdatePieces(
  since: Uint8Array | null | undefined,
  exportSince: (version: Uint8Array) => readonly Uint8Array[],
  send: (piece: Uint8Array) => void,
): void {
  for (const piece of exportSince(since ?? EMPTY_VERSION)) if (piece.length > 0) send(piece);
}

/** "unsent" when it takes long: somebody may then decide to go on with the relay's copy. */
export type HeldState = 'updating' | 'unsent' | null;

export interface CopyHoldOptions {
  copies: RelayCopyView;
  /** Puts a copy in the place of the document. */
  adopt(copy: Uint8Array): void;
  /** Null while there is no document. */
  localVersion(): Uint8Array | null;
  /** Whether the relay has stored everything that was sent. */
  durable(): boolean;
  onHeld(state: HeldState): void;
  /** Calls after a time, unless it is cancelled. */
  wait(milliseconds: number, act: () => void): () => void;
  resend(since: Uint8Array): void;
}

export interface CopyHold {
  offer(copy: Uint8Array): void;
  seen(copy: Uint8Array): void;
  resendMissing(): void;
  recheck(): void;
  take(): void;
}

const HOLD_MS = 10_000;

/**
 * Whoever only comments gets light copies. One is taken over only when it has all that was written here:
 * until then it is held, and the relay is sent what it lacks.
 */
export function createCopyHold(options: CopyHoldOptions): CopyHold {
  const { copies, adopt, localVersion, durable, onHeld, wait, resend } = options;
  let held: Uint8Array | undefined;
  let last: Uint8Array | undefined;
  let resentFor: Uint8Array | undefined;
  let cancel: (() => void) | undefined;

  const resendMissing = () => {
    if (!last || resentFor === last) return;
    const local = localVersion();
    if (!local || copies.holds(last, local)) return;
    const version = copies.version(last);
    if (!version) return;
    resentFor = last;
    resend(version);
  };

  const take = () => {
    if (!held) return;
    const copy = held;
    held = undefined;
    cancel?.();
    cancel = undefined;
    adopt(copy);
    onHeld(null);
  };

  const recheck = () => {
    if (!held) return;
    const local = localVersion();
    if (local && copies.holds(held, local) && durable()) return take();
    if (cancel) return;
    onHeld('updating');
    cancel = wait(HOLD_MS, () => {
      if (held) onHeld('unsent');
    });
  };

  return {
    offer(copy) {
      held = copy;
      last = copy;
      resendMissing();
      recheck();
    },
    seen(copy) {
      last = copy;
    },
    resendMissing,
    recheck,
    take,
  };
}
