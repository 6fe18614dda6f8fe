import { expect, test } from 'vitest';
import { runPlaceChoices, taskRunPlaceOf, threadForPlace } from './taskRunPlace.ts';

const off = { name: 'Mac', online: false, lastSeenAt: '2027-01-03T08:00:00Z' };

test.each([
  [undefined, 'queued', { kind: 'cloud' }],
  [off, 'queued', { kind: 'waiting', name: 'Mac', since: Date.parse(off.lastSeenAt) }],
  [{ ...off, lastSeenAt: 'never' }, 'waiting', { kind: 'waiting', name: 'Mac', since: null }],
  [off, 'completed', { kind: 'device', name: 'Mac' }],
  [{ ...off, online: true }, 'queued', { kind: 'device', name: 'Mac' }],
] as const)('a task of %o whose last run is %s runs at %o', (machine, latest, place) => {
  expect(taskRunPlaceOf({ machine, recentOutcomes: [latest, 'queued'] })).toEqual(place);
});

test('a task goes on in its conversation only where that is held', () => {
  expect(runPlaceChoices('here', true)).toEqual(['cloud', 'here']);
  expect(runPlaceChoices('cloud', true)).toEqual(['cloud']);
  expect(runPlaceChoices('here', false)).toEqual(['cloud']);
  expect(threadForPlace('t', 'cloud', 'cloud')).toBe('t');
  expect(threadForPlace('t', 'here', 'cloud')).toBeUndefined();
});
