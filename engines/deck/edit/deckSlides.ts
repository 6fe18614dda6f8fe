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
  setBackground,
  setHidden,
  setLayout,
  setNotes,
  setTransition,
} from './slides/editSlides.ts';
import { importSlides } from './importSlides.ts';
import { addSection, deleteSection, renameSection } from './slides/editSections.ts';
import { addStep, changeStep, moveStep, removeStep } from './slides/steps.ts';
import { keyAt } from './writer.ts';

/** How slides come, go and change. What adds one answers its key, and "" when it did not. */
export class DeckSlides extends DeckReading {
  /** Behind that slide, or first for ""; its layout follows from the one before. */
  addSlideAfter(key: string): string {
    return addSlideAfter(this, key);
  }

  addSlideAfterWithLayout(key: string, layoutId: string): string {
    return addSlide(this, key, layoutId);
  }

  duplicateSlideByKey(key: string): string {
    return duplicateSlide(this, key);
  }

  /** The slides of another `.pptx`, with the design that is here. Answers the key of the first one. */
  importSlidesFrom(bytes: Uint8Array, behind: string): string {
    return importSlides(this, bytes, behind);
  }

  /** Puts a copy of another slide in the place of this one. */
  replaceSlideByKey(key: string, by: string): string {
    const made = duplicateSlide(this, by, key);
    if (made !== '') deleteSlide(this, key);
    return made;
  }

  /** "" for the beginning. */
  moveSlide(key: string, behind: string): boolean {
    return moveSlide(this, key, behind);
  }

  deleteSlideByKey(key: string): boolean {
    return deleteSlide(this, key);
  }

  setSlideHidden(key: string, hidden: boolean): boolean {
    return setHidden(this, key, hidden);
  }

  setSlideLayout(key: string, layoutId: string): boolean {
    return setLayout(this, key, layoutId);
  }

  /** Six digits; "" for that of the layout. */
  setSlideBackground(slide: number, colour: string): boolean {
    return setBackground(this, this.slideUid(slide), colour);
  }

  setSlideNotes(slide: number, text: string): boolean {
    return setNotes(this, slide, text);
  }

  /** Answers its id. It begins with this slide and ends before the next one. */
  addSection(key: string, name: string): string {
    return addSection(this, key, name);
  }

  renameSection(id: string, name: string): boolean {
    return renameSection(this, id, name);
  }

  deleteSection(id: string): boolean {
    return deleteSection(this, id);
  }

  /** The kinds of scenes; "" takes it away. */
  setTransition(slide: number, kind: string, direction: string): boolean {
    return setTransition(this, this.slideUid(slide), kind, direction);
  }

  /** Class, effect and trigger as `AnimationStep` has them. Answers its place among the steps of the slide. */
  addAnimation(slide: number, shape: number, cls: number, effect: number, trig: number): number {
    const step: AnimationStep = { spid: shape, id: effect, cls, trig };
    return addStep(this, keyAt(this, slide), step);
  }

  removeAnimation(slide: number, step: number): boolean {
    return removeStep(this, keyAt(this, slide), step);
  }

  moveAnimation(slide: number, step: number, to: number): boolean {
    return moveStep(this, keyAt(this, slide), step, to);
  }

  setAnimation(
    slide: number,
    step: number,
    change: { trig?: number; dur?: number; d?: number },
  ): boolean {
    return changeStep(this, keyAt(this, slide), step, change);
  }

  /** Gives the master colours and fonts. */
  setDesign(id: string, paletteId: string, look: DesignLook): boolean {
    return chooseDesign(this, { id, palette: paletteId, look });
  }
}
