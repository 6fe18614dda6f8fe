import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { sharedLinkHref } from '#lib/core/routes/library.ts';
import { SHARE_PERMISSIONS, shareRoutes } from '#lib/sharing/channels.ts';
import type { Words } from '../area/scenario.ts';
import { iso } from '../common/clock.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import {
  findLink,
  isOpen,
  linkForPosts,
  linksTo,
  makeLink,
  publishLink,
  revokeLink,
  type ShareLink,
} from './links.ts';
import { ownTarget, targetMembers } from './targets.ts';

const ENDED: Words = {
  en: 'This link has ended.',
  fr: 'Ce lien n’est plus valable.',
  de: 'Dieser Link gilt nicht mehr.',
  it: 'Questo link non è più valido.',
  es: 'Este enlace ya no es válido.',
  pt: 'Esta ligação já não é válida.',
};

/** The links of an artefact; folders have none. */
export const shareChannels = answerChannels(shareRoutes, {
  'share:list': endpoint({
    query: v.object({ ...targetMembers, includeRevoked: v.optional(v.string()) }),
    handle({ service, account, query: { includeRevoked, ...named } }) {
      const own = ownTarget(service, account.id, named);
      if (!own.ok) return own;
      const links = linksTo(service, own.id).filter(
        ({ revokedAt }) => includeRevoked === 'true' || revokedAt === null,
      );
      return reply(links.map((link) => wireLink(service, link)));
    },
  }),
  'share:create': endpoint({
    body: v.object({
      ...targetMembers,
      targetType: v.literal('artifact'),
      permission: v.picklist(SHARE_PERMISSIONS),
      password: v.nullable(v.pipe(v.string(), v.minLength(1), v.maxLength(200))),
      expiresAt: v.nullable(
        v.pipe(
          v.string(),
          v.isoTimestamp(),
          v.transform((at) => Date.parse(at)),
        ),
      ),
      downloadAllowed: v.boolean(),
      forPosts: v.optional(v.boolean(), false),
    }),
    async handle({ service, account, body: { targetType, targetId, ...wanted } }) {
      const own = ownTarget(service, account.id, { targetType, targetId });
      if (!own.ok) return own;
      if (wanted.expiresAt !== null && wanted.expiresAt <= service.clock.now()) {
        return refuse(400, 'A link cannot have ended before it is made.');
      }
      const known = wanted.forPosts ? linkForPosts(service, own.id) : undefined;
      if (known) return reply(wireLink(service, known));
      const code = await makeLink(service, { ...wanted, artifactId: own.id, ownerId: account.id });
      const link = findLink(service, code);
      return link ? reply(wireLink(service, link), { status: 201 }) : notFound('link');
    },
  }),
  'share:publish': endpoint({
    handle({ service, account, origin, params: { shareId } }) {
      const link = ownLink(service, account.id, shareId);
      if ('ok' in link) return link;
      const isPublished = isOpen(service, link);
      if (isPublished) publishLink(service, link);
      return reply(
        isPublished
          ? { ok: true, url: origin + sharedLinkHref(link.code) }
          : { ok: false, error: ENDED[resolveLocale(account.locale)] },
      );
    },
  }),
  'share:revoke': endpoint({
    handle({ service, account, params: { shareId } }) {
      const link = ownLink(service, account.id, shareId);
      if ('ok' in link) return link;
      if (link.revokedAt === null) revokeLink(service, link);
      return reply({});
    },
  }),
});

function ownLink(service: Service, accountId: string, code: string): ShareLink | Refusal {
  const link = findLink(service, code);
  return link?.ownerId === accountId ? link : notFound('link');
}

function wireLink(service: Service, link: ShareLink) {
  const { code, artifactId, ownerId, permission, password, downloadAllowed, revokedAt } = link;
  const open = link.publishedAt === null ? 'private' : 'published';
  return {
    shareId: code,
    shareCode: code,
    targetType: 'artifact',
    targetId: artifactId,
    permission,
    status: revokedAt !== null ? 'revoked' : isOpen(service, link) ? open : 'expired',
    ownerId,
    hasPassword: password !== null,
    expiresAt: iso(link.expiresAt),
    publishedAt: iso(link.publishedAt),
    revokedAt: iso(revokedAt),
    downloadAllowed,
    createdAt: iso(link.createdAt),
    updatedAt: iso(link.updatedAt),
  };
}
