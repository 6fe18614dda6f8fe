import { createQueues } from '#lib/bridge/access/sharedRuns.ts';
import type { Draft, VersionedDraft } from '#lib/bridge/channels/drafts.ts';
import { failureReason } from '#lib/bridge/failures/failure.ts';
import {
  draftHasContent,
  draftOf,
  draftOptionsOf,
  joinUnsent,
  type ComposerOptions,
  type ComposerState,
  type NamedWrite,
  type Unsent,
} from './draft.ts';
import { DraftVersions } from './draftVersions.ts';
import { statusOfFailure } from './statusOfFailure.ts';

/** Where drafts are stored. Failures are thrown. */
export interface DraftService {
  get(key: string): Promise<VersionedDraft | null>;
  /** Writes over the version `ifMatch`, or `ANY_VERSION`; null only creates. `leaving` outlives the page. */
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
  addToDraft(
    key: string,
    added: Partial<Unsent> & NamedWrite,
    options: ComposerOptions,
    leaving?: boolean,
  ): Promise<boolean>;
  /** Null when nothing is stored, or it cannot be read. */
  readDraft(key: string): Promise<Draft | null>;
  /**
   * Stores what a composer holds. Never rejects; false asks for another try, later or with the next
   * change.
   */
  saveDraft(state: ComposerState, leaving?: boolean): Promise<boolean>;
  /** The version of the draft that a message is sent from, after all saves so far. */
  sentDraftTag(key: string): Promise<string | null>;
  /** The message that named this version has arrived, and the service has removed the draft with it. */
  forgetSentDraft(key: string, etag: string | null): void;
}

export const ADD_TO_DRAFT_ATTEMPTS = 4;

const STALE = 412;

/** Keeps the drafts of all composers of a page; `prepare` is awaited before every read. */
export function createDraftStore(
  service: DraftService,
  prepare: () => Promise<unknown> = async () => {},
): DraftStore {
  return new ServedDrafts(service, prepare);
}

class ServedDrafts implements DraftStore {
  readonly #service: DraftService;
  readonly #prepare: () => Promise<unknown>;
  readonly #versions = new DraftVersions();
  readonly #inTurn = createQueues();

  constructor(service: DraftService, prepare: () => Promise<unknown>) {
    this.#service = service;
    this.#prepare = prepare;
  }

  // A page that is being left has no time to wait for its turn.

  addToDraft(
    key: string,
    added: Partial<Unsent> & NamedWrite,
    options: ComposerOptions,
    leaving = false,
  ): Promise<boolean> {
    const add = () => this.#add(key, added, options, leaving);
    return leaving ? add() : this.#inTurn(key, add);
  }

  saveDraft(state: ComposerState, leaving = false): Promise<boolean> {
    const save = () => this.#save(state, leaving);
    return leaving ? save() : this.#inTurn(state.key, save);
  }

  readDraft(key: string): Promise<Draft | null> {
    return this.#inTurn(key, () => this.#read(key));
  }

  sentDraftTag(key: string): Promise<string | null> {
    return this.#inTurn(key, async () => this.#versions.get(key));
  }

  forgetSentDraft(key: string, etag: string | null): void {
    // What was written since is a draft of its own.
    if (this.#versions.get(key) === etag) this.#versions.set(key, null);
  }

  async #read(key: string): Promise<Draft | null> {
    try {
      await this.#prepare();
      const stored = await this.#service.get(key);
      this.#versions.set(key, stored?.etag ?? null);
      if (!stored) return null;
      const { updatedAt: _, ...draft } = stored.draft;
      return draft;
    } catch {
      // The composer opens empty; its first save meets the stored version.
      return null;
    }
  }

  async #save({ key, write, ...held }: ComposerState, leaving: boolean): Promise<boolean> {
    try {
      if (!draftHasContent(held)) await this.#remove(key, leaving);
      else await this.#writeReadable(key, named(draftOf(held), write), leaving);
      return true;
    } catch (failure) {
      return isFinal(statusOfFailure(failure));
    }
  }

  /** A file that the service has lost must not take the words with it. */
  async #writeReadable(key: string, draft: Draft, leaving: boolean): Promise<void> {
    try {
      await this.#write(key, draft, leaving);
    } catch (failure) {
      const unreadable = failureReason(failure) === 'draft_attachment_unreadable';
      if (!unreadable || draft.attachments.length === 0) throw failure;
      const words = { ...draft, attachments: [] };
      if (draftHasContent(words)) await this.#write(key, words, leaving);
      else await this.#remove(key, leaving);
    }
  }

  /** What the person sees wins over what another device stored. */
  async #write(key: string, draft: Draft, leaving: boolean): Promise<void> {
    const { replaces, isLatest, end } = this.#versions.beginWrite(key);
    const put = async (ifMatch: string | null) => {
      const { etag } = await this.#service.put({ key, draft, ifMatch, leaving });
      if (isLatest()) this.#versions.set(key, etag);
    };
    try {
      await put(replaces);
    } catch (failure) {
      if (statusOfFailure(failure) !== STALE) throw failure;
      const stored = isLatest() ? await this.#service.get(key) : null;
      // A page that was being left has stored newer words meanwhile.
      if (isLatest()) await put(stored?.etag ?? null);
    } finally {
      end();
    }
  }

  async #remove(key: string, leaving: boolean): Promise<void> {
    const known = this.#versions.get(key);
    const { replaces, isLatest, end } = this.#versions.beginWrite(key);
    try {
      if (replaces === null) return;
      this.#versions.set(key, null);
      await this.#service.remove({ key, ifMatch: replaces, leaving });
    } catch (failure) {
      // Changed or gone elsewhere: what is stored now is not this composer's.
      if (statusOfFailure(failure) === STALE) return;
      if (isLatest()) this.#versions.set(key, known);
      throw failure;
    } finally {
      end();
    }
  }

  async #add(
    key: string,
    { write, ...added }: Partial<Unsent> & NamedWrite,
    options: ComposerOptions,
    leaving: boolean,
  ): Promise<boolean> {
    for (let attempt = 0; attempt < ADD_TO_DRAFT_ATTEMPTS; attempt += 1) {
      try {
        // There is no time to look first; the service refuses to write over a draft that is there.
        const stored = leaving && attempt === 0 ? null : await this.#service.get(key);
        const joined = joinUnsent(stored?.draft ?? { text: '', attachments: [] }, added);
        const settings = stored?.draft.options ?? draftOptionsOf(options);
        const whole = draftOf({ ...joined, options: settings });
        // Words of others in it are news to whoever adds to them.
        const draft = stored ? whole : named(whole, write);
        const ifMatch = stored?.etag ?? null;
        const { etag } = await this.#service.put({ key, draft, ifMatch, leaving });
        this.#versions.set(key, etag);
        return true;
      } catch (failure) {
        if (statusOfFailure(failure) !== STALE) return false;
      }
    }
    return false;
  }
}

const named = (draft: Draft, write: string | undefined): Draft =>
  write === undefined ? draft : { ...draft, write };

/** Whether the service would refuse the same again, however often it is sent. */
function isFinal(status: number | null): boolean {
  return status !== null && status < 500 && ![401, 408, STALE, 429].includes(status);
}
