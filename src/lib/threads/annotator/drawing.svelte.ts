import type { Mark } from './marks.ts';

/** What is drawn on a picture, and the way back. */
export class Drawing {
  #marks = $state.raw<readonly Mark[]>([]);
  #before = $state.raw<readonly (readonly Mark[])[]>([]);
  #kept = $state.raw<readonly Mark[]>(this.#marks);
  /** What the last change was a part of. */
  #act: unknown;

  get marks(): readonly Mark[] {
    return this.#marks;
  }

  get canUndo(): boolean {
    return this.#before.length > 0;
  }

  /** Something is not as it was kept. */
  get isChanged(): boolean {
    return this.#marks !== this.#kept;
  }

  /** Shows what was kept; each mark of it can be undone as well. */
  open(marks: readonly Mark[]): void {
    this.#marks = this.#kept = marks;
    this.#before = marks.map((_, index) => marks.slice(0, index));
  }

  /** Changes of one `act`, such as one pull at a corner, are undone at once. */
  change(marks: readonly Mark[], act: unknown = {}): void {
    if (act !== this.#act) this.#before = [...this.#before, this.#marks];
    this.#act = act;
    this.#marks = marks;
  }

  undo(): void {
    this.#marks = this.#before.at(-1) ?? this.#marks;
    this.#before = this.#before.slice(0, -1);
    this.#act = undefined;
  }
}
