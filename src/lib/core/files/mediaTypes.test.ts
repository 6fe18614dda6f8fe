import { expect, it } from 'vitest';
import {
  extensionOfMime,
  extensionOfPath,
  mediaTypeLabel,
  mediaTypesOf,
  mimeOfExtension,
  mimeOfPath,
  normalizeMime,
} from './mediaTypes.ts';

it('knows files by their names', () => {
  expect([mimeOfExtension('PNG'), mimeOfExtension('.md'), mimeOfExtension('.')]).toEqual([
    'image/png',
    'text/markdown',
    null,
  ]);
  expect(mimeOfExtension('constructor')).toBeNull();
  const paths = ['a.b/README', 'a/.env', 'a/B.PNG', 'deck.tar.gz', 'ends.'];
  expect(paths.map(extensionOfPath)).toEqual([null, null, 'png', 'gz', '']);
  expect(mimeOfPath('notes/plan.markdown')).toBe('text/markdown');
  expect(mediaTypesOf(['jpg', 'm4a']).get('m4a')).toBe('audio/mp4');
  expect(() => mediaTypesOf(['jpg', 'nothing'])).toThrow('nothing is not in EXTENSION_TO_MIME');
});

it('knows types by all their names', () => {
  const types = ['Image/JPG; charset=utf-8', ' ', 'application/x-zip-compressed', undefined];
  expect(types.map(normalizeMime)).toEqual(['image/jpeg', null, 'application/zip', null]);
  expect(['audio/webm', 'audio/opus', 'text/plain'].map(extensionOfMime)).toEqual([
    'webm',
    'ogg',
    'txt',
  ]);
  expect(['audio/webm', 'application/x-zip-compressed', 'font/woff'].map(mediaTypeLabel)).toEqual([
    'WebM',
    'ZIP',
    null,
  ]);
});
