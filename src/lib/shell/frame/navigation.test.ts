import { expect, test, vi } from 'vitest';
import { badgeOf, isUnder, mainMenu } from './navigation.ts';
import { accountInitials } from './person.ts';

const hasSites = vi.hoisted(() => vi.fn());
vi.mock('../../areas.ts', () => {
  const entry = (path: string) => ({ section: 'nav.work', path });
  const sites = { ...entry('/sites'), shown: hasSites };
  return { areas: [{ menu: [entry('/today'), sites] }, {}, { menu: [entry('/patients')] }] };
});

test.each([
  [false, ['/today', '/patients']],
  [true, ['/today', '/sites', '/patients']],
])('the menu follows the areas; with sites %s it holds %j', (has, paths) => {
  hasSites.mockReturnValue(has);
  expect(mainMenu().map(({ entries }) => entries.map(({ path }) => path))).toEqual([paths]);
});

test.each([
  ['awaiting' as const, 2, [2, 'attention']],
  ['awaiting' as const, 0, undefined],
  [() => 4, 2, [4, 'action']],
  [() => 0, 2, undefined],
  [undefined, 2, undefined],
])('an entry that counts %s, with %i conversations waiting, shows %j', (count, awaiting, shown) => {
  const badge = badgeOf({ count }, awaiting);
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
