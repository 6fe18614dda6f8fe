import * as v from 'valibot';
import type { ApiFailure } from '../api/apiResult.ts';
import type { ApiClient } from '../api/webApiClient.ts';
import { fillAddress } from '../channels/address.ts';
import { questionDelay, RUN_POLICY } from './runPolicy.ts';

/** What following runs needs of the API client. */
export type RunApi = Pick<ApiClient, 'get'>;

export interface OpenQuestion {
  interruptId: string;
  payload: Record<string, unknown>;
}

const questionSchema = v.object({
  interruptId: v.string(),
  payload: v.fallback(v.record(v.string(), v.unknown()), {}),
});
const answerSchema = v.fallback(v.object({ interrupts: v.array(v.unknown()) }), { interrupts: [] });

/** The questions of a run that are open now, in the service's order. */
export async function readOpenQuestions(
  api: RunApi,
  runId: string,
): Promise<
  { questions: OpenQuestion[]; err?: undefined } | { err: ApiFailure; questions?: undefined }
> {
  const { res, err } = await api.get(fillAddress('/v1/run/:runId/interrupts', { runId }));
  if (err) return { err };
  const { interrupts } = v.parse(answerSchema, res);
  return {
    questions: interrupts.flatMap((entry) => {
      const { success, output } = v.safeParse(questionSchema, entry);
      return success ? [output] : [];
    }),
  };
}

interface QuestionListener {
  opened(question: OpenQuestion): void;
  closed(interruptId: string): void;
}

/** Reads the questions of one followed run, and tells of each once when it opens and once when it is gone. */
export class RunQuestions {
  readonly #api: RunApi;
  readonly #runId: string;
  readonly #listener: QuestionListener;
  readonly #seen = new Map<string, 'open' | 'closed'>();
  #reads = 0;
  #newestRead = 0;
  #refused = 0;
  #retry: ReturnType<typeof setTimeout> | undefined;
  #secondRead: ReturnType<typeof setTimeout> | undefined;
  #stopped = false;

  constructor(api: RunApi, runId: string, listener: QuestionListener) {
    this.#api = api;
    this.#runId = runId;
    this.#listener = listener;
  }

  get anyOpen(): boolean {
    return [...this.#seen.values()].includes('open');
  }

  /** A refused read is being waited out; who only looks now and then leaves it at that. */
  get retrying(): boolean {
    return this.#retry !== undefined;
  }

  async rehydrate(): Promise<void> {
    const read = ++this.#reads;
    const answer = await readOpenQuestions(this.#api, this.#runId);
    // An answer that a later one overtook would open again what was closed since.
    if (this.#stopped || read < this.#newestRead) return;
    if (answer.err) return this.#askAgain(answer.err.retryAfterSeconds ?? 0);
    this.#newestRead = read;
    this.#refused = 0;
    const listed = new Set(answer.questions.map((question) => question.interruptId));
    this.#close((interruptId) => !listed.has(interruptId));
    for (const question of answer.questions) {
      if (this.#seen.has(question.interruptId)) continue;
      this.#seen.set(question.interruptId, 'open');
      this.#listener.opened(question);
    }
  }

  /** The run says that it asks something: reads now, and once more when the service surely lists it. */
  asked(): void {
    if (this.#secondRead !== undefined) return;
    void this.rehydrate();
    this.#secondRead = setTimeout(() => {
      this.#secondRead = undefined;
      void this.rehydrate();
    }, RUN_POLICY.secondQuestionReadMs);
  }

  /** The run ended, and its open questions with it. */
  closeAll(): void {
    this.#close(() => true);
  }

  stop(): void {
    this.#stopped = true;
    clearTimeout(this.#retry);
    clearTimeout(this.#secondRead);
  }

  #close(isGone: (interruptId: string) => boolean): void {
    for (const [interruptId, state] of this.#seen) {
      if (state === 'closed' || !isGone(interruptId)) continue;
      this.#seen.set(interruptId, 'closed');
      this.#listener.closed(interruptId);
    }
  }

  #askAgain(retryAfterSeconds: number): void {
    if (this.#retry !== undefined && retryAfterSeconds === 0) return;
    clearTimeout(this.#retry);
    const wait = Math.max(questionDelay(this.#refused), retryAfterSeconds * 1000);
    this.#refused += 1;
    this.#retry = setTimeout(() => {
      this.#retry = undefined;
      void this.rehydrate();
    }, wait);
  }
}
