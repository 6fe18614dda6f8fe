/*
 * Checks that the first block with words gives the sentence, stripped of markdown: code and rules
 * are passed over, headings count.
 */
import { expect, test } from 'vitest';
import { firstSentence } from './firstSentence.ts';

test.each([
  ['Your **lesson** is `ready`. It has two parts.', 'Your lesson is ready.'],
  ['```\ncode\n```\n\n- One [step](a.md)\n- Two', 'One step'],
  ['# Tides\n\nThey come.', 'Tides'],
  ['---', ''],
])('%j begins with %j', (markdown, sentence) => {
  expect(firstSentence(markdown, 'en')).toBe(sentence);
});
