import { describe, expect, it } from 'vitest';
import type { FileOpCard } from './fileKind.ts';
import { opCardOf, settleOpCard } from '../../opCards.ts';
import { diffHunksOf } from './editHunks.ts';

const cardOf = (tool: string, args: object) => opCardOf(tool, JSON.stringify(args), 's1', 5);

it.each<[string, object, Partial<FileOpCard>]>([
  [
    'read_file',
    { path: 'notes.md', range: [3, 9] },
    { kind: 'fileop', id: 's1', timestamp: 5, status: 'action', action: 'read', path: 'notes.md' },
  ],
  ['move', { src: 'a.md', dest: 'b.md' }, { action: 'move', path: 'b.md', srcPath: 'a.md' }],
  ['stat', { paths: ' a.md\nb.md' }, { action: 'stat', path: 'a.md' }],
  [
    'append',
    { path: 'a.md', text: 'one\ntwo\n' },
    { lines: 2, preview: 'one\ntwo', additionalLines: 0 },
  ],
])('reads a call: %s with %o', (tool, args, card) => {
  expect(cardOf(tool, args)).toMatchObject(card);
});

it('has no card for a call that names no file', () => {
  expect(cardOf('write', { text: 'no path' })).toBeNull();
});

describe('what came of a call', () => {
  const settled = (tool: string, args: object, output: string, result: object, hint?: string) => {
    const card = cardOf(tool, args);
    return card && settleOpCard(card, output, result, () => hint);
  };
  const edit = { path: 'notes.md', edits: [{ find: 'one', replace: '' }] };
  const gitDiff = '@@ -7 +7 @@\n-one\n+two';

  it('shows what the diff says was changed, else what was asked for', () => {
    const place = { editHunks: [{ startLine: 4, endLine: 0 }], toolPath: '/workspace/notes.md' };
    expect(settled('edit', edit, '', { gitDiff, facts: { added: 1, removed: 1 } })).toMatchObject({
      status: 'result',
      edits: [{ findFull: 'one', replaceFull: 'two', startLine: 7, endLine: 7 }],
      facts: { added: 1 },
    });
    expect(settled('edit', edit, '', place)).toMatchObject({
      path: '/workspace/notes.md',
      edits: [{ findFull: 'one', deletion: true, mode: 'find', startLine: 4 }],
    });
  });

  it('says which lines were read, by the facts before the range', () => {
    const read = (result: object) => settled('read', { path: 'a.md' }, '', result);
    expect(read({ range: [2, 8] })).toMatchObject({ targetLine: 2, targetLineEnd: 8 });
    const facts = { range: [3, 9], lines: 7 };
    expect(read({ range: [2, 8], facts })).toMatchObject({ targetLine: 3, lines: 7 });
  });

  it('keeps a failure open while the agent tries again', () => {
    const failed = { status: 'failed', gitDiff };
    const output = 'Text not found in file';
    const retried = settled('edit', edit, output, failed, 'Reads it again');
    expect(retried).toMatchObject({ status: 'trace', pendingHint: 'Reads it again' });
    expect(retried).not.toHaveProperty('errorMessage');
    expect(settled('edit', edit, output, failed)).toMatchObject({
      status: 'error',
      errorMessage: output,
    });
  });

  it('says why nothing was done', () => {
    const refused = settled('delete', { path: 'a.md' }, '', { notRun: 'You said no.' });
    expect(refused).toMatchObject({ status: 'trace', notRun: true, pendingHint: 'You said no.' });
  });
});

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
