import { expect, test, vi } from 'vitest';
import {
  findCourseHost,
  resumedLessonState,
  resumedSlide,
  type CourseHost,
} from '../course/courseHost.ts';
import { courseReport } from './courseReport.ts';

function courseOf(state: CourseHost['state'] = {}, connected: unknown = true) {
  const calls: unknown[][] = [];
  const note =
    (name: string) =>
    (...told: unknown[]) =>
      void calls.push([name, ...told]);
  const host: CourseHost = {
    connected,
    state,
    setLocation: note('location'),
    setProgress: note('progress'),
    score: note('score'),
    completed: note('completed'),
    commit: note('commit'),
    answer: note('answer'),
    suspend(data) {
      calls.push(['suspend', data]);
      return host;
    },
  };
  return { host, calls };
}

test('only a connected course is told anything', () => {
  const { host } = courseOf();
  expect(findCourseHost({ DovraneCourse: host })).toBe(host);
  expect(findCourseHost({ DovraneCourse: courseOf({}, false).host })).toBeNull();
  expect(findCourseHost({ DovraneCourse: { connected: true } })).toBeNull();
  expect(findCourseHost({})).toBeNull();
});

test.each([
  ['2', 2],
  ['3', 0],
  ['2.5', 0],
  ['-1', 0],
  ['lesson-2', 0],
  [undefined, 0],
])('a deck of three slides that was left at %s begins at %i', (lastLocation, slide) => {
  expect(resumedSlide(courseOf({ lastLocation }).host, 3)).toBe(slide);
});

test('what was earned comes back, unless another kind of lesson has left it', () => {
  const results = { a: 'correct', b: 'perhaps' };
  const lessonState = { score: 4, results };
  expect(resumedLessonState(courseOf({ lessonState }).host)).toEqual({
    score: 4,
    results: { a: 'correct' },
  });
  expect(resumedLessonState(courseOf({ lessonState: { page: 3 } }).host)).toBeNull();
});

test('a course hears of progress that never goes back, of changed answers, and of the end', () => {
  const { host, calls } = courseOf({ progress: 0.8 });
  const report = courseReport(
    host,
    { slideCount: 10, lastShown: 8 },
    { score: 1, results: { a: 'correct' } },
  );
  report({ slide: 0, score: 1, total: 2, results: { a: 'correct', b: 'incorrect' } });
  expect(calls.splice(0)).toEqual([
    ['answer', 'b', 'incorrect', 'incorrect'],
    ['suspend', { score: 1, results: { a: 'correct', b: 'incorrect' } }],
    ['location', '0'],
    ['progress', 0.8],
    ['commit'],
  ]);
  report({ slide: 8, score: 2, total: 2, results: { a: 'correct', b: 'correct' } });
  expect(calls).toEqual([
    ['answer', 'b', 'correct', 'correct'],
    ['suspend', expect.anything()],
    ['location', '8'],
    ['progress', 1],
    ['score', 2, 0, 2],
    ['completed'],
    ['commit'],
  ]);
});

test('without points, a course is completed and gets no score', () => {
  const { host } = courseOf();
  const score = vi.spyOn(host, 'score');
  const completed = vi.spyOn(host, 'completed');
  courseReport(
    host,
    { slideCount: 0, lastShown: -1 },
    null,
  )({ slide: 0, score: 0, total: 0, results: {} });
  expect(completed).toHaveBeenCalledOnce();
  expect(score).not.toHaveBeenCalled();
});
