import { loadThemeFonts } from '@dovrane/engines/fonts/loadThemeFonts.ts';
import { luminanceOf } from '@dovrane/ui/colours/readableInk.ts';
import {
  deriveThemeTokens,
  getTheme,
  type ThemeTokens,
} from '@dovrane/players/lesson/look/themeTokens.ts';

const mixed = (one: string, percent: number, other: string) =>
  `color-mix(in srgb, ${one} ${percent}%, ${other})`;

/** What the writing area is painted with. */
const PROPERTIES: Readonly<Record<string, (tokens: ThemeTokens) => string>> = {
  // Browsers draw what they draw themselves, such as lists to choose from, on the same ground.
  'color-scheme': ({ surface }) => (luminanceOf(surface.slice(1)) < 0.2 ? 'dark' : 'light'),
  '--e-bg': ({ background }) => background,
  '--e-paper': ({ surface }) => surface,
  '--e-surface2': ({ surface }) => surface,
  '--e-ink': ({ text }) => text,
  '--e-soft': ({ textLight }) => textLight,
  '--e-muted': ({ textLight, surface }) => mixed(textLight, 62, surface),
  '--e-text-muted': ({ textMuted }) => textMuted,
  '--e-line': ({ border }) => border,
  '--e-cardline': ({ border }) => border,
  '--e-line2': ({ border, surface }) => mixed(border, 45, surface),
  '--e-accent': ({ accent }) => accent,
  '--e-accent-ink': ({ primary, text }) => mixed(primary, 76, text),
  '--e-secondary': ({ secondary }) => secondary,
  '--e-secondary-ink': ({ secondaryInk }) => secondaryInk,
  '--e-accent-soft': ({ accent, surface }) => mixed(accent, 15, surface),
  '--e-accent-on': ({ accentInk }) => accentInk,
  '--e-link': ({ linkInk }) => linkInk,
  '--e-info': ({ info }) => info,
  '--e-warning': ({ warning }) => warning,
  '--e-danger': ({ error }) => error,
  '--e-success': ({ success }) => success,
  '--dv-old-primary': ({ primary }) => primary,
  '--dv-old-primary-ink': ({ primaryInk }) => primaryInk,
  '--dv-old-accent': ({ accent }) => accent,
  '--dv-old-accent-ink': ({ accentInk }) => accentInk,
  '--dv-old-secondary': ({ secondary }) => secondary,
  '--dv-old-info': ({ info }) => info,
  '--dv-old-success': ({ success }) => success,
  '--dv-old-success-ink': ({ successInk }) => successInk,
  '--dv-old-warning': ({ warning }) => warning,
  '--dv-old-error': ({ error }) => error,
  '--color-surface': ({ surface }) => surface,
  '--color-surface-alt': ({ background }) => background,
  '--color-background': ({ background }) => background,
  '--color-surface-muted': ({ surfaceMuted }) => surfaceMuted,
  '--color-text': ({ text }) => text,
  '--color-text-secondary': ({ textLight }) => textLight,
  '--color-text-muted': ({ textMuted }) => textMuted,
  '--color-border': ({ border }) => border,
  '--color-border-strong': ({ borderStrong }) => borderStrong,
  '--color-success': ({ success }) => success,
  '--color-error': ({ error }) => error,
  '--color-warning': ({ warning }) => warning,
  '--color-info': ({ info }) => info,
  '--e-radius': ({ radiusBlock }) => radiusBlock,
  '--e-radius-card': ({ radiusCard }) => radiusCard,
  '--e-radius-button': ({ radiusButton }) => radiusButton,
  '--e-shadow-card': ({ shadowCard }) => shadowCard,
  '--e-shadow-elevated': ({ shadowElevated }) => shadowElevated,
  '--e-kc-surface': ({ kcSurface }) => kcSurface,
  '--e-kc-ink': ({ kcInk }) => kcInk,
  '--fe-theme-accent': ({ accent }) => accent,
  '--fe-theme-primary': ({ primary }) => primary,
  '--e-serif': ({ fontHeading }) => fontHeading,
  '--e-sans': ({ fontBody }) => fontBody,
  '--e-mono': ({ fontMono }) => fontMono,
};

export interface SurfaceTheme {
  theme: string;
  palette: string;
  /** Its ground lies behind the whole page. */
  isFull: boolean;
}

/** Without a theme, the area looks as all else here. */
export function paintSurface(root: HTMLElement, { theme, palette, isFull }: SurfaceTheme): void {
  const parent = root.parentElement;
  parent?.style.removeProperty('--e-bg');
  if (!theme) {
    for (const property of Object.keys(PROPERTIES)) root.style.removeProperty(property);
    return;
  }
  const chosen = getTheme(theme);
  const tokens = deriveThemeTokens(chosen, palette || undefined);
  for (const [property, valueOf] of Object.entries(PROPERTIES)) {
    root.style.setProperty(property, valueOf(tokens));
  }
  if (isFull) parent?.style.setProperty('--e-bg', tokens.background);
  const { heading, body, mono } = chosen.fonts;
  loadThemeFonts([heading, body, mono].filter(Boolean), root.ownerDocument);
}
