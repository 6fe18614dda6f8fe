import type { HeardRunEvent } from '#lib/bridge/access/bridgeEvents.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { payloadOf } from '#lib/bridge/runEvents/payload.ts';
import { canonicalEventType } from '../sentences/chainWords.ts';
import { noticeOf } from '../sentences/notices.ts';
import { isChainEvent } from './chainEvents.ts';
import { RUN_NOTICE_EVENT_TYPE } from './runNotices.ts';

/** What a run has told since its stored events were read. */
export interface LiveRows {
  runId: string | null;
  rows: readonly RunEvent[];
}

export const NO_LIVE_ROWS: LiveRows = { runId: null, rows: [] };

/** The same rows when the event is of another run, has been heard before, or is no row of the chain. */
export function withLiveEvent(held: LiveRows, runId: string, event: HeardRunEvent): LiveRows {
  if (event.runId !== runId) return held;
  const eventId = event.eventId ?? crypto.randomUUID();
  const own = held.runId === runId ? held.rows : [];
  if (own.some((row) => row.eventId === eventId)) return held;
  const row = liveChainRow(event, eventId);
  return row && isChainEvent(row) ? { runId, rows: [...own, row] } : held;
}

/** A live event as the history will hold it; null for one that the history has not. */
export function liveChainRow(event: HeardRunEvent, eventId: string): RunEvent | null {
  const told = toldBy(event);
  if (!told || told.eventType === '' || told.eventType.startsWith('channel.')) return null;
  return {
    eventId,
    level: 'L2',
    category: event.category ?? 'trace',
    text: null,
    createdAt: new Date().toISOString(),
    ...told,
  };
}

function toldBy(event: HeardRunEvent): Pick<RunEvent, 'eventType' | 'payload'> | null {
  const payload = payloadOf(event);
  if (event.eventType !== RUN_NOTICE_EVENT_TYPE || payload['notice'] === undefined) {
    return { eventType: canonicalEventType(event.eventType), payload };
  }
  const notice = noticeOf(payload);
  if (notice?.kind === 'run_event') {
    return { eventType: notice.eventType, payload: notice.payload };
  }
  return notice && { eventType: RUN_NOTICE_EVENT_TYPE, payload: { notice } };
}
