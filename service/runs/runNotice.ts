import { threadHref } from '#lib/core/routes/threads.ts';
import type { HandedIn } from '../area/area.ts';
import type { Service } from '../common/service.ts';
import { notify } from '../notifications/notices.ts';
import type { Run } from './runs.ts';

export const runNotices: HandedIn['notices'] = {
  'agent.finished': {
    fr: 'L’agent a terminé.',
    en: 'The agent has finished.',
    de: 'Der Agent ist fertig.',
    it: 'L’agente ha finito.',
    es: 'El agente ha terminado.',
    pt: 'O agente terminou.',
  },
  'agent.failed': {
    fr: 'L’agent n’a pas pu aller au bout.',
    en: 'The agent couldn’t finish.',
    de: 'Der Agent konnte nicht zu Ende arbeiten.',
    it: 'L’agente non è riuscito a finire.',
    es: 'El agente no ha podido terminar.',
    pt: 'O agente não conseguiu terminar.',
  },
};

/** Tells the person that a run has ended; whoever stopped it knows that already. */
export function noticeEnd(service: Service, run: Run): void {
  const { accountId, threadId, status, name: title } = run;
  if (status !== 'completed' && status !== 'failed') return;
  const topic = status === 'completed' ? 'agent.finished' : 'agent.failed';
  notify(service, accountId, { topic, title, url: threadHref(threadId) });
}
