import { fillAddress } from '#lib/bridge/channels/address.ts';

export interface PathWithQuery {
  path: string;
  query: Record<string, string | number | boolean>;
}

/** How many rows a page has when it is read to be shown. */
export const MESSAGES_PAGE = 30;
export const EVENTS_PAGE = 200;

/** The target of a request. */
export function pathWithQuery({ path, query }: PathWithQuery): string {
  const members = new URLSearchParams(
    Object.entries(query).map(([name, value]) => [name, String(value)]),
  );
  return members.size > 0 ? `${path}?${members}` : path;
}

export function threadPath(threadId: string): PathWithQuery {
  return { path: fillAddress('/v1/thread/:threadId', { threadId }), query: {} };
}

export function threadMessagesPath(
  threadId: string,
  limit: number,
  after?: string | null,
): PathWithQuery {
  return {
    path: `${threadPath(threadId).path}/messages`,
    query: { limit, includeVariants: 'true', ...(after && { after }) },
  };
}

export function threadEventsPath(
  threadId: string,
  limit: number,
  after?: string | null,
): PathWithQuery {
  return { path: `${threadPath(threadId).path}/events`, query: { limit, ...(after && { after }) } };
}
