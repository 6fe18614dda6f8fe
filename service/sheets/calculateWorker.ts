import { parentPort } from 'node:worker_threads';
import { storeResults } from '@dovrane/engines/sheets/formulas/storeResults.ts';

// Calculates workbooks one after the other, apart from the service, which others talk to meanwhile.
parentPort?.on('message', async (bytes: Uint8Array) => {
  parentPort?.postMessage(await storeResults(bytes), []);
});
