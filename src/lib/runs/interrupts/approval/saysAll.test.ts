import { expect, it } from 'vitest';
import { saysAll } from './saysAll.ts';

const TITLE = 'Run command · wc notes.md';

it.each<[string, Record<string, unknown>, boolean]>([
  ['a command in the title', { command: 'wc notes.md' }, true],
  ['a part of it', { command: 'notes.md' }, false],
  ['another value', { command: 'wc notes.md', cwd: '/' }, false],
  ['a value that is no text', { command: 'wc notes.md', times: 2 }, false],
])('reads %s there: %o', (_, params, expected) => {
  expect(saysAll(params, [TITLE])).toBe(expected);
});

it.each(['a\nb', 'a  b', 'a\u200Bb', 'a\u202Eb'])('shows %j as it is', (command) => {
  expect(saysAll({ command }, [`Run command · ${command}`])).toBe(false);
});
