import * as v from 'valibot';
import { describe, expect, it } from 'vitest';
import { anchorSchema } from './anchors.ts';
import { assetUrl, isSafeRelativePath } from './assetPaths.ts';
import { commentAuthorName, commentSchema } from './comments.ts';
import { isoDateTime } from './dateTime.ts';
import { designationSchema } from './designation.ts';
import { uuidSchema } from './identifiers.ts';
import { firstActiveRunId, isThreadRunLive } from './runStatus.ts';
import { filesPushedSchema, isIgnoredWorkspacePath } from './workspaceFiles.ts';

const uuid = '0b6e2a4e-54b1-4c7e-9d55-2f6a1f0c8d11';
const firstMessage = (schema: v.GenericSchema, value: unknown) =>
  v.safeParse(schema, value).issues?.[0].message;

describe('anchors', () => {
  const bounds = "A1 reference outside a worksheet's bounds";
  it.each([
    ['XFD1048576', undefined],
    ['XFE1', bounds],
    ['A1048577', bounds],
    ['A0', expect.stringContaining('Invalid format')],
    ['AAAA1', expect.stringContaining('Invalid format')],
  ])('reads the cell %s', (ref, message) => {
    expect(firstMessage(anchorSchema, { type: 'cell', sheet: 'Data', ref })).toEqual(message);
  });

  it.each([
    [0, false],
    [40, true],
    [41, false],
  ])('takes a page with %i elements: %s', (count, accepted) => {
    const elements = Array.from({ length: count }, () => ({ locator: 'main > p', tag: 'p' }));
    expect(v.is(anchorSchema, { type: 'page', path: '/', elements })).toBe(accepted);
  });
});

it('refuses a designation with a member that nobody knows', () => {
  const element = { tag: 'h1', locator: 'h1', source: null, inSite: true, said: 'larger' };
  const designation = { on: { kind: 'live', liveId: uuid }, page: '/', elements: [element] };
  expect(v.is(designationSchema, designation)).toBe(true);
  expect(v.is(designationSchema, { ...designation, extra: 1 })).toBe(false);
});

it('reads a comment and names its author', () => {
  const comment = v.parse(commentSchema, {
    id: uuid,
    clientId: null,
    parentId: null,
    author: { id: 'u1', name: 'Aline' },
    body: 'Shorter, please',
    mentions: [{ kind: 'agent', name: 'Dovrane' }],
    anchor: null,
    status: 'open',
    resolvedBy: null,
    resolvedAt: null,
    createdAt: '2026-01-02T03:04:05Z',
    updatedAt: null,
    canDelete: true,
  });
  expect(commentAuthorName(comment)).toBe('Aline');
  expect(commentAuthorName({ ...comment, fileAuthor: 'B. Rossi' })).toBe('B. Rossi');
});

it('says what is wrong with an id', () => {
  expect(firstMessage(uuidSchema, undefined)).toBe('A valid UUID (GUID) is required.');
  expect(firstMessage(uuidSchema, 'abc')).toBe('Invalid UUID format.');
});

it.each([
  ['images/a.png', true],
  ['a//b', false],
  ['./a', false],
  ['a/../b', false],
  ['C:a', false],
  ['\\\\server\\a', false],
  ['', false],
])('takes the path %j as safe: %s', (path, safe) => {
  expect(isSafeRelativePath(path)).toBe(safe);
});

it('writes the address of an asset', () => {
  expect(assetUrl(`art_${uuid}`, 'media//my photo.png')).toBe(
    `dovrane-asset://${uuid}/media/my%20photo.png`,
  );
});

it.each([
  ['2026-02-28T10:00:00Z', {}, true],
  ['2026-02-30T10:00:00Z', {}, false],
  ['2026-02-28T10:00:00+02:00', {}, false],
  ['2026-02-28T10:00:00+02:00', { offset: true }, true],
  ['2026-02-28T10:00:00', { offset: true }, false],
  ['2026-02-28T10:00:00', { local: true }, true],
])('reads the date-time %s with %j: %s', (text, options, accepted) => {
  expect(v.is(isoDateTime(options), text)).toBe(accepted);
});

it('knows which run of a thread is live', () => {
  const runs = [
    { id: 'r1', status: 'completed' },
    { id: 'r2', status: 'suspended' },
  ];
  expect(firstActiveRunId(runs)).toBe('r2');
  const state = { boundRunId: 'r1', boundRunning: false, parkedRunId: 'r2' };
  expect(isThreadRunLive(state, 'r2', 'pending')).toBe(true);
  expect(isThreadRunLive(state, 'r1', 'in_progress')).toBe(false);
  expect(isThreadRunLive(state, 'r2', 'suspended')).toBe(false);
});

describe('the files that a run gives to its conversation', () => {
  const file = { relPath: 'a.md', sha256: 'ab'.repeat(32), sizeBytes: 0 };
  it.each([
    ['fifty', Array.from({ length: 50 }, () => file), true],
    ['too many', Array.from({ length: 51 }, () => file), false],
    ['a digest in capitals', [{ ...file, sha256: 'AB'.repeat(32) }], false],
    ['no path', [{ ...file, relPath: '' }], false],
  ])('%s: %s', (_, files, accepted) => {
    expect(v.is(filesPushedSchema, { files, skipped: { ignored: 0, tooLarge: 0 } })).toBe(accepted);
  });

  it.each([
    ['a/node_modules/b.txt', true],
    ['.tasks/list.md', true],
    ['a/node_modules2/b', false],
    ['Node_Modules/x', false],
  ])('never has %s: %s', (path, ignored) => {
    expect(isIgnoredWorkspacePath(path)).toBe(ignored);
  });
});
