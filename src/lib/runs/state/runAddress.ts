import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { isUuidLike } from '#lib/bridge/wire/identifiers.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';

const RUN = 'run';
/** How many events of the run the page has asked for already. */
const EVENTS = 'run-events';
const PAGE = 200;
const MOST_EVENTS = 10_000;

/** The run whose events a page shows beside the conversation. */
export function runIdFromUrl(query: Pick<URLSearchParams, 'get'>): string | null {
  const id = query.get(RUN);
  return id !== null && isUuidLike(id) ? id : null;
}

/** The current address with another run beside it, or with none. */
export function runAddress(
  { pathname, search }: { pathname: string; search: string },
  runId: string | null,
): string {
  const query = new URLSearchParams(search);
  query.delete(EVENTS);
  if (runId === null) query.delete(RUN);
  else query.set(RUN, runId);
  return withBareQuery(pathname, query);
}

/** The address that asks for more events of the run; null when all are shown, or the most there may be. */
export function moreRunEventsAddress(url: URL, shown: number, total: number): string | null {
  const wanted = wantedEvents(url.searchParams);
  if (shown >= total || wanted >= MOST_EVENTS) return null;
  const query = new URLSearchParams(url.searchParams);
  query.set(EVENTS, String(wanted));
  return withBareQuery(url.pathname, query);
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
  return settleLoad(readPages(bridge, runId, wantedEvents(query)));
}

async function readPages(
  bridge: Pick<Bridge, 'invoke'>,
  runId: string,
  wanted: number,
): Promise<RunChain> {
  const events: RunEvent[] = [];
  let after: string | null = null;
  for (;;) {
    const limit = Math.min(PAGE, wanted - events.length);
    const page: RunChain & { next: string | null } = await bridge.invoke('thread:run-events', {
      runId,
      limit,
      after,
    });
    events.push(...page.events);
    after = page.next;
    if (after === null || events.length >= wanted) return { events, total: page.total };
  }
}

function wantedEvents(query: URLSearchParams): number {
  const asked = Math.floor(Number(query.get(EVENTS) ?? 0));
  return Math.min((asked > 0 ? asked : 0) + PAGE, MOST_EVENTS);
}

/** As people share addresses: "?details" and not "?details=". */
function withBareQuery(path: string, query: URLSearchParams): string {
  const text = query.toString().replace(/=(?=&|$)/g, '');
  return text === '' ? path : `${path}?${text}`;
}
