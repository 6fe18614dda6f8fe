import { decodedSegment, withBareQuery, withQuery } from './address.ts';
import { RUN_EVENTS_QUERY_KEY, RUN_QUERY_KEY } from './runs.ts';

export const threadsHref = () => '/threads';
/** The latest conversations by where their agents work. */
export const threadsByDeviceHref = () => '/threads/devices';
export const threadHref = (threadId: string) => `/thread/${encodeURIComponent(threadId)}`;

/** A conversation with words to go on writing, and perhaps a document that goes along. */
export const threadPromptHref = (threadId: string, prompt: string, attach?: string) =>
  withQuery(threadHref(threadId), { prompt, attach });

/** The most files that a new conversation takes. */
export const START_FILES_MAX = 20;

/** The home page, ready to start a conversation. */
export function startHref(
  project: string | null,
  {
    prompt,
    attach,
    microsoft,
  }: { prompt?: string; attach?: string; microsoft?: readonly string[] } = {},
): string {
  return withQuery('/', { project, prompt, attach, microsoft });
}

// What opens beside a conversation

export const threadArtifactHref = (threadId: string, artifactId: string) =>
  `${threadHref(threadId)}/artifact/${encodeURIComponent(artifactId)}`;

export const threadSiteHref = (threadId: string, siteId: string, publicId: string) =>
  `${threadHref(threadId)}/site/${encodeURIComponent(siteId)}/${encodeURIComponent(publicId)}`;

export const threadLiveHref = (threadId: string, liveId: string) =>
  `${threadHref(threadId)}/live/${encodeURIComponent(liveId)}`;

/** What a helper of the conversation's agent does; "drawer" shows its report instead. */
export const threadAgentHref = (threadId: string, jobId: string, view?: 'thread' | 'drawer') =>
  withQuery(`${threadHref(threadId)}/agent/${encodeURIComponent(jobId)}`, { view });

/** A live preview on a page of its own, which leads back to its thread. */
export const livePreviewHref = (liveId: string, threadId: string) =>
  withQuery(`/live/${encodeURIComponent(liveId)}`, { fil: threadId });

export const LINE_QUERY_KEY = 'line';

const DETAILS = 'details';
/** What the panel of details is asked for. SearchBox and lists call `find` and `more` so. */
export const DETAILS_QUERY_KEYS = {
  workFolded: 'work',
  endedOpen: 'ended',
  find: 'q',
  more: 'start',
  shows: 'show',
};

/** The panels beside a conversation that are named in the query, and what they show. */
const PANEL_QUERY_KEYS = new Set([
  RUN_QUERY_KEY,
  RUN_EVENTS_QUERY_KEY,
  DETAILS,
  LINE_QUERY_KEY,
  ...Object.values(DETAILS_QUERY_KEYS),
]);

/**
 * A conversation with its details beside it, or with nothing there. Of the current address stays what is
 * about the conversation itself.
 */
export function threadDetailsHref(
  threadId: string,
  open: boolean,
  current?: { search: string },
): string {
  const kept = [...new URLSearchParams(current?.search)].filter(
    ([key]) => !PANEL_QUERY_KEYS.has(key),
  );
  const query = new URLSearchParams(open ? [...kept, [DETAILS, '']] : kept);
  return withBareQuery(threadHref(threadId), query);
}

/** One thing stands beside a conversation: a run that the address also names comes first. */
export function asksForDetails(query: Pick<URLSearchParams, 'has'>): boolean {
  return query.has(DETAILS) && !query.has(RUN_QUERY_KEY);
}

/** A file of the thread's workspace, in place of the panel that the current address shows. */
export function threadFileHref(
  current: URL,
  threadId: string,
  filePath: string,
  line?: number | null,
): string {
  const path = filePath.split('/').map(encodeURIComponent).join('/');
  const kept = isThreadPath(current.pathname, threadId)
    ? [...current.searchParams].filter(([key]) => !PANEL_QUERY_KEYS.has(key))
    : [];
  return withQuery(`${threadHref(threadId)}/file/${path}`, {
    ...Object.fromEntries(kept),
    [LINE_QUERY_KEY]: line,
  });
}

/** The line at which a thread's file opens. */
export function lineFromQuery(query: URLSearchParams): number | undefined {
  const line = Number(query.get(LINE_QUERY_KEY) ?? '');
  return Number.isSafeInteger(line) && line > 0 ? line : undefined;
}

// Reading addresses

/** The thread to which a page belongs. */
export function threadIdOf(address: { pathname: string }): string | null {
  const id = /^\/thread\/([^/]+)/.exec(address.pathname)?.[1];
  return id === undefined ? null : decodedSegment(id);
}

export function isThreadPath(path: string, threadId: string): boolean {
  return threadIdOf({ pathname: path }) === threadId;
}

/** A preview that a thread page shows beside the conversation. */
export type ThreadSubRoute =
  | { kind: 'site'; siteId: string; publicId: string }
  | { kind: 'live'; liveId: string }
  /** A streamed 3D session; null on the panel that has none yet. */
  | { kind: 'unreal'; sessionId: string | null };

export function threadSubRouteOf(address: { pathname: string }): ThreadSubRoute | null {
  const [, kind, first, second] =
    /^\/thread\/[^/]+\/(site|live|unreal)\/([^/]+)(?:\/([^/]+))?\/?$/.exec(address.pathname) ?? [];
  if (first === undefined) return null;
  if (kind === 'site') {
    return second === undefined
      ? null
      : { kind, siteId: decodedSegment(first), publicId: decodedSegment(second) };
  }
  if (second !== undefined) return null;
  if (kind === 'live') return { kind, liveId: decodedSegment(first) };
  return { kind: 'unreal', sessionId: first === 'licence' ? null : decodedSegment(first) };
}
