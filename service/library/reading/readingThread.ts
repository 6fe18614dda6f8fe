import { parentPort } from 'node:worker_threads';
import { readFile, type FileToRead, type Reading } from './readFile.ts';

/** What comes back for each file, in the order in which they were handed over. */
export type Said = Reading | 'cutting';

/** Runs in a thread of its own, so that the service answers others meanwhile. */
parentPort?.on('message', (file: FileToRead) => {
  const say = (said: Said) => parentPort?.postMessage(said, []);
  void readFile(file, () => say('cutting')).then(say);
});
