import { Hono } from 'hono';
import { mimeOfPath } from '#lib/core/files/mediaTypes.ts';
import { sendStream } from '../../../common/sendContent.ts';
import type { Service } from '../../../common/service.ts';
import { findAccount, personName } from '../accounts.ts';
import { openFile } from '../contents.ts';
import { fault, NOT_FOUND } from '../fault.ts';
import { findItem } from '../items.ts';
import type { Limits } from '../limits.ts';
import { readToken } from '../tokens.ts';
import { refuse, type GraphEnv } from './answers.ts';
import { serveBatches } from './batch.ts';
import { serveItems } from './items.ts';
import { serveMails, serveUploads } from './mails.ts';
import { serveSites } from './sites.ts';
import { serveTokens } from './tokenRoute.ts';

/** Answers what is asked of Microsoft's servers, without a network. The host of an address is ignored. */
export function playedFetch(service: Service, limits: Limits): typeof fetch {
  const graph = new Hono<GraphEnv>();
  graph.use(async (c, next) => {
    const [, token = ''] = /^Bearer (.+)$/i.exec(c.req.header('Authorization') ?? '') ?? [];
    const given = readToken(service, 'access', token);
    const account = findAccount(service, given?.email ?? '');
    if (!account) return refuse(c, fault(401, 'InvalidAuthenticationToken'));
    // The parts of a batch are counted, not the batch.
    if (!c.env.isPart && !c.req.path.endsWith('/$batch')) {
      const { count, retryAfter } = limits.admit(account.email, 1);
      if (count === 0) return refuse(c, fault(429, 'activityLimitReached', { retryAfter }));
    }
    c.set('account', account);
    c.set('scope', given?.about ?? '');
    return next();
  });
  graph.get('/me', (c) => {
    const { email } = c.get('account');
    return c.json({ id: email, userPrincipalName: email, displayName: personName(email) });
  });
  // Files are let in by themselves, as mails are.
  for (const path of ['/me/drive/*', '/drives/*', '/sites/*']) {
    graph.use(path, async (c, next) =>
      /files\.read/i.test(c.get('scope')) ? next() : refuse(c, fault(403, 'accessDenied')),
    );
  }
  serveItems(graph, service);
  serveSites(graph, service);
  serveMails(graph, service);
  serveBatches(graph, limits);

  const app = new Hono<GraphEnv>();
  serveTokens(app, service);
  serveUploads(app, service);
  app.get('/download/:token', (c) => {
    const { about = '' } = readToken(service, 'download', c.req.param('token')) ?? {};
    const [driveId = '', itemId = ''] = about.split('/');
    const item = findItem(service, driveId, itemId);
    if (!item) return refuse(c, NOT_FOUND);
    c.header('Content-Type', mimeOfPath(item.name) ?? 'application/octet-stream');
    c.header('Content-Length', String(item.size));
    return sendStream(c, () => openFile(service, item));
  });
  app.route('/v1.0', graph);

  return async (input, init) => {
    init?.signal?.throwIfAborted();
    return app.fetch(new Request(input, init), {});
  };
}
