import type { Drawing } from '../draw/drawShape.ts';
import { mayReach } from '../export/drawBoard.ts';
import { writePathData } from '../paths/pathData.ts';
import { turnedPath } from '../paths/placedPath.ts';
import type { Box, DvgShape, Point } from '../scene/shapes.ts';
import { centreOf, cornersOf, isWithin, shapeBounds } from '../shapes/bounds.ts';
import { translateShape } from '../shapes/place.ts';
import { turnPoint } from '../shapes/resize.ts';
import { readCellId } from '../tables/cells.ts';
import type { CanvasEngine, Moved } from './canvasEngine.ts';
import { toEngineScene, type EngineScene } from './engineScene.ts';
import {
  beginRubbing,
  isDrawn,
  marqueeOf,
  partsOf,
  resized,
  rubOn,
  type Gesture,
} from './gestures.ts';
import { cursorOf, handlesOf, KNOB, knobOf } from './handles.ts';
import { isOnShape } from './isOnShape.ts';
import type { LaidLetters } from './laidLetters.ts';
import { paintMarks } from './marks.ts';
import { paintLetters, paintLettersAlong } from './paintLetters.ts';
import { paintShape, type ShapePainter } from './paintShape.ts';
import { SceneLayers, type Surface, type View } from './sceneLayers.ts';
import { SceneEngine } from './sceneEngine.ts';

/** Whoever shows a drawing on a canvas. */
export interface DrawingHost {
  letters: LaidLetters;
  drawing: Drawing;
  picture: ShapePainter['picture'];
  /** A new shape from one point to another, as the tool that somebody has chosen makes it. */
  make(from: Point, to: Point): DvgShape | undefined;
  /** Hears at once of what is written. */
  onwrite(record: DvgShape): void;
}

/** How long the view has to stand still before all is painted anew, in milliseconds. */
const REST = 120;
const ERASER = 24;
const REACH = 4;

export class DrawingEngine extends SceneEngine implements CanvasEngine {
  protected readonly letters: LaidLetters;
  readonly #context: CanvasRenderingContext2D;
  readonly #host: DrawingHost;
  readonly #layers = new SceneLayers((...painting) => this.#paint(...painting));
  #boards: readonly Box[] = [];
  #surface: Surface = { width: 0, height: 0, ratio: 1 };
  #gesture: Gesture | undefined;
  /** Another one whenever shapes look different, though their records are the same. */
  #look = {};
  #isChanged = true;
  #isSharp = true;
  #movedAt = 0;
  /** How often something was drawn. */
  drawn = 0;

  constructor(context: CanvasRenderingContext2D, host: DrawingHost) {
    super();
    this.#context = context;
    this.#host = host;
    this.letters = host.letters;
  }

  protected change(): void {
    this.#isChanged = true;
  }

  protected onwrite(record: DvgShape): void {
    this.#host.onwrite(record);
  }

  // What is drawn

  /** The records say how all of it looks, and the scene what of it is there for the engine. */
  show(
    records: readonly DvgShape[],
    boards: readonly Box[] = [],
    scene: EngineScene = toEngineScene(records),
  ): void {
    const given = new Set(scene.shapes.map(({ id }) => id));
    this.#boards = boards;
    this.take(records.filter(({ id }) => given.has(id)));
    this.setSelectedSet(this.selected.filter((id) => given.has(id)));
  }

  /** Fonts or pictures have come. */
  refresh(): void {
    this.#look = {};
    this.change();
  }

  override setView(view: View): void {
    const { x, y, zoom } = this.view;
    if (view.x !== x || view.y !== y || view.zoom !== zoom) this.#movedAt = performance.now();
    super.setView(view);
  }

  resize(surface: Surface): void {
    const { width, height, ratio } = surface;
    const { canvas } = this.#context;
    this.#surface = surface;
    canvas.width = Math.round(width * ratio);
    canvas.height = Math.round(height * ratio);
    this.change();
  }

  render(): void {
    const rests = performance.now() - this.#movedAt >= REST;
    if (!this.#isChanged && (this.#isSharp || !rests)) return;
    this.#isChanged = false;
    this.drawn += 1;
    const context = this.#context;
    const { ratio } = this.#surface;
    const { x, y, zoom } = this.view;
    const scale = zoom * ratio;
    const inDrawing = () => context.setTransform(scale, 0, 0, scale, x * ratio, y * ratio);
    context.setTransform(1, 0, 0, 1, 0, 0);
    context.clearRect(0, 0, context.canvas.width, context.canvas.height);
    inDrawing();
    context.fillStyle = '#ffffff';
    for (const board of this.#boards) context.fillRect(board.x, board.y, board.w, board.h);
    const how = { rests, look: this.#look };
    this.#isSharp = this.#layers.show(
      context,
      partsOf(this.shapes, this.#gesture, this.#inHand()),
      this.view,
      this.#surface,
      how,
    );
    inDrawing();
    paintMarks(context, this.#marks(), 1 / zoom);
  }

  /** Part of the drawing on another canvas, without what marks it here. */
  paintOn(context: CanvasRenderingContext2D, frame: Box, scale: number): void {
    context.setTransform(scale, 0, 0, scale, -frame.x * scale, -frame.y * scale);
    this.#paint(context, this.shapes, frame);
  }

  #paint(...[context, shapes, seen]: Parameters<ConstructorParameters<typeof SceneLayers>[0]>) {
    const { drawing, picture } = this.#host;
    const text: ShapePainter['text'] = (context, drawn) => {
      const found = this.shapeJson(drawn.attributes['data-shape-id'] ?? '');
      if (found?.kind !== 'text') return;
      const path = found.pathId === undefined ? undefined : drawing.pathOf(found.pathId);
      if (path) paintLettersAlong(context, drawn, writePathData(turnedPath(path)));
      else if (found.fill !== 'none') paintLetters(context, found, this.letters);
    };
    for (const shape of shapes) {
      if (!shape.hidden && mayReach(shape, seen, drawing)) {
        paintShape(context, shape, drawing, { picture, text });
      }
    }
  }

  /** In which somebody writes, of a cell its table; else what is chosen. */
  #inHand(): readonly string[] {
    const id = this.editingShapeId();
    return id === null ? this.selected : [readCellId(id)?.table ?? id];
  }

  #marks() {
    const gesture = this.#gesture;
    const [start = 0, end = 0] = this.editorSelectionRange();
    const by = gesture?.does === 'drag' ? gesture : undefined;
    const chosen = this.selected.flatMap((id) => {
      const own = this.byId.get(id);
      if (!own) return [];
      const shape =
        gesture?.does === 'resize' && gesture.shape.id === id
          ? gesture.shape
          : by
            ? translateShape(own, by.to.x - by.from.x, by.to.y - by.from.y)
            : own;
      return [{ shape, box: this.boxOf(shape) }];
    });
    return {
      chosen,
      hasHandles: chosen.length === 1 && this.editingShapeId() === null && !by,
      letters: this.lettersAt(start, end),
      marquee: gesture?.does === 'marquee' ? marqueeOf(gesture) : undefined,
    };
  }

  // What lies under a point

  hitTestId(x: number, y: number): string | null {
    const at = this.toScene(x, y);
    const reach = REACH / this.view.zoom;
    const { drawing } = this.#host;
    const isHit = (shape: DvgShape) => isOnShape(shape, this.boxOf(shape), at, reach, drawing);
    return this.shapes.findLast(isHit)?.id ?? null;
  }

  handleAt(x: number, y: number, reach: number): string | null {
    const [id, ...others] = this.selected;
    const shape = others.length === 0 ? this.byId.get(id ?? '') : undefined;
    const at = this.toScene(x, y);
    const distance = (one: Point) => Math.hypot(one.x - at.x, one.y - at.y) * this.view.zoom;
    const knob = shape && knobOf(shape, this.boxOf(shape), 1 / this.view.zoom)?.[1];
    const handles = [
      ...(shape ? handlesOf(shape) : []),
      ...(knob ? [{ handle: KNOB, at: knob }] : []),
    ];
    const near = handles.filter((one) => distance(one.at) <= reach);
    // On a small shape several are as near.
    return near.toSorted((a, b) => distance(a.at) - distance(b.at))[0]?.handle ?? null;
  }

  cursorForHandle(handle: string): string | null {
    return cursorOf(handle, this.byId.get(this.selectedId() ?? '')?.rotation);
  }

  // What the pointer does

  #begin(gesture: Gesture | undefined): boolean {
    this.#gesture = gesture;
    this.change();
    return gesture !== undefined;
  }

  #end<Does extends Gesture['does']>(does: Does): Extract<Gesture, { does: Does }> | undefined {
    const gesture = this.#gesture;
    this.#begin(undefined);
    const isOne = (one: Gesture | undefined): one is Extract<Gesture, { does: Does }> =>
      one?.does === does;
    return isOne(gesture) ? gesture : undefined;
  }

  /** Nothing comes of what the pointer has begun. */
  giveUp(): void {
    this.#begin(undefined);
  }

  beginDrag(x: number, y: number): boolean {
    const from = this.toScene(x, y);
    const ids = this.selected.filter((id) => !this.byId.get(id)?.locked);
    return this.#begin(ids.length > 0 ? { does: 'drag', ids, from, to: from } : undefined);
  }

  dragTo(x: number, y: number): void {
    if (this.#gesture?.does === 'drag') this.#begin({ ...this.#gesture, to: this.toScene(x, y) });
  }

  endDrag(): Moved | null {
    const gesture = this.#end('drag');
    if (!gesture) return null;
    const { ids, from, to } = gesture;
    return { ids, dx: to.x - from.x, dy: to.y - from.y };
  }

  beginResize(handle: string): boolean {
    const shape = this.byId.get(this.selectedId() ?? '');
    const isThere = shape && handlesOf(shape).some((one) => one.handle === handle);
    return this.#begin(isThere ? { does: 'resize', handle, before: shape, shape } : undefined);
  }

  resizeTo(x: number, y: number): void {
    const gesture = this.#gesture;
    if (gesture?.does !== 'resize') return;
    const { before, handle } = gesture;
    this.#begin({ ...gesture, shape: resized(before, handle, this.toScene(x, y)) });
  }

  endResize(): DvgShape | null {
    return this.#end('resize')?.shape ?? null;
  }

  beginCreate(x: number, y: number): boolean {
    const from = this.toScene(x, y);
    const shape = this.#host.make(from, from);
    return this.#begin(shape && { does: 'create', from, shape });
  }

  extendCreate(x: number, y: number): void {
    const gesture = this.#gesture;
    if (gesture?.does !== 'create') return;
    const { from, shape } = gesture;
    const to = this.toScene(x, y);
    const next =
      shape.kind === 'pen'
        ? { ...shape, points: [...shape.points, to] }
        : this.#host.make(from, to);
    if (next) this.#begin({ ...gesture, shape: { ...next, id: shape.id } });
  }

  endCreate(): DvgShape | null {
    const shape = this.#end('create')?.shape;
    return shape && isDrawn(shape) ? shape : null;
  }

  beginErase(x: number, y: number): boolean {
    const at = this.toScene(x, y);
    const shape = this.byId.get(this.hitTestId(x, y) ?? '');
    if (shape?.kind !== 'image' || shape.locked) return this.#begin(undefined);
    const width = ERASER / this.view.zoom;
    return this.#begin({ does: 'erase', shape: beginRubbing(shape, at, width) });
  }

  extendErase(x: number, y: number): void {
    const gesture = this.#gesture;
    if (gesture?.does !== 'erase') return;
    this.#begin({ ...gesture, shape: rubOn(gesture.shape, this.toScene(x, y)) });
  }

  endErase(): DvgShape | null {
    return this.#end('erase')?.shape ?? null;
  }

  beginMarquee(x: number, y: number): boolean {
    const from = this.toScene(x, y);
    return this.#begin({ does: 'marquee', from, to: from });
  }

  extendMarquee(x: number, y: number): void {
    const gesture = this.#gesture;
    if (gesture?.does === 'marquee') this.#begin({ ...gesture, to: this.toScene(x, y) });
  }

  /** Chooses what lies wholly within. */
  endMarquee(): void {
    const gesture = this.#end('marquee');
    if (!gesture) return;
    const area = marqueeOf(gesture);
    const chosen = this.shapes.filter((shape) => {
      const { rotation = 0, hidden, locked } = shape;
      const centre = centreOf(shapeBounds(shape));
      const corners = cornersOf(this.boxOf(shape)).map((one) => turnPoint(one, centre, rotation));
      return !hidden && !locked && corners.every((corner) => isWithin(corner, area));
    });
    this.setSelectedSet(chosen.map(({ id }) => id));
  }
}
