import { leaveFor, presencePeer } from '@dovrane/engines/together/presence.ts';
import {
  openRelayDocument,
  type RelayDocument,
  type TakenByRelay,
} from '@dovrane/engines/together/relayDocument.ts';
import {
  FROM_RELAY,
  LARGEST_PRESENCE,
  writePerson,
  type SeatedPerson,
} from '#lib/bridge/wire/roomFrames.ts';
import type { RoomFormat } from '../../area/roomFormat.ts';
import { findArtifact, type Artifact } from '../../artifacts/artifacts.ts';
import type { ArtifactAuthor } from '../../artifacts/versions.ts';
import type { Service } from '../../common/service.ts';
import { MEGABYTE } from '../../common/body.ts';
import { keepCopy, keepPiece, readRoom } from './storage.ts';

/** Somebody who comes into a room: a page over its socket, or an agent of this service. */
export interface Guest {
  /** The same for a page that comes back. */
  page: string;
  canWrite: boolean;
  canComment: boolean;
  /** They may write what is theirs, as the room's format tells. */
  onlyOwn?: boolean;
  /** As the others see them. Without it, they do not. */
  person?: SeatedPerson;
  /** Whose work it is, in the versions of what is stored from the room. */
  author?: ArtifactAuthor;
  tell(
    kind: (typeof FROM_RELAY)[keyof typeof FROM_RELAY],
    number: number,
    bytes?: Uint8Array,
  ): void;
  /** Refused, or replaced by its own new connection. */
  end(code: number, reason: string): void;
}

/** What a guest can do from then on. */
export interface Visit {
  piece(serial: number, bytes: Uint8Array): void;
  presence(bytes: Uint8Array): void;
  /** All pieces up to this number have arrived. */
  heard(number: number): void;
  leave(): void;
}

interface Seated {
  guest: Guest;
  heard: number;
  /** The version that the page has for certain. */
  confirmed: Uint8Array | undefined;
  /** Of those who may not write: what they were given, on which pieces have to build. */
  lightCopy: Uint8Array | undefined;
  /** The last of it, and the number under which the guest shows it. */
  presence: Uint8Array | undefined;
  peer: bigint | undefined;
}

const LARGEST_PIECE = 16 * MEGABYTE;
const LARGEST_ROOM = 128 * MEGABYTE;
/** So many pieces are read one by one at most when the service starts. */
const MOST_PIECES = 500;
/** Then what was written is stored as files. */
const QUIET_MS = 5000;

const REFUSED = 4400;
const FORBIDDEN = 4403;

/** One document that is written together. What it says was stored is on disk. */
export class Room {
  readonly #service: Service;
  readonly #artifact: Artifact;
  readonly #doc: string;
  readonly #format: RoomFormat;
  readonly #relay: RelayDocument;
  readonly #seats = new Map<string, Seated>();
  /** Who has shown themselves under a number. It stays theirs, also while they are away. */
  readonly #owners = new Map<bigint, string>();
  #pieces: number;
  #isWritten: boolean;
  #author: ArtifactAuthor | null = null;
  #storing: NodeJS.Timeout | undefined;

  constructor(service: Service, artifact: Artifact, doc: string, format: RoomFormat) {
    this.#service = service;
    this.#artifact = artifact;
    this.#doc = doc;
    this.#format = format;
    const stored = readRoom(service, doc);
    const { copy, number, pieces } = stored ?? {
      copy: format.seed(service, artifact),
      number: 0,
      pieces: [],
    };
    const limits = { maxPiece: LARGEST_PIECE, maxRoom: LARGEST_ROOM };
    const relay = openRelayDocument({ form: format.form, copy, number, pieces, ...limits });
    if (!relay) throw new Error(`The room ${doc} cannot be read`);
    this.#relay = relay;
    this.#pieces = pieces.length;
    this.#isWritten = pieces.length > 0;
    if (!stored || relay.damaged.length > 0) this.save();
  }

  get isEmpty(): boolean {
    return this.#seats.size === 0;
  }

  get artifactId(): string {
    return this.#artifact.id;
  }

  /** Whether a page of this person is here. */
  hasPerson(accountId: string): boolean {
    return [...this.#seats.values()].some(
      ({ guest: { author } }) => author?.kind === 'person' && author.id === accountId,
    );
  }

  /** `last` is the number of the last piece that the guest had heard before; 0 for none. */
  enter(guest: Guest, last: number): Visit {
    const before = this.#seats.get(guest.page);
    before?.guest.end(1000, 'replaced');
    const seat: Seated = {
      guest,
      heard: last,
      confirmed: before?.confirmed,
      lightCopy: undefined,
      presence: before?.presence,
      peer: before?.peer,
    };
    this.#seats.set(guest.page, seat);
    if (guest.canWrite) {
      const copy = last > 0 ? this.#relay.since(last) : this.#relay.copy();
      guest.tell(FROM_RELAY.copy, this.#relay.number, copy);
    } else this.#giveLightCopy(seat);
    for (const other of this.#others(seat)) {
      if (!other.presence) continue;
      this.#introduce(other, guest);
      guest.tell(FROM_RELAY.presence, 0, other.presence);
    }
    // A guest that was refused or replaced meanwhile has nothing to say any more.
    const isHere = () => this.#seats.get(guest.page) === seat;
    return {
      piece: (serial, bytes) => void (isHere() && this.#take(seat, serial, bytes)),
      presence: (bytes) => void (isHere() && this.#show(seat, bytes)),
      heard: (number) => void (isHere() && this.#confirm(seat, number)),
      leave: () => void (isHere() && this.#leave(seat)),
    };
  }

  /** What stands here, for a page that has not come in yet. Who may not write gets it without its history. */
  copy(canWrite: boolean): Uint8Array<ArrayBuffer> {
    return canWrite ? this.#relay.copy() : this.#relay.lightCopy([]);
  }

  /** Everybody has to go, for good or to come back soon. */
  endAll(code: number, reason: string): void {
    for (const seat of this.#seats.values()) {
      this.#seats.delete(seat.guest.page);
      seat.guest.end(code, reason);
    }
  }

  /** Puts one copy in the place of all pieces. */
  save(): void {
    const copy = this.#relay.copy();
    keepCopy(this.#service, this.#artifact.id, this.#doc, { copy, number: this.#relay.number });
    this.#pieces = 0;
  }

  /** Stores what is written here as files, where the format does that. False when they are another document's now. */
  keepFiles(): boolean {
    clearTimeout(this.#storing);
    const artifact = findArtifact(this.#service, this.#artifact.id);
    // What has begun anew since is another room's.
    if (!this.#format.keep || artifact?.roomEpoch !== this.#artifact.roomEpoch) return true;
    try {
      const kept = this.#format.keep(this.#service, artifact, {
        copy: () => this.#relay.copy(),
        isWritten: this.#isWritten,
        author: this.#author,
        add: (piece) => void this.#spread(piece),
      });
      this.#isWritten = false;
      return kept !== 'another';
    } catch (error) {
      // The room has it, and the next time tries again.
      console.error(`The files of the room ${this.#doc} could not be stored:`, error);
      return true;
    }
  }

  free(): void {
    this.keepFiles();
    if (this.#pieces > 0) this.save();
    this.#relay.free();
  }

  #take(seat: Seated, serial: number, bytes: Uint8Array): void {
    const { guest } = seat;
    const isComment = guest.canComment && this.#format.isComment?.(bytes);
    if (!guest.canWrite && !isComment) return this.#refuse(seat, FORBIDDEN, 'doc-forbidden');
    if (guest.onlyOwn && !this.#isOwn(bytes, guest)) {
      return this.#refuse(seat, FORBIDDEN, 'doc-forbidden');
    }
    const taken = this.#spread(bytes, seat);
    if ('number' in taken) {
      guest.tell(FROM_RELAY.stored, serial);
      this.#isWritten = true;
      this.#author = guest.author ?? null;
      clearTimeout(this.#storing);
      if (this.#format.keep) this.#storing = setTimeout(() => this.keepFiles(), QUIET_MS);
    } else if ('known' in taken) guest.tell(FROM_RELAY.stored, serial);
    else if (taken.refused === 'gap' || taken.refused === 'foreign') {
      const isGap = taken.refused === 'gap';
      const copy = isGap ? this.#relay.since(seat.heard) : this.#relay.copy();
      // With it the page finds out what the room lacks, and sends that; then the first try is settled.
      guest.tell(FROM_RELAY.copy, this.#relay.number, copy);
      guest.tell(FROM_RELAY.stored, serial);
    } else this.#refuse(seat, REFUSED, taken.refused);
  }

  #isOwn(piece: Uint8Array, { author }: Guest): boolean {
    if (author?.kind !== 'person') return false;
    return this.#format.isOwn?.(this.#relay.copy(), piece, author.id) ?? false;
  }

  /** Stores a piece, and passes it on to everybody but the one who sent it. */
  #spread(bytes: Uint8Array, by?: Seated): TakenByRelay {
    const taken = this.#relay.take(bytes);
    if (!('number' in taken)) return taken;
    const { number } = taken;
    keepPiece(this.#service, this.#doc, { number, bytes });
    for (const other of this.#others(by)) this.#passOn(other, number, bytes);
    this.#pieces += 1;
    if (this.#pieces >= MOST_PIECES) this.save();
    return taken;
  }

  #passOn(seat: Seated, number: number, bytes: Uint8Array): void {
    const { guest, lightCopy } = seat;
    if (lightCopy && !this.#relay.fits(bytes, lightCopy)) this.#giveLightCopy(seat);
    else guest.tell(FROM_RELAY.piece, number, bytes);
  }

  #giveLightCopy(seat: Seated): void {
    const writers = [...this.#seats.values()].filter(({ guest }) => guest.canWrite);
    const confirmed = writers.flatMap(({ confirmed }) => confirmed ?? []);
    // A page that has confirmed nothing yet may still build on anything.
    seat.lightCopy =
      confirmed.length === writers.length ? this.#relay.lightCopy(confirmed) : this.#relay.copy();
    seat.guest.tell(FROM_RELAY.copy, this.#relay.number, seat.lightCopy);
  }

  #confirm(seat: Seated, number: number): void {
    seat.heard = Math.min(number, this.#relay.number);
    if (number === this.#relay.number) seat.confirmed = this.#relay.version();
  }

  /** Everybody speaks for themselves alone. */
  #show(seat: Seated, bytes: Uint8Array): void {
    const peer = bytes.length > LARGEST_PRESENCE ? undefined : presencePeer(bytes);
    if (peer === undefined || !seat.guest.person) return;
    if (seat.peer !== peer && !this.#takeNumber(seat, peer)) return;
    seat.presence = bytes;
    for (const { guest } of this.#others(seat)) guest.tell(FROM_RELAY.presence, 0, bytes);
  }

  /** False for that of somebody else. */
  #takeNumber(seat: Seated, peer: bigint): boolean {
    const { page, person } = seat.guest;
    const owner = person?.id ?? page;
    if ((this.#owners.get(peer) ?? owner) !== owner) return false;
    this.#sayLeft(seat);
    if (seat.peer !== undefined) this.#owners.delete(seat.peer);
    this.#owners.set(peer, owner);
    seat.peer = peer;
    for (const other of this.#others(seat)) {
      // The same page, over a connection that nobody has missed yet.
      if (other.peer === peer) Object.assign(other, { peer: undefined, presence: undefined });
      this.#introduce(seat, other.guest);
    }
    return true;
  }

  #introduce({ guest: { person }, peer }: Seated, to: Guest): void {
    if (person && peer !== undefined) to.tell(FROM_RELAY.person, 0, writePerson(peer, person));
  }

  #leave(seat: Seated): void {
    this.#seats.delete(seat.guest.page);
    this.#sayLeft(seat);
  }

  #sayLeft(seat: Seated): void {
    const gone = seat.presence && leaveFor(seat.presence);
    if (!gone) return;
    for (const { guest } of this.#others(seat)) guest.tell(FROM_RELAY.presence, 0, gone);
  }

  #refuse(seat: Seated, code: number, reason: string): void {
    this.#leave(seat);
    seat.guest.end(code, reason);
  }

  #others(seat: Seated | undefined): Seated[] {
    return [...this.#seats.values()].filter((other) => other !== seat);
  }
}
