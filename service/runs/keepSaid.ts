import type { Service } from '../common/service.ts';
import { askForMemories } from '../memory/askForMemories.ts';
import { keepAll, keeping } from '../memory/keeping.ts';
import { saidForGood } from '../memory/saidForGood.ts';
import { whereMemoryIsOff } from '../memory/whereMemoryIsOff.ts';
import { saidInRun } from '../threads/messages.ts';
import type { RunLog } from './runLog.ts';
import type { Run } from './runs.ts';
import type { Work } from './work.ts';

/** Keeps what the person said for good to an agent that follows an example, before its run ends. */
export function keepSaid({ service, run, log }: Work): void {
  if (run.thinking || run.helper || whereMemoryIsOff(service, run)) return;
  const said = saidInRun(service, run.accountId, run.threadId, run.id);
  tellKept(log, run, keepAll(service, run, saidForGood(said), 'extractor'));
}

/**
 * The same with a model. That takes a moment, for which nobody waits: the run has ended, and its person
 * goes on.
 */
export function openKeeping(service: Service, log: RunLog) {
  const stopping = new AbortController();
  const asking = new Set<Promise<void>>();

  const ask = async (run: Run) => {
    const { model, database, events } = service;
    const said = saidInRun(service, run.accountId, run.threadId, run.id);
    if (!model || !run.thinking || whereMemoryIsOff(service, run)) return;
    const noted = await askForMemories(service, run, model, run.thinking, said, stopping.signal);
    // Memory may have been switched off, or the conversation deleted, meanwhile.
    if (noted.length === 0 || stopping.signal.aborted || whereMemoryIsOff(service, run)) return;
    database.transaction(() => {
      tellKept(log, run, keepAll(service, run, noted, 'extractor'));
      // Nobody listens to a run that has ended: pages read the conversation again.
      events.note(run.accountId, 'thread.message', { threadId: run.threadId });
    });
  };

  return {
    keepOf(run: Run) {
      const asked = ask(run)
        .catch((error: unknown) => console.error(`Nothing was kept of run ${run.id}:`, error))
        .finally(() => asking.delete(asked));
      asking.add(asked);
    },
    async rest() {
      stopping.abort();
      await Promise.all(asking);
    },
  };
}

function tellKept(log: RunLog, run: Run, kept: ReturnType<typeof keepAll>): void {
  const ids = keeping(kept).map(({ payload }) => payload['key']);
  if (ids.length > 0) log.event(run, 'memory.auto_extracted', { ids });
}
