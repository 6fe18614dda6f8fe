import type { DraftOptions } from '#lib/bridge/channels/drafts.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import {
  draftHasContent,
  draftOf,
  joinUnsent,
  type ComposerState,
  type Unsent,
} from '../drafts/draft.ts';
import type { DraftStore } from '../drafts/draftStore.ts';
import { keepWords, keptWords } from './keptWords.ts';

/** From a change to its saving, while more is typed. */
const SAVE_MS = 1500;
const RETRY_MS = 10_000;

/**
 * What one composer holds: the words, and how the agent is to go about them. It saves itself, and
 * lives on while another conversation is in view.
 */
export class ComposerDraft implements ComposerState {
  readonly key: string;
  readonly #store: DraftStore;
  #text = $state('');
  #attachments = $state.raw<readonly MessageAttachment[]>([]);
  #options = $state.raw<DraftOptions>({ calibre: null, permMode: null, effort: null });
  /** What is stored, as `contentOf` writes it. */
  #stored = '';
  /** "none" may also mean that the service could not be reached. */
  #found: 'unread' | 'none' | 'draft' = 'unread';
  /** What is being stored as the page is left, written likewise. */
  #leavingWith: string | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(store: DraftStore, key: string, options?: DraftOptions) {
    this.key = key;
    this.#store = store;
    this.#text = keptWords(key);
    if (options) this.#options = options;
  }

  get text(): string {
    return this.#text;
  }
  set text(text: string) {
    this.#text = text;
    this.#saveWithin(SAVE_MS);
  }

  get attachments(): readonly MessageAttachment[] {
    return this.#attachments;
  }
  set attachments(attachments: readonly MessageAttachment[]) {
    this.#attachments = attachments;
    this.#saveWithin(SAVE_MS);
  }

  get options(): DraftOptions {
    return this.#options;
  }
  set options(options: DraftOptions) {
    this.#options = options;
    this.#saveWithin(SAVE_MS);
  }

  get hasContent(): boolean {
    return draftHasContent(this);
  }

  /** What it held is on its way; `putBack` takes that back. */
  clear(): void {
    // The stored draft goes with the message, which may take a moment.
    this.#stopTimer();
    this.#attachments = [];
    this.text = '';
  }

  /** Words that could not be sent stand here again, before what was typed since. */
  putBack(unsent: Partial<Unsent>): void {
    const { text = '', attachments = [] } = unsent;
    this.#show(joinUnsent({ text, attachments }, this));
    void this.save();
  }

  /** Names the stored draft to whoever sends the message, so that it goes with it. */
  async sentTag(): Promise<string | null> {
    return this.#found === 'draft' ? this.#store.sentDraftTag(this.key) : null;
  }

  /** The message has arrived that named the stored draft. */
  forgetSent(tag: string | null): void {
    this.#store.forgetSentDraft(this.key, tag);
  }

  /**
   * Shows what is stored, perhaps since by another device. What was typed before it came follows it;
   * later on, what the person sees here wins.
   */
  async read(): Promise<void> {
    const stored = await this.#store.readDraft(this.key);
    // The store forgets the version of a draft that was sent or emptied elsewhere.
    const gone = !stored && this.#found === 'draft' && (await this.sentTag()) === null;
    const saved = this.#isSaved;
    if (gone && saved) {
      this.#show({ text: '', attachments: [] });
      this.#stored = '';
    }
    if (stored && (saved || this.#found !== 'draft')) {
      this.#show(saved ? stored : joinUnsent(stored, this));
      this.#options = { ...this.#options, ...chosen(stored.options) };
      this.#stored = contentOf(stored);
      this.#found = 'draft';
    }
    if (this.#found === 'unread') this.#found = 'none';
    this.#settle();
  }

  /** Stores what has changed; `leaving` when the page may be gone at any moment. */
  async save(leaving = false): Promise<void> {
    this.#stopTimer();
    if (this.#isSaved) return;
    if (leaving) keepWords(this.key, this.#text);
    else if (this.#found !== 'draft') await this.read();

    const { key, text, attachments, options } = this;
    const content = contentOf(this);
    // A page that is left says so more than once.
    if (leaving && content === this.#leavingWith) return;
    if (leaving) this.#leavingWith = content;
    const saved =
      leaving && this.#found === 'unread'
        ? await this.#store.addToDraft(key, { text, attachments }, options, true)
        : await this.#store.saveDraft({ key, text, attachments, options }, leaving);
    if (leaving) this.#leavingWith = undefined;
    if (!saved) return this.#saveWithin(RETRY_MS);
    this.#stored = content;
    this.#found = 'draft';
    this.#settle();
  }

  /** Lets go of what it holds, and leaves what is stored as it is. */
  forget(): void {
    this.#stopTimer();
    this.#show({ text: '', attachments: [] });
    this.#stored = '';
    keepWords(this.key, '');
  }

  /** More may have been typed since, or put back. */
  #settle(): void {
    if (this.#isSaved) keepWords(this.key, '');
    else this.#saveWithin(SAVE_MS);
  }

  get #isSaved(): boolean {
    return contentOf(this) === this.#stored;
  }

  #show({ text, attachments }: Unsent): void {
    this.#text = text;
    this.#attachments = attachments;
  }

  #stopTimer(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
  }

  #saveWithin(milliseconds: number): void {
    this.#timer ??= setTimeout(() => void this.save(), milliseconds);
  }
}

/** What is stored of a composer, as one text; empty when nothing is. */
function contentOf(held: Omit<ComposerState, 'key'>): string {
  return draftHasContent(held) ? JSON.stringify(draftOf(held)) : '';
}

/** A setting that was not chosen leaves the composer's own. */
function chosen(options: DraftOptions): Partial<DraftOptions> {
  return Object.fromEntries(Object.entries(options).filter(([, choice]) => choice !== null));
}
