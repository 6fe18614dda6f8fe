import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import type { Connect } from '#lib/collab/relayRoad.ts';
import { broadcastTransport, type RoomTransportFactory } from '#lib/collab/roomTransport.ts';
import type { WrittenLesson } from '../writtenLesson.ts';

/** The way to a room, for whoever brings it along. */
export interface FlowSyncGrant {
  docId: string;
  connect: RoomTransportFactory;
  canWrite?: boolean;
  canComment?: boolean;
}

export interface Embedded {
  flow: Stored;
  /** Null for a lesson that is written alone. */
  grant: FlowSyncGrant | null;
  externalFlow: () => object | undefined;
}

/** A lesson that a page has brought along, opened to be written. */
export class EmbeddedSession {
  readonly lesson: WrittenLesson;
  readonly connect: Connect;
  readonly externalFlow: () => object | undefined;

  constructor(lesson: WrittenLesson, { grant, externalFlow }: Embedded) {
    this.lesson = lesson;
    this.externalFlow = externalFlow;
    this.connect = ({ enter }) => {
      // Nobody can read what the room says before the library is there.
      void loadTogether().then(() =>
        grant
          ? enter({ transport: grant.connect, isRelay: true, doc: grant.docId })
          : enter({ transport: nobody, isRelay: false }),
      );
    };
  }
}

/** A channel that no other page knows. */
const nobody = broadcastTransport(`lesson ${crypto.randomUUID()}`);
