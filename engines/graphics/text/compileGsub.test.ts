import { expect, test } from 'vitest';
import { compileGsub } from './compileGsub.ts';
import type { Lookup } from './faceData.ts';

const to9: Lookup = { type: 1, subtables: [[1, 9, 2, 9]] };
const rule = { i: [], b: [], l: [], r: [0, 1] };

test.each<[what: string, lookups: Lookup[], glyphs: number[], shown: number[]]>([
  [
    'one by another, the first table counts',
    [
      {
        type: 1,
        subtables: [
          [1, 5],
          [1, 6, 2, 7],
        ],
      },
    ],
    [1, 2, 3],
    [5, 7, 3],
  ],
  [
    'one by several, which are not looked at again',
    [{ type: 2, subtables: [{ coverage: [1, 2], sequences: [[1, 1], []] }] }],
    [2, 2, 1, 3],
    [1, 1, 3],
  ],
  [
    'several by one, the first that fits',
    [
      {
        type: 4,
        subtables: [
          [1, 10, 2, 2, 3, 1, 11, 1, 2],
          [1, 12, 1, 4],
        ],
      },
    ],
    [1, 2, 3, 1, 2, 1, 4],
    [10, 11, 1, 4],
  ],
  [
    'among given glyphs',
    [
      {
        type: 6,
        subtables: [{ format: 1, coverage: [1], sets: [[{ ...rule, b: [3, 4], l: [2] }]] }],
      },
      to9,
    ],
    [4, 3, 1, 2, 3, 4, 1, 2],
    [4, 3, 9, 2, 3, 4, 1, 2],
  ],
  [
    'among glyphs of classes',
    [
      {
        type: 6,
        subtables: [
          {
            format: 2,
            coverage: [1],
            bc: [3, 1],
            ic: [1, 1],
            lc: [],
            sets: [[], [{ ...rule, b: [1], l: [0] }]],
          },
        ],
      },
      to9,
    ],
    [3, 1, 5, 3, 1],
    [3, 9, 5, 3, 1],
  ],
  [
    'among glyphs of sets, and behind a change of length',
    [
      {
        type: 6,
        subtables: [
          {
            format: 3,
            backtrack: [],
            input: [0, 0, 0],
            lookahead: [],
            records: [0, 2, 2, 1, 1, 1],
          },
        ],
      },
      to9,
      { type: 4, subtables: [[1, 8, 1, 2]] },
    ],
    [1, 2, 1, 1, 2],
    [8, 9, 1, 2],
  ],
])('glyphs are replaced: %s', (_, lookups, glyphs, shown) => {
  const substitute = compileGsub({
    lookups: Object.fromEntries(lookups.entries()),
    order: [0, 7],
    sets: { 0: [1, 2] },
  });
  expect(substitute(glyphs)).toEqual(shown);
});
