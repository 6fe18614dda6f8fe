import { changesIn } from '../../changes/changes.ts';
import { beginChanges } from '../../changes/stretches.ts';
import { openWritingHistory } from '../../changes/writingHistory.ts';
import { OfficePackage } from '../../office/officePackage.ts';
import { UnreadableFile } from '../../office/unreadableFile.ts';
import type { SharedDocument } from '../../together/document.ts';
import { freshPeer } from '../../together/peers.ts';
import { openDeckFile } from '../read/deckFile.ts';
import { sizeOf } from '../read/readDeck.ts';
import type { SlideScene } from '../scene.ts';
import { heldDeck, ROOT, slideOf } from './held/heldDeck.ts';
import { deckNow, type SlideNow } from './now/deckNow.ts';
import { PARTS, putHeldParts } from './held/heldParts.ts';
import { designNow, layDesign } from './now/designs.ts';
import { NOBODY, type Author } from './review/author.ts';
import { countDeck, holdSource } from './save/sources.ts';
import { openDeckPresence, type DeckPresence } from './together/deckPresence.ts';
import type { DeckWriter } from './writer.ts';

interface Known {
  slide: SlideNow | undefined;
  /** Tells whether anything has changed. */
  text: string;
  /** Something that it shows may be another by now. */
  stale: boolean;
  /** What it asks. */
  asked: ReadonlyMap<string, readonly string[]>;
}

/**
 * A deck that is open: what is read of it and done with it are the functions of this folder. Load the library of shared
 * documents first, and free the deck in the end. Throws `UnreadableFile`.
 */
export class OpenDeck implements DeckWriter {
  readonly source: Uint8Array;
  readonly deck: DeckWriter['deck'];
  readonly size: [width: number, height: number];
  readonly held: DeckWriter['held'];
  readonly changes: DeckWriter['changes'];
  readonly now: DeckWriter['now'];
  readonly history: ReturnType<typeof openWritingHistory>;
  gone: DeckWriter['gone'];
  nameOf: DeckWriter['nameOf'];
  /** To whom remarks and tracked changes are ascribed. */
  author: Author = NOBODY;
  /** The bytes of pictures and films that lie beside the deck, as far as somebody brought them. */
  readonly outside = new Map<string, Uint8Array>();
  /** The digest of its source, once that is known. */
  sha256 = '';
  readonly digest: Promise<string>;
  readonly #known = new Map<string, Known>();
  readonly #listeners = new Set<(keys: ReadonlySet<string>) => void>();
  readonly #stop: () => void;
  #design = '';
  #peer = freshPeer();
  #presence: DeckPresence | undefined;

  /** From the bytes of a `.pptx`, with the changes that the deck has already. */
  constructor(source: Uint8Array, document?: SharedDocument) {
    this.source = source;
    this.deck = openDeckFile(source);
    this.#nameMedia();
    this.size = sizeOf(this.deck);
    this.held = heldDeck(this.deck, source);
    this.changes = changesIn(document ?? beginChanges(this.held.file), this.held.file);
    this.now = deckNow(this.deck, this.held, this.changes, this.size, (kind) =>
      this.nameOf?.(kind),
    );
    this.#layChosenDesign();
    putHeldParts(this.changes, this.deck.package);
    this.#stop = this.changes.onChange((changed) => this.#hear(changed));
    this.history = openWritingHistory(this.changes.document);
    this.digest = holdSource(source).then((sha256) => (this.sha256 = sha256));
    void countDeck(source, 1);
  }

  free(): void {
    this.#presence?.close();
    this.#stop();
    this.history.free();
    this.changes.stop();
    this.changes.document.free();
    void countDeck(this.source, -1);
  }

  [Symbol.dispose](): void {
    this.free();
  }

  /** The changes, for rooms and those who store them. */
  get document(): SharedDocument {
    return this.changes.document;
  }

  /** The very same record as long as nothing on the slide has changed; nothing when it cannot be read. */
  scene(key: string): SlideScene | undefined {
    return this.#read(key, true).slide?.scene;
  }

  /** The same as a text; "" for nothing. */
  sceneText(key: string): string {
    return this.#read(key, true).text;
  }

  lastRead = (key: string): SlideNow | undefined => this.#read(key, false).slide;
  refresh = (key: string): SlideNow | undefined => this.#read(key, true).slide;

  /** The slides that were asked for so far; nothing where one cannot be read. */
  known(): Map<string, SlideNow | undefined> {
    return new Map(Array.from(this.#known, ([key, { slide }]) => [key, slide]));
  }

  /** Tells the keys of slides that have changed, whoever did it; "" when slides came, went or moved. */
  onChange(tell: (keys: ReadonlySet<string>) => void): () => void {
    this.#listeners.add(tell);
    return () => void this.#listeners.delete(tell);
  }

  /** By this number the others know a page. What is written has another one, which is new with each opening. */
  setPeerId(peer: string): void {
    this.#presence?.close();
    this.#presence = undefined;
    this.#peer = BigInt(peer);
  }

  get presence(): DeckPresence {
    return (this.#presence ??= openDeckPresence(this.#peer));
  }

  #hear(changed: ReadonlySet<string>): void {
    const keys = new Set([...changed].map((node) => (node === ROOT ? '' : slideOf(node))));
    if (keys.delete(PARTS)) putHeldParts(this.changes, this.deck.package);
    if (changed.has(ROOT)) this.#layChosenDesign();
    for (const [key, one] of this.now.blockTexts.isOf(changed) ? this.#known : []) {
      if (!isSame(one.asked, this.now.blockTexts.on(key))) keys.add(key);
    }
    // Numbers of slides, and the design, may show on all of them.
    for (const [key, one] of this.#known) if (keys.has('') || keys.has(key)) one.stale = true;
    if (keys.size > 0) this.#listeners.forEach((tell) => tell(keys));
  }

  /** Masters show a chosen design from then on; without one, as the file has them. */
  #layChosenDesign(): void {
    const chosen = designNow(this.changes);
    const next = chosen ? JSON.stringify(chosen.look) : '';
    if (next === this.#design) return;
    this.#design = next;
    const file = new OfficePackage(this.source);
    if (chosen) layDesign(file, this.deck.presentationPart, chosen.look);
    const { slides } = this.deck;
    Object.assign(this.deck, openDeckFile(file), { slides });
    putHeldParts(this.changes, file);
    this.#nameMedia();
  }

  /** In the order of the file, so that they have the same names whatever is read first. */
  #nameMedia(): void {
    const { package: file, mediaName } = this.deck;
    for (const part of file.names) if (/\/media\//i.test(part)) mediaName(part);
  }

  #read(key: string, isAskedFor: boolean): Known {
    const before = this.#known.get(key);
    if (before && !(before.stale && isAskedFor)) return before;
    const slide = this.#readSlide(key);
    const text = slide ? JSON.stringify(slide.scene) : '';
    const next = { slide, text, stale: false, asked: this.now.blockTexts.on(key) };
    if (slide && before?.slide && before.text === text) {
      // Whoever has the scene already knows by its identity that nothing has changed.
      next.slide = { ...slide, scene: before.slide.scene };
      next.text = before.text;
    }
    this.#known.set(key, next);
    return next;
  }

  #readSlide(key: string): SlideNow | undefined {
    try {
      return this.now.read(key);
    } catch (error) {
      if (error instanceof UnreadableFile) return undefined;
      throw error;
    }
  }
}

const isSame = (one: Known['asked'], other: Known['asked']) =>
  JSON.stringify([...one]) === JSON.stringify([...other]);
