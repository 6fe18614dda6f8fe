import {
  reportCourseProgress,
  suspendCourse,
  type CourseHost,
  type LessonState,
} from './courseHost.ts';

export interface PlayerProgress extends LessonState {
  slide: number;
  /** The most that can be earned. */
  total: number;
}

/** Tells a course how far somebody has come. Answers are told once, and again when they change. */
export function courseReport(
  host: CourseHost,
  { slideCount, lastShown }: { slideCount: number; lastShown: number },
  resumed: LessonState | null,
): (progress: PlayerProgress) => void {
  const told = { ...resumed?.results };
  return ({ slide, score, total, results }) => {
    for (const [id, result] of Object.entries(results)) {
      if (told[id] === result) continue;
      told[id] = result;
      host.answer(id, result, result);
    }
    suspendCourse(host, { score, results });
    // Slides that are passed over keep nobody from finishing.
    const seen = slide >= lastShown ? slideCount : slide + 1;
    const progress = { location: String(slide), seen, total: slideCount };
    reportCourseProgress(host, progress, { score, maxScore: total });
  };
}
