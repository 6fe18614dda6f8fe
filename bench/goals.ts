import { addDays } from '@dovrane/engines/goals/days.ts';
import type { Service } from '../service/common/service.ts';
import { goalsOf } from '../service/goals/goals.ts';
import { todayOf } from '../service/goals/tellGoal.ts';
import { startTestService } from '../service/testService.ts';
import { median, type Topic } from './figures.ts';

const RUNS = 9;
const TRACKS = 60;
const DAYS = 5 * 365;

/** What somebody waits for who has logged something every day for years. */
const goals: Topic = async () => {
  const { service, stop } = await startTestService();
  const { id: accountId } = service.accounts.signIn('bench@example.org', 'en').account;
  fill(service, accountId);
  const counted = Array.from({ length: RUNS }, () => {
    const begun = performance.now();
    goalsOf(service, accountId);
    return performance.now() - begun;
  });
  await stop();
  return [
    {
      name: `${TRACKS} tracks with five years of entries are counted within`,
      value: median(counted),
      unit: 'ms',
      goal: 200,
    },
  ];
};
export default goals;

/** Habits, readings and runs in turn, in goals of twelve tracks. */
function fill(service: Service, accountId: string): void {
  const { sql } = service.database;
  const today = todayOf(service, accountId);
  const methods = [
    { method: 'habit', settings: { rhythm: { every: 'day' } } },
    { method: 'measure', settings: { unit: 'kg', better: 'down' }, value: 70 },
    { method: 'train', settings: {}, distance: 5000 },
  ];
  service.database.transaction(() => {
    for (let at = 0; at < TRACKS; at += 1) {
      const { method, settings, value = null, distance = null } = methods[at % 3] ?? {};
      const [goalId, trackId] = [`goal ${Math.floor(at / 12)}`, `track ${at}`];
      sql.run`INSERT OR IGNORE INTO goals
        VALUES (${goalId}, ${accountId}, 'Goal', '', 'health', NULL, NULL, ${at}, NULL)`;
      sql.run`INSERT INTO goal_tracks VALUES (${trackId}, ${goalId}, 'Track', ${method ?? ''},
        ${JSON.stringify(settings)}, NULL, ${addDays(today, -DAYS)}, ${at})`;
      sql.run`WITH RECURSIVE days (ago) AS (SELECT 0 UNION ALL SELECT ago + 1 FROM days WHERE ago < ${DAYS})
        INSERT INTO goal_entries SELECT ${trackId} || '.' || ago, ${trackId}, NULL,
          date(${today}, -ago || ' days'), ago, ago, ${value}, NULL, NULL, ${distance}, NULL, NULL, NULL
        FROM days`;
    }
  });
}
