import { randomUUID } from 'node:crypto';
import { filePresenceBinding, openPagePresence } from '@dovrane/engines/pages/fileBindings.ts';
import { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { timesUndone } from '@dovrane/engines/together/runs.ts';
import { FROM_RELAY } from '#lib/bridge/wire/roomFrames.ts';
import type { Reachable } from '../../artifacts/assets.ts';
import { AGENT } from '../../collab/agentComments.ts';
import { enterRoom } from '../../collab/enterRoom.ts';
import type { Service } from '../../common/service.ts';
import { authorOf } from '../../artifacts/writtenByRun.ts';
import type { CallingRun } from '../../area/tool.ts';

/** An agent in the room of a web page: it comes in as a page does, only without a socket. */
export interface PageSeat {
  /** As everybody has it. What is written into it reaches the others. */
  page: PageDoc;
  /** Shows the others where the agent writes. */
  point(path: string, place: number): void;
  /** The room has closed, the agent was sent away, or somebody has taken its work back. */
  isOver(): boolean;
  leave(): void;
}

/** As the others see it, in a green of those that people have too. */
const ME = { name: AGENT, color: '#2f9e44', kind: 'agent' } as const;

/** Undefined when there is no such room, or no longer. `mayStay` says whether its person still may write. */
export function takePageSeat(
  service: Service,
  found: Reachable,
  run: CallingRun,
  mayStay: () => boolean,
): PageSeat | undefined {
  startTogether();
  let page: PageDoc | undefined;
  let closed = false;
  const visit = enterRoom(service, found, {
    page: randomUUID(),
    person: ME,
    author: authorOf(run),
    tell(kind, _, bytes = new Uint8Array()) {
      // The first thing that anybody hears in a room is its copy.
      if (kind === FROM_RELAY.copy && !page) page = PageDoc.open(bytes);
      else if (kind === FROM_RELAY.copy || kind === FROM_RELAY.piece) page?.importUpdates(bytes);
    },
    end: () => void (closed = true),
  });
  if (!visit || !page) {
    visit?.leave();
    return undefined;
  }
  const own = page;
  let sent = 0;
  own.onLocalUpdate((piece) => visit.piece((sent += 1), piece));
  const undone = timesUndone(own.document, run.id);
  const presence = openPagePresence({ peer: own.document.peer, send: visit.presence });
  return {
    page: own,
    point(path, place) {
      const at = { anchor: place, head: place };
      filePresenceBinding(own, presence, path, ME).setLocal(at);
    },
    isOver: () => closed || !mayStay() || timesUndone(own.document, run.id) !== undone,
    leave() {
      presence.close();
      visit.leave();
      own.free();
    },
  };
}
