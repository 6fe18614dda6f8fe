import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import { findWords, markWords, tableText } from '@dovrane/engines/together/table.ts';
import type { TextSelection } from '@dovrane/ui';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import { SHARED_TABLE } from '#lib/bridge/wire/sharedTable.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { noPlaces, type AnchorPlace, type AnchorResolver, type Box } from '../anchorResolver.ts';
import { lookNowAndThen } from '../lookNowAndThen.ts';
import { headingAbove, occurrenceOf, passageAround } from './passages.ts';

/** In parts of the picture's width and height. */
export type Area = Box;

/** What can be commented on at the table: passages of the text, and areas of the picture. */
export class TableAnchors implements Required<
  Omit<AnchorResolver, 'quoteOf' | 'sinceOf' | 'words' | 'startsComment'>
> {
  /** What the text is to bring into view. */
  revealed = $state.raw<{ from: number; to: number }>();
  /** What the person has drawn on the picture. */
  area = $state.raw<Area>();
  isPicking = $state(false);
  #passage = $state.raw<{ start: string; end: string; quote: string }>();
  #looks = $state(0);
  readonly #document: () => SharedDocument | undefined;
  readonly #showPicture: () => void;

  constructor(document: () => SharedDocument | undefined, showPicture: () => void) {
    this.#document = document;
    this.#showPicture = showPicture;
  }

  /** A passage may go at any time. */
  follow(document: SharedDocument): () => void {
    return lookNowAndThen(document, () => (this.#looks += 1));
  }

  /** The person has put the caret somewhere: a comment is then about the words there. */
  select({ anchor, head }: TextSelection): void {
    const document = this.#document();
    if (!document) return;
    const text = tableText(document);
    const { from, to } = passageAround(text, Math.min(anchor, head), Math.max(anchor, head));
    const range = markWords(document, from, to);
    this.#passage = range && { ...range, quote: text.slice(from, to) };
  }

  fromSelection(): CommentAnchor | undefined {
    const { text, picture } = SHARED_TABLE;
    if (this.area) {
      const { x, y, width: w, height: h } = this.area;
      return { type: 'board', boardId: picture, target: { type: 'region', x, y, w, h } };
    }
    const document = this.#document();
    const range = document && this.#passage && findWords(document, this.#passage);
    if (!range || !this.#passage) return undefined;
    const { start, end, quote } = this.#passage;
    const occurrence = occurrenceOf(quote, tableText(document), range.from);
    return { type: 'text', blockId: text, range: { start, end, occurrence }, quote };
  }

  describe(anchor: CommentAnchor | null): string | undefined {
    if (anchor?.type === 'board') return t('table.picture');
    return anchor?.type === 'text' ? t('common.quoted', { text: anchor.quote }) : undefined;
  }

  resolve(anchor: CommentAnchor): AnchorPlace {
    const isGone = anchor.type === 'text' && this.#document() && !this.#wordsOf(anchor);
    return isGone ? { orphan: true } : noPlaces.resolve(anchor);
  }

  whereOf(anchor: CommentAnchor): string | undefined {
    if (anchor.type === 'board') return t('table.picture');
    const [document, range] = [this.#document(), this.#wordsOf(anchor)];
    return document && range && headingAbove(tableText(document), range.from);
  }

  reveal(anchor: CommentAnchor): void {
    const range = this.#wordsOf(anchor);
    if (range) this.revealed = range;
    else if (anchor.type === 'board') this.#showPicture();
  }

  readonly region = {
    pick: () => {
      this.isPicking = true;
      this.#showPicture();
    },
    clear: () => {
      this.isPicking = false;
      this.area = undefined;
    },
    picking: () => this.isPicking,
    held: () => this.area !== undefined,
  };

  #wordsOf(anchor: CommentAnchor) {
    void this.#looks;
    const document = this.#document();
    return document && anchor.type === 'text' ? findWords(document, anchor.range) : undefined;
  }
}
