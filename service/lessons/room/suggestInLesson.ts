import { randomUUID } from 'node:crypto';
import { addChatMessage } from '@dovrane/engines/lessons/together/discussion.ts';
import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { proposalsIn, propose, wishFor } from '@dovrane/engines/lessons/together/proposals.ts';
import { openLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { FROM_RELAY } from '#lib/bridge/wire/roomFrames.ts';
import type { ActingCall, ToolResult } from '../../area/tool.ts';
import { reachable } from '../../artifacts/assets.ts';
import { enterRoom, enterSuggestions } from '../../collab/enterRoom.ts';
import { nameOf } from '../../settings/profile.ts';
import { inLesson } from './inLesson.ts';

export interface Suggestion {
  /** The id of the block. */
  block: string;
  /** The words that are to go; none where something only comes in, at the end of the block. */
  gone: string;
  put: string;
}

/**
 * An agent proposes other words for a lesson, and writes nothing there: people decide about each. It says in the discussion what
 * they wait for, where its person may take part in that.
 */
export const suggestInLesson = (
  call: ActingCall,
  id: string,
  says: string,
  suggestionsFor: (lesson: FlowCrdt) => readonly Suggestion[],
): Promise<ToolResult> =>
  inLesson(call, id, { reads: true }, ({ lesson }, artifactId) => {
    const { service, run, stopped } = call;
    const found = reachable(service, run.accountId, artifactId);
    if (!found?.access.canSuggest) return { ok: false, output: 'The person may only read it.' };
    const wanted = suggestionsFor(lesson).map(({ block, gone, put }) => {
      const text = lesson.lesson.textOf(block)?.toString();
      const from = gone === '' ? (text?.length ?? -1) : (text?.indexOf(gone) ?? -1);
      return { block, gone, from, wish: { block, from, to: from + gone.length }, put };
    });
    const lost = wanted.filter(({ from }) => from < 0);
    if (lost.length > 0) {
      const named = lost.map(({ block, gone }) => `${block}: “${gone}”`).join(', ');
      return { ok: false, output: `This is not there: ${named}. Read the lesson again.` };
    }
    if (wanted.length === 0) return { ok: false, output: 'There is nothing to suggest.' };
    if (stopped.aborted) return { ok: false, output: 'It was stopped.' };
    const person = nameOf(service, run.accountId)?.name ?? '';
    const author = { author: person, authorId: run.accountId, kind: 'agent' } as const;
    const isOpen = writeInto(
      (guest) => enterSuggestions(service, found, guest),
      (room) => {
        const known = proposalsIn(room);
        for (const { wish, put } of wanted) {
          const next = wishFor(lesson, wish, put);
          // A call that is made again after the service has ended suggests nothing twice.
          const isThere = known.some((one) => one.from === next.from && one.put === next.put);
          if (!isThere) propose(room, next, author);
        }
      },
    );
    if (!isOpen) return { ok: false, output: 'It cannot be opened right now.' };
    if (found.access.canWrite) {
      writeInto(
        (guest) => enterRoom(service, found, guest),
        (room) => addChatMessage(room, author, says),
      );
    }
    return { ok: true, output: 'It waits beside the text until somebody accepts or declines it.' };
  });

type Enter = (guest: Parameters<typeof enterRoom>[2]) => ReturnType<typeof enterRoom>;

/** Comes into a room, does something there and leaves. False when nobody is let in. */
function writeInto(enter: Enter, write: (room: FlowCrdt) => void): boolean {
  let copy: Uint8Array | undefined;
  const visit = enter({
    page: randomUUID(),
    tell(kind, _, bytes) {
      if (kind === FROM_RELAY.copy) copy ??= bytes;
    },
    end() {},
  });
  const document = copy && openLesson(copy);
  if (visit && document) {
    const room = new FlowCrdt(document);
    let sent = 0;
    document.onPiece((piece) => visit.piece((sent += 1), piece));
    write(room);
    room.free();
  }
  visit?.leave();
  return visit !== undefined && document !== undefined;
}
