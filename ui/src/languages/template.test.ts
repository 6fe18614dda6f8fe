import { expect, test } from 'vitest';
import { fillTemplate, type TextParams } from './template.ts';

const files = '{{n:fichier|fichiers}}';

test.each<[string, string, TextParams | undefined, string]>([
  // French counts 0 and everything below 2 as one, English only 1 itself.
  ['fr', files, { n: 0 }, 'fichier'],
  ['fr', files, { n: 1.5 }, 'fichier'],
  ['fr', files, { n: 2 }, 'fichiers'],
  ['de-CH', '{{n:Datei|Dateien}}', { n: 0 }, 'Dateien'],
  ['en', '{{n}} {{n:file|files}}', { n: -1 }, '-1 file'],
  ['en', '{{n}} {{n:file|files}} of {{year}}', { n: 50_000, year: 2027 }, '50,000 files of 2027'],
  ['en', '{{n:file|files}}', { n: ' 1 ' }, 'file'],
  ['en', '{{n:file|files}}', { n: 'abc' }, 'files'],
  ['en', '{{n:file|files}}', {}, 'files'],
  // A value is never read as a template, and what is missing stays visible.
  ['en', '{{a}} and {{b}}', { a: '{{b}}', b: '$&' }, '{{b}} and $&'],
  ['en', 'Hello {{name}}', {}, 'Hello {{name}}'],
  ['en', 'Hello {{constructor}}', {}, 'Hello {{constructor}}'],
  ['en', '{{n}} {{n:file|files}}', undefined, '{{n}} {{n:file|files}}'],
  // Italian elides before the numbers that begin with a vowel.
  ['it', 'il {{date}}', { date: '8 marzo' }, "l'8 marzo"],
  ['it', 'dal {{day}}', { day: 11 }, "dall'11"],
  ['it', 'il {{date}}', { date: '18 maggio' }, 'il 18 maggio'],
  ['it', 'Nil {{x}}', { x: 8 }, 'Nil 8'],
  ['it', 'il {{date}}', {}, 'il {{date}}'],
  ['fr', 'il {{date}}', { date: '8 marzo' }, 'il 8 marzo'],
])('%s: "%s" with %o gives "%s"', (locale, text, params, filled) => {
  expect(fillTemplate(text, locale, params)).toBe(filled);
});
