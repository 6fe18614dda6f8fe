import type { SheetEdit } from '@dovrane/engines/sheets/editing/typedEdits.ts';

/** One change, as it is taken back and made again. */
export interface Step {
  before: SheetEdit;
  after: SheetEdit;
}

const MOST = 500;

/** What somebody has typed since they opened the workbook, also over saves. */
export class UndoSteps {
  #past = $state.raw<readonly Step[]>([]);
  #future = $state.raw<readonly Step[]>([]);

  get canUndo() {
    return this.#past.length > 0;
  }

  get canRedo() {
    return this.#future.length > 0;
  }

  add(step: Step): void {
    this.#past = [...this.#past.slice(1 - MOST), step];
    this.#future = [];
  }

  /** The edit that takes the last one back. */
  back(): SheetEdit | undefined {
    const step = this.#past.at(-1);
    if (!step) return undefined;
    [this.#past, this.#future] = [this.#past.slice(0, -1), [...this.#future, step]];
    return step.before;
  }

  /** The edit that was taken back last. */
  forth(): SheetEdit | undefined {
    const step = this.#future.at(-1);
    if (!step) return undefined;
    [this.#past, this.#future] = [[...this.#past, step], this.#future.slice(0, -1)];
    return step.after;
  }

  /** What others have changed since is theirs to take back. */
  keep(isMine: (edit: SheetEdit) => boolean): void {
    const mine = (steps: readonly Step[]) => steps.filter(({ after }) => isMine(after));
    [this.#past, this.#future] = [mine(this.#past), mine(this.#future)];
  }
}
