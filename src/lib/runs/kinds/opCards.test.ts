import { expect, it } from 'vitest';
import { opCardOf } from '../opCards.ts';

it.each([
  ['a tool that a line tells well enough', 'web_search', '{"query":"tides"}'],
  ['arguments that a model broke off', 'bash', '{"command": "ls'],
  ['arguments that are no record', 'write', '[]'],
])('has no card for %s', (_, tool, args) => {
  expect(opCardOf(tool, args, 's1', 5)).toBeNull();
});
