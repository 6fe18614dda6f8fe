import { expect, test } from 'vitest';
import { localeFromQuery, normalizeLocale, resolveLocale } from './locale.ts';

test.each([
  ['EN-us', 'en'],
  [' fr-CH', 'fr'],
  ['nl', null],
  ['', null],
  [undefined, null],
])('the tag "%s" names the language %s', (tag, locale) => {
  expect(normalizeLocale(tag)).toBe(locale);
});

test.each([
  ['system', 'de-CH', 'de'],
  ['it', 'de', 'it'],
  ['xx', 'pt-BR', 'pt'],
  ['xx', 'yy', 'fr'],
])('the setting "%s" with "%s" behind it gives %s', (setting, fallback, locale) => {
  expect(resolveLocale(setting, fallback)).toBe(locale);
});

test('an address asks for a language with lang', () => {
  expect(localeFromQuery('?lang=PT-br')).toBe('pt');
  expect(localeFromQuery('?lang=%E0%A4%A')).toBeNull();
  expect(localeFromQuery('?next=%2F')).toBeNull();
});
