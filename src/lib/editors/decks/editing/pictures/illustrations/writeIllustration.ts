import { GROUNDS } from './grounds.ts';
import type { IllustrationTheme } from './illustrationThemes.ts';
import { LOOKS, paintsOf } from './looks.ts';
import { FLOOR } from './props.ts';
import { drawn, line, type Shape } from './shapes.ts';

const WIDTH = 600;
const HEIGHT = 420;

/** A drawing as an SVG file, in the colours, lines and corners of a theme. */
export function writeIllustration(drawing: readonly Shape[], theme: IllustrationTheme): string {
  const { ground, line: width, corner, shade, finish } = LOOKS[theme];
  const paints = paintsOf(theme);
  const pen = { paints, corner, edge: width ? undefined : paints.soft };
  const outline = width ? `stroke="${paints.ink}" stroke-width="${width}"` : 'stroke="none"';
  const ends = corner > 0 ? 'stroke-linejoin="round" stroke-linecap="round"' : '';
  const floor = line(width ? 'ink' : 'soft', width || 3, `M44 ${FLOOR}H556`);
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}">`,
    `<defs>${SHADES[shade](paints.ink)}${finish ? filter(FINISHES[finish](paints)) : ''}</defs>`,
    drawn(GROUNDS[ground], pen),
    `<g ${outline} ${ends}${finish ? ' filter="url(#finish)"' : ''}>`,
    drawn([floor, ...drawing], pen),
    '</g></svg>',
  ].join('');
}

const pattern = (side: number, turn: number, content: string) =>
  `<pattern id="shade" width="${side}" height="${side}" patternUnits="userSpaceOnUse" patternTransform="rotate(${turn})">${content}</pattern>`;

const SHADES = {
  flat: (ink: string) =>
    pattern(20, 0, `<rect width="20" height="20" fill="${ink}" fill-opacity=".14"/>`),
  hatched: (ink: string) =>
    pattern(6, 45, `<rect width="1.6" height="6" fill="${ink}" fill-opacity=".7"/>`),
  dotted: (ink: string) =>
    pattern(7, 45, `<circle cx="3.5" cy="3.5" r="1.6" fill="${ink}" fill-opacity=".7"/>`),
};

const filter = (steps: string) =>
  `<filter id="finish" filterUnits="userSpaceOnUse" x="0" y="0" width="${WIDTH}" height="${HEIGHT}" color-interpolation-filters="sRGB">${steps}</filter>`;

const beside = (x: number, y: number, colour: string) =>
  `<feOffset in="SourceAlpha" dx="${x}" dy="${y}" result="aside"/><feFlood flood-color="${colour}"/><feComposite in2="aside" operator="in"/><feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge>`;

const FINISHES = {
  hand: () =>
    '<feTurbulence type="fractalNoise" baseFrequency=".018" numOctaves="2" seed="4"/><feDisplacementMap in="SourceGraphic" scale="7" xChannelSelector="R" yChannelSelector="G"/>',
  print: ({ spark }: { spark: string }) => beside(-5, 4, spark),
  shadow: ({ ink }: { ink: string }) => beside(8, 8, ink),
  glow: () =>
    '<feGaussianBlur stdDeviation="7" result="light"/><feMerge><feMergeNode in="light"/><feMergeNode in="SourceGraphic"/></feMerge>',
};
