import { threads } from '../threads/threads.ts';
import type { Service } from '../common/service.ts';
import type { Run } from './runs.ts';

/** What a tool found out, or why it could not. */
export type ToolResult =
  { ok: true; facts: Record<string, unknown> } | { ok: false; runErrorKind: string };

/** What agents can do beside thinking and writing. */
export const tools = {
  read_thread(service: Service, run: Run): ToolResult {
    const thread = threads.find(service, run.accountId, run.threadId);
    if (!thread) return { ok: false, runErrorKind: 'thread_store_unavailable' };
    return { ok: true, facts: { total: thread.data.messageCount } };
  },
  /** The service speaks to nobody but its own pages. */
  web_fetch: (): ToolResult => ({ ok: false, runErrorKind: 'egress_lost' }),
};

export type ToolName = keyof typeof tools;
