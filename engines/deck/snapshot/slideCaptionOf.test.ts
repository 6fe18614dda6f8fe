import type { SceneShape } from '../scene.ts';
import { expect, test } from 'vitest';
import { slideCaptionOf } from './slideCaptionOf.ts';

const shape = (text: string, sz: number, y?: number, x = 0): SceneShape => ({
  id: 1,
  x,
  ...(y !== undefined && { y }),
  paras: [[{ t: ' ' }], [{ t: text, sz }]],
});

test.each([
  ['a title below small text', [shape('Page 1', 900, 0), shape('Bees', 2400, 100)], 'Bees'],
  ['the upper of two alike', [shape('Below', 2400, 100), shape('Above', 2400, 0)], 'Above'],
  ['the left of two beside each other', [shape('B', 2400, 0, 9), shape('A', 2400, 0)], 'A'],
  ['what stands somewhere, before all else', [shape('Loose', 2400), shape('Set', 2400, 5)], 'Set'],
  ['the beginning of a long text', [shape('x'.repeat(90), 1800, 0)], `${'x'.repeat(79)}…`],
  ['nothing', [shape('', 1800, 0), { id: 2 }], ''],
])('a slide is about %s', (_, shapes, caption) => {
  expect(slideCaptionOf({ shapes })).toBe(caption);
});
