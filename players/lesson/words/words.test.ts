import { describe, expect, test } from 'vitest';
import { en } from './en.ts';
import { dictionaryFor, PLAYER_DICTIONARIES } from './usePlayerI18n.ts';

const placesIn = (text: string) => (text.match(/\{\w+\}/g) ?? []).toSorted();
const KEYS = Object.keys(en);

describe.each(Object.entries(PLAYER_DICTIONARIES))('%s', (_language, dictionary) => {
  test('says everything, with the same places for values', () => {
    expect(Object.keys(dictionary)).toEqual(KEYS);
    for (const [key, text] of Object.entries(dictionary)) {
      expect(text.trim(), key).not.toBe('');
      expect(placesIn(text), key).toEqual(
        placesIn(Object.entries(en).find(([k]) => k === key)?.[1] ?? ''),
      );
    }
    expect(dictionary.toContinue).toMatch(/^ /);
  });
});

test.each([
  ['fr-CH', PLAYER_DICTIONARIES['fr']],
  ['PT_br', PLAYER_DICTIONARIES['pt']],
  ['en', en],
  ['tlh', undefined],
  ['', undefined],
  ['constructor', undefined],
])('a lesson in "%s"', (locale, dictionary) => {
  expect(dictionaryFor(locale)).toBe(dictionary);
});
