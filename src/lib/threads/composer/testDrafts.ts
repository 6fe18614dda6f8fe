import { createQueues } from '#lib/bridge/access/sharedRuns.ts';
import { ANY_VERSION, type VersionedDraft } from '#lib/bridge/channels/drafts.ts';
import { createDraftStore, type DraftService } from '../drafts/draftStore.ts';
import { ComposerDrafts } from './composerDrafts.ts';

/** The drafts of one person, in memory; `pause` is how long a request takes, and its answer again. */
export function testDrafts(pause: () => Promise<unknown> = async () => {}) {
  const stored = new Map<string, VersionedDraft>();
  const messages = new Map<string, string>();
  const pages: ComposerDrafts[] = [];
  /** "deaf": the service does what it is asked, and its answers are lost, or only those to writes. */
  const state: { offline: boolean; deaf: boolean | 'to writes' } = { offline: false, deaf: false };
  let version = 0;

  const refusal = (kind: string) => Object.assign(new Error(kind), { kind });

  async function ask<Answer>(act: () => Answer, isRead = false): Promise<Answer> {
    await pause();
    if (state.offline) throw refusal('network');
    const answer = act();
    const isLost = state.deaf === 'to writes' ? !isRead : state.deaf;
    await pause();
    if (isLost) throw refusal('network');
    return answer;
  }

  function refuseStale(key: string, ifMatch: string | null) {
    const found = stored.get(key)?.etag ?? null;
    const matches = ifMatch === ANY_VERSION ? found !== null : ifMatch === found;
    if (!matches) throw refusal('precondition_failed');
  }

  const service: DraftService = {
    get: (key) => ask(() => stored.get(key) ?? null, true),
    put: ({ key, draft, ifMatch }) =>
      ask(() => {
        refuseStale(key, ifMatch);
        const etag = String((version += 1));
        stored.set(key, { etag, draft: { ...draft, updatedAt: '2026-01-01T00:00:00Z' } });
        return { etag };
      }),
    remove: ({ key, ifMatch }) =>
      ask(() => {
        refuseStale(key, ifMatch);
        stored.delete(key);
      }),
  };
  const inTurn = createQueues();
  return {
    state,
    messages,
    textOf: (key: string) => stored.get(key)?.draft.text,
    /** A page of theirs, on whatever device. */
    openPage() {
      const tellChanged = (key: string) => {
        for (const other of pages) if (other !== page) void other.readAgain(key);
      };
      const page = new ComposerDrafts(createDraftStore(service), { inTurn, tellChanged });
      pages.push(page);
      return page;
    },
    /** Takes a message, and the draft that it names. */
    say: (key: string, { id, text }: { id: string; text: string }, etag: string | null) =>
      ask(() => {
        if (etag !== null && stored.get(key)?.etag === etag) stored.delete(key);
        messages.set(id, text);
      }),
  };
}
