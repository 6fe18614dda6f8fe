import { COLOUR_TOKENS, type Theme, type ThemeColours } from './theme.ts';
import { corporate, THEMES } from './themes.ts';

/** The id of today for one that older documents name. */
export const themeAlias = (id: string): string => (id === 'sienna-legacy' ? 'sienna' : id);

export function themeOrDefault(id: string): Theme {
  const current = themeAlias(id);
  return (Object.hasOwn(THEMES, current) && THEMES[current]) || corporate;
}

/** A palette that the theme does not have changes nothing. */
export function themeWithPalette(themeRef: string | Theme, paletteId?: string): Theme {
  const theme = typeof themeRef === 'string' ? themeOrDefault(themeRef) : themeRef;
  const palette = theme.palettes?.find(({ id }) => id === paletteId && id !== 'default');
  return palette ? { ...theme, colors: { ...theme.colors, ...palette.colors } } : theme;
}

/** What a document says of its look: an id, a record with an id, or a theme of its own. */
export function resolveThemeRef(
  ref: string | { id: string } | Theme | null | undefined,
  paletteId?: string,
): Theme | undefined {
  if (!ref) return undefined;
  if (typeof ref === 'string' || 'colors' in ref) return themeWithPalette(ref, paletteId);
  return themeWithPalette(ref.id, paletteId);
}

/** A copy in which every `{ token }` is its colour: the theme's, or the property that holds it in a page. */
export function resolveColorTokens(
  value: unknown,
  theme?: { colors: ThemeColours } | null,
): unknown {
  if (Array.isArray(value)) return value.map((item) => resolveColorTokens(item, theme));
  if (typeof value !== 'object' || value === null) return value;
  if ('token' in value && isColourToken(value.token)) {
    return theme ? theme.colors[value.token] : `var(${COLOUR_TOKENS[value.token]})`;
  }
  return Object.fromEntries(
    Object.entries(value).map(([key, item]) => [key, resolveColorTokens(item, theme)]),
  );
}

const isColourToken = (token: unknown): token is keyof typeof COLOUR_TOKENS =>
  typeof token === 'string' && Object.hasOwn(COLOUR_TOKENS, token);
