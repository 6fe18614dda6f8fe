import { expect, test } from 'vitest';
import { navigationKind } from './navigationKind.ts';

const place = (path: string, id: string) => ({
  url: new URL(path, 'https://dovrane.example'),
  route: { id },
});

test.each([
  ['/thread/1', '/thread/[id]', '/thread/1/live/2?x=1', '/thread/[id]/live/[live]', null],
  ['/library', '/library', '/library?q=x', '/library', null],
  ['/projects', '/projects', '/projects/1', '/projects/[id]', 'beside-column'],
  ['/projects', '/projects', '/library', '/library', 'centre'],
  ['/thread/1', '/thread/[id]', '/thread/2', '/thread/[id]', 'centre'],
])('from %s (%s) to %s (%s): %s', (from, fromRoute, to, toRoute, kind) => {
  expect(navigationKind(place(from, fromRoute), place(to, toRoute))).toBe(kind);
});

test('without a target nothing changes', () => {
  expect(navigationKind(place('/library', '/library'), null)).toBeNull();
});
