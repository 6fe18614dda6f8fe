const PHASE_MS = 530;

/** Whether the caret is seen at the moment. It stands still after each move, and for whoever wants less motion. */
export class CaretBlink {
  isShown = false;
  #timer: ReturnType<typeof setInterval> | undefined;
  readonly #draw: () => void;

  constructor(draw: () => void) {
    this.#draw = draw;
  }

  /** Begins with a caret that is seen. */
  start(): void {
    const isNew = !this.isShown;
    this.stop();
    this.isShown = true;
    if (isNew) this.#draw();
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
    this.#timer = setInterval(() => {
      this.isShown = !this.isShown;
      this.#draw();
    }, PHASE_MS);
  }

  stop(): void {
    clearInterval(this.#timer);
    this.#timer = undefined;
    this.isShown = false;
  }
}
