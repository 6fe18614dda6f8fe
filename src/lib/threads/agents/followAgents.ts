import * as v from 'valibot';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { threadAgentSchema, type ThreadAgent } from '#lib/bridge/channels/threadAgents.ts';
import { isReconnectReady, onLive } from '#lib/bridge/live/hub.ts';
import { latestState, type AgentNews } from './latestState.ts';

type Agents = readonly ThreadAgent[];

/** Tells the helpers of a conversation: those there are, and what is heard of them from then on. */
export function followAgents(threadId: string, tell: (agents: Agents) => void): () => void {
  if (!hasBridge()) return () => {};
  let agents: Agents = [];
  let left = false;
  const show = (now: Agents) => {
    agents = now;
    if (!left) tell(now);
  };
  const read = async () => {
    try {
      const listed = await getBridge().invoke('thread:agents', { threadId });
      show(listed.agents);
    } catch {
      // What is told of them still comes.
    }
  };
  const leave = [
    onLive('thread.agent', (news) => {
      if (news.threadId === threadId) show(withNews(agents, news));
    }),
    onLive('live.ready', (event) => void (isReconnectReady(event) && read())),
  ];
  void read();
  return () => {
    left = true;
    for (const stop of leave) stop();
  };
}

/** The newest helper comes first, as in the list of the service. */
function withNews(agents: Agents, news: AgentNews): Agents {
  if (agents.some(({ jobId }) => jobId === news.jobId)) {
    return agents.map((agent) => latestState(agent, news));
  }
  const { success, output } = v.safeParse(threadAgentSchema, news);
  return success ? [output, ...agents] : agents;
}
