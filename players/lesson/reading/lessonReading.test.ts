import { readLesson, type Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { blockKeyOf } from '@dovrane/engines/lessons/flow/scored.ts';
import { expect, test, vi } from 'vitest';
import type { CourseHost } from '../../course/courseHost.ts';
import { SuspendStore } from '../resume/suspendStore.svelte.ts';
import { completionReporter } from './courseReports.ts';
import { LessonReading } from './lessonReading.svelte.ts';

const TEXT = { type: 'paragraph' };
const CHECK = { type: 'mcq' };

function lessonOf(sections: readonly object[][], more: object = {}): Lesson {
  const lesson = readLesson({
    id: 'rivers',
    ...more,
    sections: sections.map((blocks, at) => ({ id: 'abcde'[at], blocks })),
  });
  if (!lesson) throw new Error('A lesson without sections');
  return lesson;
}

/** A course that writes down all that it hears. */
function openIn(lesson: Lesson, state: CourseHost['state'] = {}, isGrowing = () => false) {
  vi.useFakeTimers();
  const calls: unknown[][] = [];
  const note =
    (name: string) =>
    (...told: unknown[]) =>
      void calls.push([name, ...told]);
  const course: CourseHost = {
    connected: true,
    state,
    setLocation: note('location'),
    setProgress: note('progress'),
    score: note('score'),
    completed: note('completed'),
    commit: note('commit'),
    answer: note('answer'),
    suspend(data) {
      calls.push(['suspend', data]);
      return course;
    },
  };
  const celebrate = vi.fn<() => void>();
  const reporter = completionReporter(course);
  const store = new SuspendStore();
  const reading = new LessonReading(() => lesson, {
    course,
    reporter,
    store,
    celebrate,
    isGrowing,
  });
  const heard = () => calls.splice(0);
  return { reading, celebrate, heard };
}

const answer = (section: number, block: number, correct = true, payload: object = {}) => ({
  blockKey: blockKeyOf(section, block),
  sectionIndex: section,
  blockIndex: block,
  correct,
  payload,
});

const place = (id: string, share: number) => [['location', id], ['progress', share], ['commit']];
const suspended = (visitedSections: readonly number[], currentSection: number) => [
  ['suspend', { v: 1, visitedSections, currentSection }],
  ['commit'],
];

test('a course hears each move and answer in its order, and the last answer when somebody leaves', () => {
  const quiz = { kind: 'quiz', score: 7, maxScore: 10, answers: { q1: 'a' } };
  const { reading, celebrate, heard } = openIn(lessonOf([[TEXT, CHECK], [{ type: 'quiz' }]]));
  expect(heard()).toEqual([]);
  reading.answer(answer(0, 1, true, { selected: [1] }));
  expect(heard()).toEqual([['answer', 'rivers-s0-b1', 'correct', '[1]'], ...place('a', 0.5)]);
  reading.moveToSection(1);
  expect(heard()).toEqual([...place('b', 1), ['completed'], ['commit']]);
  expect(celebrate).not.toHaveBeenCalled();

  reading.answer(answer(1, 0, false, quiz));
  expect(heard()).toEqual([
    ['answer', 'rivers-s1-b0', 'incorrect', '{"q1":"a"}'],
    ...place('b', 1),
  ]);
  expect(celebrate).toHaveBeenCalledOnce();
  reading.leave();
  const scored = [['score', 8, 0, 11], ['completed'], ['commit']];
  expect(heard()).toEqual([...scored, ...suspended([1], 1)]);

  // Nothing is told twice to somebody who only looks away, and comes back.
  reading.leave();
  expect(heard()).toEqual([]);
  reading.moveToSection(0);
  reading.end();
  expect(heard()).toEqual([...place('a', 1), ...scored, ...suspended([1, 0], 0)]);
  expect(celebrate).toHaveBeenCalledOnce();
});

test('who leaves before the last answer has opened everything, and no more', () => {
  const { reading, heard, celebrate } = openIn(lessonOf([[TEXT], [CHECK, CHECK]]));
  reading.moveToSection(1);
  reading.answer(answer(1, 0));
  heard();
  reading.end();
  expect(heard()).toEqual([['completed'], ['commit'], ...suspended([1], 1)]);
  expect(celebrate).not.toHaveBeenCalled();
  expect(reading.isComplete).toBe(false);
});

test('a lesson of one section is told at its last answer, or at once when it asks nothing', () => {
  const done = [['completed'], ['commit']];
  expect(openIn(lessonOf([[TEXT]])).heard()).toEqual(done);
  const { reading, heard, celebrate } = openIn(lessonOf([[CHECK, CHECK]]));
  reading.answer(answer(0, 1));
  expect(heard()).not.toContainEqual(['completed']);
  reading.answer(answer(0, 0, false));
  expect(heard().slice(-3)).toEqual([['score', 1, 0, 2], ...done]);
  expect(celebrate).toHaveBeenCalledOnce();
  // Trying again counts the same question once.
  reading.answer(answer(0, 0, true));
  expect(heard().slice(-3)).toEqual([['score', 2, 0, 2], ...done]);
  expect(reading.interactions.map(({ blockKey }) => blockKey)).toEqual(['s0-b1', 's0-b0']);
  reading.answer({ blockKey: 12, correct: true });
  expect(heard()).toEqual([]);
});

test('who reads a page without questions to its end gets its certificate, and not while it is written', () => {
  const lesson = lessonOf([[TEXT]], { meta: { certificate: {} } });
  let isGrowing = true;
  const { reading, celebrate } = openIn(lesson, {}, () => isGrowing);
  expect(reading.hasCertificate).toBe(false);
  reading.readToEnd();
  expect(celebrate).not.toHaveBeenCalled();
  isGrowing = false;
  reading.readToEnd();
  expect(celebrate).toHaveBeenCalledOnce();
  expect(reading.hasCertificate).toBe(true);
});

test('scrolling visits sections as moves do', () => {
  const { reading, heard, celebrate } = openIn(lessonOf([[TEXT], [TEXT], [TEXT]]));
  reading.scrollToSection(0, []);
  expect(heard()).toEqual([]);
  reading.scrollToSection(2, [1]);
  expect(heard()).toEqual([...place('c', 1), ['completed'], ['commit']]);
  expect(celebrate).toHaveBeenCalledOnce();
  vi.runAllTimers();
  expect(heard()).toEqual(suspended([1, 2], 2));
});

test.each([
  { stored: { lastLocation: 'c', lessonState: { currentSection: 4 } }, at: 2, visited: [0, 2] },
  { stored: { lastLocation: 'gone', lessonState: { currentSection: 2 } }, at: 0, visited: [0] },
  {
    stored: { lessonState: { currentSection: 9, visitedSections: [1, 9, -1, 1.5] } },
    at: 0,
    visited: [0, 1],
  },
  {
    stored: { lessonState: { currentSection: 1, visitedSections: [1] } },
    at: 1,
    visited: [0, 1],
  },
])('a lesson of three sections goes on at $at after $stored', ({ stored, at, visited }) => {
  const { reading } = openIn(lessonOf([[TEXT], [TEXT], [TEXT]]), stored);
  expect(reading.currentSection).toBe(at);
  expect([...reading.visitedSections]).toEqual(visited);
});

test.each([
  { certificate: {}, rights: 3, earned: false },
  { certificate: { requirePassing: false }, rights: 0, earned: true },
  { certificate: { passingScore: 0.75 }, rights: 3, earned: true },
  { certificate: undefined, rights: 4, earned: false },
])('$rights of 4 with $certificate: $earned', ({ certificate, rights, earned }) => {
  const { reading } = openIn(lessonOf([[CHECK, CHECK, CHECK, CHECK]], { meta: { certificate } }));
  for (const at of [0, 1, 2, 3]) reading.answer(answer(0, at, at < rights));
  expect(reading.hasCertificate).toBe(earned);
});

test('open questions close the way on where the lesson wants them answered', () => {
  const sections = [[CHECK, CHECK], [TEXT]];
  const { reading } = openIn(lessonOf(sections, { meta: { gating: 'hard' } }));
  reading.answer(answer(0, 0, false));
  expect([reading.questionsLeft, reading.mayGoOn]).toEqual([1, false]);
  reading.answer(answer(0, 1, false));
  expect([reading.questionsLeft, reading.mayGoOn]).toEqual([0, true]);
  expect(openIn(lessonOf(sections, { meta: { gating: 'soft' } })).reading.mayGoOn).toBe(true);
});
