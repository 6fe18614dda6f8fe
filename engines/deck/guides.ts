/** The numbers by which preset and custom forms are described: each is worked out from those before it. */
export interface Guide {
  name: string;
  /** An operation and what it takes: a number, a guide or a measure of the shape each. */
  formula: string;
}

const DEGREE = 60_000;
const toRadians = (angle: number) => (angle / DEGREE / 180) * Math.PI;
const toAngle = (radians: number) => (radians / Math.PI) * 180 * DEGREE;

/** Answers for a shape of that size what a name in its form stands for; numbers stand for themselves. */
export function guideValues(
  guides: readonly Guide[],
  w: number,
  h: number,
): (name: string) => number {
  const known = new Map<string, number>([
    ['l', 0],
    ['t', 0],
    ['r', w],
    ['b', h],
    ['w', w],
    ['h', h],
    ['hc', w / 2],
    ['vc', h / 2],
    ['ss', Math.min(w, h)],
    ['ls', Math.max(w, h)],
  ]);
  const value = (name: string): number => {
    const number = known.get(name) ?? Number(name);
    return Number.isNaN(number) ? shareOf(name, known) : number;
  };
  for (const { name, formula } of guides) {
    const [operation = '', ...taken] = formula.trim().split(/\s+/);
    const [x = 0, y = 0, z = 0] = taken.map(value);
    const result = OPERATIONS[operation]?.(x, y, z) ?? 0;
    known.set(name, Number.isFinite(result) ? result : 0);
  }
  return value;
}

/** "wd2" is half the width, "3cd4" three quarters of a turn. */
function shareOf(name: string, known: ReadonlyMap<string, number>): number {
  const [, times = '', of = '', by = ''] = /^(\d*)(w|h|ss|ls|c)d(\d+)$/.exec(name) ?? [];
  const whole = of === 'c' ? 360 * DEGREE : (known.get(of) ?? 0);
  return (whole * Number(times || 1)) / Number(by || 1);
}

const OPERATIONS: Readonly<Record<string, (x: number, y: number, z: number) => number>> = {
  val: (x) => x,
  '*/': (x, y, z) => (x * y) / z,
  '+-': (x, y, z) => x + y - z,
  '+/': (x, y, z) => (x + y) / z,
  '?:': (x, y, z) => (x > 0 ? y : z),
  abs: (x) => Math.abs(x),
  sqrt: (x) => Math.sqrt(x),
  min: (x, y) => Math.min(x, y),
  max: (x, y) => Math.max(x, y),
  pin: (x, y, z) => Math.max(x, Math.min(y, z)),
  mod: (x, y, z) => Math.hypot(x, y, z),
  sin: (x, y) => x * Math.sin(toRadians(y)),
  cos: (x, y) => x * Math.cos(toRadians(y)),
  tan: (x, y) => x * Math.tan(toRadians(y)),
  at2: (x, y) => toAngle(Math.atan2(y, x)),
  cat2: (x, y, z) => x * Math.cos(Math.atan2(z, y)),
  sat2: (x, y, z) => x * Math.sin(Math.atan2(z, y)),
};

type Point = [x: number, y: number];

/**
 * An arc of an ellipse from a point on it as curves of three points each (two that pull, and the end). The angles are
 * those of lines from the middle, as forms write them, not those of the circle behind the ellipse.
 */
export function arcCurves(
  [x, y]: Point,
  width: number,
  height: number,
  start: number,
  swing: number,
): [x1: number, y1: number, x2: number, y2: number, x: number, y: number][] {
  const begin = onCircle(toRadians(start), width, height);
  let sweep = onCircle(toRadians(start + swing), width, height) - begin;
  if (swing > 0 && sweep < 0) sweep += 2 * Math.PI;
  if (swing < 0 && sweep > 0) sweep -= 2 * Math.PI;
  if (Math.abs(swing) >= 360 * DEGREE) sweep = Math.sign(swing) * 2 * Math.PI;
  const count = Math.max(1, Math.ceil(Math.abs(sweep) / (Math.PI / 2) - 1e-6));
  const step = sweep / count;
  const pull = (4 / 3) * Math.tan(step / 4);
  const [middleX, middleY] = [x - width * Math.cos(begin), y - height * Math.sin(begin)];
  return Array.from({ length: count }, (_, at) => {
    const [a, b] = [begin + at * step, begin + (at + 1) * step];
    return [
      middleX + width * (Math.cos(a) - pull * Math.sin(a)),
      middleY + height * (Math.sin(a) + pull * Math.cos(a)),
      middleX + width * (Math.cos(b) + pull * Math.sin(b)),
      middleY + height * (Math.sin(b) - pull * Math.cos(b)),
      middleX + width * Math.cos(b),
      middleY + height * Math.sin(b),
    ];
  });
}

const onCircle = (angle: number, width: number, height: number) =>
  Math.atan2(width * Math.sin(angle), height * Math.cos(angle));
