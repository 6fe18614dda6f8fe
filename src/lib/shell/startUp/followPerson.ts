import { navigating } from '$app/state';
import {
  getCloudSession,
  refreshCloudSession,
  whenPersonGone,
} from '#lib/bridge/live/cloudSession.svelte.ts';
import { forgetUnsavedWork } from '#lib/bridge/device/unsavedWork.ts';
import { isReconnectReady, onLive } from '#lib/bridge/live/hub.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { pollUnlessLive, pollWhileVisible } from '#lib/loading/polling.ts';
import { isSignedIn } from '../load/isSignedIn.ts';

const LOOK_EVERY_MS = 2_000;
const ASK_EVERY_MS = 10_000;

/**
 * Notices that the person has signed out, or somebody else in, in another tab: what this page shows is
 * then no longer theirs to see.
 */
export function followPerson(): () => void {
  let leaving = false;
  /** The browser may bring back a page that was left. */
  const stay = () => void (leaving = false);
  const ask = () => void refreshCloudSession();
  window.addEventListener('pageshow', stay);
  window.addEventListener('focus', ask);
  const stops = [
    () => window.removeEventListener('pageshow', stay),
    () => window.removeEventListener('focus', ask),
    // Only the marker is looked at, so that nothing is asked of the service.
    pollWhileVisible(async () => {
      if (getCloudSession().signedIn && !(await isSignedIn())) ask();
    }, LOOK_EVERY_MS),
    // The frame says so when the service is out of reach.
    pollUnlessLive('project.changed', ask, ASK_EVERY_MS),
    // The service ends the streams of a session that is over; the next one may be another person's.
    onLive('live.ready', (event) => {
      if (isReconnectReady(event)) ask();
    }),
    whenPersonGone((why) => {
      // Told while the session lasts: this page signs the person out itself, and is leaving.
      leaving ||= why === 'signedOut' && createTokenStore().isSignedIn();
      // Without an address nobody was known: the same person's sign-in was only told late.
      if (!leaving && getCloudSession().email !== null) openAnew();
    }),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

/** The page that is shown or, on the way to another, that one. */
function openAnew(): void {
  forgetUnsavedWork();
  if (navigating.to) location.assign(navigating.to.url.href);
  else location.reload();
}
