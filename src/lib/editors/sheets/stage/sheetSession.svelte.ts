import {
  editKey,
  mineOf,
  rebaseSheetEdits,
  sameSheet,
  sameWriting,
  type SheetConflict,
} from '@dovrane/engines/sheets/editing/rebaseEdits.ts';
import {
  inputToCell,
  overlaySheetEdits,
  writtenEdit,
  type SheetEdit,
} from '@dovrane/engines/sheets/editing/typedEdits.ts';
import type { Workbook, WorkbookCell } from '@dovrane/engines/sheets/records.ts';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import { guardUnsaved } from '#lib/bridge/device/unsavedWork.ts';
import { placeOfRef, rangeOf } from '@dovrane/engines/sheets/references.ts';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { assetWriteOutcome } from '#lib/bridge/saving/assetWrite.ts';
import {
  createPendingWriter,
  type PendingWriter,
  type WriterStatus,
} from '#lib/bridge/saving/pendingWriter.ts';
import { within } from '#lib/core/within.ts';
import type { StageHost } from '#lib/artifacts/stage.ts';
import { formulaBarText } from '../cellPlaces.ts';
import { readWorkbook } from '../engine/workbookEngine.ts';
import { lacksResults, resultEdits, withResults } from './calculation.ts';
import { roomFor, withRoom } from './columnRoom.ts';
import { writeFitting } from './fittingEdits.ts';
import { KeptEdits, keysOf } from './keptEdits.ts';
import { Recalculation } from './recalculation.svelte.ts';
import { UndoSteps } from './undoSteps.svelte.ts';

/** The version of the file on which one's own changes stand. */
export interface Base {
  bytes: Uint8Array;
  book: Workbook;
  etag: string | null;
}

/** What a session needs of the page that it is on. */
export interface SheetHost {
  readonly artifactId: string;
  readonly canWrite: boolean;
  readonly transport: Pick<StageHost['transport'], 'mediaUrl' | 'readAsset' | 'writeAsset'>;
}

const PAUSE_MS = 1500;
/** So long a save waits for what formulas give. */
const PATIENCE_MS = 5000;
const RETRY_MS = 5000;

/** An open workbook: what was typed stands over the file at once, and goes into it by itself. */
export class SheetSession {
  /** The path of the workbook; empty when there is none. */
  readonly file: string;
  readonly #host: SheetHost;
  /** As it was opened: what is taken back comes from here, also after it was saved. */
  readonly opened: Base | undefined;
  #base = $state.raw<Base | undefined>();
  #pending = $state.raw<ReadonlyMap<string, SheetEdit>>(new Map());
  conflicts = $state.raw<readonly SheetConflict[]>([]);
  #writing = $state<WriterStatus>('saved');
  /** What the last save had to leave out. */
  #left = $state.raw<readonly SheetEdit[]>([]);
  readonly steps = new UndoSteps();
  readonly formulas: Recalculation;
  readonly #writer: PendingWriter;
  readonly #kept: KeptEdits;
  readonly #stopGuarding: () => void;
  /** What is on its way to the service, and the version that it was made from. */
  #sent: { base: Base; edits: ReadonlySet<SheetEdit>; isLate: boolean } | undefined;
  #adopting: Promise<void> = Promise.resolve();

  constructor(host: SheetHost, file: string, base: Base | undefined) {
    this.file = file;
    this.#host = host;
    this.#base = base;
    this.opened = base;
    this.formulas = new Recalculation(() => {
      if (!this.#base) return undefined;
      return { ...this.#base, edits: [...this.#pending.values()], edited: this.#edited };
    }, base?.bytes);
    this.#writer = createPendingWriter({
      debounceMs: PAUSE_MS,
      initialEtag: base?.etag ?? null,
      getBytes: () => this.#bytes(),
      hashBytes: (bytes) => sha256Hex(new Uint8Array(bytes)),
      put: (bytes) => this.#put(bytes),
      onStatus: (status) => (this.#writing = status),
      onConflict: () => void this.adoptNewerWorkbook(),
    });
    this.#stopGuarding = guardUnsaved(() => this.unwritten.length > 0);
    if (base && lacksResults(base.book)) this.formulas.begin();
    this.#kept = new KeptEdits({ thing: host.artifactId, file });
    if (host.canWrite) void this.#bringBack();
  }

  get status(): WriterStatus {
    const isLeft = this.#writing === 'saved' && this.unwritten.length > 0;
    return isLeft ? 'refused' : this.#writing;
  }

  /** What the file cannot take: it stays here and on the device, and all else is stored. */
  readonly unwritten = $derived(
    this.#left.filter((edit) => this.#pending.get(editKey(edit)) === edit),
  );

  readonly #edited = $derived(
    overlaySheetEdits(this.#base?.book ?? NO_SHEETS, [...this.#pending.values()]),
  );

  /** Whoever may write has the formulas from the beginning. */
  prepare(): void {
    if (this.#host.canWrite) this.formulas.prepare();
  }

  readonly #calculated = $derived.by(() => {
    const { judged } = this.formulas;
    return judged ? withResults(this.#edited, judged) : this.#edited;
  });

  /** What columns need for the numbers that the file does not hold yet. */
  readonly #room = $derived.by(() => {
    const results = (this.formulas.judged?.results ?? []).flatMap((ofSheet, sheet) =>
      Array.from(ofSheet.keys(), (ref) => ({ sheet, ref })),
    );
    return roomFor(this.#calculated, [...this.#pending.values(), ...results]);
  });

  /** As it is shown: the file, what was typed since, and what formulas make of both. */
  readonly book = $derived(this.#base ? withRoom(this.#calculated, this.#room) : null);

  cellAt({ sheet, ref }: Pick<SheetEdit, 'sheet' | 'ref'>): WorkbookCell | undefined {
    return this.book?.sheets[sheet]?.cells.get(ref);
  }

  /** The number format of a cell, also of an empty one. */
  formatAt(cell: Pick<SheetEdit, 'sheet' | 'ref'>): string {
    const ofFile = this.#base?.book.sheets[cell.sheet]?.cells.get(cell.ref);
    return this.#pending.get(editKey(cell))?.numFmt ?? ofFile?.numFmt ?? 'General';
  }

  /** The range of a formula that fills several cells, this one among them: none can be changed alone. */
  filledAround({ sheet, ref }: Pick<SheetEdit, 'sheet' | 'ref'>): string | undefined {
    const place = placeOfRef(ref);
    return this.book?.sheets[sheet]?.cells.filledRanges.find((text) => {
      const range = rangeOf(text);
      if (!place || !range) return false;
      const { top, left, bottom, right } = range;
      const isIn = (at: number, from: number, to: number) => at >= from && at <= to;
      const isOne = top === bottom && left === right;
      return !isOne && isIn(place.row, top, bottom) && isIn(place.column, left, right);
    });
  }

  /**
   * Takes what somebody typed, in the form of files. `begunOn` is what stood in the cell when they began: where somebody
   * else has changed it meanwhile, both values are shown.
   */
  type(edit: SheetEdit, begunOn?: { cell: WorkbookCell | undefined }): void {
    const theirs = this.cellAt(edit);
    if (begunOn && !sameWriting(begunOn.cell, theirs)) {
      const met = { ...mineOf(edit), ...(theirs && { theirs }) };
      return this.#addConflicts([{ ...met, reason: 'cell' }]);
    }
    this.typeAll([edit]);
  }

  /** Several cells in one step, as they are pasted. */
  typeAll(edits: readonly SheetEdit[]): void {
    const written = new Set(edits.map(editKey));
    this.conflicts = this.conflicts.filter((one) => !written.has(editKey(one)));
    this.steps.add(edits.map((edit) => ({ before: this.#asEdit(edit), after: edit })));
    this.#change(edits);
  }

  /** Both tell which cell they have changed, or the first of several. */
  undo = () => this.#change(this.steps.back());
  redo = () => this.#change(this.steps.forth());

  /** One's own value counts, or that of the other. */
  settle(conflict: SheetConflict, keepMine: boolean): void {
    this.conflicts = this.conflicts.filter((one) => one !== conflict);
    const { mine: value, reason, theirs: _theirs, ...edit } = conflict;
    if (keepMine && reason === 'cell') this.type({ ...edit, value });
    this.#keep();
  }

  /** Somebody else has written the file: what was typed here goes on where it still fits. */
  adoptNewerWorkbook(): Promise<void> {
    return (this.#adopting = this.#adopting.then(() => this.#adopt()));
  }

  saveNow = () => this.#writer.flush();

  async close(): Promise<void> {
    await this.#writer.dispose();
    this.#stopGuarding();
    this.formulas.dispose();
    await this.#kept.leave();
  }

  /** On the device too, until the file has it. */
  #keep(): void {
    this.#kept.follow(this.#pending, this.#base?.book ?? NO_SHEETS, keysOf(this.conflicts));
  }

  async #bringBack(): Promise<void> {
    let isBack = false;
    await this.#kept.bringBack(
      () => this.#base?.book,
      ({ clean, conflicts }) => {
        const news = clean.filter((edit) => {
          const now = this.cellAt(edit);
          return !sameWriting(now, inputToCell(edit, now));
        });
        isBack ||= news.length + conflicts.length > 0;
        if (news.length > 0) this.typeAll(news);
        this.#addConflicts(conflicts);
      },
    );
    if (!isBack) return;
    const { tellWordsBack } = await import('#lib/loading/tellWordsBack.ts');
    tellWordsBack();
  }

  /** An edit that makes the cell what it is now. */
  #asEdit({ sheet, ref, numFmt }: SheetEdit): SheetEdit {
    const cell = this.cellAt({ sheet, ref });
    const name = this.book?.sheets[sheet]?.name;
    const ofFile = this.opened?.book.sheets.find((one) => one.name === name);
    const opened = { cell: ofFile?.cells.get(ref) };
    const isText = cell?.formula === undefined && !['n', 'b'].includes(cell?.type ?? 'n');
    return {
      sheet,
      ref,
      value: formulaBarText(cell),
      ...(isText && { isText }),
      ...(numFmt !== undefined && { numFmt: this.formatAt({ sheet, ref }) }),
      ...(ofFile && sameWriting(cell, opened.cell) && { opened }),
    };
  }

  #change(edits: readonly SheetEdit[]): SheetEdit | undefined {
    if (edits.length === 0) return undefined;
    const pending = new Map(this.#pending);
    for (const edit of edits) {
      const key = editKey(edit);
      // A number that follows a percentage is one too.
      const numFmt = edit.numFmt ?? pending.get(key)?.numFmt;
      pending.set(key, numFmt === undefined ? edit : { ...edit, numFmt });
    }
    this.#pending = pending;
    this.#keep();
    this.#writer.schedule();
    for (const edit of edits) this.formulas.begin(edit);
    return edits[0];
  }

  async #bytes(): Promise<Uint8Array | null> {
    if (!this.#base) return null;
    await within(PATIENCE_MS, this.formulas.settled);
    const base = this.#base;
    const { judged, failed, isRunning: isLate } = this.formulas;
    const edits = [...this.#pending.values()];
    const results = judged && !isLate ? resultEdits(this.#edited, judged) : [];
    const room = this.#room;
    const all = [...edits.map(writtenEdit), ...results].map((edit) => {
      const letters = room.get(edit.sheet)?.get(placeOfRef(edit.ref)?.column ?? 0);
      return letters === undefined ? edit : { ...edit, letters };
    });
    const isCalculated = !isLate && !failed;
    const file = await writeFitting(base.bytes, all, this.opened?.bytes, isCalculated);
    const left = keysOf(file.left);
    this.#left = edits.filter((edit) => {
      const before = base.book.sheets[edit.sheet]?.cells.get(edit.ref);
      // Taken back, there is nothing to write.
      return left.has(editKey(edit)) && !sameWriting(before, inputToCell(edit, before));
    });
    const stored = new Set(edits).difference(new Set(this.#left));
    this.#sent = { base, edits: stored, isLate };
    return file.bytes;
  }

  /** Over the version that the bytes were made from, whatever has come since. */
  async #put(bytes: Uint8Array) {
    const sent = this.#sent;
    const etag = sent?.base.etag ?? null;
    const outcome = assetWriteOutcome(
      await this.#host.transport.writeAsset(this.file, bytes, etag),
    );
    if (outcome.kind !== 'ok') return outcome;
    const book = await readWorkbook(bytes).catch(() => undefined);
    const stored = outcome.etag ?? (await sha256Hex(new Uint8Array(bytes)));
    if (book && this.#base === sent?.base) {
      this.#base = { bytes, book, etag: stored };
      // What was typed meanwhile stands over it.
      this.#pending = new Map([...this.#pending].filter(([, edit]) => !sent?.edits.has(edit)));
      this.#keep();
    }
    if (sent?.isLate) void this.formulas.settled.then(() => this.#writer.schedule());
    return outcome;
  }

  async #adopt(): Promise<void> {
    await this.#writer.settle();
    const known = this.#base?.etag ?? null;
    const newer = (await this.#isStill(known)) ? 'same' : await this.#newest();
    if (newer === 'unread') {
      // What was typed must not wait for the next piece of news.
      if (this.#pending.size > 0) setTimeout(() => void this.adoptNewerWorkbook(), RETRY_MS);
      return;
    }
    if (newer === 'same' || newer?.etag === known) this.#writer.rebase(known);
    else if (newer) this.#standOn(newer);
  }

  #standOn(newer: Base): void {
    const seen = this.book ?? NO_SHEETS;
    const before = this.#base?.book ?? NO_SHEETS;
    const { clean, conflicts } = rebaseSheetEdits(before, newer.book, [...this.#pending.values()]);
    this.#base = newer;
    this.#pending = new Map(clean.map((edit) => [editKey(edit), edit]));
    this.conflicts = this.conflicts.map((one) => renewed(one, before, newer.book));
    this.#addConflicts(conflicts);
    this.#keep();
    this.steps.keep(
      ({ sheet, ref }) =>
        sameSheet(seen, newer.book, sheet) &&
        sameWriting(seen.sheets[sheet]?.cells.get(ref), this.#edited.sheets[sheet]?.cells.get(ref)),
    );
    this.#writer.rebase(newer.etag);
    if (clean.length > 0) this.#writer.schedule();
    this.formulas.forget();
    if (clean.length > 0 || lacksResults(newer.book)) this.formulas.begin();
    else this.prepare();
  }

  #addConflicts(news: readonly SheetConflict[]): void {
    const known = new Set(news.map(editKey));
    this.conflicts = [...this.conflicts.filter((one) => !known.has(editKey(one))), ...news];
  }

  /** Asks before a long file is read again: one's own save is no news. */
  async #isStill(etag: string | null): Promise<boolean> {
    const address = this.#host.transport.mediaUrl(this.file);
    const answer = await fetch(address, { method: 'HEAD' }).catch(() => undefined);
    return etag !== null && answer?.headers.get('ETag') === quoteEtag(etag);
  }

  async #newest(): Promise<Base | 'unread' | undefined> {
    try {
      const bytes = await this.#host.transport.readAsset(this.file);
      const book = bytes && (await readWorkbook(bytes).catch(() => undefined));
      return book ? { bytes, book, etag: await sha256Hex(bytes) } : undefined;
    } catch {
      return 'unread';
    }
  }
}

const NO_SHEETS: Workbook = { sheets: [], date1904: false };

/** An older conflict, over what the others have written since. */
function renewed(conflict: SheetConflict, before: Workbook, newer: Workbook): SheetConflict {
  if (conflict.reason === 'sheet') return conflict;
  const { theirs: _theirs, ...mine } = conflict;
  const { sheet, ref } = mine;
  if (!sameSheet(before, newer, sheet)) return { ...mine, reason: 'sheet' };
  const theirs = newer.sheets[sheet]?.cells.get(ref);
  return { ...mine, ...(theirs && { theirs }) };
}
