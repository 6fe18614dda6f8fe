import {
  extendTextSelection,
  startTextSelection,
  type TextDrag,
} from '@dovrane/engines/graphics/canvas/chooseText.ts';
import type { DrawingEngine } from '@dovrane/engines/graphics/canvas/drawingEngine.ts';
import { takeEngineShape } from '@dovrane/engines/graphics/canvas/engineScene.ts';
import { KNOB } from '@dovrane/engines/graphics/canvas/handles.ts';
import type { DvgShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { translateShape } from '@dovrane/engines/graphics/shapes/place.ts';
import { readCellId } from '@dovrane/engines/graphics/tables/cells.ts';
import { endDrawing } from '../gestures/drawShape.ts';
import { choosePressed, enterShape } from '../gestures/handlePointer.ts';
import { dragFrom, movedBy } from '../gestures/moveShapes.ts';
import { snapPoint } from '../gestures/snapping.ts';
import { beginRotation } from '../gestures/transform.ts';
import type { MoveDrag } from '../state/gesture.ts';
import { toScene, toSurface } from '../view/view.ts';
import type { CanvasWork } from './canvasWork.svelte.ts';

/** What the pointer does from a press to its release. */
type Mode =
  | { does: 'resize' | 'create' | 'erase' | 'marquee' }
  | { does: 'drag'; drag: MoveDrag }
  | { does: 'pan'; from: Point; pan: Point }
  | { does: 'choose'; drag: TextDrag | null; at?: Point }
  | { does: 'line'; table: string; line: TableLine; from: Point };

type TableLine = NonNullable<ReturnType<DrawingEngine['tableLineAt']>>;

export interface CanvasPress {
  /** In pixels of the view. */
  at: Point;
  shift: boolean;
  alt: boolean;
  clicks: number;
  /** Moves the view, whatever the tool. */
  pans: boolean;
  isTouch: boolean;
}

const [REACH, TOUCH_REACH] = [8, 22];
/** How near an edge the view follows, and how far in a frame. */
const [EDGE, STEP] = [32, 10];

/** Turns what the pointer does into changes of the drawing. */
export class CanvasPointer {
  readonly #work: CanvasWork;
  #mode: Mode | undefined;

  constructor(work: CanvasWork) {
    this.#work = work;
  }

  press({ at, shift, alt, clicks, pans, isTouch }: CanvasPress): void {
    const work = this.#work;
    const { engine, board } = work;
    if (!engine) return;
    const { x, y } = at;
    const hit = engine.hitTestId(x, y);
    if (work.written !== null) {
      if (isWithin(engine, work.written, hit, at)) {
        // With Alt, the same is written in several places.
        if (alt && !shift) return work.addExtraCaret(engine.hitTestIndexAt(x, y));
        work.clearExtraCarets();
        if (alt) return;
        const drag = startTextSelection(engine, [x, y], { clicks, extend: shift });
        this.#mode = { does: 'choose', drag };
        return work.input.follow();
      }
      work.stop();
    }
    if (pans || board.isSpaceHeld || board.tool === 'hand') {
      this.#mode = { does: 'pan', from: at, pan: board.pan };
      return;
    }
    const shape = board.byId.get(hit ?? '');
    const isFree = shape !== undefined && !shape.locked;
    if (isFree && shape.kind === 'text' && board.tool === 'text') return this.#enter(shape, at);
    if (board.tool === 'eraser') return this.#begin('erase', engine.beginErase(x, y));
    if (board.tool !== 'select') {
      const isPlaced = board.tool === 'pen' || board.tool === 'text';
      const from = toSurface(board, snapPoint(board, toScene(board, at), isPlaced));
      return this.#begin('create', engine.beginCreate(from.x, from.y));
    }
    if (isFree && clicks >= 2) return this.#enter(shape, at);
    const reach = isTouch ? TOUCH_REACH : REACH;
    const handle = engine.handleAt(x, y, reach);
    const chosen = board.byId.get(engine.selectedId() ?? '');
    if (handle === KNOB && chosen) return beginRotation(board, chosen, { at: toScene(board, at) });
    if (handle !== null) return this.#begin('resize', engine.beginResize(handle));
    const line = isFree ? engine.tableLineAt(shape.id, x, y, reach / 2) : null;
    if (isFree && line) {
      this.#mode = { does: 'line', table: shape.id, line, from: at };
      return;
    }
    if (isFree) {
      const isChosen = choosePressed(board, shape, shift);
      engine.setSelectedSet([...board.chosen]);
      const drag = isChosen ? dragFrom(board, toScene(board, at)) : undefined;
      this.#mode = drag && engine.beginDrag(x, y) ? { does: 'drag', drag } : undefined;
      return;
    }
    if (!shift) board.choose([]);
    this.#begin('marquee', engine.beginMarquee(x, y));
  }

  #begin(does: 'resize' | 'create' | 'erase' | 'marquee', begins: boolean): void {
    this.#mode = begins ? { does } : undefined;
  }

  /** What it consists of: the words of a text, a cell, the points of a path. */
  #enter(shape: DvgShape, at: Point): void {
    const work = this.#work;
    const { engine } = work;
    const [row, column] = engine?.cellAt(shape.id, at.x, at.y) ?? [];
    const isText = shape.kind === 'text' && shape.pathId === undefined;
    const id = isText ? shape.id : `${shape.id}|${row}|${column}`;
    if (!isText && row === undefined) return enterShape(work.board, shape);
    if (work.write(id)) engine?.editorSelectWordAt(at.x, at.y);
    work.input.follow();
  }

  /** Of what a press would take hold of; nothing over anything else. */
  cursorAt({ x, y }: Point): string | null {
    const { engine, board, written } = this.#work;
    if (!engine || written !== null || board.tool !== 'select') return null;
    const handle = engine.handleAt(x, y, REACH);
    if (handle !== null) return engine.cursorForHandle(handle);
    const lines = board.shapes.flatMap(({ id, kind, hidden }) => {
      const line = kind === 'table' && !hidden && engine.tableLineAt(id, x, y, REACH / 2);
      return line ? [{ id, line }] : [];
    });
    const hit = lines.length > 0 ? engine.hitTestId(x, y) : null;
    const found = lines.find(({ id }) => id === hit)?.line;
    return found ? (found.column === undefined ? 'row-resize' : 'col-resize') : null;
  }

  /** With Alt, shapes stay under the pointer, whatever they could stand in line with. */
  move({ x, y }: Point, isFree: boolean): void {
    const { engine, board, input } = this.#work;
    const mode = this.#mode;
    if (!engine || !mode) return;
    board.isInHand = true;
    switch (mode.does) {
      case 'pan':
        board.pan = { x: mode.pan.x + x - mode.from.x, y: mode.pan.y + y - mode.from.y };
        return;
      case 'choose':
        this.#mode = { ...mode, at: { x, y } };
        if (mode.drag) extendTextSelection(engine, mode.drag, [x, y]);
        return input.follow();
      case 'line': {
        const { table, line, from } = mode;
        const zoom = engine.getZoom();
        if (line.column !== undefined) {
          return engine.tableSetColWidth(table, line.column, line.size + (x - from.x) / zoom);
        }
        return engine.tableSetRowHeight(table, line.row, line.size + (y - from.y) / zoom);
      }
      case 'drag': {
        const { start } = mode.drag;
        const { dx, dy } = movedBy(board, mode.drag, toScene(board, { x, y }), isFree);
        const to = toSurface(board, { x: start.x + dx, y: start.y + dy });
        return engine.dragTo(to.x, to.y);
      }
      case 'resize':
      case 'create': {
        const isPen = mode.does === 'create' && board.tool === 'pen';
        const chosen = new Set(mode.does === 'resize' ? board.chosen : []);
        const place = snapPoint(board, toScene(board, { x, y }), isFree || isPen, chosen);
        const to = toSurface(board, place);
        return mode.does === 'resize'
          ? engine.resizeTo(to.x, to.y)
          : engine.extendCreate(to.x, to.y);
      }
      case 'erase':
        return engine.extendErase(x, y);
      case 'marquee':
        return engine.extendMarquee(x, y);
    }
  }

  /** Once a frame: the view follows whoever chooses letters up to its edge. */
  frame(): void {
    const { engine, board, input } = this.#work;
    const mode = this.#mode;
    if (!engine || mode?.does !== 'choose' || !mode.drag || !mode.at) return;
    const { x, y } = mode.at;
    const { pan, zoom, size } = board;
    const step = (place: number, length: number) =>
      place < EDGE ? STEP : place > length - EDGE ? -STEP : 0;
    const [dx, dy] = [step(x, size.w), step(y, size.h)];
    if (dx === 0 && dy === 0) return;
    board.pan = { x: pan.x + dx, y: pan.y + dy };
    engine.setView({ ...board.pan, zoom });
    extendTextSelection(engine, mode.drag, [x, y]);
    input.follow();
  }

  release(): void {
    const work = this.#work;
    const { engine, board } = work;
    const mode = this.#mode;
    this.#mode = undefined;
    board.snapGuides = board.gaps = [];
    board.isInHand = work.written !== null;
    if (!engine || !mode) return;
    switch (mode.does) {
      case 'pan':
      case 'choose':
        return;
      case 'line':
        return this.#take(engine.shapeJson(mode.table));
      case 'drag': {
        const { ids, dx, dy } = engine.endDrag() ?? { ids: [], dx: 0, dy: 0 };
        if (dx === 0 && dy === 0) return;
        const moved = new Set(ids);
        const move = (shape: DvgShape) =>
          moved.has(shape.id) ? translateShape(shape, dx, dy) : shape;
        return board.commit({ shapes: board.shapes.map(move) });
      }
      case 'resize':
        return this.#take(engine.endResize());
      case 'erase':
        return this.#take(engine.endErase());
      case 'create': {
        const made = engine.endCreate();
        if (made?.kind === 'text') work.begin(made);
        else if (made) endDrawing(board, made);
        return;
      }
      case 'marquee':
        engine.endMarquee();
        return board.choose(engine.selectedIds());
    }
  }

  #take(record: DvgShape | null): void {
    const { board } = this.#work;
    const own = board.byId.get(record?.id ?? '');
    if (!record || !own) return;
    const taken = takeEngineShape(own, record);
    if (taken !== own) {
      board.commit({ shapes: board.shapes.map((shape) => (shape === own ? taken : shape)) });
    }
  }

  /** Two fingers move the view, and what one of them had begun does not count. */
  giveUp(): void {
    const { engine, board, written } = this.#work;
    this.#mode = undefined;
    board.snapGuides = board.gaps = [];
    board.isInHand = written !== null;
    engine?.giveUp();
    this.#work.follow();
  }
}

/** Whether a press is in the text in which somebody writes, or in the same cell. */
function isWithin(engine: DrawingEngine, written: string, hit: string | null, { x, y }: Point) {
  const cell = readCellId(written);
  if (hit === written || !cell || cell.table !== hit) return hit === written;
  const [row, column] = engine.cellAt(hit, x, y);
  return row === cell.row && column === cell.column;
}
