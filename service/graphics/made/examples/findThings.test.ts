import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { expect, it } from 'vitest';
import { findThings } from './findThings.ts';

it.each<[string, Locale, string[], string | undefined]>([
  ['Un renard dans la neige', 'fr', ['fox'], 'snow'],
  ['A dog flying past a red car', 'en', ['dog', 'automobile'], undefined],
  ['Eine Eule sitzt nachts auf einem Baum', 'de', ['owl', 'deciduous-tree'], 'night'],
  ['Una montagna con una casa', 'it', ['mountain', 'house'], undefined],
  ['Un gato bajo la luna', 'es', ['cat', 'crescent-moon'], undefined],
  ['Um bolo de aniversário', 'pt', ['birthday-cake'], undefined],
  ['Pferde', 'en', ['horse'], undefined],
  ['Synergies for happy stakeholders', 'en', [], undefined],
])('finds in “%s” what it names', (words, locale, ids, ground) => {
  const found = findThings(words, locale);
  expect(found.things.map(({ id }) => id)).toEqual(ids);
  expect(found.ground).toBe(ground);
});
