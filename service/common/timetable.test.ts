import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { signIn, startTestService } from '../testService.ts';
import { callDue, clearTime, nextTime, setTime, type DueTime } from './timetable.ts';

const HOUR = 3_600_000;
let running: Awaited<ReturnType<typeof startTestService>>;
let accountId: string;
beforeAll(async () => {
  running = await startTestService();
  ({ accountId } = await signIn(running));
});
afterAll(() => running.stop());

test('what is written down comes once each time, and what fails comes again the next time only', () => {
  const { service } = running;
  const told: (Pick<DueTime, 'id' | 'isMissed'> & { at: string })[] = [];
  const handedIn = [
    {
      onTime: {
        test(_service: unknown, { id, at, isMissed }: DueTime) {
          told.push({ id, at: new Date(at).toISOString().slice(11, 16), isMissed });
          if (id === 'broken') throw new Error('it fails');
        },
      },
    },
  ];
  const here = { ...service, handedIn };
  const complain = vi.spyOn(console, 'error').mockImplementation(() => {});
  const hourly = { cron: '0 * * * *', zone: 'UTC' };
  for (const id of ['broken', 'hourly', 'once', 'gone'])
    setTime(here, { kind: 'test', id, accountId }, hourly);
  setTime(here, { kind: 'test', id: 'once', accountId }, { at: service.clock.now() + HOUR });
  clearTime(here, 'test', 'gone');
  callDue(here);
  expect(told).toEqual([]);
  service.clock.advance(HOUR);
  callDue(here);
  callDue(here);
  expect(told.map(({ id }) => id).toSorted()).toEqual(['broken', 'hourly', 'once']);
  expect(complain).toHaveBeenCalledOnce();
  expect(nextTime(here, 'test', 'once')).toBeUndefined();
  told.length = 0;
  // Whoever was away for a day hears of the first that was missed, and of none of the others.
  service.clock.advance(24 * HOUR);
  callDue(here);
  expect(told.filter(({ id }) => id === 'hourly')).toMatchObject([{ isMissed: true }]);
  expect(nextTime(here, 'test', 'hourly')).toBeGreaterThan(service.clock.now());
  complain.mockRestore();
});
