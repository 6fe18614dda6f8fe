import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import type { ArtifactStage } from '#lib/artifacts/stage.ts';
import type { Connect } from '#lib/collab/relayRoad.ts';
import { broadcastTransport, type RoomTransportFactory } from '#lib/collab/roomTransport.ts';
import { WrittenLesson } from '../writtenLesson.ts';
import EmbeddedLesson from './EmbeddedLesson.svelte';

/** The way to a room, for whoever brings it along. */
export interface FlowSyncGrant {
  docId: string;
  connect: RoomTransportFactory;
  canWrite?: boolean;
  canComment?: boolean;
}

interface Embedded {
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

export const embeddedStage = (embedded: Embedded): ArtifactStage => ({
  open: async () => new EmbeddedSession(await WrittenLesson.of(embedded.flow), embedded),
  Stage: EmbeddedLesson,
});

/** A channel that no other page knows. */
const nobody = broadcastTransport(`lesson ${crypto.randomUUID()}`);
