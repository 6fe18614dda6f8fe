import { offeredFonts } from '../fonts/catalogue.ts';
import { expect, test } from 'vitest';
import { SEMANTIC_ICONS } from '../icons/meanings.ts';
import {
  resolveColorTokens,
  resolveThemeRef,
  themeOrDefault,
  themeWithPalette,
} from './findTheme.ts';
import { iconNameFor, iconSetOf } from './iconsOfTheme.ts';
import { THEMES } from './themes.ts';

const looks = Object.values(THEMES).flatMap((theme) => [
  theme,
  ...(theme.palettes ?? []).map(({ id }) => ({
    ...themeWithPalette(theme, id),
    id: `${theme.id}/${id}`,
  })),
]);

test.each(looks.map((look) => [look.id, look] as const))(
  '%s can be read',
  (_, { colors, fonts }) => {
    const pairs = [colors.background, colors.surface].flatMap((ground) =>
      (
        [
          'text',
          'textLight',
          'primary',
          'secondary',
          'accent',
          'success',
          'error',
          'warning',
          'info',
        ] as const
      ).map((ink) => ({ ink, ground, ratio: contrast(colors[ink], ground) })),
    );
    const onMain = {
      ink: 'textInverse',
      ground: 'primary',
      ratio: contrast(colors.textInverse, colors.primary),
    };
    expect([...pairs, onMain].filter(({ ratio }) => ratio < 4.5)).toEqual([]);
    for (const font of Object.values(fonts)) expect(offeredFonts).toContain(font);
  },
);

test('a document names its look in several ways', () => {
  expect(Object.keys(THEMES)).toHaveLength(23);
  expect(themeOrDefault('sienna-legacy').id).toBe('sienna');
  for (const unknown of ['', 'nowhere', 'constructor'])
    expect(themeOrDefault(unknown).id).toBe('corporate');
  expect(resolveThemeRef({ id: 'sienna' }, 'olive')).toEqual(themeWithPalette('sienna', 'olive'));
  expect(themeWithPalette('sienna', 'olive').colors).toMatchObject({
    primary: '#5a6325',
    text: '#2c1c14',
  });
  expect(themeWithPalette('sienna', 'default')).toBe(themeOrDefault('sienna'));
  expect(resolveThemeRef('')).toBeUndefined();
});

test.each([
  ['academic', 'quiz', undefined, 'circle-help'],
  ['sienna-legacy', 'quote', '', 'quotes'],
  ['almanac', 'quiz', undefined, 'help-circle'],
  // What an author has chosen counts.
  ['academic', 'step', 'fa-solid fa-rocket', 'fa-solid fa-rocket'],
  ['corporate', 'arrow_down', 'chevron_down', 'chevron-down'],
  // No theme has an entry for these.
  ['corporate', 'arrow_right', undefined, 'arrow-right'],
  ['corporate', 'volume', undefined, 'volume-2'],
  [undefined, 'checklist_item', undefined, 'check'],
])('the theme %s draws "%s", where the author says "%s", as %s', (theme, meaning, own, icon) => {
  expect(iconNameFor(theme, meaning, own)).toBe(icon);
});

test('a theme that nobody knows has the usual icons, in strokes', () => {
  expect(iconSetOf('sienna')).toMatchObject({ provider: 'phosphor', strokeWidth: 1.25 });
  expect(iconSetOf('constructor')).toEqual({
    provider: 'lucide',
    strokeWidth: 2,
    icons: SEMANTIC_ICONS,
  });
});

test('colours that a document names become those of the theme, or of the page', () => {
  const slide = {
    fill: { token: 'background' },
    shapes: [{ line: { token: 'text' }, w: 2 }, { token: 'none' }],
  };
  expect(resolveColorTokens(slide)).toEqual({
    fill: 'var(--dv-bg)',
    shapes: [{ line: 'var(--dv-text)', w: 2 }, { token: 'none' }],
  });
  expect(resolveColorTokens(slide, themeOrDefault('dark'))).toMatchObject({ fill: '#15181d' });
});

/** As accessibility guidelines measure it. */
function contrast(one: string, other: string): number {
  const [light = 0, dark = 0] = [luminance(one), luminance(other)].toSorted((a, b) => b - a);
  return (light + 0.05) / (dark + 0.05);
}

function luminance(colour: string): number {
  const shares = [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16) / 255);
  const [red = 0, green = 0, blue = 0] = shares.map((c) =>
    c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4,
  );
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}
