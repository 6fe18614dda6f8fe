import { emptyCopy, readCopy, sameForm, writeCopy, type Form } from './copy.ts';
import { toVersion, versionOf, writersOf } from './document.ts';
import { decodeImportBlobMeta, LoroDoc, VersionVector } from './loro.ts';
import { bringsOtherSeed, peersOf } from './peers.ts';
import { commonVersion, EMPTY_VERSION, versionHolds, type Version } from './version.ts';

export interface RelayOptions {
  form: Form;
  /** What is stored: a copy, the number of the last piece in it, and all pieces since, in order. */
  copy?: Uint8Array;
  number?: number;
  pieces?: Iterable<NumberedPiece>;
  /** Bytes at most, of a piece and of everything that is stored. */
  maxPiece?: number;
  maxRoom?: number;
}

export interface NumberedPiece {
  number: number;
  bytes: Uint8Array;
}

export type TakenByRelay =
  /** To be stored, and then passed on, under this number. */
  | { number: number }
  /** Nothing is new in it. */
  | { known: true }
  /** "gap": it builds on what is missing here. Send the sender `since` its number: it then sends what that lacks. */
  | { refused: 'gap' }
  /** Grown from other content. Send the sender the copy: it writes its changes into that. */
  | { refused: 'foreign' }
  | { refused: 'import-refused' | 'over-budget' };

/** Nothing when the stored copy cannot be read. */
export function openRelayDocument(options: RelayOptions): RelayDocument | undefined {
  const { copy } = options;
  if (copy && !readCopy(copy)) return undefined;
  const relay = new RelayDocument(options);
  if (!copy || versionHolds(relay.version(), readCopy(copy)?.version ?? EMPTY_VERSION))
    return relay;
  relay.free();
  return undefined;
}

/**
 * A document as its relay holds it: detached, where taking a piece costs next to nothing. Pieces are numbered
 * upwards. Pass one on only when it is stored: a number that somebody has heard must never come again.
 */
export class RelayDocument {
  /** Of the last piece. */
  number: number;
  /** Numbers of pieces that turned out damaged and were left out. They can be deleted. */
  readonly damaged: number[] = [];
  /** Bytes: the last copy and all pieces since. */
  size = 0;

  readonly #options: RelayOptions;
  #loro = new LoroDoc();
  /** The last copy that is known to open, and all pieces since. */
  #good: Uint8Array<ArrayBuffer>;
  #later: NumberedPiece[];
  #marks: Mark[] = [];
  #writers: bigint[] = [];

  constructor(options: RelayOptions) {
    this.#options = options;
    this.#good = new Uint8Array(options.copy ?? emptyCopy(options.form));
    this.#later = [...(options.pieces ?? [])];
    this.number = this.#later.at(-1)?.number ?? options.number ?? 0;
    this.#rebuild();
  }

  version(): Version {
    return versionOf(this.#loro);
  }

  take(piece: Uint8Array): TakenByRelay {
    const { maxPiece = Infinity, maxRoom = Infinity } = this.#options;
    // Many small pieces take less once they are one copy.
    if (this.size + piece.length > maxRoom) this.copy();
    if (piece.length > maxPiece || this.size + piece.length > maxRoom)
      return { refused: 'over-budget' };
    const merged = this.#isForeign(piece)
      ? 'foreign'
      : merge(this.#loro, piece, this.#options.form);
    if (merged === 'known') return { known: true };
    // What waits within the library for its past is in no copy, so it must go.
    if (merged === 'gap') this.#rebuild();
    if (merged !== 'merged') return { refused: merged };
    this.number += 1;
    this.size += piece.length;
    this.#later.push({ number: this.number, bytes: new Uint8Array(piece) });
    if (this.number % STRIDE === 0) this.#mark();
    return { number: this.number };
  }

  /** For who joins, and for storing in the place of all pieces up to `number`. Made when asked, and kept. */
  copy(): Uint8Array<ArrayBuffer> {
    if (!this.#later.length) return this.#good;
    const content = this.#export();
    const { form } = this.#options;
    this.#good = writeCopy({ form, light: false, update: false, version: this.version(), content });
    this.#later = [];
    this.size = this.#good.length;
    return this.#good;
  }

  /** For who may not write: without the history that all these versions share. Give what every page confirmed. */
  lightCopy(confirmed: readonly Uint8Array[]): Uint8Array<ArrayBuffer> {
    this.copy();
    const version = this.version();
    const cut = new VersionVector(commonVersion([version, ...confirmed]));
    const frontiers = this.#loro.vvToFrontiers(cut);
    cut.free();
    const content = new Uint8Array(this.#loro.export({ mode: 'shallow-snapshot', frontiers }));
    return writeCopy({ form: this.#options.form, light: true, update: false, version, content });
  }

  /** Whether who holds this light copy can merge the piece. If not, it was written long ago: send a new copy. */
  fits(piece: Uint8Array, lightCopy: Uint8Array) {
    return versionHolds(this.#pastOf(piece), this.#pastOf(lightCopy));
  }

  /** For who comes back and has heard this number: all since as one update, with the version of the room. */
  since(number: number): Uint8Array<ArrayBuffer> {
    const copy = this.copy();
    const mark = this.#marks.findLast((mark) => mark.number <= number);
    // Who knew the room empty may hold a document of its own, in whose place only a whole copy can stand.
    if (!mark || mark.version.length === EMPTY_VERSION.length || number > this.number) return copy;
    const version = this.version();
    const from = new VersionVector(mark.version);
    const content =
      number === this.number
        ? new Uint8Array()
        : new Uint8Array(this.#loro.export({ mode: 'update', from }));
    from.free();
    return writeCopy({ form: this.#options.form, light: false, update: true, version, content });
  }

  free() {
    this.#loro.free();
  }

  #export() {
    try {
      return new Uint8Array(this.#loro.export({ mode: 'snapshot' }));
    } catch {
      // A piece is damaged, which nothing told while the document was detached.
      this.#rebuild();
      return new Uint8Array(this.#loro.export({ mode: 'snapshot' }));
    }
  }

  /** From the last good copy, each piece tried by itself: only so the damaged ones show. */
  #rebuild() {
    this.#loro.free();
    this.#loro = new LoroDoc();
    merge(this.#loro, this.#good, this.#options.form);
    this.#marks = [];
    this.#later = this.#later.filter(({ number, bytes }) => {
      const fine = merge(this.#loro, bytes, this.#options.form) === 'merged';
      if (!fine) this.damaged.push(number);
      return fine;
    });
    this.#loro.detach();
    this.size = this.#later.reduce((sum, { bytes }) => sum + bytes.length, this.#good.length);
    this.#mark();
  }

  /** The older, the fewer: who was away for long gets a little twice. */
  #mark() {
    this.#marks.push({ number: this.number, version: this.version() });
    if (this.#marks.length > 64)
      this.#marks = this.#marks.filter((_, at) => at % 2 === 0 || at > 32);
  }

  #isForeign(piece: Uint8Array) {
    try {
      // The seed comes first and stays, so nobody need look again at each letter.
      if (!this.#writers.length) this.#writers = peersOf(this.version());
      return bringsOtherSeed(writersOf(readCopy(piece)?.content ?? piece), this.#writers);
    } catch {
      // Not readable at all; merging it says so.
      return false;
    }
  }

  /** What a piece or a light copy builds on. */
  #pastOf(bytes: Uint8Array): Version {
    const { startFrontiers } = decodeImportBlobMeta(readCopy(bytes)?.content ?? bytes, false);
    return toVersion(this.#loro.frontiersToVV(startFrontiers));
  }
}

interface Mark {
  number: number;
  version: Version;
}

/** How many pieces lie between two versions that are kept for who comes back. */
const STRIDE = 32;

function merge(loro: LoroDoc, bytes: Uint8Array, form: Form) {
  const copy = readCopy(bytes);
  if (copy && !sameForm(copy.form, form)) return 'import-refused';
  const content = copy?.content ?? bytes;
  if (!content.length) return 'known';
  try {
    const { success, pending } = loro.import(content);
    if (pending) return 'gap';
    return success.size ? 'merged' : 'known';
  } catch {
    return 'import-refused';
  }
}
