import { addDays } from '@dovrane/engines/goals/days.ts';
import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { RosterEntry, SessionAggregate, TrackFigures } from '#lib/programs/records.ts';
import { todayOf } from '../../goals/tellGoal.ts';
import { decksOf } from '../../revision/decks.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { leadSession, SPEC } from '../testSession.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const DAY = 24 * 60 * 60 * 1000;
const figuresOf = async (sessionId: string) =>
  (await ada.json('GET', `/v1/program-sessions/${sessionId}/aggregate`)) as SessionAggregate;
const trackIn = <Method extends TrackFigures['method']>(
  { tracks }: SessionAggregate,
  method: Method,
) =>
  tracks.find(
    (track): track is Extract<TrackFigures, { method: Method }> => track.method === method,
  );

test('after eight weeks with a class, the figures are what a plain count gives', async () => {
  const { service } = running;
  const { sql } = service.database;
  const [deck] = decksOf(service, ada.accountId);
  if (!deck) throw new Error('She has cards.');
  const { session } = await leadSession(running, ada, {
    ...SPEC,
    tracks: [
      ...SPEC.tracks,
      { key: 'words', name: 'Words', method: 'memorize', items: [{ key: 'i', deckKey: 'k' }] },
    ],
    decks: [{ key: 'k', deckId: deck.id, name: deck.name }],
  });
  const path = `/v1/program-sessions/${session.id}`;
  const group = sql.get`SELECT group_id AS id FROM played_classes`;
  const invitation = { userIds: [], groupIds: [group?.['id']] };
  expect(await ada.json('POST', `${path}/invitations`, invitation)).toEqual({ invited: 14 });
  expect(await figuresOf(session.id)).toMatchObject({ invited: 14, joined: 0, left: null });

  const roster = async () => (await ada.json('GET', `${path}/roster`)) as RosterEntry[];
  service.clock.advance(DAY);
  const answered = await roster();
  const joined = answered.filter(({ status }) => status === 'active').length;
  expect(joined, 'most accept').toBeGreaterThan(8);
  expect(answered.filter(({ status }) => status === 'invited')).toEqual([]);

  service.clock.advance(56 * DAY);
  await roster();
  // Some are away for two weeks, so that not all weeks are the same.
  const [from, until] = [addDays(session.startsOn, 15), addDays(session.startsOn, 30)];
  const away = sql.all`SELECT account_id AS id, goal_id AS goalId FROM program_enrolments
    WHERE session_id = ${session.id} AND goal_id IS NOT NULL ORDER BY id LIMIT 4`;
  for (const { id = null, goalId = null } of away) {
    sql.run`DELETE FROM goal_entries WHERE day BETWEEN ${from} AND ${until}
      AND track_id IN (SELECT id FROM goal_tracks WHERE goal_id = ${goalId})`;
    sql.run`DELETE FROM card_answers WHERE account_id = ${id}
      AND date(day * 86400, 'unixepoch') BETWEEN ${from} AND ${until}`;
  }
  const figures = await figuresOf(session.id);
  const entries = sql.all`SELECT e.account_id AS person, program_key AS track, day,
      (julianday(day) - julianday(max(e.starts_on, date(joined_at / 1000, 'unixepoch')))) / 7 AS week
    FROM program_enrolments AS e JOIN goal_tracks AS t ON t.goal_id = e.goal_id
    JOIN (SELECT track_id, day FROM goal_entries UNION SELECT track_id, date(day * 86400, 'unixepoch')
      FROM goal_items JOIN deck_cards USING (deck_id) JOIN card_answers ON card_id = learnt_as
      JOIN goal_tracks AS own ON own.id = track_id JOIN program_enrolments AS e USING (goal_id)
      WHERE card_answers.account_id = e.account_id AND at >= joined_at) ON track_id = t.id
    WHERE session_id = ${session.id}`.map((entry) => ({
    person: String(entry['person']),
    track: String(entry['track']),
    day: String(entry['day']),
    week: Math.floor(Number(entry['week'])),
  }));
  const people = (found: typeof entries) => new Set(found.map(({ person }) => person)).size;
  const recent = entries.filter(({ day }) => day > addDays(todayOf(service, ada.accountId), -7));
  expect(figures).toMatchObject({
    versionNumber: 1,
    invited: 14,
    joined,
    left: 0,
    activeLast7Days: people(recent),
    weeks: Array.from({ length: 8 }, (_, week) => ({
      week,
      share: people(entries.filter((entry) => entry.week === week)) / joined,
    })),
  });
  expect(new Set(figures.weeks.map(({ share }) => share)).size).toBeGreaterThan(1);
  const weighed = people(entries.filter(({ track }) => track === 'weight'));
  expect(trackIn(figures, 'measure')).toMatchObject({
    anyReadingShare: weighed / joined,
    adjustedShare: 0,
  });
  const answers = sql.get`SELECT count(DISTINCT a.account_id || card_id) AS begun,
      count(DISTINCT card_id) AS cards FROM program_enrolments AS e JOIN card_answers AS a USING (account_id)
    WHERE session_id = ${session.id} AND at >= joined_at
      AND card_id IN (SELECT id FROM deck_cards WHERE deck_id = ${deck.id})`;
  expect(trackIn(figures, 'memorize')?.decks).toMatchObject([
    { deckKey: 'k', completionShare: Number(answers?.['begun']) / (deck.cards * joined) },
  ]);
  const told = JSON.stringify(figures);
  for (const { name } of answered) expect(told).not.toContain(name);
});

/** All numbers below, but those that only say which week it is. */
const numbersIn = (value: unknown): number[] =>
  typeof value === 'number'
    ? [value]
    : typeof value === 'object' && value !== null
      ? Object.entries(value).flatMap(([name, member]) =>
          name === 'week' ? [] : numbersIn(member),
        )
      : [];

test('of four nothing is said, and who takes back what they did counts no more', async () => {
  const { service } = running;
  const { session, join, publish } = await leadSession(running, ada);
  const people = await Promise.all(
    ['bo', 'cy', 'di', 'ed', 'flo'].map((name) => signIn(running, `${name}@example.org`)),
  );
  const [last, ...four] = people;
  if (!last) throw new Error('They are five.');
  const enter = async (person: Person) => {
    const { id, goalId } = await join(person);
    const goals = (await person.json('GET', '/v1/goals')) as PersonalGoal[];
    const habit = goals.find((goal) => goal.id === goalId)?.tracks?.[0];
    const entry = { occurredAt: todayOf(service, person.accountId), clientKey: 'a', measures: {} };
    await person.json('POST', `/v1/goal-tracks/${habit?.id}/entries`, entry);
    return { own: `/v1/program-enrolments/${id}`, habit };
  };
  for (const person of four) await enter(person);
  service.clock.advance(8 * DAY);
  const { versionNumber, invited, joined, ...withheld } = await figuresOf(session.id);
  expect([versionNumber, invited, joined]).toEqual([1, 4, 4]);
  expect(numbersIn(withheld)).toEqual([]);
  expect(withheld.weeks).toEqual([{ week: 0, share: null }]);

  const { own, habit } = await enter(last);
  await last.json('PATCH', `/v1/goal-tracks/${habit?.id}`, { name: 'Mine' });
  // One goes on with another version, in which this track is the same.
  const versionId = await publish({ ...SPEC, goal: { ...SPEC.goal, title: 'Run' } });
  await ada.json('POST', `/v1/program-sessions/${session.id}/offer`, { versionId });
  await last.json('POST', `${own}/accept-version`, { keepMine: ['stretch'] });
  const five = await figuresOf(session.id);
  expect(five).toMatchObject({ versionNumber: 1, joined: 5, activeLast7Days: 1, left: 0 });
  expect(trackIn(five, 'habit')).toMatchObject({ adjustedShare: 0.2 });

  await last.json('POST', `${own}/leave`, { withdraw: true });
  expect(await figuresOf(session.id)).toMatchObject({ activeLast7Days: null, joined: 5, left: 1 });
  expect(trackIn(await figuresOf(session.id), 'habit')).toMatchObject({ adjustedShare: null });
  expect((await last.send('GET', `/v1/program-sessions/${session.id}/aggregate`)).status).toBe(404);
});
