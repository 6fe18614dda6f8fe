import { rmSync } from 'node:fs';
import * as v from 'valibot';
import { expect, test, vi } from 'vitest';
import { nextCronRun } from '#lib/core/cron/cronRules.ts';
import { scheduledTask, taskRun, type ScheduledTask } from '#lib/tasks/records.ts';
import { callDue } from '../common/timetable.ts';
import { listNotices } from '../notifications/notices.ts';
import { activeRuns } from '../runs/runs.ts';
import { startTestModel, type Reply } from '../testModel.ts';
import { readMessages } from '../threads/messages.ts';
import { dataOfKilled, signIn, startTestService, type Person } from '../testService.ts';
import { skippedTime } from './clockSteps.ts';
import { startNext } from './startRuns.ts';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const ZONE = 'Europe/Zurich';

async function create(ada: Person, about: object = {}): Promise<ScheduledTask> {
  const plain = { name: 'Cards', objective: 'Which cards wait?', cron: '0 8 * * *', tz: ZONE };
  const body = { ...plain, kind: 'recurring', example: 'cardsToday', ...about };
  return v.parse(scheduledTask, await ada.json('POST', '/v1/schedules', body));
}

const read = async (ada: Person, id: string): Promise<ScheduledTask> =>
  v
    .parse(v.array(scheduledTask), await ada.json('GET', '/v1/schedules'))
    .find((task) => task.id === id) ?? expect.fail('The task is gone');

const historyOf = async (ada: Person, id: string) =>
  v.parse(v.array(taskRun), await ada.json('GET', `/v1/schedules/${id}/runs`));

test('in a week with a change of the clocks, each planned time is accounted for once', async () => {
  let reply: Reply | undefined;
  const model = await startTestModel(() => {
    const said = reply ?? ['Nothing new.'];
    reply = undefined;
    return said;
  });
  const options = { model: { address: model.address } };
  let running = await startTestService(options);
  const { clock } = running.service;
  const spring = skippedTime('30 2 * * *', ZONE, clock.now(), clock.now() + 366 * DAY);
  if (!spring) expect.fail('No change of the clocks within a year');
  // The Thursday before it, at two.
  const begin = spring.at - 2.5 * DAY;
  clock.advance(begin - clock.now());
  const ada = await signIn(running);
  const night = await create(ada, { cron: '30 2 * * *' });
  const often = await create(ada, { cron: '15 */3 * * *' });
  const entries = (id: string) =>
    running.service.database.sql.all`SELECT at, outcome, reason FROM scheduled_runs
      WHERE task_id = ${id} ORDER BY at`.map(({ at, outcome, reason }) => ({
      at: Number(at),
      outcome: String(outcome),
      reason,
    }));
  const settled = () =>
    vi.waitFor(
      () => {
        const all = [night, often].flatMap(({ id }) => entries(id));
        expect(all.filter(({ outcome }) => /queued|working/.test(outcome))).toEqual([]);
      },
      { timeout: 5000, interval: 10 },
    );
  const beginAt = (at: number) => {
    const { service } = running;
    service.clock.advance(at - service.clock.now());
    callDue(service);
    while (startNext(service));
  };
  const goOnTo = async (at: number) => {
    beginAt(at);
    await settled();
  };

  // An hour at a time, through the night in which the clocks go forward, until nine on Monday.
  const monday = begin + 3.75 * DAY;
  for (let at = begin; at <= monday; at += HOUR) await goOnTo(at);
  expect(entries(night.id).map(({ outcome, reason }) => reason ?? outcome)).toEqual([
    'empty',
    'empty',
    'clock_stepped_over',
    'empty',
  ]);

  // The computer is off until five: the last time, at a quarter past three, is too long ago as well.
  await goOnTo(monday + 8 * HOUR);
  expect(entries(often.id).at(-1)).toMatchObject({ outcome: 'missed', reason: 'too_late' });
  // Then from six to ten: only the last one still takes place.
  await goOnTo(monday + 9 * HOUR);
  await goOnTo(monday + 13 * HOUR);
  expect(entries(often.id).slice(-2)).toMatchObject([
    { outcome: 'missed', at: monday + 9.25 * HOUR },
    { outcome: 'empty', at: monday + 12.25 * HOUR },
  ]);

  // The service is killed while an agent works, and the next one goes on with it.
  reply = [{ until: new Promise(() => {}) }];
  const killedAt = monday + 15.25 * HOUR;
  beginAt(killedAt);
  await vi.waitFor(() => expect(reply).toBeUndefined());
  const data = dataOfKilled(running);
  await running.stop();
  running = await startTestService({ ...options, data });
  running.service.clock.advance(killedAt - running.service.clock.now());
  await settled();
  expect(entries(often.id).at(-1)).toMatchObject({ outcome: 'empty', at: killedAt });

  // An agent asks something, and gets its answer half a day later.
  const askedAt = killedAt + 3 * HOUR;
  await goOnTo(askedAt - HOUR / 2);
  reply = [{ call: 'ask_user_question', args: { questions: [{ question: 'Which harbour?' }] } }];
  for (let at = askedAt; at < askedAt + 7 * HOUR; at += HOUR) await goOnTo(at);
  expect(entries(often.id).slice(-3)).toMatchObject([
    { outcome: 'waiting', at: askedAt },
    { outcome: 'refused', reason: 'still_waiting' },
    { outcome: 'refused', reason: 'still_waiting' },
  ]);
  const [waiting] = activeRuns(running.service, ada.accountId);
  const { interruptId } = waiting?.questions[0] ?? expect.fail('Nobody asks');
  const answered = { interruptId, answers: [{ questionId: '1', answer: 'Genoa' }] };
  const later = await signIn(running);
  await later.send('POST', `/v1/run/${waiting?.id}/resolve`, { response: answered });
  await vi.waitFor(() =>
    expect(entries(often.id).find(({ at }) => at === askedAt)?.outcome).toBe('empty'),
  );

  const end = begin + 7 * DAY;
  for (let at = askedAt + 7 * HOUR; at <= end; at += HOUR) await goOnTo(at);
  for (const { id, cronExpression } of [night, often]) {
    const kept = entries(id);
    const noted = kept.filter(({ reason }) => reason !== 'clock_stepped_over');
    expect(kept.length - noted.length).toBe(id === night.id ? 1 : 0);
    // One entry for all that was missed stands for what comes before the next.
    const missed = noted.filter(({ outcome }) => outcome === 'missed');
    expect(missed).toHaveLength(id === often.id ? 2 : 0);
    const isMissed = (one: number) =>
      missed.some(({ at }) => at < one && noted.every((next) => next.at <= at || next.at > one));
    const planned: number[] = [];
    const next = (after: number) => nextCronRun(cronExpression, ZONE, after);
    for (let at = next(begin); at <= end; at = next(at)) planned.push(at);
    expect(noted.map(({ at }) => at)).toEqual(planned.filter((one) => !isMissed(one)));
  }
  await running.stop();
  model.stop();
  rmSync(data, { recursive: true });
}, 60_000);

test('a task is refused, blocked, freed by a trial, slowed, and runs once only', async () => {
  const running = await startTestService();
  const { service } = running;
  const ada = await signIn(running);
  /** To one minute after the next time of a task that runs at eight. */
  const goOn = (tz = ZONE) => {
    const next = nextCronRun('0 8 * * *', tz, service.clock.now());
    service.clock.advance(next + 60_000 - service.clock.now());
    callDue(service);
  };
  const settled = (id: string, outcome: string) =>
    vi.waitFor(async () => expect((await read(ada, id)).recentOutcomes[0]).toBe(outcome));

  // Nobody can do it: after the third time it waits for the person.
  const alone = await create(ada, { example: undefined, tz: 'UTC' });
  for (let day = 0; day < 4; day += 1) goOn('UTC');
  const blocked = await read(ada, alone.id);
  expect(blocked).toMatchObject({ state: 'blocked', nextRunAt: null, enabled: true });
  expect(blocked.recentOutcomes).toEqual(['refused', 'refused', 'refused']);
  expect(blocked.blockedWhy?.code).toBe('no_assistant');
  expect(await ada.json('POST', `/v1/schedules/${alone.id}/trial`)).toEqual({
    firing: false,
    reason: 'no_assistant',
  });
  const changed = await ada.json('PATCH', `/v1/schedules/${alone.id}`, { name: 'Other' });
  expect(changed).toMatchObject({ state: 'active', nextRun: expect.any(String) });
  await ada.send('DELETE', `/v1/schedules/${alone.id}`);

  // Trials move no planned run, and five are enough for an hour.
  const { id, nextRunAt } = await create(ada);
  for (let trial = 0; trial < 5; trial += 1) {
    expect(await ada.json('POST', `/v1/schedules/${id}/trial`)).toEqual({ firing: true });
    await vi.waitFor(async () => {
      const [latest] = await historyOf(ada, id);
      expect(latest).toMatchObject({ outcome: 'completed', isTrial: true });
    });
  }
  expect(await ada.json('POST', `/v1/schedules/${id}/trial`)).toMatchObject({ reason: 'rate' });
  expect((await read(ada, id)).nextRunAt).toBe(nextRunAt);

  // Ten results that nobody has read: once a week is enough.
  for (let day = 0; day < 5; day += 1) {
    goOn();
    await settled(id, 'completed');
    await vi.waitFor(async () =>
      expect((await historyOf(ada, id)).filter(({ isTrial }) => !isTrial)).toHaveLength(day + 1),
    );
  }
  const slowed = await read(ada, id);
  expect(slowed).toMatchObject({ state: 'slowed', unreadCount: 10 });
  goOn();
  expect(await historyOf(ada, id)).toHaveLength(10);
  expect((slowed.nextRunAt ?? 0) - service.clock.now()).toBeGreaterThan(4 * DAY);

  // A one-off task has no next time after its own, until that is changed.
  const once = await create(ada, { kind: 'once', tz: 'UTC' });
  goOn('UTC');
  await vi.waitFor(async () => expect((await historyOf(ada, once.id)).length).toBe(1));
  const renamed = { name: 'Renamed', cron: '0 8 * * *', tz: 'UTC' };
  expect(await ada.json('PATCH', `/v1/schedules/${once.id}`, renamed)).toMatchObject({
    nextRun: null,
  });
  const moved = await ada.json('PATCH', `/v1/schedules/${once.id}`, { cron: '0 9 * * *' });
  expect(moved).toMatchObject({ nextRun: expect.any(String) });
  await running.stop();
}, 30_000);

test('all runs are turns of one conversation, and what cannot run is not planned', async () => {
  const running = await startTestService();
  const ada = await signIn(running);
  const { id } = await create(ada);
  for (const count of [1, 2]) {
    await ada.json('POST', `/v1/schedules/${id}/trial`);
    await vi.waitFor(async () =>
      expect((await read(ada, id)).recentOutcomes).toEqual(Array(count).fill('completed')),
    );
  }
  const { threadId = '' } = await read(ada, id);
  const { messages } = readMessages(running.service, ada.accountId, threadId, 100);
  expect(messages.map(({ role }) => role)).toEqual(['assistant', 'user', 'assistant', 'user']);
  expect(await ada.json('GET', `/v1/schedules/${id}/results`)).toHaveLength(2);
  expect(await ada.json('GET', '/v1/schedules/unread')).toEqual({ count: 2 });
  // One notice for each result, and none for the end of the run.
  const notice = { topic: 'cadence.result', url: expect.stringContaining(`schedule=${id}`) };
  expect(listNotices(running.service, ada.accountId, 10)).toMatchObject([notice, notice]);

  const refused = async (change: object) => {
    const answer = await ada.send('PATCH', `/v1/schedules/${id}`, change);
    return [answer.status, Object(await answer.json()).reason];
  };
  expect(await refused({ cron: '* * * * *' })).toEqual([422, 'too_frequent']);
  expect(await refused({ cron: '0 0 31 2 *' })).toEqual([422, 'unreadable']);
  expect(await refused({ tz: 'Moon/Sea' })).toEqual([422, 'unreadable']);
  expect(await refused({ webhookUrl: 'http://example.org' })).toEqual([400, 'invalid_body']);
  // Another account has no such task.
  const ben = await signIn(running, 'ben@example.org');
  expect((await ben.send('POST', `/v1/schedules/${id}/trial`)).status).toBe(404);
  await running.stop();
});
