import type { EditedDeck } from '../editedDeck.ts';
import { oncePerTable } from '../canvas/shapeKinds.ts';
import { copyShapes, select } from './shapes.ts';

/** A shape that was copied: it is looked for when it is pasted, so it comes as it is then. */
interface CopiedShape {
  /** Its id, or null for the cell of a table. */
  spid: string | null;
  fallbackShape: number;
}

/** Shapes that were copied within this deck. */
export class ShapeClipboard {
  /** Names the last copy, so that what came to the clipboard of the system later is pasted in its place. */
  marker = '';
  /** The key of their slide. */
  #slide = '';
  #copied: CopiedShape[] = [];

  get isEmpty(): boolean {
    return this.#copied.length === 0;
  }

  copy(editor: EditedDeck): boolean {
    const { scene, selection } = editor;
    const chosen = oncePerTable(scene.shapes, selection.all);
    if (chosen.length === 0) return false;
    this.#take(editor, chosen);
    this.marker = crypto.randomUUID();
    return true;
  }

  /** The next paste copies the copies. */
  paste(editor: EditedDeck): number {
    const { slides } = editor;
    const slide = slides.keys.indexOf(this.#slide);
    if (slide < 0) return -1;
    const { shapes } = slides.of(slide);
    const originals = this.#copied.flatMap(({ spid, fallbackShape }) => {
      // The id tells what is gone; only what has none is looked for by its place.
      const found =
        spid === null ? fallbackShape : shapes.findIndex(({ id }) => String(id) === spid);
      return shapes[found] ? found : [];
    });
    if (originals.length === 0) return -1;
    const copies = copyShapes(editor, { slide, shapes: originals });
    if (copies.length === 0) return -1;
    this.#take(editor, copies);
    select(editor, copies);
    return copies.at(-1) ?? -1;
  }

  #take(editor: EditedDeck, shapes: readonly number[]): void {
    this.#slide = editor.slideUid();
    this.#copied = shapes.map((shape) => {
      const { id = 0 } = editor.scene.shapes[shape] ?? {};
      return { spid: id ? String(id) : null, fallbackShape: shape };
    });
  }
}
