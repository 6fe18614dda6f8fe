import { expect, test } from 'vitest';
import { compareReadings } from './compareReadings.ts';
import { readSession } from './readSession.ts';

test.each([
  [
    { km: '10,5', duration: '1:05', effort: '7' },
    { distanceM: 10_500, durationS: 3900, effort: 7 },
  ],
  [{ km: '', duration: '45' }, { durationS: 2700 }],
  [{ km: '0' }, 'kmBad'],
  [{ km: '1200' }, 'kmBad'],
  [{ duration: '1:75' }, 'durationBad'],
  [{ duration: 'an hour' }, 'durationBad'],
  [{ km: '5', effort: '11' }, 'effortBad'],
  [{ effort: '5' }, 'missing'],
])('a session of training is read as it was typed: %o', (typed, expected) => {
  const { measures, problems } = readSession({ km: '', duration: '', effort: '', ...typed }, 'fr');
  expect(problems.length > 0 ? problems[0] : measures).toEqual(expected);
});

test.each([
  [{ value: 79.3 }, { value: 80.1, value2: null }, { change: { value: -0.8 }, isBetter: true }],
  [{ value: 80 }, { value: 80, value2: null }, { change: null, isBetter: null }],
  [
    { value: 130, value2: 80 },
    { value: 135, value2: 80 },
    { change: { value: -5, value2: 0 }, isBetter: true },
  ],
  [
    { value: 130, value2: 90 },
    { value: 135, value2: 80 },
    { change: { value: -5, value2: 10 }, isBetter: null },
  ],
])('a reading is held against the last one: %o after %o', (reading, last, expected) => {
  expect(compareReadings(reading, last, 'down')).toEqual(expected);
});
