import type { DocumentToSave } from './savedDocument.ts';

export type Saved = { bytes: Uint8Array } | { error: string };

/** A long document takes a while, in which the person goes on writing. Rejects when it cannot be made there. */
export function saveElsewhere(document: DocumentToSave): Promise<Uint8Array> {
  const worker = new Worker(new URL('./saveWorker.ts', import.meta.url), { type: 'module' });
  const { promise, resolve, reject } = Promise.withResolvers<Uint8Array>();
  worker.addEventListener('message', ({ data }: MessageEvent<Saved>) => {
    if ('bytes' in data) resolve(data.bytes);
    else reject(new Error(data.error));
  });
  worker.addEventListener('error', ({ message }) => reject(new Error(message)));
  worker.postMessage(document, [document.dvo.buffer]);
  return promise.finally(() => worker.terminate());
}
