import * as v from 'valibot';
import { threads } from '../../threads/threads.ts';
import { browser } from './browser.ts';
import { fileTools } from './fileTools.ts';
import { bash } from './shell.ts';
import { tool, type Tool } from './tool.ts';
import { webTools } from './web.ts';

/** What agents can really do beside thinking and writing. */
export const tools = {
  ...fileTools,
  ...webTools,
  bash,
  browser,
  read_thread: tool(v.unknown(), ({ service, run }) => {
    const thread = threads.find(service, run.accountId, run.threadId);
    if (!thread) {
      return { ok: false, output: 'No such thread', runErrorKind: 'thread_store_unavailable' };
    }
    const { messageCount: total } = thread.data;
    return { ok: true, output: `The thread has ${total} messages.`, facts: { total } };
  }),
  /** The list is the call itself: whoever follows the run reads it there. */
  todo_write: tool(v.unknown(), () => ({ ok: true, output: 'The list is kept.' })),
} satisfies Record<string, Tool>;

export type ToolName = keyof typeof tools;
