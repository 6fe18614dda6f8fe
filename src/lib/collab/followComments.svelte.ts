import { singleFlight } from '#lib/bridge/access/sharedRuns.ts';
import { rewriteMissed } from '#lib/bridge/device/unsavedWork.ts';
import { getCloudSession } from '#lib/bridge/live/cloudSession.svelte.ts';
import type { CommentsStore } from './commentsStore.ts';
import { forgetTickets } from './syncTickets.ts';
import { watchComments } from './watchComments.ts';

/** A service that had too much to do has time again by then. */
const AGAIN_MS = 60_000;

/**
 * For as long as somebody looks at the comments on an artefact: reads what others say, and sends what was written
 * here as soon as the network or the person is back. Answers how to stop.
 */
export function followComments(artifactId: string, store: CommentsStore): () => void {
  const send = singleFlight(store.flush);
  const sendAndRead = () => void send().then(store.refresh);
  const sendWaiting = () => {
    if (store.state.pending.some(({ refused }) => !refused)) void send();
  };
  sendAndRead();
  window.addEventListener('online', sendAndRead);
  const again = setInterval(sendWaiting, AGAIN_MS);
  const stopWatching = watchComments(artifactId, () => void store.refresh());
  const stopAsking = whenSignedInAgain(() => {
    forgetTickets();
    rewriteMissed();
    sendAndRead();
  });
  return () => {
    window.removeEventListener('online', sendAndRead);
    clearInterval(again);
    stopWatching();
    stopAsking();
  };
}

function whenSignedInAgain(act: () => void): () => void {
  return $effect.root(() => {
    let before = getCloudSession().signedIn;
    $effect(() => {
      const { signedIn } = getCloudSession();
      if (signedIn && !before) act();
      before = signedIn;
    });
  });
}
