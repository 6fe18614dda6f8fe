import type { BlockResult } from '@dovrane/engines/lessons/blocks/answers.ts';
import type { PlayRecord } from '@dovrane/engines/lessons/playing/playState.ts';
import type { VarValue } from '@dovrane/engines/lessons/rules/values.ts';

/** The page of a learning platform around the player, which keeps how far somebody has come. */
export interface CourseHost {
  connected: unknown;
  state?: { progress?: number; lastLocation?: unknown; lessonState?: unknown };
  setLocation(location: string): void;
  /** From 0 to 1. */
  setProgress(share: number): void;
  score(raw: number, min: number, max: number): void;
  completed(): void;
  commit(): void;
  suspend(data: unknown): CourseHost;
  answer(interactionId: string, result: BlockResult, response: string): void;
  learnerName?: string;
  /** Tells apart who has the same name. */
  learnerId?: string;
  /** Goes back to the platform, where that has said how. */
  leave?: () => void;
}

interface ScoreReport {
  score: number;
  maxScore: number;
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

/** Nothing outside a course, or while it has no connection to its platform. */
export function findCourseHost(window: object): CourseHost | null {
  const host: unknown = Reflect.get(window, 'DovraneCourse');
  return isCourseHost(host) && host.connected ? host : null;
}

const isCourseHost = (host: unknown): host is CourseHost =>
  isRecord(host) && typeof host['setLocation'] === 'function';

/** Tells whether the course counts as finished. */
export function reportCourseProgress(
  host: CourseHost,
  { location, seen, total }: { location: string; seen: number; total: number },
  scoreReport: ScoreReport,
): boolean {
  const share = total <= 0 ? 1 : Math.min(1, Math.max(0, seen / total));
  host.setLocation(location);
  host.setProgress(Math.max(host.state?.progress ?? 0, share));
  const isFinished = total <= 0 || seen >= total;
  if (isFinished) completeCourse(host, scoreReport);
  host.commit();
  return isFinished;
}

export function completeCourse(host: CourseHost, { score, maxScore }: ScoreReport): void {
  if (maxScore > 0) host.score(score, 0, maxScore);
  host.completed();
}

export function suspendCourse(
  host: CourseHost,
  { score, results, vars, visited }: PlayRecord,
): void {
  host.suspend({ score, results, ...(vars && { vars, visited }) });
}

/** Nothing when what is stored is of another kind of lesson. */
export function resumedLessonState(host: CourseHost): PlayRecord | null {
  const stored = host.state?.lessonState;
  if (!isRecord(stored) || typeof stored['score'] !== 'number') return null;
  const results = isRecord(stored['results']) ? Object.entries(stored['results']) : [];
  const known = results.filter((entry): entry is [string, BlockResult] => isResult(entry[1]));
  const { vars, visited } = stored;
  return {
    score: stored['score'],
    results: Object.fromEntries(known),
    ...(isRecord(vars) && { vars: Object.fromEntries(Object.entries(vars).filter(isValue)) }),
    ...(Array.isArray(visited) && { visited: visited.filter(Number.isInteger) }),
  };
}

const isValue = (entry: [string, unknown]): entry is [string, VarValue] =>
  ['number', 'string', 'boolean'].includes(typeof entry[1]);

const isResult = (value: unknown) => value === 'correct' || value === 'incorrect';

/** The slide at which somebody goes on. */
export function resumedSlide(host: CourseHost | null, slideCount: number): number {
  const stored = host?.state?.lastLocation;
  const slide = stored === undefined || stored === '' ? 0 : Number(stored);
  return Number.isInteger(slide) && slide >= 0 && slide < slideCount ? slide : 0;
}
