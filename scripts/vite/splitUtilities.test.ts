import { describe, expect, test } from 'vitest';
import { splitUtilities } from './splitUtilities.ts';

const SHEET = `
:root{color:red}
@layer utilities{
.p-2{padding:.5rem}
.flex{display:flex}
.px-4{padding-inline:1rem}
.\\!block{display:block!important}
@media (width>=40rem){.sm\\:p-6{padding:1.5rem}.sm\\:flex{display:flex}}
}`;

/** Where each class of a sheet stands: the higher layer wins. */
function layersOf(css: string): Record<string, number> {
  const layers: Record<string, number> = {};
  for (const [, level, rules = ''] of css.matchAll(/@layer u(\d+)\{(.*?)\}(?=@layer u|\}$|\}\n)/gs))
    for (const [, name = ''] of rules.matchAll(/\.([^{}]+)\{/g)) layers[name] = Number(level);
  return layers;
}

describe('splitUtilities', () => {
  const { kept, later, laterNames } = splitUtilities(SHEET, (name) =>
    ['px-4', 'flex'].includes(name),
  );

  test('a utility wins over those that stood before it, whichever sheet comes first', () => {
    const layers = { ...layersOf(kept), ...layersOf(later) };
    expect(layers['px-4']).toBeGreaterThan(layers['p-2'] ?? NaN);
    expect(layers['sm\\:p-6']).toBeGreaterThan(layers['px-4'] ?? NaN);
    expect(layers['sm\\:flex']).toBeGreaterThan(layers['flex'] ?? NaN);
  });

  test('each class stands in one sheet, with its conditions; the rest of the sheet stays', () => {
    expect(laterNames).toEqual(new Set(['p-2', 'sm:p-6', 'sm:flex']));
    expect(later).toContain('@media (width>=40rem){.sm\\:p-6{padding:1.5rem}');
    expect(later).not.toContain('.px-4');
    expect(kept).toContain(':root{color:red}');
    // The lowest layer would win: two sheets could not keep the order of what is important.
    expect(kept).toContain('!important');
  });
});
