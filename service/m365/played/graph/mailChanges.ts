import type { Hono, MiddlewareHandler } from 'hono';
import * as v from 'valibot';
import type { Service } from '../../../common/service.ts';
import { fault } from '../fault.ts';
import { changesIn, type PlayedFolder } from '../mail/mails.ts';
import { refuse, type GraphContext, type GraphEnv } from './answers.ts';

/** A place from which on changes are told is good for so long. */
const LIFE_MS = 30 * 24 * 60 * 60_000;
const MOST = 50;

/** Everything that a round was asked for stands in its tokens. */
const tokenSchema = v.pipe(
  v.string(),
  v.transform((token) => Buffer.from(token, 'base64url').toString()),
  v.parseJson(),
  v.object({
    after: v.number(),
    until: v.number(),
    skip: v.number(),
    /** Older mails are left out. */
    oldest: v.number(),
  }),
);
type Round = v.InferOutput<typeof tokenSchema>;

/** What has come into a folder and gone from it since a program asked last. */
export function serveMailChanges(
  app: Hono<GraphEnv>,
  service: Service,
  allowed: MiddlewareHandler<GraphEnv>,
  folderAt: (c: GraphContext) => PlayedFolder | undefined,
): void {
  app.get('/me/mailFolders/:folder/messages/delta', allowed, (c) => {
    const folder = folderAt(c);
    if (!folder) return refuse(c, fault(404, 'ErrorItemNotFound'));
    const round = roundOf(service, c);
    if (!round || (round.after + LIFE_MS < service.clock.now() && round.after > 0)) {
      return refuse(c, fault(410, 'SyncStateNotFound'));
    }
    const { after, until, skip, oldest } = round;
    const changes = changesIn(service, folder.id, after, until).filter(({ at }) => at >= oldest);
    const value = changes
      .slice(skip, skip + MOST)
      .map(({ id, isGone }) => (isGone ? { id, '@removed': { reason: 'deleted' } } : { id }));
    const link = (name: string, next: Round) => {
      const token = Buffer.from(JSON.stringify(next)).toString('base64url');
      const { origin, pathname } = new URL(c.req.url);
      return `${origin}${pathname}?${name}=${token}`;
    };
    return c.json(
      skip + MOST < changes.length
        ? { value, '@odata.nextLink': link('$skiptoken', { ...round, skip: skip + MOST }) }
        : {
            value,
            '@odata.deltaLink': link('$deltatoken', { after: until, until: 0, skip: 0, oldest }),
          },
    );
  });
}

function roundOf({ clock }: Service, c: GraphContext): Round | undefined {
  const token = c.req.query('$skiptoken') ?? c.req.query('$deltatoken');
  if (token === undefined) {
    const [, oldest = ''] = /^receivedDateTime ge (\S+)$/.exec(c.req.query('$filter') ?? '') ?? [];
    return { after: 0, until: clock.next(), skip: 0, oldest: Date.parse(oldest) || 0 };
  }
  const read = v.safeParse(tokenSchema, token);
  if (!read.success) return undefined;
  // A new round goes until now.
  return { ...read.output, until: read.output.until || clock.next() };
}
