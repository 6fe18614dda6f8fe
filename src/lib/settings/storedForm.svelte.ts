import { Saved } from '@dovrane/ui/saving/saved.svelte.ts';
import { untrack } from 'svelte';

/**
 * The values of a form whose stored ones may change under it, on another device. What the person has
 * not touched follows; what they have stays as they want it, and the form can say what is stored.
 */
export class StoredForm<Values extends Record<string, string | number>> {
  draft: Values;
  #elsewhere = $state.raw<Partial<Values>>({});
  readonly #saved: Saved<Values>;

  constructor(stored: Values) {
    this.draft = $state({ ...stored });
    this.#saved = new Saved(() => this.draft);
  }

  /** How many values wait to be saved. */
  get changed(): number {
    return this.#saved.changed;
  }

  get dirty(): boolean {
    return this.#saved.dirty;
  }

  /** What somebody else stored for the values that the person is changing. */
  get elsewhere(): Partial<Values> {
    return this.#elsewhere;
  }

  /** The values that wait to be saved. */
  changes(): Partial<Values> {
    return this.#pick((name) => this.draft[name] !== this.#saved.saved[name]);
  }

  /** Takes over what is stored now, whoever stored it; an effect that calls it follows only that. */
  follow(stored: Values): void {
    untrack(() => this.#follow(stored));
  }

  /** Gives up what waits to be saved. */
  revert(): void {
    Object.assign(this.draft, this.#saved.saved);
    this.#elsewhere = {};
  }

  #follow(stored: Values): void {
    const before = this.#saved.saved;
    const kept = this.changes();
    Object.assign(this.draft, stored);
    this.#saved.mark();
    Object.assign(this.draft, kept);
    const foreign = { ...this.#elsewhere };
    for (const name of Object.keys(stored) as (keyof Values)[]) {
      if (this.draft[name] === stored[name]) delete foreign[name];
      else if (stored[name] !== before[name]) foreign[name] = stored[name];
    }
    this.#elsewhere = foreign;
  }

  #pick(wanted: (name: keyof Values) => boolean): Partial<Values> {
    const names = Object.keys(this.draft) as (keyof Values)[];
    return Object.fromEntries(
      names.filter(wanted).map((name) => [name, this.draft[name]]),
    ) as Partial<Values>;
  }
}
