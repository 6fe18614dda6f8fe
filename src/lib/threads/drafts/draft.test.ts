import { expect, it } from 'vitest';
import { joinEdits } from './draft.ts';

it.each([
  ['only here', 'Bread', 'Bread', 'Bread and butter', 'Bread and butter'],
  ['only elsewhere', 'Bread', 'Bread and butter', 'Bread', 'Bread and butter'],
  ['in two places', 'Bread and butter', 'Rolls and butter', 'Bread and jam', 'Rolls and jam'],
  ['at the end', 'Bread', 'Bread with seeds', 'Bread and jam', 'Bread with seeds\n\nand jam'],
  ['in a word that was half written', 'One t', 'One t\n\nthree', 'One two', 'One two\n\nthree'],
  ['where the words were sent', 'Bread', '', 'Bread and butter', 'and butter'],
  ['where they were sent, from the beginning', 'Bread', '', 'Rolls', 'Rolls'],
  ['where all is new', 'Bread', 'Rolls', 'Cake', 'Rolls\n\nCake'],
])('joins what was written %s', (_, begun, stored, typed, joined) => {
  expect(joinEdits(begun, stored, typed)).toBe(joined);
});
