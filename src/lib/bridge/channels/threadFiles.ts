import { quoteEtag } from '../api/etag.ts';
import { toBridgeError } from '../failures/bridgeError.ts';
import type { FileAccessReason } from '../failures/failure.ts';
import { fillAddress } from './address.ts';
import { nextCursorOf, pageQuery, type PageQuery } from './paging.ts';
import { libraryAssetUrl, splitArtifactLocator } from '../wire/artifactAddresses.ts';
import { sandboxRelative } from '../wire/workspacePaths.ts';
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
  /** How many there are, on whatever page. */
  total: number;
}

/** As pages get them; `next` leads to more. */
export type ThreadFilePage = WireThreadFiles & { next: string | null };

export interface FileState {
  ok: true;
  exists: boolean;
  bytes: number;
  /** When it was last written, in epoch milliseconds. */
  mtimeMs: number;
  /** Why there is none, where the service says so. */
  reason?: FileAccessReason;
}

/** A text that a person has written into a file. */
interface WrittenFile {
  threadId: string;
  path: string;
  content: string;
  /** With what it was written, such as "viewer_edit". */
  label: string;
  /** The ETag of the text that was changed: what others have written since stays, and the write is refused. */
  ifMatch?: string;
  /** Refused when there is such a file already. */
  isNew?: boolean;
}

export interface WriteResult {
  ok: true;
  bytes: number;
  mtimeMs: number;
  etag: string;
}

/** What a write has made of a file. */
export interface FileWrite {
  opId: string;
  /** An ISO date-time. */
  createdAt: string;
  /** Null for an agent's. */
  role: 'user_edit' | null;
  /** With what it was written. */
  label?: string;
  /** In bytes. */
  contentLength: number;
}

/** A text as it was after a write. */
export interface WrittenText {
  ok: true;
  content: string;
  /** It is only the beginning of a long one. */
  truncated: boolean;
}

/** A file whose bytes the service has, and its place in a thread. */
export interface RecordedFile {
  threadId: string;
  relPath: string;
  sha256: string;
  sizeBytes: number;
  mimeType: string;
}

/** A part of `attachment:upload`; no page calls it by itself. */
export const recordFileRoute = route<RecordedFile, object>()({
  method: 'POST',
  address: '/v1/thread/:threadId/files',
});

/** The files of a thread whose path has certain words in it; all of them without any. */
interface FileSearch extends PageQuery {
  threadId: string;
  q?: string;
}

export const threadFileRoutes = {
  'thread:files': route<FileSearch, WireThreadFiles>()({
    method: 'GET',
    address: '/v1/thread/:threadId/files',
    query: ({ q, ...page }) => ({ ...pageQuery(page), ...(q && { q }) }),
    map({ err, res, headers }): ThreadFilePage {
      if (err) throw toBridgeError(err);
      return { ...res, next: nextCursorOf(headers?.link) };
    },
  }),
  'file:exists': route<{ threadId: string; path: string }, FileState>()({
    method: 'GET',
    address: '/v1/thread/:threadId/files/asset/:path{.+}',
    params: inWorkspace,
    query: () => ({ meta: 1 }),
  }),
  'file:writeContent': route<WrittenFile, WriteResult>()({
    method: 'PUT',
    address: '/v1/thread/:threadId/files/asset/:path{.+}',
    // The path may also name a file of an artefact, which lies elsewhere.
    path: (written) =>
      artifactFileOf(written.path) ??
      fillAddress('/v1/thread/:threadId/files/asset/:path{.+}', inWorkspace(written)),
    headers: ({ ifMatch, isNew }) => ({
      ...(ifMatch !== undefined && { 'If-Match': quoteEtag(ifMatch) }),
      ...(isNew && { 'If-None-Match': '*' }),
    }),
    body: ({ path, content, label }) =>
      artifactFileOf(path) ? { contentBase64: base64Of(content) } : { content, label },
  }),
  /** The latest first. */
  'file:writes': route<{ threadId: string; path: string }, { entries: FileWrite[] }>()({
    method: 'GET',
    address: '/v1/thread/:threadId/files/writes/:path{.+}',
    params: inWorkspace,
  }),
  'file:readLineageEntry': route<{ opId: string }, WrittenText>()({
    method: 'GET',
    address: '/v1/file-operations/:opId',
  }),
};

function artifactFileOf(path: string): string | undefined {
  const { artifactId, relPath } = splitArtifactLocator(path) ?? {};
  return artifactId && relPath ? libraryAssetUrl(artifactId, relPath) : undefined;
}

/** In pieces: a call takes only so many arguments. */
function base64Of(text: string): string {
  const bytes = new TextEncoder().encode(text);
  let letters = '';
  for (let at = 0; at < bytes.length; at += 32_768) {
    letters += String.fromCharCode(...bytes.subarray(at, at + 32_768));
  }
  return btoa(letters);
}

function inWorkspace({ threadId, path }: { threadId: string; path: string }) {
  return { threadId, path: sandboxRelative(path) };
}
