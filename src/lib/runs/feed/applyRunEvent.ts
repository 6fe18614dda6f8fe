import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { KINDS } from '../kinds/all.ts';
import { tellEvent } from '../kinds/flow/flowEvents.ts';
import type { ReadEvent } from '../kinds/kind.ts';
import type { FeedContext, FeedRows } from '../feedContext.ts';

/** Tells an event to the kinds of rows that it is for; any other one may have a line of its own. */
export function applyRunEvent(feed: FeedRows, event: RunEvent, context: FeedContext): void {
  for (const read of READERS.get(event.eventType) ?? [tellEvent]) read(feed, event, context);
}

/** The kinds by what they hear, each record of readers once. */
const READERS = new Map<string, ReadEvent[]>();
for (const events of new Set(Object.values(KINDS).map((kind) => kind.events))) {
  for (const [type, read] of Object.entries(events)) {
    READERS.set(type, [...(READERS.get(type) ?? []), read]);
  }
}
