import * as v from 'valibot';
import {
  accessRoutes,
  SHARE_PERMISSIONS,
  SHARED_SORTS,
  type AccessGrant,
} from '#lib/sharing/channels.ts';
import { grantsOf, type Grant } from '../artifacts/grants.ts';
import { iso } from '../common/clock.ts';
import { emailSchema } from '../common/emailSchema.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { pageQuery } from '../common/paging.ts';
import { notFound, refuse } from '../common/refusal.ts';
import { nameOf } from '../settings/profile.ts';
import { sharedDomain } from './domains.ts';
import { give, takeBack } from './giving.ts';
import { accept, invite, openInvite, pendingInvites, withdrawInvite } from './invites.ts';
import { membersOf } from './members.ts';
import { listShared, viewSharedFolder } from './received.ts';
import { summaryOf } from './given.ts';
import { accessToTarget, findTarget, ownTarget, targetMembers } from './targets.ts';

const target = v.object(targetMembers);
const permission = v.picklist(SHARE_PERMISSIONS);
const token = v.object({ token: v.string() });

/** Who may see a thing, and who says so. */
export const accessChannels = answerChannels(accessRoutes, {
  'access:members': endpoint({
    query: target,
    handle({ service, account, query }) {
      const found = findTarget(service, query);
      if (!found || !accessToTarget(service, found, account.id)) return notFound(query.targetType);
      return reply(membersOf(service, found));
    },
  }),
  'access:listGrants': endpoint({
    query: target,
    handle({ service, account, query }) {
      const own = ownTarget(service, account.id, query);
      if (!own.ok) return own;
      return reply({ grants: grantsOf(service, { targetId: own.id }).map(wireGrant) });
    },
  }),
  'access:listInvites': endpoint({
    query: target,
    handle({ service, account, query }) {
      const own = ownTarget(service, account.id, query);
      if (!own.ok) return own;
      return reply(
        pendingInvites(service, { targetId: own.id }).map((one) => ({
          id: one.id,
          email: one.email,
          permission: one.permission,
          expiresAt: iso(one.expiresAt),
        })),
      );
    },
  }),
  'access:grant': endpoint({
    body: v.object({
      ...targetMembers,
      grantee: v.object({ type: v.literal('domain'), domain: v.string() }),
      permission,
    }),
    handle({ service, account, body: { grantee, permission, ...named } }) {
      const own = ownTarget(service, account.id, named);
      if (!own.ok) return own;
      const shared = sharedDomain(grantee.domain, account);
      if (!shared.ok) return shared;
      const { id } = give(service, own, { domain: shared.domain, permission });
      return reply({ id }, { status: 201 });
    },
  }),
  'access:invite': endpoint({
    body: v.object({ ...targetMembers, email: emailSchema, permission }),
    handle({ service, account, origin, body: { email: typed, permission, ...named } }) {
      const own = ownTarget(service, account.id, named);
      if (!own.ok) return own;
      const email = typed.toLowerCase();
      if (email === account.email) {
        return refuse(409, 'It is yours already.', { reason: 'own_address' });
      }
      const delivery = invite(service, account, own, { email, permission, origin });
      return reply({ delivery }, { status: 201 });
    },
  }),
  'access:revoke': endpoint({
    body: v.object({ authorizationId: v.string() }),
    handle({ service, account, body: { authorizationId: id } }) {
      const grant = grantsOf(service, { id }).find(({ ownerId }) => ownerId === account.id);
      const invited = pendingInvites(service, { id }).find(({ ownerId }) => ownerId === account.id);
      if (!grant && !invited) return notFound('authorization');
      service.database.transaction(() => {
        if (grant) takeBack(service, grant);
        // Who came by a link keeps the letter that they may have as well.
        const personId = grant?.shareId === null ? grant.accountId : null;
        const email = invited?.email ?? service.accounts.find(personId ?? '')?.email;
        const { targetId } = invited ?? grant ?? {};
        if (email && targetId) withdrawInvite(service, { targetId, email });
        service.events.note(account.id, 'library.changed');
      });
      return reply({});
    },
  }),
  'access:summary': endpoint({
    handle: ({ service, account }) => reply({ items: summaryOf(service, account.id) }),
  }),
  'access:sharedWithMe': endpoint({
    query: v.object({
      ...pageQuery(50, 200),
      orderBy: v.optional(v.picklist(SHARED_SORTS), 'shared'),
      order: v.optional(v.picklist(['asc', 'desc'])),
      kind: v.optional(v.string()),
    }),
    handle({ service, account, query }) {
      const listed = listShared(service, account, query);
      return listed.ok ? reply(listed.answer) : listed;
    },
  }),
  'access:sharedFolder': endpoint({
    handle({ service, account, params: { folderId } }) {
      const view = viewSharedFolder(service, account.id, folderId);
      return view ? reply(view) : notFound('folder');
    },
  }),
  'access:previewInvite': endpoint({
    query: token,
    handle({ service, account, query }) {
      const opened = openInvite(service, account, query.token);
      if (!opened.ok) return opened;
      const { invite, target } = opened;
      return reply({
        targetType: target.targetType,
        targetId: target.targetId,
        title: target.title,
        invitedBy: nameOf(service, invite.ownerId)?.name ?? '',
        expiresAt: iso(invite.expiresAt),
      });
    },
  }),
  'access:acceptInvite': endpoint({
    body: token,
    handle({ service, account, body }) {
      const opened = openInvite(service, account, body.token);
      if (!opened.ok) return opened;
      const { invite, target } = opened;
      service.database.transaction(() => accept(service, invite, account));
      return reply({ targetType: target.targetType, targetId: target.targetId });
    },
  }),
});

function wireGrant({ id, accountId, domain, permission }: Grant): AccessGrant {
  return {
    id,
    granteeType: domain === null ? 'person' : 'domain',
    granteeDomain: domain,
    granteeTeamName: null,
    granteeUserId: accountId,
    // A person has one workspace here, which is called as they are.
    granteeMembershipId: accountId,
    permission,
  };
}
