import type { Step } from './step.ts';

/** After a pause of the browser's own, such as in a hidden tab, the recording goes on where it was. */
const LONGEST_FRAME_MS = 100;

/** Plays a recording, until it ends or asks for a consent. */
export class Player {
  readonly #recording: readonly Step[];

  steps = $state.raw<readonly Step[]>([]);
  playing = $state(true);
  /** The step that goes on, and for how long it has. */
  #at = $state(0);
  #spent = $state(0);

  constructor(recording: readonly Step[]) {
    this.#recording = this.steps = recording;
  }

  /** The step that goes on; none at the end. */
  get current(): Step | undefined {
    return this.steps[this.#at];
  }

  /** Nothing moves before the person does something. */
  get rests(): boolean {
    return !this.current || this.current.kind === 'consent';
  }

  hasBegun(index: number): boolean {
    return index <= this.#at && index < this.steps.length;
  }

  /** From 0 to 1. */
  progressOf(index: number): number {
    if (index !== this.#at) return index < this.#at ? 1 : 0;
    return Math.min(1, this.#spent / (this.steps[index]?.ms ?? 1));
  }

  /** Goes on for as long as there is something to play; returns how to stop. */
  run(): (() => void) | undefined {
    if (!this.playing || this.rests) return undefined;
    let last = performance.now();
    const next = (now: number) => {
      this.#spend(Math.min(now - last, LONGEST_FRAME_MS));
      last = now;
      frame = requestAnimationFrame(next);
    };
    let frame = requestAnimationFrame(next);
    return () => cancelAnimationFrame(frame);
  }

  #spend(ms: number) {
    if (this.rests) return;
    this.#spent += ms;
    if (this.#spent >= (this.current?.ms ?? 0)) this.#goTo(this.#at + 1);
  }

  #goTo(index: number) {
    this.#at = index;
    this.#spent = 0;
  }

  /** Shows at once what happened until the next request for a consent, or until the end. */
  skip() {
    const next = this.steps.findIndex((step, at) => at >= this.#at && step.kind === 'consent');
    this.#goTo(next < 0 ? this.steps.length : next);
  }

  answer(agreed: boolean) {
    const asks = this.current;
    if (asks?.kind !== 'consent') return;
    this.steps = [...this.steps, ...(agreed ? asks.agreed : asks.declined)];
    this.#goTo(this.#at + 1);
    this.playing = true;
  }

  startAgain() {
    this.steps = this.#recording;
    this.#goTo(0);
    this.playing = true;
  }
}
