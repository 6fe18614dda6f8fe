import type { SubmitFunction } from '$app/forms';

interface Answer<Refusal> extends Record<string, unknown> {
  refusal?: Refusal;
}

/** What becomes of the form of a dialog that is sent: it may come back with a refusal. */
export class SentForm<Refusal> {
  busy = $state(false);
  refusal = $state<Refusal>();
  readonly #unknown: Refusal;

  /** `unknown` stands for what comes back without a reason. */
  constructor(unknown: Refusal) {
    this.#unknown = unknown;
  }

  readonly send: SubmitFunction<Answer<Refusal>, Answer<Refusal>> = ({ cancel }) => {
    if (this.busy) return cancel();
    this.busy = true;
    this.refusal = undefined;
    return async ({ result, update }) => {
      if (result.type === 'failure') this.refusal = result.data?.refusal ?? this.#unknown;
      else await update();
      this.busy = false;
    };
  };
}
