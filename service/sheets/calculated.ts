import { Worker } from 'node:worker_threads';

const LONGEST_MS = 30_000;

/** The workbook with the results of its formulas; as it came when they cannot be calculated in time. */
export async function calculated(bytes: Uint8Array): Promise<Uint8Array> {
  const worker = new Worker(new URL('./calculateWorker.ts', import.meta.url), {
    workerData: { bytes },
  });
  const { promise, resolve } = Promise.withResolvers<Uint8Array>();
  worker.once('message', resolve);
  worker.once('error', (error) => {
    console.warn('A workbook was not calculated:', error);
    resolve(bytes);
  });
  const timer = setTimeout(() => resolve(bytes), LONGEST_MS);
  try {
    return await promise;
  } finally {
    clearTimeout(timer);
    void worker.terminate();
  }
}
