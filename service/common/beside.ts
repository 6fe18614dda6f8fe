import { join } from 'node:path';
import { openSideProcess, type AskOptions, type Done } from './sideProcess.ts';

/** A call of a function that a module exports. */
export interface CallBeside {
  module: string;
  name: string;
  args: readonly unknown[];
}

/** One file that breaks everything it can holds up half of the agents, and not for long. */
const PROCESSES = 2;
const LONGEST_MS = 60_000;

const processes = Array.from({ length: PROCESSES }, () =>
  openSideProcess<CallBeside>(join(import.meta.dirname, 'besideTasks.ts'), {
    longest: LONGEST_MS,
  }),
);

/**
 * The same function, called in a process beside the service, with limits of time and memory: for files of which nobody
 * knows what is in them. `module` is the `import.meta.url` of the module that exports it. Arguments and answers are
 * copied, so large ones are named by the place where they are stored.
 */
export function beside<Args extends unknown[], Answer>(
  module: string,
  act: (...args: Args) => Answer,
) {
  return async (
    stopped: AbortSignal | undefined,
    ...args: Args
  ): Promise<Done<Awaited<Answer>>> => {
    const [free] = processes.toSorted((one, other) => one.load - other.load);
    const options: AskOptions = { stopped };
    const call = { module, name: act.name, args };
    const done = await free?.ask<Awaited<Answer>>(call, options);
    if (done?.ok === false && !stopped?.aborted) console.warn(`${act.name} failed:`, done.why);
    return done ?? { ok: false, why: 'Nobody is there' };
  };
}
