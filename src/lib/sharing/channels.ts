import { pageQuery, type PageQuery } from '#lib/bridge/channels/paging.ts';
import { route } from '#lib/bridge/channels/route.ts';
import type { SharePermission, SharedItem } from '#lib/artifacts/records.ts';
import { readShare, type WireShare } from './records.ts';

export { SHARE_PERMISSIONS, SHARED_SORTS, SHARED_UNSEEN_MAX } from '#lib/artifacts/records.ts';
export type { Grantee, SharedItem, SharePermission } from '#lib/artifacts/records.ts';
export type { SharedLink } from './sharedLink.ts';

/** What is shared: an artefact, or a folder with all that is below it. */
export interface ShareTarget {
  targetType: 'artifact' | 'folder';
  targetId: string;
}

/** Somebody who can reach it. */
export interface AccessMember {
  id: string;
  name: string;
  permission: 'owner' | SharePermission;
}

export interface AccessGrant {
  /** By which it is taken back. */
  id: string;
  granteeType: 'domain' | 'team' | 'person';
  granteeDomain: string | null;
  granteeTeamName: string | null;
  granteeUserId: string | null;
  granteeMembershipId: string | null;
  permission: SharePermission;
}

/** Somebody who was invited and has not come yet. */
export interface PendingInvite {
  id: string;
  email: string;
  permission: SharePermission;
  expiresAt: string;
}

export interface AccessInvite extends ShareTarget {
  title: string;
  invitedBy: string;
  expiresAt: string;
}

/** How the letter of an invitation fared; "address_suppressed" when none can reach the address. */
export type Delivery = 'written' | 'address_suppressed';

export interface AccessSummaryItem extends ShareTarget {
  kind: 'link' | 'domain' | 'team' | 'people' | 'other';
  people: number;
}

interface SharedFolderRow {
  id: string;
  name: string;
  ownerName: string;
  permission: SharePermission;
  /** An ISO date-time. */
  sharedAt: string;
}

export interface SharedWithMe {
  /** `ownerName` is whoever shares it. */
  items: readonly (SharedItem & { ownerName: string })[];
  folders: readonly SharedFolderRow[];
  total: number;
  next: string | null;
}

export interface SharedWithMeQuery extends PageQuery {
  sort?: string;
  dir?: string;
  kind?: string;
}

export interface SharedFolderView {
  folder: { name: string; ownerName: string };
  folders: readonly { id: string; name: string }[];
  artifacts: readonly (Pick<SharedItem, 'title' | 'kind' | 'mainPath' | 'updatedAt'> & {
    id: string;
  })[];
}

const ofTarget = ({ targetType, targetId }: ShareTarget) => ({ targetType, targetId });

/** Who may do what. None of these channels throws. */
export const accessRoutes = {
  'access:members': route<ShareTarget, readonly AccessMember[]>()({
    method: 'GET',
    address: '/v1/access/members',
    query: ofTarget,
    enveloped: true,
  }),
  'access:listGrants': route<ShareTarget, { grants: readonly AccessGrant[] }>()({
    method: 'GET',
    address: '/v1/access/grants',
    query: ofTarget,
    enveloped: true,
  }),
  'access:listInvites': route<ShareTarget, readonly PendingInvite[]>()({
    method: 'GET',
    address: '/v1/access/invites',
    query: ofTarget,
    enveloped: true,
  }),
  'access:grant': route<
    ShareTarget & { grantee: { type: 'domain'; domain: string }; permission: SharePermission },
    { id: string }
  >()({
    method: 'POST',
    address: '/v1/access/grants',
    body: ({ grantee, permission, ...target }) => ({ ...ofTarget(target), grantee, permission }),
    enveloped: true,
  }),
  'access:invite': route<
    ShareTarget & { email: string; permission: SharePermission; docTitle: string },
    { delivery?: Delivery }
  >()({
    method: 'POST',
    address: '/v1/access/invites',
    body: ({ email, permission, docTitle, ...target }) => ({
      ...ofTarget(target),
      email,
      permission,
      docTitle,
    }),
    enveloped: true,
  }),
  'access:revoke': route<{ authorizationId: string }, object>()({
    method: 'POST',
    address: '/v1/access/revoke',
    body: ({ authorizationId }) => ({ authorizationId }),
    enveloped: true,
  }),
  'access:summary': route<object, { items: readonly AccessSummaryItem[] }>()({
    method: 'GET',
    address: '/v1/access/summary',
    enveloped: true,
  }),
  'access:sharedWithMe': route<SharedWithMeQuery, SharedWithMe>()({
    method: 'GET',
    address: '/v1/access/shared-with-me',
    query: ({ sort, dir, kind, ...page }) => ({
      orderBy: sort,
      order: dir,
      kind,
      ...pageQuery(page),
    }),
    enveloped: true,
  }),
  'access:sharedFolder': route<{ folderId: string }, SharedFolderView>()({
    method: 'GET',
    address: '/v1/access/shared-folders/:folderId',
    enveloped: true,
  }),
  'access:previewInvite': route<{ token: string }, AccessInvite>()({
    method: 'GET',
    address: '/v1/access/invites/preview',
    query: ({ token }) => ({ token }),
    enveloped: true,
  }),
  'access:acceptInvite': route<{ token: string }, ShareTarget>()({
    method: 'POST',
    address: '/v1/access/invites/accept',
    body: ({ token }) => ({ token }),
    enveloped: true,
  }),
};

interface NewShare extends ShareTarget {
  permission: SharePermission;
  password: string | null;
  /** An ISO date-time; null for a link that never ends. */
  expiresAt: string | null;
  downloadAllowed: boolean;
  /** It opens no page, and only the pictures that posts of the blog show. */
  forPosts?: boolean;
}

/** Links: whoever has one can look, without a grant. */
export const shareRoutes = {
  'share:list': route<ShareTarget & { includeRevoked: boolean }, readonly WireShare[]>()({
    method: 'GET',
    address: '/v1/shares',
    query: ({ includeRevoked, ...target }) => ({ ...ofTarget(target), includeRevoked }),
    transform: (shares) => shares.map(readShare),
  }),
  'share:create': route<NewShare, WireShare>()({
    method: 'POST',
    address: '/v1/shares',
    body: ({
      targetType,
      targetId,
      permission,
      password,
      expiresAt,
      downloadAllowed,
      forPosts,
    }) => ({
      targetType,
      targetId,
      permission,
      password,
      expiresAt,
      downloadAllowed,
      forPosts,
    }),
    transform: readShare,
  }),
  'share:publish': route<
    { shareId: string },
    { ok: true; url: string } | { ok: false; error: string }
  >()({ method: 'POST', address: '/v1/shares/:shareId/publish' }),
  'share:revoke': route<{ shareId: string }, object>()({
    method: 'DELETE',
    address: '/v1/shares/:shareId',
  }),
};
