/*
 * Checks the comparison of texts from the raw lines up to the rows on screen, and the search for
 * one edit between two texts. Expected lines are written in a short notation of sign, number and
 * text, which `said` produces from the result.
 */
import { expect, test } from 'vitest';
import { changedLines, diffLines, piecesOf, type DiffLine } from './diff.ts';
import { diffRows, firstRows } from './diffRows.ts';
import { editBetween } from './editBetween.ts';

/** `-2 b`: the second line of the old text went. */
const said = (lines: readonly DiffLine[]) =>
  lines.map((line) => {
    const sign = { same: ' ', del: '-', add: '+' }[line.kind];
    return `${sign}${'new' in line ? line.new : line.old} ${line.text}`;
  });

// A last newline starts no line and an empty text has none. Where lines are replaced, the removed
// ones come before the added ones.
test.each([
  ['a\nb\n', 'a\nb', [' 1 a', ' 2 b']],
  ['', 'a\nb', ['+1 a', '+2 b']],
  ['a\nb', '', ['-1 a', '-2 b']],
  ['a\nb\nc', 'a\nx\nc', [' 1 a', '-2 b', '+2 x', ' 3 c']],
  ['a\nb\nc\nd', 'x\ny\na\nd', ['+1 x', '+2 y', ' 3 a', '-2 b', '-3 c', ' 4 d']],
  ['a\nb', 'c\nd', ['-1 a', '-2 b', '+1 c', '+2 d']],
])('from %j to %j', (before, after, lines) => {
  expect(said(diffLines(before, after))).toEqual(lines);
});

test('both texts are numbered from the first line', () => {
  expect(diffLines('a\nb', 'b', 40)).toEqual([
    { kind: 'del', text: 'a', old: 40 },
    { kind: 'same', text: 'b', old: 41, new: 40 },
  ]);
});

test('too long to compare is shown as replaced', () => {
  // 2000 by 2000 lines are exactly the 4,000,000 pairs still compared. One line more gives
  // 4,002,000, so 2001 removed lines are followed by 2000 added ones.
  const lines = (count: number) => 'a\n'.repeat(count);
  expect(changedLines(diffLines(lines(2000), lines(2000)))).toEqual([]);
  const replaced = diffLines(lines(2001), lines(2000));
  expect(replaced).toHaveLength(4001);
  expect(replaced.findIndex(({ kind }) => kind !== 'del')).toBe(2001);
});

const numbers = (count: number) => Array.from({ length: count }, (_, index) => `${index + 1}`);
const twenty = numbers(20).join('\n');

test.each([
  [twenty.replace('10', 'x'), 3, [6, 8, 7]],
  [twenty.replace('1\n', ''), 1, [2, 18]],
  [twenty.replace('5\n', '').replace('9\n', ''), 2, [2, 9, 9]],
  [twenty, 3, [20]],
])('around each change some lines are kept', (after, context, sizes) => {
  const pieces = piecesOf(diffLines(twenty, after), context);
  expect(pieces.map((piece) => ('gap' in piece ? piece.gap : piece.lines.length))).toEqual(sizes);
});

test('a line tells its place in the new text and what changed in it', () => {
  const rows = diffRows('one\ntwo cats\nthree', 'zero\none\ntwo dogs\nthree', 5);
  // "cats" and "dogs" share their last letter, so the changed part runs from 4 to 7.
  expect(rows.map((row) => 'line' in row && [row.line.text, row.place, row.changed])).toEqual([
    ['zero', 5, undefined],
    ['one', 6, undefined],
    ['two cats', 7, [4, 7]],
    ['two dogs', 7, [4, 7]],
    ['three', 8, undefined],
  ]);
  expect(firstRows(rows, 2)).toHaveLength(2);
  expect(firstRows(rows, 5)).toHaveLength(5);
});

// Places count UTF-16 units, so an emoji takes two. An added "a" among equal ones is reported at
// the end of the run, because the common start is taken as long as possible.
test.each([
  ['abc', 'abxc', { at: 2, remove: 0, insert: 'x' }],
  ['aa', 'aaa', { at: 2, remove: 0, insert: 'a' }],
  ['abc', 'abc', { at: 3, remove: 0, insert: '' }],
  ['a😀b', 'a😁b', { at: 1, remove: 2, insert: '😁' }],
  ['😀', '😀😀', { at: 2, remove: 0, insert: '😀' }],
  // The halves that two characters share at their ends.
  ['\u{1F600}', '\u{1FA00}', { at: 0, remove: 2, insert: '\u{1FA00}' }],
])('from %j to %j is one edit between whole characters', (before, after, edit) => {
  expect(editBetween(before, after)).toEqual(edit);
});
