/** Who draws icons: each theme takes them from one of these sets. */
export const ICON_PROVIDERS = ['lucide', 'tabler', 'phosphor', 'fontawesome'] as const;
export type IconProvider = (typeof ICON_PROVIDERS)[number];

/** An icon as plain data. */
export interface Outline {
  /** What stands in the SVG element, whose view box begins at 0 0; its colour is `currentColor`. */
  body: string;
  width: number;
  height: number;
}

/** The icons of a set by their names. */
export type Outlines = Readonly<Record<string, Outline>>;

/** Names come from files: "constructor" is no icon. */
export const outlineIn = (outlines: Outlines, name: string): Outline | undefined =>
  Object.hasOwn(outlines, name) ? outlines[name] : undefined;

export const ICON_WEIGHTS = ['light', 'regular', 'bold'] as const;
export type IconWeight = (typeof ICON_WEIGHTS)[number];

/** Most icons are drawn in strokes as wide as one likes. Those of Phosphor are filled, and come in three weights. */
export function weightOf(strokeWidth: number): IconWeight {
  if (strokeWidth < 1.5) return 'light';
  return strokeWidth > 2 ? 'bold' : 'regular';
}
