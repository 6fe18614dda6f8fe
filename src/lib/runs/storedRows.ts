import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { eventTimeOf } from '#lib/bridge/runEvents/payload.ts';
import { feedKeyOf, settleRowAtRunEnd } from './askRow.ts';
import type { FeedRow } from './feedRow.ts';
import type { FeedContext, FeedRows } from './feedContext.ts';
import { applyRunEvent } from './feed/applyRunEvent.ts';
import { compareRows } from './feed/feedOrder.ts';
import { messageRows } from './messageRows.ts';

/** What is read of a thread: its messages, the newest first, and its events, the oldest first. */
export interface StoredHistory {
  messages: readonly ThreadMessage[];
  events: readonly RunEvent[];
}

const ENDS: ReadonlySet<string> = new Set(['run.completed', 'run.failed', 'run.canceled']);

/** The feed of a thread as it is stored, by feed key and in feed order. */
export function storedRows(
  { messages, events }: StoredHistory,
  context: FeedContext,
): Map<string, FeedRow> {
  const rows = new Map<string, FeedRow>();
  const feed = feedRowsOver(rows);
  for (const message of messages.toReversed()) {
    for (const row of messageRows(message, context)) feed.upsert(row);
  }
  const ended = new Set<string | null | undefined>();
  for (const event of events) {
    applyRunEvent(feed, event, context);
    if (ENDS.has(event.eventType)) ended.add(event.runId);
  }
  for (const [key, row] of rows) {
    if (row.runId && ended.has(row.runId)) rows.set(key, settleRowAtRunEnd(row));
  }
  return new Map([...rows].toSorted(([, one], [, other]) => compareRows(one, other)));
}

/** Of what was heard, the events that are newer than everything that was read. */
export function newerEvents<Event extends RunEvent>(
  heard: readonly Event[],
  read: readonly RunEvent[],
): Event[] {
  const newest = read.at(-1);
  const until = newest ? (eventTimeOf(newest) ?? 0) : 0;
  const ids = new Set(read.map(({ eventId }) => eventId));
  return heard.filter((event) => {
    const at = eventTimeOf(event) ?? 0;
    return at > until || (at === until && !ids.has(event.eventId));
  });
}

function feedRowsOver(rows: Map<string, FeedRow>): FeedRows {
  return {
    get: (key) => rows.get(key),
    upsert(row) {
      const feedKey = feedKeyOf(row);
      rows.set(feedKey, { ...row, feedKey });
    },
    remove: (key) => void rows.delete(key),
    all: () => rows.values(),
  };
}
