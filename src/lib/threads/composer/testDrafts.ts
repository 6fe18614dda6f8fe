import { ANY_VERSION, type VersionedDraft } from '#lib/bridge/channels/drafts.ts';
import { createDraftStore, type DraftService } from '../drafts/draftStore.ts';
import { ComposerDrafts } from './composerDrafts.ts';

/** The drafts of one person, in memory; `openPage` is a page of theirs, on whatever device. */
export function testDrafts() {
  const stored = new Map<string, VersionedDraft>();
  const state = { offline: false };
  let version = 0;

  function answer(key: string, ifMatch?: string | null) {
    if (state.offline) throw Object.assign(new Error('offline'), { kind: 'network' });
    const found = stored.get(key) ?? null;
    if (ifMatch === undefined || (found?.etag ?? null) === ifMatch) return found;
    if (ifMatch === ANY_VERSION && found) return found;
    throw Object.assign(new Error('stale'), { kind: 'precondition_failed' });
  }

  const service: DraftService = {
    get: async (key) => answer(key),
    async put({ key, draft, ifMatch }) {
      answer(key, ifMatch);
      const etag = String((version += 1));
      stored.set(key, { etag, draft: { ...draft, updatedAt: '2026-01-01T00:00:00Z' } });
      return { etag };
    },
    async remove({ key, ifMatch }) {
      answer(key, ifMatch);
      stored.delete(key);
    },
  };
  return {
    state,
    textOf: (key: string) => stored.get(key)?.draft.text,
    openPage: () => new ComposerDrafts(createDraftStore(service)),
  };
}
