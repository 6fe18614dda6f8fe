import type { CourseScore } from '../platform.ts';

type Verb = 'completed' | 'passed' | 'failed';
type Tell = (verb: Verb, score?: CourseScore) => void;

/** How a course ended for somebody. Each verdict is told once, however often they come back. */
export class Outcome {
  private readonly told: Set<unknown>;
  private readonly mastery: unknown;
  private readonly tell: Tell;
  private failed: CourseScore | undefined;

  /** `mastery` is the share of the points that the platform asks for. */
  constructor(told: readonly unknown[], mastery: unknown, tell: Tell) {
    this.told = new Set(told);
    this.mastery = mastery;
    this.tell = tell;
  }

  get toldVerbs(): unknown[] {
    return [...this.told];
  }

  complete(): void {
    this.tellOnce('completed');
  }

  /** `hasPassed` counts where the platform asks for no share. */
  judge(score: CourseScore, hasPassed: boolean): void {
    const isEnough = typeof this.mastery === 'number' ? score.scaled >= this.mastery : hasPassed;
    // Whoever has failed may still pass until they leave, and one visit must not end in both.
    this.failed = isEnough ? undefined : score;
    if (isEnough) this.tellOnce('passed', score);
  }

  leave(): void {
    if (this.failed && !this.told.has('passed')) this.tellOnce('failed', this.failed);
  }

  private tellOnce(verb: Verb, score?: CourseScore): void {
    if (this.told.has(verb)) return;
    this.told.add(verb);
    this.tell(verb, score);
  }
}
