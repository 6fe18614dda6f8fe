/** Knows what has changed in a form since it was last saved. Values are compared as JSON writes them. */
export class Saved<Values extends Record<string, unknown>> {
  readonly #read: () => Values;
  #saved: Values;

  constructor(read: () => Values) {
    this.#read = read;
    this.#saved = $state.raw(copy(read()));
  }

  /** The values as they were last saved. */
  get saved(): Values {
    return this.#saved;
  }

  /** How many values have changed. */
  get changed(): number {
    const now = this.#read();
    const names = new Set([...Object.keys(now), ...Object.keys(this.#saved)]);
    return [...names].filter((name) => written(now, name) !== written(this.#saved, name)).length;
  }

  get dirty(): boolean {
    return this.changed > 0;
  }

  /** Call it once the values have been saved. */
  mark(): void {
    this.#saved = copy(this.#read());
  }
}

/** A member without a value is lost on the way, like in any JSON. */
function copy<Values>(values: Values): Values {
  return JSON.parse(JSON.stringify(values));
}

const written = (values: Record<string, unknown>, name: string) => JSON.stringify(values[name]);
