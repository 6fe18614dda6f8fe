import type { Service } from '../common/service.ts';
import type { Agents } from './agents.ts';
import { forgetBrowser } from './browser/runBrowser.ts';
import { removeMessages } from '../threads/messages.ts';
import { activeRuns, removeRuns } from './runs.ts';

/** Ends the runs of a conversation that goes, and removes what they told. */
export function forgetRuns(
  service: Service,
  agents: Agents,
  accountId: string,
  threadId: string,
): void {
  for (const run of activeRuns(service, accountId)) {
    if (run.threadId === threadId) agents.kill(run.id);
  }
  service.database.transaction(() => {
    for (const runId of removeRuns(service, accountId, threadId)) {
      forgetBrowser(service, accountId, runId);
      // What was said to a helper stands under its own id.
      removeMessages(service, accountId, runId);
    }
  });
}
