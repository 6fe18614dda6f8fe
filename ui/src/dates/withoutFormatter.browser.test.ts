import { afterEach, expect, test, vi } from 'vitest';
import { formatByteSize } from './counts.ts';
import { timeDigits } from './dates.ts';
import { formatLocale } from './formatLocale.ts';
import { namedDay, withFirstOfMonth } from './namedDay.ts';
import { relativeTime } from './relativeTime.ts';
import { wallClockOf } from './wallClock.ts';

afterEach(() => vi.unstubAllGlobals());

const SIZES = [
  [0, 0, 'byte'],
  [1, 1, 'byte'],
  [999, 999, 'byte'],
  [1000, 1, 'kilobyte'],
  [1450, 1.45, 'kilobyte'],
  [999_940, 999.94, 'kilobyte'],
  [999_960, 1, 'megabyte'],
  [2_500_000_000, 2.5, 'gigabyte'],
  [3e12, 3, 'terabyte'],
] as const;

// What the platform writes is right: other browsers, and what is written less often, leave it to it.
test.each(['de', 'en', 'es', 'fr', 'it', 'pt'])('%s reads as the platform writes it', (locale) => {
  const platform = formatLocale(locale);
  const now = Date.UTC(2024, 5, 15);
  for (let month = 0; month < 24; month += 1) {
    for (const day of [1, 2, 23]) {
      const moment = Date.UTC(2024, month, day);
      const year = month < 12 ? undefined : 'numeric';
      const format = new Intl.DateTimeFormat(platform, {
        timeZone: 'UTC',
        day: 'numeric',
        month: 'short',
        year,
      });
      const written = withFirstOfMonth(format.formatToParts(moment), locale);
      expect(namedDay(moment, locale, 'UTC', now)).toBe(written);
    }
  }
  const ages = new Intl.RelativeTimeFormat(platform, { numeric: 'auto' });
  for (const unit of ['second', 'minute', 'hour', 'day', 'week'] as const) {
    for (const amount of [-60, -21, -7, -3, -2, -1, -0, 0, 1, 2]) {
      expect(relativeTime(locale, amount, unit)).toBe(ages.format(amount, unit));
    }
  }
  for (const [size, number, unit] of SIZES) {
    const options = { style: 'unit', unit, maximumFractionDigits: 1 } as const;
    const unitDisplay = unit === 'byte' ? 'long' : 'short';
    const written = new Intl.NumberFormat(platform, { ...options, unitDisplay }).format(number);
    expect(formatByteSize(size, locale)).toBe(written.replace(/\s/g, '\u00A0'));
  }
  const time = { timeZone: 'UTC', hour: '2-digit', minute: '2-digit' } as const;
  for (const hour of [0, 9, 12, 23]) {
    const moment = Date.UTC(2024, 5, 15, hour, 5);
    const written = new Intl.DateTimeFormat(platform, time).format(moment);
    expect(timeDigits(wallClockOf(moment, 'UTC'))).toBe(written);
  }
});

test('clocks on the wall show the same with and without Temporal', () => {
  const moments = [
    '0800-03-05T12:00Z',
    '1890-01-01T00:00Z',
    '2025-03-30T01:00Z',
    '2026-12-31T23:30Z',
  ];
  const zones = ['Europe/Zurich', 'Asia/Calcutta', 'Asia/Kolkata', 'America/St_Johns', 'UTC'];
  const shown = () =>
    zones.flatMap((zone) =>
      moments.map((moment) => {
        const { year, month, day, hour, minute, second } = wallClockOf(Date.parse(moment), zone);
        return [zone, year, month, day, hour, minute, second].join(' ');
      }),
    );
  const withTemporal = shown();
  expect(() => wallClockOf(0, 'Mars/Olympus')).toThrow(RangeError);
  expect(() => wallClockOf(NaN, 'UTC')).toThrow(RangeError);
  vi.stubGlobal('Temporal', undefined);
  expect(shown()).toEqual(withTemporal);
});
