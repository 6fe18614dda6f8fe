/** Names the run that a page shows beside the conversation. */
export const RUN_QUERY_KEY = 'run';

/** How many events of the run the page has asked for already. */
const EVENTS = 'run-events';
const PAGE = 200;
const MOST_EVENTS = 10_000;

/** The current address with another run beside it, or with none. */
export function runAddress(
  { pathname, search }: { pathname: string; search: string },
  runId: string | null,
): string {
  const query = new URLSearchParams(search);
  query.delete(EVENTS);
  if (runId === null) query.delete(RUN_QUERY_KEY);
  else query.set(RUN_QUERY_KEY, runId);
  return withBareQuery(pathname, query);
}

/** The address that asks for more events of the run; null when all are shown, or the most there may be. */
export function moreRunEventsAddress(url: URL, shown: number, total: number): string | null {
  const wanted = wantedRunEvents(url.searchParams);
  if (shown >= total || wanted >= MOST_EVENTS) return null;
  const query = new URLSearchParams(url.searchParams);
  query.set(EVENTS, String(wanted));
  return withBareQuery(url.pathname, query);
}

/** How many events of the run the page shows at most. */
export function wantedRunEvents(query: URLSearchParams): number {
  const asked = Math.floor(Number(query.get(EVENTS) ?? 0));
  return Math.min((asked > 0 ? asked : 0) + PAGE, MOST_EVENTS);
}

/** As people share addresses: "?details" and not "?details=". */
function withBareQuery(path: string, query: URLSearchParams): string {
  const text = query.toString().replace(/=(?=&|$)/g, '');
  return text === '' ? path : `${path}?${text}`;
}
