import { mediaBytes, mediaNames } from './media.ts';
import { designNow, designsIn } from './now/designs.ts';
import { layoutRecords } from './now/layouts.ts';
import { sectionsNow } from './now/sections.ts';
import { OpenDeck } from './openDeck.ts';
import {
  currentDesign,
  hiddenSlides,
  slideKeys,
  slideName,
  unreadableSlides,
  usedFonts,
} from './reading.ts';
import { keyAt } from './writer.ts';

/** What a deck says of itself. Slides are numbered from 0; answers that end in “Json” are texts of `records.ts`. */
export class DeckReading extends OpenDeck {
  /** What follows is a step of its own; letters typed without a pause go on with those before them. */
  checkpoint(isTyping = false): void {
    this.history.step(isTyping);
  }

  canUndo(): boolean {
    return this.history.canUndo();
  }

  canRedo(): boolean {
    return this.history.canRedo();
  }

  undo(): boolean {
    return this.history.undo();
  }

  redo(): boolean {
    return this.history.redo();
  }

  slideCount(): number {
    return this.now.slides().length;
  }

  slideSize(): [width: number, height: number] {
    return this.size;
  }

  /** The scene of a slide; the very same text as long as nothing in it has changed. */
  slideJson(slide: number): string {
    return this.sceneText(keyAt(this, slide) ?? '') || '{"shapes":[]}';
  }

  slideKeys(): string {
    return JSON.stringify(slideKeys(this));
  }

  /** Its title, or else its name in the file. */
  slideName(key: string): string {
    return slideName(this, key);
  }

  slideUid(slide: number): string {
    return keyAt(this, slide) ?? '';
  }

  ensureSlideUid(slide: number): string {
    return this.slideUid(slide);
  }

  slideIndexOf(key: string): number {
    return this.now.indexOf(key);
  }

  slideNotes(slide: number): string {
    return this.now.notes(this.slideUid(slide));
  }

  slideLayoutId(slide: number): string {
    return this.now.layoutOf(this.slideUid(slide)) ?? '';
  }

  /** `number[]`: the places of the slides that are passed over. */
  hiddenSlidesJson(): string {
    return JSON.stringify(hiddenSlides(this));
  }

  /** Of the slides that were asked for so far. */
  unreadableSlides(): number[] {
    return unreadableSlides(this);
  }

  /** `LayoutRecord[]` */
  layoutsJson(): string {
    return JSON.stringify(layoutRecords(this.deck));
  }

  /** `SectionRecord[]` */
  sectionsJson(): string {
    return JSON.stringify(sectionsNow(this));
  }

  /** The design that somebody chose, or else the deck's first master. */
  currentDesignId(): string {
    return designNow(this.changes)?.id ?? currentDesign(this)?.id ?? '';
  }

  currentPaletteId(): string {
    return designNow(this.changes)?.palette ?? '';
  }

  /** `DesignRecord[]` */
  designsJson(): string {
    return JSON.stringify(designsIn(this.deck));
  }

  /** The families that text asks for, on the slides that were asked for so far. */
  usedFonts(): string {
    return JSON.stringify(usedFonts(this));
  }

  mediaNames(): string {
    return JSON.stringify(mediaNames(this));
  }

  /** None for a name that the deck does not have. */
  mediaBytes(name: string): Uint8Array {
    return mediaBytes(this, name);
  }

  /** Nothing was left out of a deck that comes from a file. */
  placementWarnings(): string[] {
    return [];
  }
}
