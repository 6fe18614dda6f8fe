import { withBareQuery } from './address.ts';

/** The agents that work for the person right now. */
export const agentsHref = () => '/agents';
/** What they tell, event by event. */
export const agentMonitorHref = () => '/agents/monitor';

/** Names the run that a page shows beside the conversation. */
export const RUN_QUERY_KEY = 'run';

/** How many events of the run the page has asked for already. */
export const RUN_EVENTS_QUERY_KEY = 'run-events';
const PAGE = 200;
const MOST_EVENTS = 10_000;

/** The current address with another run beside it, or with none. */
export function runAddress(
  { pathname, search }: { pathname: string; search: string },
  runId: string | null,
): string {
  const query = new URLSearchParams(search);
  query.delete(RUN_EVENTS_QUERY_KEY);
  if (runId === null) query.delete(RUN_QUERY_KEY);
  else query.set(RUN_QUERY_KEY, runId);
  return withBareQuery(pathname, query);
}

/** The address that asks for more events of the run; null when all are shown, or the most there may be. */
export function moreRunEventsAddress(url: URL, shown: number, total: number): string | null {
  const wanted = wantedRunEvents(url.searchParams);
  if (shown >= total || wanted >= MOST_EVENTS) return null;
  const query = new URLSearchParams(url.searchParams);
  query.set(RUN_EVENTS_QUERY_KEY, String(wanted));
  return withBareQuery(url.pathname, query);
}

/** How many events of the run the page shows at most. */
export function wantedRunEvents(query: URLSearchParams): number {
  const asked = Math.floor(Number(query.get(RUN_EVENTS_QUERY_KEY) ?? 0));
  return Math.min((asked > 0 ? asked : 0) + PAGE, MOST_EVENTS);
}
