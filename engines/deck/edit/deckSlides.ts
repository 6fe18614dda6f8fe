import type { AnimationStep } from '../scene.ts';
import { DeckReading } from './deckReading.ts';
import type { DesignLook } from './records.ts';
import { chooseDesign } from './slides/chooseDesign.ts';
import {
  addSlide,
  addSlideAfter,
  deleteSlide,
  duplicateSlide,
  moveSlide,
  setLayout,
  setNotes,
} from './slides/editSlides.ts';
import { importSlides } from './importSlides.ts';
import { addSection, deleteSection } from './slides/editSections.ts';
import { sectionsNow } from './now/sections.ts';
import { addStep, changeStep, moveStep, removeStep } from './slides/steps.ts';
import { keyAt, setProperty } from './writer.ts';

/** How slides come, go and change. What adds one answers its key, and "" when it did not. */
export class DeckSlides extends DeckReading {
  /** Behind that slide, or first for ""; its layout follows from the one before. */
  addSlideAfter(key: string): string {
    return addSlideAfter(this.writer, key);
  }

  addSlideAfterWithLayout(key: string, layoutId: string): string {
    return addSlide(this.writer, key, layoutId);
  }

  duplicateSlideByKey(key: string): string {
    return duplicateSlide(this.writer, key);
  }

  /** The slides of another `.pptx`, with the design that is here. Answers the key of the first one. */
  importSlidesFrom(bytes: Uint8Array, behind: string): string {
    return importSlides(this.writer, bytes, behind);
  }

  /** Puts a copy of another slide in the place of this one. */
  replaceSlideByKey(key: string, by: string): string {
    const made = duplicateSlide(this.writer, by, key);
    if (made !== '') deleteSlide(this.writer, key);
    return made;
  }

  /** "" for the beginning. */
  moveSlide(key: string, behind: string): boolean {
    return moveSlide(this.writer, key, behind);
  }

  deleteSlideByKey(key: string): boolean {
    return deleteSlide(this.writer, key);
  }

  setSlideHidden(key: string, hidden: boolean): boolean {
    return this.writer.now.isHidden(key) !== hidden && this.#set(key, 'hidden', hidden ? '1' : '0');
  }

  setSlideLayout(key: string, layoutId: string): boolean {
    return setLayout(this.writer, key, layoutId);
  }

  /** Six digits; "" for that of the layout. */
  setSlideBackground(slide: number, colour: string): boolean {
    return this.#set(this.slideUid(slide), 'background', colour);
  }

  setSlideNotes(slide: number, text: string): boolean {
    return setNotes(this.writer, slide, text);
  }

  /** Answers its id. It begins with this slide and ends before the next one. */
  addSection(key: string, name: string): string {
    return addSection(this.writer, key, name);
  }

  renameSection(id: string, name: string): boolean {
    const isThere = sectionsNow(this.writer).some((one) => one.id === id);
    return isThere && name.trim() !== '' && addSection(this.writer, id, name) !== '';
  }

  deleteSection(id: string): boolean {
    return deleteSection(this.writer, id);
  }

  /** The kinds of scenes; "" takes it away. */
  setTransition(slide: number, kind: string, direction: string): boolean {
    return this.#set(this.slideUid(slide), 'transition', kind && `${kind},${direction}`);
  }

  /** Class, effect and trigger as `AnimationStep` has them. Answers its place among the steps of the slide. */
  addAnimation(slide: number, shape: number, cls: number, effect: number, trig: number): number {
    const step: AnimationStep = { spid: shape, id: effect, cls, trig };
    return addStep(this.writer, keyAt(this.writer, slide), step);
  }

  removeAnimation(slide: number, step: number): boolean {
    return removeStep(this.writer, keyAt(this.writer, slide), step);
  }

  moveAnimation(slide: number, step: number, to: number): boolean {
    return moveStep(this.writer, keyAt(this.writer, slide), step, to);
  }

  setAnimation(
    slide: number,
    step: number,
    change: { trig?: number; dur?: number; d?: number },
  ): boolean {
    return changeStep(this.writer, keyAt(this.writer, slide), step, change);
  }

  /** Gives the master colours and fonts. */
  setDesign(id: string, paletteId: string, look: DesignLook): boolean {
    return chooseDesign(this.writer, { id, palette: paletteId, look });
  }

  #set(key: string, name: string, value: string): boolean {
    return key !== '' && setProperty(this.writer, key, name, value);
  }
}
