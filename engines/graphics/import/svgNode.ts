/** An element of a drawing from outside. Letters are one too, named "#text". */
export interface SvgNode {
  name: string;
  attributes: Readonly<Record<string, string>>;
  children: readonly SvgNode[];
  text?: string;
}

const UNITS: Readonly<Record<string, number>> = {
  mm: 96 / 25.4,
  cm: 96 / 2.54,
  in: 96,
  pt: 96 / 72,
  pc: 16,
};

/** A number or a length, in pixels; nothing when it is neither. */
export function numberOf(text = ''): number | undefined {
  const number = Number.parseFloat(text);
  return Number.isFinite(number) ? number * (UNITS[text.trim().slice(-2)] ?? 1) : undefined;
}

export const numbersOf = (text = ''): number[] =>
  text
    .trim()
    .split(/[\s,]+/)
    .filter((part) => part !== '')
    .map(Number)
    .filter(Number.isFinite);
