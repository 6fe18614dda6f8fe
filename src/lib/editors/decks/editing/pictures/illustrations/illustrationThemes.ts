/** The designs of presentations that our illustrations are drawn in. */
export const ILLUSTRATION_THEMES = [
  'academic',
  'almanac',
  'arcade',
  'archive',
  'bauhaus',
  'blog',
  'boardGame',
  'botanical',
  'brutalist',
  'sienna',
  'corporate',
  'creative',
  'dark',
  'editorial',
  'federal',
  'memo',
  'midnight',
  'minimal',
  'nature',
  'playful',
  'risograph',
  'training',
] as const;

export type IllustrationTheme = (typeof ILLUSTRATION_THEMES)[number];

export const isIllustrationTheme = (id: string): id is IllustrationTheme =>
  ILLUSTRATION_THEMES.some((theme) => theme === id);
