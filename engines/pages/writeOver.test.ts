import { expect, test } from 'vitest';
import { chance } from '../together/samples/chance.ts';
import { writeOver } from './writeOver.ts';

function joined(base: string, mine: string, theirs: string): string | null {
  const over = writeOver(base, mine, theirs);
  if (!over) return null;
  const letters = Array.from(theirs);
  for (const { at, gone, put } of over.edits) letters.splice(at, gone, ...put);
  const own = Array.from(mine);
  // Each letter of mine is named where it stands.
  for (const [at, place] of over.mine.entries()) {
    if (place !== undefined) expect(letters[at]).toBe(own[place]);
  }
  return letters.join('');
}

test.each([
  [
    'different words',
    'We meet on Monday.',
    'We meet on Friday.',
    'We all meet on Monday.',
    'We all meet on Friday.',
  ],
  ['one place', 'I go.', 'I go home.', 'I go now.', 'I go home now.'],
  ['a word and behind it', 'The plan', 'The plan, however', 'The plans', 'The plans, however'],
  ['a word and before it', 'A 😀 plan', 'A 😁 plan', 'A big 😀 plan', 'A big 😁 plan'],
  [
    'alike in one of two places',
    'one two three',
    'ONE two tree',
    'ONE two three!',
    'ONE two tree!',
  ],
  ['what one leaves out', 'one two three', 'one three', 'one two three four', 'one three four'],
  ['the same word', 'on Monday', 'on Friday', 'on Sunday', null],
  ['a word that the other takes out', 'on Monday', 'on Mondays', 'on', null],
  ['two beginnings of one line', '', 'Hello', 'World', null],
])('two write in one line: %s', (_, base, mine, theirs, result) => {
  expect(joined(base, mine, theirs)).toBe(result);
});

test('whatever either writes is there afterwards, and nothing twice', () => {
  const { below, pick } = chance(5);
  const base = 'It is a long sentence, in which two people write at once.';
  for (let round = 0; round < 300; round += 1) {
    const write = (name: string) => {
      let text = base;
      const words = Array.from({ length: 1 + below(4) }, (_, at) => `${name}${at}`);
      for (const word of words) {
        const place = pick([...text.matchAll(/(?<= )/g)].map(({ index }) => index));
        text = `${text.slice(0, place)}${word} ${text.slice(place)}`;
      }
      return { text, words };
    };
    const [mine, theirs] = [write('mine'), write('theirs')];
    const text = joined(base, mine.text, theirs.text);
    for (const word of [...mine.words, ...theirs.words, ...base.split(' ')]) {
      expect(` ${text} `.split(` ${word} `), `${word} in ${text}`).toHaveLength(2);
    }
  }
});
