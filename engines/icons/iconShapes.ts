import svgpath from 'svgpath';

/** A line that is painted along, or around, or both. */
export interface IconShape {
  /** As SVG writes it. */
  path: string;
  filled: boolean;
  stroked: boolean;
}

interface Element {
  fill: string;
  stroke: string;
  transform: string;
}

const TAG = /<(\/?)([a-z]+)((?:\s+[\w:-]+(?:\s*=\s*(?:"[^"]*"|'[^']*'))?)*)\s*(\/?)>/gi;
const ATTRIBUTE = /([\w:-]+)\s*=\s*(?:"([^"]*)"|'([^']*)')/g;

/** What an outline draws, one after the other, each as a path. */
export function iconShapes(body: string): IconShape[] {
  const shapes: IconShape[] = [];
  const around: Element[] = [{ fill: 'currentColor', stroke: 'none', transform: '' }];
  for (const [, closing, name = '', written = '', alone] of body.matchAll(TAG)) {
    if (closing) {
      around.pop();
      continue;
    }
    const attributes = new Map(
      [...written.matchAll(ATTRIBUTE)].map(([, key = '', one, other]) => [key, one ?? other ?? '']),
    );
    const parent = around.at(-1);
    const transform = `${parent?.transform ?? ''} ${attributes.get('transform') ?? ''}`.trim();
    const element = {
      fill: attributes.get('fill') ?? parent?.fill ?? '',
      stroke: attributes.get('stroke') ?? parent?.stroke ?? 'none',
      transform,
    };
    if (!alone) around.push(element);
    const drawn = PATHS[name.toLowerCase()]?.(
      (key) => Number.parseFloat(attributes.get(key) ?? '') || 0,
      attributes,
    );
    const [filled, stroked] = [element.fill !== 'none', element.stroke !== 'none'];
    if (!drawn || !(filled || stroked)) continue;
    const path = transform ? svgpath(drawn).transform(transform).toString() : drawn;
    shapes.push({ path, filled, stroked });
  }
  return shapes;
}

type Draws = (
  length: (key: string) => number,
  attributes: ReadonlyMap<string, string>,
) => string | undefined;

const PATHS: Readonly<Record<string, Draws | undefined>> = {
  path: (_, attributes) => attributes.get('d'),
  circle: (length) => oval(length('cx'), length('cy'), length('r'), length('r')),
  ellipse: (length) => oval(length('cx'), length('cy'), length('rx'), length('ry')),
  rect(length) {
    const [x, y, w, h] = [length('x'), length('y'), length('width'), length('height')];
    // One radius counts for both.
    const rx = Math.min(length('rx') || length('ry'), w / 2);
    const ry = Math.min(length('ry') || length('rx'), h / 2);
    if (w <= 0 || h <= 0) return undefined;
    if (rx <= 0 || ry <= 0) return `M${x} ${y}h${w}v${h}h${-w}z`;
    const corner = (toX: number, toY: number) => `a${rx} ${ry} 0 0 1 ${toX} ${toY}`;
    const [across, down] = [w - 2 * rx, h - 2 * ry];
    return `M${x + rx} ${y}h${across}${corner(rx, ry)}v${down}${corner(-rx, ry)}h${-across}${corner(-rx, -ry)}v${-down}${corner(rx, -ry)}z`;
  },
  line: (length) => `M${length('x1')} ${length('y1')}L${length('x2')} ${length('y2')}`,
  polyline: (_, attributes) => through(attributes.get('points')),
  polygon: (_, attributes) => through(attributes.get('points'), 'z'),
};

const oval = (x: number, y: number, rx: number, ry: number) =>
  rx > 0 && ry > 0
    ? `M${x - rx} ${y}a${rx} ${ry} 0 1 1 ${2 * rx} 0a${rx} ${ry} 0 1 1 ${-2 * rx} 0z`
    : undefined;

const through = (points = '', end = '') => (points.trim() ? `M${points.trim()}${end}` : undefined);
