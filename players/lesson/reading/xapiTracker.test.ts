import { afterEach, expect, test, vi } from 'vitest';
import { readXapiLaunch } from '../../course/cmi5/xapiLaunch.ts';
import { launchCourse, startStore } from '../../course/samples/launchCourse.ts';
import type { CompletionReporter } from './courseReports.ts';
import { XapiTracker } from './xapiTracker.ts';

afterEach(() => vi.unstubAllGlobals());

test('a lesson tells its answers and its end by itself, under the name of the course', async () => {
  const store = startStore();
  const { platform, client, leave } = await launchCourse(store, {});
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
