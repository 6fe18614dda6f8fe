/** How many numbers each path command takes. */
const ARITY: Readonly<Record<string, number>> = {
  m: 2,
  l: 2,
  t: 2,
  h: 1,
  v: 1,
  c: 6,
  s: 4,
  q: 4,
  a: 7,
  z: 0,
};

/** A path text made larger or smaller and moved: for glyphs of the standard set that we build on. */
export function scalePath(path: string, factor: number, dx = 0, dy = 0): string {
  let command = '';
  let place = 0;
  return (path.match(/[a-z]|-?(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?/gi) ?? [])
    .map((token) => {
      if (/^[a-z]$/i.test(token)) {
        command = token;
        place = 0;
        return token;
      }
      const parameter = place % (ARITY[command.toLowerCase()] || 1);
      const gap = place === 0 ? '' : ' ';
      place += 1;
      const value = scaled(Number(token), command, parameter, factor, dx, dy);
      return gap + Math.round(value * 10) / 10;
    })
    .join('');
}

function scaled(
  value: number,
  command: string,
  parameter: number,
  factor: number,
  dx: number,
  dy: number,
): number {
  const isArc = command === 'A' || command === 'a';
  // An arc's rotation and its two flags are no lengths.
  if (isArc && parameter >= 2 && parameter <= 4) return value;
  const isAbsolute = command === command.toUpperCase();
  if (!isAbsolute || (isArc && parameter < 2)) return value * factor;
  const isVertical = command === 'V' || (command !== 'H' && parameter % 2 === (isArc ? 0 : 1));
  return value * factor + (isVertical ? dy : dx);
}
