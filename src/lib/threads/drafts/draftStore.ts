import type { Draft, VersionedDraft } from '#lib/bridge/channels/drafts.ts';
import { failureReason } from '#lib/bridge/failures/failure.ts';
import {
  draftHasContent,
  draftOf,
  draftOptionsOf,
  joinUnsent,
  type ComposerOptions,
  type ComposerState,
  type Unsent,
} from './draft.ts';
import { statusOfFailure } from './statusOfFailure.ts';

/** Where drafts are stored. Failures are thrown. */
export interface DraftService {
  get(key: string): Promise<VersionedDraft | null>;
  /** Writes over the version `ifMatch`; null only creates. `leaving` outlives the page. */
  put(write: {
    key: string;
    draft: Draft;
    ifMatch: string | null;
    leaving: boolean;
  }): Promise<{ etag: string }>;
  remove(removal: { key: string; ifMatch: string; leaving: boolean }): Promise<unknown>;
}

export interface DraftStore {
  /**
   * Adds to what is stored, whoever wrote it; false when that failed and the caller has to keep the
   * words. A composer that is open then reads its draft again, or its next save would wipe them.
   */
  addToDraft(key: string, added: Partial<Unsent>, options: ComposerOptions): Promise<boolean>;
  /** Null when nothing is stored, or it cannot be read. */
  readDraft(key: string): Promise<Draft | null>;
  /**
   * Stores what a composer holds. Never rejects; false asks for another try, later or with the next
   * change.
   */
  saveDraft(state: ComposerState, leaving?: boolean): Promise<boolean>;
  /** The version of the draft that a message is sent from, after all saves so far. */
  sentDraftTag(key: string): Promise<string | null>;
}

export const ADD_TO_DRAFT_ATTEMPTS = 4;

const STALE = 412;

/** Keeps the drafts of all composers of a page; `prepare` is awaited before every read. */
export function createDraftStore(
  service: DraftService,
  prepare: () => Promise<unknown> = async () => {},
): DraftStore {
  /** The version that is stored, as far as this page knows. */
  const etags = new Map<string, string>();
  const inTurn = createQueues();

  const remember = (key: string, etag: string | null | undefined) => {
    if (etag) etags.set(key, etag);
    else etags.delete(key);
  };

  const put = async (key: string, draft: Draft, ifMatch: string | null, leaving: boolean) => {
    const { etag } = await service.put({ key, draft, ifMatch, leaving });
    remember(key, etag);
  };

  /** What the person sees wins over what another device stored. */
  const write = async (key: string, draft: Draft, leaving: boolean) => {
    try {
      await put(key, draft, etags.get(key) ?? null, leaving);
    } catch (failure) {
      if (statusOfFailure(failure) !== STALE) throw failure;
      const stored = await service.get(key);
      await put(key, draft, stored?.etag ?? null, leaving);
    }
  };

  const remove = async (key: string, leaving: boolean) => {
    const etag = etags.get(key);
    if (etag === undefined) return;
    etags.delete(key);
    try {
      await service.remove({ key, ifMatch: etag, leaving });
    } catch (failure) {
      if (statusOfFailure(failure) === STALE) return;
      etags.set(key, etag);
      throw failure;
    }
  };

  const save = async ({ key, ...held }: ComposerState, leaving: boolean): Promise<boolean> => {
    try {
      if (!draftHasContent(held)) await remove(key, leaving);
      else await writeReadable(key, draftOf(held), leaving);
      return true;
    } catch (failure) {
      return isFinal(statusOfFailure(failure));
    }
  };

  /** A file that the service has lost must not take the words with it. */
  const writeReadable = async (key: string, draft: Draft, leaving: boolean) => {
    try {
      await write(key, draft, leaving);
    } catch (failure) {
      const unreadable = failureReason(failure) === 'draft_attachment_unreadable';
      if (!unreadable || draft.attachments.length === 0) throw failure;
      const words = { ...draft, attachments: [] };
      if (draftHasContent(words)) await write(key, words, leaving);
      else await remove(key, leaving);
    }
  };

  const add = async (key: string, added: Partial<Unsent>, options: ComposerOptions) => {
    for (let attempt = 0; attempt < ADD_TO_DRAFT_ATTEMPTS; attempt += 1) {
      try {
        const stored = await service.get(key);
        const joined = joinUnsent(stored?.draft ?? { text: '', attachments: [] }, added);
        const settings = stored?.draft.options ?? draftOptionsOf(options);
        const draft = draftOf({ ...joined, options: settings });
        await put(key, draft, stored?.etag ?? null, false);
        return true;
      } catch (failure) {
        if (statusOfFailure(failure) !== STALE) return false;
      }
    }
    return false;
  };

  const read = async (key: string): Promise<Draft | null> => {
    try {
      await prepare();
      const stored = await service.get(key);
      remember(key, stored?.etag);
      if (!stored) return null;
      const { text, attachments, options } = stored.draft;
      return { text, attachments, options };
    } catch {
      // The composer opens empty; its first save meets the stored version.
      return null;
    }
  };

  return {
    addToDraft: (key, added, options) => inTurn(key, () => add(key, added, options)),
    readDraft: (key) => inTurn(key, () => read(key)),
    saveDraft: (state, leaving = false) =>
      // A page that is being left has no time to wait for its turn.
      leaving ? save(state, true) : inTurn(state.key, () => save(state, false)),
    sentDraftTag: (key) => inTurn(key, async () => etags.get(key) ?? null),
  };
}

/** Whether the service would refuse the same again, however often it is sent. */
function isFinal(status: number | null): boolean {
  return status !== null && status < 500 && ![401, 408, STALE, 429].includes(status);
}

/** Runs the jobs of one key one after the other, and those of different keys side by side. */
function createQueues() {
  const tails = new Map<string, Promise<unknown>>();
  return <Result>(key: string, job: () => Promise<Result>): Promise<Result> => {
    const result = (tails.get(key) ?? Promise.resolve()).then(job);
    const tail = result
      // Whoever asked hears of the failure; the next job starts all the same.
      .catch(() => {})
      .finally(() => {
        if (tails.get(key) === tail) tails.delete(key);
      });
    tails.set(key, tail);
    return result;
  };
}
