import { SvelteMap } from 'svelte/reactivity';
import { isShown } from '../drawing/drawOverlays.ts';
import type { VideoOverlay } from '../project/project.ts';
import type { Playback } from './createPlayback.ts';

/** The questions over a film, some of which stop it until they are answered. */
export class AskedQuestions {
  /** By the ids of the questions. */
  readonly answers = new SvelteMap<string, number>();
  /** For which the film stands still. */
  #waiting: string | undefined;

  /** Told of each time that the film has come to. */
  follow(overlays: readonly VideoOverlay[], time: number, playback: Playback): void {
    for (const overlay of overlays) {
      if (overlay.kind !== 'question') continue;
      // Whoever goes back is asked again.
      if (time < overlay.start) this.answers.delete(overlay.id);
      const waits = overlay.pauseUntilAnswered && !this.answers.has(overlay.id);
      if (!waits || !isShown(overlay, time) || !playback.isPlaying()) continue;
      this.#waiting = overlay.id;
      playback.pause();
    }
  }

  answer(questionId: string, choice: number, playback: Playback | undefined): void {
    this.answers.set(questionId, choice);
    if (this.#waiting === questionId) playback?.play();
    this.#waiting = undefined;
  }
}
