import { parentPort, workerData } from 'node:worker_threads';
import { storeResults } from '@dovrane/engines/sheets/formulas/storeResults.ts';

// Calculates one workbook, apart from the service, which others talk to meanwhile.
const { bytes }: { bytes: Uint8Array } = workerData;
const calculated = await storeResults(bytes);
parentPort?.postMessage(calculated, []);
