import type { SessionAggregate } from '#lib/programs/records.ts';
import { addDays } from '@dovrane/engines/goals/days.ts';
import { todayOf } from '../service/goals/tellGoal.ts';
import { leadSession, SPEC } from '../service/programs/testSession.ts';
import { signIn, startTestService } from '../service/testService.ts';
import { median, type Topic } from './figures.ts';

const RUNS = 5;
const PEOPLE = 999;
const ENTRIES = 360_000;
const DAYS = Math.ceil(ENTRIES / PEOPLE / SPEC.tracks.length);

/** What the leader of a very large session waits for after its last week. */
const programs: Topic = async () => [
  {
    name: `insights of ${PEOPLE} participants with ${ENTRIES / 1000},000 entries`,
    value: await timeInsights(),
    unit: 'ms',
    goal: 1000,
  },
];
export default programs;

async function timeInsights(): Promise<number> {
  const running = await startTestService();
  const { service } = running;
  const leader = await signIn(running);
  const first = addDays(todayOf(service, leader.accountId), -DAYS);
  const { session, join } = await leadSession(running, leader, SPEC, {
    startsOn: first,
    maxParticipants: PEOPLE,
  });
  const { id, goalId } = await join(leader);
  const { sql } = service.database;
  const at = Date.parse(first);
  service.database.transaction(() => {
    sql.run`UPDATE program_enrolments SET joined_at = ${at} WHERE id = ${id}`;
    // Everybody else has the same plan.
    for (let place = 1; place < PEOPLE; place += 1) {
      const { id: person } = service.accounts.play(`Person ${place}`, 'en');
      sql.run`INSERT INTO goals SELECT ${person}, ${person}, title, detail, category, deadline, target,
          created_at, NULL FROM goals WHERE id = ${goalId}`;
      sql.run`INSERT INTO goal_tracks (id, goal_id, name, method, settings, target, since, created_at,
          program_key, reminds)
        SELECT ${person} || program_key, ${person}, name, method, settings, target, since, created_at,
          program_key, reminds FROM goal_tracks WHERE goal_id = ${goalId}`;
      sql.run`INSERT INTO goal_items (id, track_id, place, label, deck_id, planned, program_key)
        SELECT ${person} || i.program_key, ${person} || t.program_key, place, label, deck_id, planned,
          i.program_key FROM goal_items AS i JOIN goal_tracks AS t ON t.id = track_id
        WHERE goal_id = ${goalId}`;
      sql.run`INSERT INTO program_enrolments (id, session_id, account_id, status, goal_id, version_id,
          starts_on, invited_at, joined_at, played_until)
        VALUES (${person}, ${session.id}, ${person}, 'active', ${person}, ${session.version.id}, ${first},
          ${at}, ${at}, ${todayOf(service, person)})`;
    }
    sql.run`WITH RECURSIVE days (n) AS (SELECT 0 UNION ALL SELECT n + 1 FROM days WHERE n < ${DAYS - 1})
      INSERT INTO goal_entries SELECT t.id || '.' || n, t.id, iif(method = 'milestones', i.id, NULL),
        date(${first}, n || ' days'), n, n, iif(method = 'measure', 70, NULL), NULL, NULL,
        iif(method = 'train', 3000, NULL), NULL, NULL, NULL
      FROM days, goal_tracks AS t JOIN program_enrolments AS e USING (goal_id)
      LEFT JOIN goal_items AS i ON i.track_id = t.id AND i.place = 0 WHERE session_id = ${session.id}`;
  });
  const times: number[] = [];
  for (let run = 0; run < RUNS; run += 1) {
    const begun = performance.now();
    const path = `/v1/program-sessions/${session.id}/aggregate`;
    const { joined } = (await leader.json('GET', path)) as SessionAggregate;
    times.push(performance.now() - begun);
    if (joined !== PEOPLE) throw new Error(`The figures are about ${joined} people.`);
  }
  await running.stop();
  return median(times);
}
