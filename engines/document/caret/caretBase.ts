import type { Active } from '../commands/activeText.ts';
import type { EditorCommands } from '../commands/editorCommands.ts';
import type { TextEnd } from '../commands/selection.ts';
import type { CrdtEditor } from '../crdtEditor.ts';
import type { PageRenderer } from '../pages/pageRenderer.ts';
import type { Caret } from '../pages/textPlaces.ts';
import type { FormFieldRecord, NoteRecord, TableRecord } from '../records.ts';
import type { CaretState, OpenNote, Refused } from './caretState.ts';
import { fieldAt } from './fields.ts';
import { caretOf } from './lineEdge.ts';
import { lookAt } from './lookAt.ts';
import { StepPlaces, type CaretPlace } from './stepPlaces.ts';

/**
 * Where the caret is in a document that is laid out, and how things stand there. Runs commands, and tells everybody after
 * each change.
 */
export class CaretBase {
  readonly crdt: CrdtEditor;
  readonly engine: EditorCommands;
  readonly view: PageRenderer;
  /** "margin" while a header or a footer is edited. */
  placeNow: () => CaretState['place'] = () => 'body';
  /** Rises whenever the document or its layout has changed. */
  revision = 0;
  readonly #onEdit: (changed: number | undefined) => void;
  readonly #listeners = new Set<(state: CaretState) => void>();
  protected shownPage = 0;
  #refused: { reason: Refused; key: string } | null = null;
  protected fieldKey: string | null = null;
  /** Kept while one goes from line to line. */
  protected column: number | null = null;
  protected openedNote: string | null = null;
  readonly #steps = new StepPlaces();
  /** When each page was last laid out. */
  readonly #painted: number[] = [];
  #state: CaretState;

  constructor(
    document: CrdtEditor,
    commands: EditorCommands,
    view: PageRenderer,
    onEdit: (changed: number | undefined) => void = () => {},
  ) {
    this.crdt = document;
    this.engine = commands;
    this.view = view;
    this.#onEdit = onEdit;
    this.#state = this.#look();
  }

  get state(): CaretState {
    return this.#state;
  }

  subscribe(listener: (state: CaretState) => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  // How things stand

  protected publish(): void {
    const { refused } = this.engine;
    if (refused) this.#refused = { reason: refused, key: this.#selectionKey() };
    this.engine.refused = null;
    this.#state = this.#look();
    for (const listener of this.#listeners) listener(this.#state);
  }

  /** For an act that first moves the selection; nobody is told. */
  protected lookAgain(): CaretState {
    this.#state = this.#look();
    return this.#state;
  }

  protected get at(): Active | undefined {
    const block = this.engine.editorActiveBlock();
    if (block < 0) return undefined;
    const [, row, col] = this.engine.editorActiveCell().split(':').map(Number);
    return { block, cell: row === undefined || col === undefined ? null : { row, col } };
  }

  #selectionKey(): string {
    const { engine } = this;
    return [
      engine.editorActiveCell(),
      engine.editorActiveBlock(),
      ...engine.editorSelectionRange(),
      ...Object.values(engine.editorSelectionEnd()),
    ].join();
  }

  protected fieldsNow(): FormFieldRecord[] {
    const at = this.at;
    const isWithin = at && !at.cell && this.engine.editorSelectionEnd().block === at.block;
    return isWithin ? JSON.parse(this.crdt.formFieldsJson(at.block) || '[]') : [];
  }

  protected points(): [number, number] {
    const { activeText: text } = this.engine;
    const range = this.engine.editorSelectionRange().toSorted((one, other) => one - other);
    return [text?.fromBytes(range[0] ?? 0) ?? 0, text?.fromBytes(range[1] ?? 0) ?? 0];
  }

  #look(): CaretState {
    const at = this.at;
    const field = fieldAt(this.fieldsNow(), this.points(), this.fieldKey);
    this.fieldKey = field?.key ?? null;
    // What goes over paragraphs is looked at when somebody changes it.
    const isHere = this.engine.editorSelectionEnd().block === at?.block;
    const readOnly = isHere && (this.crdt.blockReadOnly(at.block) || field?.readOnly === true);
    this.#forgetRefusal(readOnly, field !== undefined, at);
    return {
      ...lookAt(this.engine, at),
      page: Math.min(this.shownPage, this.view.pageCount() - 1),
      pageCount: this.view.pageCount(),
      note: this.#openNote(),
      readOnly,
      place: this.placeNow(),
      refused: this.#refused?.reason ?? null,
      cell: at?.cell ? { ...at.cell, ...this.dims(at.block) } : null,
      field: field
        ? {
            key: field.key,
            name: field.name,
            kind: field.kind,
            placeholder: field.placeholder
              ? (this.engine.activeText?.slice(field.from, field.to) ?? '')
              : '',
            readOnly: field.readOnly,
          }
        : null,
    };
  }

  /** A reason is shown for as long as it holds. */
  #forgetRefusal(readOnly: boolean, isInField: boolean, at: Active | undefined): void {
    const { reason, key } = this.#refused ?? {};
    const hasMoved = key !== this.#selectionKey();
    const isOver =
      (reason === 'readOnly' && !readOnly && hasMoved) ||
      (reason === 'sectionEnd' && hasMoved) ||
      (reason === 'lineBreak' && !isInField) ||
      (reason === 'trackedTable' && ((!at?.cell && hasMoved) || !this.engine.editorTrackOn()));
    if (isOver) this.#refused = null;
  }

  protected refuse(reason: Refused): void {
    this.#refused = { reason, key: this.#selectionKey() };
    this.publish();
  }

  // Changing

  /**
   * Runs commands; `record` when they change something. Letters alone change no other paragraph, as all else can: a list
   * counts on.
   */
  run(step: (commands: EditorCommands) => void, record: boolean, isLetters = false): void {
    const before = this.crdt.blockCount();
    const block = this.engine.editorActiveBlock();
    const isHere = this.engine.editorSelectionEnd().block === block;
    const place = this.#place();
    step(this.engine);
    if (!record) return this.publish();
    const isSame = this.crdt.blockCount() === before && this.engine.editorActiveBlock() === block;
    const isWithin = isLetters && isHere && isSame;
    this.#steps.keep(this.engine.editorTopSteps().undo, place, this.#place());
    this.changed(isWithin && block >= 0 ? block : undefined);
  }

  protected changed(block: number | undefined): void {
    this.#layOut(block);
    this.column = null;
    this.follow();
    this.#onEdit(block);
    this.publish();
  }

  #layOut(block?: number): void {
    const { from, to } = this.view.relayout(block);
    this.revision += 1;
    for (let page = from; page < to; page += 1) this.#painted[page] = this.revision;
  }

  /** Another number whenever the page must be painted again. */
  revisionOf(page: number): number {
    return this.#painted[page] ?? 0;
  }

  /** Everything anew, as when fonts or pictures have come. */
  relayout(): void {
    this.#layOut();
    this.publish();
  }

  /** Where the caret stands, in pixels of its page. */
  caretBox(): Caret | undefined {
    const place = this.placeOfCaret();
    return place && caretOf(this.view, place.at, place.byte);
  }

  /** In the outermost cell of a table that is chosen as a whole. */
  protected placeOfCaret(): { at: Active; byte: number } | undefined {
    const at = this.at;
    const { block, byte } = this.engine.editorSelectionEnd();
    if (!at || block === at.block) return at && { at, byte: this.engine.editorSelectionRange()[1] };
    if (this.crdt.blockKind(block) !== 'table') return { at: { block, cell: null }, byte };
    const { cells }: TableRecord = JSON.parse(this.crdt.tableGridJson(block));
    const { r: row, ci: col } = cells.at(block > at.block ? -1 : 0) ?? { r: 0, ci: 0 };
    return { at: { block, cell: { row, col } }, byte: 0 };
  }

  /** The page on which the caret stands is the current one. */
  protected follow(): void {
    this.shownPage = this.caretBox()?.page ?? this.shownPage;
  }

  undo(): void {
    const { undo } = this.engine.editorTopSteps();
    this.engine.undo();
    this.#goBack(this.#steps.of(undo)?.before);
  }

  redo(): void {
    const { redo } = this.engine.editorTopSteps();
    this.engine.redo();
    this.#goBack(this.#steps.of(redo)?.after);
  }

  /** To where the step was made. */
  #goBack(place: CaretPlace | undefined): void {
    if (place && this.crdt.blockKind(place.at.block) === (place.at.cell ? 'table' : 'paragraph')) {
      this.enterText(place.at);
      this.engine.editorSetSelection(...place.range);
      if (place.end.block !== place.at.block) this.engine.editorExtendTo(place.end);
    }
    this.changed(undefined);
  }

  #place(): CaretPlace | undefined {
    const at = this.at;
    const { engine } = this;
    return at && { at, range: engine.editorSelectionRange(), end: engine.editorSelectionEnd() };
  }

  #openNote(): OpenNote | null {
    if (this.openedNote === null) return null;
    const notes: NoteRecord[] = JSON.parse(this.crdt.footnotesJson() || '[]');
    const note = notes.find(({ id }) => id === this.openedNote);
    return note ? { id: note.id, number: note.number, text: note.text } : null;
  }

  protected dims(block: number): { rows: number; cols: number } {
    const [rows = 0, cols = 0] = (this.crdt.tableDims(block) || '0,0').split(',').map(Number);
    return { rows, cols };
  }

  // Places

  /** In bytes of a paragraph or of a cell. */
  select(block: number, from: number, to: number, cell: Active['cell'] = null): void {
    this.enterText({ block, cell });
    this.engine.editorSetSelection(from, to);
    this.column = null;
    this.follow();
    this.publish();
  }

  /** What is chosen goes on to a place in another paragraph. */
  extendTo(end: TextEnd): void {
    this.engine.editorExtendTo(end);
    this.follow();
    this.publish();
  }

  showPage(page: number): void {
    this.shownPage = Math.min(Math.max(page, 0), this.view.pageCount() - 1);
    this.publish();
  }

  protected enterText({ block, cell }: Active): void {
    if (cell) this.engine.enterEditCell(block, cell.row, cell.col);
    else this.engine.enterEdit(`blk:${block}`);
  }

  protected paragraphFrom(from: number, step: 1 | -1): number | undefined {
    for (let block = from; block >= 0 && block < this.crdt.blockCount(); block += step) {
      if (this.crdt.blockKind(block) === 'paragraph') return block;
    }
    return undefined;
  }

  ensureCaret({ page, y }: { page: number; y: number } = { page: 0, y: 0 }): void {
    if (!this.at) {
      let last: number | undefined;
      let found: number | undefined;
      for (let block = 0; block < this.crdt.blockCount() && found === undefined; block += 1) {
        const origin =
          this.crdt.blockKind(block) === 'paragraph' ? this.view.blockOrigin(block) : undefined;
        if (!origin) continue;
        last = block;
        if (origin.page > page || (origin.page === page && origin.y >= y)) found = block;
      }
      const block = found ?? last;
      if (block !== undefined) {
        this.enterText({ block, cell: null });
        this.shownPage = this.view.blockOrigin(block)?.page ?? 0;
      }
    }
    this.publish();
  }
}
