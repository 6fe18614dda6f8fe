import { describe, expect, test } from 'vitest';
import {
  addCalendarDays,
  calendarDayOf,
  dayBoundsOf,
  dayStartOf,
  parseCalendarDay,
} from './calendarDay.ts';
import { resolveZone, timeZoneList, wallClockOf, zonedToUtc } from './zones.ts';

const ZURICH = 'Europe/Zurich';
const at = (text: string) => Date.parse(text);

describe('a day in a zone', () => {
  test.each([
    ['clocks go forward', '2025-03-30T10:00Z', '2025-03-29T23:00Z', '2025-03-30T22:00Z', 23],
    ['clocks go back', '2025-10-26T23:30+01:00', '2025-10-25T22:00Z', '2025-10-26T23:00Z', 25],
    ['the year ends', '2024-12-31T23:30+01:00', '2024-12-30T23:00Z', '2024-12-31T23:00Z', 24],
  ])('runs from midnight to midnight when %s', (_, instant, from, to, hours) => {
    const bounds = dayBoundsOf(at(instant), ZURICH);
    expect(bounds).toEqual({ from: at(from), to: at(to) });
    expect((bounds.to - bounds.from) / 3_600_000).toBe(hours);
  });

  test('is the day of the zone, not of the device', () => {
    const instant = at('2025-01-01T23:30Z');
    expect(calendarDayOf(instant, ZURICH)).toBe('2025-01-02');
    expect(calendarDayOf(instant, 'America/New_York')).toBe('2025-01-01');
    expect(dayStartOf('2025-01-02', ZURICH)).toBe(at('2025-01-01T23:00Z'));
    expect(wallClockOf(at('2025-01-01T23:00Z'), ZURICH).hour).toBe(0);
  });
});

test.each([
  ['skipped by the clocks', [2025, 3, 30, 2, 30], '2025-03-30T01:30Z'],
  ['shown twice', [2025, 10, 26, 2, 30], '2025-10-26T01:30Z'],
  ['beyond the month', [2025, 1, 32, 0, 0], '2025-01-31T23:00Z'],
] as const)('a wall time that is %s', (_, [year, month, day, hour, minute], instant) => {
  expect(zonedToUtc(year, month, day, hour, minute, ZURICH)).toBe(at(instant));
});

test('calendar days are read strictly and counted on the calendar alone', () => {
  expect(parseCalendarDay('2024-02-29')).toEqual({ year: 2024, month: 2, day: 29 });
  for (const text of ['2023-02-29', '2024-2-09', '2024-13-01', '2024-00-10', ' 2024-02-09', '']) {
    expect(parseCalendarDay(text), text).toBeNull();
  }
  expect(addCalendarDays('2024-02-28', 2)).toBe('2024-03-01');
  expect(addCalendarDays('2024-03-01', -1)).toBe('2024-02-29');
  expect(() => addCalendarDays('tomorrow', 1)).toThrow('not a calendar day: tomorrow');
  expect(() => dayStartOf('2023-02-29', ZURICH)).toThrow(RangeError);
});

test.each([
  ['Asia/Tokyo', undefined, 'Asia/Tokyo'],
  ['Mars/Olympus', 'Asia/Tokyo', 'Asia/Tokyo'],
  ['Mars/Olympus', 'Mars/Olympus', ZURICH],
  ['', '', ZURICH],
  [null, undefined, new Intl.DateTimeFormat().resolvedOptions().timeZone],
])('the zone %s with %s behind it is %s', (zone, fallback, resolved) => {
  expect(resolveZone(zone, fallback)).toBe(resolved);
});

test('the zones that forms offer hold UTC once', () => {
  expect(timeZoneList().filter((zone) => zone === 'UTC')).toHaveLength(1);
});
