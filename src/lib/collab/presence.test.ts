import { luminanceOf, readableGround, readableInk } from '@dovrane/ui/colours/readableInk.ts';
import { expect, test } from 'vitest';
import {
  cleanPeerName,
  identityFromAccount,
  identityFromProfile,
  PRESENCE_COLORS,
  presenceColorFor,
  presenceColorOf,
  presenceInitials,
} from './presence.ts';

test.each([
  ['', '#e8590c'],
  ['a', '#2f9e44'],
  ['Ada Byron', '#e8590c'],
  ['Zoë', '#5f3dc4'],
])('%j is always drawn in %s', (name, color) => {
  expect(presenceColorOf(name)).toBe(color);
  expect(presenceColorFor('', name)).toBe(color);
});

test.each([
  [' ada lovelace ', undefined, 'AL'],
  ['Zoë', undefined, 'ZO'],
  ['Mary Ann Evans', undefined, 'MA'],
  ['', 'x7', 'X7'],
  [' ', '', '?'],
])('the initials of %j, or else of %j, are %s', (name, fallback, initials) => {
  expect(presenceInitials(name, fallback)).toBe(initials);
});

test('who somebody is comes from whatever record there is', () => {
  const ada = { userId: 'u1', firstName: 'Ada', lastName: null };
  const identity = { name: 'Ada', color: presenceColorOf('Ada') };
  expect(identityFromProfile(ada)).toEqual(identity);
  expect(identityFromProfile(null)).toBeUndefined();
  expect(identityFromAccount({ user: ada })).toEqual({ userId: 'u1', ...identity });
  expect(identityFromAccount({ ...ada, userId: '' })).toBeUndefined();
  expect(identityFromAccount(null)).toBeUndefined();
  expect(cleanPeerName(' A\u202Eda\u0007 ')).toBe('Ada');
});

test.each(PRESENCE_COLORS)('initials can be read on %s', (colour) => {
  const ground = luminanceOf(readableGround(colour).slice(1)) + 0.05;
  const isLight = readableInk(readableGround(colour)) === 'white';
  // The dark ink of the scheme is not quite black.
  expect(isLight ? 1.05 / ground : ground / 0.0557).toBeGreaterThanOrEqual(4.5);
});
