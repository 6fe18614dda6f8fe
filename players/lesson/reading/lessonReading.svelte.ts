import type { Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { scoredKeys } from '@dovrane/engines/lessons/flow/scored.ts';
import type { CourseHost } from '../../course/courseHost.ts';
import { keepPretest, type SuspendStore } from '../resume/suspendStore.svelte.ts';
import { interactionIdFor, reportLocation, type CompletionReporter } from './courseReports.ts';
import {
  earnsCertificate,
  readAnswer,
  responseIn,
  scaledScore,
  scoreOf,
  withAnswer,
  type Answer,
  type FlowInteraction,
} from './interactions.ts';

/** The share of the points with which a platform calls a lesson passed. */
const PASSED = 0.8;

interface Around {
  course: CourseHost | null;
  reporter: CompletionReporter;
  store: SuspendStore;
  /** Hears each answer as well. */
  tell?: ((answer: Answer) => void) | undefined;
  celebrate: () => void;
  /** Somebody still writes it: who has read all that is there has not finished. */
  isGrowing?: () => boolean;
}

/** How far somebody has come in a lesson, and what the course around it hears of that. */
export class LessonReading {
  visitedSections = $state.raw<ReadonlySet<number>>(new Set([0]));
  interactions = $state.raw<readonly FlowInteraction[]>([]);
  /** Told as such, with its points. */
  isComplete = $state(false);
  hasCertificate = $state(false);
  direction = $state.raw<'forward' | 'backward'>('forward');
  /** Somebody goes on where they stopped. */
  hasResumed = false;

  private place = $state(0);
  private hasCelebrated = false;
  private hasUntoldAnswer = false;
  private readonly readLesson: () => Lesson;
  private readonly around: Around;
  private readonly scored = $derived.by(() => scoredKeys(this.lesson));
  private readonly answered = $derived(new Set(this.interactions.map(({ blockKey }) => blockKey)));

  /** A lesson can change while it is read, such as one that an agent still writes. */
  constructor(lesson: () => Lesson, around: Around) {
    this.readLesson = lesson;
    this.around = around;
    this.resume();
  }

  get currentSection(): number {
    return Math.max(0, Math.min(this.place, this.sectionCount - 1));
  }

  get hasNext(): boolean {
    return this.currentSection < this.sectionCount - 1;
  }

  /** How many questions of this section are open. */
  get questionsLeft(): number {
    const here = `s${this.currentSection}-`;
    return this.scored.filter((key) => key.startsWith(here) && !this.answered.has(key)).length;
  }

  get mayGoOn(): boolean {
    return this.lesson.meta.gating !== 'hard' || this.questionsLeft === 0;
  }

  get scaled(): number {
    return scaledScore(this.interactions);
  }

  /** Tells whether there is such a section. */
  moveToSection(section: number): boolean {
    if (!this.holds(section)) return false;
    this.direction = section > this.currentSection ? 'forward' : 'backward';
    this.visit(section, []);
    return true;
  }

  /** Scrolling counts as a move. Sections that were `seen` whole on the way count as opened. */
  scrollToSection(section: number, seen: readonly number[]): void {
    const opened = seen.filter((one) => !this.visitedSections.has(one));
    if (section === this.currentSection && opened.length === 0) return;
    this.visit(section, opened);
  }

  answer(detail: unknown): void {
    const answer = readAnswer(detail, this.currentSection);
    if (!answer) return;
    const { interaction, payload } = answer;
    const { blockKey, correct } = interaction;
    this.interactions = withAnswer(this.interactions, interaction);
    this.hasUntoldAnswer = true;
    const id = interactionIdFor(this.lesson, blockKey);
    this.around.course?.answer(id, correct ? 'correct' : 'incorrect', responseIn(payload));
    this.tellLocation();
    const { role, objectiveId, scaled, kind } = payload;
    if (kind === 'quiz' && role === 'pretest' && typeof objectiveId === 'string' && objectiveId)
      keepPretest(objectiveId, Number(scaled) || 0);
    this.around.tell?.(answer);
    // Nobody moves in a lesson of one section.
    if (this.sectionCount === 1 && this.isAllAnswered) this.tellCompletion();
    this.celebrateOnce();
  }

  /** Nobody moves in a lesson of one section, and it may ask nothing. */
  readToEnd(): void {
    if (this.sectionCount === 1) this.celebrateOnce();
  }

  /** Time is up. */
  submit(): void {
    this.tellCompletion();
  }

  /** The page may never come back, so nothing may be left to tell or to write. */
  leave(): void {
    this.tellLastAnswers();
    if (this.around.store.flushTimer) this.around.store.flush();
  }

  end(): void {
    this.tellLastAnswers();
    this.around.store.flush();
  }

  private get lesson(): Lesson {
    return this.readLesson();
  }

  private get sectionCount(): number {
    return this.lesson.sections.length;
  }

  private get isAllVisited(): boolean {
    return this.lesson.sections.every((_, section) => this.visitedSections.has(section));
  }

  private get isAllAnswered(): boolean {
    return this.scored.every((key) => this.answered.has(key));
  }

  private holds(section: number): boolean {
    return Number.isInteger(section) && section >= 0 && section < this.sectionCount;
  }

  /** What was stored can name sections that the lesson no longer has. */
  private resume(): void {
    const { course, store } = this.around;
    const { sections, id } = this.lesson;
    const kept = store.hydrate(course, id);
    const last = course?.state?.lastLocation;
    const place = last ? sections.findIndex((section) => section.id === last) : kept.currentSection;
    if (this.holds(place)) this.place = place;
    const visited = kept.visitedSections.filter((section) => this.holds(section));
    this.visitedSections = new Set([0, ...visited, this.place]);
    this.hasResumed = this.place > 0 || this.visitedSections.size > 1;
    if (sections.length === 1 && this.scored.length === 0) this.tellCompletion();
  }

  private visit(section: number, before: readonly number[]): void {
    for (const one of [...before, section]) this.around.store.visitSection(one);
    this.visitedSections = new Set([...this.visitedSections, ...before, section]);
    this.place = section;
    this.tellLocation();
    if (!this.isAllVisited) return;
    this.tellCompletion();
    this.celebrateOnce();
  }

  private tellLocation(): void {
    const location = this.lesson.sections[this.currentSection]?.id ?? '';
    const seen = this.visitedSections.size;
    reportLocation(this.around.course, { location, seen, total: this.sectionCount });
  }

  private tellCompletion(): void {
    this.hasUntoldAnswer = false;
    const { reporter } = this.around;
    if (this.interactions.length < this.scored.length) {
      reporter.setCompletionStatus('completed');
      return;
    }
    this.isComplete = true;
    const { score, maxScore } = scoreOf(this.interactions);
    reporter.complete(score, maxScore, Math.ceil(maxScore * PASSED));
  }

  private tellLastAnswers(): void {
    if (this.hasUntoldAnswer && this.isAllVisited) this.tellCompletion();
  }

  private celebrateOnce(): void {
    if (this.hasCelebrated || !this.isAllVisited || !this.isAllAnswered) return;
    if (this.around.isGrowing?.()) return;
    this.hasCelebrated = true;
    this.hasCertificate = earnsCertificate(this.lesson.meta.certificate, this.scaled);
    this.around.celebrate();
  }
}
