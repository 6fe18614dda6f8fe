import { randomUUID } from 'node:crypto';
import type { Service } from '../service/common/service.ts';
import { insertRun, UNTOUCHED, type Run } from '../service/runs/runs.ts';
import { addMessage } from '../service/threads/messages.ts';
import { newThread, threads } from '../service/threads/threads.ts';

const MINUTE = 60_000;

/**
 * Stores a conversation as agents leave it, without their work: each turn is a question, a step and an
 * answer, all of them numbered. Gives the thread's id.
 */
export function storeThread(service: Service, accountId: string, turns: number): string {
  const { sql, transaction } = service.database;
  const begin = service.clock.now() - turns * MINUTE;
  return transaction(() => {
    const thread = threads.create(service, accountId, {
      ...newThread(begin, null),
      title: `${turns} turns`,
    });
    for (let turn = 1; turn <= turns; turn += 1) {
      const at = begin + turn * MINUTE;
      const runId = randomUUID();
      storeRun(service, accountId, thread.id, { id: runId, createdAt: at });
      const about = { runId, at };
      addMessage(service, accountId, thread.id, {
        ...about,
        role: 'user',
        content: `Question ${turn}: what comes next?`,
      });
      const startedAt = at + 1000;
      const step = { stepId: `${runId}-0`, toolName: 'read_file', toolArgs: { path: 'notes.md' } };
      for (const status of ['running', 'done']) {
        const event = {
          eventType: 'step.update',
          payload: { ...step, title: 'Reads the notes', status, startedAt },
          runId,
          agentId: runId,
          createdAt: new Date(startedAt).toISOString(),
          category: 'action',
          level: 'L2',
          text: 'Reads the notes',
        };
        sql.run`INSERT INTO run_frames (run_id, thread_id, name, data)
          VALUES (${runId}, ${thread.id}, 'live', ${JSON.stringify(event)})`;
      }
      addMessage(service, accountId, thread.id, {
        runId,
        at: at + 2000,
        role: 'assistant',
        content: `**Answer ${turn}.** The notes say more about it:\n\n- the next page\n- the page after that`,
        metadata: { nodeIds: [`${runId}-1`] },
      });
    }
    return thread.id;
  });
}

/** Stores a run on which nobody works. */
export function storeRun(
  service: Service,
  accountId: string,
  threadId: string,
  run: Partial<Run> & Pick<Run, 'id'>,
): void {
  const createdAt = run.createdAt ?? service.clock.now();
  insertRun(service, {
    ...UNTOUCHED,
    accountId,
    threadId,
    status: 'completed',
    createdAt,
    name: 'Stored run',
    subject: 'Stored run',
    locale: 'en',
    scenario: 'explain',
    startedAt: createdAt,
    ...run,
  });
}
