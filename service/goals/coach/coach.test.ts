import { addDays, weekAfter } from '@dovrane/engines/goals/days.ts';
import type { GoalTrack, PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { trackBody } from '@dovrane/engines/goals/trackBody.ts';
import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { callDue } from '../../common/timetable.ts';
import { startTestModel } from '../../testModel.ts';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { findGoal, goalsOf } from '../goals.ts';
import { propose } from '../proposals.ts';
import { todayOf } from '../tellGoal.ts';
import { coachThread } from './callCoach.ts';
import { coachTools } from './coachTools.ts';
import { sketchPlan, trainingWeeks } from './sketchPlan.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

const send = async <Answer>(method: string, path: string, body?: unknown) =>
  (await ada.json(method, `/v1${path}`, body)) as Answer;
const newGoal = (more: object = {}) =>
  send<PersonalGoal>('POST', '/goals', { title: 'Ten kilometres', category: 'health', ...more });
const goal = (id: string) => {
  const found = findGoal(running.service, ada.accountId, id);
  if (!found) throw new Error('The goal is gone');
  return found;
};
const today = () => todayOf(running.service, ada.accountId);

/** Waits until the coach has said it. */
const says = (words: string) =>
  vi.waitFor(
    async () => {
      const threadId = coachThread(running.service, ada.accountId);
      const messages = await send<ThreadMessage[]>('GET', `/thread/${threadId}/messages`);
      const answers = messages.filter(({ role }) => role === 'assistant');
      expect(answers.map(({ content }) => content).join()).toContain(words);
    },
    { timeout: 5000 },
  );

test('asked for a plan, the coach adds tracks; a week later they propose a change, which one browser answers', async () => {
  const { service } = running;
  service.clock.advance(Date.parse('2027-03-08T12:00Z') - service.clock.now());
  const target = { value: 10, unit: 'km' };
  const { id } = await newGoal({ deadline: '2027-06-20', target });
  expect(await send('POST', `/goals/${id}/review`, { name: 'Review' })).toMatchObject({
    reason: 'no_plan',
  });
  const asked = {
    messages: [{ role: 'user', content: `Make a plan for my goal “Ten kilometres” (${id}).` }],
    context: { goalId: id },
  };
  expect(await send('POST', '/agents/auto/chat/completions', asked)).toMatchObject({
    dovrane: { threadId: expect.any(String), runId: expect.any(String) },
  });
  await says('**Training**');
  expect(goal(id).tracks).toMatchObject([{ method: 'train', progress: { state: 'not_started' } }]);

  expect(await send('POST', `/goals/${id}/review`, { name: 'Review' })).toEqual({
    nextRun: expect.stringContaining('2027-03-14T'),
  });
  expect(await send('POST', `/goals/${id}/review`, { name: 'Review' })).toMatchObject({
    reason: 'review_exists',
  });
  // Nothing was run until Sunday evening: that is a reason to change the plan.
  service.clock.advance(Date.parse('2027-03-14T21:00Z') - service.clock.now());
  callDue(service);
  await vi.waitFor(() => expect(goal(id).pendingProposal).toMatchObject({ stale: false }));
  await says('nothing changes without your yes');
  const { proposal } = goal(id).pendingProposal ?? {};
  const [change] = proposal?.changes ?? [];
  expect(change).toMatchObject({ kind: 'week', before: { km: 8.8 }, after: { km: 4 } });

  const answers = await Promise.all(
    ['accept', 'decline'].map((answer) =>
      send<object>('POST', `/plan-proposals/${proposal?.id}/${answer}`),
    ),
  );
  expect(answers).toContainEqual({});
  expect(answers).toContainEqual(expect.objectContaining({ reason: 'proposal_answered' }));
  expect(goal(id).pendingProposal).toBeNull();

  expect(await send('PATCH', `/goals/${id}`, { status: 'done' })).toMatchObject({
    weeklyReview: { status: 'paused', nextRun: null },
  });
  const resumed = await send<PersonalGoal>('PATCH', `/goals/${id}`, { status: 'active' });
  expect(
    await send('POST', `/goal-reviews/${resumed.weeklyReview?.scheduleId}/resume`),
  ).toMatchObject({ nextRun: expect.any(String) });
});

test('a proposal holds only as long as the plan that it names', async () => {
  const { service } = running;
  const { accountId } = ada;
  const { id } = await newGoal();
  const track = await send<GoalTrack>('POST', `/goals/${id}/tracks`, {
    method: 'milestones',
    name: 'Steps',
    items: [{ label: 'Sign up', planned: { due: today() } }],
  });
  const itemId = track.items[0]?.id;
  const later = (days: number) => ({
    sentence: 'A little later.',
    changes: [{ kind: 'item', trackId: track.id, itemId, after: { due: addDays(today(), days) } }],
  });
  expect(propose(service, accountId, id, later(-1))).toMatchObject({ reason: 'plan_before_today' });
  const first = propose(service, accountId, id, later(3));
  const second = propose(service, accountId, id, later(5));
  if (!('proposal' in first && 'proposal' in second)) throw new Error('Nothing was proposed');
  const accept = ({ proposal }: typeof first) =>
    send<object>('POST', `/plan-proposals/${proposal.id}/accept`);
  expect(await accept(first)).toMatchObject({ reason: 'proposal_answered' });

  const planned = { due: addDays(today(), 1) };
  await send('PATCH', `/goal-items/${itemId}`, { planned });
  expect(goal(id).pendingProposal).toMatchObject({ stale: true });
  expect(await accept(second)).toMatchObject({ reason: 'proposal_stale' });
  expect(await send('POST', `/plan-proposals/${second.proposal.id}/decline`)).toEqual({});

  const third = propose(service, accountId, id, later(5));
  if (!('proposal' in third)) throw new Error('Nothing was proposed');
  expect(await accept(third)).toEqual({});
  expect(goal(id).tracks?.[0]?.items[0]?.planned).toEqual({ due: addDays(today(), 5) });

  propose(service, accountId, id, later(1));
  service.clock.advance(2 * 24 * 3_600_000);
  expect(goal(id).pendingProposal).toMatchObject({ stale: true });
});

test('a coach hears at once what of a proposal could not be carried out', async () => {
  const { service } = running;
  const { id } = await newGoal();
  const add = (track: object) => send<GoalTrack>('POST', `/goals/${id}/tracks`, track);
  const planned = { due: today() };
  const steps = await add({
    method: 'milestones',
    name: 'Steps',
    items: [{ label: 'Sign up', planned }],
  });
  const runs = await add({ method: 'train', name: 'Runs' });
  const offer = (change: object) =>
    propose(service, ada.accountId, id, { sentence: 'Better so.', changes: [change] });
  const rhythm = { kind: 'rhythm', after: { rhythm: { every: 'day' } } };
  expect(offer({ ...rhythm, trackId: steps.id })).toMatchObject({ ok: false });
  const week = { kind: 'week', trackId: runs.id, after: { km: 9, sessions: 2 } };
  const lastWeek = weekAfter(today(), -1);
  expect(offer({ ...week, week: lastWeek })).toMatchObject({ reason: 'plan_before_today' });
  expect(offer({ ...week, week: weekAfter(today(), 0) })).toMatchObject({ stale: false });

  // A late step can be explained without being moved.
  service.clock.advance(2 * 24 * 3_600_000);
  const how = 'On the page of the race';
  offer({ kind: 'item', trackId: steps.id, itemId: steps.items[0]?.id, after: { how } });
  const { proposal, stale } = goal(id).pendingProposal ?? {};
  expect(stale).toBe(false);
  expect(await send('POST', `/plan-proposals/${proposal?.id}/accept`)).toEqual({});
  expect(goal(id).tracks?.[0]?.items[0]?.planned).toEqual({ ...planned, how });
});

test('plans are such as people can make them, in every language', () => {
  const day = '2027-03-08';
  const weeks = trainingWeeks(42, { today: day, days: 200, locale: 'en' });
  expect(weeks[0]).toMatchObject({ week: weekAfter(day, 0), km: 15 });
  let most = 15;
  for (const [at, { km }] of weeks.entries()) {
    if (at % 4 === 3) expect(km).toBeLessThan(most * 0.75);
    else expect(km).toBeLessThanOrEqual(most * 1.1);
    most = Math.max(most, km);
  }
  expect(most).toBeGreaterThan(42);
  for (const locale of SUPPORTED_LOCALES)
    for (const target of [undefined, ...(['km', 'kg', 'percent'] as const)])
      for (const deadline of [null, day, addDays(day, 900)]) {
        const more = target && { target: { value: 5, unit: target } };
        const wanted = { title: 'X', category: 'money' as const, deadline, ...more };
        for (const track of sketchPlan(wanted, day, locale))
          expect(v.safeParse(trackBody, track).issues).toBeUndefined();
      }
});

test('a coach with a model has the tools at hand, and reads what is wrong with a track', async () => {
  const track = { method: 'habit', name: 'Stretch', settings: { rhythm: { every: 'month' } } };
  const right = { ...track, settings: { rhythm: { every: 'day' } } };
  const calls = [track, JSON.stringify(right)].map((track) => ({ track }));
  let goalId = '';
  const model = await startTestModel(() => {
    const args = calls.shift();
    return args ? [{ call: 'goal_track_add', args: { goalId, ...args } }] : ['It stands.'];
  });
  const other = await startTestService({ model: { address: model.address } });
  const bo = await signIn(other);
  const made = await bo.json('POST', '/v1/goals', { title: 'Bend', category: 'health' });
  ({ id: goalId } = made as PersonalGoal);
  await bo.json('POST', '/v1/agents/auto/chat/completions', {
    messages: [{ role: 'user', content: 'Plan it' }],
    context: { goalId },
  });
  await vi.waitFor(() => expect(model.requests).toHaveLength(3), { timeout: 5000 });
  const [first, second] = model.requests;
  const tools = first?.tools?.map((tool) => tool.function.name);
  expect(tools).toEqual(expect.arrayContaining(['goal_read', 'goal_track_add', 'plan_propose']));
  expect(JSON.stringify(first?.messages)).toContain(goalId);
  expect(second?.messages.at(-1)?.content).toContain('rhythm');
  const [goal] = goalsOf(other.service, bo.accountId);
  expect(goal?.tracks).toMatchObject([{ name: 'Stretch', progress: { method: 'habit' } }]);
  await other.stop();
  model.stop();
});

test('the tools of the coach leave a model its room', () => {
  const told = Object.entries(coachTools)
    .filter(([, { played }]) => !played)
    .map(([name, { does, schema }]) => ({ name, description: does, parameters: schema }));
  expect(JSON.stringify(told).length).toBeLessThanOrEqual(1500);
});

test('the morning names what the rhythms ask for', async () => {
  const { service } = running;
  const { id } = await newGoal();
  const rhythm = { every: 'day' };
  await send('POST', `/goals/${id}/tracks`, {
    method: 'habit',
    name: 'Read',
    settings: { rhythm },
  });
  expect(goalsOf(service, ada.accountId)[0]?.cadences).toEqual([{ nextRun: expect.any(String) }]);
  const next = Date.parse(goal(id).tracks?.[0]?.nextRun ?? '');
  service.clock.advance(next - service.clock.now() + 1000);
  callDue(service);
  expect(await send('GET', '/notifications')).toContainEqual(
    expect.objectContaining({ topic: 'agenda.reminder', title: 'Read', url: '/today' }),
  );
});
