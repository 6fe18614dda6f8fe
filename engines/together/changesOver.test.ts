import { expect, it } from 'vitest';
import { changesOver } from './changesOver.ts';

/** Each letter is an entry. */
function join(base: string, ours: string, theirs: string): string | null {
  const changes = changesOver([...base], [...ours], [...theirs]);
  if (!changes) return null;
  const gone = new Set(changes.flatMap((change) => change.gone));
  return Array.from({ length: theirs.length + 1 }, (_, place) => {
    const put = changes.filter(({ before }) => before === place).flatMap((change) => change.put);
    return put.map((at) => ours[at]).join('') + (gone.has(place) ? '' : (theirs[place] ?? ''));
  }).join('');
}

it.each([
  ['different entries', 'abcd', 'Abcd', 'abcD', 'AbcD'],
  ['neighbours', 'abcd', 'aBcd', 'abCd', 'aBCd'],
  ['what each put before and behind', 'a', 'aX', 'Ya', 'YaX'],
  ['what both put in one place', 'abcd', 'abcdX', 'abcdYZ', 'abcdYZX'],
  ['the same said by both', 'abcd', 'abXcd', 'abXcd', 'abXcd'],
  ['what either left out', 'abcde', 'ade', 'abe', 'ae'],
  ['an entry that goes on, and a new one behind it', 'ab', 'aBX', 'abY', 'aBXY'],
  ['places that have moved', 'abcd', 'aXbcD', 'YZbcd', 'YZXbcD'],
  ['one entry that both changed', 'abc', 'aXc', 'aYc', null],
  ['an entry that one changed and the other left out', 'abc', 'aXc', 'ac', null],
  ['something put within what the other wrote anew', 'abcd', 'aXd', 'abYcd', null],
])('joins %s', (_, base, ours, theirs, joined) => {
  expect(join(base, ours, theirs)).toBe(joined);
});
