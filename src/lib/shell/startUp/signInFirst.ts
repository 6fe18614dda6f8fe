import { isPublicPath, signInHref } from '#lib/core/routes/signIn.ts';
import { platformKind } from '#lib/core/platform.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';

/**
 * Called before the first page is opened: a signed-out person begins at the sign-in page, so that
 * nothing is loaded for the one that they asked for. Other builds sign in elsewhere, or learn later
 * who is there; their first page sends people on.
 */
export function signInFirst(): void {
  if (platformKind !== 'mobile' || isPublicPath(location.pathname)) return;
  if (!createTokenStore().isSignedIn()) history.replaceState(history.state, '', signInHref());
}
