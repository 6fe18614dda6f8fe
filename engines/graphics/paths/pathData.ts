import type { Point } from '../scene/shapes.ts';
import { isCurved, segmentsOf, type PathAnchor, type Subpath } from './path.ts';

/** How many numbers each command takes. */
const TAKES: Record<string, number> = {
  M: 2,
  L: 2,
  H: 1,
  V: 1,
  C: 6,
  S: 4,
  Q: 4,
  T: 2,
  A: 7,
  Z: 0,
};

/** The paths that a text of path data draws. Arcs become straight. */
export function parsePathData(data: string): Subpath[] {
  const pen = new Pen();
  let command = '';
  const tokens = tokensOf(data);
  let at = 0;
  while (at < tokens.length) {
    const token = tokens[at];
    if (typeof token === 'string') {
      command = token;
      at += 1;
      if (command.toUpperCase() === 'Z') {
        pen.close();
        command = '';
      }
      continue;
    }
    const takes = TAKES[command.toUpperCase()] ?? 0;
    const numbers = tokens.slice(at, at + takes).filter((number) => typeof number === 'number');
    // Numbers that no command takes are passed over; with too few of them the last command draws nothing.
    at += takes === 0 ? 1 : Math.max(1, numbers.length);
    if (takes === 0 || numbers.length < takes) continue;
    pen.draw(command, numbers);
    // What follows a move without a letter of its own draws lines.
    if (command === 'M') command = 'L';
    if (command === 'm') command = 'l';
  }
  return pen.paths.filter(({ anchors }) => anchors.length > 0);
}

/** Numbers may stand without anything between them, the two flags of an arc too. */
function tokensOf(data: string): (string | number)[] {
  const tokens: (string | number)[] = [];
  const pattern = /([a-z])|([+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?)/giy;
  let command = '';
  let count = 0;
  for (let at = 0; at < data.length;) {
    const isFlag = command === 'A' && (count % 7 === 3 || count % 7 === 4);
    const flag = isFlag ? /^[01]/.exec(data.slice(at, at + 1))?.[0] : undefined;
    pattern.lastIndex = at;
    const found = flag === undefined ? pattern.exec(data) : undefined;
    if (flag !== undefined) {
      tokens.push(Number(flag));
      count += 1;
      at += 1;
    } else if (found?.[1]) {
      tokens.push(found[1]);
      command = found[1].toUpperCase();
      count = 0;
      at = pattern.lastIndex;
    } else if (found?.[2]) {
      tokens.push(Number(found[2]));
      count += 1;
      at = pattern.lastIndex;
    } else at += 1;
  }
  return tokens;
}

/** Where the reader of path data stands. */
class Pen {
  readonly paths: { anchors: PathAnchor[]; closed: boolean }[] = [];
  #open: { anchors: PathAnchor[]; closed: boolean } | undefined;
  #at: Point = { x: 0, y: 0 };
  #start: Point = { x: 0, y: 0 };
  /** The last control point, which smooth curves go on from. */
  #cubic: Point | undefined;
  #quadratic: Point | undefined;

  close() {
    if (this.#open) this.#open.closed = true;
    this.#open = undefined;
    this.#at = this.#start;
    this.#cubic = this.#quadratic = undefined;
  }

  draw(command: string, numbers: readonly number[]) {
    const isRelative = command !== command.toUpperCase();
    const from = isRelative ? this.#at : { x: 0, y: 0 };
    const point = (at: number): Point => ({
      x: from.x + (numbers[at] ?? 0),
      y: from.y + (numbers[at + 1] ?? 0),
    });
    switch (command.toUpperCase()) {
      case 'M':
        this.#open = undefined;
        return this.#begin(point(0));
      case 'L':
        return this.#line(point(0));
      case 'H':
        return this.#line({ x: point(0).x, y: this.#at.y });
      case 'V':
        return this.#line({ x: this.#at.x, y: from.y + (numbers[0] ?? 0) });
      case 'A':
        return this.#line(point(5));
      case 'C':
        return this.#curve(point(0), point(2), point(4));
      case 'S':
        return this.#curve(mirror(this.#at, this.#cubic), point(0), point(2));
      case 'Q':
        return this.#quadraticCurve(point(0), point(2));
      case 'T':
        return this.#quadraticCurve(mirror(this.#at, this.#quadratic), point(0));
      default:
        return undefined;
    }
  }

  #begin(point: Point) {
    this.#open = { anchors: [{ ...point }], closed: false };
    this.paths.push(this.#open);
    this.#start = point;
    this.#move(point);
  }

  #move(to: Point) {
    this.#at = to;
    this.#cubic = this.#quadratic = undefined;
  }

  #anchors(): PathAnchor[] {
    const at = this.#at;
    if (!this.#open) {
      this.#open = { anchors: [{ ...at }], closed: false };
      this.paths.push(this.#open);
      this.#start = at;
    }
    return this.#open.anchors;
  }

  #line(to: Point) {
    this.#anchors().push({ ...to });
    this.#move(to);
  }

  #curve(cout: Point, cin: Point, to: Point) {
    const anchors = this.#anchors();
    const last = anchors.at(-1);
    if (last) last.cout = cout;
    anchors.push({ ...to, cin });
    this.#move(to);
    this.#cubic = cin;
  }

  #quadraticCurve(control: Point, to: Point) {
    const towards = (from: Point): Point => ({
      x: from.x + (2 / 3) * (control.x - from.x),
      y: from.y + (2 / 3) * (control.y - from.y),
    });
    this.#curve(towards(this.#at), towards(to), to);
    this.#cubic = undefined;
    this.#quadratic = control;
  }
}

const mirror = (at: Point, control: Point | undefined): Point =>
  control ? { x: 2 * at.x - control.x, y: 2 * at.y - control.y } : at;

/** Three decimals: a thousandth of a pixel. */
const written = (number: number) => String(Math.round(number * 1000) / 1000 || 0);
const place = ({ x, y }: Point) => `${written(x)} ${written(y)}`;

export function writePathData(subpaths: readonly Subpath[]): string {
  const parts: string[] = [];
  for (const subpath of subpaths) {
    const [first] = subpath.anchors;
    if (!first) continue;
    parts.push(`M ${place(first)}`);
    for (const [start, end] of segmentsOf(subpath)) {
      parts.push(
        isCurved(start, end)
          ? `C ${place(start.cout ?? start)} ${place(end.cin ?? end)} ${place(end)}`
          : `L ${place(end)}`,
      );
    }
    if (subpath.closed) parts.push('Z');
  }
  return parts.join(' ');
}
