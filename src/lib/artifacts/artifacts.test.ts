import { afterEach, expect, it, vi } from 'vitest';
import { parseArtifactLocator } from '#lib/bridge/files/artifactLocator.ts';
import {
  absolutizeResolvedPaths,
  libraryAssetUrl,
  resolveAssetPath,
  splitArtifactLocator,
  withDownloadFlag,
} from '#lib/bridge/wire/artifactAddresses.ts';
import { downloadExport, exportErrorKind, exportUrl } from './exports.ts';
import { artifactGlyphOf, artifactHueOf } from './kinds.ts';
import {
  primaryFileOf,
  readArtifact,
  readArtifactManifest,
  readArtifactRow,
  readArtifactVersion,
} from './records.ts';

afterEach(() => vi.restoreAllMocks());

it('reads records with defaults for what is missing or odd', () => {
  const wire = {
    id: 'art_1f0c',
    kind: 'document' as const,
    headVersion: '7',
    headSizeBytes: 1200,
    sizeBytes: 5,
    originThread: { title: 'No id' },
    lastVersionBy: { kind: 'ghost' },
    metadata: { filename: 'a.md' },
    updatedAt: '2027-01-01T10:00:00Z',
  };
  const row = readArtifactRow(wire);
  expect(row).toMatchObject({ headVersion: 1, sizeBytes: 1200, originThread: null });
  expect([row.lastVersionBy, row.updatedAt, row.currentPath]).toEqual([
    null,
    null,
    'artifact://art_1f0c',
  ]);
  const whole = readArtifact(wire);
  expect([whole.sizeBytes, whole.updatedAt]).toEqual([5, Date.parse('2027-01-01T10:00:00Z')]);
  expect(whole.metadata).toBe('{"filename":"a.md"}');

  const files = ['{"primaryFile":"","filename":"b.md"}', '{"primaryFile":"c.md"}', 'no JSON'];
  expect(files.map((metadata) => primaryFileOf({ metadata }))).toEqual(['b.md', 'c.md', null]);
  expect(readArtifactVersion({ version: 3, writing: 'building' })).toMatchObject({
    version: 3,
    writing: null,
  });
  const manifest = readArtifactManifest({
    files: [{ sizeBytes: 1 }, { relPath: 'a', sizeBytes: '12' }],
  });
  expect(manifest.files).toEqual([{ relPath: 'a', mimeType: null, sizeBytes: 0, position: null }]);
});

it('shows documents as the kind of their file', () => {
  const cases = [
    ['document', 'a.xlsx', 'sheet'],
    ['document', 'README', 'doc'],
    ['repo', 'a.pdf', 'code'],
    ['nothing', 'a.pdf', 'unknown'],
  ] as const;
  for (const [kind, name, glyph] of cases) expect(artifactGlyphOf(kind, name)).toBe(glyph);
  expect([artifactHueOf(null), artifactHueOf('constructor')]).toEqual([null, null]);
});

it('names files of artefacts so that all of them are found again', () => {
  expect(libraryAssetUrl('art_1f0c', 'img/a b.png', 3)).toBe(
    '/v1/library-artifacts/1f0c/asset/img%2Fa%20b.png?version=3',
  );
  const asset = libraryAssetUrl('1f0c', 'a', null);
  const flags = [
    [asset, `${asset}?download=1`],
    [`${asset}?version=2`, `${asset}?version=2&download=1`],
    [`${asset}?download=1`, `${asset}?download=1`],
    ['/v1/thread/1/files/asset/a', '/v1/thread/1/files/asset/a?download=1'],
    ['/elsewhere/asset/a', '/elsewhere/asset/a'],
  ] as const;
  for (const [address, flagged] of flags) expect(withDownloadFlag(address)).toBe(flagged);

  const locators = ['abc', 'abc/', '/x', 'abc/d/e.md', ''].map((rest) =>
    splitArtifactLocator(`artifact://${rest}`),
  );
  expect(locators).toEqual([
    { artifactId: 'abc', relPath: null },
    { artifactId: 'abc', relPath: null },
    null,
    { artifactId: 'abc', relPath: 'd/e.md' },
    null,
  ]);
  const reasons = ['artifact://abc', '', 'artifact://'].map(parseArtifactLocator);
  expect(reasons).toMatchObject([
    { reason: 'no_rel_path' },
    { reason: 'not_a_locator', error: '(empty)' },
    { reason: 'no_rel_path' },
  ]);
});

it('makes stored paths of media loadable', () => {
  const cases = [
    ['.media-cache/a.png', '/d', '/@fs/d/media-cache/a.png'],
    ['x/.media-cache/a.png', '/d/', '/@fs/d/x/media-cache/a.png'],
    ['rel.png', undefined, ''],
    ['blob:x', '/d', 'blob:x'],
    [7, '/d', ''],
  ] as const;
  for (const [stored, folder, path] of cases) expect(resolveAssetPath(stored, folder)).toBe(path);
  const told = vi.spyOn(console, 'info').mockImplementation(() => {});
  const deck = {
    slides: [{ resolved: '/a.png' }, { resolved: 'data:,x', inner: { resolved: '' } }],
  };
  absolutizeResolvedPaths(deck, '/d');
  expect(deck.slides[0]?.resolved).toBe('/@fs/a.png');
  expect(told).toHaveBeenCalledExactlyOnceWith(
    '[absolutizeResolvedPaths] rewrote 1/2 resolved fields (baseDir=/d)',
  );
});

it('asks for exports, and tells why one was refused', async () => {
  expect(exportUrl('a b', 'dvo', 4)).toBe(
    '/v1/library-artifacts/a%20b/asset/current/presentation.dvo?version=4',
  );
  expect(exportUrl('a b')).toBe('/v1/artifacts/a%20b/export');
  expect(exportUrl('a', 'scorm12', 2)).toBe('/v1/artifacts/a/export?format=scorm12&version=2');
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(
    Response.json({ reason: 'artifact_content_unreadable' }, { status: 409 }),
  );
  const refusal: unknown = await downloadExport('a', 'pptx').catch((error: unknown) => error);
  expect([exportErrorKind(refusal), exportErrorKind(new TypeError())]).toEqual([
    'unreadable',
    'failed',
  ]);
});
