/** With so many seconds left, somebody who doesn't see the clock is told. */
const WARNINGS = [60, 10];

/** The time that a lesson gives. */
export class LessonTimer {
  left = $state(0);
  readonly isOver = $derived(this.left === 0);

  private readonly tell: { warn: (seconds: number) => void; end: () => void };

  constructor(seconds: number, tell: LessonTimer['tell']) {
    this.left = Math.max(0, Math.ceil(seconds));
    this.tell = tell;
  }

  get clock(): string {
    return `${Math.floor(this.left / 60)}:${String(this.left % 60).padStart(2, '0')}`;
  }

  /** Counts by the clock: pages in the background hear their timers late. */
  run(): () => void {
    const endsAt = performance.now() + this.left * 1000;
    const ticking = setInterval(() => {
      const left = Math.max(0, Math.ceil((endsAt - performance.now()) / 1000));
      if (left === this.left) return;
      const warning = WARNINGS.find((at) => left <= at && this.left > at);
      this.left = left;
      if (left === 0) {
        clearInterval(ticking);
        this.tell.end();
      } else if (warning) this.tell.warn(left);
    }, 250);
    return () => clearInterval(ticking);
  }
}
