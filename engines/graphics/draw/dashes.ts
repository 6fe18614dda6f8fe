/** How lines are interrupted: filled and empty lengths, in widths of the line. */
const PATTERNS: Readonly<Record<string, readonly number[]>> = {
  dashed: [4, 2.5],
  dotted: [1, 2],
  dashdot: [4, 2, 1, 2],
};

export const DASH_STYLES = ['solid', ...Object.keys(PATTERNS)];

/** Nothing for a solid line, and for a style that nobody here knows. */
export const dashPattern = (style: string | undefined, width: number): string | undefined =>
  PATTERNS[style ?? '']?.map((length) => length * Math.max(width, 1)).join(' ');
