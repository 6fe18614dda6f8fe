import { VersionVector, type LoroDoc } from './loro.ts';
import { EMPTY_VERSION } from './version.ts';

interface Range {
  peer: `${number}`;
  start: number;
  end: number;
  /** Its place in time: whatever it builds on has a lower one. */
  lamport: number;
}

/**
 * What came since a version, each piece as full as the cap allows. They build on each other in their order; one
 * operation alone may exceed the cap.
 */
export function exportPieces(
  loro: LoroDoc,
  since: Uint8Array = EMPTY_VERSION,
  cap: number,
): Uint8Array[] {
  const from = new VersionVector(since);
  try {
    const ranges = rangesSince(loro, from);
    if (!ranges.length) return [];
    const whole = loro.export({ mode: 'update', from });
    return whole.length <= cap ? [whole] : fill(loro, ranges, cap, whole.length);
  } finally {
    from.free();
  }
}

function fill(loro: LoroDoc, ranges: Range[], cap: number, size: number) {
  const pieces: Uint8Array[] = [];
  let each = size / ranges.length;
  for (let next = 0; next < ranges.length;) {
    let count = Math.min(Math.max(1, Math.floor(cap / each)), ranges.length - next);
    let piece = exportRanges(loro, ranges.slice(next, next + count));
    while (piece.length > cap && count > 1) {
      each = piece.length / count;
      count = Math.max(1, Math.min(count - 1, Math.floor((cap / each) * 0.98)));
      piece = exportRanges(loro, ranges.slice(next, next + count));
    }
    const first = ranges[next];
    if (piece.length > cap && first && first.end - first.start > 1) {
      ranges.splice(next, 1, ...halves(first));
      continue;
    }
    pieces.push(piece);
    next += count;
  }
  return pieces;
}

function halves({ peer, start, end, lamport }: Range): Range[] {
  const middle = start + Math.floor((end - start) / 2);
  return [
    { peer, start, end: middle, lamport },
    { peer, start: middle, end, lamport: lamport + middle - start },
  ];
}

const exportRanges = (loro: LoroDoc, ranges: Range[]) =>
  loro.export({
    mode: 'updates-in-range',
    spans: ranges.map(({ peer, start, end }) => ({
      id: { peer, counter: start },
      len: end - start,
    })),
  });

/** In causal order; neighbours of one writer are one. */
function rangesSince(loro: LoroDoc, since: VersionVector): Range[] {
  const ranges: Range[] = [];
  const known = loro.oplogVersion();
  for (const [peer, end] of known.toJSON()) {
    for (let start = since.get(peer) ?? 0; start < end;) {
      const change = loro.getChangeAt({ peer, counter: start });
      const stop = Math.min(end, change.counter + change.length);
      ranges.push({ peer, start, end: stop, lamport: change.lamport + start - change.counter });
      start = stop;
    }
  }
  known.free();
  ranges.sort((a, b) => a.lamport - b.lamport || (BigInt(a.peer) < BigInt(b.peer) ? -1 : 1));
  return ranges.reduce<Range[]>((joined, range) => {
    const last = joined.at(-1);
    if (last?.peer === range.peer && last.end === range.start) last.end = range.end;
    else joined.push(range);
    return joined;
  }, []);
}
