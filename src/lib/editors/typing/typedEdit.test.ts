import { expect, it } from 'vitest';
import { typedEdit } from './typedEdit.ts';

/** "|" stands at both ends of the selection, or once for a caret. */
function field(marked: string) {
  const [before = '', chosen = '', behind] = marked.split('|');
  const start = before.length;
  return behind === undefined
    ? { text: before + chosen, start, end: start }
    : { text: before + chosen + behind, start, end: start + chosen.length };
}

it.each([
  ['a letter among others like it', 'aa|a', 'aaa|a', [0, 0, 'a']],
  ['a letter over a selection', 'one |two| three', 'one t| three', [0, 0, 't']],
  ['a letter taken back among others like it', 'aaa|a', 'aa|a', [1, 0, '']],
  ['a word that the keyboard corrects', 'see teh|', 'see the |', [2, 0, 'he ']],
  ['another emoji in the place of one', 'x😀|', 'x😁|', [2, 0, '😁']],
  ['a letter taken away behind the caret', 'a|bc', 'a|c', [0, 1, '']],
  ['syllables that become a sign', 'にほん|', '日本|', [3, 0, '日本']],
  ['nothing', 'a|', '|a', null],
])('reads %s', (_, before, now, edit) => {
  const found = typedEdit(field(before), field(now));
  expect(found && [found.back, found.ahead, found.text]).toEqual(edit);
});
