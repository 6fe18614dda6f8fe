import type { SharedDocument } from '../../together/document.ts';
import { fontsOf } from '../read/readDeck.ts';
import { textOfPlace } from '../read/plainText.ts';
import { partOf } from '../read/names.ts';
import type { SlideScene } from '../scene.ts';
import { openDeck, type OpenedDeck } from './openDeck.ts';
import { designNow, designsIn } from './now/designs.ts';
import { layoutRecords } from './now/layouts.ts';
import { outsideNames } from './shapes/outsideNames.ts';
import { sectionsNow } from './now/sections.ts';
import { EDIT, keyAt, type DeckWriter } from './writer.ts';

/** The node with the pictures and films that are held with the deck, by their names. */
const MEDIA = 'media~';

/** What a deck says of itself. Slides are numbered from 0; answers that end in “Json” are texts of `records.ts`. */
export class DeckReading {
  protected readonly opened: OpenedDeck;
  /** The bytes of pictures and films that lie beside the deck. */
  protected readonly outside = new Map<string, Uint8Array>();

  constructor(source: Uint8Array, document?: SharedDocument) {
    this.opened = openDeck(source, document);
  }

  protected get writer(): DeckWriter {
    return this.opened.writer;
  }

  /** The changes, for rooms and those who store them. */
  get document(): SharedDocument {
    return this.writer.changes.document;
  }

  free(): void {
    this.opened.free();
  }

  /** Tells the keys of slides that have changed, whoever did it; "" when slides came, went or moved. */
  onChange(tell: (keys: ReadonlySet<string>) => void): () => void {
    return this.opened.onChange(tell);
  }

  /** What follows is a step of its own; letters typed without a pause go on with those before them. */
  checkpoint(isTyping = false): void {
    this.opened.history.step(isTyping);
  }

  canUndo(): boolean {
    return this.opened.history.canUndo();
  }

  canRedo(): boolean {
    return this.opened.history.canRedo();
  }

  undo(): boolean {
    return this.opened.history.undo();
  }

  redo(): boolean {
    return this.opened.history.redo();
  }

  slideCount(): number {
    return this.writer.now.slides().length;
  }

  slideSize(): [width: number, height: number] {
    return this.writer.size;
  }

  /** The scene of a slide; the very same text as long as nothing in it has changed. */
  slideJson(slide: number): string {
    const text = this.opened.sceneText(keyAt(this.writer, slide) ?? '');
    return text || JSON.stringify({ shapes: [] } satisfies SlideScene);
  }

  slideKeys(): string {
    return JSON.stringify(this.writer.now.slides().map(({ key }) => key));
  }

  /** Its title, or else its name in the file. */
  slideName(key: string): string {
    const root = this.writer.now.indexOf(key) < 0 ? undefined : this.writer.now.root(key);
    const title = textOfPlace(root, ['title', 'ctrTitle']).replaceAll('\n', ' ');
    return title || (partOf(root, 'cSld')?.get('name') ?? '');
  }

  slideUid(slide: number): string {
    return keyAt(this.writer, slide) ?? '';
  }

  ensureSlideUid(slide: number): string {
    return this.slideUid(slide);
  }

  slideIndexOf(key: string): number {
    return this.writer.now.indexOf(key);
  }

  slideNotes(slide: number): string {
    return this.writer.now.notes(keyAt(this.writer, slide) ?? '');
  }

  slideLayoutId(slide: number): string {
    return this.writer.now.layoutOf(keyAt(this.writer, slide) ?? '') ?? '';
  }

  /** `number[]`: the places of the slides that are passed over. */
  hiddenSlidesJson(): string {
    const { now } = this.writer;
    const hidden = now.slides().flatMap(({ key }, at) => (now.isHidden(key) ? [at] : []));
    return JSON.stringify(hidden);
  }

  /** Of the slides that were asked for so far. */
  unreadableSlides(): number[] {
    const read = this.opened.known();
    return this.writer.now
      .slides()
      .flatMap(({ key }, at) => (read.has(key) && !read.get(key) ? [at] : []));
  }

  /** `LayoutRecord[]` */
  layoutsJson(): string {
    return JSON.stringify(layoutRecords(this.writer.deck));
  }

  /** `SectionRecord[]` */
  sectionsJson(): string {
    return JSON.stringify(sectionsNow(this.writer));
  }

  /** The design that somebody chose, or else the deck's first master. */
  currentDesignId(): string {
    const { changes, deck } = this.writer;
    return designNow(changes)?.id ?? designsIn(deck)[0]?.id ?? '';
  }

  currentPaletteId(): string {
    return designNow(this.writer.changes)?.palette ?? '';
  }

  /** `DesignRecord[]` */
  designsJson(): string {
    return JSON.stringify(designsIn(this.writer.deck));
  }

  /** The families that text asks for, on the slides that were asked for so far. */
  usedFonts(): string {
    const slides = [...this.opened.known().values()].filter((slide) => slide !== undefined);
    return JSON.stringify(fontsOf(slides));
  }

  mediaNames(): string {
    return JSON.stringify([...this.writer.deck.mediaParts().keys(), ...this.outside.keys()]);
  }

  /** None for a name that the deck does not have. */
  mediaBytes(name: string): Uint8Array {
    const own = this.writer.deck.mediaParts().get(name);
    const bytes = own === undefined ? undefined : this.writer.deck.package.bytes(own);
    const held = this.writer.changes.get(MEDIA)[name];
    if (bytes) return bytes;
    return this.outside.get(name) ?? (held instanceof Uint8Array ? held : new Uint8Array());
  }

  /** The bytes of what lies beside the deck, for `toPptx`. */
  addOutside(name: string, bytes: Uint8Array): void {
    this.outside.set(name, bytes);
  }

  /** The names of all that lies beside the deck. */
  outsideNames(): string[] {
    return outsideNames(this.writer);
  }

  /** Keeps a picture, film or sound within the deck. */
  protected holdMedia(name: string, bytes: Uint8Array): void {
    const { changes } = this.writer;
    changes.edit(EDIT, [], () => changes.set(MEDIA, name, bytes));
  }

  /** Nothing was left out so far: decks come from files alone. */
  placementWarnings(): string[] {
    return [];
  }
}
