import { expect, it } from 'vitest';
import { unifiedDiff } from './unifiedDiff.ts';

const LINES = Array.from({ length: 20 }, (_, index) => `line ${index + 1}`);
const text = (lines: readonly string[]) => lines.map((line) => `${line}\n`).join('');

it.each([
  ['one line', LINES.with(9, 'ten'), ['@@ -8,5 +8,5 @@']],
  [
    'two places far apart',
    LINES.with(1, 'two').with(18, '19'),
    ['@@ -1,4 +1,4 @@', '@@ -17,4 +17,4 @@'],
  ],
  [
    'two places whose surroundings touch',
    LINES.with(4, 'five').with(8, 'nine'),
    ['@@ -3,9 +3,9 @@'],
  ],
  ['a line that begins with dashes', [...LINES, '-- end'], ['@@ -19,2 +19,3 @@']],
  ['removed lines', LINES.toSpliced(3, 2), ['@@ -2,6 +2,4 @@']],
  ['everything', [], ['@@ -1,20 +0,0 @@']],
  ['nothing', LINES, []],
])('names the places of a change: %s', (_, after, headers) => {
  const { hunks } = unifiedDiff(text(LINES), text(after));
  expect(hunks.split('\n').filter((line) => line.startsWith('@@'))).toEqual(headers);
  expect(patched(LINES, hunks)).toEqual(after);
});

it('begins a new text after line 0', () => {
  expect(unifiedDiff('', 'a\nb\n')).toEqual({
    hunks: '@@ -0,0 +1,2 @@\n+a\n+b',
    added: 2,
    removed: 0,
  });
});

/** Applies a diff, as other programs would. */
function patched(lines: readonly string[], hunks: string): string[] {
  const result = [...lines];
  let moved = 0;
  for (const hunk of hunks === '' ? [] : hunks.split(/\n(?=@@ )/)) {
    const [header = '', ...body] = hunk.split('\n');
    const [, start = '', count = ''] = /^@@ -(\d+),(\d+)/.exec(header) ?? [];
    const added = body.filter((line) => !line.startsWith('-')).map((line) => line.slice(1));
    result.splice(Number(start) - 1 + moved, Number(count), ...added);
    moved += added.length - Number(count);
  }
  return result;
}
