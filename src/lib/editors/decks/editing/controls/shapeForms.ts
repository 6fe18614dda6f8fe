import type { EditorTranslator } from '../texts/editorTexts.ts';

/** The forms that people choose from, with the keys of their names. */
export const SILHOUETTES = [
  ['rect', 'pnlRectangle'],
  ['roundRect', 'pnlRoundedRectangle'],
  ['ellipse', 'pnlEllipse'],
  ['triangle', 'pnlTriangle'],
  ['rtTriangle', 'pnlRightTriangle'],
  ['diamond', 'pnlDiamond'],
  ['parallelogram', 'pnlParallelogram'],
  ['trapezoid', 'pnlTrapezoid'],
  ['pentagon', 'pnlPentagon'],
  ['hexagon', 'pnlHexagon'],
  ['plus', 'pnlCross'],
  ['star5', 'pnlStar'],
] as const;

const KINDS = [
  ...SILHOUETTES,
  ['line', 'pnlLine'],
  ['textBox', 'ribTextBox'],
  ['picture', 'ribPicture'],
  ['video', 'ribVideo'],
  ['audio', 'ribSound'],
  ['table', 'ribTable'],
  ['group', 'pnlGroup'],
  ['true', 'cardTrue'],
  ['false', 'cardFalse'],
] as const;

/** What a new shape is called in lists of objects, and an answer in its box, by the kinds that decks ask for. */
export function nameOfShape(kind: string, t: EditorTranslator): string | undefined {
  const [, key] = KINDS.find(([one]) => one === kind) ?? [];
  return key && t(key);
}

/** Kinds of line, by the numbers that scenes give them. */
export const STROKES = [
  [-1, 'pnlSolid'],
  [0, 'pnlDashed'],
  [1, 'pnlDashDotShort'],
  [2, 'pnlPoints'],
  [3, 'pnlLongDashes'],
  [4, 'pnlDashDot'],
  [5, 'pnlDashDotDot'],
  [7, 'pnlDashesSys'],
  [8, 'pnlDashDotSys'],
  [9, 'pnlDashDotDotSys'],
  [10, 'pnlPointsSystem'],
] as const;

/** Scenes have a second number for a line without gaps. */
export const SOLID = 6;
