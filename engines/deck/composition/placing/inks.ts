import { colourOf, digitsOf } from '../../read/colours.ts';
import { presetColour } from '../../read/presetColours.ts';
import type { Colour } from '../../scene.ts';

/** A colour, and how much of it is seen: 0 to 1. */
export interface Ink {
  c: Colour;
  a: number;
}

/** What the custom properties of a page hold, by names such as "--dv-old-text". */
export type Properties = (name: string) => string | undefined;

/** A colour as style sheets write it; undefined for what is none. */
export const readInk = (written: string, properties: Properties): Ink | undefined =>
  inkIn(written.trim().toLowerCase(), properties, 0);

export const NO_FILL = '<a:noFill/>';

export const solid = (ink: Ink): string =>
  ink.a === 0 ? NO_FILL : `<a:solidFill>${inkXml(ink)}</a:solidFill>`;

export function inkXml({ c, a }: Ink): string {
  const seen = a < 1 ? `<a:alpha val="${Math.round(a * 100_000)}"/>` : '';
  return `<a:srgbClr val="${digitsOf(c).toUpperCase()}">${seen}</a:srgbClr>`;
}

/** Properties may name each other. */
const DEEPEST = 12;
const CLEAR: Ink = { c: [0, 0, 0], a: 0 };

function inkIn(text: string, properties: Properties, depth: number): Ink | undefined {
  if (depth > DEEPEST) return undefined;
  if (text === 'transparent' || text === 'none') return CLEAR;
  if (text.startsWith('#')) return fromDigits(text.slice(1));
  const [, name, inside = ''] = /^([\w-]+)\((.*)\)$/s.exec(text) ?? [];
  if (name === undefined) {
    const c = colourOf(presetColour(text));
    return c && { c, a: 1 };
  }
  const read = (one: string) => inkIn(one.trim(), properties, depth + 1);
  if (/^(rgb|hsl)a?$/.test(name)) return fromNumbers(name, inside);
  if (name === 'var') {
    const [own = '', ...usual] = partsOf(inside);
    return read(properties(own)?.toLowerCase() ?? usual.join(','));
  }
  return name === 'color-mix' ? mixed(partsOf(inside), read) : undefined;
}

/** What stands between the commas of a list, but not those within brackets. */
export const partsOf = (list: string): string[] =>
  (list.match(/(?:[^,()]|\((?:[^()]|\((?:[^()]|\([^()]*\))*\))*\))+/g) ?? []).map((one) =>
    one.trim(),
  );

function fromDigits(digits: string): Ink | undefined {
  const all = digits.length < 6 ? digits.replaceAll(/./g, '$&$&') : digits;
  const c = colourOf(all.slice(0, 6));
  if (!c || ![6, 8].includes(all.length)) return undefined;
  return { c, a: all.length === 8 ? Number.parseInt(all.slice(6), 16) / 255 : 1 };
}

function fromNumbers(name: string, inside: string): Ink | undefined {
  const written = inside.split(/[\s,/]+/).filter(Boolean);
  const [x = NaN, y = NaN, z = NaN] = written.map((one) => Number.parseFloat(one));
  if (![x, y, z].every(Number.isFinite)) return undefined;
  const seen = written[3] ?? '1';
  const a = Number.parseFloat(seen) / (seen.endsWith('%') ? 100 : 1);
  const shares = written.slice(0, 3).map((one, at) => {
    const value = [x, y, z][at] ?? 0;
    return one.endsWith('%') ? (value * 255) / 100 : value;
  });
  const c = name.startsWith('hsl') ? fromTone(x, y / 100, z / 100) : shares;
  return { c: whole(c), a: Math.min(1, Math.max(0, Number.isFinite(a) ? a : 1)) };
}

const fromTone = (hue: number, saturation: number, lightness: number): number[] =>
  [0, 8, 4].map((turn) => {
    const at = (((turn + hue / 30) % 12) + 12) % 12;
    const reach = saturation * Math.min(lightness, 1 - lightness);
    return 255 * (lightness - reach * Math.max(-1, Math.min(at - 3, 9 - at, 1)));
  });

function whole([red = 0, green = 0, blue = 0]: readonly number[]): Colour {
  const one = (value: number) => Math.round(Math.min(255, Math.max(0, value)));
  return [one(red), one(green), one(blue)];
}

/** In whatever space they are to be mixed: between colours of a design, all lead to about the same. */
function mixed(
  [, first = '', second = '']: readonly string[],
  read: (one: string) => Ink | undefined,
): Ink | undefined {
  const shares = [first, second].map((one) => /\s(\d*\.?\d+)%$/.exec(one)?.[1]);
  const [one, other] = [first, second].map((part) => read(part.replace(/\s\d*\.?\d+%$/, '')));
  if (!one || !other) return undefined;
  const [own, theirs] = shares.map((share) => (share === undefined ? undefined : Number(share)));
  const part = own ?? 100 - (theirs ?? 50);
  const rest = theirs ?? 100 - part;
  const sum = part + rest;
  if (sum <= 0) return undefined;
  const weights = [(one.a * part) / sum, (other.a * rest) / sum] as const;
  const a = weights[0] + weights[1];
  const c = one.c.map((value, at) =>
    a === 0 ? 0 : (value * weights[0] + (other.c[at] ?? 0) * weights[1]) / a,
  );
  return { c: whole(c), a: a * Math.min(1, sum / 100) };
}
