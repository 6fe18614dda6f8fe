import { UnreadableFile } from '../office/unreadableFile.ts';
import { openDocument, type SharedDocument } from '../together/document.ts';
import { DeckTogether } from './edit/deckTogether.ts';
import { DECK } from './edit/held/heldDeck.ts';
import { blankDeck } from './edit/new/blankDeck.ts';
import { saveDeck } from './edit/save/saveDeck.ts';
import { MINOR_READ, readDvo, sourceIn, writeDvo } from './edit/save/dvo.ts';
import { countDeck, holdSource, sourceWith } from './edit/save/sources.ts';

export type {
  DesignLook,
  DesignRecord,
  LayoutRecord,
  SectionRecord,
  TableAbilities,
} from './edit/records.ts';
export type { CommentRecord } from './edit/review/comments.ts';
export type { ChapterRecord } from './edit/learning/chapters.ts';
export type { DeletionRecord } from './edit/review/deletions.ts';
export type { RevisionRecord } from './edit/review/revisionsNow.ts';

/**
 * A deck as editors use it. Slides are numbered from 0, shapes by their place in the `shapes` of the slide's scene. Who
 * adds nothing answers a negative number or "", who changes nothing answers false. The numbers are those of the scene that
 * was asked for last. The cells of a table are shapes of their own: moving, copying, hiding or deleting one does it to the
 * table, resizing it sets its column and row.
 *
 * Load the library of shared documents first. What makes a deck throws `UnreadableFile` when it cannot be read.
 */
export class CrdtPresentation extends DeckTogether {
  readonly #digest: Promise<string>;
  #sha256 = '';

  private constructor(source: Uint8Array, document?: SharedDocument) {
    super(source, document);
    this.#digest = holdSource(source).then((sha256) => (this.#sha256 = sha256));
    void countDeck(source, 1);
  }

  static blank(): CrdtPresentation {
    return new CrdtPresentation(blankDeck());
  }

  static fromPptx(bytes: Uint8Array): CrdtPresentation {
    return new CrdtPresentation(bytes);
  }

  /** Needs the file that the deck began with, unless it lies within: `addSource` hands it in. */
  static fromDvo(bytes: Uint8Array): CrdtPresentation {
    const { source, changes } = readDvo(bytes, sourceWith);
    return new CrdtPresentation(source, changes);
  }

  /** The deck of a room, by the copy that its relay sends and the file that it began with. */
  static inRoom(source: Uint8Array, copy: Uint8Array): CrdtPresentation {
    const changes = openDocument(DECK, copy);
    if (!changes) throw new UnreadableFile('damaged', 'the copy of a room');
    return new CrdtPresentation(source, changes);
  }

  /** Stored copies have the same form. */
  static fromSnapshot(bytes: Uint8Array): CrdtPresentation {
    return CrdtPresentation.fromDvo(bytes);
  }

  /** The same deck with changes of its own: for an agent's passage, which others can take back. */
  static branchOf(deck: CrdtPresentation, changes: SharedDocument): CrdtPresentation {
    return new CrdtPresentation(deck.writer.source, changes);
  }

  /** A copy as an audience sees the deck, which knows no tracked text. Free it. */
  forAudience(): CrdtPresentation {
    const copy = CrdtPresentation.branchOf(this, this.document.branch());
    for (const [name, bytes] of this.outside) copy.outside.set(name, bytes);
    copy.acceptAll();
    return copy;
  }

  /** Answers its digest. */
  static addSource(bytes: Uint8Array): Promise<string> {
    return holdSource(bytes);
  }

  static hasSource(sha256: string): boolean {
    return sourceWith(sha256) !== undefined;
  }

  /** The digest of the file that a stored deck needs beside it; "" when it lies within. */
  static sourceNamedIn(dvo: Uint8Array): string {
    return sourceIn(dvo);
  }

  static dvoMinorRead(): number {
    return MINOR_READ;
  }

  override free(): void {
    super.free();
    void countDeck(this.writer.source, -1);
  }

  [Symbol.dispose](): void {
    this.free();
  }

  /** What the stored deck needs beside it. */
  async source(): Promise<{ sha256: string; bytes: Uint8Array }> {
    return { sha256: await this.#digest, bytes: this.writer.source };
  }

  /** Without its source, which `source` must have answered before: a page that closes has no time to wait. */
  toDvo(): Uint8Array<ArrayBuffer> {
    if (this.#sha256 === '') throw new Error('Ask for the source of a deck before storing it');
    return writeDvo(this.document, this.#sha256);
  }

  /** For where nobody else has the source. What lies beside the deck comes into it, if it was handed in. */
  async toWholeDvo(): Promise<Uint8Array<ArrayBuffer>> {
    const { sha256, bytes } = await this.source();
    if (this.outside.size === 0) return writeDvo(this.document, sha256, bytes);
    const whole = CrdtPresentation.branchOf(this, this.document.branch());
    // Not `using`, which some browsers in use can't do yet.
    try {
      for (const [name, file] of this.outside) whole.holdMedia(name, file);
      return writeDvo(whole.document, sha256, bytes);
    } finally {
      whole.free();
    }
  }

  /** `language` is that of new text, such as "de-CH". What lies beside the deck and was not handed in is missing there. */
  toPptx(language: string): Uint8Array {
    return saveDeck(this.writer, language, (name) => this.mediaBytes(name));
  }
}
