import { expect, test } from 'vitest';
import { m365ItemKey, parseM365ItemKey } from '#lib/bridge/wire/m365ItemKey.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { m365PermissionOf, maskVersionBy, permissionLabel, permissionRole } from './m365Sharing.ts';

const t: Translate = (...[key]) => key.split('.').at(-1) ?? key;
const link = (scope: string, type = 'view') => ({ scope, type });

test.each([
  [{ link: link('anonymous', 'edit'), displayName: 'Bo' }, 'm365LinkAnyone', 'tierEditor'],
  [{ link: link('elsewhere') }, 'm365LinkOther', 'tierViewer'],
  [{ displayName: 'bo_home.example#ext#@school.example' }, 'm365External', 'tierViewer'],
  [{ displayName: 'bo@home.example', roles: ['write'] }, 'm365External', 'tierEditor'],
  [{ displayName: 'Bo', roles: ['write', 'owner'] }, 'Bo', 'owner'],
  [{ kind: 'everyone' }, 'm365Everyone', 'tierViewer'],
  [{ kind: 'group' }, 'm365Group', 'tierViewer'],
  [{}, 'm365OtherAccess', 'tierViewer'],
])('%j reads "%s", %s', (given, label, role) => {
  const nobody = { kind: 'other', displayName: null, roles: [], link: null, inherited: false };
  const permission = m365PermissionOf({ ...nobody, ...given });
  expect([permissionLabel(permission, t), permissionRole(permission, t)]).toEqual([label, role]);
});

test('of a guest neither name nor address is kept', () => {
  const by = { displayName: 'Bo#EXT#@school.example', email: 'bo@home.example' };
  const version = maskVersionBy({ id: '1', at: null, size: null, by });
  expect(version.by).toEqual({ displayName: null, external: true });
});

test.each([
  ['b!Xy_1.2-3:01AB', true],
  [`${'a'.repeat(200)}:1`, true],
  [`${'a'.repeat(201)}:1`, false],
  ['a:b:c', false],
  ['a b:c', false],
  [':c', false],
  ['a', false],
  [null, false],
])('%s names a file: %s', (key, isOne) => {
  const item = parseM365ItemKey(key);
  expect(item && m365ItemKey(item)).toBe(isOne ? key : null);
});
