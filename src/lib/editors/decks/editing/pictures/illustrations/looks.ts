import { themeOrDefault } from '@dovrane/engines/themes/findTheme.ts';
import type { Ground } from './grounds.ts';
import type { IllustrationTheme } from './illustrationThemes.ts';
import type { Paint } from './shapes.ts';

interface Look {
  ground: Ground;
  /** Of outlines; 0 draws none. */
  line: number;
  /** Corners are as round as drawn at 1, and sharp at 0. */
  corner: number;
  /** How parts in the shade look. */
  shade: 'flat' | 'hatched' | 'dotted';
  /** Drawn by hand, printed in colours that miss each other, with a hard shadow, or as light. */
  finish?: 'hand' | 'print' | 'shadow' | 'glow';
  /** Greys and one colour. */
  plain?: true;
}

export const LOOKS: Readonly<Record<IllustrationTheme, Look>> = {
  academic: { ground: 'arch', line: 2.5, corner: 0.5, shade: 'hatched' },
  almanac: { ground: 'disc', line: 2.5, corner: 1, shade: 'hatched', finish: 'hand' },
  arcade: { ground: 'grid', line: 3, corner: 0, shade: 'dotted', finish: 'glow' },
  archive: { ground: 'sheet', line: 2, corner: 0.3, shade: 'hatched', finish: 'hand' },
  bauhaus: { ground: 'forms', line: 0, corner: 0, shade: 'flat' },
  blog: { ground: 'spots', line: 0, corner: 1.4, shade: 'flat' },
  boardGame: { ground: 'tile', line: 4, corner: 1.6, shade: 'flat' },
  botanical: { ground: 'arch', line: 2, corner: 1.2, shade: 'hatched', finish: 'hand' },
  brutalist: { ground: 'none', line: 6, corner: 0, shade: 'dotted', finish: 'shadow', plain: true },
  sienna: { ground: 'hills', line: 0, corner: 1, shade: 'flat' },
  corporate: { ground: 'blob', line: 0, corner: 1, shade: 'flat' },
  creative: { ground: 'spots', line: 3.5, corner: 2, shade: 'dotted' },
  dark: { ground: 'disc', line: 0, corner: 1, shade: 'flat' },
  editorial: { ground: 'band', line: 3, corner: 0.2, shade: 'hatched', plain: true },
  federal: { ground: 'band', line: 0, corner: 0.3, shade: 'flat' },
  memo: { ground: 'sheet', line: 3, corner: 0.6, shade: 'hatched', finish: 'hand' },
  midnight: { ground: 'night', line: 2, corner: 1, shade: 'flat' },
  minimal: { ground: 'none', line: 2.5, corner: 0.8, shade: 'flat', plain: true },
  nature: { ground: 'hills', line: 0, corner: 1.8, shade: 'flat' },
  playful: { ground: 'rays', line: 4.5, corner: 2, shade: 'flat' },
  risograph: { ground: 'disc', line: 0, corner: 1, shade: 'dotted', finish: 'print' },
  training: { ground: 'blob', line: 3, corner: 1.2, shade: 'flat' },
};

/** The colours of a theme, as drawings name them. */
export function paintsOf(theme: IllustrationTheme): Record<Paint, string> {
  const { colors } = themeOrDefault(theme);
  const isDark = lightness(colors.background) < 0.5;
  const skin = (natural: string) => mixed(natural, colors.primaryLight, 0.08);
  const paints = {
    back: mixed(colors.background, colors.primaryLight, isDark ? 0.16 : 0.26),
    haze: mixed(colors.background, colors.accent, isDark ? 0.34 : 0.26),
    paper: isDark ? mixed(colors.surface, colors.text, 0.2) : colors.background,
    soft: mixed(colors.surface, colors.text, isDark ? 0.5 : 0.3),
    ink: colors.text,
    hair: isDark ? colors.border : colors.text,
    main: colors.primary,
    light: mixed(colors.primaryLight, colors.background, 0.25),
    deep: colors.primaryDark,
    other: colors.secondary,
    spark: vivid(colors.accent),
    fair: skin('#f3c9a8'),
    tan: skin('#d39a6a'),
    brown: skin('#8a5636'),
    shade: 'url(#shade)',
  };
  if (!LOOKS[theme].plain) return paints;
  const grey = (share: number) => mixed(colors.background, colors.text, share);
  return {
    ...paints,
    main: grey(0.34),
    light: grey(0.12),
    deep: grey(0.66),
    other: grey(0.48),
    fair: grey(0.04),
    tan: grey(0.2),
    brown: grey(0.42),
  };
}

const channels = (colour: string) =>
  [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));

const lightness = (colour: string) =>
  channels(colour).reduce((sum, channel) => sum + channel, 0) / 765;

/** Themes darken what text is written in. */
function vivid(colour: string): string {
  const parts = channels(colour);
  const scale = Math.max(1, 222 / Math.max(...parts, 1));
  return written(parts.map((part) => part * scale));
}

function mixed(one: string, other: string, share: number): string {
  const others = channels(other);
  return written(
    channels(one).map((channel, at) => channel + ((others[at] ?? channel) - channel) * share),
  );
}

const written = (parts: readonly number[]) =>
  `#${parts.map((part) => Math.round(part).toString(16).padStart(2, '0')).join('')}`;
