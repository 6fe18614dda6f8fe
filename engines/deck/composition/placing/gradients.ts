import { partsOf, readInk, type Ink, type Properties, inkXml } from './inks.ts';

interface Stop {
  /** In percent; unknown where it lies in the middle of its neighbours. */
  at: number | undefined;
  ink: Ink;
}

/** A gradient as style sheets write it, as an office file has it; undefined for what is none. */
export function readGradient(
  written: string,
  size: { w: number; h: number },
  properties: Properties,
): string | undefined {
  const [, kind, inside = ''] = /^(linear|radial)-gradient\((.*)\)$/is.exec(written.trim()) ?? [];
  if (kind === undefined) return undefined;
  const parts = partsOf(inside);
  const first = parts[0] ?? '';
  const says = /^(to\s|-?[\d.]+(deg|turn|rad)\b|circle|ellipse|closest|farthest|at\s)/i.test(first);
  const stops = (says ? parts.slice(1) : parts).flatMap((part) => stopsOf(part, properties));
  if (stops.length < 2) return undefined;
  const marks = placed(stops).map(
    ({ at, ink }) => `<a:gs pos="${Math.round(at * 1000)}">${inkXml(ink)}</a:gs>`,
  );
  const way =
    kind.toLowerCase() === 'radial'
      ? middleIn(first)
      : `<a:lin ang="${Math.round(angleOf(says ? first : '', size) * 60_000)}" scaled="0"/>`;
  return `<a:gradFill rotWithShape="1"><a:gsLst>${marks.join('')}</a:gsLst>${way}</a:gradFill>`;
}

/** Two places after a colour are two stops. */
function stopsOf(part: string, properties: Properties): Stop[] {
  const [, colour = part, ...places] =
    /^(.*?)\s+(-?[\d.]+)(?:%|px)?(?:\s+(-?[\d.]+)%)?$/s.exec(part) ?? [];
  const ink = readInk(colour, properties);
  const known = places.flatMap((one) => (one === undefined || part.endsWith('px') ? [] : [one]));
  if (!ink) return [];
  return known.length === 0
    ? [{ at: undefined, ink }]
    : known.map((at) => ({ at: Number(at), ink }));
}

function placed(stops: readonly Stop[]): { at: number; ink: Ink }[] {
  const last = stops.length - 1;
  const known = stops.map(
    ({ at }, order) => at ?? (order === 0 ? 0 : order === last ? 100 : undefined),
  );
  let before = 0;
  return stops.map(({ ink }, order) => {
    const next = known.findIndex((at, place) => place >= order && at !== undefined);
    const own = known[order] ?? before + ((known[next] ?? 100) - before) / (next - order + 1);
    before = Math.min(100, Math.max(before, own));
    return { at: before, ink };
  });
}

const SIDES: Readonly<Record<string, number>> = { top: 0, right: 90, bottom: 180, left: 270 };
const UNITS: Readonly<Record<string, number>> = { deg: 1, turn: 360, rad: 180 / Math.PI };

/** From where it points to the right, with the clock. Style sheets count from above. */
function angleOf(said: string, { w, h }: { w: number; h: number }): number {
  const [, count, unit = 'deg'] = /^(-?[\d.]+)(deg|turn|rad)$/i.exec(said) ?? [];
  const sides = said
    .toLowerCase()
    .replace(/^to\s+/, '')
    .split(/\s+/);
  const [one = 180, other] = sides.flatMap((side) => SIDES[side] ?? []);
  let angle = count === undefined ? one : Number(count) * (UNITS[unit.toLowerCase()] ?? 1);
  if (other !== undefined) {
    // Towards a corner, the colour of the middle runs through the two others.
    const [right, down] = [sides.includes('right') ? 1 : -1, sides.includes('bottom') ? 1 : -1];
    angle = (Math.atan2(down * w, right * h) * 180) / Math.PI + 90;
  }
  return (((angle - 90) % 360) + 360) % 360;
}

function middleIn(said: string): string {
  const [, x = '50', y = '50'] = /at\s+(\d+)%\s+(\d+)%/i.exec(said) ?? [];
  const [left, top] = [Number(x) * 1000, Number(y) * 1000];
  return `<a:path path="circle"><a:fillToRect l="${left}" t="${top}" r="${100_000 - left}" b="${100_000 - top}"/></a:path>`;
}
