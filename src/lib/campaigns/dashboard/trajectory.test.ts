import { expect, test } from 'vitest';
import { trajectoryOf } from './trajectory.ts';

const weeks = (...retention: (number | null)[]) =>
  retention.map((value, week) => ({ week, reviews: 1, retention: value }));

test('a week without a measure parts the line, and the last value is written beside its point', () => {
  const { segments, end } = trajectoryOf(weeks(60, null, 72, 75));
  expect(segments.map((points) => points.map(({ value }) => value))).toEqual([[60], [72, 75]]);
  expect(end?.value).toBe(75);
  // Above 100 % there is no room.
  expect(trajectoryOf(weeks(100)).end).toMatchObject({ x: 255, y: 16, labelY: 34 });
  expect(trajectoryOf([])).toEqual({ segments: [], end: undefined, labels: [] });
});

test('of many weeks some are named, the last one always', () => {
  const { labels } = trajectoryOf(weeks(...Array.from({ length: 12 }, () => 70)));
  expect(labels.map(({ week }) => week)).toEqual([1, 4, 7, 10, 12]);
});
