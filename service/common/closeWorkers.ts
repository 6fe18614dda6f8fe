import { syncBuiltinESMExports } from 'node:module';
import threads from 'node:worker_threads';

/**
 * Runs before everything else in a closed process, and in each of its threads: a thread that names options of its own
 * would be free of the limits of the process. So nobody there can name any.
 */
const Free = threads.Worker;
const Closed = new Proxy(Free, {
  construct(
    _,
    [file, { execArgv: _2, env: _3, ...options } = {}]: [string, threads.WorkerOptions?],
  ) {
    return new Free(file, options);
  },
});
Free.prototype.constructor = Closed;
threads.Worker = Closed;
syncBuiltinESMExports();
