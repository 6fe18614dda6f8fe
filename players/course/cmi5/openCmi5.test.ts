import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { CourseState } from '../platform.ts';
import { launchCourse, openAt, startStore } from '../samples/launchCourse.ts';
import type { LaunchingStore } from '../samples/launchingStore.ts';
import { openCmi5 } from './openCmi5.ts';
import { uuidV7 } from './uuidV7.ts';
import { readXapiLaunch } from './xapiLaunch.ts';

const STATE: CourseState = { progress: 0.5, lastLocation: 'valley', lessonState: { score: 1 } };
const points = (raw: number) => ({ scaled: raw / 5, raw, min: 0, max: 5 });

let store: LaunchingStore;
beforeEach(() => {
  store = startStore();
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});
const visit = (data?: Stored) => launchCourse(store, STATE, data);

test('a course is left, failed, passed and looked at again, and each verdict is told once', async () => {
  const first = await visit();
  expect(first.platform).toMatchObject({ learnerName: 'Ada Lovelace', state: {} });
  first.platform.answer('slide1/4', 'incorrect', 'incorrect');
  await first.leave();

  const second = await visit();
  expect(second.platform.state).toEqual(STATE);
  for (const raw of [1, 3]) {
    second.platform.score(points(raw));
    second.platform.completed();
  }
  await second.leave();

  const third = await visit();
  third.platform.score(points(2));
  third.platform.score(points(4));
  third.platform.completed();
  await third.leave();

  const fourth = await visit();
  fourth.platform.score(points(0));
  await fourth.leave();
  expect(store.told).toEqual([
    ['initialized', 'answered', 'terminated'],
    ['initialized', 'completed', 'failed', 'terminated'],
    ['initialized', 'passed', 'terminated'],
    ['initialized', 'terminated'],
  ]);
  expect(store.refused).toEqual([]);
});

test('whoever only looks around is not judged, and comes back to a web address alone', async () => {
  const { platform, leave } = await visit({
    launchMode: 'Browse',
    returnURL: 'javascript:alert(1)',
  });
  platform.answer('slide1/4', 'correct', 'correct');
  platform.score(points(5));
  platform.completed();
  expect(platform.returnAddress).toBeUndefined();
  await leave();
  expect(store.told).toEqual([['initialized', 'terminated']]);
});

test.each(['down', 'mute'] as const)(
  'a record store that is %s for a moment has each answer afterwards, once and in its order',
  async (fault) => {
    const { platform, leave, onRefused } = await visit();
    vi.useFakeTimers();
    store.fault = fault;
    platform.answer('a', 'correct', '');
    platform.score(points(5));
    await vi.advanceTimersByTimeAsync(1000);
    store.fault = undefined;
    await vi.advanceTimersByTimeAsync(5000);
    expect(store.told).toEqual([['initialized', 'answered', 'passed']]);
    expect(onRefused).not.toHaveBeenCalled();
    vi.useRealTimers();
    await leave();
  },
);

test.each([
  '?actor={}',
  '?endpoint=&actor={}',
  '?endpoint=x',
  '?endpoint=x&actor=null',
  '?endpoint=x&actor=7',
  '?endpoint=x&actor=ada',
])('a page at %s was not launched', async (search) => {
  openAt(search);
  expect(readXapiLaunch()).toBeNull();
  expect(await openCmi5(() => {})).toBeNull();
});

test('identifiers say when they were made', () => {
  expect(uuidV7(0)).toMatch(/^0{8}-0{4}-7[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
  expect(uuidV7(0x0123456789ab)).toMatch(/^01234567-89ab-7/);
});
