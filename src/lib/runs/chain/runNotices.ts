import { payloadOf, type Payload } from '../events/payload.ts';
import { noticeOf, noticeSentence } from '../sentences/notices.ts';
import { runEventSentence } from '../sentences/runEventSentence.ts';
import { storageHeldSuffix } from '../sentences/workspaceEvents.ts';
import type { ChainWording } from './chainWording.ts';

/** Tells the person something in passing; some of these events carry a notice that says it. */
export const RUN_NOTICE_EVENT_TYPE = 'notification.info';

/** What a notice says; null for one without words. */
export function runNoticeText(payload: unknown, { t, locale, zone }: ChainWording): string | null {
  const fields: Payload = payloadOf({ payload });
  const notice = noticeOf(fields);
  const said = notice
    ? noticeSentence(notice, t)
    : runEventSentence(RUN_NOTICE_EVENT_TYPE, fields, t);
  return said ? said + storageHeldSuffix(fields, t, locale, zone) : null;
}
