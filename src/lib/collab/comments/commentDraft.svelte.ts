import type { Person } from '@dovrane/ui';
import type { Mentioned } from '../commentsStore.ts';
import {
  candidatesFor,
  completeMention,
  mentionKey,
  mentionOf,
  mentionQueryAt,
  stillMeant,
  type MentionOffer,
} from './mentions.ts';

/** A comment that is being written, with those whom it speaks to. */
export class CommentDraft {
  #text = $state('');
  #mentions = $state.raw<readonly Mentioned[]>([]);
  /** What is typed of a name; null while none is. */
  typed = $state<string | null>(null);
  /** Who may be meant by it. */
  found = $state.raw<readonly Person[]>([]);
  readonly #offer: () => MentionOffer | undefined;
  readonly #agentNote: () => string;

  constructor(offer: () => MentionOffer | undefined, agentNote: () => string) {
    this.#offer = offer;
    this.#agentNote = agentNote;
  }

  get text(): string {
    return this.#text;
  }

  get mentions(): readonly Mentioned[] {
    return this.#mentions;
  }

  get isEmpty(): boolean {
    return this.#text.trim() === '';
  }

  readonly find = async (query: string): Promise<Person[]> => {
    const offer = this.#offer();
    return offer ? candidatesFor(offer, query.trim(), this.#agentNote()) : [];
  };

  write(text: string): void {
    this.#mentions = stillMeant(this.#mentions, this.#text, text);
    this.#text = text;
  }

  /** The caret has moved, or something was typed before it. */
  async look(caret: number): Promise<void> {
    const typed = this.#offer() ? mentionQueryAt(this.#text, caret, this.#mentions) : null;
    this.typed = typed;
    const found = typed === null ? [] : await this.find(typed).catch(() => []);
    if (typed === this.typed) this.found = found;
  }

  add(person: Person): void {
    const added = mentionOf(person);
    const isThere = this.#mentions.some((one) => mentionKey(one) === mentionKey(added));
    if (!isThere) this.#mentions = [...this.#mentions, added];
  }

  remove(mention: Mentioned): void {
    this.#mentions = this.#mentions.filter((one) => one !== mention);
  }

  /** Writes the whole name where a part of it was typed; answers where the caret goes. */
  complete(person: Person, caret: number): number {
    const next = completeMention(this.#text, caret, this.typed ?? '', person.name);
    this.typed = null;
    this.#text = next.text;
    this.add(person);
    return next.caret;
  }

  /** What was written, ready to be sent; the draft is empty then. */
  take(): [body: string, mentions: readonly Mentioned[]] {
    const taken: [string, readonly Mentioned[]] = [this.#text.trim(), this.#mentions];
    this.#text = '';
    this.#mentions = [];
    this.typed = null;
    return taken;
  }
}
