import type { Colour } from '../scene.ts';

const WHOLE = 100_000;

/** A colour as styles write it; alpha is a share of 100,000. */
export function colourText([red, green, blue]: Colour, alpha = WHOLE): string {
  if (alpha >= WHOLE) return `rgb(${red},${green},${blue})`;
  return `rgba(${red},${green},${blue},${Math.max(0, alpha) / WHOLE})`;
}

/** How bright a colour is, from 0 to 1. */
export const luminance = ([red, green, blue]: Colour) =>
  (0.299 * red + 0.587 * green + 0.114 * blue) / 255;

/** Mixes two colours as light does. */
export function blend(front: Colour, back: Colour, share: number): Colour {
  const mixed = (order: 0 | 1 | 2) =>
    written(light(front[order]) * share + light(back[order]) * (1 - share));
  return [mixed(0), mixed(1), mixed(2)];
}

function light(value: number): number {
  const share = value / 255;
  return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
}

const written = (share: number) =>
  Math.round(255 * (share <= 0.0031308 ? 12.92 * share : 1.055 * share ** (1 / 2.4) - 0.055));
