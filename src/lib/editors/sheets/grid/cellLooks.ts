import { isDark } from '@dovrane/engines/office/colours.ts';
import type { CellLine, CellLook } from '@dovrane/engines/sheets/records.ts';

/** Files are made for white paper: what is dark there has to be seen on a dark page too. */
export function letterColour(look: CellLook | undefined, page: { isDark: boolean; text: string }) {
  const { fill, colour } = look ?? {};
  const isOnDark = fill === undefined ? page.isDark : isDark(fill);
  if (colour !== undefined && !(isOnDark && isDark(colour))) return `#${colour}`;
  if (fill === undefined) return page.text;
  return isOnDark ? '#ffffff' : '#000000';
}

export const lineColour = ({ colour }: CellLine, page: { isDark: boolean; text: string }) =>
  page.isDark && isDark(colour) ? page.text : `#${colour}`;

export const fontOf = ({ isBold, isItalic }: CellLook = {}, font: string): string =>
  `${isItalic ? 'italic ' : ''}${isBold ? 'bold ' : ''}${font}`;
