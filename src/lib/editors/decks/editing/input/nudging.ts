import { moveShapes } from '../acts/shapes.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { isHidden, isPlaced, oncePerTable } from '../canvas/shapeKinds.ts';
import { movedBy, movingWith } from '../canvas/movedShapes.ts';

/** The deck is told so long after the last key. */
const PAUSE_MS = 220;

const STEPS: Readonly<Record<string, readonly [x: number, y: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
/** EMU: a pixel of 96 to the inch. */
const NEAR = 9525;
const FAR = 95_250;

/** Moves shapes by keys: at once on the canvas, and in the deck once for all keys that follow each other. */
export class Nudging {
  readonly #editor: PresentationEditor;
  #moved = new Set<number>();
  #slide = 0;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(editor: PresentationEditor) {
    this.#editor = editor;
  }

  get isPending(): boolean {
    return this.#moved.size > 0;
  }

  /** False when nothing that is chosen can be moved. */
  nudge(key: string, isFar: boolean): boolean {
    const { scene, selection, slides, current } = this.#editor;
    const [x = 0, y = 0] = STEPS[key] ?? [];
    const chosen = selection.all.filter((order) => {
      const shape = scene.shapes[order];
      return isPlaced(shape) && !shape.locked && !isHidden(scene, shape);
    });
    if (chosen.length === 0) return false;
    const step = isFar ? FAR : NEAR;
    const moving = new Set(movingWith(scene.shapes, chosen));
    slides.show(current, movedBy(scene.shapes, moving, [x * step, y * step]));
    this.#slide = current;
    for (const shape of chosen) this.#moved.add(shape);
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => this.write(), PAUSE_MS);
    this.#editor.render();
    return true;
  }

  write(): void {
    clearTimeout(this.#timer);
    if (!this.isPending) return;
    const { slides } = this.#editor;
    const { shapes } = slides.of(this.#slide);
    const moved = oncePerTable(shapes, [...this.#moved]);
    this.#moved.clear();
    slides.renew(this.#slide);
    const isWritten = this.#editor.edit((core) =>
      moveShapes(core, this.#slide, shapes, moved, [0, 0]),
    );
    if (!isWritten) this.#editor.refresh();
  }
}
