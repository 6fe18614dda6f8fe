import type { PlayRecord } from '@dovrane/engines/lessons/playing/playState.ts';
import { reportCourseProgress, suspendCourse, type CourseHost } from '../course/courseHost.ts';

export interface PlayerProgress extends PlayRecord {
  slide: number;
  /** The most that can be earned. */
  total: number;
}

/** Tells a course how far somebody has come. Answers are told once, and again when they change. */
export function courseReport(
  host: CourseHost,
  { slideCount, lastShown }: { slideCount: number; lastShown: number },
  resumed: PlayRecord | null,
): (progress: PlayerProgress) => void {
  const told = { ...resumed?.results };
  return ({ slide, total, ...record }) => {
    for (const [id, result] of Object.entries(record.results)) {
      if (told[id] === result) continue;
      told[id] = result;
      host.answer(id, result, result);
    }
    suspendCourse(host, record);
    // Slides that are passed over keep nobody from finishing.
    const seen = slide >= lastShown ? slideCount : slide + 1;
    const progress = { location: String(slide), seen, total: slideCount };
    reportCourseProgress(host, progress, { score: record.score, maxScore: total });
  };
}
