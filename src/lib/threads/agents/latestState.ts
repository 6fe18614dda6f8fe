import * as v from 'valibot';
import { threadAgentSchema, type ThreadAgent } from '#lib/bridge/channels/threadAgents.ts';

/** A live event of a helper: how it stands, and since when. */
export interface AgentNews {
  jobId: string;
  /** An ISO date-time. */
  at: string;
}

/** A helper as the newer of the two tells it: what was read of it, or what was heard since. */
export function latestState(read: ThreadAgent, news: AgentNews | undefined): ThreadAgent {
  if (news?.jobId !== read.jobId || !(Date.parse(news.at) > (read.lastActivityAt ?? 0)))
    return read;
  const { success, output } = v.safeParse(threadAgentSchema, news);
  return success ? { ...read, ...output } : read;
}
