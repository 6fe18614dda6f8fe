import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';

/** The runs whose question was asked again; nobody needs to hear of their failure any more. */
export function relaunchedRunsOf(messages: readonly ThreadMessage[]): ReadonlySet<string> {
  const askedLater = new Set<string>();
  const relaunched = new Set<string>();
  for (const { role, runId, content, said } of messages) {
    if (role !== 'user' || said || !runId) continue;
    if (askedLater.has(content)) relaunched.add(runId);
    askedLater.add(content);
  }
  return relaunched;
}
