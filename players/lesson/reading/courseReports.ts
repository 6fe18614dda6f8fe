import type { Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import type { CourseHost } from '../../course/courseHost.ts';

/** Tells how a lesson ended. What else listens wraps both. */
export interface CompletionReporter {
  /** "completed": everything was opened, and some questions are open. */
  setCompletionStatus(status: string): void;
  /** In points. */
  complete(score: number, maxScore: number, passingScore: number): void;
}

/** Says nothing outside a course. */
export const completionReporter = (course: CourseHost | null): CompletionReporter => ({
  setCompletionStatus(status) {
    if (status === 'completed') course?.completed();
    course?.commit();
  },
  complete(score, maxScore) {
    if (maxScore > 0) course?.score(score, 0, maxScore);
    this.setCompletionStatus('completed');
  },
});

/** A course tells the answers of all its lessons to one platform. */
export const interactionIdFor = ({ id }: Pick<Lesson, 'id'>, blockKey: string): string =>
  id ? `${id}-${blockKey}` : blockKey;

export function reportLocation(
  course: CourseHost | null,
  { location, seen, total }: { location: string; seen: number; total: number },
): void {
  if (!course) return;
  course.setLocation(location);
  course.setProgress(Math.max(course.state?.progress ?? 0, seen / Math.max(1, total)));
  course.commit();
}
