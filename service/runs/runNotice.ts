import { threadHref } from '#lib/core/routes/threads.ts';
import type { Service } from '../common/service.ts';
import { notify } from '../notifications/notices.ts';
import { NOTICE_WORDS } from '../notifications/words.ts';
import type { Run } from './runs.ts';

/** Tells the person that a run has ended; whoever stopped it knows that already. */
export function noticeEnd(service: Service, run: Run): void {
  const { accountId, threadId, status, name, locale } = run;
  if (status !== 'completed' && status !== 'failed') return;
  const finished = status === 'completed';
  notify(service, accountId, {
    topic: finished ? 'agent.finished' : 'agent.failed',
    title: name,
    body: NOTICE_WORDS[finished ? 'agentFinished' : 'agentFailed'][locale],
    url: threadHref(threadId),
  });
}
