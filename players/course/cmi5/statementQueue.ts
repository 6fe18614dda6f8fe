import type { RecordStore } from './recordStore.ts';

interface Waiting {
  statement: object;
  settle: (isStored: boolean) => void;
}

/** After this the line is tried again. */
const RETRY_AFTER = 5000;

/** Statements reach a record store one after the other, and wait while it can't be reached. */
export class StatementQueue {
  private waiting: Waiting[] = [];
  private isSending = false;
  private readonly store: Pick<RecordStore, 'tell'>;
  private readonly onRefused: () => void;

  constructor(store: Pick<RecordStore, 'tell'>, onRefused: () => void) {
    this.store = store;
    this.onRefused = onRefused;
  }

  /** Tells whether it was stored. */
  tell(statement: object): Promise<boolean> {
    const { promise, resolve } = Promise.withResolvers<boolean>();
    this.waiting.push({ statement, settle: resolve });
    void this.send();
    return promise;
  }

  /** The page closes: what has not left yet goes together with its last words. */
  takeRest(): object[] {
    return this.waiting.splice(0).map(({ statement }) => statement);
  }

  private async send(): Promise<void> {
    if (this.isSending) return;
    this.isSending = true;
    for (let next = this.waiting.shift(); next; next = this.waiting.shift()) {
      const status = await this.post(next.statement);
      if (status === 429 || status >= 500) {
        this.waiting.unshift(next);
        await new Promise((resolve) => setTimeout(resolve, RETRY_AFTER));
        continue;
      }
      // A conflict says that it is there: only the answer of the last time was lost.
      const isStored = status < 400 || status === 409;
      if (!isStored) this.onRefused();
      next.settle(isStored);
    }
    this.isSending = false;
  }

  /** A line that fails is like a store that is down. */
  private async post(statement: object): Promise<number> {
    try {
      return (await this.store.tell([statement])).status;
    } catch {
      return 503;
    }
  }
}
