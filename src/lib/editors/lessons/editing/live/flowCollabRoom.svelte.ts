import { carryOver } from '@dovrane/engines/lessons/together/carryOver.ts';
import { openSeats, type LessonSeat } from '@dovrane/engines/lessons/together/carets.ts';
import type { FlowJson } from '@dovrane/engines/lessons/together/flow.ts';
import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { LESSON, openLesson, seedLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { createLandingHold } from '#lib/collab/agentRuns.ts';
import type { Connect } from '#lib/collab/relayRoad.ts';
import { Room } from '#lib/collab/room.svelte.ts';
import { readRoomCopy } from '#lib/collab/roomCopy.ts';

export interface FlowRoomOptions {
  /** The lesson as its file has it, for when its room cannot be asked. */
  initialFlow: object;
  /** The way to the others, where it is not that of the artefact. */
  connect?: Connect | undefined;
}

/** A lesson in the room of its artefact, with all who write it. */
export class FlowCollabRoom extends Room<FlowCrdt, LessonSeat> {
  /** What learners would read now. */
  flow = $state.raw<FlowJson>();
  canUndo = $state(false);
  canRedo = $state(false);
  /** An agent writes: who edits waits for a moment. */
  isLanding = $state(false);

  constructor(id: string, me: LessonSeat, { initialFlow, connect }: FlowRoomOptions) {
    const look = () => {
      const { held } = this;
      if (!held) return;
      this.flow = held.accepted;
      this.canUndo = held.canUndo();
      this.canRedo = held.canRedo();
    };
    const landing = createLandingHold({
      openRuns: () => this.held?.openRunsJson() ?? '[]',
      onRelease: () => (this.isLanding = false),
    });
    const follow = (crdt: FlowCrdt): FlowCrdt => {
      crdt.document.onChange(({ origin }) => {
        look();
        if (origin === '') this.isLanding = landing.piece();
      });
      return crdt;
    };
    const open = (copy: Uint8Array) => {
      const document = openLesson(copy);
      return document && follow(new FlowCrdt(document));
    };
    const stored = async () => {
      if (!connect) {
        try {
          return open(await readRoomCopy(id));
        } catch (error) {
          console.warn('[lessons] the room does not answer, its file has to do:', error);
        }
      }
      await loadTogether();
      return follow(new FlowCrdt(seedLesson({ ...initialFlow })));
    };
    super(id, {
      form: LESSON,
      open,
      stored,
      carryOver,
      storesWords: true,
      seats: openSeats,
      onChange: look,
      ...(connect && { connect }),
    });
    this.seats.set(me);
  }

  /** All that was ever written in it. */
  toDvo(): Uint8Array<ArrayBuffer> {
    return this.held?.toDvo() ?? new Uint8Array();
  }

  takeHeld(): void {
    this.takeHeldCopy();
  }
}
