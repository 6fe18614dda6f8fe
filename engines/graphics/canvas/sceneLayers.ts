import type { Box, DvgShape, Point } from '../scene/shapes.ts';
import type { Context } from './paintShape.ts';

/** A point of the drawing stands at x + point × zoom, in pixels of the page. */
export interface View {
  x: number;
  y: number;
  zoom: number;
}

export interface Surface {
  /** In pixels of the page. */
  width: number;
  height: number;
  /** Pixels of the screen for each of these. */
  ratio: number;
}

/** Shapes in the order of the drawing: those that change or move, and what lies below and above them. */
export interface Parts {
  below: readonly DvgShape[];
  moved: readonly DvgShape[];
  above: readonly DvgShape[];
  /** How far the middle ones have been moved as they are. */
  by: Point;
}

type Paint = (context: Context, shapes: readonly DvgShape[], seen: Box) => void;

/** How much of the drawing beyond the view is painted as well, in widths and heights of the view. */
const SPARE = 0.25;

/**
 * A drawing of thousands of shapes is painted anew only when the view has come to rest, and what lies around a shape that
 * moves isn't painted at all meanwhile.
 */
export class SceneLayers {
  readonly #layers: readonly [Layer, Layer, Layer];

  constructor(paint: Paint) {
    this.#layers = [new Layer(paint), new Layer(paint), new Layer(paint)];
  }

  /** Whether all of it is sharp, and not only moved along. `look` is another one when shapes look different now. */
  show(
    context: Context,
    { below, moved, above, by }: Parts,
    view: View,
    surface: Surface,
    { rests, look }: { rests: boolean; look: unknown },
  ): boolean {
    const [under, middle, over] = this.#layers;
    const still = { x: 0, y: 0 };
    const shown = [
      { layer: under, shapes: below, by: still },
      { layer: middle, shapes: moved, by },
      { layer: over, shapes: above, by: still },
    ].map(({ layer, shapes, by }) => {
      const isSharp = layer.prepare(shapes, view, surface, rests, look);
      layer.put(context, view, surface, by);
      return isSharp;
    });
    return shown.every(Boolean);
  }
}

class Layer {
  readonly #paint: Paint;
  #sheet: OffscreenCanvasRenderingContext2D | null = null;
  #shapes: readonly DvgShape[] = [];
  #view: View = { x: 0, y: 0, zoom: 1 };
  #surface: Surface = { width: 0, height: 0, ratio: 1 };
  #look: unknown;

  constructor(paint: Paint) {
    this.#paint = paint;
  }

  prepare(
    shapes: readonly DvgShape[],
    view: View,
    surface: Surface,
    rests: boolean,
    look: unknown,
  ): boolean {
    const isSameView = isSame(view, this.#view) && isSame(surface, this.#surface);
    const isSameDrawing =
      look === this.#look &&
      shapes.length === this.#shapes.length &&
      shapes.every((shape, at) => shape === this.#shapes[at]);
    if (shapes.length === 0 || (isSameDrawing && (isSameView || !rests))) {
      if (shapes.length === 0) this.#shapes = shapes;
      return shapes.length === 0 || isSameView;
    }
    [this.#shapes, this.#view, this.#surface, this.#look] = [shapes, view, surface, look];
    const { width, height, ratio } = surface;
    const margin = marginOf(surface);
    const [w, h] = [
      Math.round(width * ratio) + 2 * margin.x,
      Math.round(height * ratio) + 2 * margin.y,
    ];
    if (this.#sheet?.canvas.width !== w || this.#sheet.canvas.height !== h) {
      this.#sheet = new OffscreenCanvas(w, h).getContext('2d');
    }
    const sheet = this.#sheet;
    if (!sheet) return true;
    const scale = view.zoom * ratio;
    const [left, top] = [view.x * ratio + margin.x, view.y * ratio + margin.y];
    sheet.setTransform(1, 0, 0, 1, 0, 0);
    sheet.clearRect(0, 0, w, h);
    sheet.setTransform(scale, 0, 0, scale, left, top);
    this.#paint(sheet, shapes, { x: -left / scale, y: -top / scale, w: w / scale, h: h / scale });
    return true;
  }

  put(context: Context, view: View, { ratio }: Surface, by: Point): void {
    const sheet = this.#sheet;
    if (!sheet || this.#shapes.length === 0) return;
    const before = this.#view;
    const margin = marginOf(this.#surface);
    const grown = view.zoom / before.zoom;
    const x = (view.x - before.x * grown + by.x * view.zoom) * ratio - margin.x * grown;
    const y = (view.y - before.y * grown + by.y * view.zoom) * ratio - margin.y * grown;
    context.setTransform(grown, 0, 0, grown, x, y);
    context.drawImage(sheet.canvas, 0, 0);
  }
}

const marginOf = ({ width, height, ratio }: Surface): Point => ({
  x: Math.round(width * ratio * SPARE),
  y: Math.round(height * ratio * SPARE),
});

const isSame = <Of extends object>(one: Of, other: Of) =>
  JSON.stringify(one) === JSON.stringify(other);
