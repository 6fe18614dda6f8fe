/*
 * Checks how files are recognised, by kind and by highlighting language, with cases where the
 * facts disagree or the name misleads.
 */
import { expect, test } from 'vitest';
import { fileKindOf } from './fileKindOf.ts';
import { textLanguageOf } from './textLanguageOf.ts';

test.each([
  [{ role: 'slide_deck', mime: 'application/pdf', name: 'a.pdf' }, 'slides'],
  [{ role: 'constructor', mime: 'application/pdf' }, 'pdf'],
  [{ mime: 'Text/Markdown; charset=utf-8', name: 'a.png' }, 'doc'],
  [{ mime: 'text/x-python', name: 'a.py' }, 'doc'],
  [{ mime: 'text/html' }, 'code'],
  [{ mime: 'application/octet-stream', name: 'chair.glb' }, 'model3d'],
  [{ mime: 'model/obj' }, 'model3d'],
  [{ name: 'archive.TAR.GZ' }, 'archive'],
  [{ name: 'C:\\Users\\ada\\Notes.MD' }, 'doc'],
  [{ name: '.gitignore' }, 'unknown'],
  [{ name: 'folder.zip/readme' }, 'unknown'],
  [{}, 'unknown'],
] as const)('%j is of the kind %s', (facts, kind) => {
  expect(fileKindOf(facts)).toBe(kind);
});

test.each([
  ['src/main.RS', 'rust'],
  ['deploy/Dockerfile', 'dockerfile'],
  ['.env', 'ini'],
  ['.gitignore', null],
  ['notes.txt', 'plain'],
  ['photo.png', null],
])('%s is highlighted as %s', (path, language) => {
  expect(textLanguageOf(path)).toBe(language);
});
