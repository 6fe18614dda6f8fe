import { copyHolds, copyIsLight, copyVersion, isCopyOf } from '@dovrane/engines/together/copy.ts';
import { versionBefore } from '@dovrane/engines/together/document.ts';
import { freshPeer } from '@dovrane/engines/together/peers.ts';
import type { Presence } from '@dovrane/engines/together/presence.ts';
import { createRelayJoin, type RelayJoin } from '@dovrane/engines/together/relayJoin.ts';
import type { Version } from '@dovrane/engines/together/version.ts';
import { guardUnsaved } from '#lib/bridge/device/unsavedWork.ts';
import { Arrivals } from './arrivals.ts';
import { afterTime, createRereadGate, type RereadGate } from './editorGates.ts';
import { KeptPieces } from './keptPieces.ts';
import { followPeople, type Person, type PresencePeer } from './presence.ts';
import { createCopyHold, relayCopyView, type CopyHold } from './relayCopies.ts';
import { relayRoad } from './relayRoad.ts';
import type { RoomContent, RoomDocument } from './roomContent.ts';
import { RoomWay } from './roomWay.svelte.ts';

/** A document in the room of its artefact, with the others around it. */
export class Room<Document extends RoomDocument, Seat extends Person> {
  /** Undefined until it has come from where it is stored, or from the room. Another one may take its place. */
  held = $state.raw<Document>();
  /** What was written here and is not stored yet. `held.document`, or one that goes on from it, can take these pieces. */
  unstored = $state.raw<readonly Uint8Array[]>([]);
  others = $state.raw<readonly PresencePeer[]>([]);
  readonly seats: Presence<Seat>;

  readonly #content: RoomContent<Document, Seat>;
  readonly #way: RoomWay;
  readonly #join: RelayJoin;
  readonly #gate: RereadGate | undefined;
  readonly #copyHold: CopyHold | undefined;
  readonly #arrivals: Arrivals;
  readonly #kept: KeptPieces<Document> | undefined;
  readonly #stops: (() => void)[];
  /** What other tabs wrote while there was no relay: this one may be the last that can bring it there. */
  #ofTabs: Uint8Array[] = [];
  #metTabs = new Set<bigint>();
  /** The next copy may be of an older state. */
  #isElsewhere = false;
  /** Something was stored past the room. */
  #wasAlone = false;
  /** What has come from the relay while the format stores something. */
  #untilStored: Uint8Array[] | undefined;
  /** The copy that is taken now goes on from something else, whatever its beginning. */
  #isAnother = false;
  #stopHearing = () => {};
  #isLeft = false;
  #hasBroughtBack = false;
  #tell: (() => void) | undefined;

  constructor(id: string, content: RoomContent<Document, Seat>) {
    this.#content = content;
    const { connect = relayRoad(id), reread, hold, isBusy, after } = content;
    this.#arrivals = new Arrivals({
      take: (pieces, presences) => this.#takeAll(pieces, presences),
      isBusy,
    });
    this.#kept = id ? new KeptPieces(id, content) : undefined;
    this.#join = this.#openJoin();
    this.#gate = reread && this.#openGate(reread);
    this.#copyHold = hold && this.#openHold(hold);
    this.#way = new RoomWay({
      after,
      onEnter: ({ isRelay, doc }) => {
        this.#wasAlone ||= !isRelay;
        this.#isElsewhere ||= this.road?.isRelay === true && this.road.doc !== doc;
      },
      onUpdate: (bytes) => this.#take(bytes),
      onAwareness: this.#arrivals.presence,
      onReady: () => {
        if (this.#inRelay) return this.seats.forgetOthers();
        this.#meetTabs();
        this.#bringBack();
      },
      onStored: () => {
        this.#lookWhatIsStored();
        this.#copyHold?.recheck();
      },
      onDrop: () => {
        this.#join.dropped();
        this.#untilStored?.splice(0);
        this.#keep();
      },
      onChange: () => {
        this.#bringBack();
        this.#tell?.();
      },
    });
    this.seats = content.seats({
      peer: freshPeer(),
      send: (presence) => this.#isJoined && this.#way.transport?.sendAwareness?.(presence),
    });
    this.#stops = [
      followPeople(
        this.seats,
        () => ({}),
        (people) => (this.others = people),
      ),
      guardUnsaved(() => this.unstored.length > 0),
    ];
    const stored = content.stored?.();
    if (stored instanceof Promise) void this.#await(stored);
    else this.#begin(stored);
    this.#way.begin(connect);
    this.#tell = content.onChange;
  }

  get state() {
    return this.#way.state;
  }

  /** Where the others are met, and what the person may do there. */
  get road() {
    return this.#way.road;
  }

  /** Why the room let nobody in, until it does. */
  get refusal() {
    return this.#way.refusal;
  }

  /** There is no way to the others any more: only another visit may find one. */
  get isAlone() {
    return this.#way.isAlone;
  }

  /** Whether the room stores what is written here, now or when it is back. Otherwise the format has to. */
  get stores(): boolean {
    const goesOn = ['joining', 'live', 'rejoining'].includes(this.state);
    return goesOn && !this.isAlone && this.#inRelay;
  }

  /**
   * The format itself stores what was written here. What the room says waits for the answer: by then it may have the
   * same as new words.
   */
  async storeAlone<Answer extends { ok: boolean }>(write: () => Promise<Answer>): Promise<Answer> {
    const pieces = this.unstored;
    const waiting: Uint8Array[] = [];
    this.#untilStored = waiting;
    // Also without an answer it may be stored.
    this.#wasAlone = true;
    try {
      const answer = await write();
      if (answer.ok) this.wasStored(pieces);
      return answer;
    } finally {
      this.#untilStored = undefined;
      for (const bytes of waiting) this.#take(bytes);
    }
  }

  /** The format itself has stored these pieces. */
  wasStored(pieces: readonly Uint8Array[]): void {
    const stored = new Set(pieces);
    this.#wasAlone = true;
    this.#setUnstored(this.unstored.filter((piece) => !stored.has(piece)));
  }

  /** Goes on with the copy that waits, without what was written here and is not in it. */
  takeHeldCopy(): void {
    this.#copyHold?.take();
  }

  /** Somebody says that the others are in another room now. Answers whether that is so. */
  recheck = (): Promise<boolean> => this.#way.recheck();

  leave(): void {
    this.#isLeft = true;
    this.#tell = undefined;
    for (const stop of this.#stops) stop();
    this.#gate?.close();
    this.#arrivals.stop();
    this.#stopHearing();
    this.seats.close();
    this.#way.close();
    void this.#kept?.leave();
    this.#letGo(this.held);
    this.held = undefined;
  }

  // What is kept on the device

  #keep(): void {
    this.#kept?.follow(this.unstored);
    if (!this.#join.joined) this.#kept?.keepBase(() => this.held?.document.copy());
  }

  /** Once it is known what the others have, or that nobody can tell. */
  #bringBack(): void {
    const isMet = this.#isJoined || (this.isAlone && this.state !== 'unreadable');
    if (this.#hasBroughtBack || !this.held || !isMet) return;
    this.#hasBroughtBack = true;
    const canWrite = this.road?.grant?.canWrite ?? true;
    void this.#kept?.bringBack(() => this.held, canWrite);
  }

  // What others write

  #take(bytes: Uint8Array): void {
    if (this.#gate?.hold(bytes)) return;
    if (!this.#inRelay) return this.#arrivals.piece(bytes);
    if (this.#untilStored) return void this.#untilStored.push(bytes);
    this.#isAnother = this.#goesOnFromElse(bytes);
    this.#join.take(bytes);
    // The join has just sent what the room lacked.
    this.#lookWhatIsStored();
  }

  /** Merged with such a copy, what was given up there would come back, or stand there twice. */
  #goesOnFromElse(copy: Uint8Array): boolean {
    const { held } = this;
    if (!held || !isCopyOf(this.#content.form, copy)) return false;
    const isOlder = this.#isElsewhere && !copyHolds(copy, this.#storedVersion(held));
    const hasWords = this.#wasAlone && this.#content.storesWords === true;
    this.#isElsewhere = false;
    this.#wasAlone = false;
    return isOlder || (hasWords && !copyHolds(copy, held.document.version()));
  }

  #storedVersion({ document }: Document): Version {
    return versionBefore(document.version(), [...this.unstored, ...this.#ofTabs]);
  }

  /** Carets stand behind letters, which come first. */
  #takeAll(pieces: Uint8Array[], presences: Uint8Array[]): boolean {
    const { held } = this;
    if (!held) return false;
    if (pieces.length > 0) this.#merge(held, pieces);
    for (const presence of presences) this.seats.take(presence);
    if (!this.#inRelay) this.#greetTabs();
    return true;
  }

  #merge(held: Document, pieces: Uint8Array[]): void {
    const { document } = held;
    const before = this.#inRelay ? undefined : document.version();
    const taken = held.take?.(...pieces) ?? document.take(...pieces);
    if (before) this.#ofTabs.push(...document.piecesSince(before));
    if (taken !== 'refused') return;
    if (this.#inRelay) this.#way.refuse('unreadable');
    else console.warn('[collab] what another tab wrote cannot be read here');
  }

  // Joining

  get #inRelay(): boolean {
    return this.road?.isRelay !== false;
  }

  /** What is written here goes to the others at once. */
  get #isJoined(): boolean {
    return this.#join.joined || !this.#inRelay;
  }

  #openJoin(): RelayJoin {
    return createRelayJoin({
      maySeed: () => this.road?.grant?.canWrite ?? true,
      version: () => (this.#isAnother ? null : (this.held?.document.version() ?? null)),
      isAdoptable: (copy) => isCopyOf(this.#content.form, copy),
      adopt: (copy) => this.#adopt(copy),
      snapshot: () => {
        const gate = this.#gate;
        if (gate && !gate.started()) gate.start(() => this.#join.localReady());
        return gate?.waiting() ? null : (this.held?.document.copy() ?? null);
      },
      send: (piece) => this.#send(piece),
      resend: (version) => this.#resend(version),
      merge: this.#arrivals.piece,
      ...(this.#content.hold && { hold: { offer: (copy) => this.#copyHold?.offer(copy) } }),
      onJoined: () => this.#joined(),
      onUnreadable: () => this.#way.stopUnreadable(),
    });
  }

  #joined(): void {
    this.#way.joined();
    this.seats.announce();
    this.#bringBack();
  }

  #adopt(copy: Uint8Array): boolean {
    const next = this.#content.open(copy);
    if (!next) return false;
    this.#isAnother = false;
    // They are in the copy, or belong to another document.
    this.#arrivals.forgetPieces();
    this.#put(next);
    return true;
  }

  #openGate(read: () => Promise<Document | null>): RereadGate {
    return createRereadGate<Document>({
      read,
      rebase: (next) => {
        this.#put(next);
        return false;
      },
      merge: this.#arrivals.piece,
    });
  }

  #openHold(onHeld: NonNullable<RoomContent<Document, Seat>['hold']>): CopyHold {
    return createCopyHold({
      copies: relayCopyView({ copyHolds, copyIsLight, copyVersion }),
      adopt: (copy) => (this.#adopt(copy) ? this.#joined() : this.#way.stopUnreadable()),
      localVersion: () => this.held?.document.version() ?? null,
      durable: () => this.#way.transport?.storedAll?.() ?? true,
      onHeld,
      wait: this.#content.after ?? afterTime,
      resend: (version) => this.#resend(version),
    });
  }

  // Without a relay

  #meetTabs(): void {
    if (this.#gate && !this.#gate.started()) this.#gate.start(() => this.#sendAll());
    else this.#sendAll();
  }

  /** A tab that was opened later lacks what was written before. */
  #greetTabs(): void {
    const here = new Set(this.seats.others().keys());
    const hasNewcomer = !here.isSubsetOf(this.#metTabs);
    this.#metTabs = here;
    if (hasNewcomer) this.#sendAll();
  }

  #sendAll(): void {
    const copy = this.held?.document.copy();
    if (copy) this.#send(copy);
    this.seats.announce();
  }

  // The document

  async #await(stored: Promise<Document | undefined>): Promise<void> {
    try {
      this.#begin(await stored);
    } catch (error) {
      console.warn('[collab] what is stored cannot be read, the room may have it:', error);
    }
  }

  #begin(stored: Document | undefined): void {
    // The room may have been faster.
    if (this.held || this.#isLeft) return stored?.free();
    if (!stored) return;
    this.#put(stored);
    this.#join.localReady();
    if (!this.#inRelay) this.#sendAll();
    this.#arrivals.look();
    this.#bringBack();
  }

  /** What was written here and is not stored comes along. */
  #put(next: Document): void {
    const before = this.held;
    const known = next.document.version();
    this.#stopHearing();
    if (before && this.unstored.length + this.#ofTabs.length > 0) {
      this.#content.carryOver?.(before, next, this.#storedVersion(before));
    }
    this.#ofTabs = [];
    this.unstored = next.document.piecesSince(known);
    this.#stopHearing = next.document.onPiece((piece) => {
      this.#setUnstored([...this.unstored, piece]);
      if (this.#isJoined) this.#send(piece);
    });
    this.held = next;
    this.#keep();
    this.#letGo(before);
    this.#tell?.();
  }

  #letGo(document: Document | undefined): void {
    // Whoever shows it lets go of it first.
    if (document) setTimeout(() => document.free());
  }

  #send(piece: Uint8Array): void {
    if (this.#maySend) this.#way.transport?.sendUpdate(piece);
  }

  get #maySend(): boolean {
    const { canWrite = true, canComment = true } = this.road?.grant ?? {};
    return canWrite || canComment;
  }

  #resend(version: Uint8Array): void {
    for (const piece of this.held?.document.piecesSince(version) ?? []) this.#send(piece);
  }

  #lookWhatIsStored(): void {
    if (!this.#join.joined || !this.#maySend || !this.#way.transport?.storedAll?.()) return;
    this.#ofTabs = [];
    this.#setUnstored([]);
  }

  #setUnstored(pieces: readonly Uint8Array[]): void {
    if (pieces.length === 0 && this.unstored.length === 0) return;
    this.unstored = pieces;
    this.#keep();
    this.#tell?.();
  }
}
