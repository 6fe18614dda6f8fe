import { editKey, rebaseSheetEdits } from '@dovrane/engines/sheets/editing/rebaseEdits.ts';
import type { SheetEdit } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import type { Workbook } from '@dovrane/engines/sheets/records.ts';
import * as v from 'valibot';
import { KeptWork, leftWork, type WorkPlace } from '#lib/bridge/saving/keptWork.ts';

/** Typed cells that the file does not have yet, as the device keeps them. */
export class KeptEdits {
  readonly #place: WorkPlace;
  readonly #work: KeptWork;
  #kept: ReadonlyMap<string, SheetEdit> = new Map();
  #book: Workbook | undefined;

  constructor(place: WorkPlace) {
    this.#place = place;
    this.#work = new KeptWork(place);
  }

  /** `undecided` are cells whose value waits for the person to choose one. */
  follow(pending: ReadonlyMap<string, SheetEdit>, book: Workbook, undecided: Set<string>): void {
    // On a newer version, something else stood there before.
    const known = book === this.#book ? this.#kept : undefined;
    for (const [key, edit] of pending) {
      if (known?.get(key) !== edit) this.#work.keep(key, keptEdit(edit, book));
    }
    const gone = [...this.#kept.keys()].filter((key) => !pending.has(key) && !undecided.has(key));
    if (gone.length > 0) this.#work.confirm(gone);
    const waiting = [...this.#kept].filter(([key]) => undecided.has(key));
    this.#kept = new Map([...waiting, ...pending]);
    this.#book = book;
  }

  /**
   * What tabs that are gone had typed, beside what the file holds now. `write` takes it, and keeps what is still to be
   * saved.
   */
  async bringBack(
    book: () => Workbook | undefined,
    write: (edits: ReturnType<typeof rebaseSheetEdits>) => void,
  ): Promise<void> {
    for (const left of await leftWork(this.#place, editSchema)) {
      const newer = book();
      if (!newer) {
        left.letGo();
        continue;
      }
      const edits = left.changes.map(({ edit }) => edit);
      const rebased = rebaseSheetEdits(bookBefore(left.changes), newer, edits);
      write(rebased);
      const undecided = keysOf(rebased.conflicts);
      for (const change of left.changes) {
        const key = editKey(change.edit);
        if (!undecided.has(key)) continue;
        this.#work.keep(key, change);
        this.#kept = new Map(this.#kept).set(key, change.edit);
      }
      this.#work.takeOver(left);
    }
  }

  leave = (): Promise<void> => this.#work.leave();
}

const editSchema = v.object({
  sheetName: v.string(),
  edit: v.object({
    sheet: v.number(),
    ref: v.string(),
    value: v.string(),
    isText: v.exactOptional(v.boolean()),
    numFmt: v.exactOptional(v.string()),
  }),
  /** What the file had there. */
  before: v.exactOptional(
    v.object({
      type: v.string(),
      value: v.exactOptional(v.string()),
      formula: v.exactOptional(v.string()),
      numFmt: v.string(),
    }),
  ),
});

type KeptEdit = v.InferOutput<typeof editSchema>;

function keptEdit({ opened: _opened, ...edit }: SheetEdit, book: Workbook): KeptEdit {
  const sheet = book.sheets[edit.sheet];
  const cell = sheet?.cells.get(edit.ref);
  if (!cell) return { sheetName: sheet?.name ?? '', edit };
  const { type, value, formula, numFmt } = cell;
  const said = { ...(value !== undefined && { value }), ...(formula !== undefined && { formula }) };
  return { sheetName: sheet?.name ?? '', edit, before: { type, numFmt, ...said } };
}

/** As much of the earlier version as the edits need. */
function bookBefore(changes: readonly KeptEdit[]) {
  const bySheet = Map.groupBy(changes, ({ edit }) => edit.sheet);
  const count = Math.max(...bySheet.keys()) + 1;
  const sheets = Array.from({ length: count }, (_, index) => {
    const edits = bySheet.get(index) ?? [];
    const cells = edits.map(({ edit, before }) => [edit.ref, before] as const);
    return { name: edits[0]?.sheetName ?? '', cells: new Map(cells) };
  });
  return { sheets };
}

export const keysOf = (cells: readonly Pick<SheetEdit, 'sheet' | 'ref'>[]) =>
  new Set(cells.map(editKey));
