import { editKey, rebaseSheetEdits } from '@dovrane/engines/sheets/editing/rebaseEdits.ts';
import type { SheetEdit } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import type { Workbook } from '@dovrane/engines/sheets/records.ts';
import * as v from 'valibot';
import { KeptWork, leftWork, type WorkPlace } from '#lib/bridge/saving/keptWork.ts';

/**
 * Typed cells that the file does not have yet, as the device keeps them: what was typed in one step is one row, and a later
 * one counts. Once some are stored, the rows begin anew with what is left.
 */
export class KeptEdits {
  readonly #place: WorkPlace;
  readonly #work: KeptWork;
  #kept = new Map<string, Kept>();
  #last = 0;
  #book: Workbook | undefined;

  constructor(place: WorkPlace) {
    this.#place = place;
    this.#work = new KeptWork(place);
  }

  /** `undecided` are cells whose value waits for the person to choose one. */
  follow(pending: ReadonlyMap<string, SheetEdit>, book: Workbook, undecided: Set<string>): void {
    // On a newer version, something else stood there before.
    const isKnown = book === this.#book;
    this.#book = book;
    const news = new Map<string, Kept>();
    for (const [key, edit] of pending) {
      if (isKnown && this.#kept.get(key)?.edit === edit) continue;
      news.set(key, { edit, change: keptEdit(edit, book) });
    }
    const before = this.#kept;
    const stays = (key: string) => pending.has(key) || undecided.has(key);
    this.#kept = new Map([...before, ...news].filter(([key]) => stays(key)));
    const isLess = before.keys().some((key) => !stays(key));
    if (isLess) this.#work.confirmAll();
    this.#keep(isLess ? this.#kept : news);
  }

  /**
   * What tabs that are gone had typed, beside what the file holds now. `write` takes it, and keeps what is still to be
   * saved.
   */
  async bringBack(
    book: () => Workbook | undefined,
    write: (edits: ReturnType<typeof rebaseSheetEdits>) => void,
  ): Promise<void> {
    for (const left of await leftWork(this.#place, v.array(editSchema))) {
      const newer = book();
      if (!newer) {
        left.letGo();
        continue;
      }
      const last = new Map(left.changes.flat().map((change) => [editKey(change.edit), change]));
      const changes = [...last.values()];
      const edits = changes.map(({ edit }) => edit);
      const rebased = rebaseSheetEdits(bookBefore(changes), newer, edits);
      write(rebased);
      const undecided = keysOf(rebased.conflicts);
      const waiting = [...last].filter(([key]) => undecided.has(key));
      const kept = new Map(waiting.map(([key, change]) => [key, { edit: change.edit, change }]));
      this.#kept = new Map([...this.#kept, ...kept]);
      this.#keep(kept);
      this.#work.takeOver(left);
    }
  }

  #keep(cells: ReadonlyMap<string, Kept>): void {
    if (cells.size === 0) return;
    this.#last += 1;
    this.#work.keep(
      this.#last,
      Array.from(cells.values(), ({ change }) => change),
    );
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

interface Kept {
  edit: SheetEdit;
  change: KeptEdit;
}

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
