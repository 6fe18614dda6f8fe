export { default as ThemeSwitch } from './ThemeSwitch.svelte';
export { sharedCookieDomain, writeSharedCookie } from './sharedCookie.ts';
export {
  THEME_COOKIE,
  THEME_GROUND,
  applyThemeColor,
  persistThemeChoice,
  stampTheme,
  themeColorMetas,
  themeControl,
  type Theme,
} from './theme.ts';
