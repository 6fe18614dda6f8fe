/** A value that is told to whoever wants to know, also what it is already. */
export interface ValueStore<Value> {
  readonly current: Value | null;
  set(value: Value | null): void;
  /** Answers how to stop listening. */
  subscribe(listener: (value: Value | null) => void): () => void;
}

export function createValueStore<Value>(): ValueStore<Value> {
  const listeners = new Set<(value: Value | null) => void>();
  let current: Value | null = null;
  return {
    get current() {
      return current;
    },
    set(value) {
      current = value;
      for (const listener of listeners) listener(value);
    },
    subscribe(listener) {
      // The same function given twice is two listeners.
      const own = (value: Value | null) => listener(value);
      listeners.add(own);
      own(current);
      return () => listeners.delete(own);
    },
  };
}
