import type { Hono } from 'hono';
import * as v from 'valibot';
import { threadFileRoutes } from '#lib/bridge/channels/threadFiles.ts';
import { iso } from '../../common/clock.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { mimeTypeOf } from '../../common/mimeTypes.ts';
import { pageQuery } from '../../common/paging.ts';
import { notFound, problem } from '../../common/refusal.ts';
import { sendContent } from '../../common/sendContent.ts';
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

/** The files themselves. */
export function serveFiles(app: Hono<Env>, service: Service): void {
  app.get('/v1/thread/:threadId/files/asset/:path{.+}', (c, next) => {
    if (c.req.query('meta') !== undefined) return next();
    const { threadId, path } = c.req.param();
    const file = findFile(service, { accountId: c.get('account').id, threadId }, path);
    return file ? sendContent(c, service, file) : problem(c, notFound('file'));
  });
}
