import { isColour, withLightness } from '../office/colours.ts';
import type { Theme } from '../office/theme.ts';
import type { XmlElement } from '../office/xmlNodes.ts';
import type { CellLook, CellLine } from './records.ts';

/** How cells look beside their texts, in the order in which they name their styles. */
export function readLooks(styles: XmlElement | undefined, theme: Theme): (CellLook | undefined)[] {
  const rows = (name: string) => childOf(styles, name)?.elements() ?? [];
  const fonts = rows('fonts').map((font) => fontLook(font, theme));
  const fills = rows('fills').map((fill) => fillOf(fill, theme));
  const lines = rows('borders').map((border) => linesOf(border, theme));
  return rows('cellXfs').map((xf) => {
    const of = <Part>(parts: readonly Part[], id: string) => parts[Number(xf.get(id) ?? 0)];
    const fill = of(fills, 'fillId');
    const look = { ...of(fonts, 'fontId'), ...(fill && { fill }), ...of(lines, 'borderId') };
    return Object.keys(look).length > 0 ? look : undefined;
  });
}

const childOf = (element: XmlElement | undefined, name: string) =>
  element?.elements().find(({ local }) => local === name);

function fontLook(font: XmlElement, theme: Theme): CellLook {
  const isOn = (name: string) => {
    const mark = childOf(font, name);
    return mark !== undefined && !['0', 'false', 'none'].includes(mark.get('val') ?? '');
  };
  const colour = colourOf(childOf(font, 'color'), theme);
  return {
    ...(isOn('b') && { isBold: true }),
    ...(isOn('i') && { isItalic: true }),
    // Black is what letters have without a colour of their own.
    ...(colour && colour !== '000000' && { colour }),
  };
}

/** Patterns are shown as the colour that they are drawn on, or with. */
function fillOf(fill: XmlElement, theme: Theme): string | undefined {
  const pattern = childOf(fill, 'patternFill');
  const type = pattern?.get('patternType') ?? 'none';
  if (type === 'none' || type === 'gray125') return undefined;
  return colourOf(childOf(pattern, type === 'solid' ? 'fgColor' : 'bgColor'), theme);
}

const SIDES = {
  top: 'top',
  right: 'right',
  end: 'right',
  bottom: 'bottom',
  left: 'left',
  start: 'left',
} as const;
const WIDTHS: Readonly<Record<string, number>> = {
  medium: 2,
  mediumDashed: 2,
  thick: 3,
  double: 3,
};

function linesOf(border: XmlElement, theme: Theme): Pick<CellLook, 'lines'> {
  const lines: CellLook['lines'] = {};
  for (const side of border.elements()) {
    const style = side.get('style') ?? 'none';
    if (!(side.local in SIDES) || style === 'none') continue;
    const colour = colourOf(childOf(side, 'color'), theme) ?? '000000';
    const line: CellLine = { width: WIDTHS[style] ?? 1, colour };
    lines[SIDES[side.local as keyof typeof SIDES]] = line;
  }
  return Object.keys(lines).length > 0 ? { lines } : {};
}

/** In the order in which workbooks number them. */
const THEMED = [
  'lt1',
  'dk1',
  'lt2',
  'dk2',
  'accent1',
  'accent2',
  'accent3',
  'accent4',
  'accent5',
  'accent6',
  'hlink',
  'folHlink',
];

/** The colours that older programs name by their numbers, from 8 on. */
const NUMBERED =
  '000000 ffffff ff0000 00ff00 0000ff ffff00 ff00ff 00ffff 800000 008000 000080 808000 800080 008080 c0c0c0 808080 9999ff 993366 ffffcc ccffff 660066 ff8080 0066cc ccccff 000080 ff00ff ffff00 00ffff 800080 800000 008080 0000ff 00ccff ccffff ccffcc ffff99 99ccff ff99cc cc99ff ffcc99 3366ff 33cccc 99cc00 ffcc00 ff9900 ff6600 666699 969696 003366 339966 003300 333300 993300 993366 333399 333333'.split(
    ' ',
  );

function colourOf(element: XmlElement | undefined, { colours }: Theme): string | undefined {
  if (!element) return undefined;
  const [theme, indexed] = [element.get('theme'), Number(element.get('indexed') ?? Number.NaN)];
  const own = element.get('rgb')?.slice(-6);
  const base =
    theme === undefined
      ? (own ?? NUMBERED[indexed < 8 ? indexed : indexed - 8])
      : colours.get(THEMED[Number(theme)] ?? '');
  if (!isColour(base)) return undefined;
  const tint = Number(element.get('tint') ?? 0);
  return withLightness(base.toLowerCase(), 1 - Math.abs(tint), Math.max(0, tint));
}
