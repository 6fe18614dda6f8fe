import { endWithService } from './endWithService.ts';
import type { Said } from './sideProcess.ts';

/** In the process that `openSideProcess` begins: does what it is asked for, one after the other. */
export function takeTasks<Task, Answer>(
  act: (task: Task, say: (word: string) => void) => Answer | Promise<Answer>,
): void {
  endWithService();
  const tell = (said: Said<Answer>) => process.send?.(said);
  process.on('message', async ({ task }: { task: Task }) => {
    try {
      tell({ done: { ok: true, answer: await act(task, (word) => tell({ word })) } });
    } catch (error) {
      tell({ done: { ok: false, why: String(error) } });
    }
  });
}
