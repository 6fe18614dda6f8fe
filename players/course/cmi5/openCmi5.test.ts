import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { CompletionReporter } from '../../lesson/reading/courseReports.ts';
import type { CourseState } from '../platform.ts';
import { LaunchingStore } from '../samples/launchingStore.ts';
import { openCmi5 } from './openCmi5.ts';
import { uuidV7 } from './uuidV7.ts';
import { XapiTracker } from './xapiTracker.ts';
import { readXapiLaunch } from './xapiLaunch.ts';

const STATE: CourseState = { progress: 0.5, lastLocation: 'valley', lessonState: { score: 1 } };
const points = (raw: number) => ({ scaled: raw / 5, raw, min: 0, max: 5 });

let store: LaunchingStore;
beforeEach(() => {
  store = new LaunchingStore('https://store.example');
  vi.stubGlobal('fetch', (address: string, init: RequestInit) =>
    store.answer(new Request(address, init)),
  );
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

const openAt = (search: string) => vi.stubGlobal('window', { location: { search } });

async function visit(data: object = {}) {
  openAt(`?${store.launch({ ...data })}`);
  const onRefused = vi.fn<() => void>();
  const opened = await openCmi5(onRefused);
  if (!opened) throw new Error('The course was not launched');
  const { platform, client } = opened;
  const leave = async () => {
    platform.end(STATE);
    await vi.waitFor(() => expect(store.told.at(-1)?.at(-1)).toBe('terminated'));
  };
  return { platform, client, leave, onRefused };
}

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

test('what a record store misses while it is down reaches it later, in its order', async () => {
  const { platform, leave, onRefused } = await visit();
  vi.useFakeTimers();
  store.isDown = true;
  platform.answer('a', 'correct', '');
  platform.score(points(5));
  await vi.advanceTimersByTimeAsync(1000);
  store.isDown = false;
  await vi.advanceTimersByTimeAsync(5000);
  expect(store.told).toEqual([['initialized', 'answered', 'passed']]);
  expect(onRefused).not.toHaveBeenCalled();
  vi.useRealTimers();
  await leave();
});

test('a lesson tells its answers and its end by itself, under the name of the course', async () => {
  const { platform, client, leave } = await visit();
  client.takeOver?.();
  vi.stubGlobal('DovraneXapi', client);
  const launch = readXapiLaunch();
  if (!launch) throw new Error('The launch was not read');
  const tracker = new XapiTracker(launch, { lesson: { id: 'two rivers' } });
  const heard: string[] = [];
  const reporter: CompletionReporter = {
    setCompletionStatus: (status) => void heard.push(status),
    complete(score) {
      heard.push(`${score}`);
      this.setCompletionStatus('completed');
    },
  };
  tracker.mirrorScorm(reporter);
  new XapiTracker(launch, { lesson: { id: '' } }).mirrorScorm(reporter);
  platform.answer('two rivers-s1-b0', 'correct', '');
  const verb = { id: 'http://adlnet.gov/expapi/verbs/answered' };
  const { actor } = tracker;
  for (const id of ['urn:lesson/s2-b5', 'urn:lesson/s2-b5x'])
    expect(await tracker.sendStatement({ actor, verb, object: { id } })).toBe(true);
  reporter.complete(4, 5, 4);
  expect(heard).toEqual(['4', 'completed']);
  await leave();
  expect(store.told).toEqual([
    ['initialized', 'answered', 'answered', 'completed', 'passed', 'terminated'],
  ]);
  expect(store.launches[0]?.statements.slice(1, 3).map(({ object }) => object)).toEqual([
    { id: 'https://school.example/courses/7/two%20rivers/s2-b5' },
    { id: 'urn:lesson/s2-b5x' },
  ]);
  expect(store.refused).toEqual([]);
});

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
