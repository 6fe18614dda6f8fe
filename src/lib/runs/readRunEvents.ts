import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { isUuidLike } from '#lib/bridge/wire/identifiers.ts';
import { RUN_QUERY_KEY, wantedRunEvents } from '#lib/core/routes/runs.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';

const PAGE = 200;

/** The run whose events a page shows beside the conversation. */
export function runIdFromUrl(query: Pick<URLSearchParams, 'get'>): string | null {
  const id = query.get(RUN_QUERY_KEY);
  return id !== null && isUuidLike(id) ? id : null;
}

export interface RunChain {
  events: RunEvent[];
  /** How many the run has. */
  total: number;
}

/** The events of the run that the address names; null when it names none, or none can be read here. */
export async function readRunEvents(
  bridge: Pick<Bridge, 'invoke'> | undefined,
  query: URLSearchParams,
): Promise<SettledLoad<RunChain> | null> {
  const runId = runIdFromUrl(query);
  if (runId === null || !bridge || !isChannelAvailable('thread:run-events')) return null;
  return settleLoad(readPages(bridge, runId, wantedRunEvents(query)));
}

/** The events of any run, from after one of them on, as many as the address asks for. */
export function readEventsOf(
  bridge: Pick<Bridge, 'invoke'>,
  runId: string,
  { after, query }: { after: number; query: URLSearchParams },
): Promise<SettledLoad<RunChain>> {
  return settleLoad(readPages(bridge, runId, wantedRunEvents(query), after));
}

async function readPages(
  bridge: Pick<Bridge, 'invoke'>,
  runId: string,
  wanted: number,
  from = 0,
): Promise<RunChain> {
  const events: RunEvent[] = [];
  let after: string | null = from > 0 ? String(from) : null;
  for (;;) {
    const limit = Math.min(PAGE, wanted - events.length);
    const page: RunChain & { next: string | null } = await bridge.invoke('thread:run-events', {
      runId,
      limit,
      after,
    });
    events.push(...page.events);
    after = page.next;
    // Of those before the first one, nobody asks for more.
    if (after === null && from > 0) return { events, total: events.length };
    if (after === null || events.length >= wanted) return { events, total: page.total };
  }
}
