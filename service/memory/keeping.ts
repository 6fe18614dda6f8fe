import type { CallingRun, ToldEvent } from '../area/tool.ts';
import type { Service } from '../common/service.ts';
import { writeForAgent, type Kept, type Noted } from './agentWrites.ts';

/** What was noted, in the words with which it is listed. */
export type KeptWords = Kept & { said: string };

/** Keeps what an agent has noted, as far as it is new. */
export function keepAll(
  service: Service,
  run: CallingRun,
  noted: readonly Noted[],
  origin: 'extractor' | 'planner_tool',
): KeptWords[] {
  return noted.flatMap((one) => {
    const kept = writeForAgent(service, writerOf(run), one, origin);
    return 'ok' in kept ? [] : { ...kept, said: one.description };
  });
}

export const writerOf = ({ id: runId, accountId, threadId, untrusted }: CallingRun) => ({
  runId,
  accountId,
  threadId,
  untrusted,
});

const TOLD = {
  created: 'memory.created',
  updated: 'memory.updated',
  closed: 'memory.removed',
} as const;

/** What there is to tell in the conversation. What only waits is told by its page. */
export function keeping(all: readonly Kept[]): ToldEvent[] {
  return all.flatMap(({ id, did }) =>
    did === 'proposed' || did === 'nothing' ? [] : { type: TOLD[did], payload: { key: id } },
  );
}
