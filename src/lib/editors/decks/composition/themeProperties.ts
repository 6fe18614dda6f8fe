import { COLOUR_TOKENS, type Theme } from '@dovrane/engines/themes/theme.ts';

/** The properties that objects of slides are painted with. */
export function themeProperties({ colors, fonts }: Theme): Record<string, string> {
  const tokens = Object.entries(COLOUR_TOKENS).map(([token, property]) => [
    property,
    Reflect.get(colors, token),
  ]);
  return {
    ...Object.fromEntries(tokens),
    '--dv-old-primary': colors.primary,
    '--dv-old-primary-dark': colors.primaryDark,
    '--dv-old-secondary': colors.secondary,
    '--dv-old-accent': colors.accent,
    '--dv-old-bg': colors.background,
    '--dv-old-surface': colors.surface,
    // Bubbles with white letters are drawn on it, in light themes and dark ones.
    '--dv-old-surface-dark': '#1e293b',
    '--dv-old-border': colors.border,
    '--dv-old-text': colors.text,
    '--dv-old-text-light': colors.textLight,
    '--dv-old-text-inverse': colors.textInverse,
    '--dv-old-success': colors.success,
    '--dv-old-error': colors.error,
    '--dv-old-radius': '12px',
    '--dv-old-font-body': `"${fonts.body}", system-ui, sans-serif`,
    '--dv-old-font-heading': `"${fonts.heading}", system-ui, sans-serif`,
    '--dv-old-font-mono': `"${fonts.mono}", ui-monospace, monospace`,
  };
}
