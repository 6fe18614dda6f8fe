import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import type { RoomFormat } from '../../area/roomFormat.ts';
import { findArtifact, raiseRoomEpoch, type Artifact } from '../../artifacts/artifacts.ts';
import type { Service } from '../../common/service.ts';
import { Room, type Guest, type Visit } from './room.ts';
import { removeRoom } from './storage.ts';

/** The rooms in which somebody is, or was a moment ago. */
export interface Rooms {
  /** Whether an artefact is written together at all. */
  has(artifact: Artifact): boolean;
  /** Undefined when its room has begun anew meanwhile, or the artefact is gone. */
  enter(doc: string, artifactId: string, guest: Guest, last?: number): Visit | undefined;
  /** Sends everybody away for good; who comes then finds what the artefact's files hold now. */
  beginAnew(artifactId: string): void;
  stop(): void;
}

/** Long enough for a page that reloads. */
const IDLE_MS = 30_000;

export function openRooms(service: Service): Rooms {
  const open = new Map<string, Room>();
  const closing = new Map<string, NodeJS.Timeout>();

  const formatOf = ({ kind }: Artifact): RoomFormat | undefined =>
    service.handedIn.map(({ rooms }) => rooms?.[kind]).find((format) => format !== undefined);

  const roomOf = (doc: string, artifactId: string): Room | undefined => {
    clearTimeout(closing.get(doc));
    const known = open.get(doc);
    if (known) return known;
    const artifact = findArtifact(service, artifactId);
    const format = artifact && formatOf(artifact);
    if (!artifact || !format || roomNameOf(artifact) !== doc) return undefined;
    startTogether();
    const room = new Room(service, artifact, doc, format);
    open.set(doc, room);
    return room;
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

  return {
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
            if (open.get(doc)?.isEmpty) closeSoon(doc);
          },
        }
      );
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
}

/** A room that begins anew is another document. */
export function roomNameOf({ id, roomEpoch }: Artifact): string {
  return roomEpoch === 1 ? id : `${id}.${roomEpoch}`;
}
