import type { Card } from '../records.ts';

const sameTags = (one: readonly string[], other: readonly string[]) =>
  one.join('|') === other.join('|');

/** What somebody changes of a card before they save it. */
export class EditedCard {
  /** As it was read last. */
  #card = $state.raw<Card>() as Card;
  front = $state('');
  back = $state('');
  tags = $state.raw<readonly string[]>([]);
  newTag = $state('');

  constructor(card: Card) {
    this.#card = card;
    this.front = card.front;
    this.back = card.back;
    this.tags = card.tags;
  }

  /** The same card was read again: what is being written stays. */
  follow(card: Card): void {
    const before = this.#card;
    if (this.front === before.front) this.front = card.front;
    if (this.back === before.back) this.back = card.back;
    if (sameTags(this.tags, before.tags)) this.tags = card.tags;
    this.#card = card;
  }

  /** Only what differs from the card. */
  get changes(): { front?: string; back?: string; tags?: readonly string[] } {
    const [front, back] = [this.front.trim(), this.back.trim()];
    return {
      ...(front !== this.#card.front && { front }),
      ...(back !== this.#card.back && { back }),
      ...(!sameTags(this.tags, this.#card.tags) && { tags: this.tags }),
    };
  }

  get isDirty(): boolean {
    return Object.keys(this.changes).length > 0;
  }

  addTag(): void {
    const tag = this.newTag.trim();
    if (tag !== '' && !this.tags.includes(tag)) this.tags = [...this.tags, tag];
    this.newTag = '';
  }

  removeTag(tag: string): void {
    this.tags = this.tags.filter((one) => one !== tag);
  }
}
