import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import type { PayloadOf } from '#lib/bridge/channels/route.ts';
import {
  fromEnvelope,
  noBridgeResult,
  type BridgeEnvelope,
  type ReadResult,
} from '#lib/bridge/failures/envelope.ts';
import { failureOf } from '#lib/bridge/failures/failure.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { accessRoutes, ShareTarget, SharedWithMeQuery } from './channels.ts';

/** Who may see what: each answers `res` or `err`, and never throws. Loads hand in their own bridge. */

type Asked<Channel extends keyof typeof accessRoutes> = PayloadOf<(typeof accessRoutes)[Channel]>;

export const listAccessMembers = (target: ShareTarget) =>
  ask(({ invoke }) => invoke('access:members', target));

export const listAccessGrants = (target: ShareTarget) =>
  ask(({ invoke }) => invoke('access:listGrants', target));

export const listAccessInvites = (target: ShareTarget) =>
  ask(({ invoke }) => invoke('access:listInvites', target));

/** To everybody of a domain. */
export const grantAccess = (grant: Asked<'access:grant'>) =>
  ask(({ invoke }) => invoke('access:grant', grant));

/** To one person, by a letter. */
export const sendAccessInvite = (invite: Asked<'access:invite'>) =>
  ask(({ invoke }) => invoke('access:invite', invite));

export const revokeAccess = (authorizationId: string) =>
  ask(({ invoke }) => invoke('access:revoke', { authorizationId }));

export const readAccessSummary = () => ask(({ invoke }) => invoke('access:summary'));

export const previewAccessInvite = (token: string, bridge?: RouteBridge) =>
  ask(({ invoke }) => invoke('access:previewInvite', { token }), bridge);

export const acceptAccessInvite = (token: string, bridge?: RouteBridge) =>
  ask(({ invoke }) => invoke('access:acceptInvite', { token }), bridge);

export const listSharedWithMe = (query: SharedWithMeQuery = {}, bridge?: RouteBridge) =>
  ask(({ invoke }) => invoke('access:sharedWithMe', query), bridge);

export const readSharedFolder = (folderId: string, bridge?: RouteBridge) =>
  ask(({ invoke }) => invoke('access:sharedFolder', { folderId }), bridge);

async function ask<Data>(
  call: (bridge: RouteBridge) => Promise<BridgeEnvelope<Data>>,
  bridge: RouteBridge | null = hasBridge() ? getBridge() : null,
): Promise<ReadResult<Data>> {
  if (!bridge) return noBridgeResult();
  try {
    return fromEnvelope(await call(bridge));
  } catch (thrown) {
    return { err: failureOf(thrown) };
  }
}
