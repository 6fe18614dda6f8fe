import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** The colours that are offered, and what they are called. */
export const PALETTE = [
  ['#1f2937', 'styleBar.colours.ink'],
  ['#6b7280', 'styleBar.colours.grey'],
  ['#ffffff', 'styleBar.colours.white'],
  ['#dc2626', 'styleBar.colours.red'],
  ['#ea580c', 'styleBar.colours.orange'],
  ['#facc15', 'styleBar.colours.yellow'],
  ['#16a34a', 'styleBar.colours.green'],
  ['#0d9488', 'styleBar.colours.teal'],
  ['#2563eb', 'styleBar.colours.blue'],
  ['#7c3aed', 'styleBar.colours.violet'],
  ['#db2777', 'styleBar.colours.pink'],
  ['#92400e', 'styleBar.colours.brown'],
] as const satisfies readonly (readonly [string, PlainTextKey])[];

export const ANGLES = [0, 45, 90, 135, 180, 270];
export const FONT_SIZES = [12, 16, 20, 24, 32, 48, 64, 96];
export const LETTER_SPACINGS = [-1, 0, 1, 2, 4, 8];
export const LINE_WIDTHS = [1, 2, 4, 8, 16];
