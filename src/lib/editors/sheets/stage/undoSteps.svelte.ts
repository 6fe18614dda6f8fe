import type { SheetEdit } from '@dovrane/engines/sheets/editing/typedEdits.ts';

/** A changed cell, as it is taken back and made again. */
interface Change {
  before: SheetEdit;
  after: SheetEdit;
}

/** What was changed at once. */
export type Step = readonly Change[];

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

  /** The edits that take the last step back. */
  back(): readonly SheetEdit[] {
    const step = this.#past.at(-1);
    if (!step) return [];
    [this.#past, this.#future] = [this.#past.slice(0, -1), [...this.#future, step]];
    return step.map(({ before }) => before);
  }

  /** The edits that were taken back last. */
  forth(): readonly SheetEdit[] {
    const step = this.#future.at(-1);
    if (!step) return [];
    [this.#past, this.#future] = [[...this.#past, step], this.#future.slice(0, -1)];
    return step.map(({ after }) => after);
  }

  /** What others have changed since is theirs to take back. */
  keep(isMine: (edit: SheetEdit) => boolean): void {
    const mine = (steps: readonly Step[]) =>
      steps
        .map((step) => step.filter(({ after }) => isMine(after)))
        .filter((step) => step.length > 0);
    [this.#past, this.#future] = [mine(this.#past), mine(this.#future)];
  }
}
