import { Worker } from 'node:worker_threads';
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

const LOOK_MS = 1000;

/** Nobody stops a task that never ends once the service was killed. While one is under way, only a thread can look. */
function endWithService(): void {
  const look = `setInterval(() => {
    try { process.kill(${process.ppid}, 0) } catch { process.kill(${process.pid}, 'SIGKILL') }
  }, ${LOOK_MS})`;
  new Worker(look, { eval: true }).unref();
}
