import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { ProgramEnrolment, VersionOffer } from '#lib/programs/records.ts';
import { todayOf } from '../../goals/tellGoal.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { leadSession, SPEC } from '../testSession.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
beforeAll(async () => void (running = await startTestService()));
afterAll(() => running.stop());

const goalOf = async (person: Person, { goalId }: ProgramEnrolment) => {
  const goals = (await person.json('GET', '/v1/goals')) as PersonalGoal[];
  const goal = goals.find(({ id }) => id === goalId);
  const track = (name: string) => goal?.tracks?.find((one) => one.name === name);
  return { goal, track };
};

const NEXT: ProgramSpec = {
  ...SPEC,
  tracks: SPEC.tracks
    .filter(({ key }) => key !== 'weight')
    .map((track) => {
      if (track.method === 'milestones')
        return {
          ...track,
          name: 'New steps',
          items: [{ key: 'race', label: 'Big race', planned: { dueDay: 52 } }],
        };
      return track.method === 'habit'
        ? { ...track, settings: { rhythm: { every: 'week', times: 3 } } }
        : track;
    }),
};

test('one keeps what they adjusted, one takes all, one declines, and every log is complete', async () => {
  const ada = await signIn(running);
  const people = await Promise.all(
    ['keeps', 'takes', 'declines'].map((name) => signIn(running, `${name}@example.org`)),
  );
  const { session, publish, join } = await leadSession(running, ada);
  const path = `/v1/program-sessions/${session.id}`;
  const today = todayOf(running.service, ada.accountId);
  const enrolments: ProgramEnrolment[] = [];
  for (const person of people) {
    const enrolment = await join(person, { cadences: [{ trackKey: 'stretch' }] });
    enrolments.push(enrolment);
    const { track } = await goalOf(person, enrolment);
    const log = (name: string, entry: object) =>
      person.send('POST', `/v1/goal-tracks/${track(name)?.id}/entries`, {
        occurredAt: today,
        clientKey: name,
        measures: {},
        ...entry,
      });
    expect((await log('Stretch', {})).status).toBe(200);
    expect((await log('Steps', { itemId: track('Steps')?.items[0]?.id })).status).toBe(200);
    expect((await log('Weight', { measures: { value: 70 } })).status).toBe(200);
    const mine = { name: `My stretching` };
    await person.send('PATCH', `/v1/goal-tracks/${track('Stretch')?.id}`, mine);
  }
  const versionId = await publish(NEXT);
  expect((await ada.send('POST', `${path}/offer`, { versionId })).status).toBe(200);
  expect((await ada.send('POST', `${path}/offer`, { versionId })).status, 'twice').toBe(409);

  const { sql } = running.service.database;
  const entries = () =>
    sql.all`SELECT e.id, account_id FROM goal_entries AS e JOIN goal_tracks AS t ON t.id = track_id
      JOIN goals AS g ON g.id = goal_id ORDER BY e.id`;
  const before = entries();
  expect(before).toHaveLength(9);
  const [keeps, takes, declines] = people.map((person, at) => {
    const enrolment = enrolments[at];
    if (!enrolment) throw new Error('Everybody has joined.');
    const own = `/v1/program-enrolments/${enrolment.id}`;
    return { person, own, look: () => goalOf(person, enrolment) };
  });
  if (!keeps || !takes || !declines) throw new Error('They are three.');
  const offer = (await keeps.person.json('GET', `${keeps.own}/offer`)) as VersionOffer;
  expect(offer).toMatchObject({ from: { number: 1 }, to: { number: 2 } });
  expect(offer.changes.map(({ kind, trackKey, adjusted }) => [kind, trackKey, adjusted])).toEqual([
    ['track_changed', 'stretch', true],
    ['track_changed', 'steps', false],
    ['item_moved', 'steps', false],
    ['item_changed', 'steps', undefined],
    ['item_removed', 'steps', undefined],
    ['track_removed', 'weight', undefined],
  ]);

  const accept = ({ person, own }: typeof keeps, keepMine: string[]) =>
    person.json('POST', `${own}/accept-version`, { keepMine });
  expect(await accept(keeps, ['stretch'])).toMatchObject({ version: { number: 2 }, offered: null });
  expect((await accept(takes, [])) as object).toMatchObject({ version: { number: 2 } });
  expect(
    (await takes.person.send('POST', `${takes.own}/accept-version`, { keepMine: [] })).status,
  ).toBe(404);
  await declines.person.json('POST', `${declines.own}/decline-version`);

  const [kept, taken, declined] = await Promise.all([keeps.look(), takes.look(), declines.look()]);
  const daily = { rhythm: { every: 'day' } };
  expect(kept.track('My stretching')).toMatchObject({ settings: daily });
  expect(kept.goal?.program).toMatchObject({ version: 2, offered: null, cadenceEvents: [] });
  expect(taken.track('Stretch')).toMatchObject({ settings: { rhythm: { times: 3 } } });
  expect(taken.goal?.program).toMatchObject({ cadenceEvents: ['changed'] });
  // A step that was reached is hidden, and a dropped track with readings stays.
  for (const { track } of [kept, taken]) {
    expect(track('New steps')?.items.map(({ label }) => label)).toEqual(['Big race']);
    expect(track('Weight')?.progress).toMatchObject({ last: { value: 70 } });
  }
  expect(declined.goal?.program).toMatchObject({ version: 1, offered: null });
  expect(declined.track('Steps')?.items).toHaveLength(2);
  expect(entries()).toEqual(before);

  // What was hidden comes back with all that was logged for it.
  await ada.send('POST', `${path}/offer`, { versionId: await publish(SPEC) });
  expect(await declines.person.json('GET', `${declines.own}/offer`)).toMatchObject({
    from: { number: 1 },
    to: { number: 3 },
  });
  const unseen = { keepMine: [], version: 2 };
  for (const answer of ['accept-version', 'decline-version'])
    expect((await takes.person.send('POST', `${takes.own}/${answer}`, unseen)).status).toBe(409);
  await accept(takes, []);
  expect((await takes.look()).track('Steps')?.progress).toMatchObject({ total: 2, reached: 1 });
  expect(entries()).toEqual(before);
});
