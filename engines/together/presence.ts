/**
 * Who is here, and where. Entries go by writer and are aged by the clock here: those of two machines can lie
 * minutes apart.
 */
export interface Presence<State> {
  /** Tells the others, and again while it holds. Nothing: away. */
  set: (state: State | undefined) => void;
  /** For who has just come: tells the present state again. */
  announce: () => void;
  /** What others sent; false when it is nothing of the kind. */
  take: (bytes: Uint8Array) => boolean;
  others: () => Map<bigint, State>;
  /** For a new connection: the relay then tells who is there. Some may have left while nobody could say so. */
  forgetOthers: () => void;
  onChange: (tell: (others: Map<bigint, State>) => void) => () => void;
  /** Takes leave, and stops. */
  close: () => void;
}

export interface PresenceOptions<State> {
  peer: bigint;
  send: (bytes: Uint8Array<ArrayBuffer>) => void;
  /** Checks what came from outside. */
  read: (state: unknown) => State | undefined;
  now?: () => number;
}

const REPEAT = 20_000;
/** Browsers let the timers of hidden pages run once a minute. Who closes a page takes leave at once. */
const AGE = 150_000;

interface Entry<State> {
  count: number;
  heard: number;
  state: State | undefined;
}

export function openPresence<State>({
  peer,
  send,
  read,
  now = Date.now,
}: PresenceOptions<State>): Presence<State> {
  const entries = new Map<bigint, Entry<State>>();
  const listeners = new Set<(others: Map<bigint, State>) => void>();
  let mine: State | undefined;
  // A page that was loaded again may have kept its number: it goes on where it was.
  let count = now();

  const announce = () => send(write({ peer, count: (count += 1), state: mine }));
  const timer = setInterval(() => {
    if (mine !== undefined) announce();
    const old = [...entries].filter(([, { heard }]) => now() - heard > AGE);
    old.forEach(([other]) => entries.delete(other));
    if (old.some(([, { state }]) => state !== undefined)) changed();
  }, REPEAT);

  const others = () =>
    new Map(
      [...entries].flatMap(([other, { state }]) => (state === undefined ? [] : [[other, state]])),
    );
  const changed = () => listeners.forEach((tell) => tell(others()));

  return {
    set(state) {
      if (state === undefined && mine === undefined) return;
      mine = state;
      announce();
    },
    announce: () => void (mine !== undefined && announce()),
    take(bytes) {
      const news = parse(bytes);
      if (!news) return false;
      const before = entries.get(news.peer);
      const late =
        before &&
        (before.count > news.count || (before.count === news.count && news.state !== undefined));
      if (news.peer === peer || late) return true;
      const state = news.state === undefined ? undefined : read(news.state);
      entries.set(news.peer, { count: news.count, heard: now(), state });
      if (before?.state !== undefined || state !== undefined) changed();
      return true;
    },
    others,
    forgetOthers() {
      entries.clear();
      changed();
    },
    onChange(tell) {
      listeners.add(tell);
      return () => void listeners.delete(tell);
    },
    close() {
      clearInterval(timer);
      if (mine !== undefined) send(write({ peer, count: count + 1, state: undefined }));
      mine = undefined;
      listeners.clear();
    },
  };
}

/** Whose presence this is. Relays keep the last of each, for newcomers. */
export const presencePeer = (bytes: Uint8Array) => parse(bytes)?.peer;

/** The same presence under what is known of the person, whatever they say of themselves. */
export function presenceOf(bytes: Uint8Array, person: object): Uint8Array {
  const news = parse(bytes);
  if (!news || news.state === undefined) return bytes;
  return write({ ...news, state: { ...Object(news.state), ...person } });
}

/** What a relay tells the others when a connection ended without leave. Its page may come back and go on. */
export function leaveFor(bytes: Uint8Array) {
  const last = parse(bytes);
  return last && write({ ...last, state: undefined });
}

interface News {
  peer: bigint;
  /** Rises with each message of this writer, so late ones are known. */
  count: number;
  state: unknown;
}

/** Peer and count in 8 bytes each, then the state as JSON; nothing for who left. */
function write({ peer, count, state }: News) {
  const text = new TextEncoder().encode(state === undefined ? '' : JSON.stringify(state));
  const bytes = new Uint8Array(16 + text.length);
  const head = new DataView(bytes.buffer);
  head.setBigUint64(0, peer);
  head.setBigUint64(8, BigInt(count));
  bytes.set(text, 16);
  return bytes;
}

function parse(bytes: Uint8Array): News | undefined {
  if (bytes.length < 16) return undefined;
  const head = new DataView(bytes.buffer, bytes.byteOffset);
  try {
    const text = new TextDecoder().decode(bytes.subarray(16));
    const state: unknown = text ? JSON.parse(text) : undefined;
    return { peer: head.getBigUint64(0), count: Number(head.getBigUint64(8)), state };
  } catch {
    // Not ours.
    return undefined;
  }
}
