import { expect, test } from 'vitest';
import { minutesToRead, partsOf } from './outline.ts';

test('sections stay in a part until another one begins', () => {
  const parts = partsOf(['', 'A', '', 'A', 'B', 'A'].map((part) => ({ part })));
  expect(parts.map(({ part, opens }) => `${part}${opens ? '!' : ''}`)).toEqual([
    '',
    'A!',
    'A',
    'A',
    'B!',
    'A!',
  ]);
});

test('reading takes a minute for 200 words, and one at least', () => {
  const minutes = (text: string) =>
    minutesToRead({ blocks: [{ type: 'list', variant: '', props: { items: [{ text }] } }] });
  expect(minutes('')).toBe(1);
  expect(minutes('a word '.repeat(300))).toBe(3);
  expect(minutes('川の流れ'.repeat(300))).toBe(3);
});
