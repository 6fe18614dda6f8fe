import { describe, expect, test } from 'vitest';
import { cycleIndex } from './cycleIndex.ts';
import { initialsOf } from './initialsOf.ts';
import { matchParts } from './matchParts.ts';

describe('the matched part of a text, in brackets', () => {
  const decomposed = 'Résumé été.pdf'.normalize('NFD');
  test.each([
    ['Crème brûlée', 'brulee', 'Crème [brûlée]'],
    ['Émile', 'emi', '[Émi]le'],
    ['Anna', 'N', 'A[n]na'],
    [decomposed, 'ete', 'Résumé [été].pdf'.normalize('NFD')],
    ['한국어 문서', '문서', '한국어 [문서]'],
    ['abc', '  ', 'abc'],
    ['abc', 'x', 'abc'],
    ['', 'x', ''],
  ])('%s, asked for %s: %s', (text, query, marked) => {
    const parts = matchParts(text, query);
    expect(parts.map((part) => (part.match ? `[${part.text}]` : part.text)).join('')).toBe(marked);
  });
});

test.each([
  [2, 3, 'ArrowDown', 0],
  [0, 3, 'ArrowUp', 2],
  [-1, 3, 'ArrowDown', 0],
  [-1, 3, 'ArrowUp', 2],
  [1, 3, 'ArrowUp', 0],
  [0, 0, 'ArrowDown', -1],
])('from entry %i of %i, %s leads to %i', (index, count, key, next) => {
  expect(cycleIndex(index, count, key)).toBe(next);
});

test.each([
  ['ada byron', 'AB'],
  ['Ada', 'AD'],
  ['Jean-Luc Henri Picard', 'JP'],
  ['Q', 'Q'],
  ['   ', ''],
  ['élise'.normalize('NFD'), 'ÉL'],
  ['𝒜da 𝒵oe', '𝒜𝒵'],
])('the initials of "%s" are "%s"', (name, initials) => {
  expect(initialsOf(name)).toBe(initials);
});
