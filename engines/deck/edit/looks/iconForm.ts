import svgpath from 'svgpath';
import { iconShapes, type IconShape } from '../../../icons/iconShapes.ts';
import { arcCurves } from '../../guides.ts';

type Point = readonly [x: number, y: number];

/**
 * An icon as a shape's own geometry: its path, or the markup of its shapes, as SVG writes it in a box of that size. One
 * that is no square stands in the middle of its square. Undefined when it isn't understood.
 *
 * What is only painted around takes no fill, and what is only filled no line, so the shape can be given both.
 */
export function iconForm(drawing: string, width: number, height = width): string | undefined {
  const side = Math.max(width, height);
  if (!(side > 0)) return undefined;
  const shapes = drawing.startsWith('<') ? iconShapes(drawing) : [{ path: drawing }];
  const whole = Math.round(side * FINENESS);
  const paths = shapes.map(({ path, filled = true, stroked = true }: Drawn) => {
    const steps = stepsOf(
      width === height
        ? path
        : svgpath(path)
            .translate((side - width) / 2, (side - height) / 2)
            .toString(),
    );
    const look = `${filled ? '' : ' fill="none"'}${stroked ? '' : ' stroke="0"'}`;
    return steps?.length
      ? `<a:path w="${whole}" h="${whole}"${look}>${steps.join('')}</a:path>`
      : undefined;
  });
  if (paths.length === 0 || paths.includes(undefined)) return undefined;
  return `<a:custGeom><a:avLst/><a:gdLst/><a:ahLst/><a:cxnLst/><a:rect l="0" t="0" r="r" b="b"/><a:pathLst>${paths.join('')}</a:pathLst></a:custGeom>`;
}

type Drawn = Pick<IconShape, 'path'> & Partial<IconShape>;

/** Coordinates of forms are whole numbers: so many stand for one of the drawing. */
const FINENESS = 1000;

const NUMBER = String.raw`[+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?`;
const NEXT = String.raw`[\s,]*`;
const COMMANDS = /([a-df-z])([^a-df-z]*)/gi;
/** The two flags of an arc need no blank behind them: "a2 2 0 01-2 2". */
const ARC = new RegExp(
  [NUMBER, NUMBER, NUMBER, '[01]', '[01]', NUMBER, NUMBER].map((one) => `(${one})`).join(NEXT),
  'gi',
);

/** What each letter draws, and how many numbers it takes. */
const KINDS: Readonly<Record<string, readonly [kind: string, takes: number]>> = {
  M: ['moveTo', 2],
  L: ['lnTo', 2],
  H: ['lnTo', 1],
  V: ['lnTo', 1],
  C: ['cubicBezTo', 6],
  S: ['cubicBezTo', 4],
  Q: ['quadBezTo', 4],
  T: ['quadBezTo', 2],
  A: ['arc', 7],
  Z: ['close', 0],
};

function stepsOf(path: string): string[] | undefined {
  const steps: string[] = [];
  let pen: Point = [0, 0];
  let start = pen;
  /** What pulls a curve that goes on smoothly. */
  let pull: { kind: string; point: Point } | undefined;
  for (const [letter, numbers] of commandsOf(path)) {
    const name = letter.toUpperCase();
    const [kind, takes] = KINDS[name] ?? ['', 0];
    if (kind === '' || numbers.length < takes) return undefined;
    const points = pointsOf(name, numbers, pen, letter !== name);
    if (name === 'S' || name === 'T') {
      points.unshift(pull?.kind === kind ? mirrored(pull.point, pen) : pen);
    }
    if (kind === 'arc') {
      for (const curve of arc(pen, numbers, points[0] ?? pen))
        steps.push(step('cubicBezTo', curve));
    } else {
      steps.push(step(kind, points));
    }
    const before = points.at(-2);
    pull = before && { kind, point: before };
    pen = points.at(-1) ?? start;
    if (kind === 'moveTo') start = pen;
  }
  return steps;
}

const step = (kind: string, points: readonly Point[]) =>
  `<a:${kind}>${points.map(([x, y]) => `<a:pt x="${fine(x)}" y="${fine(y)}"/>`).join('')}</a:${kind}>`;
const fine = (length: number) => Math.round(length * FINENESS);
const mirrored = ([x, y]: Point, [overX, overY]: Point): Point => [2 * overX - x, 2 * overY - y];

/** Each letter may be followed by the numbers of several steps. */
function commandsOf(path: string): [letter: string, numbers: number[]][] {
  return [...path.matchAll(COMMANDS)].flatMap(([, letter = '', rest = '']) => {
    const takes = KINDS[letter.toUpperCase()]?.[1] ?? 0;
    if (takes === 0) return [[letter, []]];
    const numbers = /a/i.test(letter)
      ? [...rest.matchAll(ARC)].flatMap(([, ...taken]) => taken.map(Number))
      : (rest.match(new RegExp(NUMBER, 'gi')) ?? []).map(Number);
    return Array.from({ length: Math.max(1, Math.ceil(numbers.length / takes)) }, (_, at) => {
      // Further points behind a move are lines.
      const next = at === 0 ? letter : ({ M: 'L', m: 'l' }[letter] ?? letter);
      return [next, numbers.slice(at * takes, (at + 1) * takes)] satisfies [string, number[]];
    });
  });
}

/** Where the numbers of a step lead on the drawing; those of an arc to its end. */
function pointsOf(name: string, numbers: number[], pen: Point, fromPen: boolean): Point[] {
  const [x, y] = fromPen ? pen : [0, 0];
  const [first = 0] = numbers;
  if (name === 'H') return [[x + first, pen[1]]];
  if (name === 'V') return [[pen[0], y + first]];
  const pairs = name === 'A' ? numbers.slice(5) : numbers;
  return Array.from({ length: pairs.length / 2 }, (_, at) => [
    x + (pairs[at * 2] ?? 0),
    y + (pairs[at * 2 + 1] ?? 0),
  ]);
}

/** SVG names the ends of an arc, from which its middle follows. */
function arc(from: Point, numbers: readonly number[], to: Point): Point[][] {
  const [wide = 0, high = 0, tilt = 0, isLong, isClockwise] = numbers;
  if (wide === 0 || high === 0) return [[from, to, to]];
  const angle = (tilt / 180) * Math.PI;
  const [start, end] = [turned(from, -angle), turned(to, -angle)];
  const [x, y] = [(start[0] - end[0]) / 2, (start[1] - end[1]) / 2];
  const reach = Math.hypot(x / wide, y / high);
  if (reach === 0) return [];
  // Radii that don't reach from one end to the other grow.
  const [rx, ry] = [wide, high].map((radius) => Math.abs(radius) * Math.max(1, reach));
  const [w, h] = [rx ?? 0, ry ?? 0];
  const away = Math.sqrt(Math.max(0, 1 / Math.min(1, reach) ** 2 - 1));
  const side = isLong === isClockwise ? -away : away;
  const middle: Point = [
    (start[0] + end[0]) / 2 + (side * w * y) / h,
    (start[1] + end[1]) / 2 - (side * h * x) / w,
  ];
  const direction = (point: Point) => Math.atan2(point[1] - middle[1], point[0] - middle[0]);
  const begin = direction(start);
  let swing = direction(end) - begin;
  if (isClockwise && swing < 0) swing += 2 * Math.PI;
  if (!isClockwise && swing > 0) swing -= 2 * Math.PI;
  const unit = (180 * 60_000) / Math.PI;
  return arcCurves([...start], w, h, begin * unit, swing * unit).map(([a, b, c, d, e, f]) =>
    [[a, b] as const, [c, d] as const, [e, f] as const].map((point) => turned(point, angle)),
  );
}

const turned = ([x, y]: Point, angle: number): Point => [
  x * Math.cos(angle) - y * Math.sin(angle),
  x * Math.sin(angle) + y * Math.cos(angle),
];
