import { pixelRatioOf } from '../canvas/fitCanvas.ts';
import type { SnapGuides } from '../canvas/snapping.ts';
import type { Point } from '../canvas/turning.ts';
import { blockOf, openBlock } from '../acts/blocks.ts';
import { isForText } from '../acts/words.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { playMedia } from './playMedia.ts';
import { pressMeaning } from './pressMeaning.ts';
import { ShapeDrag } from './shapeDrag.ts';
import { shapesInBand } from './shapesInBand.ts';

/** In pixels of the page, from the corner of the window. */
export interface PagePoint {
  x: number;
  y: number;
}

/** A frame that somebody draws around shapes, in canvas pixels. */
export interface Band {
  from: Point;
  to: Point;
  /** What was chosen stays so. */
  add: boolean;
}

/** A band no larger than this is a click. */
const LEAST_BAND = 4;

/** What a pointer does on the canvas, from press to release. */
export class Pointing {
  band: Band | undefined;
  readonly #editor: PresentationEditor;
  #drag: ShapeDrag | undefined;
  #isChoosingText = false;
  /** A press on the selected shape that ends where it began writes there, */
  #caretAt: { shape: number; at: Point; isTouch: boolean } | undefined;
  /** or takes the shape below. */
  #below: number | undefined;

  constructor(editor: PresentationEditor) {
    this.#editor = editor;
  }

  get guides(): SnapGuides {
    return this.#drag?.guides ?? {};
  }

  /** Keys have to wait until the pointer lets go. */
  get isHolding(): boolean {
    return this.band !== undefined || this.#drag !== undefined;
  }

  get isBusy(): boolean {
    return this.isHolding || this.#isChoosingText;
  }

  get isDragging(): boolean {
    return this.#drag?.hasMoved ?? false;
  }

  down(event: PointerEvent): void {
    if (event.button !== 0 || !event.isPrimary) return;
    const editor = this.#editor;
    const { canvas, input, preview, text } = editor;
    // The focus goes where the editor puts it.
    event.preventDefault();
    capture(canvas, event.pointerId);
    this.#caretAt = undefined;
    this.#below = undefined;
    input.leaves = false;
    input.settle();
    preview.stop();
    if (!text) return;
    editor.liftPen();
    const at = pointOn(canvas, event);
    if (!playMedia(editor, at)) {
      canvas.style.cursor = this.#press(at, event);
    }
    input.focus();
    input.showFocus();
    editor.render();
    editor.told();
  }

  /** Answers the cursor. */
  #press(at: Point, event: PointerEvent): string {
    const { selection, scene, text, readOnly } = this.#editor;
    const { shiftKey: shift, altKey: alt } = event;
    const isTouch = event.pointerType !== 'mouse';
    const under = selection.shapesAt(...at);
    if (readOnly) return this.#chooseText(at, under[0]) ? 'text' : 'default';
    const meaning = pressMeaning({
      shapes: scene.shapes,
      under,
      single: selection.all.length > 1 ? undefined : selection.selected,
      writing: text?.caret?.shape,
      isOnHandle: selection.handleAt(...at, isTouch) !== undefined,
      isTouch,
      shift,
      alt,
    });
    switch (meaning.does) {
      case 'pull':
        return selection.hitHandle(...at, isTouch) ? this.#drags(at) : 'default';
      case 'choose':
        text?.leave();
        selection.press(meaning.shape, { shift, alt });
        return 'default';
      case 'move':
        if (meaning.chooses === 'alone') selection.choose([meaning.shape]);
        else if (meaning.chooses !== 'nothing') selection.press(meaning.shape, { shift, alt });
        else this.#caretAt = { shape: meaning.shape, at, isTouch };
        this.#below = meaning.below;
        return this.#move(meaning.shape, at);
      default:
    }
    const { shape } = meaning;
    if (this.#chooseText(at, shape)) {
      selection.press(text?.caret?.shape ?? -1, { shift, alt });
      return 'text';
    }
    if (shape !== undefined) {
      this.#below = meaning.below;
      selection.press(shape, { shift, alt });
      return this.#move(shape, at);
    }
    if (!shift) selection.deselect();
    this.band = { from: at, to: at, add: shift };
    return 'default';
  }

  #chooseText(at: Point, shape: number | undefined): boolean {
    const { text, view, readOnly } = this.#editor;
    if (!readOnly && blockOf(this.#editor, shape) !== undefined) return false;
    this.#isChoosingText = text?.pointerDown(...view, ...at, shape ?? null) ?? false;
    return this.#isChoosingText;
  }

  #move(shape: number, at: Point): string {
    const { selection } = this.#editor;
    // Shift can have taken it away again, and nobody moves what is locked.
    const isMoved = selection.all.includes(shape) && selection.beginMoveOf(shape, ...at);
    return isMoved ? this.#drags(at) : 'default';
  }

  #drags(at: Point): string {
    this.#editor.text?.leave();
    this.#drag = new ShapeDrag(this.#editor, at);
    return 'move';
  }

  move(event: PointerEvent): void {
    const editor = this.#editor;
    const { canvas, selection, text, view, readOnly } = editor;
    const at = pointOn(canvas, event);
    if (this.band) {
      this.band = { ...this.band, to: at };
      editor.render();
    } else if (this.#drag) {
      this.#drag.to(at, event);
      editor.render();
    } else if (this.#isChoosingText) {
      text?.pointerMove(...view, ...at);
      editor.render();
    } else if (!readOnly && event.pointerType === 'mouse') {
      canvas.style.cursor = selection.hoverCursor(...at) ?? 'default';
      this.hover(selection.shapeAt(...at));
    }
  }

  hover(shape?: number): void {
    const { selection } = this.#editor;
    if (selection.hover === shape) return;
    selection.hover = shape;
    this.#editor.render();
  }

  up(): void {
    const editor = this.#editor;
    if (this.band) this.#endBand(this.band);
    else if (this.#drag) this.#endDrag(this.#drag);
    else if (this.#isChoosingText) {
      this.#isChoosingText = false;
      editor.text?.pointerUp();
      editor.told();
    }
  }

  #endDrag(drag: ShapeDrag): void {
    const editor = this.#editor;
    const { text, view, selection, input } = editor;
    this.#drag = undefined;
    editor.canvas.style.cursor = 'default';
    const dragged = selection.dragged ?? -1;
    if (drag.end()) {
      editor.told();
      return;
    }
    const { shape, at, isTouch } = this.#caretAt ?? {};
    if (blockOf(editor, dragged) !== undefined) {
      // A second tap is what a double click is elsewhere.
      if (isTouch) openBlock(editor, dragged);
    } else if (at && shape !== undefined && text?.pointerDown(...view, ...at, shape))
      text.pointerUp();
    else if (selection.all.length === 1 && isForText(editor.scene.shapes[dragged])) {
      editor.writeIn(dragged);
    } else if (this.#below !== undefined) selection.choose([this.#below]);
    this.#caretAt = undefined;
    this.#below = undefined;
    input.focus();
    input.showFocus();
    editor.render();
    editor.told();
  }

  #endBand({ from, to, add }: Band): void {
    const editor = this.#editor;
    const { canvas, scene, view, selection } = editor;
    this.band = undefined;
    const least = LEAST_BAND * pixelRatioOf(canvas);
    const isClick = [0, 1].every((axis) => Math.abs((from[axis] ?? 0) - (to[axis] ?? 0)) <= least);
    const onSlide = ([x, y]: Point): Point => [x / view[3], y / view[3]];
    const caught = isClick ? [] : shapesInBand(scene, onSlide(from), onSlide(to));
    if (caught.length > 0) {
      editor.selectShapes([...new Set([...(add ? selection.all : []), ...caught])]);
    } else editor.render();
  }

  /** What the second and third click of a row do. */
  click(event: MouseEvent): void {
    const editor = this.#editor;
    const { text, view, selection, readOnly, canvas, input } = editor;
    // Only the tap itself may bring up the keyboard of a phone.
    input.focus();
    if (event.detail < 2 || !text || (readOnly && !text.caret)) return;
    if (!text.caret) {
      const at = pointOn(canvas, event);
      const shape = selection.shapeAt(...at);
      if (shape === undefined || editor.scene.shapes[shape]?.awaits === 'picture') return;
      editor.writeIn(shape);
      return;
    }
    if (event.detail === 2) text.selectWord(...view);
    else text.selectLine(...view);
    editor.render();
    editor.told();
  }
}

function capture(canvas: HTMLCanvasElement, pointer: number): void {
  try {
    canvas.setPointerCapture(pointer);
  } catch {
    // The pointer is gone already; its release comes to the window in any case.
  }
}

/** In pixels of the canvas. */
export function pointOn(canvas: HTMLCanvasElement, { clientX, clientY }: MouseEvent): Point {
  const { left, top, width, height } = canvas.getBoundingClientRect();
  return [
    ((clientX - left) * canvas.width) / (width || 1),
    ((clientY - top) * canvas.height) / (height || 1),
  ];
}
