import { readFileSync } from 'node:fs';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { expect, test } from 'vitest';
import { openDictionary } from './openDictionary.ts';
import { wordsOf } from './wordsOf.ts';

const NAMES: Partial<Record<Locale, string>> = { en: 'en-gb', pt: 'pt-pt' };

const open = (language: Locale) => {
  const folder = `node_modules/dictionary-${NAMES[language] ?? language}`;
  const read = (part: string) => readFileSync(`${folder}/index.${part}`);
  return openDictionary(language, read('aff'), read('dic'));
};

test.each<[Locale, text: string, wrong: string[], meant: string]>([
  [
    'fr',
    'Aujourd’hui, l’écoel est fermée\u202f! Qu’en dit la grand‑mère\u202f?',
    ['l’écoel'],
    'l’école',
  ],
  ['en', 'It’s teh colour plan of ABC: see notes.txt, or ask @bobb.', ['teh'], 'the'],
  ['de', 'Wie geht’s? Die grosse Schlossstrasse der GmbH ist flasch.', ['flasch'], 'falsch'],
  ['it', 'All’interno c’è un po’ d’acqua, perchè piove.', ['perchè'], 'perché'],
  ['es', '¿Cantas una cancion, niño?', ['cancion'], 'canción'],
  ['pt', 'O coracao bate 70 vezes; diga-me a ação.', ['coracao'], 'coração'],
])('%s: %s', async (language, text, wrong, meant) => {
  const { isWord, suggest } = await open(language);
  const found = [...wordsOf(text)].filter(({ word }) => !isWord(word));
  expect(found.map(({ start, end }) => text.slice(start, end))).toEqual(wrong);
  expect(suggest(wrong[0] ?? '')).toContain(meant);
});
