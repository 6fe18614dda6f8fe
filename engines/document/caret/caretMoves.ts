import type { Active } from '../commands/activeText.ts';
import { CodePoints } from '../../text/codePoints.ts';
import type { FormFieldRecord } from '../records.ts';
import type { TextEnd } from '../commands/selection.ts';
import { CaretBase } from './caretBase.ts';
import { endBeside, endOfAll, endOnNextLine } from './extending.ts';
import { crossedField, fieldAt } from './fields.ts';
import { caretOf, lineEdgeOffset } from './lineEdge.ts';

/** Where a press puts the caret, and where a key moves it. */
export class CaretMoves extends CaretBase {
  /** Where a selection began that is drawn: at a word, which stays chosen on whichever side one goes on. */
  #drag: (Active & { byte: number; to: number }) | null = null;

  pointAt(page: number, x: number, y: number, extend = false): boolean {
    this.engine.checkpoint();
    this.column = null;
    const hit = this.view.hitTest(page, x, y);
    if (!hit) return false;
    const { block, row, col = 0, byte } = hit;
    const at: Active = { block, cell: row === undefined ? null : { row, col } };
    const now = this.at;
    const isSame = now?.block === block && now.cell?.row === row && now.cell?.col === at.cell?.col;
    const isAcross = extend && now !== undefined && !now.cell && !isSame;
    const [anchor] = extend && (isSame || isAcross) ? this.engine.editorSelectionRange() : [byte];
    if (isAcross) {
      this.engine.editorExtendTo({ block, byte });
      this.#drag = { ...now, byte: anchor, to: anchor };
      this.shownPage = page;
      return (this.publish(), true);
    }
    if (!extend || !isSame) this.enterText(at);
    this.engine.editorSetSelection(anchor, byte);
    this.#drag = { ...at, byte: anchor, to: anchor };
    this.fieldKey = at.cell ? null : this.#fieldUnder(block, byte);
    this.shownPage = page;
    this.publish();
    return true;
  }

  #fieldUnder(block: number, byte: number): string | null {
    const fields: FormFieldRecord[] = JSON.parse(this.crdt.formFieldsJson(block) || '[]');
    const at = new CodePoints(this.crdt.paragraphText(block)).fromBytes(byte);
    return fields.find(({ from, to }) => from <= at && at <= to)?.key ?? null;
  }

  /** The word under a point; what is dragged from there on goes on from it. */
  selectWordAt(page: number, x: number, y: number): boolean {
    if (!this.pointAt(page, x, y)) return false;
    const { activeText: text } = this.engine;
    const [from, to] = text?.wordAt(text.fromBytes(this.engine.editorSelectionRange()[1])) ?? [
      0, 0,
    ];
    this.#choose(text?.toBytes(from) ?? 0, text?.toBytes(to) ?? 0);
    return true;
  }

  /** All of the paragraph or cell under a point. */
  selectTextAt(page: number, x: number, y: number): boolean {
    if (!this.pointAt(page, x, y)) return false;
    this.#choose(0, this.engine.activeText?.byteLength ?? 0);
    return true;
  }

  /** In the text where the caret is. */
  #choose(anchor: number, focus: number): void {
    this.engine.editorSetSelection(anchor, focus);
    if (this.#drag) Object.assign(this.#drag, { byte: anchor, to: focus });
    this.publish();
  }

  /** As an input field has chosen it that holds the same text; counted in units of strings. */
  chooseUnits(anchor: number, focus: number): void {
    const { activeText: text } = this.engine;
    if (!text) return;
    this.engine.checkpoint();
    this.column = null;
    this.#choose(text.toBytes(text.fromUnits(anchor)), text.toBytes(text.fromUnits(focus)));
  }

  dragTo(page: number, x: number, y: number): void {
    const drag = this.#drag;
    const hit = drag && this.view.hitTest(page, x, y);
    if (!drag || !hit) return;
    const length = this.engine.activeText?.byteLength ?? 0;
    const { cell } = drag;
    if (!cell) {
      const isAbove = hit.block < drag.block || (hit.block === drag.block && hit.byte < drag.byte);
      const anchor = isAbove ? drag.to : drag.byte;
      this.engine.editorSetSelection(anchor, anchor);
      this.engine.editorExtendTo(hit);
      this.shownPage = page;
      return this.publish();
    }
    // A cell is a text of its own.
    const isHere = hit.block === drag.block && hit.row === cell.row && hit.col === cell.col;
    const isBehind =
      hit.block > drag.block ||
      (hit.block === drag.block &&
        ((hit.row ?? 0) > cell.row || (hit.row === cell.row && (hit.col ?? 0) > cell.col)));
    this.engine.editorSetSelection(drag.byte, isHere ? hit.byte : isBehind ? length : 0);
    this.publish();
  }

  /** What is chosen can be drawn on from one of its ends; not from the one across from a table. */
  takeEnd(edge: 'start' | 'end'): boolean {
    const { span } = this.state;
    if (!span) return false;
    const { startBlock, lo, endBlock, hi } = span;
    const cell = span.cell ? { row: span.cell.row, col: span.cell.col } : null;
    const ends = [
      { block: startBlock, byte: lo },
      { block: endBlock, byte: hi },
    ] as const;
    const [own, other] = edge === 'start' ? ends : [ends[1], ends[0]];
    if (!cell && this.crdt.blockKind(other.block) !== 'paragraph') return false;
    this.enterText({ block: other.block, cell });
    this.engine.editorSetSelection(other.byte, cell ? own.byte : other.byte);
    if (!cell) this.engine.editorExtendTo(own);
    this.#drag = { block: other.block, cell, byte: other.byte, to: other.byte };
    this.publish();
    return true;
  }

  /** Draws a selection on that began in a paragraph; false in a cell, which is a text of its own. */
  #extends(extend: boolean, find: (from: TextEnd) => TextEnd | undefined): boolean {
    const at = this.at;
    if (!extend) this.land();
    if (!extend || !at || at.cell) return false;
    const end = find(this.engine.editorSelectionEnd());
    if (end) this.engine.editorExtendTo(end);
    this.follow();
    this.publish();
    return true;
  }

  /** Whoever goes on without drawing goes on from the caret. */
  protected land(): void {
    const place = this.placeOfCaret();
    if (!place || place.at.block === this.at?.block) return;
    this.enterText(place.at);
    this.engine.editorSetSelection(place.byte, place.byte);
  }

  moveChar(direction: 'left' | 'right', extend: boolean): void {
    this.engine.checkpoint();
    const step = direction === 'left' ? -1 : 1;
    if (this.#extends(extend, (from) => endBeside(this.crdt, from, step, false))) {
      this.column = null;
      return;
    }
    const [start, end] = this.points();
    this.column = null;
    if (!extend && start === end) {
      const fields = this.fieldsNow();
      const current = fieldAt(fields, [start, end], this.fieldKey);
      const crossed = crossedField(fields, current, start, direction);
      if (crossed) {
        this.fieldKey = crossed.key;
        return this.publish();
      }
    }
    this.engine.editorMove(direction, extend);
    this.follow();
    this.publish();
  }

  moveWord(direction: 'left' | 'right', extend: boolean): void {
    this.engine.checkpoint();
    this.column = null;
    const step = direction === 'left' ? -1 : 1;
    if (this.#extends(extend, (from) => endBeside(this.crdt, from, step, true))) return;
    this.engine.editorMove(direction === 'left' ? 'wordLeft' : 'wordRight', extend);
    this.follow();
    this.publish();
  }

  moveLine(direction: 'up' | 'down', extend: boolean): void {
    this.engine.checkpoint();
    const column = this.column ?? this.caretBox()?.x ?? 0;
    const step = direction === 'down' ? 1 : -1;
    if (this.#extends(extend, (from) => endOnNextLine(this, from, step, column))) {
      this.column = column;
      return;
    }
    const at = this.at;
    const text = this.engine.activeText;
    const [anchor, focus] = this.engine.editorSelectionRange();
    const caret = at && caretOf(this.view, at, focus);
    if (!at || !text || !caret)
      return this.run((commands) => commands.editorMove(direction, extend), false);
    const isDown = direction === 'down';
    const x = this.column ?? caret.x;
    const end = text.byteLength;
    const edge = caretOf(this.view, at, isDown ? end : 0);
    if (!edge || (edge.page === caret.page && Math.abs(edge.y - caret.y) < 0.5)) {
      if (extend) this.engine.editorSetSelection(anchor, isDown ? end : 0);
      else this.#leaveText(at, direction, x, end);
    } else {
      const y = isDown ? caret.y + caret.h * 1.5 : caret.y - caret.h / 2;
      const hit = this.view.hitTest(caret.page, x, y);
      const isHere =
        hit?.block === at.block && hit.row === at.cell?.row && hit.col === at.cell?.col;
      if (hit && isHere) this.engine.editorSetSelection(extend ? anchor : hit.byte, hit.byte);
      else this.engine.editorMove(direction, extend);
    }
    this.follow();
    const now = this.at;
    if (now && !now.cell && !extend) {
      this.fieldKey = this.#fieldUnder(now.block, this.engine.editorSelectionRange()[1]);
    }
    this.publish();
    this.column = x;
  }

  /** From the last line of a paragraph or cell to what stands below it, and from the first to what stands above. */
  #leaveText({ block, cell }: Active, direction: 'up' | 'down', x: number, end: number): void {
    const step = direction === 'down' ? 1 : -1;
    const row = (cell?.row ?? -1) + step;
    if (cell && row >= 0 && row < this.view.tableRowCount(block))
      return this.#enterRow(block, row, x, step);
    const next = block + step;
    if (next < 0 || next >= this.crdt.blockCount()) {
      if (!cell) this.engine.editorSetSelection(step === 1 ? end : 0, step === 1 ? end : 0);
      return;
    }
    if (this.crdt.blockKind(next) === 'table') {
      return this.#enterRow(next, step === 1 ? 0 : this.view.tableRowCount(next) - 1, x, step);
    }
    const paragraph = this.paragraphFrom(next, step);
    if (paragraph !== undefined) this.#enterAt({ block: paragraph, cell: null }, x, step);
  }

  #enterRow(block: number, row: number, x: number, step: 1 | -1): void {
    const col = this.view.cellColumnAt(block, row, x) ?? 0;
    this.#enterAt({ block, cell: { row, col } }, x, step);
  }

  /** On the first line when one comes from above, on the last from below. */
  #enterAt(at: Active, x: number, step: 1 | -1): void {
    this.enterText(at);
    const edge = step === 1 ? 0 : (this.engine.activeText?.byteLength ?? 0);
    const caret = caretOf(this.view, at, edge);
    const hit = caret && this.view.hitTest(caret.page, x, caret.y + caret.h / 2);
    const isHere = hit?.block === at.block && hit.row === at.cell?.row && hit.col === at.cell?.col;
    const byte = hit && isHere ? hit.byte : edge;
    this.engine.editorSetSelection(byte, byte);
  }

  /** As far as `height` goes, over the edge of a page too. */
  movePage(direction: 'up' | 'down', extend: boolean, height: number): void {
    const caret = this.caretBox();
    if (!caret) return;
    const x = this.column ?? caret.x;
    let { page } = caret;
    let y = caret.y + caret.h / 2 + (direction === 'down' ? height : -height);
    while (y < 0 && page > 0) y += this.view.pageHeightAt((page -= 1));
    while (y > this.view.pageHeightAt(page) && page < this.view.pageCount() - 1) {
      y -= this.view.pageHeightAt(page);
      page += 1;
    }
    this.pointAt(page, x, y, extend);
    this.column = x;
  }

  moveToLineEdge(edge: 'start' | 'end', extend: boolean): void {
    this.engine.checkpoint();
    const edgeIn = ({ block, byte }: TextEnd) => {
      const points = new CodePoints(this.crdt.paragraphText(block));
      const found = lineEdgeOffset(this.view, { block, cell: null }, points, byte, edge);
      return found === undefined ? undefined : { block, byte: found };
    };
    if (this.#extends(extend, edgeIn)) {
      this.column = null;
      return;
    }
    const at = this.at;
    const text = this.engine.activeText;
    const [anchor, focus] = this.engine.editorSelectionRange();
    const offset = at && text && lineEdgeOffset(this.view, at, text, focus, edge);
    if (offset === undefined) return;
    this.engine.editorSetSelection(extend ? anchor : offset, offset);
    this.column = null;
    this.publish();
  }

  moveToEdge(edge: 'start' | 'end', extend: boolean): void {
    this.engine.checkpoint();
    this.column = null;
    if (extend && this.#extends(extend, () => endOfAll(this.crdt, edge))) return;
    const isEnd = edge === 'end';
    const [anchor] = this.engine.editorSelectionRange();
    const length = this.engine.activeText?.byteLength ?? 0;
    if (extend && this.at) {
      return this.run((commands) => commands.editorSetSelection(anchor, isEnd ? length : 0), false);
    }
    const block = this.paragraphFrom(isEnd ? this.crdt.blockCount() - 1 : 0, isEnd ? -1 : 1);
    if (block === undefined) return;
    const at = isEnd ? new CodePoints(this.crdt.paragraphText(block)).byteLength : 0;
    this.select(block, at, at);
  }
}
