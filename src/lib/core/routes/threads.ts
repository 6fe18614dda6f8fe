import { decodedSegment, withQuery } from './address.ts';

export const threadsHref = () => '/threads';
/** The latest conversations by where their agents work. */
export const threadsByDeviceHref = () => '/threads/devices';
export const threadHref = (threadId: string) => `/thread/${encodeURIComponent(threadId)}`;

/** The home page, ready to start a conversation. */
export function startHref(
  project: string | null,
  { prompt, attach, microsoft }: { prompt?: string; attach?: string; microsoft?: string[] } = {},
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

/** A live preview on a page of its own, which leads back to its thread. */
export const livePreviewHref = (liveId: string, threadId: string) =>
  withQuery(`/live/${encodeURIComponent(liveId)}`, { fil: threadId });

export const LINE_QUERY_KEY = 'line';

/** The panels beside a conversation that are named in the query. */
const PANEL_QUERY_KEYS = new Set(['run', 'details', LINE_QUERY_KEY]);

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
