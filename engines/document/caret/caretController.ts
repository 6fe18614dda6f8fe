import type { Decoration } from '../canvas/paintDecorations.ts';
import type { EditorCommands } from '../commands/editorCommands.ts';
import { textOfLine, type StyledLine } from '../commands/styledLines.ts';
import type { CrdtEditor } from '../crdtEditor.ts';
import type { ListRecord, SectionRecord } from '../records.ts';
import { CaretFinding } from './caretFinding.ts';
import { crossedField, fieldAt } from './fields.ts';
import { normalizePastedText } from '../../text/normalizePastedText.ts';
import { overlayBoxes } from './overlayBoxes.ts';

const TABLE_ACTS = {
  'row-above': (document: CrdtEditor, block: number, row: number) =>
    document.tableInsertRow(block, row, false),
  'row-below': (document: CrdtEditor, block: number, row: number) =>
    document.tableInsertRow(block, row, true),
  'col-left': (document: CrdtEditor, block: number, _: number, col: number) =>
    document.tableInsertCol(block, col, false),
  'col-right': (document: CrdtEditor, block: number, _: number, col: number) =>
    document.tableInsertCol(block, col, true),
  'delete-row': (document: CrdtEditor, block: number, row: number) =>
    document.tableDeleteRow(block, row),
  'delete-col': (document: CrdtEditor, block: number, _: number, col: number) =>
    document.tableDeleteCol(block, col),
};
export type TableAct = keyof typeof TABLE_ACTS;

/** The caret and the selection on pages that are laid out: what people do there with keys, pointer and ribbon. */
export class CaretController extends CaretFinding {
  type(text: string): void {
    const { field } = this.state;
    if (this.state.readOnly) return this.refuse('readOnly');
    if (field) this.run((commands) => commands.editorInsertInField(field.key, text), true, true);
    else this.run((commands) => commands.editorInsert(text), true, true);
  }

  enter(): void {
    if (this.state.readOnly) this.refuse('readOnly');
    else if (this.state.field) this.refuse('lineBreak');
    else if (!this.#endList()) this.run((commands) => commands.editorInsert('\n'), true);
  }

  /** What follows the caret begins a page. In a table it stays on its own. */
  endPage(): void {
    if (this.state.readOnly) return this.refuse('readOnly');
    if (this.state.field || this.at?.cell) return this.enter();
    this.run((commands) => {
      commands.inOneStep(() => {
        commands.editorInsert('\n');
        if (!commands.refused) commands.editorApplyParaProp('newPage', 'true');
      });
    }, true);
  }

  /** An empty entry leads out of its list, level by level. */
  #endList(): boolean {
    const { list } = this.state;
    const isWritten = this.state.span !== null || this.engine.activeText?.text !== '';
    if (list === '' || this.at?.cell || isWritten) return false;
    const { lvl }: ListRecord = JSON.parse(this.engine.editorListInfo());
    if (lvl > 0) return this.changeListLevel(-1);
    this.run((commands) => commands.editorApplyList(list), true);
    return true;
  }

  /**
   * Writes in the place of the selection and of some letters beside it, as keyboards do that complete words or compose
   * letters. Counted in units of strings.
   */
  typeOver({ back, ahead }: { back: number; ahead: number }, text: string): void {
    const points = this.engine.activeText;
    if (!points) return;
    const units = (byte: number) => points.toUnits(points.fromBytes(byte));
    const [start = 0, end = 0] = this.engine
      .editorSelectionRange()
      .map(units)
      .toSorted((one, other) => one - other);
    // What goes over paragraphs goes as a whole, whatever the field holds of it.
    const isAcross = this.state.end.block !== this.state.block;
    if ((back > 0 || ahead > 0) && !isAcross) {
      const bytes = (unit: number) => points.toBytes(points.fromUnits(unit));
      this.engine.editorSetSelection(bytes(Math.max(0, start - back)), bytes(end + ahead));
      this.lookAgain();
    }
    if (text === '') this.delete();
    else if (this.state.readOnly || this.state.field) this.type(text);
    else
      this.run(
        (commands) => commands.editorInsert(text, back > 0 || ahead > 0 || undefined),
        true,
        true,
      );
  }

  /** Line by line; a field takes it as one line. */
  paste(text: string): void {
    const clean = normalizePastedText(text);
    if (clean === '') return;
    if (this.state.field || !clean.includes('\n')) return this.type(clean.replaceAll(/\n+/g, ' '));
    if (this.state.readOnly) return this.refuse('readOnly');
    this.run((commands) => {
      if (this.at?.cell) commands.editorInsert(clean);
      else commands.editorInsertLines(clean.split('\n'));
    }, true);
  }

  /** With the looks that it has elsewhere, where they can go. */
  pasteStyled(lines: readonly StyledLine[]): void {
    const cleaned = (runs: StyledLine['runs']) =>
      runs.map((run) => ({ ...run, text: normalizePastedText(run.text) }));
    const clean = lines.map(({ row, ...line }) => ({
      ...line,
      runs: cleaned(line.runs),
      ...(row && { row: { ...row, cells: row.cells.map(cleaned) } }),
    }));
    const { field, readOnly } = this.state;
    const isInText = !field && !readOnly && this.at;
    const text = clean.map(textOfLine).join('\n');
    if (!isInText) this.paste(text);
    else if (isInText.cell || this.engine.editorTrackOn()) {
      this.run((commands) => {
        commands.inOneStep(() => {
          if (isInText.cell) commands.editorInsert(text);
          else commands.editorInsertLines(text.split('\n'));
          if (!commands.refused) commands.editorPutThings(clean);
        });
      }, true);
    } else this.run((commands) => commands.editorInsertStyled(clean), true);
  }

  /** What `moveWord` would pass over. */
  eraseWord(direction: 'left' | 'right'): void {
    if (!this.state.span) {
      // A word ends with its paragraph.
      this.engine.editorMove(direction === 'left' ? 'wordLeft' : 'wordRight', true);
      this.lookAgain();
    }
    if (direction === 'left') this.backspace();
    else this.delete();
  }

  backspace(): void {
    this.#erase('left', (commands) => commands.editorBackspace());
  }

  delete(): void {
    this.#erase('right', (commands) => commands.editorDelete());
  }

  #erase(direction: 'left' | 'right', erase: (commands: EditorCommands) => void): void {
    if (this.state.readOnly) return this.refuse('readOnly');
    const [start, end] = this.points();
    const fields = start === end ? this.fieldsNow() : [];
    const current = fieldAt(fields, [start, end], this.fieldKey);
    // What is empty stays, and so does what stands beyond its edge; from outside one first goes in.
    if (current?.placeholder) return this.publish();
    const crossed = crossedField(fields, current, start, direction);
    if (!crossed) return this.run(erase, true, true);
    if (!current) this.fieldKey = crossed.key;
    this.publish();
  }

  toggle(attribute: 'bold' | 'italic' | 'underline' | 'strike'): void {
    const value = String(!this.state[attribute]);
    const isChosen = this.state.span !== null;
    this.run((commands) => commands.editorApplyToSelection(attribute, value), isChosen);
  }

  /** One level in or out; false where there is no list. */
  changeListLevel(step: 1 | -1): boolean {
    if (this.state.list === '') return false;
    this.run((commands) => commands.editorNudgeListLevel(step), true);
    return true;
  }

  // Notes

  /** A new one at the caret, opened to be written. */
  insertFootnote(): void {
    this.land();
    const at = this.at;
    const text = this.engine.activeText;
    if (!at || at.cell || !text) return;
    if (this.state.readOnly) return this.refuse('readOnly');
    const point = text.fromBytes(Math.max(...this.engine.editorSelectionRange()));
    this.run((commands) => {
      commands.inOneStep(() => {
        const id = this.crdt.insertFootnote(at.block, point);
        if (id !== '') this.openedNote = id;
      });
    }, true);
    // The first note of a document takes room on a page that had none for notes.
    this.relayout();
  }

  openNote(id: string): void {
    this.openedNote = id;
    this.publish();
  }

  closeNote(): void {
    this.openedNote = null;
    this.publish();
  }

  writeNote(text: string): void {
    const id = this.openedNote;
    if (id !== null) this.run((commands) => commands.editorSetFootnoteText(id, text), true);
  }

  deleteNote(): void {
    const id = this.openedNote;
    if (id === null) return;
    this.openedNote = null;
    this.run((commands) => commands.inOneStep(() => this.crdt.deleteFootnote(id)), true);
  }

  /** Of the section that a page belongs to; false where no room would be left for text. */
  setMargins(page: number, { left, right }: { left: number; right: number }): boolean {
    const section = this.view.pageSectionAt(page);
    const records: SectionRecord[] = JSON.parse(this.crdt.sectionsJson());
    const { mt, mb } = records[section] ?? {};
    if (mt === undefined || mb === undefined) return false;
    let isDone = false;
    this.run((commands) => {
      commands.inOneStep(() => {
        isDone = this.crdt.setSectionMarginsPx(section, mt, mb, left, right);
      });
    }, true);
    return isDone;
  }

  // Tables

  /** Behind the paragraph that is written in, or in the place of an empty one; one goes on in its first cell. */
  insertTable(rows: number, columns: number): boolean {
    this.land();
    const at = this.at;
    if (!at || at.cell) return false;
    let isDone = false;
    this.run((commands) => {
      let block = at.block + 1;
      commands.inOneStep(() => {
        isDone = this.crdt.insertTable(at.block, rows, columns);
        if (isDone && this.#isSpare(at.block) && this.crdt.deleteBlock(at.block)) block = at.block;
      });
      if (isDone) this.enterText({ block, cell: { row: 0, col: 0 } });
    }, true);
    return isDone;
  }

  /** Nothing stands there. The first paragraph stays: one could write nothing above the table. */
  #isSpare(block: number): boolean {
    const { crdt } = this;
    const drawings = [crdt.paragraphImagesJson(block), crdt.paragraphShapesJson(block)];
    const isEmpty = crdt.paragraphText(block) === '' && drawings.every((json) => json === '[]');
    return block > 0 && isEmpty;
  }

  moveToCell(direction: 'next' | 'previous'): boolean {
    const at = this.at;
    const { rows, cols } = at?.cell ? this.dims(at.block) : { rows: 0, cols: 0 };
    if (!at?.cell || rows === 0 || cols === 0) return false;
    const { block } = at;
    const { row, col } = at.cell;
    const index = row * cols + col;
    if (direction === 'previous' && index === 0) return true;
    const isLast = direction === 'next' && index === rows * cols - 1;
    const next = direction === 'next' ? index + 1 : index - 1;
    const go = () => {
      this.enterText({ block, cell: { row: Math.floor(next / cols), col: next % cols } });
      this.engine.editorSetSelection(0, Infinity);
    };
    this.run((commands) => {
      if (isLast) commands.checkpoint();
      if (!isLast || this.crdt.tableInsertRow(block, row, true)) go();
    }, isLast);
    return true;
  }

  tableAct(act: TableAct): boolean {
    const at = this.at;
    if (!at?.cell) return false;
    const { block } = at;
    const { row, col } = at.cell;
    let isDone = false;
    this.run((commands) => {
      commands.checkpoint();
      isDone = TABLE_ACTS[act](this.crdt, block, row, col);
      if (!isDone) return;
      const { rows, cols } = this.dims(block);
      this.enterText({
        block,
        cell: {
          row: Math.min(row, Math.max(rows, 1) - 1),
          col: Math.min(col, Math.max(cols, 1) - 1),
        },
      });
    }, true);
    return isDone;
  }

  // Proposed changes

  /** Decides one of them, or all. */
  resolveRevisions(accept: boolean, id?: string): void {
    const at = this.at;
    const range = this.engine.editorSelectionRange();
    this.engine.inOneStep(() => {
      if (id === undefined) this.crdt.resolveAllRevisions(accept);
      else this.crdt.resolveRevision(id, accept);
    });
    if (at) {
      const isThere = this.crdt.blockKind(at.block) === (at.cell ? 'table' : 'paragraph');
      this.enterText(isThere ? at : { block: this.paragraphFrom(0, 1) ?? 0, cell: null });
      if (isThere) this.engine.editorSetSelection(...range);
    }
    this.changed(undefined);
  }

  // What lies over a page

  /** In the order in which it is painted. `marks` are proposed changes. */
  zones(page: number, marks: readonly Decoration[] = []): Decoration[] {
    return overlayBoxes(this, page, marks);
  }
}
