import { readCopy, sameForm, writeCopy, type Copy, type Form } from './copy.ts';
import {
  decodeImportBlobMeta,
  LoroDoc,
  VersionVector,
  type Frontiers,
  type LoroEvent,
} from './loro.ts';
import { bringsOtherSeed, freshPeer, isSeed, peersOf, seedPeer, seedsDiffer } from './peers.ts';
import { exportPieces } from './pieces.ts';
import { readVersion, writeVersion, type Version } from './version.ts';

/** "refused": damaged, of another format, or grown from other content (then `seedsDiffer` says so). */
export type Taken = 'changed' | 'unchanged' | 'refused';

export interface Change {
  /** Under which name it was written here; "undo" and "redo" for histories, "" when it came from elsewhere. */
  origin: string;
  events: LoroEvent[];
}

/** One opened document, and all that rooms need of it. Formats add their own content. */
export interface SharedDocument {
  readonly form: Form;
  readonly peer: bigint;
  /** Formats keep their containers here. They write within `edit` alone. */
  readonly loro: LoroDoc;
  version: () => Version;
  /** One change: told as one piece, and one step of a history. The origin says which part it belongs to; within another edit, that one's holds. */
  edit: <T>(origin: string, write: () => T) => T;
  /** Within an edit too: a change of its own, between what was written before and what follows. */
  apart: <T>(origin: string, write: () => T) => T;
  /** Merges a piece, or a copy of any kind. Several pieces at once take hardly longer than one. */
  take: (...bytes: Uint8Array[]) => Taken;
  /** What came since, in as few pieces as the cap allows; none when nothing is new. */
  piecesSince: (version?: Uint8Array) => Uint8Array[];
  /** For storing, and for a room that is empty. */
  copy: () => Uint8Array<ArrayBuffer>;
  /** Each change made here, as a piece to send. Answers how to stop. */
  onPiece: (tell: (piece: Uint8Array) => void) => () => void;
  /** Each change of anybody, once the document holds it. */
  onChange: (tell: (change: Change) => void) => () => void;
  /** Another document that begins as this one is, or was then. It hears nothing of what comes. */
  branch: (at?: Frontiers | Uint8Array) => SharedDocument;
  /** Reads the document as it was with that version; "seed": before anybody wrote. */
  at: <T>(version: Version | 'seed', read: (loro: LoroDoc) => T) => T;
  /** Tells of origins before their change counts, for histories that leave them out. */
  onOrigin: (tell: (origin: string) => void) => () => void;
  /** Merges what was made here beside the document, and sends it. */
  add: (piece: Uint8Array) => void;
  /** The memory of the library never shrinks, so every document is given back. */
  free: () => void;
}

export interface OpenOptions {
  /** How many bytes a piece may have, unless a single operation has more. */
  cap?: number;
}

/** A document from a copy; nothing when it cannot be read here. */
export function openDocument(form: Form, copy: Uint8Array, options: OpenOptions = {}) {
  const read = readCopy(copy);
  if (!read || read.update || !sameForm(read.form, form)) return undefined;
  const loro = new LoroDoc();
  try {
    if (read.content.length) loro.import(read.content);
  } catch {
    // Damaged: the caller says so to the person.
    loro.free();
    return undefined;
  }
  return shared(form, loro, options);
}

export interface Seed {
  /** All that `write` writes, as text. */
  content: string;
  /** Raise it when equal content comes to give other operations. */
  rises: number;
  /** Must do the same each time: sorted keys, no times, `enableFractionalIndex(0)` on trees. */
  write: (loro: LoroDoc) => void;
}

/** A document from stored content. Whoever seeds the same gets the same operations, so they merge into one. */
export function seedDocument(form: Form, seed: Seed, options: OpenOptions = {}) {
  const loro = new LoroDoc();
  loro.setPeerId(seedPeer(seed.content, seed.rises));
  seed.write(loro);
  loro.commit();
  return shared(form, loro, options);
}

function shared(form: Form, loro: LoroDoc, { cap = 16_384 }: OpenOptions): SharedDocument {
  const peer = freshPeer();
  loro.setPeerId(peer);
  const pieces = new Set<(piece: Uint8Array) => void>();
  const origins = new Set<(origin: string) => void>();
  const tellPiece = (piece: Uint8Array) => pieces.forEach((tell) => tell(piece));
  loro.subscribeLocalUpdates(tellPiece);
  const version = () => versionOf(loro);
  let writers: bigint[] = [];
  let editing: string | undefined;
  const commit = (origin: string) => {
    origins.forEach((tell) => tell(origin));
    loro.commit({ origin: committedAs(origin) });
  };

  function take(...bytes: Uint8Array[]): Taken {
    try {
      // The seed comes first and stays, so nobody need look again at each letter.
      if (!writers.length) writers = peersOf(version());
      const contents = bytes.map(contentOf).filter((content) => content?.length !== 0);
      const all = contents.filter((content) => content !== undefined);
      const [one] = all;
      if (all.length === contents.length) {
        if (!one) return 'unchanged';
        const { success } = all.length > 1 ? loro.importBatch(all) : loro.import(one);
        return success.size ? 'changed' : 'unchanged';
      }
    } catch {
      // Damaged, or about a past that a light copy leaves out. The document is as it was.
    }
    // The others are none the worse for it.
    if (bytes.length > 1) for (const one of bytes) take(one);
    return 'refused';
  }

  /** Nothing when it grew from other content. */
  function contentOf(bytes: Uint8Array) {
    const copy = readCopy(bytes);
    if (copy) return belongs(copy, form, version()) ? copy.content : undefined;
    return bytes.length && bringsOtherSeed(writersOf(bytes), writers) ? undefined : bytes;
  }

  return {
    form,
    peer,
    loro,
    version,
    take,
    edit(origin, write) {
      if (editing !== undefined) return write();
      editing = origin;
      try {
        return write();
      } finally {
        editing = undefined;
        commit(origin);
      }
    },
    apart(origin, write) {
      if (editing !== undefined) commit(editing);
      try {
        return write();
      } finally {
        commit(origin);
      }
    },
    piecesSince: (since) => exportPieces(loro, since, cap),
    copy: () =>
      writeCopy({
        form,
        light: loro.isShallow(),
        update: false,
        content: new Uint8Array(loro.export({ mode: 'snapshot' })),
        version: version(),
      }),
    onPiece: (tell) => listen(pieces, tell),
    onChange: (tell) =>
      loro.subscribe(({ origin = '', events }) => tell({ origin: origin.trimEnd(), events })),
    branch(at) {
      const then = at instanceof Uint8Array ? frontiersOf(loro, at) : at;
      return shared(form, then ? loro.forkAt(then) : loro.fork(), { cap });
    },
    at(then, read) {
      const before = loro.forkAt(then === 'seed' ? seedsOf(loro) : frontiersOf(loro, then));
      try {
        return read(before);
      } finally {
        before.free();
      }
    },
    onOrigin: (tell) => listen(origins, tell),
    add(piece) {
      loro.import(piece);
      tellPiece(piece);
    },
    free: () => loro.free(),
  };
}

/** Histories leave origins out by how they begin, so none may begin another. */
export const committedAs = (origin: string) => `${origin}\n`;

export const versionOf = (loro: LoroDoc) => toVersion(loro.oplogVersion());

/** Frees the library's own form. */
export function toVersion(vector: VersionVector): Version {
  const counts = [...vector.toJSON()].map(([peer, count]) => [BigInt(peer), count] as const);
  vector.free();
  return writeVersion(new Map(counts));
}

function seedsOf(loro: LoroDoc): Frontiers {
  const seeds = peersOf(versionOf(loro)).filter(isSeed);
  return seeds.map((peer) => ({ peer: `${Number(peer)}`, counter: countOf(loro, peer) - 1 }));
}

function frontiersOf(loro: LoroDoc, version: Uint8Array): Frontiers {
  const vector = new VersionVector(version);
  const frontiers = loro.vvToFrontiers(vector);
  vector.free();
  return frontiers;
}

/** How many operations of this writer the document holds. */
export function countOf(loro: LoroDoc, peer: bigint) {
  const vector = loro.oplogVersion();
  const count = vector.get(peer) ?? 0;
  vector.free();
  return count;
}

/** What a document of this version knew before these pieces. */
export function versionBefore(version: Version, pieces: readonly Uint8Array[]): Version {
  const counts = readVersion(version) ?? new Map<bigint, number>();
  for (const piece of pieces) {
    const { partialEndVersionVector: to, partialStartVersionVector: from } = decodeImportBlobMeta(
      piece,
      false,
    );
    for (const writer of to.toJSON().keys()) {
      const known = counts.get(BigInt(writer)) ?? 0;
      counts.set(BigInt(writer), Math.min(known, from.get(writer) ?? 0));
    }
    to.free();
    from.free();
  }
  return writeVersion(counts);
}

/** Whether a document of this version has all that these pieces bring. */
export function holdsPieces(version: Version, pieces: readonly Uint8Array[]): boolean {
  const counts = readVersion(version) ?? new Map<bigint, number>();
  return pieces.every((piece) => {
    const { partialEndVersionVector: to, partialStartVersionVector: from } = decodeImportBlobMeta(
      piece,
      false,
    );
    const ends = [...to.toJSON()];
    to.free();
    from.free();
    return ends.every(([writer, count]) => (counts.get(BigInt(writer)) ?? 0) >= count);
  });
}

/** Who wrote what a piece brings. Throws when it is none. */
export function writersOf(piece: Uint8Array): bigint[] {
  const { partialEndVersionVector, partialStartVersionVector } = decodeImportBlobMeta(piece, false);
  const writers = [...partialEndVersionVector.toJSON().keys()].map(BigInt);
  partialEndVersionVector.free();
  partialStartVersionVector.free();
  return writers;
}

const belongs = (copy: Copy, form: Form, version: Version) =>
  sameForm(copy.form, form) && !seedsDiffer(version, copy.version);

function listen<T>(listeners: Set<T>, listener: T) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
