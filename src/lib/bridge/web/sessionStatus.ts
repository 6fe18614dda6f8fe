import { accountRead } from '../access/accountReads.ts';
import type { CloudSession } from '../access/cloudSession.ts';
import type { TokenStore } from '../api/tokenStore.ts';
import { cloudSessionOf } from '../live/cloudSession.svelte.ts';

/** What the page itself can tell of the session, with the facts that the caller knows better. */
export function sessionOf(
  tokens: TokenStore,
  baseUrl: string,
  facts: Partial<CloudSession> = {},
): CloudSession {
  return cloudSessionOf({
    signedIn: tokens.isSignedIn(),
    baseUrl,
    deviceId: tokens.deviceId(),
    hasRefreshToken: tokens.getRefresh() !== null,
    accessTokenExpiresAt: tokens.accessExpiresAtIso(),
    ...facts,
  });
}

/** Who is signed in, as the service knows it. */
export async function readSession(tokens: TokenStore, baseUrl: string): Promise<CloudSession> {
  if (!tokens.isSignedIn()) return sessionOf(tokens, baseUrl);
  const { err, res } = await accountRead();
  if (err?.kind === 'unauthorized') return sessionOf(tokens, baseUrl, { signedIn: false });
  if (err) return sessionOf(tokens, baseUrl, { cloudReachable: err.kind !== 'network' });
  const knownMembershipIds = res.availableMemberships.map(({ membershipId }) => membershipId);
  const [current = null] = knownMembershipIds;
  return sessionOf(tokens, baseUrl, {
    email: res.user.email,
    lastMembershipId: current,
    primaryMembershipId: current,
    knownMembershipIds,
  });
}
