import { expect, it } from 'vitest';
import { spokenParts } from './spokenParts.ts';

const said = (markdown: string) =>
  spokenParts(markdown, 'en')
    .map(({ text }) => text)
    .join('\n\n')
    .split('\n\n');

it.each([
  ['# The **plan**\n\n- one\n- two:\n  1. `npm start`', 'The plan. | one. | two: | npm start.'],
  [
    'See [the map](https://a.org/x?y) or https://www.example.org/a/b',
    'See the map or example.org.',
  ],
  ['| City | People |\n|---|---|\n| Bern | 134 000 |', 'City, People. | Bern, 134 000.'],
  ['So:\n\n```ts\nconst a = 1;\n```\n\n> Done!', 'So: | Code. | Done!'],
  ['Well done 🎉👍🏽 🇫🇷\n\n✅\n\n---\n\na → b', 'Well done. | a, b.'],
  ['A line\ngoes on,<br>R&amp;D <b>too</b> ![a cat](cat.png)', 'A line goes on, R&D too a cat.'],
  ['[[h@loU]] -f x', '[h@loU]] -f x.'],
])('says %j without the signs', (markdown, sentences) => {
  expect(said(markdown)).toEqual(sentences.split(' | '));
});

it('gives each paragraph the voice of its language, and leaves doubt to the page', () => {
  const lesson = `Voici la phrase du jour, avec ce qu’elle dit dans les deux langues.

Ich habe das nicht gewusst, und es ist auch für mich neu.

Grazie mille!

Répétez-la à voix haute, puis écrivez-la sans regarder le texte.`;
  expect(spokenParts(lesson, 'en').map(({ language }) => language)).toEqual(['fr', 'de', 'fr']);
  expect(spokenParts('Grazie mille!', 'it')).toEqual([{ language: 'it', text: 'Grazie mille!' }]);
  expect(spokenParts('🎉', 'it')).toEqual([]);
});
