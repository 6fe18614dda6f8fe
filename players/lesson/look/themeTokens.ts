import { themeOrDefault } from '@dovrane/engines/themes/findTheme.ts';
import type { Theme, ThemeColours } from '@dovrane/engines/themes/theme.ts';

/** What the styles of a lesson are made of. */
export type ThemeTokens = ReturnType<typeof deriveThemeTokens>;

export const getTheme = (id: string | undefined): Theme => themeOrDefault(id ?? '');

/** A palette that the theme does not have changes nothing. */
export const effectiveColors = (theme: Theme, palette?: string): ThemeColours => ({
  ...theme.colors,
  ...theme.palettes?.find(({ id }) => id === palette)?.colors,
});

const LIGHT_INK = '#ffffff';
const DARK_INK = '#1a1512';

export function deriveThemeTokens(theme: Theme, palette?: string) {
  const colours = effectiveColors(theme, palette);
  const { primary, accent, secondary, surface, background, text, textLight, border } = colours;
  const mixed = (one: string, percent: number, other: string) =>
    `color-mix(in srgb, ${one} ${percent}%, ${other})`;
  const inkOn = (ground: string, below = 0.5, light = LIGHT_INK) =>
    themeLuminance(ground) < below ? light : DARK_INK;
  const radius = (factor: number) => `${Math.round(theme.borderRadius * factor)}px`;
  // Checks stand out: as a dark panel on a light page, and as a lighter one on a dark page.
  const kcDark = themeLuminance(background) < 0.4;
  return {
    ...colours,
    linkInk: mixed(primary, 85, 'black'),
    primaryInk: inkOn(primary, 0.55),
    accentInk: inkOn(accent),
    secondaryInk: inkOn(secondary, 0.5, '#f7f5f0'),
    surfaceMuted: mixed(surface, 92, text),
    textMuted: mixed(textLight, 70, surface),
    borderStrong: mixed(border, 60, text),
    successInk: inkOn(colours.success),
    kcDark,
    kcSurface: kcDark ? mixed(surface, 82, 'white') : mixed(text, 92, '#000'),
    kcInk: kcDark ? text : colours.textInverse,
    radiusBlock: `${theme.borderRadius}px`,
    radiusCard: radius(1.33),
    radiusButton: radius(0.66),
    shadowCard: theme.shadow,
    shadowCardHover: strengthenShadow(theme.shadow, 1.5),
    shadowElevated: strengthenShadow(theme.shadow, 2.2),
    fontHeading: themeFontStack(theme.fonts.heading),
    fontBody: themeFontStack(theme.fonts.body),
    fontMono: `"${theme.fonts.mono || 'JetBrains Mono'}", ui-monospace, SFMono-Regular, Menlo, monospace`,
  };
}

/** The same shadow of something that stands higher. */
export const strengthenShadow = (shadow: string, factor: number): string =>
  shadow.replace(/(\d+(?:\.\d+)?)px/g, (_, length) => `${Math.round(Number(length) * factor)}px`);

/** From 0 to 1. What is no colour counts as light, or as neither. */
function themeLuminance(colour: string): number {
  const pairs = colour.replace('#', '').match(/../g) ?? [];
  if (pairs.length < 3) return 1;
  const [red = 0, green = 0, blue = 0] = pairs.map((pair) => Number.parseInt(pair, 16) / 255);
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

const themeFontStack = (family: string) => `"${family}", "Inter", system-ui, sans-serif`;
