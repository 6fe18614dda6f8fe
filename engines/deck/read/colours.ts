import type { XmlElement } from '../../office/xmlNodes.ts';
import type { Colour } from '../scene.ts';
import type { SeenColour, Theme } from './context.ts';
import { numberOf } from './names.ts';
import { presetColour } from './presetColours.ts';

/** What colours with a purpose mean here, and what a theme's style is filled in with. */
export interface ColourSource {
  theme: Pick<Theme, 'colours'>;
  colourMap: ReadonlyMap<string, string>;
}

const WHOLE = 100_000;
/** Others end like these and hold a colour: `bgClr`. */
const COLOURS = new Set(['srgbClr', 'schemeClr', 'sysClr', 'prstClr', 'scrgbClr', 'hslClr']);

/** The colour that an element is, or the first that it holds. */
export function readColour(
  { theme, colourMap }: ColourSource,
  element: XmlElement | undefined,
  placeholder?: SeenColour,
): SeenColour | undefined {
  const isColour = ({ local }: XmlElement) => COLOURS.has(local);
  const own = element && isColour(element) ? element : element?.elements().find(isColour);
  if (!own) return undefined;
  const name = own.get('val') ?? '';
  if (own.local === 'schemeClr' && name === 'phClr') {
    return placeholder && changed(own, placeholder.c, placeholder.a);
  }
  const base =
    own.local === 'schemeClr'
      ? colourOf(theme.colours.get(colourMap.get(name) ?? name))
      : baseOf(own, name);
  return base && changed(own, base);
}

function baseOf(own: XmlElement, name: string): Colour | undefined {
  const share = (attribute: string) => (numberOf(own.get(attribute)) ?? 0) / WHOLE;
  switch (own.local) {
    case 'srgbClr':
      return colourOf(name);
    case 'sysClr':
      return colourOf(own.get('lastClr') ?? (/Text/.test(name) ? '000000' : 'ffffff'));
    case 'prstClr':
      return colourOf(presetColour(name));
    case 'scrgbClr':
      return toColour([share('r'), share('g'), share('b')].map(fromLight));
    case 'hslClr':
      return fromTone([(numberOf(own.get('hue')) ?? 0) / 21_600_000, share('sat'), share('lum')]);
    default:
      return undefined;
  }
}

/** Six digits as three numbers. */
export function colourOf(digits: string | undefined): Colour | undefined {
  if (!/^[\da-f]{6}$/i.test(digits ?? '')) return undefined;
  const code = Number.parseInt(digits ?? '', 16);
  return [code >> 16, (code >> 8) & 255, code & 255];
}

/** As runs, bullets and charts write colours. */
export const digitsOf = (colour: Colour): string =>
  colour.map((one) => one.toString(16).padStart(2, '0')).join('');

/** Makes the changes of tone within a colour's element, one after the other. */
function changed(element: XmlElement, base: Colour, seen = WHOLE): SeenColour {
  let c = base;
  let a = seen;
  for (const change of element.elements()) {
    const value = (numberOf(change.get('val')) ?? 0) / WHOLE;
    if (change.local === 'alpha') a = value * WHOLE;
    else if (change.local === 'alphaMod') a *= value;
    else if (change.local === 'alphaOff') a += value * WHOLE;
    else c = CHANGES[change.local]?.(c, value) ?? c;
  }
  const within = Math.round(Math.min(WHOLE, Math.max(0, a)));
  return within < WHOLE ? { c, a: within } : { c };
}

type Tone = [hue: number, saturation: number, lightness: number];
type Change = (colour: Colour, value: number) => Colour;

const inLight =
  (change: (light: number, value: number) => number): Change =>
  (colour, value) =>
    toColour(colour.map((one) => fromLight(change(toLight(one / 255), value))));

const inTone =
  (change: (tone: Tone, value: number) => Tone): Change =>
  (colour, value) =>
    fromTone(change(toTone(colour), value));

const CHANGES: Readonly<Record<string, Change>> = {
  shade: inLight((light, value) => light * value),
  tint: inLight((light, value) => 1 - (1 - light) * value),
  lumMod: inTone(([hue, saturation, lightness], value) => [hue, saturation, lightness * value]),
  lumOff: inTone(([hue, saturation, lightness], value) => [hue, saturation, lightness + value]),
  lum: inTone(([hue, saturation], value) => [hue, saturation, value]),
  satMod: inTone(([hue, saturation, lightness], value) => [hue, saturation * value, lightness]),
  satOff: inTone(([hue, saturation, lightness], value) => [hue, saturation + value, lightness]),
  sat: inTone(([hue, , lightness], value) => [hue, value, lightness]),
  hueMod: inTone(([hue, saturation, lightness], value) => [hue * value, saturation, lightness]),
  // Angles are 60,000ths of a degree.
  hueOff: inTone(([hue, ...rest], value) => [hue + (value * WHOLE) / 21_600_000, ...rest]),
  hue: inTone(([, ...rest], value) => [(value * WHOLE) / 21_600_000, ...rest]),
  comp: inTone(([hue, ...rest]) => [hue + 0.5, ...rest]),
  // Older programs darken between these two, which makes of `shade` a share of the numbers themselves.
  gamma: (colour) => toColour(colour.map((one) => fromLight(one / 255))),
  invGamma: (colour) => toColour(colour.map((one) => toLight(one / 255))),
  inv: inLight((light) => 1 - light),
  gray: (colour) => {
    const grey = colour[0] * 0.299 + colour[1] * 0.587 + colour[2] * 0.114;
    return toColour([grey / 255, grey / 255, grey / 255]);
  },
};

/** Darker below 0, lighter above it: black at -1, white at 1. */
export const faded = (colour: Colour, by: number): Colour =>
  inLight((light) => (by < 0 ? light * (1 + by) : 1 - (1 - light) * (1 - by)))(colour, by);

const toLight = (share: number) =>
  share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
const fromLight = (light: number) =>
  light <= 0.0031308 ? 12.92 * light : 1.055 * light ** (1 / 2.4) - 0.055;

function toColour([red = 0, green = 0, blue = 0]: number[]): Colour {
  const whole = (share: number) => Math.round(Math.min(1, Math.max(0, share)) * 255);
  return [whole(red), whole(green), whole(blue)];
}

function toTone(colour: Colour): Tone {
  const [red, green, blue] = colour.map((one) => one / 255);
  const [r = 0, g = 0, b = 0] = [red, green, blue];
  const [most, least] = [Math.max(r, g, b), Math.min(r, g, b)];
  const [range, lightness] = [most - least, (most + least) / 2];
  if (range === 0) return [0, 0, lightness];
  const hue = most === r ? (g - b) / range : most === g ? (b - r) / range + 2 : (r - g) / range + 4;
  return [((hue + 6) % 6) / 6, range / (1 - Math.abs(2 * lightness - 1)), lightness];
}

function fromTone([hue, ownSaturation, ownLightness]: Tone): Colour {
  const [saturation, lightness] = [ownSaturation, ownLightness].map((share) =>
    Math.min(1, Math.max(0, share)),
  );
  const light = lightness ?? 0;
  const reach = (saturation ?? 0) * Math.min(light, 1 - light);
  return toColour(
    [0, 8, 4].map((turn) => {
      const at = (((turn + hue * 12) % 12) + 12) % 12;
      return light - reach * Math.max(-1, Math.min(at - 3, 9 - at, 1));
    }),
  );
}
