import type { Context, Hono } from 'hono';
import * as v from 'valibot';
import { threadFileRoutes } from '#lib/bridge/channels/threadFiles.ts';
import { iso } from '../../common/clock.ts';
import { readContent } from '../../common/contents.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { matchesEtag } from '../../common/etag.ts';
import { mimeTypeOf } from '../../common/mimeTypes.ts';
import { pageQuery } from '../../common/paging.ts';
import { notFound, problem, refuse } from '../../common/refusal.ts';
import type { Env, Service } from '../../common/service.ts';
import { countFiles, findFile, listFiles } from '../threadFiles.ts';
import { threads } from '../threads.ts';

/** What pages ask about the files of a conversation. */
export const fileChannels = answerChannels(threadFileRoutes, {
  'thread:files': endpoint({
    query: v.object(pageQuery(100, 500)),
    handle({ service, account, params: { threadId }, query }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      const { after, limit } = query;
      const workspace = { accountId: account.id, threadId };
      const found = listFiles(service, workspace, { after, limit: limit + 1 });
      const page = found.slice(0, limit);
      const files = page.map(({ path, size, writtenAt }) => ({
        relPath: path,
        sizeBytes: size,
        createdAt: iso(writtenAt),
        mimeType: mimeTypeOf(path),
      }));
      const next = found.length > limit ? page.at(-1)?.path : undefined;
      return reply({ files, total: countFiles(service, workspace) }, { next });
    },
  }),
  'file:exists': endpoint({
    onlyWith: 'meta',
    handle({ service, account, params: { threadId, path } }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      const file = findFile(service, { accountId: account.id, threadId }, path);
      return reply({
        ok: true,
        exists: file !== undefined,
        bytes: file?.size ?? 0,
        mtimeMs: file?.writtenAt ?? 0,
      });
    },
  }),
});

/** The files themselves; `?encode=dataurl` answers JSON, `?download=1` has the browser save it. */
export function serveFiles(app: Hono<Env>, service: Service): void {
  app.get('/v1/thread/:threadId/files/asset/:path{.+}', (c, next) => {
    if (c.req.query('meta') !== undefined) return next();
    const { threadId, path } = c.req.param();
    const file = findFile(service, { accountId: c.get('account').id, threadId }, path);
    if (!file) return problem(c, notFound('file'));
    c.header('ETag', `"${file.sha256}"`);
    const known = c.req.header('If-None-Match');
    if (known !== undefined && matchesEtag(known, file.sha256)) return c.body(null, 304);
    const bytes = readContent(service, file.sha256);
    if (!bytes) {
      const reason = 'storage-unreachable';
      return problem(c, refuse(502, 'The file’s content cannot be read.', { reason }));
    }
    const type = mimeTypeOf(path);
    if (c.req.query('encode') === 'dataurl') {
      return c.json({ ok: true, dataUrl: `data:${type};base64,${bytes.toString('base64')}` });
    }
    return sendFile(c, path, type, bytes);
  });
}

function sendFile(c: Context, path: string, type: string, bytes: Buffer): Response {
  c.header('Content-Type', type.startsWith('text/') ? `${type}; charset=utf-8` : type);
  if (/html|xml/.test(type)) c.header('Content-Security-Policy', STRANGER);
  if (c.req.query('download') !== undefined) {
    const name = encodeURIComponent(path.split('/').at(-1) ?? '').replace(/['()*]/g, hexOf);
    c.header('Content-Disposition', `attachment; filename*=UTF-8''${name}`);
  }
  return c.body(new Uint8Array(bytes));
}

/** A page that an agent wrote may run, but not as the person: it gets an origin of its own. */
const STRANGER = [
  'sandbox allow-scripts allow-forms allow-modals allow-popups',
  "default-src 'none'",
  "script-src 'unsafe-inline'",
  "style-src 'unsafe-inline'",
  'img-src data: blob:',
  'media-src data: blob:',
  'font-src data:',
  "frame-ancestors 'self'",
].join('; ');

function hexOf(character: string): string {
  return `%${character.charCodeAt(0).toString(16).toUpperCase()}`;
}
