import { writtenEdit, type SheetEdit } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import type { Workbook } from '@dovrane/engines/sheets/records.ts';
import { within } from '#lib/core/within.ts';
import type { SheetResults } from '../formulas/newResults.ts';
import { createSheetEvaluator, LONGEST_MS } from '../formulas/sheetEvaluator.ts';
import { forgetResult, hasFormulas, Trust, type Judged } from './calculation.ts';
import { writeFitting } from './fittingEdits.ts';

/** A file, and what was typed over it since. */
export interface Typed {
  bytes: Uint8Array;
  /** What `bytes` hold. */
  book: Workbook;
  edits: readonly SheetEdit[];
  /** Both together. */
  edited: Workbook;
}

const SLOW_MS = 1000;

type Evaluated = readonly SheetResults[];

/** Calculates a workbook beside the page: always its newest state, and one after the other. */
export class Recalculation {
  judged = $state.raw<Judged>();
  isRunning = false;
  /** For so long that people should know. */
  isSlow = $state(false);
  /** It takes too long, or the program is not there: what formulas give may be old. */
  failed = $state(false);
  readonly #now: () => Typed | undefined;
  readonly #opened: Uint8Array | undefined;
  readonly #start: typeof createSheetEvaluator;
  #evaluator: ReturnType<typeof createSheetEvaluator> | undefined;
  /** What comes of the untouched file. */
  #first: Promise<{ of: Uint8Array; trust: Trust; evaluated: Evaluated } | undefined> | undefined;
  #trust: Trust | undefined;
  #isDue = false;
  #isDisposed = false;
  #run: Promise<void> | undefined;
  /** Typed since the calculation began that is under way. */
  #since: Pick<SheetEdit, 'sheet' | 'ref'>[] = [];

  constructor(now: () => Typed | undefined, opened?: Uint8Array, start = createSheetEvaluator) {
    this.#now = now;
    this.#opened = opened;
    this.#start = start;
  }

  /** Whoever may write has the engine from the beginning, so that the first letter waits for nothing. */
  prepare(): void {
    const now = this.#now();
    if (now && hasFormulas(now.book))
      void this.#untouched(now).catch(() => (this.#first = undefined));
  }

  /** Something has changed; what a cell gave before is not what its new formula gives. */
  begin(edit?: Pick<SheetEdit, 'sheet' | 'ref'>): void {
    if (edit) {
      this.#since.push(edit);
      if (this.judged) forgetResult(this.judged, edit);
    }
    this.#isDue = true;
    if (this.#run) return;
    this.isRunning = true;
    const timer = setTimeout(() => (this.isSlow = true), SLOW_MS);
    this.#run = this.#calculate().finally(() => {
      clearTimeout(timer);
      this.#run = undefined;
      this.isRunning = false;
      this.isSlow = false;
    });
  }

  /** Somebody else has calculated the file anew. */
  forget(): void {
    this.#first = undefined;
    this.judged = undefined;
  }

  /** When everything is calculated. */
  get settled(): Promise<void> {
    return this.#run ?? Promise.resolve();
  }

  dispose(): void {
    this.#isDisposed = true;
    this.#evaluator?.dispose();
  }

  async #calculate(): Promise<void> {
    // What is typed at once is calculated at once.
    await Promise.resolve();
    while (this.#isDue) {
      this.#isDue = false;
      this.#since = [];
      try {
        await this.#once();
      } catch (error) {
        if (this.#isDisposed) return;
        console.warn('[sheets] formulas were not calculated:', error);
        this.#first = undefined;
        this.failed = true;
      }
    }
  }

  async #once(): Promise<void> {
    const now = this.#now();
    if (!now || !hasFormulas(now.edited)) {
      this.judged = undefined;
      return;
    }
    const { bytes, edits } = now;
    const asked = this.#untouched(now);
    const first = await asked;
    const typed = first && (await writeFitting(bytes, edits.map(writtenEdit), this.#opened));
    const written = typed?.bytes;
    // Without edits, that was all.
    const evaluated = first?.of === written ? first?.evaluated : await this.#evaluate(written);
    if (asked !== this.#first) return;
    // It was saved meanwhile, and the answer tells only what an older file does not hold.
    if (this.#now()?.bytes !== bytes) {
      this.#isDue = true;
      return;
    }
    this.failed = !evaluated;
    if (!first || !evaluated) return;
    const judged = first.trust.judge(now.edited, evaluated);
    for (const edit of this.#since) forgetResult(judged, edit);
    this.judged = judged;
  }

  #untouched({ bytes, book }: Typed) {
    return (this.#first ??= (async () => {
      const evaluated = hasFormulas(book) ? await this.#evaluate(bytes) : [];
      if (!evaluated) return undefined;
      this.#trust = new Trust(book, evaluated, this.#trust);
      return { of: bytes, trust: this.#trust, evaluated };
    })());
  }

  /** Undefined when it takes too long: the next one gets a fresh worker. */
  async #evaluate(bytes: Uint8Array | undefined): Promise<Evaluated | undefined> {
    if (!bytes) return undefined;
    this.#evaluator ??= this.#start();
    const evaluator = this.#evaluator;
    const asked = evaluator?.evaluate(bytes) ?? Promise.resolve(undefined);
    const evaluated = await within(LONGEST_MS, asked).catch((error: unknown) => {
      this.#evaluator = undefined;
      throw error;
    });
    if (evaluated) return evaluated;
    evaluator?.dispose();
    this.#evaluator = undefined;
    return undefined;
  }
}
