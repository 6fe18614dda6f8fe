import type { Service } from '../common/service.ts';
import { forgetRules } from '../permissions/rules.ts';
import type { Agents } from './agents.ts';
import { forgetBrowsers } from './browser/runBrowser.ts';
import { activeRuns } from './runs.ts';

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
  forgetBrowsers(service, accountId, threadId);
  forgetRules(service, accountId, threadId);
  service.database.sql.run`DELETE FROM runs
    WHERE thread_id = ${threadId} AND account_id = ${accountId}`;
}
