import {
  getCloudSession,
  refreshCloudSession,
  whenPersonGone,
} from '#lib/bridge/live/cloudSession.svelte.ts';
import { isReconnectReady, onLive } from '#lib/bridge/live/hub.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { pollWhileVisible } from '#lib/loading/polling.ts';
import { isSignedIn } from '../load/isSignedIn.ts';

const LOOK_EVERY_MS = 2_000;

/**
 * Notices that the person has signed out, or somebody else in, in another tab: what this page shows is
 * then no longer theirs to see.
 */
export function followPerson(): () => void {
  const ask = () => void refreshCloudSession();
  window.addEventListener('focus', ask);
  const stops = [
    () => window.removeEventListener('focus', ask),
    // Only the marker is looked at, so that nothing is asked of the service.
    pollWhileVisible(async () => {
      if (getCloudSession().signedIn && !(await isSignedIn())) ask();
    }, LOOK_EVERY_MS),
    // The service ends the streams of a session that is over; the next one may be another person's.
    onLive('live.ready', (event) => {
      if (isReconnectReady(event)) ask();
    }),
    whenPersonGone((why) => {
      // Without an address nobody was known: the same person's sign-in was only told late.
      const wasSomebody = getCloudSession().email !== null;
      const leavesAnyway = why === 'signedOut' && createTokenStore().isSignedIn();
      if (wasSomebody && !leavesAnyway) location.reload();
    }),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
