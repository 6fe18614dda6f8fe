import { expect, it } from 'vitest';
import { WordSteps, type Written } from './wordSteps.ts';

/** Which of these begin a step of their own. */
function steps(written: readonly Written[]): number[] {
  const steps = new WordSteps();
  return written.flatMap((one, at) => (steps.goesOn(one) ? [] : [at]));
}
const typed = (text: string, from = 0): Written[] =>
  Array.from(text, (letter, at) => ({ start: from + at, end: from + at, text: letter }));

it('takes text back by words', () => {
  const cases: [says: string, written: Written[], begin: number[]][] = [
    ['two words', typed('ab  cd'), [0, 4]],
    ['elsewhere', [...typed('ab'), ...typed('c', 9)], [0, 2]],
    ['a letter made of two keys', [...typed('a´'), { start: 1, end: 2, text: 'é' }], [0]],
    [
      'letters erased one by one',
      [...typed('abc'), { start: 2, end: 3, text: '' }, { start: 1, end: 2, text: '' }],
      [0, 3],
    ],
    ['written again after that', [{ start: 1, end: 2, text: '' }, ...typed('x', 1)], [0, 1]],
    ['in place of what was chosen', [...typed('ab'), { start: 0, end: 9, text: 'c' }], [0, 2]],
  ];
  for (const [says, written, begin] of cases) expect(steps(written), says).toEqual(begin);
});
