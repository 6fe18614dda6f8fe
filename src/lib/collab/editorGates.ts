/** Calls after a time, unless the answered function is called before. */
export type Timer = (milliseconds: number, act: () => void) => () => void;

export const afterTime: Timer = (milliseconds, act) => {
  const timer = setTimeout(act, milliseconds);
  return () => clearTimeout(timer);
};

export const EDITOR_MOUNT_GIVE_UP_MS = 3000;

export interface MountGate {
  /** The room has said what the document is. */
  decided(): void;
  /** The room will not say. */
  gaveUp(): void;
  merge(piece: Uint8Array): void;
  editorBound(): void;
  editorGone(): void;
  mounted(): boolean;
}

/** Shows an editor once it is known what it is to show, and not much later in any case. */
export function createMountGate(
  {
    mount,
    merge,
    after = afterTime,
  }: { mount: () => void; merge: (piece: Uint8Array) => void; after?: Timer },
  giveUpMs = EDITOR_MOUNT_GIVE_UP_MS,
): MountGate {
  let isMounted = false;
  let isBound = false;
  let waiting: Uint8Array[] = [];
  const show = () => {
    if (isMounted) return;
    isMounted = true;
    cancel();
    mount();
  };
  const cancel = after(giveUpMs, show);
  return {
    decided: show,
    gaveUp: show,
    merge(piece) {
      if (isBound) merge(piece);
      else waiting.push(piece);
    },
    editorBound() {
      isBound = true;
      const held = waiting;
      waiting = [];
      for (const piece of held) merge(piece);
    },
    editorGone() {
      isBound = false;
    },
    mounted: () => isMounted,
  };
}

export interface RereadOptions<Base> {
  /** Reads the stored document again; null when it is what the editor stands on. */
  read(wait: Timer): Promise<Base | null>;
  wait?: Timer;
  /** Puts what was read in the place of the document; true when the editor has to get ready for it. */
  rebase(base: Base): boolean;
  merge(piece: Uint8Array): void;
  ready?: boolean;
}

export interface RereadGate {
  started(): boolean;
  /** Nothing is merged yet. */
  waiting(): boolean;
  /** Goes on with the room once the document is up to date; only the first call counts. */
  start(goOn: () => void): void;
  /** Whether the gate keeps the piece for later; else the caller merges it. */
  hold(piece: Uint8Array): boolean;
  editorReady(): void;
  close(): void;
}

/** Keeps pieces from being merged into a document that was stored anew since the editor read it. */
export function createRereadGate<Base>(options: RereadOptions<Base>): RereadGate {
  const { read, wait = afterTime, rebase, merge } = options;
  let isReady = options.ready ?? true;
  let isStarted = false;
  let isRead = false;
  let isClosed = false;
  let goesOn: (() => void) | undefined;
  let held: Uint8Array[] = [];

  const finish = () => {
    if (isClosed || !isRead || !isReady || !goesOn) return;
    const goOn = goesOn;
    const pieces = held;
    goesOn = undefined;
    held = [];
    for (const piece of pieces) merge(piece);
    goOn();
  };

  const reread = async () => {
    const base = await read(wait).catch((error: unknown) => {
      console.warn('[collab] the stored document could not be read again:', error);
      return null;
    });
    if (isClosed) return;
    if (base !== null && rebase(base)) isReady = false;
    isRead = true;
    finish();
  };

  const isWaiting = () => isStarted && !isClosed && (!isRead || goesOn !== undefined);

  return {
    started: () => isStarted,
    waiting: isWaiting,
    start(goOn) {
      if (isStarted) return;
      isStarted = true;
      goesOn = goOn;
      void reread();
    },
    hold(piece) {
      if (!isWaiting()) return false;
      held.push(piece);
      return true;
    },
    editorReady() {
      isReady = true;
      finish();
    },
    close() {
      isClosed = true;
      held = [];
    },
  };
}
