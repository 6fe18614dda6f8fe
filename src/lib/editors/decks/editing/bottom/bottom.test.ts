import { expect, test } from 'vitest';
import { mergeText } from './mergeText.ts';
import { speakingTime, wordsIn } from './speakingTime.ts';

test.each([
  ['  ', 0, '0 s'],
  ['one two\n three', 3, '1 s'],
  ['word '.repeat(139), 139, '1 min 00'],
  ['word '.repeat(70), 70, '30 s'],
  ['word '.repeat(150), 150, '1 min 04'],
])('%# tells how long notes take to say', (text, words, time) => {
  expect([wordsIn(text), speakingTime(words)]).toEqual([words, time]);
});

test.each([
  ['nobody else', 'Say hello', 'Say hello now', 'Say hello', 'Say hello now'],
  ['something before', 'Say hello', 'Say hello now', 'First: Say hello', 'First: Say hello now'],
  [
    'something behind',
    'Say hello',
    'Do say hello',
    'Say hello\nImage: Ada',
    'Do say hello\nImage: Ada',
  ],
  ['the same place', 'Say hello', 'Say hello you', 'Say hello all', 'Say hello you all'],
  ['what is deleted here', 'one two three', 'one three', 'one two three four', 'one three four'],
])('what is written here goes with %s', (_, before, mine, theirs, both) => {
  expect(mergeText(before, mine, theirs)).toBe(both);
});
