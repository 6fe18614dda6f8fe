import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import {
  getCloudSession,
  refreshCloudSession,
  whenPersonGone,
} from '#lib/bridge/live/cloudSession.svelte.ts';

/**
 * Notices that the person has signed out, or somebody else in, in another tab: what this page shows is
 * then no longer theirs to see.
 */
export function followPerson(): () => void {
  const ask = () => void refreshCloudSession();
  window.addEventListener('focus', ask);
  const stopListening = whenPersonGone((why) => {
    // Without an address nobody was known: the same person's sign-in was only told late.
    const wasSomebody = getCloudSession().email !== null;
    const leavesAnyway = why === 'signedOut' && createTokenStore().isSignedIn();
    if (wasSomebody && !leavesAnyway) location.reload();
  });
  return () => {
    window.removeEventListener('focus', ask);
    stopListening();
  };
}
