/** The same colour, seen through. A name that is not known here stays as it is. */
export function withOpacity(colour: string, opacity: number): string {
  const parts = opacity < 1 && colour !== 'none' ? channelsOf(colour) : undefined;
  return parts ? colourOf([...parts, opacity]) : colour;
}

const NAMES: Readonly<Record<string, string>> = { black: '#000', white: '#fff', red: '#f00' };

function channelsOf(colour: string): number[] | undefined {
  const text = NAMES[colour.toLowerCase()] ?? colour;
  const [, short, long] = /^#(?:([\da-f]{3})|([\da-f]{6}))$/i.exec(text) ?? [];
  const digits = long ?? short?.replace(/./g, '$&$&');
  if (digits) return [0, 2, 4].map((at) => Number.parseInt(digits.slice(at, at + 2), 16));
  const [, given] = /^rgb\(([^)]*)\)$/i.exec(text) ?? [];
  const channels = given
    ?.split(/[\s,]+/)
    .filter((part) => part !== '')
    .map((part) => Number.parseFloat(part) * (part.endsWith('%') ? 2.55 : 1));
  return channels?.length === 3 ? channels.map(Math.round) : undefined;
}

/** Red, green and blue up to 255, and the opacity up to 1. */
export const colourOf = ([red = 0, green = 0, blue = 0, alpha = 1]: readonly number[]) =>
  `rgba(${[red, green, blue].map(Math.round).join(', ')}, ${Math.round(alpha * 1000) / 1000})`;

/** Between two colours: the first one at 0, the other one at 1. */
export function mixColours(one: string, other: string, share: number): string {
  const [from, to] = [partsOf(one), partsOf(other)];
  if (!from || !to) return share < 0.5 ? one : other;
  return colourOf(from.map((part, at) => part + ((to[at] ?? part) - part) * share));
}

function partsOf(colour: string): number[] | undefined {
  const written = /^rgba\((.*)\)$/.exec(colour)?.[1];
  if (written) return written.split(',').map(Number);
  const channels = channelsOf(colour);
  return channels && [...channels, 1];
}
