import { expect, it } from 'vitest';
import { scoredLineKey, scoredLines } from './scoredLines.ts';

const choice = (text: string, correct = false) => ({ text, correct });

it.each([
  ['mcq', { choices: [choice('B', true), choice('A'), choice('C', true)] }, ['+B', '+C', '-A']],
  ['cloze', { blanks: [{ answers: ['w'] }, { answers: ['x', 'y'] }] }, ['-1. w', '-2. x / y']],
  ['matching', { pairs: [{ left: 'Oslo', right: 'Norway' }] }, ['-Oslo → Norway']],
  ['sequence', { items: ['first', 'then'] }, ['-1. first', '-2. then']],
  ['mcq', { choices: 'none' }, []],
  [null, { items: ['first'] }, []],
] as const)('shows what a %s card wants to be answered', (kind, body, lines) => {
  expect(scoredLines(kind, body, 'en').map(scoredLineKey)).toEqual(lines);
});
