import { expect, test } from 'vitest';
import { sessionsFormOf, sessionsOf, type SessionsForm } from './campaignSessions.ts';

const zone = 'Europe/Paris';
const form = (rhythm: SessionsForm['rhythm'], weekday: number, time: string) => ({
  rhythm,
  weekday,
  time,
});

test.each([
  [form('week', 1, '08:30'), '30 8 * * 1', 1],
  [form('fortnight', 0, '18:05'), '5 18 * * 0', 2],
  [form('day', 1, '07:00'), '0 7 * * *', 1],
  [form('week', 1, ''), '30 8 * * 1', 1],
])('%j is %s', (given, cron, everyWeeks) => {
  expect(sessionsOf(given, zone)).toEqual({ cron, tz: zone, everyWeeks });
  const back = sessionsFormOf({ cron, tz: zone, everyWeeks });
  expect(back).toEqual({ ...given, time: given.time || '08:30' });
});

test('what the picker cannot show reads as the usual rhythm', () => {
  expect(sessionsOf(form('none', 1, '08:30'), zone)).toBeNull();
  expect(sessionsFormOf(null).rhythm).toBe('none');
  const usual = form('week', 1, '08:30');
  expect(sessionsFormOf({ cron: '0 8 * * 1-5', tz: zone, everyWeeks: 1 })).toEqual(usual);
  expect(sessionsFormOf({ cron: 'often', tz: zone, everyWeeks: 1 })).toEqual(usual);
});
