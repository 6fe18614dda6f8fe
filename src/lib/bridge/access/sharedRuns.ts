/** Calls during a run share it; the next call after its end starts a new one. */
export function singleFlight<Result>(operation: () => Promise<Result>): () => Promise<Result> {
  let running: Promise<Result> | undefined;
  return () => {
    running ??= operation().finally(() => {
      running = undefined;
    });
    return running;
  };
}

/**
 * Runs the operation once at a time. However many calls come during a pass, exactly one more pass
 * follows, so that each caller gets a state read after its call; all share one promise.
 */
export function coalesce(operation: () => Promise<unknown>): () => Promise<void> {
  let running: Promise<void> | undefined;
  let again = false;
  // Turns an error thrown at once into a rejection, or `running` would keep it for ever.
  const pass = async () => operation();

  async function run() {
    try {
      do {
        again = false;
        await pass();
      } while (again);
    } finally {
      running = undefined;
    }
  }

  return () => {
    again = true;
    running ??= run();
    return running;
  };
}

/** Runs the jobs of one key one after the other, and those of different keys side by side. */
export function createQueues() {
  const tails = new Map<string, Promise<unknown>>();
  return <Result>(key: string, job: () => Promise<Result>): Promise<Result> => {
    const result = (tails.get(key) ?? Promise.resolve()).then(job);
    const tail = result
      // Whoever asked hears of the failure; the next job starts all the same.
      .catch(() => {})
      .finally(() => {
        if (tails.get(key) === tail) tails.delete(key);
      });
    tails.set(key, tail);
    return result;
  };
}
