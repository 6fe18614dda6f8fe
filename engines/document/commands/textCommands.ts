import type { FormFieldRecord, NoteRecord } from '../records.ts';
import type { ActiveText } from './activeText.ts';
import { ChosenText } from './chosenText.ts';
import { CodePoints } from '../../text/codePoints.ts';
import { attributesOf, fullLook } from './textLook.ts';
import type { Spot } from '../writing/editAcross.ts';

/** Writes in the place of what is chosen. */
export class TextCommands extends ChosenText {
  // Writing

  /** `joins` when it goes on with the typing before it, as the letters that a composition puts in place of others do. */
  editorInsert(text: string, joins?: boolean): void {
    const active = this.text;
    if (!active || text === '') return;
    if (this.far) return this.#insertOverAll(text);
    this.refused = null;
    const { block, cell } = active.at;
    const isTyping = !text.includes('\n');
    const [from, to] = this.range();
    if (this.cutsThing()) return void this.refuse('readOnly');
    const goesOn = isTyping && (joins ?? from === to);
    if (cell) {
      this.step(goesOn, isTyping);
      if (this.#editCell(from, to, text) && isTyping) this.#dress(from, text);
      return;
    }
    if (this.isTracking && isTyping) {
      this.step();
      this.#insertTracked(block, from, to, text);
      return;
    }
    this.step(goesOn, isTyping);
    if (isTyping && from !== to) {
      if (!this.replaceLetters(block, [from, to], text)) return void this.refuse('readOnly');
      this.reread();
      this.put(from + new CodePoints(text).count);
      return this.#dress(from, text, false);
    }
    if (!this.removeSelection()) return;
    if (text.startsWith('\n')) {
      if (!this.document.splitBlock(block, from)) return void this.refuse('readOnly');
      this.enter({ block: block + 1, cell: null });
      const rest = text.slice(1);
      if (rest !== '') this.editorInsert(rest);
      return;
    }
    const insert = () => this.document.insertText(block, from, text);
    if (!insert() && !(this.document.ensureEditable(block) && insert())) {
      return void this.refuse('readOnly');
    }
    this.reread();
    this.put(from + new CodePoints(text).count);
    if (isTyping) this.#dress(from, text);
  }

  /** The new letters look like the first of those that go. */
  #insertOverAll(text: string): void {
    const isTyping = !text.includes('\n');
    const [first] = this.chosen();
    this.inOneStep(() => {
      if (!(isTyping ? this.eraseAcross() : this.removeSelection())) return;
      const { refused } = this;
      if (first && isTyping) this.nextLook = fullLook(first);
      this.editorInsert(text);
      this.refused ??= refused;
    }, isTyping);
  }

  /** What goes over paragraphs; false when nothing did. */
  protected eraseAcross(): boolean {
    const ends = this.isTracking && this.ends();
    if (!ends) return this.removeSelection();
    const [from, to] = ends;
    const stays = this.document.trackDeleteAcross(from, to, this.now());
    this.refused = stays ?? null;
    if (stays && stays !== 'trackedTable') return false;
    this.#enterFirst(from, to);
    return true;
  }

  /** Where a selection began, or behind the table with which it did. */
  #enterFirst(from: Spot, to: Spot): void {
    const isText = this.document.blockKind(from.block) === 'paragraph';
    const { block, at } = isText ? from : { block: to.block, at: 0 };
    this.enter({ block, cell: null }, at);
  }

  /** The new letters look like the first of those that go, and stay in its form field. */
  protected replaceLetters(
    block: number,
    [from, to]: readonly [number, number],
    text: string,
  ): boolean {
    const { document } = this;
    const isLocked = this.fields(block).some(
      (field) => field.readOnly && from < field.to && to > field.from,
    );
    if (isLocked) return false;
    const isThing = document.insideAt(block, from + 1)[0] > 0;
    if (text === '' || isThing) {
      const isGone = document.deleteText(block, from, to - from);
      return isGone && (text === '' || document.insertText(block, from, text));
    }
    if (to - from > 1 && !document.deleteText(block, from + 1, to - from - 1)) return false;
    return document.insertText(block, from + 1, text) && document.deleteText(block, from, 1);
  }

  /** Lines that become paragraphs; the first goes on where the caret is. */
  editorInsertLines(lines: readonly string[]): void {
    const [first = '', ...others] = lines;
    const last = others.at(-1);
    this.inOneStep(() => {
      if (first !== '') this.editorInsert(first);
      const at = this.text?.at;
      if (!at || last === undefined || this.refused || !this.removeSelection()) return;
      const [point] = this.range();
      if (!this.document.splitBlock(at.block, point, others)) return void this.refuse('readOnly');
      this.enter({ block: at.block + others.length, cell: null }, new CodePoints(last).count);
    });
  }

  #insertTracked(block: number, from: number, to: number, text: string): void {
    const now = this.now();
    const isDone =
      (from === to || this.document.trackDelete(block, from, to, now)) &&
      this.document.trackInsert(block, from, text, now);
    if (!isDone) return void this.refuse('readOnly');
    this.reread();
    this.put(from + new CodePoints(text).count);
    this.#dress(from, text, false);
  }

  /** False when something in it may not go. */
  protected removeSelection(): boolean {
    const ends = this.ends();
    if (ends) {
      const stays = this.document.deleteAcross(...ends);
      if (stays) return this.refuse(stays);
      this.enter({ block: ends[0].block, cell: null }, ends[0].at);
      return true;
    }
    const [from, to] = this.whole(this.range());
    const block = this.text?.at.block;
    if (from === to || block === undefined) return true;
    const before = this.text?.points.count;
    this.document.deleteText(block, from, to - from, from === 0 && to === before);
    this.reread();
    if (this.text?.points.count === before) return this.refuse('readOnly');
    this.put(from);
    return true;
  }

  /** At the beginning of a line, letters look like the text before which they stand; then as they were chosen to. */
  #dress(at: number, text: string, carries = true): void {
    const active = this.text;
    const end = at + new CodePoints(text).count;
    const before = active?.points.slice(at - 1, at);
    const begins = carries && (at === 0 || before === '\n' || before === '\v');
    const behind = active?.points.toBytes(end) ?? 0;
    const isLast = behind >= (active?.points.byteLength ?? 0);
    const [run] = (begins && !isLast && active?.runsIn(behind, behind + 1)) || [];
    const isRaised = active && !begins && this.#isBehindNote(active, at, behind);
    const look = {
      ...(run && !run.eq && attributesOf(run)),
      ...(isRaised && { superscript: 'false' }),
      ...this.nextLook,
    };
    this.nextLook = {};
    for (const [key, value] of Object.entries(look)) active?.format(at, end, key, value);
  }

  /** The number of a note is raised, and what is written behind it is not. */
  #isBehindNote(text: ActiveText, at: number, end: number): boolean {
    const start = text.points.toBytes(at);
    const [before] = text.runsIn(text.points.toBytes(at - 1), start);
    return text.runsIn(start, end)[0]?.va === 1 && before?.va !== 1;
  }

  /** Changes the cell that is written in. */
  #editCell(from: number, to: number, text: string): boolean {
    const { at, points } = this.text ?? {};
    if (!at?.cell || !points) return false;
    if (this.isTracking) return this.refuse('trackedTable');
    const { block } = at;
    const { row, col } = at.cell;
    const document = this.document;
    const removed = points.slice(from, to);
    const edit = () => {
      if (text === '\n' && from === to) return document.cellSplitParagraph(block, row, col, from);
      if (text === '' && removed === '\n')
        return document.cellMergeParagraph(block, row, col, from);
      if (text.includes('\n') || removed.includes('\n')) {
        return document.cellReplaceRange(block, row, col, from, to, text);
      }
      const isCleared = from === to || document.cellDelete(block, row, col, from, to - from);
      return isCleared && (text === '' || document.cellInsert(block, row, col, from, text));
    };
    const isDone = edit();
    this.reread();
    if (!isDone) return this.refuse('readOnly');
    this.put(from + new CodePoints(text).count);
    return true;
  }

  protected fields(block: number): FormFieldRecord[] {
    return JSON.parse(this.document.formFieldsJson(block) || '[]');
  }

  editorInsertInField(key: string, text: string): boolean {
    const { at } = this.text ?? {};
    if (!at || at.cell) return false;
    const { block } = at;
    this.step(!this.isTracking);
    const [from, to] = this.range();
    const now = this.now();
    if (from !== to) {
      if (!this.isTracking) {
        if (!this.removeSelection()) return false;
      } else if (!this.document.trackDelete(block, from, to, now)) return this.refuse('readOnly');
    }
    const field = this.fields(block).find((one) => one.key === key);
    if (!field) return false;
    const place = field.placeholder ? 0 : Math.max(0, from - field.from);
    const isDone = this.isTracking
      ? this.document.trackInsertInField(block, key, place, text, now)
      : this.document.insertInField(block, key, place, text);
    this.reread();
    if (isDone) this.put(field.from + place + new CodePoints(text).count);
    return isDone;
  }

  editorBackspace(): void {
    this.#erase(-1);
  }

  editorDelete(): void {
    this.#erase(1);
  }

  #erase(step: 1 | -1): void {
    const active = this.text;
    if (!active) return;
    this.refused = null;
    this.step();
    if (this.far) return void this.eraseAcross();
    const { block, cell } = active.at;
    const [start, end] = this.range();
    const isEmpty = start === end;
    // A picture goes like a letter behind the caret, and one that has its paragraph for itself by either key.
    const isAtPicture = isEmpty && (step === 1 || active.points.count === 0);
    const date = this.isTracking ? this.now() : undefined;
    if (isAtPicture && !(cell && date) && this.document.deletePicture(active.at, start, date)) {
      return this.reread();
    }
    const [from, to] = this.whole([
      isEmpty && step === -1 ? Math.max(0, start - 1) : start,
      isEmpty && step === 1 ? Math.min(active.points.count, end + 1) : end,
    ]);
    if (cell) {
      if (from !== to) this.#editCell(from, to, '');
      return;
    }
    if (this.isTracking && (from !== to || step === 1)) {
      if (from === to) return;
      if (!this.document.trackDelete(block, from, to, this.now()))
        return void this.refuse('readOnly');
      this.reread();
      // Nothing is left to pass over when somebody takes back what they proposed.
      const isMarked = this.text?.points.count === active.points.count;
      return this.put(step === 1 && isEmpty && isMarked ? to : from);
    }
    if (!isEmpty) return void this.removeSelection();
    if (step === 1) {
      const note = this.#noteAt(block, start);
      if (note) {
        this.document.deleteFootnote(note);
        return this.reread();
      }
    }
    if (from !== to) {
      this.editorSetSelection(active.points.toBytes(from), active.points.toBytes(to));
      return void this.removeSelection();
    }
    this.#join(block, step);
  }

  #noteAt(block: number, point: number): string | undefined {
    const byte = this.text?.points.toBytes(point);
    const notes: NoteRecord[] = JSON.parse(this.document.footnotesJson() || '[]');
    return notes.find((note) => note.block === block && note.row === undefined && note.off === byte)
      ?.id;
  }

  /** With the paragraph before or behind; an empty one beside something else goes. */
  #join(block: number, step: 1 | -1): void {
    const other = block + step;
    if (other < 0 || other >= this.document.blockCount()) return;
    if (this.document.blockKind(other) === 'paragraph') {
      const at = this.document.mergeBlock(Math.max(block, other));
      if (at < 0) return void this.refuse('readOnly');
      return this.enter({ block: Math.min(block, other), cell: null }, at);
    }
    if ((this.text?.points.count ?? 0) > 0 || !this.document.deleteBlock(block)) return;
    const next = Math.min(block, this.document.blockCount() - 1);
    if (this.document.blockKind(next) === 'paragraph') this.enter({ block: next, cell: null });
    else this.text = undefined;
  }
}
