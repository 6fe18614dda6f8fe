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

test.each(looks)('in %s (%s) a check says readably what was right', (_, __, tokens) => {
  for (const signal of [tokens.success, tokens.error]) {
    const ink = mixed(`color-mix(in srgb, ${signal} 50%, ${tokens.kcInk})`);
    const [dark = 0, light = 0] = [ink, mixed(tokens.kcSurface)]
      .map((colour) => luminanceOf(colour.slice(1)))
      .toSorted((one, other) => one - other);
    expect((light + 0.05) / (dark + 0.05)).toBeGreaterThan(4.5);
  }
});

/** What a browser makes of a mixture; "white" and "#000" are the only short colours. */
function mixed(colour: string): string {
  const [, one, percent, other = ''] =
    /^color-mix\(in srgb, (\S+) (\d+)%, (\S+)\)$/.exec(colour) ?? [];
  if (!one) return { white: '#ffffff', '#000': '#000000' }[colour] ?? colour;
  const [first, second] = [mixed(one), mixed(other)].map((hex) =>
    [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16)),
  );
  const share = Number(percent) / 100;
  const parts = first?.map((part, at) =>
    Math.round(part * share + (second?.[at] ?? 0) * (1 - share)),
  );
  return `#${parts?.map((part) => part.toString(16).padStart(2, '0')).join('')}`;
}
