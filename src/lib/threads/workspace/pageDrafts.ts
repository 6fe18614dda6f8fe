import { getCloudSession, whenPersonGone } from '#lib/bridge/live/cloudSession.svelte.ts';
import { ComposerDrafts } from '../composer/composerDrafts.ts';
import { bridgeDrafts } from '../drafts/bridgeDrafts.ts';
import { createDraftStore } from '../drafts/draftStore.ts';

/** Everything that is written on this page and not sent. */
export const pageDrafts = new ComposerDrafts(createDraftStore(bridgeDrafts));

whenPersonGone((why) => {
  if (why === 'signedOut') return pageDrafts.save(true);
  // Nothing of one person may be stored as another's. Without an address, nobody was known before.
  if (getCloudSession().email !== null) pageDrafts.forget();
  return undefined;
});
