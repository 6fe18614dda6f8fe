import type { SaidInside } from './closedProcess.ts';
import { endWithService } from './endWithService.ts';
import type { Done } from './sideProcess.ts';

/** Asks the service something; rejects with its reason. */
export type AskService = (name: string, given?: unknown) => Promise<unknown>;

interface Heard<Task> {
  task?: Task;
  answered?: { id: number } & Done<unknown>;
}

/** In a process that `openClosedProcesses` begins: does the one thing for which it is there. */
export function takeClosedTask<Task>(act: (task: Task, ask: AskService) => Promise<unknown>): void {
  endWithService();
  const tell = (said: SaidInside) => process.send?.(said);
  const waiting = new Map<number, PromiseWithResolvers<unknown>>();
  let asked = 0;
  const ask: AskService = (name, given) => {
    const id = (asked += 1);
    const answer = Promise.withResolvers<unknown>();
    waiting.set(id, answer);
    tell({ asks: { id, name, given } });
    return answer.promise;
  };
  process.on('message', ({ task, answered }: Heard<Task>) => {
    if (task) {
      act(task, ask).then(
        (answer) => tell({ done: { ok: true, answer } }),
        (error: unknown) => tell({ done: { ok: false, why: String(error) } }),
      );
    }
    if (!answered) return;
    const answer = waiting.get(answered.id);
    waiting.delete(answered.id);
    if (answered.ok) answer?.resolve(answered.answer);
    else answer?.reject(new Error(answered.why));
  });
}
