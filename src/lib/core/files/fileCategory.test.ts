import { expect, test } from 'vitest';
import { decodeText } from './decodeText.ts';
import { fileCategory, type NamedFile } from './fileCategory.ts';

test.each<[NamedFile, string]>([
  [{ path: 'config.toml', mimeType: 'application/octet-stream' }, 'text'],
  [{ path: 'deploy/Dockerfile' }, 'text'],
  [{ path: 'film.MOV' }, 'video'],
  [{ path: 'data.xyz' }, 'binary'],
  [{ mimeType: 'application/json; charset=utf-8', name: 'answer' }, 'binary'],
  [{ mimeType: 'text/html; charset=utf-8' }, 'text'],
  [{ path: 'Chart #2.png' }, 'image'],
  [{ path: 'notes #1.kt' }, 'text'],
  [{ target: 'https://example.org/plan.pdf?page=2#a.b' }, 'pdf'],
  [{ path: 'a.docx', name: 'a.png' }, 'wordDocument'],
])('%j is of the category %s', (file, category) => {
  expect(fileCategory(file)).toBe(category);
});

test.each([
  ['Grüezi', [...Buffer.from('Grüezi')], 'utf-8', false],
  ['Grüezi', [0xef, 0xbb, 0xbf, ...Buffer.from('Grüezi')], 'utf-8', true],
  ['Gr€ü', [0x47, 0x72, 0x80, 0xfc], 'windows-1252', true],
  ['hé', [0xff, 0xfe, 0x68, 0, 0xe9, 0], 'utf-16le', true],
  ['hé', [0xfe, 0xff, 0, 0x68, 0, 0xe9], 'utf-16be', true],
] as const)('reads %s from %j as %s', (text, bytes, encoding, marked) => {
  expect(decodeText(Uint8Array.from(bytes))).toEqual({ text, encoding, marked });
});

test('a text may be cut within a character, and no bytes but those of a text are one', () => {
  const cut = Buffer.from('100 €').subarray(0, -1);
  expect(decodeText(cut, { cut: true })).toMatchObject({ text: '100 ', encoding: 'utf-8' });
  expect(decodeText(Buffer.from('PK\0\0'))).toBeUndefined();
});
