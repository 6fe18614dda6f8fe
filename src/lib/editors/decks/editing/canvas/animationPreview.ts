import type { EffectSource } from '@dovrane/engines/deck/draw/shapeEffects.ts';
import { AnimationSequencer } from '@dovrane/engines/deck/steps/animationSequencer.ts';
import type { AnimationStep } from '@dovrane/engines/deck/scene.ts';

/** Plays the steps of a slide one after the other, as nobody had to press anything. */
export class AnimationPreview {
  /** How shapes look now; nothing while nothing plays. */
  effects: EffectSource | undefined;
  readonly #draw: () => void;
  #frame = 0;

  constructor(draw: () => void) {
    this.#draw = draw;
  }

  get isPlaying(): boolean {
    return this.effects !== undefined;
  }

  /** False when there is nothing to play. */
  play(steps: readonly AnimationStep[]): boolean {
    const sequencer = new AnimationSequencer(steps);
    if (!sequencer.hasAny) return false;
    this.stop();
    let now = performance.now();
    this.effects = (target) => sequencer.fxFor(target, now);
    const step = (time: number) => {
      now = time;
      if (!sequencer.animating(now) && !sequencer.advance(now)) {
        this.stop();
        this.#draw();
        return;
      }
      this.#draw();
      this.#frame = requestAnimationFrame(step);
    };
    this.#frame = requestAnimationFrame(step);
    return true;
  }

  stop(): void {
    cancelAnimationFrame(this.#frame);
    this.effects = undefined;
  }
}
