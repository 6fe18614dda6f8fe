import type { BlockResult } from '@dovrane/engines/lessons/blocks/answers.ts';
import type { CourseHost } from './courseHost.ts';
import type { CourseState, Platform } from './platform.ts';

/** Players report in bursts, and many platforms hold the page up while they store. */
const KEEP_AFTER = 300;

/** What players find in a page that a learning platform has opened. */
export class OpenedCourse implements CourseHost {
  connected = true;
  state: CourseState;
  readonly learnerId: string;
  readonly learnerName: string;
  readonly leave?: () => void;
  private readonly platform: Platform;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(platform: Platform) {
    this.platform = platform;
    this.state = platform.state;
    this.learnerId = platform.learnerId;
    this.learnerName = platform.learnerName;
    const { returnAddress } = platform;
    if (returnAddress) this.leave = () => location.assign(returnAddress);
  }

  setLocation(lastLocation: string): void {
    this.state = { ...this.state, lastLocation };
  }

  setProgress(progress: number): void {
    this.state = { ...this.state, progress };
  }

  suspend(lessonState: unknown): this {
    this.state = { ...this.state, lessonState };
    return this;
  }

  score(raw: number, min: number, max: number): void {
    if (!this.connected || max <= min) return;
    const scaled = Math.min(1, Math.max(0, (raw - min) / (max - min)));
    this.platform.score({ scaled, raw, min, max });
  }

  completed(): void {
    if (this.connected) this.platform.completed();
  }

  answer(interactionId: string, result: BlockResult, response: string): void {
    if (this.connected) this.platform.answer(interactionId, result, response);
  }

  commit(): void {
    if (!this.connected) return;
    this.timer ??= setTimeout(() => this.keep(), KEEP_AFTER);
    if (document.visibilityState === 'hidden') this.keepNow();
  }

  /** A page in the background may never wake again. */
  keepNow(): void {
    if (this.connected && this.timer !== undefined) this.keep();
  }

  end(): void {
    if (!this.connected) return;
    this.connected = false;
    clearTimeout(this.timer);
    this.platform.end(this.state);
  }

  private keep(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.platform.keep(this.state);
  }
}
