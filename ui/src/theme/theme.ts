import { writeSharedCookie } from './sharedCookie.ts';

export type Theme = 'light' | 'dark' | 'system';

/** The choice of theme, "light" or "dark"; there is none for "system". */
export const THEME_COOKIE = 'dovrane_theme';

/** The colour of the browser's own bars in each scheme. */
export const THEME_GROUND = { light: '#f4efe6', dark: '#12110f' } as const;

export function persistThemeChoice(theme: Theme): void {
  writeSharedCookie(THEME_COOKIE, theme === 'system' ? '' : theme);
}

/** Markup: one meta element for a chosen theme, else one for each that the system may prefer. */
export function themeColorMetas(theme?: 'light' | 'dark'): string {
  if (theme) return `<meta name="theme-color" content="${THEME_GROUND[theme]}">`;
  return Object.entries(THEME_GROUND)
    .map(
      ([scheme, ground]) =>
        `<meta name="theme-color" content="${ground}" media="(prefers-color-scheme: ${scheme})">`,
    )
    .join('');
}

export function applyThemeColor(theme?: Theme | null): void {
  for (const meta of document.querySelectorAll('meta[name="theme-color"]')) meta.remove();
  const chosen = theme === 'light' || theme === 'dark' ? theme : undefined;
  document.head.insertAdjacentHTML('beforeend', themeColorMetas(chosen));
}

/** Draws the page in the theme from now on. */
export function stampTheme(theme: Theme): void {
  const root = document.documentElement;
  if (theme === 'system') delete root.dataset['theme'];
  else root.dataset['theme'] = theme;
  applyThemeColor(theme);
}

/** How a theme control stores a choice and shows it. */
export function themeControl(write: (theme: Theme) => void = persistThemeChoice) {
  return { persist: write, apply: stampTheme };
}
