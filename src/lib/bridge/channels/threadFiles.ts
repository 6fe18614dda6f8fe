import { toBridgeError } from '../failures/bridgeError.ts';
import { nextCursorOf, pageQuery, type PageQuery } from './paging.ts';
import { route } from './route.ts';

/** A file of a thread's workspace. */
export interface ThreadFile {
  /** Within the workspace. */
  relPath: string;
  sizeBytes: number;
  /** When it was last written; an ISO date-time. */
  createdAt: string;
  mimeType: string;
}

export interface WireThreadFiles {
  files: ThreadFile[];
  /** How many the thread has, on whatever page. */
  total: number;
}

export interface FileState {
  ok: true;
  exists: boolean;
  bytes: number;
  /** When it was last written, in epoch milliseconds. */
  mtimeMs: number;
}

export const threadFileRoutes = {
  'thread:files': route<{ threadId: string } & PageQuery, WireThreadFiles>()({
    method: 'GET',
    address: '/v1/thread/:threadId/files',
    query: pageQuery,
    map({ err, res, headers }) {
      if (err) throw toBridgeError(err);
      return { ...res, next: nextCursorOf(headers?.link) };
    },
  }),
  'file:exists': route<{ threadId: string; path: string }, FileState>()({
    method: 'GET',
    address: '/v1/thread/:threadId/files/asset/:path{.+}',
    query: () => ({ meta: 1 }),
  }),
};
