import type { Hono } from 'hono';
import { notFound, problem } from '../common/refusal.ts';
import { sendContent } from '../common/sendContent.ts';
import type { Env, Service } from '../common/service.ts';
import { uploadedSize } from '../uploads/uploads.ts';

/** The files of mails, for whoever has written or read one that carries them. */
export function serveFiles(app: Hono<Env>, service: Service): void {
  app.get('/v1/mail/attachments/:sha256/:name', (c) => {
    const { sha256, name } = c.req.param();
    const isTheirs = uploadedSize(service, c.get('account').id, sha256) !== undefined;
    return isTheirs
      ? sendContent(c, service, { path: name, name, sha256 })
      : problem(c, notFound('file'));
  });
}
