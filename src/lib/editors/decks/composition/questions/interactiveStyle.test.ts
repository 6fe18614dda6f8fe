import { expect, it } from 'vitest';
import { THEMES } from '@dovrane/engines/themes/themes.ts';
import { themeProperties } from '../themeProperties.ts';
import { interactiveStyleVars, parseCssColor } from './interactiveStyle.ts';

it.each([
  ['#0af', [0, 170, 255], 1],
  ['00aaff', [0, 170, 255], 1],
  ['rgb(1 2 3)', [1, 2, 3], 1],
  ['rgba(1, 2, 3, 0.5)', [1, 2, 3], 0.5],
  ['rgb(1 2 3 / .25)', [1, 2, 3], 0.25],
])('reads %s', (written, channels, alpha) => {
  expect(parseCssColor(written)).toEqual({ channels, alpha });
});

it.each(['red', '#12345', 'rgb(1 2)', 'hsl(1 2 3)'])('does not read %s', (written) => {
  expect(parseCssColor(written)).toBeUndefined();
});

it('keeps letters that can be read, and changes others, in every theme', () => {
  const corporate = themeProperties(THEMES['corporate'] ?? expect.fail());
  expect(interactiveStyleVars({}, corporate)['--dvi-text']).toBe('var(--dv-old-text)');
  expect(interactiveStyleVars({ textColor: '#eee', padding: 4, gap: 40 }, corporate)).toMatchObject(
    {
      '--dvi-text': '#1e293b',
      '--dvi-padding': '36px',
      '--dvi-gap': '40px',
    },
  );
  const onNight = { surfaceColor: '#101418', itemBackground: 'rgba(0,0,0,0.2)' };
  for (const theme of Object.values(THEMES)) {
    const vars = interactiveStyleVars(onNight, themeProperties(theme));
    const ink = vars['--dvi-item-text-light'] ?? '';
    const shown = ink.startsWith('var') ? theme.colors.textLight : ink;
    expect(parseCssColor(shown)?.channels[1], theme.id).toBeGreaterThan(110);
  }
});
