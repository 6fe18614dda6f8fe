import * as v from 'valibot';
import { countOf, type SharedDocument } from './document.ts';
import type { Frontiers, LoroDoc, TreeID } from './loro.ts';
import { isSeed, reversalPeer } from './peers.ts';

/** What one run of an agent wrote: everybody can take it back as a whole, and put it back. */
export interface Run {
  key: string;
  /** The name that people see. */
  by: string;
  /** ISO time at which it began to write last. */
  at: string;
  undone: boolean;
}

export interface Passage extends Omit<Run, 'undone'> {
  /** Tells the passages of a run apart, for `passageOf`. */
  part?: string;
}

/**
 * Opens a document for one passage that a run writes. It hears nothing of others meanwhile, so the passage is
 * one step to take back, however long it takes; what it writes comes into the document at once. Whatever replaces
 * something first adds, and removes at its very end: who takes it back too early then brings nothing back twice.
 */
export function openPassage(
  document: SharedDocument,
  { key: run, by, at, part = '' }: Passage,
  from?: Frontiers,
): SharedDocument {
  const own = document.branch(from);
  const before = own.loro.frontiers();
  own.onPiece(document.add);
  note(own, { run, by, at, part, before, peer: own.loro.peerIdStr });
  return own;
}

/**
 * Where a passage began and how far it came, for who was interrupted and goes on with it from there; `openings` counts
 * how often something was written for it.
 */
export function passageOf({ loro }: SharedDocument, key: string, part: string) {
  const writes = entriesOf(loro, key).filter((entry) => 'part' in entry && entry.part === part);
  const [first, last] = [writes.at(0), writes.at(-1)];
  if (!first || !last || !('before' in first) || !('peer' in last)) return undefined;
  const openings = writes.filter((entry) => 'peer' in entry && hasWritten(loro, entry.peer)).length;
  return { before: first.before, after: endOf(loro, last.peer), openings };
}

export const runsOf = ({ loro }: SharedDocument): Run[] =>
  [...Map.groupBy(entriesOf(loro), ({ run }) => run)].flatMap(([key, entries]) => {
    const { writes, turn } = stateOf(entries);
    const last = writes.findLast(({ peer }) => hasWritten(loro, peer));
    if (!last) return [];
    const undone = isUndone(turn) && !spansOf(loro, writes, turn).length;
    return { key, by: last.by, at: last.at, undone };
  });

/** How often the run was taken back: who is still writing for it then stops. */
export const timesUndone = ({ loro }: SharedDocument, key: string) =>
  Math.ceil(stateOf(entriesOf(loro, key)).turn.turn / 2);

/** Takes back what the run wrote, and nothing else. Done from several pages at once, it happens once. */
export function undoRun(document: SharedDocument, key: string) {
  const { writes, turn } = stateOf(entriesOf(document.loro, key));
  const later = spansOf(document.loro, writes, turn);
  // A run that went on after it was taken back: only what is new.
  const again = isUndone(turn);
  const known = countsOf(document.loro, writes);
  const name = `${key} ${turn.turn + 1}`;
  const span = again
    ? reverse(document, later, name, endsOf(turn.spans))
    : reverse(document, [...turn.spans, ...later], name);
  if (!span) return false;
  const spans = again ? [...turn.spans, span] : [span];
  note(document, { run: key, turn: turn.turn + (again ? 2 : 1), known, spans });
  return true;
}

/** Puts back what `undoRun` took. */
export function redoRun(document: SharedDocument, key: string) {
  const { turn } = stateOf(entriesOf(document.loro, key));
  const span = isUndone(turn) && reverse(document, turn.spans, `${key} ${turn.turn + 1}`);
  if (!span) return false;
  note(document, { run: key, turn: turn.turn + 1, known: turn.known, spans: [span] });
  return true;
}

const peer = v.custom<`${number}`>((peer) => typeof peer === 'string' && /^\d+$/.test(peer));
const count = v.pipe(v.number(), v.integer(), v.minValue(0));
const frontiers = v.array(v.object({ peer, counter: count }));

/** The document before and after something was written. */
const span = v.object({ before: frontiers, after: frontiers });

/** A passage: whatever `peer` wrote, since nobody else has that id. */
const write = v.object({
  run: v.string(),
  by: v.string(),
  at: v.string(),
  part: v.string(),
  before: frontiers,
  peer,
});

/** A run taken back, or put back. Two pages that do so at once note the same turn. */
const turn = v.object({
  run: v.string(),
  /** Counted from 1; odd ones take back. */
  turn: v.number(),
  /** How much of each passage it covers: the run may have gone on since. */
  known: v.record(v.string(), count),
  /** What the next turn reverses. */
  spans: v.array(span),
});

type Span = v.InferOutput<typeof span>;
type Write = v.InferOutput<typeof write>;
type Turn = v.InferOutput<typeof turn>;

const isUndone = ({ turn }: Turn) => turn % 2 === 1;

function stateOf(entries: (Write | Turn)[]) {
  const turns = entries.filter((entry) => 'turn' in entry);
  const none: Turn = { run: '', turn: 0, known: {}, spans: [] };
  return {
    writes: entries.filter((entry) => 'peer' in entry),
    turn: turns.reduce((last, next) => (isLater(next, last) ? next : last), none),
  };
}

/** Of two equal turns, the one that knew more of the run. */
const isLater = (one: Turn, other: Turn) =>
  one.turn === other.turn ? sumOf(one.known) > sumOf(other.known) : one.turn > other.turn;

const sumOf = (known: Turn['known']) => Object.values(known).reduce((sum, each) => sum + each, 0);

/** What the run wrote and the turn does not cover. */
const spansOf = (loro: LoroDoc, writes: Write[], { known }: Turn): Span[] =>
  writes.flatMap(({ peer, before }) => {
    const covered = known[peer] ?? 0;
    if (!hasWritten(loro, peer) || countOf(loro, BigInt(peer)) === covered) return [];
    const from = covered ? [{ peer, counter: covered - 1 }] : before;
    return { before: from, after: endOf(loro, peer) };
  });

/** The first operation notes the passage itself. */
const hasWritten = (loro: LoroDoc, peer: Write['peer']) => countOf(loro, BigInt(peer)) > 1;

const endOf = (loro: LoroDoc, peer: Write['peer']): Frontiers => [
  { peer, counter: countOf(loro, BigInt(peer)) - 1 },
];

const countsOf = (loro: LoroDoc, writes: Write[]) =>
  Object.fromEntries(writes.map(({ peer }) => [peer, countOf(loro, BigInt(peer))]));

/** All runs are one list in the document. It only grows, so the entries of several pages join. */
const listOf = (loro: LoroDoc) => loro.getList('runs');

const entriesOf = (loro: LoroDoc, key?: string) =>
  listOf(loro)
    .toArray()
    .flatMap((value) => {
      const entry = v.safeParse(v.union([write, turn]), value);
      return entry.success && (key ?? entry.output.run) === entry.output.run ? [entry.output] : [];
    });

const note = (document: SharedDocument, entry: Write | Turn) =>
  document.edit('runs', () => listOf(document.loro).push(entry));

const endsOf = (spans: Span[]): Frontiers => spans.flatMap(({ after }) => after);

/**
 * Takes back these spans, each as if right after it was written, and merges that with all that happened since.
 * Whoever does the same gets the same operations by the same writers, so it happens once. `reversed` is what was
 * taken back before: it must not come back with what later spans removed. Answers the span of the reversal; nothing
 * when another page was first, or nothing is left to reverse.
 */
function reverse(
  document: SharedDocument,
  spans: Span[],
  name: string,
  reversed: Frontiers = [],
): Span | undefined {
  const { loro } = document;
  // A light copy lacks the past that this needs; people with one may not write anyway.
  if (loro.isShallow()) return undefined;
  const copy = loro.fork();
  const since = copy.oplogVersion();
  try {
    copy.setDetachedEditing(true);
    let head = reversed;
    let chain = name;
    for (const { before: begun, after } of spans) {
      const before = withSeeds(copy, begun, after);
      // Named after all spans so far: a page that knows others writes other operations, under other names.
      chain = `${chain} ${nameOf(after)}`;
      const peer = reversalPeer(chain);
      if (since.get(peer)) return undefined;
      const from = [...after, ...head];
      const change = copy
        .diff(from, [...before, ...head])
        .filter(([changed]) => changed !== listOf(copy).id);
      if (!change.length) continue;
      copy.checkout(from);
      copy.setPeerId(peer);
      copy.applyDiff(hideDeleted(copy, change), { fullState: true });
      copy.commit();
      const end = countOf(copy, peer);
      if (end) head = [{ peer: copy.peerIdStr, counter: end - 1 }];
    }
    if (head === reversed) return undefined;
    document.add(copy.export({ mode: 'update', from: since }));
    const before = [...endsOf(spans), ...reversed];
    return { before, after: [...before, ...head] };
  } finally {
    since.free();
    copy.free();
  }
}

/**
 * Formats that never delete a node name the one below which they hide it, as "gone" among their "roots". What a run made goes
 * there too, with all that it says: others may be writing in it. The library tells a change in another order on each page, so it
 * is put in one.
 */
function hideDeleted(copy: LoroDoc, change: ReturnType<LoroDoc['diff']>) {
  const gone = copy.getMap('roots').get('gone');
  if (!isNode(gone)) return change;
  const hidden = new Set<unknown>();
  const moved = change.map(([id, diff]): (typeof change)[number] => {
    if (diff.type === 'map') {
      const updated = Object.entries(diff.updated).toSorted(([one], [other]) =>
        compare(one, other),
      );
      return [id, { ...diff, updated: Object.fromEntries(updated) }];
    }
    if (diff.type !== 'tree') return [id, diff];
    const moves = diff.diff.map((one): typeof one => {
      if (one.action !== 'delete') return one;
      hidden.add(one.target);
      return { ...one, action: 'move', parent: gone, index: 0, fractionalIndex: '80' };
    });
    return [
      id,
      { ...diff, diff: moves.toSorted((one, other) => compare(one.target, other.target)) },
    ];
  });
  return moved
    .filter(([id]) => !copy.getPathToContainer(id)?.some((place) => hidden.has(place)))
    .toSorted(([one], [other]) => compare(one, other));
}

const compare = (one: string, other: string) => (one < other ? -1 : one > other ? 1 : 0);

const isNode = (id: unknown): id is TreeID => typeof id === 'string' && /^\d+@\d+$/.test(id);

/**
 * Parts of a stored file come into a document when somebody first writes there. They are nobody's work: a run that
 * brought one does not take it away again, with all that people have written in it since.
 */
function withSeeds(loro: LoroDoc, before: Frontiers, after: Frontiers): Frontiers {
  const [then, later] = [loro.frontiersToVV(before), loro.frontiersToVV(after)];
  const seeds = [...later.toJSON()].flatMap(([peer, count]) =>
    isSeed(BigInt(peer)) && !then.get(peer) ? [{ peer, counter: count - 1 }] : [],
  );
  then.free();
  later.free();
  return [...before, ...seeds];
}

const nameOf = (frontiers: Frontiers) =>
  frontiers
    .map(({ peer, counter }) => `${counter}@${peer}`)
    .toSorted()
    .join();
