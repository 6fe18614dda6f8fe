import {
  drawQuestions,
  scoreQuiz,
  type DrawnQuestion,
  type QuizRecord,
  type QuizResult,
  type Selections,
} from '@dovrane/engines/lessons/checks/quiz.ts';
import { readProps } from '@dovrane/engines/lessons/flow/blocks.ts';
import { blockKeyOf } from '@dovrane/engines/lessons/flow/scored.ts';
import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { BlockContext } from '../../context/blockContext.ts';
import type { LessonNavigation } from '../../context/lessonNavigation.ts';
import { countDown } from '../../clock/countDown.ts';
import { readPretest } from '../../resume/suspendStore.svelte.ts';

/** What somebody does with one quiz: the attempts, and how far the one under way has come. */
export class QuizSitting {
  readonly quiz: QuizRecord;
  /** How many were begun. */
  attempt = $state(0);
  /** Of this attempt, in its order. */
  questions = $state.raw<readonly DrawnQuestion[]>([]);
  currentIndex = $state(0);
  selections = $state.raw<Selections>(new Map());
  /** The questions whose answer was asked for. */
  revealed = $state.raw<ReadonlySet<string>>(new Set());
  secondsLeft = $state(0);
  /** Once the attempt is handed in. */
  result = $state.raw<QuizResult>();

  /** From 0 to 1; null when no test came before. It stays what it was with the first result. */
  private pretest: number | null | undefined;
  private isTimed = false;
  private drawn = 0;
  private halt: () => void = () => undefined;

  constructor(quiz: QuizRecord) {
    this.quiz = quiz;
  }

  get current(): DrawnQuestion | undefined {
    return this.questions[this.currentIndex];
  }

  get isLast(): boolean {
    return this.currentIndex >= this.questions.length - 1;
  }

  get mayRetry(): boolean {
    const { maxAttempts } = this.quiz;
    return this.result !== undefined && (maxAttempts === 0 || this.attempt < maxAttempts);
  }

  /** How much more somebody knows than before the lesson; nothing when nobody can tell. */
  get gain(): number | undefined {
    return this.result && this.pretest != null ? this.result.scaled - this.pretest : undefined;
  }

  chosenIn = ({ id }: DrawnQuestion): readonly number[] => this.selections.get(id) ?? [];

  start(): void {
    this.attempt += 1;
    this.questions = drawQuestions(this.quiz);
    this.selections = new Map();
    this.revealed = new Set();
    this.result = undefined;
    this.currentIndex = 0;
    this.startTime();
  }

  select(id: string, option: number, multiple: boolean): void {
    const chosen = this.selections.get(id) ?? [];
    const others = chosen.filter((one) => one !== option);
    const toggled = others.length < chosen.length ? others : [...chosen, option];
    this.selections = new Map(this.selections).set(id, multiple ? toggled : [option]);
  }

  next(): void {
    if (this.isLast) return;
    this.currentIndex += 1;
    this.startTime();
  }

  /** Time goes on, and leads one question further from wherever somebody is then. */
  goBackTo(index: number): void {
    this.currentIndex = Math.max(0, Math.min(index, this.currentIndex));
  }

  check(): void {
    const { current } = this;
    if (!current || this.chosenIn(current).length === 0) return;
    this.stopTime();
    this.revealed = new Set(this.revealed).add(current.id);
  }

  submit(): QuizResult {
    const { role, objectiveId, passingScore } = this.quiz;
    this.stopTime();
    if (role === 'posttest' && objectiveId && this.pretest === undefined)
      this.pretest = readPretest(objectiveId) ?? null;
    this.result = scoreQuiz(this.questions, this.selections, passingScore);
    return this.result;
  }

  /** Time stands still where nobody sees the quiz. It can be drawn twice at once, as for printing. */
  whileDrawn(): () => void {
    this.drawn += 1;
    if (this.drawn === 1 && this.isTimed) this.startTime(this.secondsLeft);
    return () => {
      this.drawn -= 1;
      if (this.drawn === 0) this.halt();
    };
  }

  private startTime(seconds = this.quiz.timePerQuestion): void {
    this.stopTime();
    if (seconds <= 0) return;
    this.secondsLeft = seconds;
    this.isTimed = true;
    this.halt = countDown(seconds, (left) => {
      this.secondsLeft = left;
      if (left > 0) return;
      this.stopTime();
      this.next();
    });
  }

  private stopTime(): void {
    this.isTimed = false;
    this.halt();
  }
}

type Kept = Map<string, { written: string; sitting: QuizSitting }>;

/** By the player, so that a lesson that is opened anew has new attempts. */
const sittings = new WeakMap<LessonNavigation, Kept>();

/** Whoever leaves a section and comes back finds the quiz as it was, and has no more attempts than before. */
export function sittingIn(
  player: LessonNavigation | undefined,
  { sectionIndex, blockIndex }: BlockContext,
  props: Stored,
): QuizSitting {
  const isPlaced = sectionIndex !== undefined && blockIndex !== undefined;
  if (!player || !isPlaced) return new QuizSitting(readProps('quiz', props));
  const kept: Kept = sittings.get(player) ?? new Map();
  sittings.set(player, kept);
  const key = blockKeyOf(sectionIndex, blockIndex);
  const written = JSON.stringify(props);
  const known = kept.get(key);
  if (known?.written === written) return known.sitting;
  const sitting = new QuizSitting(readProps('quiz', props));
  kept.set(key, { written, sitting });
  return sitting;
}
