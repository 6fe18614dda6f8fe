import * as v from 'valibot';
import { tool } from '../../area/tool.ts';
import { threads } from '../threads.ts';

/** What agents do with a conversation itself. */
export const threadTools = {
  read_thread: tool({
    does: 'Says how many messages the conversation has.',
    played: true,
    args: v.object({}),
    act({ service, run }) {
      const thread = threads.find(service, run.accountId, run.threadId);
      if (!thread) {
        return { ok: false, output: 'No such thread', runErrorKind: 'thread_store_unavailable' };
      }
      const { messageCount: total } = thread.data;
      return { ok: true, output: `The thread has ${total} messages.`, facts: { total } };
    },
  }),
};
