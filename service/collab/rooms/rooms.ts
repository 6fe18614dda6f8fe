import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { suggestionsRoomOf } from '#lib/bridge/wire/roomFrames.ts';
import type { RoomFormat } from '../../area/roomFormat.ts';
import { findArtifact, raiseRoomEpoch, type Artifact } from '../../artifacts/artifacts.ts';
import type { Service } from '../../common/service.ts';
import { Room, type Guest, type Visit } from './room.ts';
import { readRoom, removeRoom } from './storage.ts';

/** The rooms in which somebody is, or was a moment ago. */
export interface Rooms {
  /** Whether an artefact is written together at all. */
  has(artifact: Artifact): boolean;
  /** Undefined when its room has begun anew meanwhile, or the artefact is gone. */
  enter(doc: string, artifactId: string, guest: Guest, last?: number): Visit | undefined;
  /** What stands there now; undefined when it cannot be read. */
  copy(artifact: Artifact, canWrite: boolean): Uint8Array<ArrayBuffer> | undefined;
  /**
   * Stores what is written together as files, and brings in what was written there past the room; for formats whose
   * rooms do that. Whoever is in a room that has begun anew is sent away.
   */
  keep(artifactId: string): void;
  /** Whether this person has it open, so that all they write is in the room. */
  hasPerson(artifactId: string, accountId: string): boolean;
  /** Sends everybody away for good; who comes then finds what the artefact's files hold now. */
  beginAnew(artifactId: string): void;
  stop(): void;
}

/** By the database: whoever works for a run has a record of the service with a clock of its own. */
const known = new WeakMap<Service['database'], Rooms>();

/** For agents of other areas, who come into rooms as everybody does. */
export const roomsOf = (service: Service): Rooms | undefined => known.get(service.database);

/** Long enough for a page that reloads. */
const IDLE_MS = 30_000;

export function openRooms(service: Service): Rooms {
  const open = new Map<string, Room>();
  const closing = new Map<string, NodeJS.Timeout>();

  const formatOf = ({ kind }: Artifact): RoomFormat | undefined =>
    service.handedIn.map(({ rooms }) => rooms?.[kind]).find((format) => format !== undefined);

  /** Undefined for a room that has begun anew under another name. */
  const formatFor = (artifact: Artifact, doc: string): RoomFormat | undefined => {
    const format = formatOf(artifact);
    if (doc === suggestionsRoomOf(artifact.id)) return format?.suggestions;
    return doc === roomNameOf(artifact) ? format : undefined;
  };

  /** Files that cannot be read are nobody's room. */
  const opened = (artifact: Artifact, doc: string, format: RoomFormat): Room | undefined => {
    try {
      return new Room(service, artifact, doc, format);
    } catch (error) {
      console.error(`The room ${doc} cannot be opened:`, error);
      return undefined;
    }
  };

  const roomOf = (doc: string, artifactId: string): Room | undefined => {
    clearTimeout(closing.get(doc));
    const known = open.get(doc);
    if (known) return known;
    const artifact = findArtifact(service, artifactId);
    const format = artifact && formatFor(artifact, doc);
    if (!artifact || !format) return undefined;
    startTogether();
    const room = opened(artifact, doc, format);
    if (!room) return undefined;
    open.set(doc, room);
    // The service may have ended before, and files may have been written while nobody was here.
    if (room.keepFiles()) return room;
    rooms.beginAnew(artifactId);
    return undefined;
  };

  const close = (doc: string) => {
    const room = open.get(doc);
    clearTimeout(closing.get(doc));
    closing.delete(doc);
    open.delete(doc);
    room?.free();
  };

  const closeSoon = (doc: string) => {
    clearTimeout(closing.get(doc));
    closing.set(
      doc,
      setTimeout(() => open.get(doc)?.isEmpty && close(doc), IDLE_MS),
    );
  };

  /** Nothing that was taken and could not be stored may stay in memory: others would build on it. */
  const safely = (doc: string, act: () => void) => {
    try {
      act();
    } catch (error) {
      console.error(`The room ${doc} broke off:`, error);
      open.get(doc)?.endAll(1011, 'broken');
      open.delete(doc);
    }
  };

  const rooms: Rooms = {
    has: (artifact) => formatOf(artifact) !== undefined,
    enter(doc, artifactId, guest, last = 0) {
      const visit = roomOf(doc, artifactId)?.enter(guest, last);
      return (
        visit && {
          piece: (serial, bytes) => safely(doc, () => visit.piece(serial, bytes)),
          presence: (bytes) => safely(doc, () => visit.presence(bytes)),
          heard: (number) => safely(doc, () => visit.heard(number)),
          leave() {
            visit.leave();
            const room = open.get(doc);
            if (!room?.isEmpty) return;
            room.keepFiles();
            closeSoon(doc);
          },
        }
      );
    },
    copy(artifact, canWrite) {
      const doc = roomNameOf(artifact);
      const room = roomOf(doc, artifact.id);
      if (room?.isEmpty) closeSoon(doc);
      return room?.copy(canWrite);
    },
    keep(artifactId) {
      const artifact = findArtifact(service, artifactId);
      if (!artifact || !formatOf(artifact)?.keep) return;
      const doc = roomNameOf(artifact);
      for (const [other, room] of open) {
        const isItsOwn = [doc, suggestionsRoomOf(artifactId)].includes(other);
        if (room.artifactId !== artifactId || isItsOwn) continue;
        room.endAll(4400, 'room-too-old');
        close(other);
        removeRoom(service, other);
      }
      const isOpen = open.has(doc);
      if (!isOpen && !readRoom(service, doc)) return;
      if (roomOf(doc, artifactId)?.keepFiles() === false) rooms.beginAnew(artifactId);
      else if (!isOpen) closeSoon(doc);
    },
    hasPerson(artifactId, accountId) {
      const artifact = findArtifact(service, artifactId);
      return !!artifact && !!open.get(roomNameOf(artifact))?.hasPerson(accountId);
    },
    beginAnew(artifactId) {
      const artifact = findArtifact(service, artifactId);
      if (!artifact) return;
      const doc = roomNameOf(artifact);
      service.database.transaction(() => {
        raiseRoomEpoch(service, artifactId);
        removeRoom(service, doc);
      });
      open.get(doc)?.endAll(4400, 'room-too-old');
      open.delete(doc);
    },
    stop() {
      for (const [doc, room] of open) {
        room.endAll(1001, 'stopping');
        close(doc);
      }
    },
  };
  known.set(service.database, rooms);
  return rooms;
}

/** A room that begins anew is another document. */
export function roomNameOf({ id, roomEpoch }: Artifact): string {
  return roomEpoch === 1 ? id : `${id}.${roomEpoch}`;
}
