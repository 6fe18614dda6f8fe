import type { Artboard, SceneGuide } from '@dovrane/engines/graphics/scene/scene.ts';
import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';

/** What undo brings back. */
export interface SceneContent {
  readonly shapes: readonly DvgShape[];
  readonly guides: readonly SceneGuide[];
  readonly boards: readonly Artboard[];
}

const STEPS = 100;

/** The steps of a drawing that can be taken back, whichever view made them. */
export class SceneHistory {
  #before = $state.raw<readonly SceneContent[]>([]);
  #after = $state.raw<readonly SceneContent[]>([]);
  readonly canUndo = $derived(this.#before.length > 0);
  readonly canRedo = $derived(this.#after.length > 0);

  /** Tells what there was before a change. */
  record(before: SceneContent): void {
    this.#before = [...this.#before, before].slice(-STEPS);
    this.#after = [];
  }

  /** What there was before the last step; nothing when there is none. */
  undo(now: SceneContent): SceneContent | undefined {
    const content = this.#before.at(-1);
    if (!content) return undefined;
    this.#before = this.#before.slice(0, -1);
    this.#after = [...this.#after, now];
    return content;
  }

  redo(now: SceneContent): SceneContent | undefined {
    const content = this.#after.at(-1);
    if (!content) return undefined;
    this.#after = this.#after.slice(0, -1);
    this.#before = [...this.#before, now];
    return content;
  }

  /** Another drawing has taken the place of this one. */
  forget(): void {
    this.#before = [];
    this.#after = [];
  }
}
