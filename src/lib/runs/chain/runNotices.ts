import { payloadOf } from '#lib/bridge/runEvents/payload.ts';
import { notificationText } from '../sentences/notices.ts';
import type { ChainWording } from './chainWording.ts';

/** Tells the person something in passing; some of these events carry a notice that says it. */
export const RUN_NOTICE_EVENT_TYPE = 'notification.info';

/** What a notice says; null for one without words. */
export function runNoticeText(payload: unknown, { t, locale, zone }: ChainWording): string | null {
  return notificationText(payloadOf({ payload }), t, locale, () => zone);
}
