import { expect, test } from 'vitest';
import { typedCharacter } from './keyboard.ts';

test.each([
  ['a', {}, 'a'],
  ['𝒳', {}, '𝒳'],
  ['Enter', {}, null],
  ['a', { ctrlKey: true }, null],
  ['a', { metaKey: true }, null],
  // On some keyboards AltGr types characters, and reports Control too.
  ['@', { ctrlKey: true, altGraph: true }, '@'],
])('the key %s with %o types %s', (key, { altGraph = false, ...held }: Held, character) => {
  const getModifierState = (modifier: string) => modifier === 'AltGraph' && altGraph;
  const event = { key, ctrlKey: false, metaKey: false, ...held, getModifierState };
  expect(typedCharacter(event)).toBe(character);
});

interface Held {
  ctrlKey?: boolean;
  metaKey?: boolean;
  altGraph?: boolean;
}
