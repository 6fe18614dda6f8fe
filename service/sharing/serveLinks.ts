import { createHmac, timingSafeEqual } from 'node:crypto';
import type { Context, Hono } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';
import * as v from 'valibot';
import type { SharedLink } from '#lib/sharing/channels.ts';
import {
  filesOfArtifact,
  findArtifact,
  findArtifactFile,
  type Artifact,
} from '../artifacts/artifacts.ts';
import { withoutRecords } from '../artifacts/kinds.ts';
import { mainFileOf } from '../artifacts/writtenByRun.ts';
import type { Account } from '../common/accounts.ts';
import { readBody } from '../common/body.ts';
import { notFound, problem, refuse } from '../common/refusal.ts';
import { sendContent } from '../common/sendContent.ts';
import type { Env, Service } from '../common/service.ts';
import { sessionToken } from '../common/session.ts';
import { give } from './giving.ts';
import { tryPassword, findLink, isOpen, waitOf, type ShareLink } from './links.ts';

const passwordSchema = v.object({ password: v.pipe(v.string(), v.maxLength(200)) });

interface Visit {
  link: ShareLink;
  artifact: Artifact;
  /** Who is signed in, if anybody is. */
  account: Account | undefined;
  /** What still stands between the visitor and the thing. */
  asks: 'signIn' | 'password' | undefined;
}

/** What a link shows to whoever has it, also without an account. */
export function serveLinks(app: Hono<Env>, service: Service): void {
  const base = '/api/share/:code';
  const on =
    (act: (c: Context<Env>, visit: Visit) => Response | Promise<Response>) => (c: Context<Env>) => {
      c.header('Cache-Control', 'private, no-cache');
      const visit = visitOf(c, service, c.req.param('code') ?? '');
      return visit ? act(c, visit) : problem(c, notFound('link'));
    };

  app.get(
    base,
    on((c, visit) => c.json(shownOf(service, visit))),
  );

  app.post(
    `${base}/password`,
    on(async (c, visit) => {
      const read = await readBody(c, passwordSchema);
      if ('refused' in read) return read.refused;
      const { link } = visit;
      if (visit.asks === 'signIn') return problem(c, refuse(401, 'Sign in first.'));
      const outcome = await tryPassword(service, link, read.body.password);
      if (outcome === 'waits') {
        return problem(c, refuse(429, 'Too many wrong passwords.', { reason: 'too_many_tries' }));
      }
      if (outcome === 'wrong') {
        return problem(c, refuse(403, 'This is not the password.', { reason: 'wrong_password' }));
      }
      const path = `/api/share/${link.code}`;
      setCookie(c, PASS, passFor(link), { path, httpOnly: true, sameSite: 'Strict' });
      return c.json(shownOf(service, { ...visit, asks: undefined }));
    }),
  );

  app.post(
    `${base}/join`,
    on((c, { link, artifact, account, asks }) => {
      if (!account) return problem(c, refuse(401, 'Sign in first.'));
      if (asks) return problem(c, refuse(403, 'This needs the password.', { reason: asks }));
      const { permission, ownerId, code: id, expiresAt } = link;
      if (account.id !== ownerId) {
        const target = { targetType: 'artifact', targetId: artifact.id, ownerId } as const;
        give(service, target, { accountId: account.id, permission, link: { id, expiresAt } });
      }
      return c.json({ artifactId: artifact.id });
    }),
  );

  app.get(
    `${base}/asset/:path{.+}`,
    on((c, { link, artifact, asks }) => {
      const isDownload = c.req.query('download') !== undefined;
      if (asks || link.publishedAt === null || (isDownload && !link.downloadAllowed)) {
        return problem(c, refuse(403, 'This link does not allow that.'));
      }
      const stored = findArtifactFile(service, artifact.id, c.req.param('path') ?? '');
      const [file] = stored ? withoutRecords(service, artifact, [stored]) : [];
      return file ? sendContent(c, service, file) : problem(c, notFound('file'));
    }),
  );
}

/** What a published link shows this visitor, who has given its password if it has one. */
export function openedByLink(
  c: Context<Env>,
  service: Service,
  code: string,
): { link: ShareLink; artifact: Artifact } | undefined {
  const visit = visitOf(c, service, code);
  return visit && !visit.asks && visit.link.publishedAt !== null ? visit : undefined;
}

/** The same to whoever has opened it before: undefined once it has ended, or has another password. */
export function shownByLink(service: Service, opened: ShareLink): Artifact | undefined {
  const link = findLink(service, opened.code);
  const isSame = link && isOpen(service, link) && link.password === opened.password;
  const artifact = isSame ? findArtifact(service, link.artifactId) : undefined;
  return artifact?.deletedAt === null ? artifact : undefined;
}

function visitOf(c: Context<Env>, service: Service, code: string): Visit | undefined {
  const link = findLink(service, code);
  if (link?.forPosts) return undefined;
  const artifact =
    link && isOpen(service, link) ? findArtifact(service, link.artifactId) : undefined;
  if (!link || !artifact || artifact.deletedAt !== null) return undefined;
  const token = sessionToken(c);
  const account = token === undefined ? undefined : service.accounts.ofToken(token);
  const needsPassword = link.password !== null && !hasPass(c, link);
  const needsAccount = link.publishedAt === null && !account;
  const asks = needsAccount ? 'signIn' : needsPassword ? 'password' : undefined;
  return { link, artifact, account, asks };
}

function shownOf(service: Service, { link, artifact, account, asks }: Visit): SharedLink {
  if (asks === 'signIn') return { state: asks };
  if (asks === 'password') {
    return { state: asks, waitSeconds: Math.ceil(waitOf(service, link) / 1000) };
  }
  if (link.publishedAt === null) return { state: 'join' };
  const [first] = filesOfArtifact(service, artifact.id);
  const file = findArtifactFile(service, artifact.id, mainFileOf(artifact)) ?? first;
  return {
    state: 'open',
    title: artifact.title,
    file: file ? { path: file.path, sizeBytes: file.size } : null,
    downloadAllowed: link.downloadAllowed,
    mayJoin: account !== undefined,
  };
}

/** The cookie of whoever knew the password. */
const PASS = 'dovrane_share';

/** It ends with the password, and nobody can make it who has not read the data file. */
const passFor = ({ code, password }: ShareLink) =>
  createHmac('sha256', password ?? '')
    .update(code)
    .digest('base64url');

function hasPass(c: Context<Env>, link: ShareLink): boolean {
  const shown = Buffer.from(getCookie(c, PASS) ?? '');
  const right = Buffer.from(passFor(link));
  return shown.length === right.length && timingSafeEqual(shown, right);
}
