import type { Form } from '@dovrane/engines/together/copy.ts';
import type { SharedDocument, Taken } from '@dovrane/engines/together/document.ts';
import type { Presence, PresenceOptions } from '@dovrane/engines/together/presence.ts';
import type { Version } from '@dovrane/engines/together/version.ts';
import type { Timer } from './editorGates.ts';
import type { HeldState } from './relayCopies.ts';
import type { Connect } from './relayRoad.ts';

/** A document as its own format works on it. */
export interface RoomDocument {
  document: SharedDocument;
  /** Merges what others wrote, where the document does not do so by itself. */
  take?(...pieces: Uint8Array[]): Taken;
  /** The same for what a tab that is gone had written. The others are told of it. */
  takeBack?(...pieces: Uint8Array[]): void;
  free(): void;
}

/** What is written together, as its own format knows it. The room does the rest. */
export interface RoomContent<Document extends RoomDocument, Seat> {
  form: Form;
  /** From the room's copy; nothing when it cannot be read here. */
  open(copy: Uint8Array): Document | undefined;
  /**
   * The room has begun anew: writes into its document again what was written here since that version. Without it, the
   * person decides what stands from then on.
   */
  carryOver?(from: Document, into: Document, since: Version): void;
  /** What a tab that is gone had written stands in the document again. */
  onBack?(): void;
  /** Who is here, and where. */
  seats(options: Omit<PresenceOptions<Seat>, 'read'>): Presence<Seat>;

  /** As it is stored, so that nobody has to wait for the room before they write. */
  stored?(): Document | undefined | Promise<Document | undefined>;
  /** As it is stored now, if that has changed since: an empty room is filled with that. */
  reread?(): Promise<Document | null>;
  /** What the format stores where no room does is only what one reads, and comes into a room as new words. */
  storesWords?: boolean;
  /** Copies for those who may not write wait until they have all that was written here; told of that. */
  hold?(state: HeldState): void;
  /** Something is dragged: what others write waits, or it would fall from the hand. */
  isBusy?(): boolean;
  /** The way to the others, where it is not that to the relay of the artefact. */
  connect?: Connect;
  /** After each change of the room's members but `others`. */
  onChange?(): void;
  after?: Timer;
}
