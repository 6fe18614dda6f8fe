import type { RunRecord } from '../records.ts';

/** Half-points as pages measure letters. */
export const pixelsOf = (halfPoints: number) => (halfPoints * 2) / 3;

/** What gives other letters the look of a run. */
export function attributesOf({
  b,
  i,
  u,
  s,
  ds,
  va,
  sz,
  c,
  hl,
  ff,
}: RunRecord): Record<string, string> {
  return {
    ...(b && { bold: 'true' }),
    ...(i && { italic: 'true' }),
    ...(u && { underline: 'true' }),
    ...(s && { strike: 'true' }),
    ...(ds && { doubleStrike: 'true' }),
    ...(va === 1 && { superscript: 'true' }),
    ...(va === 2 && { subscript: 'true' }),
    ...(sz && { fontSize: String(pixelsOf(sz)) }),
    ...(c && { fill: c }),
    ...(hl && { highlight: hl }),
    ...(ff && { fontFamily: ff }),
  };
}

/** The same, also for letters that are bold or slanted where these are not. */
export const fullLook = (run: RunRecord): Record<string, string> => ({
  bold: 'false',
  italic: 'false',
  underline: 'false',
  strike: 'false',
  ...attributesOf(run),
});

/** A run with attributes that somebody has chosen for it. */
export function withAttributes(
  run: RunRecord,
  chosen: Readonly<Record<string, string>>,
): RunRecord {
  const { bold, italic, underline, strike, superscript, subscript, fontSize, fill } = chosen;
  const { highlight, fontFamily } = chosen;
  const raised = superscript === 'true' ? 1 : subscript === 'true' ? 2 : 0;
  return {
    ...run,
    ...(bold && { b: bold === 'true' }),
    ...(italic && { i: italic === 'true' }),
    ...(underline && { u: underline === 'true' }),
    ...(strike && { s: strike === 'true' }),
    ...((superscript ?? subscript) && { va: raised }),
    ...(fontSize && { sz: Number(fontSize) * 1.5 }),
    ...(fill && { c: fill }),
    ...(highlight !== undefined && { hl: highlight }),
    ...(fontFamily && { ff: fontFamily }),
  };
}
