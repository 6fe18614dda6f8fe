/** A line below letters, in pixels of the view. */
export interface Underline {
  left: number;
  bottom: number;
  width: number;
  amplitude: number;
  /** How its text is turned, as SVG writes it. */
  transform?: string;
}

/** About the length of half a wave, in pixels. */
const STEP = 4;

export function squigglePath({ left, bottom, width, amplitude }: Underline): string {
  const count = Math.max(1, Math.round(width / STEP));
  const step = width / count;
  const waves = Array.from({ length: count }, (_, at) => {
    const rise = at % 2 === 0 ? amplitude : -amplitude;
    const [middle, end] = [left + (at + 0.5) * step, left + (at + 1) * step];
    return ` Q ${middle} ${bottom + rise} ${end} ${bottom - rise}`;
  });
  return `M ${left} ${bottom}${waves.join('')}`;
}
