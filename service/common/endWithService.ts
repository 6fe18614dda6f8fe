import { Worker } from 'node:worker_threads';

const LOOK_MS = 1000;

/** Nobody stops a task that never ends once the service was killed. While one is under way, only a thread can look. */
export function endWithService(): void {
  const look = `setInterval(() => {
    try { process.kill(${process.ppid}, 0) } catch { process.kill(${process.pid}, 'SIGKILL') }
  }, ${LOOK_MS})`;
  new Worker(look, { eval: true }).unref();
}
