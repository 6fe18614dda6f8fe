import { once } from 'node:events';
import { Worker } from 'node:worker_threads';

const LONGEST_MS = 30_000;
/** A thread that waits for so long gives its memory back. */
const IDLE_MS = 30_000;

/** Waits for the next workbook: a new thread takes a second to load what calculates. */
let spare: Worker | undefined;

/** The workbook with the results of its formulas; as it came when they cannot be calculated in time. */
export async function calculated(bytes: Uint8Array): Promise<Uint8Array> {
  const worker = spare ?? started();
  spare = undefined;
  worker.ref();
  try {
    const answer = once(worker, 'message', { signal: AbortSignal.timeout(LONGEST_MS) });
    worker.postMessage(bytes, []);
    const [result]: Uint8Array[] = await answer;
    keep(worker);
    return result ?? bytes;
  } catch (error) {
    console.warn('A workbook was not calculated:', error);
    end(worker);
    return bytes;
  }
}

function started(): Worker {
  const worker = new Worker(new URL('./calculateWorker.ts', import.meta.url));
  // It may also break when it has answered and nobody waits.
  return worker.on('error', () => end(worker));
}

function keep(worker: Worker): void {
  if (spare) return end(worker);
  spare = worker;
  worker.unref();
  setTimeout(() => spare === worker && end(worker), IDLE_MS).unref();
}

function end(worker: Worker): void {
  if (spare === worker) spare = undefined;
  void worker.terminate();
}
