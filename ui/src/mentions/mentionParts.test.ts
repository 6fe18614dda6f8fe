/*
 * Checks how a text splits at known names, with mentions shown in brackets to keep the table
 * readable.
 */
import { expect, test } from 'vitest';
import { mentionParts } from './mentionParts.ts';

/** Mentions are written in brackets. */
const marked = (text: string, names: string[]) =>
  mentionParts(text, names).map(({ text, mention }) => (mention ? `[${text}]` : text));

test.each([
  ['hi @team lead!', ['team', 'team lead'], ['hi ', '[@team lead]', '!']],
  ['@teamwork', ['team', 'team', ' '], ['[@team]', 'work']],
  ['@@ada@Ada', ['ada'], ['@', '[@ada]', '@Ada']],
  ['ada@example.org and @noor', ['ada'], ['ada@example.org and @noor']],
  ['@a@b', ['a@b', 'b'], ['[@a@b]']],
  ['plain', [], ['plain']],
  ['', ['ada'], []],
])('%j with the names %j', (text, names, parts) => {
  expect(marked(text, names)).toEqual(parts);
});
