import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, childOf, flagOf, twipsOf, valueOf } from '../file/names.ts';
import { isColour, mixed } from '../../office/colours.ts';
import type { Theme } from '../../office/theme.ts';
import { colourIn, themeFont } from './fromTheme.ts';

/** How letters look, as far as one place of the file says it. */
export interface TextFormat {
  bold?: boolean;
  italic?: boolean;
  caps?: boolean;
  smallCaps?: boolean;
  strike?: boolean;
  doubleStrike?: boolean;
  hidden?: boolean;
  underline?: boolean;
  /** 1 above the line, 2 below. */
  raised?: 0 | 1 | 2;
  /** Half-points. */
  size?: number;
  /** "" lets it follow from the ground. */
  colour?: string;
  /** The name of a marker; "" for none. */
  highlight?: string;
  shade?: string;
  family?: string;
  /** Of letters that run from right to left. */
  otherFamily?: string;
  otherSize?: number;
  isOther?: boolean;
}

/** Two places that both say yes cancel each other out, so that emphasis stands out in emphasised text. */
const TOGGLES = {
  b: 'bold',
  i: 'italic',
  caps: 'caps',
  smallCaps: 'smallCaps',
  strike: 'strike',
  dstrike: 'doubleStrike',
  vanish: 'hidden',
} as const satisfies Record<string, keyof TextFormat>;

const RAISED: Readonly<Record<string, 0 | 1 | 2>> = { superscript: 1, subscript: 2 };

export function readTextFormat(theme: Theme, properties: XmlElement | undefined): TextFormat {
  if (!properties) return {};
  const fonts = childOf(properties, 'rFonts');
  const raised = valueOf(properties, 'vertAlign');
  const underline = valueOf(properties, 'u');
  const highlight = valueOf(properties, 'highlight');
  const isOther = flagOf(properties, 'rtl') ?? flagOf(properties, 'cs');
  const format: TextFormat = {
    size: halfPoints(valueOf(properties, 'sz')),
    otherSize: halfPoints(valueOf(properties, 'szCs')),
    colour: colourIn(theme, childOf(properties, 'color'), 'val'),
    shade: shadeOf(theme, childOf(properties, 'shd')),
    family:
      themeFont(theme, attribute(fonts, 'asciiTheme')) ??
      attribute(fonts, 'ascii') ??
      themeFont(theme, attribute(fonts, 'hAnsiTheme')) ??
      attribute(fonts, 'hAnsi'),
    otherFamily: themeFont(theme, attribute(fonts, 'cstheme')) ?? attribute(fonts, 'cs'),
    underline: underline === undefined ? undefined : underline !== 'none',
    highlight: highlight === 'none' ? '' : highlight,
    raised: raised === undefined ? undefined : (RAISED[raised] ?? 0),
    isOther,
  };
  for (const [name, key] of Object.entries(TOGGLES)) format[key] = flagOf(properties, name);
  return format;
}

/** 1,638 points, as in all office programs. */
const LARGEST = 3276;

function halfPoints(size: string | undefined): number | undefined {
  if (size === undefined) return undefined;
  const found = /^\d+$/.test(size) ? Number(size) : (twipsOf(size) ?? 0) / 10;
  return Math.min(found, LARGEST);
}

/** The ground behind letters, paragraphs and cells; patterns become the colour that they look like. */
export function shadeOf(theme: Theme, element: XmlElement | undefined): string | undefined {
  if (!element) return undefined;
  const ground = colourIn(theme, element, 'fill') ?? '';
  const pattern = attribute(element, 'val') ?? 'clear';
  const share = pattern === 'solid' ? 1 : Number(/^pct(\d+)$/.exec(pattern)?.[1] ?? 0) / 100;
  if (share === 0) return ground;
  const dots = colourIn(theme, element, 'color') || '000000';
  return mixed(dots, isColour(ground) ? ground : 'ffffff', share);
}

/** The later one says more; what both leave open stays open. */
export function joined<Format extends object>(one: Format, other: Format): Format {
  const whole = { ...one };
  for (const key in other) if (other[key] !== undefined) whole[key] = other[key];
  return whole;
}

/** What the file's defaults, the styles of table, paragraph and letters, and the letters themselves make together. */
export function effective(
  defaults: TextFormat,
  styles: readonly TextFormat[],
  own: TextFormat,
): TextFormat {
  const whole = [...styles, own].reduce(joined, defaults);
  for (const key of Object.values(TOGGLES)) {
    if (own[key] !== undefined) continue;
    const on = styles.filter((style) => style[key]).length;
    whole[key] = defaults[key] === true || on % 2 === 1;
  }
  return whole;
}
