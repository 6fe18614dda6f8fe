import { randomUUID } from 'node:crypto';
import type { Grantee, SharePermission } from '#lib/sharing/channels.ts';
import { grantsOf, keepGrant, removeGrant, type Grant } from '../artifacts/grants.ts';
import { noteHistory } from '../artifacts/history.ts';
import type { Service } from '../common/service.ts';
import { nameOf } from '../settings/profile.ts';
import type { OwnTarget } from './targets.ts';

type Given = Pick<OwnTarget, 'targetType' | 'targetId' | 'ownerId'>;

interface To {
  /** One of these two. */
  accountId?: string | null;
  domain?: string | null;
  permission: SharePermission;
  /** The link by which the person came; it ends with the link. */
  link?: { id: string; expiresAt: number | null };
}

/** Somebody has one grant a thing, beside those that came by links: given again, it has the new permission. */
export function give(
  service: Service,
  { targetType, targetId, ownerId }: Given,
  { accountId = null, domain = null, permission, link }: To,
): Grant {
  const shareId = link?.id ?? null;
  return service.database.transaction(() => {
    const before = grantsOf(service, { targetId }).find(
      (one) => one.accountId === accountId && one.domain === domain && one.shareId === shareId,
    );
    if (before?.permission === permission) return before;
    const { id, createdAt } = before ?? { id: randomUUID(), createdAt: service.clock.now() };
    const grant = {
      id,
      targetType,
      targetId,
      ownerId,
      accountId,
      domain,
      permission,
      shareId,
      createdAt,
      expiresAt: link?.expiresAt ?? null,
    };
    keepGrant(service, grant);
    // The owner's own lists say so too.
    service.events.note(ownerId, 'library.changed');
    if (hasHistory(grant)) {
      const kind = before ? 'share_changed' : 'shared';
      const grantee = granteeOf(service, grant);
      const author = { kind: 'person', id: ownerId } as const;
      noteHistory(service, targetId, author, { kind, grantee, permission });
    }
    return grant;
  });
}

export function takeBack(service: Service, grant: Grant): void {
  const { targetId, ownerId: id } = grant;
  service.database.transaction(() => {
    removeGrant(service, grant);
    if (!hasHistory(grant)) return;
    const grantee = granteeOf(service, grant);
    noteHistory(service, targetId, { kind: 'person', id }, { kind: 'revoked', grantee });
  });
}

/** Folders have none, and of a link it tells once. */
const hasHistory = ({ targetType, shareId }: Grant) =>
  targetType === 'artifact' && shareId === null;

export function granteeOf(
  service: Service,
  { accountId, domain }: Pick<Grant, 'accountId' | 'domain'>,
): Grantee {
  if (domain !== null) return { kind: 'domain', domain };
  return { kind: 'person', name: nameOf(service, accountId)?.name ?? '' };
}
