import { expect, it } from 'vitest';
import { markPaths } from './markPaths.ts';

it.each([
  ['See notes/tides.md:12-40.', 'See `notes/tides.md:12-40`.', ['notes/tides.md']],
  ['/workspace/été/a.md and `/workspace/b.md`', '`été/a.md` and `b.md`', ['été/a.md', 'b.md']],
  ['<file>src/a.ts</file>, src/a.ts', '`src/a.ts`, `src/a.ts`', ['src/a.ts']],
  ['(file:///workspace/a.md)', '(`a.md`)', ['a.md']],
  ['All *.md and src/**/*.ts', 'All `*.md` and `src/**/*.ts`', []],
  ['In /workspace, or /workspace/.', 'In `your files`, or `your files`.', []],
  ['https://a.org/b/c.md [x](notes/a.md)', 'https://a.org/b/c.md [x](notes/a.md)', []],
  ['`cat notes/a.md`\n```\nnotes/b.md\n```', '`cat notes/a.md`\n```\nnotes/b.md\n```', []],
  ['**bold** and *this* either/or', '**bold** and *this* either/or', []],
])('marks the files in %o', (text, stripped, paths) => {
  expect(markPaths(text, { workspaceRootLabel: 'your files' })).toEqual({ stripped, paths });
});
