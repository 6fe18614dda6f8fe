import type { Hono } from 'hono';
import * as v from 'valibot';
import { sha256Schema } from '#lib/bridge/channels/messageAttachment.ts';
import {
  recordFileRoute,
  threadFileRoutes,
  type FileWrite as WireFileWrite,
} from '#lib/bridge/channels/threadFiles.ts';
import type { FileAccessReason } from '#lib/bridge/failures/failure.ts';
import { isIgnoredWorkspacePath } from '#lib/bridge/wire/workspaceFiles.ts';
import { decodeText } from '#lib/core/files/decodeText.ts';
import { sentTypeOf } from '#lib/core/files/mediaTypes.ts';
import { MEGABYTE } from '../../common/body.ts';
import { iso } from '../../common/clock.ts';
import { hasContent } from '../../common/contents.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { refuseStale } from '../../common/etag.ts';
import { pageQuery } from '../../common/paging.ts';
import { notFound, problem, refuse } from '../../common/refusal.ts';
import { searchText } from '../../common/searchText.ts';
import { sendContent } from '../../common/sendContent.ts';
import type { Env, Service } from '../../common/service.ts';
import { textBeginning } from '../../common/textBeginning.ts';
import { uploadedSize } from '../../uploads/uploads.ts';
import {
  countFiles,
  findFile,
  isFilePath,
  listFiles,
  type StoredFile,
  type Workspace,
} from '../threadFiles.ts';
import { threads } from '../threads.ts';
import { addUnsentFile, findSentFile, findUnsentFile, writeForPerson } from '../unsentFiles.ts';
import { findWrite, listWrites, type FileWrite } from './fileWrites.ts';

/** What pages ask about the files of a conversation. */
const routes = { ...threadFileRoutes, record: recordFileRoute };
export const fileChannels = answerChannels(routes, {
  'thread:files': endpoint({
    query: v.object({ ...pageQuery(100, 500), q: v.optional(v.string(), '') }),
    handle({ service, account, params: { threadId }, query }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      const workspace = { accountId: account.id, threadId };
      const { found, total } = searchFiles(service, workspace, query);
      const page = found.slice(0, query.limit);
      const files = page.map(({ path, size, writtenAt }) => ({
        relPath: path,
        sizeBytes: size,
        createdAt: iso(writtenAt),
        mimeType: sentTypeOf(path),
      }));
      const next = found.length > page.length ? page.at(-1)?.path : undefined;
      return reply({ files, total }, { next });
    },
  }),
  'file:writeContent': endpoint({
    limit: 20 * MEGABYTE,
    body: v.object({ content: v.string(), label: v.pipe(v.string(), v.maxLength(255)) }),
    handle({
      service,
      account,
      params: { threadId, path },
      body: { content, label },
      ...conditions
    }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      if (!isFilePath(path)) return refuse(400, 'No file may be called so.');
      const workspace = { accountId: account.id, threadId };
      const stale = refuseStale(conditions, fileAt(service, workspace, path)?.sha256);
      if (stale) return stale;
      const { size, writtenAt, sha256 } = writeForPerson(service, workspace, path, content, label);
      return reply({ ok: true, bytes: size, mtimeMs: writtenAt, etag: sha256 });
    },
  }),
  'file:writes': endpoint({
    handle({ service, account, params: { threadId, path } }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      const writes = listWrites(service, { accountId: account.id, threadId, path }, MOST_WRITES);
      return reply({ entries: writes.map(wireWrite) });
    },
  }),
  'file:readLineageEntry': endpoint({
    async handle({ service, account, params: { opId } }) {
      const write = findWrite(service, account.id, opId);
      if (!write || !hasContent(service, write.sha256)) return notFound('write');
      const bytes = await textBeginning(service, write.sha256);
      const truncated = bytes.length < write.size;
      const text = decodeText(bytes, { cut: truncated });
      if (!text) return refuse(409, 'The file was no text then.');
      return reply({ ok: true, content: text.text, truncated });
    },
  }),
  record: endpoint({
    body: v.object({
      relPath: v.pipe(
        v.string(),
        v.check((path) => isFilePath(path), 'No file may be called so.'),
      ),
      sha256: sha256Schema,
    }),
    handle({ service, account, params: { threadId }, body: { relPath: path, sha256 } }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      const size = uploadedSize(service, account.id, sha256);
      if (size === undefined) return notFound('upload');
      addUnsentFile(service, { accountId: account.id, threadId }, { path, sha256, size });
      return reply({}, { status: 201 });
    },
  }),
  'file:exists': endpoint({
    onlyWith: 'meta',
    handle({ service, account, params: { threadId, path } }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      const workspace = { accountId: account.id, threadId };
      const file = fileAt(service, workspace, path);
      return reply({
        ok: true,
        exists: file !== undefined,
        bytes: file?.size ?? 0,
        mtimeMs: file?.writtenAt ?? 0,
        ...(!file && { reason: whyAbsent(service, workspace, path) }),
      });
    },
  }),
});

/** The files whose path has certain words in it; one more than the page takes when others follow. */
function searchFiles(
  service: Service,
  workspace: Workspace,
  { after, limit, q }: { after?: string | undefined; limit: number; q: string },
): { found: StoredFile[]; total: number } {
  const words = searchText(q);
  if (words === '') {
    const found = listFiles(service, workspace, { after, limit: limit + 1 });
    return { found, total: countFiles(service, workspace) };
  }
  const matching = (from?: string) =>
    listFiles(service, workspace, { after: from }).filter(({ path }) =>
      searchText(path).includes(words),
    );
  const found = matching(after);
  return { found, total: after === undefined ? found.length : matching().length };
}

/** The person also sees what they have not sent yet. */
function fileAt(service: Service, workspace: Workspace, path: string): StoredFile | undefined {
  return (
    findFile(service, workspace, path) ??
    findUnsentFile(service, workspace, path) ??
    findSentFile(service, workspace, path)
  );
}

/** So far back people look. */
const MOST_WRITES = 200;

function wireWrite({ id, size, byPerson, label, writtenAt }: FileWrite): WireFileWrite {
  return {
    opId: id,
    createdAt: iso(writtenAt),
    role: byPerson ? 'user_edit' : null,
    ...(label !== null && { label }),
    contentLength: size,
  };
}

/** Agents name files before they hand them over: while one works, the file may still come. */
function whyAbsent(service: Service, workspace: Workspace, path: string): FileAccessReason {
  if (isIgnoredWorkspacePath(path)) return 'not-kept-by-the-thread';
  const thread = threads.find(service, workspace.accountId, workspace.threadId);
  return thread && thread.data.status !== 'idle' ? 'not-pushed-yet' : 'not-addressable-here';
}

/** The files themselves. */
export function serveFiles(app: Hono<Env>, service: Service): void {
  app.get('/v1/thread/:threadId/files/asset/:path{.+}', (c, next) => {
    if (c.req.query('meta') !== undefined) return next();
    const { threadId, path } = c.req.param();
    const workspace = { accountId: c.get('account').id, threadId };
    const file = fileAt(service, workspace, path);
    if (file) return sendContent(c, service, file);
    const reason = whyAbsent(service, workspace, path);
    return problem(c, refuse(404, 'The conversation has no such file.', { reason }));
  });
}
