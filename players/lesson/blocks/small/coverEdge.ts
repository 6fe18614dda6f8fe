const EDGES = new Map([
  ['none', ''],
  ['wave', 'M0 6C20 -2 35 -2 55 5S85 11 100 3V10H0Z'],
  ['curve', 'M0 10Q50 -8 100 10Z'],
]);
const SLOPE = 'M0 10L100 0V10Z';

/** How the lower edge of a cover runs, within 100 by 10; "" for a straight one. */
export const coverEdge = (shape: string): string => (shape ? (EDGES.get(shape) ?? SLOPE) : '');
