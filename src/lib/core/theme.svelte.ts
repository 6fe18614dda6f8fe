import { applyThemeColor, persistThemeChoice, type Theme } from '@dovrane/ui/theme/theme.ts';
import { MediaQuery } from 'svelte/reactivity';
import { isWeb } from './platform.ts';

let setting = $state<Theme>('system');
const lightPreferred = new MediaQuery('(prefers-color-scheme: light)', false);

/** The theme that the person chose. What reads it in a component is drawn again when it changes. */
export function currentTheme(): Theme {
  return setting;
}

/** The theme that the page is drawn in. */
export function effectiveTheme(): 'light' | 'dark' {
  if (setting !== 'system') return setting;
  return lightPreferred.current ? 'light' : 'dark';
}

/** Draws the page in a theme and remembers it; any value that names no theme is "system". */
export function setTheme(value: unknown): void {
  setting = value === 'dark' || value === 'light' ? value : 'system';
  document.documentElement.dataset['theme'] = setting;
  applyThemeColor(setting);
  persistThemeChoice(setting);
  if (isWeb) return;
  try {
    localStorage.setItem('dovrane.theme', setting);
  } catch {
    // The cookie is enough, where there is one.
  }
}

/** Applies the theme of the device's configuration. */
export const applyThemeSetting = setTheme;

/** The theme that the cookie remembers, from here or from the product's other pages. */
export function themeFromCookie(): Theme {
  const cookies = typeof document === 'undefined' ? '' : document.cookie;
  const theme = /(?:^|;\s*)dovrane_theme=(dark|light)(?:;|$)/.exec(cookies)?.[1];
  return theme === 'dark' || theme === 'light' ? theme : 'system';
}
