import type { Look } from '../canvas/writeText.ts';
import type { TextShape, TextSpan } from '../scene/shapes.ts';

// What signs make of letters.

export const BOLD = { bold: true } as const satisfies Look;
export const ITALIC = { italic: true } as const satisfies Look;
export const CODE = { fontFamily: 'JetBrains Mono', bg: '#f3f4f6' } as const satisfies Look;
export const QUOTE = { italic: true, bg: '#fefce8' } as const satisfies Look;

/** The lowest level stands in letters as large as the others, and is only bold. */
const SIZES = [2, 1.5, 1.2, 1.1, 1];

export const headingLook = (level: number, baseFontSize: number) => ({
  fontSize: Math.round(baseFontSize * (SIZES[level - 1] ?? 1)),
  bold: true,
});

/** 0 for letters that are no heading. */
export function headingLevelOf({ bold, fontSize = 0 }: Look, baseFontSize: number): number {
  if (!bold || fontSize <= baseFontSize) return 0;
  const ratio = fontSize / baseFontSize;
  const level = [1.85, 1.4, 1.15, 1.05].findIndex((least) => ratio >= least) + 1;
  return level || 5;
}

/** Whoever writes in a font with even letters writes code. */
export const isCode = ({ fontFamily = '' }: Look) => /\bmono/i.test(fontFamily);

/** Runs say only what their text does not. Of a bold text, those are bold too. */
export const boldRuns = ({ bold, spans = [] }: TextShape): readonly TextSpan[] =>
  bold ? spans.map((run) => ({ bold, ...run })) : spans;
