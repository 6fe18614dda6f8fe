import { addDays } from '@dovrane/engines/goals/days.ts';
import type { Service } from '../service/common/service.ts';
import { goalsOf } from '../service/goals/goals.ts';
import { todayOf } from '../service/goals/tellGoal.ts';
import { median, type Topic } from './figures.ts';
import { startSignedInService } from './signedInService.ts';
import { timeToPaint } from './timeToPaint.ts';

const RUNS = 7;
const TRACKS = 60;
const DAYS = 5 * 365;

/** What somebody waits for who has logged something every day for years. */
const goals: Topic = async (browser) => {
  const { service, accountId, address, session, stop } = await startSignedInService(browser);
  const opened = async () => {
    const times: number[] = [];
    while (times.length < RUNS) {
      const enter = () => Promise.resolve();
      const { asked } = await timeToPaint(
        browser,
        `${address}/goals`,
        '[data-goal]',
        enter,
        session,
      );
      times.push(asked);
    }
    return median(times);
  };
  fill(service, accountId, 1, 0);
  const withOne = await opened();
  fill(service, accountId, TRACKS, DAYS);
  const counted = Array.from({ length: RUNS }, () => {
    const begun = performance.now();
    goalsOf(service, accountId);
    return performance.now() - begun;
  });
  const withAll = await opened();
  await stop();
  return [
    {
      name: `${TRACKS} tracks with five years of entries are counted within`,
      value: median(counted),
      unit: 'ms',
      goal: 200,
    },
    {
      name: 'their page opens later than with one goal by',
      value: withAll - withOne,
      unit: 'ms',
      goal: 250,
    },
  ];
};
export default goals;

/** Habits, readings and runs in turn, in goals of twelve tracks, with an entry for each of so many days. */
function fill(service: Service, accountId: string, tracks: number, days: number): void {
  const { sql } = service.database;
  const today = todayOf(service, accountId);
  const methods = [
    { method: 'habit', settings: { rhythm: { every: 'day' } } },
    { method: 'measure', settings: { unit: 'kg', better: 'down' }, value: 70 },
    { method: 'train', settings: {}, distance: 5000 },
  ];
  service.database.transaction(() => {
    for (let at = 0; at < tracks; at += 1) {
      const { method, settings, value = null, distance = null } = methods[at % 3] ?? {};
      const [goalId, trackId] = [`goal ${tracks} ${Math.floor(at / 12)}`, `track ${tracks} ${at}`];
      sql.run`INSERT OR IGNORE INTO goals
        VALUES (${goalId}, ${accountId}, 'Goal', '', 'health', NULL, NULL, ${at}, NULL)`;
      sql.run`INSERT INTO goal_tracks
          (id, goal_id, name, method, settings, target, since, created_at)
        VALUES (${trackId}, ${goalId}, 'Track', ${method ?? ''},
        ${JSON.stringify(settings)}, NULL, ${addDays(today, -days)}, ${at})`;
      sql.run`WITH RECURSIVE days (ago) AS (SELECT 0 UNION ALL SELECT ago + 1 FROM days WHERE ago < ${days})
        INSERT INTO goal_entries SELECT ${trackId} || '.' || ago, ${trackId}, NULL,
          date(${today}, -ago || ' days'), ago, ago, ${value}, NULL, NULL, ${distance}, NULL, NULL, NULL
        FROM days`;
    }
  });
}
