import type { Found, Ground, Thing } from './findThings.ts';

interface Size {
  width: number;
  height: number;
}

/** Figures are drawn in so many units. */
const UNITS = 32;
/** Where the land or the sea ends, from the top. */
const HORIZON = 0.62;

const LOOKS: Readonly<
  Record<Ground | 'plain', { sky: [string, string]; land: string; near: string }>
> = {
  night: { sky: ['#14213d', '#3d4f7d'], land: '#22335a', near: '#1a2848' },
  snow: { sky: ['#b9d7ea', '#e8f3f9'], land: '#f7fbfd', near: '#e6eff5' },
  sea: { sky: ['#9fd8f0', '#e2f5fb'], land: '#3f9fc4', near: '#2d86ab' },
  meadow: { sky: ['#a9dcf5', '#eaf7fd'], land: '#9ccc6b', near: '#86bb55' },
  plain: { sky: ['#fdf3e1', '#fbe8cb'], land: '#f3d9b1', near: '#ecca97' },
};

/** Things on a ground that fits, as SVG. */
export function drawThings({ things, ground = groundOf(things) }: Found, size: Size): string {
  const { width, height } = size;
  const { sky, land, near } = LOOKS[ground ?? 'plain'];
  const horizon = height * HORIZON;
  const flying = things.filter(flies);
  const standing = things.filter((thing) => !flies(thing));
  const wave = (y: number, lift: number) =>
    `M0 ${y}Q${width * 0.25} ${y - lift} ${width * 0.5} ${y}T${width} ${y}V${height}H0Z`;
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">`,
    `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="${sky[0]}"/><stop offset="1" stop-color="${sky[1]}"/></linearGradient></defs>`,
    `<rect width="${width}" height="${height}" fill="url(#sky)"/>`,
    ...(ground === 'night' ? stars(size) : []),
    `<path fill="${land}" d="${wave(horizon, height * 0.04)}"/>`,
    `<path fill="${near}" d="${wave(height * 0.84, height * -0.03)}"/>`,
    ...row(flying, size, { bottom: 0.42, most: standing.length > 0 ? 0.3 : 0.5 }),
    ...row(standing, size, { bottom: 0.9, most: flying.length > 0 ? 0.45 : 0.6 }),
    ...(ground === 'snow' ? flakes(size) : []),
    '</svg>',
  ].join('');
}

const flies = ({ on }: Thing) => on === 'sky' || on === 'night';

const groundOf = (things: readonly Thing[]): Ground | undefined => {
  const places = things.map(({ on }) => on);
  if (places.includes('night')) return 'night';
  if (places.includes('sea')) return 'sea';
  return places.includes('meadow') || places.includes('sky') ? 'meadow' : undefined;
};

/** Side by side, as large as there is room; every second one stands a little farther away. */
function row(
  things: readonly Thing[],
  { width, height }: Size,
  { bottom, most }: { bottom: number; most: number },
): string[] {
  const room = width / things.length;
  const side = Math.min(room * 0.88, height * most);
  return things.map(({ figure }, at) => {
    const isFar = at % 2 === 1;
    const own = isFar ? side * 0.86 : side;
    const x = room * (at + 0.5) - own / 2;
    const y = height * (isFar ? bottom - 0.06 : bottom) - own;
    return `<g transform="translate(${x} ${y}) scale(${own / UNITS})">${figure}</g>`;
  });
}

/** The same ones in every picture, spread without a pattern that the eye finds. */
const spread = (count: number, { width, height }: Size) =>
  Array.from({ length: count }, (_, at) => {
    const [x, y] = [(at * 0.618 + 0.1) % 1, (at * 0.755 + 0.05) % 1];
    return { x: x * width, y: y * height, r: (1 + (at % 3)) * Math.min(width, height) * 0.0018 };
  });

const stars = ({ width, height }: Size) =>
  spread(40, { width, height: height * HORIZON * 0.9 }).map(
    ({ x, y, r }) => `<circle cx="${x}" cy="${y}" r="${r}" fill="#fff6d6"/>`,
  );

const flakes = (size: Size) =>
  spread(60, size).map(({ x, y, r }) => `<circle cx="${x}" cy="${y}" r="${r * 2}" fill="#fff"/>`);
