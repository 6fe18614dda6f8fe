import { unwatchAgentJobs, watchAgentJobs } from './agentJobs.ts';
import { unwatchAgentEvents, watchAgentEvents } from './agentLog.ts';

/** Follows the agents at work for as long as a page shows them; gives what ends that. */
export function watchAtWork(): () => void {
  watchAgentEvents();
  watchAgentJobs();
  return () => {
    unwatchAgentJobs();
    unwatchAgentEvents();
  };
}
