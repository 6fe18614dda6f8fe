import { expect, it } from 'vitest';
import { mentionsIn } from './mentionsIn.ts';

it.each([
  ['See notes/tides.md and `./charts/may.png`.', ['notes/tides.md', 'charts/may.png'], []],
  ['The chart is budget.png, the table `my budget.csv`.', [], ['my budget.csv', 'budget.png']],
  ['`a/b.csv`, `c d.md`, `a/c d.md`', ['a/b.csv', 'a/c d.md'], ['c d.md']],
  ['Rapport : été.pdf (or été.pdf)', [], ['été.pdf']],
  ['Write to ada@example.md, or see example.org and version 1.2.', [], []],
  ['[the plan](plan.md) https://example.org/a/plan.md\n```\ncat plan.md\n```', [], []],
])('finds the files that %o names', (text, paths, named) => {
  expect(mentionsIn(text)).toEqual({ paths, named });
});
