import type { GoalTrack, PersonalGoal, TrackEntry } from '@dovrane/engines/goals/records.ts';
import type { TrackBody } from '@dovrane/engines/goals/trackBody.ts';
import { addDays, weekOf } from '@dovrane/engines/goals/days.ts';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { LoggedEntry } from '#lib/goals/channels.ts';
import { decksOf } from '../revision/decks.ts';
import { changeProfile } from '../settings/profile.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { goalsOf } from './goals.ts';
import { todayOf } from './tellGoal.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const send = async <Answer>(method: string, path: string, body?: unknown, person = ada) =>
  (await person.json(method, `/v1${path}`, body)) as Answer;
const newGoal = (more: object = {}, person = ada) =>
  send<PersonalGoal>('POST', '/goals', { title: 'Run', category: 'health', ...more }, person);
const add = (goalId: string, track: TrackBody | object) =>
  send<GoalTrack>('POST', `/goals/${goalId}/tracks`, track);
const log = (trackId: string, entry: object) =>
  send<LoggedEntry>('POST', `/goal-tracks/${trackId}/entries`, { measures: {}, ...entry });
const today = () => todayOf(running.service, ada.accountId);

const daily = { rhythm: { every: 'day' } } as const;

test('what was logged counts once under its key, and taken back it can be logged again', async () => {
  const { id } = await newGoal();
  const track = await add(id, { method: 'habit', name: 'Stretch', settings: daily });
  const tick = { occurredAt: today(), clientKey: 'first' };
  const first = await log(track.id, tick);
  expect(first).toMatchObject({ created: true, progress: { today: { done: 1 }, streak: 1 } });
  expect(await log(track.id, tick)).toEqual({ ...first, created: false });
  const after = await send('DELETE', `/goal-entries/${first.entry.id}`);
  expect(after).toMatchObject({ method: 'habit', today: { done: 0 } });
  expect(await log(track.id, tick)).toMatchObject({ created: true });

  const yesterday = { occurredAt: addDays(today(), -1), measures: { value: 2 }, note: ' Twice ' };
  await log(track.id, { ...yesterday, clientKey: 'second' });
  const entries = (limit: number) =>
    send<TrackEntry[]>('GET', `/goal-tracks/${track.id}/entries?limit=${limit}`);
  expect(await entries(1)).toMatchObject([{ occurredAt: today() }]);
  expect(await entries(9)).toMatchObject([{}, { measures: { value: 2 }, note: 'Twice' }]);
});

test('each method is logged and counted in its own way', async () => {
  const { id } = await newGoal({ deadline: addDays(today(), 60) });
  const due = addDays(today(), 10);
  const [deck] = decksOf(running.service, ada.accountId);
  const made: GoalTrack[] = [];
  for (const track of [
    { method: 'measure', name: 'Blood pressure', settings: { unit: 'mmHg', better: 'down' } },
    { method: 'milestones', name: 'Steps', items: [{ label: 'Sign up', planned: { due } }] },
    { method: 'repertoire', name: 'Pieces', items: [{ label: 'Nocturne' }] },
    {
      method: 'train',
      name: 'Runs',
      settings: { weeks: [{ week: weekOf(today()), km: 10, sessions: 2 }] },
    },
    { method: 'memorize', name: 'Words', deckIds: [deck?.id] },
  ])
    made.push(await add(id, track));
  const [measure, steps, pieces, runs, cards] = made.map((track) => ({
    id: track.id,
    itemId: track.items[0]?.id,
  }));
  const entries = [
    [measure, { measures: { value: 130, value2: 85 } }, { last: { value: 130, value2: 85 } }],
    [measure, { measures: { value: 130 } }, undefined],
    [steps, { itemId: steps?.itemId }, { state: 'met', reached: 1 }],
    [steps, {}, undefined],
    [pieces, { itemId: pieces?.itemId, measures: { outcome: 'ok' } }, { total: 1, mastered: 0 }],
    [pieces, { itemId: steps?.itemId, measures: { outcome: 'ok' } }, undefined],
    [runs, { measures: { distanceM: 5000, effort: 7 } }, { meter: 0.5, state: 'on_track' }],
    [runs, { measures: { effort: 7 } }, undefined],
    [runs, { measures: { distanceM: 1 }, occurredAt: addDays(today(), 2) }, undefined],
    [cards, {}, undefined],
  ] as const;
  for (const [at, [track, entry, progress]] of entries.entries()) {
    const answer = await log(track?.id ?? '', {
      occurredAt: today(),
      clientKey: `${at}`,
      ...entry,
    });
    expect([at, answer]).toEqual([
      at,
      progress
        ? expect.objectContaining({ progress: expect.objectContaining(progress) })
        : expect.objectContaining({ detail: expect.any(String) }),
    ]);
  }
  const [goal] = await send<PersonalGoal[]>('GET', '/goals?method=memorize');
  expect(goal?.tracks?.at(-1)).toMatchObject({
    items: [{ deckName: deck?.name }],
    progress: { cards: deck?.cards, learned: 0, state: 'not_started' },
  });
  expect(await send<unknown[]>('GET', `/cards/due?trackId=${cards?.id}`)).toHaveLength(
    deck?.cards ?? 0,
  );
});

test('what cannot be is refused with its reason', async () => {
  const bo = await signIn(running, 'bo@example.org');
  const { id } = await newGoal({ deadline: addDays(today(), 20) }, bo);
  const track = (more: object) => send('POST', `/goals/${id}/tracks`, more, bo);
  const step = (due: string) => ({
    method: 'milestones',
    name: 'Steps',
    items: [{ label: 'One', planned: { due } }],
  });
  expect(await track(step(addDays(today(), -1)))).toMatchObject({ reason: 'plan_before_today' });
  expect(await track(step(addDays(today(), 21)))).toMatchObject({
    detail: expect.stringContaining('after the deadline'),
  });
  const rhythm = { every: 'days', days: [1, 1] };
  expect(await track({ method: 'habit', name: 'X', settings: { rhythm } })).toMatchObject({
    detail: expect.stringContaining('a weekday twice'),
  });
  for (let count = 0; count < 12; count += 1)
    await track({ method: 'habit', name: `${count}`, settings: daily });
  expect(await track(step(today()))).toMatchObject({ reason: 'track_cap' });

  await send('PATCH', `/goals/${id}`, { status: 'done' }, bo);
  for (let count = 0; count < 20; count += 1) await newGoal({}, bo);
  expect(await newGoal({}, bo)).toMatchObject({ reason: 'goal_cap' });
  expect(await send('PATCH', `/goals/${id}`, { status: 'active' }, bo)).toMatchObject({
    reason: 'goal_cap',
  });
  // What belongs to somebody else is not there.
  expect((await ada.send('DELETE', `/v1/goals/${id}`)).status).toBe(404);
});

test('an entry keeps its day, whatever the clock and the person do', async () => {
  const { service } = running;
  const move = (value: string) => {
    const key = { namespace: 'profile', key: 'timezone', value };
    for (const baseRev of [0, 1, 2]) changeProfile(service, ada.accountId, { ...key, baseRev });
  };
  // The clocks go forward on 28 March 2027 in Zurich.
  move('Europe/Zurich');
  service.clock.advance(Date.parse('2027-03-27T22:30Z') - service.clock.now());
  const { id } = await newGoal();
  const track = await add(id, { method: 'habit', name: 'Read', settings: daily });
  const progress = () => goalsOf(service, ada.accountId, id)[0]?.tracks?.[0]?.progress;
  await log(track.id, { occurredAt: '2027-03-27', clientKey: 'a' });
  expect(progress()).toMatchObject({ today: { done: 1 }, streak: 1 });
  service.clock.advance(3_600_000);
  expect(progress()).toMatchObject({ today: { done: 0 }, streak: 1, state: 'on_track' });
  await log(track.id, { occurredAt: '2027-03-28', clientKey: 'b' });
  // 23 hours later it is midnight again.
  service.clock.advance(23 * 3_600_000);
  expect(progress()).toMatchObject({ today: { done: 0 }, streak: 2 });
  move('America/New_York');
  expect(progress()).toMatchObject({ today: { done: 1 }, streak: 2 });
});
