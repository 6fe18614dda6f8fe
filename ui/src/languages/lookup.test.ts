import { expect, test } from 'vitest';
import { dynamicTextIn, fetchTexts, hasTextIn, installDictionary } from './lookup.ts';
import { translationOf, type TextsByLocale } from './translation.ts';

test('a text comes from its language, else from French, else the key shows', async () => {
  const says = (text: string) => async () => ({ default: { player: { next: text } } });
  const texts: TextsByLocale = {
    en: says('Next'),
    fr: says('Suivant'),
    it: says('Avanti'),
    de: says('Weiter'),
    es: says('Siguiente'),
    pt: says('Seguinte'),
  };
  expect(dynamicTextIn('de', 'player.next')).toBe('player.next');
  // A player that runs alone has these texts and no others.
  await fetchTexts('de', texts);
  expect(dynamicTextIn('de', 'player.next')).toBe('Weiter');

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

test('translations that do not fit the French texts do not compile', () => {
  const french = { greeting: 'Bonjour {{name}}', files: '{{n:fichier|fichiers}}' } as const;
  translationOf<typeof french>()({ greeting: 'Hello {{name}}', files: '{{n:file|files}}' });
  // @ts-expect-error a text is missing
  translationOf<typeof french>()({ greeting: 'Hello {{name}}' });
  // @ts-expect-error a placeholder has another name
  translationOf<typeof french>()({ greeting: 'Hello {{who}}', files: '{{n:file|files}}' });
  // @ts-expect-error the count has another name
  translationOf<typeof french>()({ greeting: 'Hello {{name}}', files: '{{m:file|files}}' });
});
