import { duplicateSlide } from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import { oncePerTable } from '../canvas/shapeKinds.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { copyShapes, select } from './shapes.ts';

/** A shape that was copied: it is looked for when it is pasted, so it comes as it is then. */
interface CopiedShape {
  /** Its id, or null for the cell of a table. */
  spid: string | null;
  fallbackShape: number;
}

/** What was copied within this deck: some shapes of a slide, or the slide. */
export class DeckClipboard {
  /** Names the last copy, so that what came to the clipboard of the system later is pasted in its place. */
  marker = '';
  /** The key of the slide. */
  slide = '';
  #shapes: CopiedShape[] | undefined;
  #pasting = Promise.resolve();

  copyShapes(editor: EditedDeck): boolean {
    const { scene, selection } = editor;
    const chosen = oncePerTable(scene.shapes, selection.all);
    if (chosen.length > 0) this.take(editor, chosen);
    return chosen.length > 0;
  }

  copySlide(key: string, marker: string = crypto.randomUUID()): void {
    this.marker = marker;
    this.slide = key;
    this.#shapes = undefined;
  }

  get isSlide(): boolean {
    return this.#shapes === undefined;
  }

  /** Whether there was anything left to paste. */
  paste(editor: EditedDeck): boolean {
    return this.#shapes ? this.pasteShapes(editor) >= 0 : this.#pasteSlide(editor);
  }

  /** The next paste copies the copies. Answers the place of the last one. */
  pasteShapes(editor: EditedDeck): number {
    const { slides } = editor;
    const slide = slides.keys.indexOf(this.slide);
    const originals = this.shapesIn(editor);
    if (originals.length === 0) return -1;
    const copies = copyShapes(editor, { slide, shapes: originals });
    if (copies.length === 0) return -1;
    this.take(editor, copies, this.marker);
    select(editor, copies);
    return copies.at(-1) ?? -1;
  }

  #pasteSlide(editor: EditedDeck): boolean {
    const { slides } = editor;
    if (!slides.keys.includes(this.slide)) return false;
    const made = editor.edit((core) => duplicateSlide(core, this.slide, editor.slideUid()));
    if (made) editor.goto(editor.slideIndexOfUid(made));
    return made !== '';
  }

  /** Pastes something that takes a while, once all that was pasted before has come. */
  whenFree(paste: () => Promise<void>): void {
    this.#pasting = this.#pasting
      .then(paste)
      .catch((error: unknown) => console.warn('[slides] pasting failed', error));
  }

  /** The places of the copied shapes on their slide, as far as they are still there. */
  shapesIn({ slides }: EditedDeck): number[] {
    const { shapes } = slides.of(slides.keys.indexOf(this.slide));
    return (this.#shapes ?? []).flatMap(({ spid, fallbackShape }) => {
      // The id tells what is gone; only what has none is looked for by its place.
      const found =
        spid === null ? fallbackShape : shapes.findIndex(({ id }) => String(id) === spid);
      return shapes[found] ? found : [];
    });
  }

  /** Shapes of the slide in sight. */
  take(editor: EditedDeck, shapes: readonly number[], marker: string = crypto.randomUUID()): void {
    this.marker = marker;
    this.slide = editor.slideUid();
    this.#shapes = shapes.map((shape) => {
      const { id = 0 } = editor.scene.shapes[shape] ?? {};
      return { spid: id ? String(id) : null, fallbackShape: shape };
    });
  }
}
