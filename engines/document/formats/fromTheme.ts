import { isColour, withLightness } from '../../office/colours.ts';
import type { Theme } from '../../office/theme.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute } from '../file/names.ts';

/** The names of the same colours in documents and in drawings. */
const SAME: Readonly<Record<string, string>> = {
  dark1: 'dk1',
  light1: 'lt1',
  dark2: 'dk2',
  light2: 'lt2',
  text1: 'dk1',
  background1: 'lt1',
  text2: 'dk2',
  background2: 'lt2',
  tx1: 'dk1',
  bg1: 'lt1',
  tx2: 'dk2',
  bg2: 'lt2',
  hyperlink: 'hlink',
  followedHyperlink: 'folHlink',
};

const namedColour = ({ colours }: Theme, name: string) => colours.get(SAME[name] ?? name);

/** "minorHAnsi", "majorBidi" and their like. */
export function themeFont({ fonts }: Theme, name: string | undefined): string | undefined {
  if (!name) return undefined;
  const letters = name.endsWith('EastAsia') ? 'ea' : name.endsWith('Bidi') ? 'cs' : 'latin';
  return fonts.get(`${name.startsWith('major') ? 'major' : 'minor'} ${letters}`);
}

/**
 * A colour as text properties write it, in the attribute of that name; "" for an automatic one. Programs write what
 * comes of the theme beside the theme's own name for it, but not all of them do.
 */
export function colourIn(
  theme: Theme,
  element: XmlElement | undefined,
  name: 'val' | 'color' | 'fill',
): string | undefined {
  const own = attribute(element, name);
  if (isColour(own)) return own.toLowerCase();
  const themed = name === 'fill' ? 'themeFill' : 'theme';
  const named = attribute(element, name === 'fill' ? themed : 'themeColor');
  const base = named && namedColour(theme, named);
  if (!base) return own === undefined ? undefined : '';
  const share = (kind: string) =>
    Number.parseInt(attribute(element, themed + kind) ?? 'ff', 16) / 255;
  return withLightness(base, share('Tint') * share('Shade'), 1 - share('Tint'));
}

/** A colour as drawings write it, in an element of its own: a fill, a line or a part of the theme's styles. */
export function drawnColour(theme: Theme, within: XmlElement | undefined): string | undefined {
  const element = within?.elements().find(({ local }) => local.endsWith('Clr'));
  const name = element?.get('val') ?? '';
  const own = element?.get('lastClr') ?? name;
  let colour = isColour(own) ? own.toLowerCase() : (namedColour(theme, name) ?? PRESET[name]);
  if (!colour) return undefined;
  for (const change of element?.elements() ?? []) {
    const share = Number(change.get('val')) / 100_000;
    if (change.local === 'lumMod' || change.local === 'shade') {
      colour = withLightness(colour, share, 0);
    } else if (change.local === 'lumOff') {
      colour = withLightness(colour, 1, share);
    } else if (change.local === 'tint') {
      colour = withLightness(colour, share, 1 - share);
    }
  }
  return colour;
}

const PRESET: Readonly<Record<string, string>> = {
  black: '000000',
  white: 'ffffff',
  red: 'ff0000',
  green: '008000',
  blue: '0000ff',
  yellow: 'ffff00',
  gray: '808080',
  silver: 'c0c0c0',
  orange: 'ffa500',
};
