import type { LoadEvent } from '@sveltejs/kit';
import type { ThreadAgent } from '#lib/bridge/channels/threadAgents.ts';
import { failureFromProblem } from '#lib/bridge/failures/failure.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { depAgentSteps, depThreadAgents } from '#lib/core/loadKeys.ts';
import { raiseAbsent, raiseLoadFailure } from '#lib/loading/pageError.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import { threadFileAssetPath } from '#lib/bridge/files/threadFileAddress.ts';
import { readEventsOf, type RunChain } from '#lib/runs/readRunEvents.ts';
import type { AgentView } from './agents/agentActions.ts';
import type { AgentsLayoutData } from './loadAgentsLayout.ts';

export interface AgentJobData {
  /** Null when the helpers could not be read just now. */
  agent: ThreadAgent | null;
  /** "thread" shows its steps, "drawer" its report. */
  view: AgentView;
  report: SettledLoad<string> | null;
  steps: SettledLoad<RunChain> | null;
  /** In epoch milliseconds. */
  renderedAt: number;
}

type Load = Pick<LoadEvent, 'url' | 'fetch' | 'depends' | 'setHeaders'> & {
  parent(): Promise<AgentsLayoutData>;
};

export async function loadAgentJobPage(
  threadId: string,
  jobId: string,
  { url, fetch, depends, setHeaders, parent }: Load,
): Promise<AgentJobData> {
  depends(depThreadAgents(threadId), depAgentSteps(jobId));
  const { agents, agentsFailure } = await parent();
  const view = url.searchParams.get('view') === 'drawer' ? 'drawer' : 'thread';
  const shown = { view, report: null, steps: null, renderedAt: Date.now() } as const;
  if (agentsFailure) {
    const onServer = typeof window === 'undefined';
    raiseLoadFailure('agent', agentsFailure, { onServer, setHeaders });
    return { ...shown, agent: null };
  }
  const agent = agents.find((one) => one.jobId === jobId) ?? raiseAbsent('agent');
  await bridgeReady;
  const bridge = loadBridge(fetch);
  const { reportPath } = agent;
  const [report, steps] = await Promise.all([
    view === 'drawer' && reportPath ? settleLoad(readReport(fetch, threadId, reportPath)) : null,
    view === 'thread' && bridge
      ? readEventsOf(bridge, jobId, { after: afterOf(url), query: url.searchParams })
      : null,
  ]);
  return { ...shown, agent, report, steps };
}

/** The event after which the steps begin; 0 for all of them. */
function afterOf({ searchParams }: URL): number {
  const after = Number(searchParams.get('after') ?? '');
  return Number.isSafeInteger(after) && after > 0 ? after : 0;
}

async function readReport(
  fetch: typeof globalThis.fetch,
  threadId: string,
  path: string,
): Promise<string> {
  const answer = await fetch(threadFileAssetPath(threadId, path));
  if (answer.ok) return answer.text();
  throw failureFromProblem({ status: answer.status });
}
