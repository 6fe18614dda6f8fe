import { removeAlong } from '../area/goesWith.ts';
import { notFound, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { drafts } from './drafts.ts';
import { removeMessages } from './messages.ts';
import { removeThreadClock } from './threadClock.ts';
import { forgetDeletedIn } from './deletedFiles.ts';
import { removeFiles } from './threadFiles.ts';
import { threads, type Thread } from './threads.ts';
import { removeUnsentFiles } from './unsentFiles.ts';

/** Removes a conversation for good, with all that was said and made in it. */
export function removeThread(
  service: Service,
  accountId: string,
  threadId: string,
): Thread | Refusal {
  if (!threads.find(service, accountId, threadId)) return notFound('thread');
  removeAlong(service, 'thread', accountId, threadId);
  return service.database.transaction(() => {
    removeMessages(service, accountId, threadId);
    removeFiles(service, { accountId, threadId });
    forgetDeletedIn(service, { accountId, threadId });
    removeUnsentFiles(service, { accountId, threadId });
    removeThreadClock(service, accountId, threadId);
    drafts.remove(service, accountId, threadId);
    return threads.remove(service, accountId, threadId);
  });
}
