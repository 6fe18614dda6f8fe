import { expect, it } from 'vitest';
import { diffHunksOf } from './diffHunks.ts';

/** Removed front matter and a comment in SQL, whose lines begin like the names of files in a diff. */
const DIFF = `@@ -4,5 +4,5 @@ two
 three
----
-title: Old
---- draft
++++
+title = 'New'
++++
 four
@@ -14,3 +14,2 @@ nine
 ten
--- a comment
 select 1;
diff --git a/tides.md b/tides.md
--- a/tides.md
+++ b/tides.md
`;

it('reads every changed line, and no name of a file', () => {
  expect(diffHunksOf(DIFF)).toEqual([
    {
      findLines: ['---', 'title: Old', '--- draft'],
      findFull: '---\ntitle: Old\n--- draft',
      replaceLines: ['+++', "title = 'New'", '+++'],
      replaceFull: "+++\ntitle = 'New'\n+++",
      deletion: false,
      startLine: 5,
      endLine: 7,
    },
    {
      findLines: ['-- a comment'],
      findFull: '-- a comment',
      replaceLines: [],
      replaceFull: '',
      deletion: true,
      startLine: 15,
      endLine: 15,
    },
  ]);
});

it.each([
  ['the place that the tool names', '@@ -3 +3 @@\n-a\n+b', [{ startLine: 9, endLine: 12 }], 9, 12],
  ['its own place where the tool names none', '@@ -3 +3 @@\n-a\n+b', [{ startLine: 0 }], 3, 3],
  ['no place in a new file', '@@ -0,0 +1,2 @@\n+a\n+b', [], undefined, undefined],
])('gives %s', (_, diff, places, startLine, endLine) => {
  const [hunk] = diffHunksOf(diff, places);
  expect([hunk?.startLine, hunk?.endLine]).toEqual([startLine, endLine]);
});

it('previews the beginning of long changes', () => {
  const lines = Array.from({ length: 11 }, (_, n) => `+line ${n}`);
  const [hunk] = diffHunksOf(`@@ -0,0 +1,11 @@\n${lines.join('\n')}`);
  expect(hunk?.replaceLines).toHaveLength(8);
  expect(hunk?.replaceExtraLines).toBe(3);
  expect(diffHunksOf('Binary files differ')).toEqual([]);
});

it('keeps the empty line with which a change ends', () => {
  const [hunk] = diffHunksOf('@@ -5,2 +4,0 @@\n-a\n-');
  expect(hunk).toMatchObject({ findLines: ['a', ''], findFull: 'a\n\n', endLine: 6 });
});
