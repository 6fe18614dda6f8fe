import type { EditorControls } from '../../controls/editorControls.ts';

/** Hundreds of slides would ask at each letter whether it is theirs. */
const PAUSE_MS = 150;

/** What the slides beside the canvas show: where one is at once, all else a moment later. */
export class RailControls {
  now = $state.raw<EditorControls>();
  #next: EditorControls | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  follow(next: EditorControls | undefined): void {
    this.#next = next;
    if (next && this.now && isAlike(next, this.now)) {
      this.#timer ??= setTimeout(() => this.#show(), PAUSE_MS);
    } else this.#show();
  }

  #show(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.now = this.#next;
  }
}

const isAlike = (one: EditorControls, other: EditorControls) =>
  one.editor === other.editor &&
  one.t === other.t &&
  one.ui.slide === other.ui.slide &&
  one.ui.orderRev === other.ui.orderRev;
