import { setFrame } from '@dovrane/engines/deck/edit/shapes/frames.ts';
import { flipped, setLook } from '@dovrane/engines/deck/edit/shapes/setLook.ts';
import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { pixelRatioOf } from '../canvas/fitCanvas.ts';
import type { ShapeFrame } from '../canvas/handles.ts';
import { isLine, isPlaced, oncePerTable } from '../canvas/shapeKinds.ts';
import { snapLinesOf, snapped, type SnapGuides, type SnapLines } from '../canvas/snapping.ts';
import { boxAroundTurned, type Point } from '../canvas/turning.ts';
import { moveShapes } from '../acts/shapes.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { movedBy, movingWith, withCellSize } from '../canvas/movedShapes.ts';

/** Pixels of the page. */
const NEAR = 6;
/** Canvas pixels that a hand that only clicks may tremble. */
const STILL = 3;

/** Shapes that follow the pointer. Only the canvas shows it; the deck is told once, at the end. */
export class ShapeDrag {
  guides: SnapGuides = {};
  readonly #editor: PresentationEditor;
  readonly #shapes: readonly SceneShape[];
  readonly #slide: number;
  readonly #dragged: number;
  readonly #moving: ReadonlySet<number>;
  #lines: SnapLines | undefined;
  readonly #start: Point;
  #frame: ShapeFrame | undefined;

  /** Begins with what the selection has begun to drag. */
  constructor(editor: PresentationEditor, start: Point) {
    const { selection, scene, current } = editor;
    this.#editor = editor;
    this.#start = start;
    this.#shapes = scene.shapes;
    this.#slide = current;
    this.#dragged = selection.dragged ?? -1;
    const moving = movingWith(scene.shapes, [...selection.all, this.#dragged]);
    this.#moving = new Set(moving.filter((shape) => !scene.shapes[shape]?.locked));
  }

  get hasMoved(): boolean {
    return this.#frame !== undefined;
  }

  to(at: Point, { shiftKey, ctrlKey, metaKey }: MouseEvent): void {
    const { selection, slides, canvas } = this.#editor;
    const ratio = pixelRatioOf(canvas);
    const [x, y] = this.#start;
    const isStill = Math.hypot(at[0] - x, at[1] - y) < STILL * ratio;
    const from = selection.originalGeom;
    const frame = selection.update(...at, shiftKey);
    if (!from || !frame || (isStill && !this.#frame)) return;
    const isFirst = !this.#frame;
    this.#frame = frame;
    if (isFirst) this.#editor.told();
    if (selection.movingShape) {
      const isFree = ctrlKey || metaKey;
      const [dx, dy] = this.#snap([frame.x - from.x, frame.y - from.y], isFree);
      this.#frame = { ...frame, x: from.x + dx, y: from.y + dy };
      slides.show(this.#slide, movedBy(this.#shapes, this.#moving, [dx, dy]));
      return;
    }
    const shape = this.#shapes[this.#dragged];
    slides.show(
      this.#slide,
      shape?.cell
        ? withCellSize(this.#shapes, this.#dragged, frame)
        : this.#shapes.map((one) => (one === shape ? { ...one, ...frame } : one)),
    );
  }

  /** The guides show what the shapes have met. */
  #snap([dx, dy]: Point, isFree: boolean): Point {
    this.guides = {};
    if (isFree) return [dx, dy];
    const { scene, slides, view, canvas } = this.#editor;
    this.#lines ??= snapLinesOf({ ...scene, shapes: [...this.#shapes] }, slides.size, this.#moving);
    const boxes = [...this.#moving].flatMap((order) => {
      const shape = this.#shapes[order];
      return isPlaced(shape) ? boxAroundTurned({ ...shape, x: shape.x + dx, y: shape.y + dy }) : [];
    });
    const near = (NEAR * pixelRatioOf(canvas)) / view[3];
    const { by, guides } = snapped(boxes, this.#lines, near);
    this.guides = guides;
    return [dx + by[0], dy + by[1]];
  }

  /** Writes it into the deck; false when it was only a click. */
  end(): boolean {
    const { selection, slides } = this.#editor;
    const from = selection.originalGeom;
    const frame = this.#frame;
    const isMove = selection.movingShape;
    selection.end();
    if (!from || !frame) return false;
    slides.renew(this.#slide);
    const by: Point = [frame.x - from.x, frame.y - from.y];
    const isWritten = isMove ? this.#writeMove(by) : this.#writeFrame(frame);
    // What the deck refuses is seen where it was.
    if (!isWritten) this.#editor.refresh();
    return true;
  }

  #writeMove(by: Point): boolean {
    if (by[0] === 0 && by[1] === 0) return false;
    const moved = oncePerTable(this.#shapes, [...this.#moving]);
    return this.#editor.edit((core) => moveShapes(core, this.#slide, this.#shapes, moved, by));
  }

  #writeFrame({ x, y, w, h, rot, fliph, flipv }: ShapeFrame): boolean {
    const shape = this.#shapes[this.#dragged];
    const isTurnedOver =
      shape !== undefined &&
      isLine(shape) &&
      ((shape.fliph ?? 0) !== (fliph ?? 0) || (shape.flipv ?? 0) !== (flipv ?? 0));
    return this.#editor.edit((core) => {
      const at = [this.#slide, this.#dragged] as const;
      const isSet = setFrame(core, ...at, { x, y, w, h, rot });
      const isFlipped =
        isTurnedOver && setLook(core, ...at, 'flip', flipped(fliph === 1, flipv === 1));
      return isSet || isFlipped;
    });
  }
}
