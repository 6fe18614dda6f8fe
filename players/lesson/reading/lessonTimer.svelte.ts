import type { Lesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { announcer } from '../feedback/announcer.svelte.ts';
import type { PlayerTranslator } from '../words/usePlayerI18n.ts';
import { countDown } from '../clock/countDown.ts';

/** With so many seconds left, somebody who doesn't see the clock is told. */
const WARNINGS = [60, 10];

/** The time that a lesson gives; most give none. */
export const lessonTimer = (
  given: Lesson['meta']['timer'],
  say: PlayerTranslator,
  submit: () => void,
): LessonTimer | undefined =>
  given && given.seconds > 0
    ? new LessonTimer(given.seconds, given.action === 'submit' ? submit : undefined, say)
    : undefined;

export class LessonTimer {
  left = $state(0);
  readonly isOver = $derived(this.left === 0);
  /** When it is over, the lesson counts as handed in. */
  readonly submits: boolean;

  private readonly submit: (() => void) | undefined;
  private readonly say: PlayerTranslator;

  constructor(seconds: number, submit: (() => void) | undefined, say: PlayerTranslator) {
    this.left = Math.ceil(seconds);
    this.submits = submit !== undefined;
    this.submit = submit;
    this.say = say;
  }

  get clock(): string {
    return `${Math.floor(this.left / 60)}:${String(this.left % 60).padStart(2, '0')}`;
  }

  run(): () => void {
    return countDown(this.left, (left) => this.tick(left));
  }

  private tick(left: number): void {
    const isWarning = WARNINGS.some((at) => left <= at && this.left > at);
    this.left = left;
    if (left > 0) {
      if (isWarning) announcer.push(this.say('a11yTimerWarning', { n: left }));
    } else if (this.submit) {
      announcer.push(this.say('a11yTimerExpired'), { interrupt: true });
      this.submit();
    }
  }
}
