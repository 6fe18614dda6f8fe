import type { CourseHost } from '../../course/courseHost.ts';
import { recordIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { localStore, readStored, writeStored } from './safeStorage.ts';
import { isEmpty, NOT_BEGUN, readSuspendState, type SuspendState } from './suspendState.ts';

/** A burst of changes is written once. */
const WRITE_AFTER = 500;

/** Keeps how far somebody has come, with the platform around the page and in the browser. One for a page. */
export class SuspendStore {
  state = $state.raw<SuspendState>(NOT_BEGUN);
  course: CourseHost | null = null;
  lessonId = '';
  /** Something is still to be written. */
  flushTimer: ReturnType<typeof setTimeout> | null = null;

  get currentLessonId(): string {
    return this.lessonId;
  }

  get cacheKey(): string {
    return `dovrane.suspend.${this.lessonId}`;
  }

  /** What the platform keeps wins over what this browser does. */
  hydrate(course: CourseHost | null, lessonId: string): SuspendState {
    this.course = course;
    this.lessonId = lessonId;
    const kept = readSuspendState(course?.state?.lessonState);
    this.state = isEmpty(kept) ? this.keptHere() : kept;
    return this.state;
  }

  visitSection(section: number): void {
    const { visitedSections: visited, currentSection } = this.state;
    if (visited.includes(section) && currentSection === section) return;
    this.change({
      currentSection: section,
      ...(!visited.includes(section) && { visitedSections: [...visited, section] }),
    });
  }

  setScroll(section: number, pixels: number): void {
    this.change({ scroll: { ...this.state.scroll, [`${section}`]: Math.round(pixels) } });
  }

  getScroll(section: number): number {
    const pixels = this.state.scroll?.[`${section}`];
    return typeof pixels === 'number' ? pixels : 0;
  }

  setMedia(key: string, seconds: number): void {
    this.change({ media: { ...this.state.media, [key]: Math.round(seconds * 100) / 100 } });
  }

  getMedia(key: string): number | null {
    const seconds = this.state.media?.[key];
    return typeof seconds === 'number' ? seconds : null;
  }

  clearMedia(key: string): void {
    const { [key]: cleared, ...media } = this.state.media ?? {};
    if (cleared !== undefined) this.change({ media });
  }

  setSurvey(key: string, answer: unknown): void {
    this.change({ surveys: { ...this.state.surveys, [key]: answer } });
  }

  schedule(): void {
    if (this.flushTimer) clearTimeout(this.flushTimer);
    this.flushTimer = setTimeout(() => this.flush(), WRITE_AFTER);
  }

  flush(): void {
    if (this.flushTimer) clearTimeout(this.flushTimer);
    this.flushTimer = null;
    const state = { ...this.state };
    try {
      this.course?.suspend(state).commit();
    } catch {
      // A platform that fails does not end the lesson; the browser keeps its place.
    }
    writeStored(localStore(), this.cacheKey, JSON.stringify(state));
  }

  private change(changes: Partial<SuspendState>): void {
    this.state = { ...this.state, ...changes };
    this.schedule();
  }

  private keptHere(): SuspendState {
    try {
      return readSuspendState(JSON.parse(readStored(localStore(), this.cacheKey) ?? 'null'));
    } catch {
      return NOT_BEGUN;
    }
  }
}

export const suspendStore = new SuspendStore();

export interface PretestResult {
  /** From 0 to 1. */
  scaled: number;
  at: string;
}

const pretestKey = (objectiveId: string) => `dovrane.pretest.${objectiveId}`;

export function keepPretest(objectiveId: string, scaled: number): void {
  const result: PretestResult = { scaled, at: new Date().toISOString() };
  writeStored(localStore(), pretestKey(objectiveId), JSON.stringify(result));
}

/** What somebody knew before the lesson, from 0 to 1. */
export function readPretest(objectiveId: string): number | undefined {
  try {
    const { scaled } = recordIn(
      JSON.parse(readStored(localStore(), pretestKey(objectiveId)) ?? 'null'),
    );
    return typeof scaled === 'number' ? scaled : undefined;
  } catch {
    return undefined;
  }
}
