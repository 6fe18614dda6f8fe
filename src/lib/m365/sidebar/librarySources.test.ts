import { beforeAll, expect, test } from 'vitest';
import { speak } from '#lib/shell/testTexts.ts';
import { knownSites } from '../knownSites.ts';
import { librarySources } from './librarySources.ts';
import { siteInitials } from './siteInitials.ts';

beforeAll(() => speak('en'));

const sites = Array.from({ length: 8 }, (_, n) => ({ siteId: `s${n + 1}`, name: `Site ${n + 1}` }));
const first = ['OneDrive', 'Site 1', 'Site 2', 'Site 3', 'Site 4', 'Site 5'];

test.each([
  ['/library', null, ['OneDrive', 'All sites'], undefined],
  ['/library', { ok: true, sites: [] }, ['OneDrive'], undefined],
  ['/library/onedrive/f1', { ok: true, sites }, [...first, 'All sites'], 'OneDrive'],
  ['/library/sites/s7/d1', { ok: true, sites }, [...first, 'Site 7', 'All sites'], 'Site 7'],
] as const)('%s with %j shows %j', (pathname, known, labels, current) => {
  knownSites.set(known);
  const places = librarySources[0]?.places?.at(pathname) ?? [];
  expect(places.map(({ label }) => label)).toEqual(labels);
  expect(places.find((place) => place.current)?.label).toBe(current);
});

test.each([
  ['Équipe de vente', 'ÉV'],
  ['rh', 'R'],
  ['3C planning', '3P'],
  ['', ''],
])('%s is told by "%s"', (name, initials) => {
  expect(siteInitials(name)).toBe(initials);
});
