import type { Active } from '../commands/activeText.ts';
import type { TextEnd } from '../commands/selection.ts';

export interface CaretPlace {
  at: Active;
  range: [anchor: number, focus: number];
  /** Where the caret was. */
  end: TextEnd;
}

/** Where the caret was before each step, and after it: undo leads back there. */
export class StepPlaces {
  readonly #places = new Map<
    unknown,
    { before: CaretPlace | undefined; after: CaretPlace | undefined }
  >();

  /** What belongs to a step that is known already goes on with it. */
  keep(step: unknown, before: CaretPlace | undefined, after: CaretPlace | undefined): void {
    this.#places.set(step, { before: this.#places.get(step)?.before ?? before, after });
  }

  of(step: unknown) {
    return this.#places.get(step);
  }
}
