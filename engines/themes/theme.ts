import type { ThemeMake } from './design.ts';

/** What a document may name in place of a colour, with the custom property of pages that hold one. */
export const COLOUR_TOKENS = {
  primary: '--dv-primary',
  primaryLight: '--dv-primary-light',
  primaryDark: '--dv-primary-dark',
  secondary: '--dv-secondary',
  accent: '--dv-accent',
  background: '--dv-bg',
  surface: '--dv-surface',
  text: '--dv-text',
  textLight: '--dv-text-light',
  textInverse: '--dv-text-inverse',
  success: '--dv-success',
  error: '--dv-error',
  warning: '--dv-warning',
  info: '--dv-info',
  border: '--dv-border',
} as const;

export type ThemeColours = Record<keyof typeof COLOUR_TOKENS, string>;

/** The look of a presentation or a lesson. */
export interface Theme extends ThemeMake {
  id: string;
  colors: ThemeColours;
  /** Other colours for the same look. */
  palettes?: readonly { id: string; colors: Partial<ThemeColours> }[];
  /** Each is one that we serve. */
  fonts: { heading: string; body: string; mono: string };
  /** Its own icons for what an icon stands for. */
  icons?: { icons: Readonly<Record<string, string>> };
}
