import {
  cloudSessionAnswered,
  getCloudSession,
  whenPersonGone,
} from '#lib/bridge/live/cloudSession.svelte.ts';
import { keepOnlyEntriesOf } from '#lib/core/keptInTab.ts';
import { ComposerDrafts } from '../composer/composerDrafts.ts';
import { bridgeDrafts } from '../drafts/bridgeDrafts.ts';
import { createDraftStore } from '../drafts/draftStore.ts';
import { meetOtherWindows } from './otherWindows.ts';

/** Everything that is written on this page and not sent. */
export const pageDrafts = new ComposerDrafts(
  createDraftStore(bridgeDrafts),
  meetOtherWindows((key) => void pageDrafts.readAgain(key)),
);

if (typeof window !== 'undefined') saveWherever();

/** The person may be anywhere in the application when the page is left, or the connection is back. */
function saveWherever(): void {
  window.addEventListener('pagehide', () => void pageDrafts.save(true));
  window.addEventListener('online', () => void pageDrafts.save());
  // Another window of theirs may be where they go on writing.
  window.addEventListener('blur', () => void pageDrafts.save());
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'hidden') void pageDrafts.save(true);
  });
  void resumeAsWriter();
}

async function resumeAsWriter(): Promise<void> {
  await cloudSessionAnswered();
  const { email } = getCloudSession();
  if (email === null) return;
  keepOnlyEntriesOf(email);
  pageDrafts.resume();
}

whenPersonGone((why) => {
  if (why === 'signedOut') return pageDrafts.save(true);
  // Nothing of one person may be stored as another's. Without an address, nobody was known before.
  if (getCloudSession().email !== null) pageDrafts.forget();
  return undefined;
});
