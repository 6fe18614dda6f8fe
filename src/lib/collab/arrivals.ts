/** What comes within this time is taken together: when many write, each merging costs about the same. */
const GATHER_MS = 30;

interface ArrivalsOptions {
  /** False: not yet. */
  take(pieces: Uint8Array[], presences: Uint8Array[]): boolean;
  /** Something is dragged, and would fall from the hand. */
  isBusy?: (() => boolean) | undefined;
}

/** What others do, until it is taken: at once when it was quiet. */
export class Arrivals {
  readonly #options: ArrivalsOptions;
  #pieces: Uint8Array[] = [];
  #presences: Uint8Array[] = [];
  #timer: ReturnType<typeof setTimeout> | undefined;
  #takenAt = -GATHER_MS;

  constructor(options: ArrivalsOptions) {
    this.#options = options;
  }

  readonly piece = (piece: Uint8Array): void => {
    this.#pieces.push(piece);
    this.look();
  };

  readonly presence = (presence: Uint8Array): void => {
    this.#presences.push(presence);
    this.look();
  };

  /** They belong to a document that is gone. */
  forgetPieces(): void {
    this.#pieces = [];
  }

  look(): void {
    this.#takeIn(this.#takenAt + GATHER_MS - performance.now());
  }

  stop(): void {
    clearTimeout(this.#timer);
  }

  #takeIn(wait: number): void {
    if (this.#timer !== undefined || this.#pieces.length + this.#presences.length === 0) return;
    if (wait <= 0 && !this.#options.isBusy?.()) return this.#take();
    const again = () => {
      this.#timer = undefined;
      this.#takeIn(0);
    };
    this.#timer = setTimeout(again, wait > 0 ? wait : GATHER_MS);
  }

  #take(): void {
    const [pieces, presences] = [this.#pieces, this.#presences];
    [this.#pieces, this.#presences] = [[], []];
    if (this.#options.take(pieces, presences)) this.#takenAt = performance.now();
    else [this.#pieces, this.#presences] = [pieces, presences];
  }
}
