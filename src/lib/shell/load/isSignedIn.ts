import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { cloudSessionAnswered, getCloudSession } from '#lib/bridge/live/cloudSession.svelte.ts';
import { isDesktop } from '#lib/core/platform.ts';

/** Signed out means that the session's marker is missing, never that an answer is late or failed. */
export async function isSignedIn(): Promise<boolean> {
  if (!isDesktop) return createTokenStore().isSignedIn();
  await cloudSessionAnswered();
  return getCloudSession().signedIn;
}
