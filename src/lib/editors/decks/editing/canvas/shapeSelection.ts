import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import type { SlideView } from '../slideView.ts';
import {
  frameOf,
  handlesOf,
  pulled,
  type Handle,
  type PlacedHandle,
  type ShapeFrame,
} from './handles.ts';
import { groupOf, isPlaced } from './shapeKinds.ts';
import { shapesUnder } from './shapesUnder.ts';
import type { Point } from './turning.ts';

/** Where a selection is: the slide in sight, as it is drawn. */
export interface SelectionGround {
  view: SlideView;
  /** Its key. */
  slide: string;
  /** Canvas pixels to one of the page. */
  ratio: number;
}

interface Drag {
  shape: number;
  /** Nothing while the shape is moved as a whole. */
  handle?: Handle;
  from: ShapeFrame;
  start: Point;
}

/** Pixels of the page. */
const NEAR_LINE = 6;
const NEAR_HANDLE = { mouse: 8, touch: 20 } as const;
export const REACH = 26;
const LEAST = 8;

/** Which shapes of a slide are chosen, and what is dragged of them. Points are pixels of the canvas. */
export class ShapeSelection {
  /** The one that a press would take. */
  hover: number | undefined;
  readonly #ground: () => SelectionGround;
  #slide = '';
  #selected: number | undefined;
  #several = new Set<number>();
  #drag: Drag | undefined;

  constructor(ground: () => SelectionGround) {
    this.#ground = ground;
  }

  /** The one that handles and panels are for. */
  get selected(): number | undefined {
    return this.#isHere ? this.#selected : undefined;
  }

  /** All that are chosen together. */
  get all(): number[] {
    const { selected } = this;
    const several = this.#isHere ? [...this.#several] : [];
    return several.length > 0 || selected === undefined ? several : [selected];
  }

  /** What is chosen on a slide counts only there. */
  get #isHere(): boolean {
    return this.#slide === this.#ground().slide;
  }

  choose(shapes: readonly number[], selected = shapes.at(-1)): void {
    this.#slide = this.#ground().slide;
    this.#several = new Set(shapes);
    this.#selected = selected;
  }

  deselect(): void {
    this.choose([]);
  }

  /** What a press on a shape chooses: groups are taken whole, Shift adds and takes away, Alt takes one alone. */
  press(shape: number, { shift, alt }: { shift: boolean; alt: boolean }): void {
    const group = groupOf(this.#shapes, shape);
    const several = this.all;
    if (alt && !shift) this.choose([shape]);
    else if (shift) {
      const rest = several.filter((other) => !group.includes(other));
      const isIn = group.every((member) => several.includes(member));
      if (isIn) this.choose(rest);
      else this.choose([...rest, ...group], shape);
    } else if (group.length > 1) this.choose(group, shape);
    // What is chosen with others stays so, since all of them may be about to move.
    else if (several.length > 1 && several.includes(shape)) this.choose(several, shape);
    else this.choose([shape]);
  }

  /** Keeps the same shapes chosen after the slide has changed. */
  follow(before: readonly SceneShape[], after: readonly SceneShape[]): void {
    const find = (shape: number) => placeIn(before, shape, after) ?? [];
    this.#several = new Set([...this.#several].flatMap(find));
    this.hover = this.hover === undefined ? undefined : placeIn(before, this.hover, after);
    this.#selected =
      this.#selected === undefined ? undefined : placeIn(before, this.#selected, after);
  }

  // What is under a point

  shapesAt(x: number, y: number): number[] {
    const { view, ratio } = this.#ground();
    const [scene, , , scale] = view;
    return shapesUnder(scene, [x / scale, y / scale], (NEAR_LINE * ratio) / scale);
  }

  shapeAt(x: number, y: number): number | undefined {
    return this.shapesAt(x, y)[0];
  }

  /** In EMU. */
  handles(): PlacedHandle[] {
    const { view, ratio } = this.#ground();
    const [, width, height, scale] = view;
    const shape = this.#shapes[this.selected ?? -1];
    if (!isPlaced(shape) || shape.locked) return [];
    const hasRoom = ([x, y]: Point) =>
      x >= 0 && y >= 0 && x * scale <= width && y * scale <= height;
    return handlesOf(shape, frameOf(shape), (REACH * ratio) / scale, hasRoom);
  }

  handleAt(x: number, y: number, isTouch = false): Handle | undefined {
    const { view, ratio } = this.#ground();
    const scale = view[3];
    const shape = this.#shapes[this.selected ?? -1];
    const side = Math.min(shape?.w || Infinity, shape?.h || Infinity) * scale;
    // The middle of a small shape is left for moving it.
    const near = Math.min(NEAR_HANDLE[isTouch ? 'touch' : 'mouse'] * ratio, Math.max(5, side / 3));
    const distances = this.handles().map(({ handle, at }) => ({
      handle,
      away: Math.hypot(at[0] * scale - x, at[1] * scale - y),
    }));
    const [nearest] = distances.toSorted((one, other) => one.away - other.away);
    return nearest && nearest.away <= near ? nearest.handle : undefined;
  }

  /** "default" is left to the caller. */
  hoverCursor(x: number, y: number): string | undefined {
    const handle = this.handleAt(x, y);
    if (handle?.kind === 'size') return cursorOf(handle.sides, this.#shapes[this.selected ?? -1]);
    if (handle) return handle.kind === 'turn' ? 'grab' : 'crosshair';
    const shape = this.shapeAt(x, y);
    if (shape === undefined) return undefined;
    const { paras, img, media } = this.#shapes[shape] ?? {};
    const isText = paras && !img && !media;
    return shape !== this.selected && isText ? 'text' : 'move';
  }

  // Dragging

  get dragging(): boolean {
    return this.#drag !== undefined;
  }
  get movingShape(): boolean {
    return this.#drag !== undefined && !this.#drag.handle;
  }
  get dragged(): number | undefined {
    return this.#drag?.shape;
  }
  /** How it stood when the drag began. */
  get originalGeom(): ShapeFrame | undefined {
    return this.#drag?.from;
  }

  /** Starts to pull a handle of the selected shape; false when there is none at the point. */
  hitHandle(x: number, y: number, isTouch = false): boolean {
    const handle = this.handleAt(x, y, isTouch);
    return handle !== undefined && this.#begin(this.selected, x, y, handle);
  }

  /** False for what has no place, or is locked. */
  beginMoveOf(shape: number, x: number, y: number): boolean {
    return this.#begin(shape, x, y);
  }

  #begin(shape: number | undefined, x: number, y: number, handle?: Handle): boolean {
    const dragged = shape === undefined ? undefined : this.#shapes[shape];
    if (shape === undefined || !isPlaced(dragged) || dragged.locked) return false;
    const scale = this.#ground().view[3];
    const start: Point = [x / scale, y / scale];
    this.#drag = { shape, from: frameOf(dragged), start, ...(handle && { handle }) };
    return true;
  }

  /** Where the dragged shape is now. */
  update(x: number, y: number, isShift: boolean): ShapeFrame | undefined {
    if (!this.#drag) return undefined;
    const { shape, handle, from, start } = this.#drag;
    const { view, ratio } = this.#ground();
    const scale = view[3];
    const to: Point = [x / scale, y / scale];
    const by: Point = [to[0] - start[0], to[1] - start[1]];
    if (handle) {
      const isStraight = isShift || (handle.kind === 'size' && Boolean(this.#shapes[shape]?.img));
      return pulled(from, handle, { to, by, isStraight, least: (LEAST * ratio) / scale });
    }
    const isAcross = Math.abs(by[0]) >= Math.abs(by[1]);
    const [dx, dy] = isShift ? [isAcross ? by[0] : 0, isAcross ? 0 : by[1]] : by;
    return { ...from, x: from.x + dx, y: from.y + dy };
  }

  end(): void {
    this.#drag = undefined;
  }

  get #shapes(): readonly SceneShape[] {
    return this.#ground().view[0].shapes;
  }
}

/** Where a shape stands in another state of its slide; nothing when it is gone. */
export function placeIn(
  before: readonly SceneShape[],
  shape: number,
  after: readonly SceneShape[],
): number | undefined {
  const own = before[shape];
  if (!own) return undefined;
  const same = after.indexOf(own);
  if (same >= 0) return same;
  const { id, cell } = own;
  const place = after.findIndex((other) =>
    cell
      ? other.cell?.table === cell.table &&
        other.cell.row === cell.row &&
        other.cell.column === cell.column
      : id !== 0 && other.id === id,
  );
  return place < 0 ? undefined : place;
}

const CURSORS = ['ew-resize', 'nwse-resize', 'ns-resize', 'nesw-resize'] as const;

/** The one that points where the side of a turned shape goes. */
function cursorOf([across, down]: readonly [number, number], shape?: SceneShape): string {
  const eighths = Math.atan2(down, across) / (Math.PI / 4) + (shape?.rot ?? 0) / (45 * 60_000);
  return CURSORS[((Math.round(eighths) % 4) + 4) % 4] ?? 'move';
}
