import { expect, test } from 'vitest';
import { translationOf } from './dictionary.ts';
import { dynamicTextIn, hasTextIn, installDictionary, loadDictionary, textIn } from './lookup.ts';

test('a text comes from its language, else from French, else the key shows', () => {
  expect(dynamicTextIn('en', 'area.both')).toBe('area.both');
  installDictionary('fr', { area: { both: 'deux', onlyFrench: 'seul', group: 'texte' } });
  expect(dynamicTextIn('en', 'area.both')).toBe('deux');
  expect(hasTextIn('en', 'area.onlyFrench')).toBe(true);
  installDictionary('en', { area: { both: 'two', group: { inner: 'x' } } });

  expect(dynamicTextIn('en', 'area.both')).toBe('two');
  expect(dynamicTextIn('en', 'area.onlyFrench')).toBe('seul');
  expect(hasTextIn('en', 'area.onlyFrench')).toBe(false);
  expect(dynamicTextIn('en', 'area.group')).toBe('texte');
  expect(dynamicTextIn('en', 'area.toString')).toBe('area.toString');
});

test('keys, parameters and translations that do not fit the French texts do not compile', () => {
  // @ts-expect-error there is no such text
  textIn('fr', 'errorPage.nothing');
  // @ts-expect-error the text asks for its seconds
  textIn('fr', 'errorPage.rateLimitedBodyWithWait');

  const french = { greeting: 'Bonjour {{name}}', files: '{{n:fichier|fichiers}}' } as const;
  translationOf<typeof french>()({ greeting: 'Hello {{name}}', files: '{{n:file|files}}' });
  // @ts-expect-error a text is missing
  translationOf<typeof french>()({ greeting: 'Hello {{name}}' });
  // @ts-expect-error a placeholder has another name
  translationOf<typeof french>()({ greeting: 'Hello {{who}}', files: '{{n:file|files}}' });
  // @ts-expect-error the count has another name
  translationOf<typeof french>()({ greeting: 'Hello {{name}}', files: '{{m:file|files}}' });
});

test('a language that the interface lacks has no texts', async () => {
  expect(await loadDictionary('nl')).toBeUndefined();
});
