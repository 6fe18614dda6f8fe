import { expect, test } from 'vitest';
import { badgeOf, isUnder } from './navigation.ts';
import { accountInitials } from './person.ts';

const counts = { today: 4, activity: 0 };

test.each([
  ['awaiting', 2, [2, 'attention']],
  ['awaiting', 0, undefined],
  ['today', 2, [4, 'action']],
  ['activity', 2, undefined],
  ['automations', 2, undefined],
  [undefined, 2, undefined],
])('an entry that counts %s, with %i conversations waiting, shows %j', (count, awaiting, shown) => {
  const badge = badgeOf(count === undefined ? {} : { count }, awaiting, counts);
  expect(badge && [badge.value, badge.tone]).toEqual(shown);
});

test.each([
  ['/threads', true],
  ['/threads/archived', true],
  ['/threads-old', false],
  ['/thread/1', false],
])('%s belongs to the conversations: %s', (route, belongs) => {
  expect(isUnder('/threads', route)).toBe(belongs);
});

test.each([
  ['Ada Byron King', 'AB'],
  [' émile  zola', 'ÉZ'],
  ['Ada', 'A'],
  ['', '?'],
])('"%s" is drawn as %s', (name, initials) => {
  expect(accountInitials(name, 'fr')).toBe(initials);
});
