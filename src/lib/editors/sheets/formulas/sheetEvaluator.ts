import type { SheetResults } from './newResults.ts';

export interface EvaluationRequest {
  id: number;
  /** The whole file. */
  bytes: Uint8Array;
}

export type EvaluationReply =
  { id: number; sheets: readonly SheetResults[] } | { id: number; error: string };

export interface SheetEvaluator {
  evaluate(bytes: Uint8Array): Promise<readonly SheetResults[]>;
  dispose(): void;
}

/** A calculation that takes longer goes nowhere. */
export const LONGEST_MS = 30_000;

const startWorker = () =>
  new Worker(new URL('./evalWorker.ts', import.meta.url), { type: 'module', name: 'sheets-eval' });

/** Calculates workbooks beside the page; null where there are no workers. */
export function createSheetEvaluator(start: () => Worker = startWorker): SheetEvaluator | null {
  if (typeof Worker === 'undefined') return null;
  const open = new Map<number, PromiseWithResolvers<readonly SheetResults[]>>();
  let lastId = 0;
  let failure: Error | undefined;
  const worker = start();

  const fail = (message: string) => {
    failure = new Error(message);
    const requests = [...open.values()];
    open.clear();
    for (const { reject } of requests) reject(failure);
  };

  worker.addEventListener('message', ({ data }: MessageEvent<EvaluationReply>) => {
    const request = open.get(data.id);
    open.delete(data.id);
    if ('error' in data) request?.reject(new Error(data.error));
    else request?.resolve(data.sheets.map((one) => ({ ...one, values: new Map(one.values) })));
  });
  worker.addEventListener('error', ({ message }) => fail(message || 'evaluator worker failed'));
  worker.addEventListener('messageerror', () =>
    fail('evaluator worker sent an unreadable message'),
  );

  return {
    async evaluate(bytes) {
      if (failure) throw failure;
      const id = (lastId += 1);
      const request = Promise.withResolvers<readonly SheetResults[]>();
      open.set(id, request);
      worker.postMessage({ id, bytes } satisfies EvaluationRequest, []);
      return request.promise;
    },
    dispose() {
      worker.terminate();
      fail('evaluator disposed');
    },
  };
}
