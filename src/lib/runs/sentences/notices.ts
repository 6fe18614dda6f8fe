/*
 * Turns the payload of a notification into the words a person reads. The payload's notice is
 * checked against a schema first; a valid one is worded by its kind, and without one the payload
 * goes through the ordinary sentence of `notification.info`. Whatever was said then gets the
 * suffix about held storage.
 */
import { RUN_EVENT_TYPES } from '#lib/bridge/runs/runEventTypes.ts';
import * as v from 'valibot';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { Payload } from '#lib/bridge/runEvents/payload.ts';
import { runEventSentence } from './runEventSentence.ts';
import { toolLabel } from './toolWords.ts';
import { storageHeldSuffix } from './workspaceEvents.ts';

const noticeSchema = v.variant('kind', [
  v.object({
    kind: v.literal('run_event'),
    eventType: v.picklist(RUN_EVENT_TYPES),
    payload: v.record(v.string(), v.unknown()),
  }),
  v.object({ kind: v.literal('side_answer'), question: v.string(), answer: v.string() }),
  v.object({
    kind: v.literal('tool_denied_repeatedly'),
    toolName: v.string(),
    count: v.number(),
  }),
]);

/** What a notice event carries. */
export type RunNotice = v.InferOutput<typeof noticeSchema>;

/** What a notification says, with or without a notice; null for one without words. */
export function notificationText(
  payload: Payload,
  t: Translate,
  locale: string,
  zoneOf: () => string,
): string | null {
  // A missing or malformed notice is no error: it is null here, and the payload's own words are
  // used.
  const notice = noticeOf(payload);
  const said = notice
    ? noticeSentence(notice, t)
    : runEventSentence('notification.info', payload, t);
  // Both null and '' end as null, so the storage suffix never stands alone and the time zone is
  // not asked for.
  return said ? said + storageHeldSuffix(payload, t, locale, zoneOf()) : null;
}

/** The notice in an event's payload; null for one that this client does not know. */
export function noticeOf(payload: Readonly<Record<string, unknown>>): RunNotice | null {
  const { success, output } = v.safeParse(noticeSchema, payload['notice']);
  return success ? output : null;
}

export function noticeSentence(notice: RunNotice, t: Translate): string {
  switch (notice.kind) {
    case 'run_event':
      // An event without a sentence gives '', which `notificationText` turns into null.
      return runEventSentence(notice.eventType, notice.payload, t) ?? '';
    case 'side_answer':
      return t('runChain.notice.sideAnswer', {
        question: notice.question,
        answer: notice.answer,
      });
    case 'tool_denied_repeatedly':
      return t('runChain.notice.toolDenied', {
        tool: toolLabel(notice.toolName, t),
        n: notice.count,
      });
  }
}
