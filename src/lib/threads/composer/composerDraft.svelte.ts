import { singleFlight } from '#lib/bridge/access/sharedRuns.ts';
import type { DraftOptions } from '#lib/bridge/channels/drafts.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import {
  draftHasContent,
  draftOf,
  joinUnsent,
  type ComposerState,
  type NamedWrite,
  type Unsent,
} from '../drafts/draft.ts';
import type { DraftStore } from '../drafts/draftStore.ts';
import { keepWords, keptWords, type SentWords } from './keptWords.ts';
import { StoredWords } from './storedWords.ts';

/** From a change to its saving, while more is typed. */
const SAVE_MS = 1500;
const RETRY_MS = 10_000;

const NOTHING: Unsent = { text: '', attachments: [] };

/** What was taken out of a composer to be sent. In the end it has arrived, or comes back. */
export interface Outgoing extends SentWords {
  /** Names the stored draft that it comes from, for that to go with it. */
  draftEtag: Promise<string | null>;
  /** To be told which draft went with it. */
  arrived(draftEtag?: string | null): void;
  /** It stands in the composer again, before what was typed since. */
  comeBack(): void;
}

/** The other windows of the browser, in which the same drafts may be open. */
export interface OtherWindows {
  /** One window at a time changes what is stored under a key. */
  inTurn(key: string, change: () => Promise<void>): Promise<void>;
  /** What is stored under a key is new, or gone. */
  tellChanged(key: string): void;
}

/**
 * What one composer holds: the words, and how the agent is to go about them. It saves itself, and
 * lives on while another conversation is in view.
 */
export class ComposerDraft implements ComposerState {
  readonly key: string;
  readonly #store: DraftStore;
  readonly #others: OtherWindows;
  #text = $state('');
  #attachments = $state.raw<readonly MessageAttachment[]>([]);
  #options = $state.raw<DraftOptions>({ calibre: null, permMode: null, effort: null });
  /** What the service holds, as `contentOf` writes it; undefined after a write without an answer. */
  #stored: string | undefined = '';
  /** The service has a draft of which this page knows the version. */
  #isStored = false;
  /** It was read or written on this page. */
  #isKnown = false;
  readonly #words: StoredWords;
  #sent: readonly SentWords[] = [];
  /** What was on its way when the page before this one was left. */
  #lost: readonly SentWords[];
  /** How often the composer was emptied to send what it held. */
  #taken = 0;
  /** A version is being stored that only holds what stands here. */
  #isWriting = false;
  /** What came back of it, and stands at the beginning of the text. */
  #returned: readonly SentWords[] = [];
  /** What is being stored as the page is left, written likewise. */
  #leavingWith: string | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(store: DraftStore, others: OtherWindows, key: string, options?: DraftOptions) {
    this.key = key;
    this.#store = store;
    this.#others = others;
    const { text, sent, ...known } = keptWords(key);
    this.#text = text;
    this.#words = new StoredWords(known);
    this.#lost = sent;
    if (options) this.#options = options;
  }

  get text(): string {
    return this.#text;
  }
  set text(text: string) {
    this.#show({ text, attachments: this.#attachments });
    this.#saveWithin(SAVE_MS);
  }

  get attachments(): readonly MessageAttachment[] {
    return this.#attachments;
  }
  set attachments(attachments: readonly MessageAttachment[]) {
    this.#attachments = attachments;
    this.#saveWithin(SAVE_MS);
  }

  /** A file stands here once, however often it is handed over; in the place of another one, if that is here. */
  attach(attachment: MessageAttachment, replaces?: string): void {
    const isOld = ({ relPath, path }: MessageAttachment) => (relPath ?? path) === replaces;
    const at = replaces === undefined ? -1 : this.#attachments.findIndex(isOld);
    this.attachments =
      at < 0
        ? joinUnsent(this, { attachments: [attachment] }).attachments
        : this.#attachments.with(at, attachment);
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

  /** Empties the composer, for what it held to be sent. */
  take(): Outgoing {
    const [text, attachments] = [this.#text.trim(), [...this.#attachments]];
    // The same words again are the same message, should they have arrived after all.
    const [back, ...others] = this.#returned;
    const isSame = back?.text === text && others.length + attachments.length === 0;
    const id = isSame ? back.id : crypto.randomUUID();
    const sent = { id, text, attachments };
    const mayBeStored = this.#isStored || this.#isWriting;
    const draftEtag = mayBeStored ? this.#store.sentDraftTag(this.key) : Promise.resolve(null);
    this.#words.taken(this.#text);
    this.#taken += 1;
    this.#returned = [];
    this.#sent = [...this.#sent, sent];
    this.#show(NOTHING);
    return {
      ...sent,
      draftEtag,
      arrived: (etag = null) => void this.#forgetSent(sent, etag),
      comeBack: () => this.#takeBack(sent),
    };
  }

  /**
   * Looks after what was sent without an answer, also before the page was left or reloaded: what has
   * arrived all the same does not stand in the composer, and the rest does.
   */
  recover(hasArrived: (id: string) => boolean): void {
    const isOut = ({ id }: SentWords) => !hasArrived(id);
    const lost = this.#lost;
    const back = [...this.#returned, ...lost].filter(isOut);
    this.#lost = [];
    if (lost.length === 0 && back.length === this.#returned.length) return;
    this.#showReturned(back);
    this.#settle();
  }

  /** Words from elsewhere stand here, before what was typed. */
  putIn(unsent: Partial<Unsent>): void {
    this.#show(joinUnsent({ ...NOTHING, ...unsent }, this));
    void this.save();
  }

  /**
   * Shows what is stored, perhaps since by another window or device, joined with what was typed here
   * meanwhile.
   */
  readonly read = singleFlight(() => this.#read());

  /** False when the service could not be reached. */
  async #read(): Promise<boolean> {
    const stored = await this.#store.readDraft(this.key);
    // The store forgets the version of a draft that was sent or emptied elsewhere.
    const isGone = !stored && (await this.#store.sentDraftTag(this.key)) === null;
    if (stored) this.#join(stored);
    else if (isGone && this.#isStored) this.#join({ ...NOTHING, options: this.#options });
    this.#isKnown ||= stored !== null;
    this.#settle();
    return stored !== null || isGone;
  }

  /** Stores what has changed; `leaving` when the page may be gone at any moment. */
  async save(leaving = false): Promise<void> {
    this.#stopTimer();
    if (this.#isSaved || this.#waits) return;
    if (leaving) await this.#saveAtOnce();
    else {
      await this.#others.inTurn(this.key, async () => {
        const isRead = await this.#read();
        this.#stopTimer();
        if (this.#isSaved || this.#waits) return;
        // What nobody has seen must not be written over.
        if (isRead) await this.#write(!this.#isStored);
        else this.#saveWithin(RETRY_MS);
      });
    }
  }

  /** Lets go of what it holds, and leaves what is stored as it is. */
  forget(): void {
    this.#stopTimer();
    this.#sent = [];
    this.#lost = [];
    this.#stored = '';
    this.#show(NOTHING);
  }

  /** A page that is left says so more than once. */
  async #saveAtOnce(): Promise<void> {
    const content = contentOf(this);
    if (content === this.#leavingWith) return;
    this.#leavingWith = content;
    await this.#write(!this.#isStored, true);
    this.#leavingWith = undefined;
  }

  /** `adds` when there may be words of others that were never seen here. */
  async #write(adds: boolean, leaving = false): Promise<void> {
    const { key, text, attachments, options } = this;
    const content = contentOf(this);
    const taken = this.#taken;
    const joins = adds && content !== '';
    const write = this.#words.writing(text);
    // The page may be gone before the answer comes.
    this.#keep();
    this.#isWriting = !joins;
    const saved = joins
      ? await this.#store.addToDraft(key, { text, attachments, write }, options, leaving)
      : await this.#store.saveDraft({ key, text, attachments, options, write }, leaving);
    this.#isWriting = false;
    this.#stored = saved ? content : undefined;
    if (!saved) return this.#saveWithin(RETRY_MS);
    // What it was added to has to be seen before it may go with a message.
    this.#isStored = content !== '' && !joins;
    this.#isKnown = true;
    this.#others.tellChanged(key);
    // Words that were sent meanwhile are stored, but nothing here goes on from them.
    if (taken === this.#taken) this.#words.written(text);
    if (joins && !leaving) await this.#read();
    else this.#settle();
  }

  #join(stored: Unsent & NamedWrite & { options: DraftOptions }): void {
    const isSaved = this.#isSaved;
    if (isSaved || !this.#isKnown) this.#options = { ...this.#options, ...chosen(stored.options) };
    this.#stored = contentOf(stored);
    this.#isStored = draftHasContent(stored);
    const text = this.#words.join(stored, this.#text);
    if (text === undefined && !isSaved) return;
    const { attachments } = isSaved ? stored : joinUnsent(stored, this);
    this.#show({ text: text ?? this.#text, attachments });
  }

  async #forgetSent(sent: SentWords, draftEtag: string | null): Promise<void> {
    this.#sent = this.#sent.filter((one) => one !== sent);
    this.#store.forgetSentDraft(this.key, draftEtag);
    // After a write without an answer, another version may be stored than was named.
    const isNamed = draftEtag !== null && this.#stored !== undefined;
    if (isNamed && (await this.#store.sentDraftTag(this.key)) === null) {
      this.#stored = '';
      this.#isStored = false;
      this.#words.gone();
      this.#others.tellChanged(this.key);
    }
    this.#keep();
    // What did not go along with its draft goes now: another window would still show it.
    await this.save();
  }

  #takeBack(sent: SentWords): void {
    if (!this.#sent.includes(sent)) return;
    this.#sent = this.#sent.filter((one) => one !== sent);
    this.#showReturned([...this.#returned, sent]);
    void this.save();
  }

  /** What came back stands in the order in which it was sent, before what was typed since. */
  #showReturned(returned: readonly SentWords[]): void {
    const before = joined(this.#returned).text;
    const isThere = before !== '' && this.#text.startsWith(before);
    const typed = isThere ? this.#text.slice(before.length).trimStart() : this.#text;
    // Those that were changed are new words.
    const known = new Set(isThere ? [] : this.#returned);
    this.#returned = returned.filter((one) => !known.has(one));
    const { text, attachments } = joined(this.#returned);
    this.#show(joinUnsent({ text, attachments }, { text: typed, attachments: this.#attachments }));
  }

  /** More may have been typed since, or come back. */
  #settle(): void {
    this.#keep();
    if (!this.#isSaved && !this.#waits) this.#saveWithin(SAVE_MS);
  }

  get #isSaved(): boolean {
    return contentOf(this) === this.#stored;
  }

  /** What was sent takes its stored draft along; until it has arrived, that is one more copy. */
  get #waits(): boolean {
    return this.#sent.length + this.#lost.length > 0 && !this.hasContent;
  }

  #show({ text, attachments }: Unsent): void {
    this.#text = text;
    this.#attachments = attachments;
    this.#keep();
  }

  #keep(): void {
    const sent = [...this.#lost, ...this.#sent];
    const isSafe = this.#isSaved && sent.length === 0;
    const { begun, writes } = this.#words;
    const words = { text: this.#text, begun, writes, sent };
    keepWords(this.key, isSafe ? null : words);
  }

  #stopTimer(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
  }

  #saveWithin(milliseconds: number): void {
    this.#timer ??= setTimeout(() => void this.save(), milliseconds);
  }
}

function joined(words: readonly Unsent[]): Unsent {
  return words.reduce((before, one) => joinUnsent(before, one), NOTHING);
}

/** What is stored of a composer, as one text; empty when nothing is. */
function contentOf(held: Omit<ComposerState, 'key'>): string {
  return draftHasContent(held) ? JSON.stringify(draftOf(held)) : '';
}

/** A setting that was not chosen leaves the composer's own. */
function chosen(options: DraftOptions): Partial<DraftOptions> {
  return Object.fromEntries(Object.entries(options).filter(([, choice]) => choice !== null));
}
