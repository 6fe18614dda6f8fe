import { expect, test } from 'vitest';
import { fullPath, shortFolder } from './shortFolder.ts';

test.each([
  ['a/b/c/', '…/c/', 'a/b/c/x.csv'],
  ['a', 'a/', 'a/x.csv'],
  ['//', '', '/x.csv'],
  [undefined, '', 'x.csv'],
])('the folder %j is shown as %j', (folder, short, path) => {
  expect([shortFolder(folder ?? ''), fullPath(folder, 'x.csv')]).toEqual([short, path]);
});
