import { recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { Scorm12API, Scorm2004API } from 'scorm-again';
import { afterEach, expect, test, vi } from 'vitest';
import type { CourseState } from '../platform.ts';
import { openScorm } from './openScorm.ts';
import type { ScormVersion } from './scormApi.ts';

const QUIET = { logLevel: 5 } as const;
const STATE: CourseState = {
  progress: 0.5,
  lastLocation: 'valley',
  lessonState: { v: 1, visitedSections: [0, 1], currentSection: 1 },
};

/** A platform around the page of a course, which knows from the last visit what it kept. */
const PLATFORMS = {
  scorm12(kept?: Stored) {
    const api = new Scorm12API(QUIET);
    const fresh = {
      core: { student_id: '7', student_name: 'Lovelace, Ada' },
      student_data: { mastery_score: '80' },
    };
    api.loadFromJSON(kept ?? fresh);
    return { api, frame: { API: api } };
  },
  scorm2004(kept?: Stored) {
    const api = new Scorm2004API(QUIET);
    const fresh = { learner_id: '7', learner_name: 'Lovelace, Ada', scaled_passing_score: '0.8' };
    api.loadFromJSON(kept ?? fresh);
    return { api, frame: { API_1484_11: api } };
  },
};

async function visit(version: ScormVersion, kept?: Stored) {
  const { api, frame } = PLATFORMS[version](kept);
  const course = await openScorm({ parent: { parent: frame } }, version);
  if (!course) throw new Error('The platform was not found');
  return {
    course,
    /** What the platform has of it afterwards. */
    leave(state: CourseState) {
      course.end(state);
      return recordIn(api.renderCMIToJSONObject()['cmi']);
    },
  };
}

const points = (raw: number) => ({ scaled: raw / 5, raw, min: 0, max: 5 });

afterEach(() => vi.restoreAllMocks());

test.each([
  [
    'scorm12',
    {
      begun: { core: { lesson_status: 'incomplete', exit: 'suspend', lesson_location: 'valley' } },
      failed: { core: { lesson_status: 'failed', score: { raw: '60' } } },
      passed: { core: { lesson_status: 'passed', score: { raw: '100' } } },
      wrong: { id: 'rivers-s0-b1', result: 'wrong', student_response: '"a"' },
    },
  ],
  [
    'scorm2004',
    {
      begun: { completion_status: 'incomplete', exit: 'suspend', location: 'valley' },
      failed: { completion_status: 'completed', success_status: 'failed' },
      passed: { success_status: 'passed', score: { scaled: '1', raw: '5', max: '5' } },
      wrong: { id: 'rivers-s0-b1', result: 'incorrect', learner_response: '"a"' },
    },
  ],
] as const)(
  '%s: a course is left, goes on, fails, and is passed for good',
  async (version, told) => {
    const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
    const first = await visit(version);
    expect(first.course).toMatchObject({ learnerId: '7', learnerName: 'Ada Lovelace', state: {} });
    first.course.answer('rivers-s0-b1', 'correct', '"b"');
    first.course.answer('rivers-s0-b2', 'correct', '[1]');
    first.course.answer('rivers-s0-b1', 'incorrect', '"a"');
    const begun = first.leave(STATE);
    expect(begun).toMatchObject(told.begun);
    expect(Object.values(recordIn(begun['interactions']))).toMatchObject([
      told.wrong,
      { id: 'rivers-s0-b2' },
    ]);

    const second = await visit(version, begun);
    expect(second.course.state).toEqual(STATE);
    second.course.score(points(3));
    second.course.completed();
    const failed = second.leave(STATE);
    expect(failed).toMatchObject(told.failed);

    const third = await visit(version, failed);
    third.course.score(points(5));
    third.course.completed();
    const passed = third.leave(STATE);
    expect(passed).toMatchObject(told.passed);

    const fourth = await visit(version, passed);
    fourth.course.score(points(1));
    fourth.course.completed();
    expect(fourth.leave(STATE)).toMatchObject(told.passed);
    // A strict platform has refused nothing.
    expect(warned.mock.calls).toEqual([]);
  },
);

test('a platform is found above the window that opened the page, but not beyond another origin', async () => {
  const { frame } = PLATFORMS.scorm12();
  const page = { opener: { parent: frame } };
  expect(await openScorm(page, 'scorm2004')).toBeNull();
  expect(await openScorm(page, 'scorm12')).not.toBeNull();
  const closed = new Proxy(
    {},
    {
      get() {
        throw new DOMException('Blocked', 'SecurityError');
      },
    },
  );
  expect(await openScorm({ parent: closed, opener: frame }, 'scorm12')).toBeNull();
});
