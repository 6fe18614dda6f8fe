import { THEMES } from '@dovrane/engines/themes/themes.ts';
import { luminanceOf } from '@dovrane/ui/colours/readableInk.ts';
import { expect, test } from 'vitest';
import { deriveThemeTokens, getTheme, strengthenShadow } from './themeTokens.ts';

const corporate = getTheme('corporate');
const tokensWith = (colors: Partial<typeof corporate.colors>, borderRadius = 12) =>
  deriveThemeTokens({ ...corporate, borderRadius, colors: { ...corporate.colors, ...colors } });

test.each([
  ['#ffffff', { primaryInk: '#1a1512' }],
  ['#000000', { primaryInk: '#ffffff' }],
  // A middle grey is dark enough for the main colour only.
  ['#808080', { primaryInk: '#ffffff', accentInk: '#1a1512' }],
  // Three digits count as light, and the last two of eight say nothing.
  ['#000', { primaryInk: '#1a1512' }],
  ['#00000000', { primaryInk: '#ffffff' }],
  ['nonsense', { primaryInk: '#1a1512', kcDark: false }],
])('ink can be read on %s', (colour, inks) => {
  expect(tokensWith({ primary: colour, accent: colour, background: colour })).toMatchObject(inks);
});

test('corners and shadows follow those of the theme', () => {
  const radii = [12, 8, 0].map((radius) => {
    const { radiusBlock, radiusCard, radiusButton } = tokensWith({}, radius);
    return [radiusBlock, radiusCard, radiusButton];
  });
  expect(radii).toEqual([
    ['12px', '16px', '8px'],
    ['8px', '11px', '5px'],
    ['0px', '0px', '0px'],
  ]);
  expect(strengthenShadow('0 1px 3px rgba(0,0,0,.1)', 2.2)).toBe('0 2px 7px rgba(0,0,0,.1)');
  expect(strengthenShadow('0 -3px 6px', 1.5)).toBe('0 -5px 9px');
});

const looks = Object.values(THEMES).flatMap((theme) =>
  [undefined, ...(theme.palettes ?? []).map(({ id }) => id)].map(
    (palette) => [theme.id, palette, deriveThemeTokens(theme, palette)] as const,
  ),
);

const mix = (one: string, percent: number, other: string) =>
  `color-mix(in srgb, ${one} ${percent}%, ${other})`;

test.each(looks)('all that is to be read in %s (%s) can be', (_, __, tokens) => {
  const { surface, text, textLight, primary, linkInk, kcInk, kcSurface } = tokens;
  const signals = [tokens.success, tokens.error, tokens.warning, tokens.info];
  const pairs: [inks: string[], grounds: string[]][] = [
    [
      [text, textLight, linkInk],
      [surface, tokens.background, tokens.surfaceMuted],
    ],
    // Cards, and the titles and texts of notes.
    [
      [text, textLight],
      [mix(text, 6, surface), mix(primary, 10, surface)],
    ],
    ...signals.map((tone): [string[], string[]] => [
      [text, mix(tone, 50, text)],
      [mix(tone, 14, surface)],
    ]),
    // Buttons.
    [[tokens.primaryInk], [primary, mix(primary, 88, text)]],
    [[text], [mix(primary, 12, surface)]],
    [[tokens.accentInk], [tokens.accent]],
    [[tokens.secondaryInk], [tokens.secondary]],
    [[tokens.successInk], [tokens.success]],
    // A check says what was right.
    [[kcInk, ...signals.map((tone) => mix(tone, 50, kcInk))], [kcSurface]],
  ];
  const faint = pairs.flatMap(([inks, grounds]) =>
    inks.flatMap((ink) => grounds.map((ground) => ({ ink, ground, ratio: contrast(ink, ground) }))),
  );
  expect(faint.filter(({ ratio }) => ratio < 4.5)).toEqual([]);
});

function contrast(one: string, other: string): number {
  const [dark = 0, light = 0] = [one, other]
    .map((colour) => luminanceOf(mixed(colour).slice(1)))
    .toSorted((first, second) => first - second);
  return (light + 0.05) / (dark + 0.05);
}

/** What a browser makes of a mixture; the only short colours are named here. */
function mixed(colour: string): string {
  const [, one, percent, other = ''] =
    /^color-mix\(in srgb, (.+?) (\d+)%, (.+)\)$/.exec(colour) ?? [];
  if (!one) return { white: '#ffffff', black: '#000000', '#000': '#000000' }[colour] ?? colour;
  const [first, second] = [mixed(one), mixed(other)].map((hex) =>
    [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16)),
  );
  const share = Number(percent) / 100;
  const parts = first?.map((part, at) =>
    Math.round(part * share + (second?.[at] ?? 0) * (1 - share)),
  );
  return `#${parts?.map((part) => part.toString(16).padStart(2, '0')).join('')}`;
}
