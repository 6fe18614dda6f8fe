import { randomUUID } from 'node:crypto';
import { openSeats } from '@dovrane/engines/lessons/together/carets.ts';
import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { openLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { openPassage, runsOf, timesUndone } from '@dovrane/engines/together/runs.ts';
import { FROM_RELAY } from '#lib/bridge/wire/roomFrames.ts';
import type { Reachable } from '../../artifacts/assets.ts';
import type { Service } from '../../common/service.ts';
import { enterRoom } from '../../collab/enterRoom.ts';

/** An agent in the room of a lesson: it comes in as a page does, only without a socket. */
export interface LessonSeat {
  /** What is written into it reaches the others, who can take it back as a whole. */
  lesson: FlowCrdt;
  /** Shows the others in which block the agent works. */
  point(block: string): void;
  /** The room has closed, the agent was sent away, or somebody has taken its work back. */
  isOver(): boolean;
  leave(): void;
}

/** A green of those that people have too. */
const COLOUR = '#2f9e44';

interface Writing {
  /** The run, and the call in it. */
  run: string;
  call: string;
  /** Whose agent it is: by this name people know it. */
  by: string;
  /** ISO time. */
  at: string;
}

/**
 * Undefined when there is no such room, or no longer. `mayStay` says whether its person still may write. Who only reads
 * gives no `writing`.
 */
export function takeLessonSeat(
  service: Service,
  found: Reachable,
  writing: Writing | undefined,
  mayStay: () => boolean,
): LessonSeat | undefined {
  startTogether();
  const me = { name: writing?.by ?? '', color: COLOUR, kind: 'agent' as const };
  let whole: FlowCrdt | undefined;
  let closed = false;
  const visit = enterRoom(service, found, {
    page: randomUUID(),
    ...(writing && { person: me }),
    tell(kind, _, bytes = new Uint8Array()) {
      // The first thing that anybody hears in a room is its copy.
      if (kind === FROM_RELAY.copy && !whole) {
        const document = openLesson(bytes);
        whole = document && new FlowCrdt(document);
      } else if (kind === FROM_RELAY.copy || kind === FROM_RELAY.piece) whole?.importUpdates(bytes);
    },
    end: () => void (closed = true),
  });
  if (!visit || !whole) {
    visit?.leave();
    return undefined;
  }
  const room = whole;
  const leave = () => {
    visit.leave();
    room.free();
  };
  if (!writing) return { lesson: room, point() {}, isOver: () => closed, leave };
  const { document } = room;
  const { run: key, call: part, by } = writing;
  let sent = 0;
  document.onPiece((piece) => visit.piece((sent += 1), piece));
  // Editors hold still for some seconds after this moment, so a run has one, however often it writes.
  const at = runsOf(document).find((run) => run.key === key)?.at ?? writing.at;
  const stamp = room.openAgentRun(Date.parse(at));
  const undone = timesUndone(document, key);
  const lesson = new FlowCrdt(openPassage(document, { key, part, by, at }));
  const seats = openSeats({ peer: document.peer, send: visit.presence });
  return {
    lesson,
    point: (block) =>
      seats.set({
        ...me,
        caret: room.caretAt({ block, at: room.lesson.textOf(block)?.length ?? 0 }),
      }),
    isOver: () => closed || !mayStay() || timesUndone(document, key) !== undone,
    leave() {
      room.recordAgentRun(stamp, at);
      seats.close();
      lesson.free();
      leave();
    },
  };
}
