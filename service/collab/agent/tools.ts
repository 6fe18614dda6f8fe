import { once } from 'node:events';
import { tableText } from '@dovrane/engines/together/table.ts';
import * as v from 'valibot';
import { SHARED_TABLE } from '#lib/bridge/wire/sharedTable.ts';
import { tool, type ActingCall, type ToolResult } from '../../area/tool.ts';
import { reachable } from '../../artifacts/assets.ts';
import { iso } from '../../common/clock.ts';
import { agentNameFor } from '../agentComments.ts';
import { replyAsAgent } from '../comments/comments.ts';
import { findComment } from '../comments/storage.ts';
import type { Rooms } from '../rooms/rooms.ts';
import { answerFrom } from './answerFrom.ts';
import { planEdit } from './planEdit.ts';
import { takeSeat, type AgentSeat } from './seat.ts';
import { writeAlong, type Written } from './writeAlong.ts';

const artifact = v.pipe(v.string(), v.description('Its id'));

/** What agents can do where people write together. They come into the rooms as everybody does. */
export function agentTools(rooms: Rooms) {
  return {
    read_shared_text: tool({
      does: 'Reads a text that several people edit together, as it is now.',
      args: v.object({ artifact }),
      act: (call, { artifact }) =>
        atTable(rooms, call, artifact, ({ table }) => ({ ok: true, output: tableText(table) })),
    }),

    write_shared_text: tool({
      does: 'Writes into a text that several people edit together, while they go on. They see it grow, and can take it back. Read the text first.',
      args: v.object({
        artifact,
        text: v.pipe(v.string(), v.maxLength(50_000)),
        replaces: v.optional(
          v.pipe(
            v.string(),
            v.minLength(1),
            v.description(
              'The passage in whose place the text comes, word for word; it stands there exactly once. Without it, the text comes at the end',
            ),
          ),
        ),
      }),
      // Whoever called the agent from there wants this, and need not be asked in the conversation.
      changes: 'files',
      act: (call, { artifact, text, replaces }) =>
        atTable(rooms, call, artifact, async (seat, { by, canWrite }) => {
          if (!canWrite) return { ok: false, output: 'The person may not write there.' };
          const { service, run, stepId, stopped } = call;
          const written = await writeAlong(seat, {
            run: run.id,
            call: stepId,
            by,
            at: iso(service.clock.now()),
            plan: (before) => planEdit(before, text, replaces),
            pace: service.instant ? 0 : PACE_MS,
            stopped,
          });
          return { ok: written === 'done', output: OUTPUTS[written] };
        }),
    }),

    answer_comment: tool({
      does: 'Answers in a thread of comments, in the name of the person’s agent. Who was called in a comment says there, briefly, what came of it.',
      args: v.object({
        artifact,
        comment: v.pipe(v.string(), v.description('The id of the thread of comments')),
        text: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(10_000)),
      }),
      changes: 'files',
      act({ service, run }, { artifact, comment: parentId, text: body }) {
        const found = reachable(service, run.accountId, artifact);
        const comment = found && findComment(service, found.artifact.id, parentId);
        if (!found?.access.canComment || !comment || comment.deleted) {
          return { ok: false, output: 'There is no such thread of comments any more.' };
        }
        return {
          ok: true,
          output: 'Answered.',
          store() {
            replyAsAgent(service, found.artifact, { parentId, agentOf: run.accountId, body });
            return [];
          },
        };
      },
    }),

    look_up_shared_text: tool({
      does: 'Answers a question with the lines of a text that speak of the same.',
      played: true,
      args: v.object({ artifact, question: v.string() }),
      act: (call, { artifact, question }) =>
        atTable(rooms, call, artifact, ({ table }) => ({
          ok: true,
          output: answerFrom(tableText(table), question, call.run.locale),
        })),
    }),
  };
}

/** About as fast as people read along. */
const PACE_MS = 120;

const OUTPUTS: Readonly<Record<Written, string>> = {
  done: 'It stands there now.',
  impossible: 'The passage to replace does not stand there exactly once. Read the text again.',
  'taken-back': 'Somebody took it back while you wrote. Do not write it again: ask what they want.',
  'broken-off': 'The text was closed while you wrote. Look what stands there.',
};

/** Sits down at the table for a moment; `by` says whose agent writes. */
async function atTable(
  rooms: Rooms,
  { service, run, stopped }: ActingCall,
  id: string,
  act: (
    seat: AgentSeat,
    guest: { by: string; canWrite: boolean },
  ) => ToolResult | Promise<ToolResult>,
): Promise<ToolResult> {
  // What a room stores must not depend on what the run does at the same time.
  await undefined;
  const found = reachable(service, run.accountId, id);
  if (found?.artifact.kind !== SHARED_TABLE.kind) {
    return { ok: false, output: 'There is no such text that is edited together.' };
  }
  const by = agentNameFor(service, run.accountId);
  const { canWrite } = found.access;
  const mayStay = () => reachable(service, run.accountId, id)?.access.canWrite === canWrite;
  const seat = takeSeat(rooms, found, mayStay);
  if (!seat) return { ok: false, output: 'It cannot be opened right now.' };
  try {
    const result = await act(seat, { by, canWrite });
    // A service that ends closes its rooms first. The next start goes on with the call.
    if (service.stopping.aborted && !stopped.aborted) await once(stopped, 'abort');
    return result;
  } finally {
    seat.leave();
  }
}
