import { ComposerDrafts } from '../composer/composerDrafts.ts';
import { bridgeDrafts } from '../drafts/bridgeDrafts.ts';
import { createDraftStore } from '../drafts/draftStore.ts';

/** Everything that is written on this page and not sent. */
export const pageDrafts = new ComposerDrafts(createDraftStore(bridgeDrafts));
