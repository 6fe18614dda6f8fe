/*
 * Pins down the rules by which files are admitted, merged and measured, without any component. The
 * cases sit on the borders of these rules: letter case, stray commas, a size equal to the limit
 * and units that run out.
 */
import { expect, test } from 'vitest';
import { accepts, admit, fileSize, mergeFiles } from './files.ts';

// "pdf" has no extension and passes by its MIME type alone; "imagery/heic" fails because the slash
// stays part of the compared prefix "image/".
test.each([
  ['Report.pdf', '', true],
  ['photo.heic', 'image/heic', true],
  ['notes.txt', 'text/plain', false],
  ['pdf', 'application/PDF', true],
  ['imagery', 'imagery/heic', false],
])('%s of type %j is taken: %s', (name, type, taken) => {
  expect(accepts({ name, type }, '.PDF, image/*,application/pdf ,')).toBe(taken);
});

test('an empty list accepts everything', () => {
  expect([undefined, '', ' , '].map((list) => accepts({ name: 'a', type: '' }, list))).toEqual([
    true,
    true,
    true,
  ]);
});

test('the kind is judged before the size, and the largest size is taken', () => {
  const files = [3, 4, 5].map((size) => new File(['x'.repeat(size)], `${size}.txt`));
  // The file of 4 bytes just fits. a.exe breaks both rules with its 6 bytes, but is reported for
  // its type.
  const { kept, refused } = admit([...files, new File(['xxxxxx'], 'a.exe')], {
    accept: '.txt',
    maxSize: 4,
  });
  expect(kept).toEqual(files.slice(0, 2));
  expect(refused.map(({ file, reason }) => `${file.name} ${reason}`)).toEqual([
    '5.txt size',
    'a.exe type',
  ]);
});

test('a file is held once, or only the last of them', () => {
  // A fixed `lastModified` lets two separately made files count as the same one.
  const file = (name: string) => new File(['x'], name, { lastModified: 1 });
  const names = (files: File[]) => files.map(({ name }) => name).join(' ');
  const [a, b] = [file('a'), file('b')];
  expect(names(mergeFiles([a], [b, file('a'), file('b')], true))).toBe('a b');
  expect(names(mergeFiles([a], [file('c'), b], false))).toBe('b');
});

test.each([
  [500, /^500 B$/],
  [1536, /^1\.5 KB$/],
  [1024 ** 2, /^1 MB$/],
  // Platforms disagree on the separator.
  [5 * 1024 ** 4, /^5.120 GB$/],
])('%i bytes are written %s', (bytes, text) => {
  expect(fileSize(bytes, ['B', 'KB', 'MB', 'GB'])).toMatch(text);
});
