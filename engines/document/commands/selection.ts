import type { CodePoints } from '../../text/codePoints.ts';
import type { CrdtEditor } from '../crdtEditor.ts';
import { spanBetween } from '../places.ts';
import type { SpanRecord, TableRecord } from '../records.ts';
import type { Spot } from '../writing/editAcross.ts';
import { ActiveText, type Active } from './activeText.ts';

/** A place in a paragraph of the body, or a table as a whole. */
export interface TextEnd {
  block: number;
  byte: number;
}

/**
 * The text that somebody writes in, and what is chosen. Anchor and focus are bytes in that text. Where the selection goes
 * on over other paragraphs, it is chosen up to its end there, and `far` tells where the caret is.
 */
export class Selection {
  protected readonly document: CrdtEditor;
  protected text: ActiveText | undefined;
  protected anchor = 0;
  protected focus = 0;
  protected far: TextEnd | undefined;
  /** How the next letters are to look; it goes when the caret does. */
  protected nextLook: Readonly<Record<string, string>> = {};

  constructor(document: CrdtEditor) {
    this.document = document;
  }

  enterEdit(reference: string): void {
    const block = Number(/^blk:(\d+)$/.exec(reference)?.[1] ?? -1);
    if (this.document.blockKind(block) === 'paragraph') this.enter({ block, cell: null });
  }

  enterEditCell(block: number, row: number, col: number): void {
    this.enter({ block, cell: { row, col } });
  }

  protected enter(at: Active, place = 0): void {
    this.nextLook = {};
    this.text = new ActiveText(this.document, at, () => this.range());
    this.put(place);
  }

  /** The text as it is after a change. */
  protected reread(): void {
    if (this.text) this.text = new ActiveText(this.document, this.text.at, () => this.range());
  }

  protected put(point: number): void {
    this.far = undefined;
    this.anchor = this.focus = this.text?.points.toBytes(point) ?? 0;
  }

  editorSetSelection(anchor: number, focus: number): void {
    this.nextLook = {};
    this.far = undefined;
    const most = this.text?.points.byteLength ?? 0;
    this.anchor = Math.min(Math.max(anchor, 0), most);
    this.focus = Math.min(Math.max(focus, 0), most);
  }

  /** From where the selection began, over whatever lies between. Out of a cell none goes. */
  editorExtendTo({ block, byte }: TextEnd): void {
    const { at, points } = this.text ?? {};
    if (!at || !points || at.cell) return;
    const isBehind = block > at.block;
    this.editorSetSelection(this.anchor, block === at.block ? byte : isBehind ? Infinity : 0);
    const isText = this.document.blockKind(block) === 'paragraph';
    if (block !== at.block) this.far = { block, byte: isText ? byte : 0 };
  }

  /** In the text where the selection began, to its end when the caret is elsewhere. */
  editorSelectionRange(): [anchor: number, focus: number] {
    return [this.anchor, this.focus];
  }

  /** Where the caret is. */
  editorSelectionEnd(): TextEnd {
    return this.far ?? { block: this.editorActiveBlock(), byte: this.focus };
  }

  /** All that is chosen; null for a mere caret. A table that is entered from outside counts as a whole. */
  editorSelectionSpan(): SpanRecord | null {
    const { at } = this.text ?? {};
    if (!at || (!this.far && this.anchor === this.focus)) return null;
    const [lo, hi] = this.bytes();
    const { block, cell } = at;
    if (!this.far) return { startBlock: block, lo, endBlock: block, hi, ...(cell && { cell }) };
    const placeOf = (end: TextEnd) => ({
      block: end.block,
      off: end.byte,
      cell: undefined,
      isInner: false,
    });
    const own = placeOf({ block, byte: this.anchor });
    const other = placeOf(this.far);
    return (this.far.block > block ? spanBetween(own, other) : spanBetween(other, own)) ?? null;
  }

  /** What is chosen of each text, in their order; for a mere caret the text that it is in. */
  protected pieces(): ActiveText[] {
    const span = this.far && this.editorSelectionSpan();
    if (!span) return this.text ? [this.text] : [];
    const { startBlock, lo, endBlock, hi } = span;
    // A paragraph before which the selection ends is none of it.
    const isOver = hi === 0 && this.document.paragraphText(endBlock) !== '';
    const count = endBlock - startBlock + (isOver ? 0 : 1);
    const blocks = Array.from({ length: count }, (_, at) => startBlock + at);
    return blocks.flatMap((block) =>
      this.document.blockKind(block) === 'table'
        ? this.#cellsOf(block).map((cell) => ActiveText.part(this.document, { block, cell }))
        : ActiveText.part(
            this.document,
            { block, cell: null },
            block === startBlock ? lo : 0,
            block === endBlock ? hi : Infinity,
          ),
    );
  }

  #cellsOf(block: number) {
    const table: TableRecord = JSON.parse(this.document.tableGridJson(block) || '{"cells":[]}');
    return table.cells.map(({ r: row, ci: col }) => ({ row, col }));
  }

  /** The ends of a selection that goes over paragraphs, in their order. */
  protected ends(): [from: Spot, to: Spot] | undefined {
    const span = this.far && this.editorSelectionSpan();
    if (!span) return undefined;
    const spot = (block: number, byte: number): Spot => {
      const { points } = ActiveText.part(this.document, { block, cell: null });
      return { block, at: points.fromBytes(byte) };
    };
    const [from, to] = [spot(span.startBlock, span.lo), spot(span.endBlock, span.hi)];
    from.at -= this.document.insideAt(from.block, from.at)[0];
    to.at += this.document.insideAt(to.block, to.at)[1];
    return [from, to];
  }

  editorActiveBlock(): number {
    return this.text?.at.block ?? -1;
  }

  editorActiveCell(): string {
    const { block, cell } = this.text?.at ?? {};
    return cell ? `${block}:${cell.row}:${cell.col}` : '';
  }

  get activeText(): CodePoints | undefined {
    return this.text?.points;
  }

  /** In the text that is written in. */
  editorMove(direction: string, extend: boolean): void {
    const text = this.text;
    if (!text) return;
    const { points } = text;
    const at = points.fromBytes(this.focus);
    const places: Readonly<Record<string, number>> = {
      left: at - 1,
      right: at + 1,
      home: 0,
      end: points.count,
      wordLeft: points.wordBoundary(at, -1),
      wordRight: points.wordBoundary(at, 1),
    };
    const place = places[direction];
    if (place === undefined) return;
    this.far = undefined;
    this.focus = points.toBytes(place);
    if (!extend) this.anchor = this.focus;
  }

  /** The whole document, wherever the caret is. */
  editorSelectAll(): void {
    const { document } = this;
    const last = document.blockCount() - 1;
    const isText = (block: number) => document.blockKind(block) === 'paragraph';
    // A selection begins in a paragraph: one that cannot begin above a table begins at the end.
    const [from, to] = isText(0) || !isText(last) ? [0, last] : [last, 0];
    if (isText(from)) this.enter({ block: from, cell: null });
    if (!this.text) return;
    const lengthOf = (block: number) => {
      return ActiveText.part(document, { block, cell: null }).points.byteLength;
    };
    if (from > to) this.anchor = lengthOf(from);
    this.editorExtendTo({ block: to, byte: from > to ? 0 : lengthOf(to) });
  }

  protected bytes(): [from: number, to: number] {
    return [Math.min(this.anchor, this.focus), Math.max(this.anchor, this.focus)];
  }

  /** What is chosen of the text that is written in, in code points. */
  protected range(): [from: number, to: number] {
    const [from, to] = this.bytes();
    const { points } = this.text ?? {};
    return points ? [points.fromBytes(from), points.fromBytes(to)] : [0, 0];
  }

  /** The same range, with all of what it holds a part of and what only goes as a whole. */
  protected whole([from, to]: readonly [number, number], at = this.text?.at): [number, number] {
    if (!at || from === to) return [from, to];
    const { block, cell } = at;
    const [before] = this.document.insideAt(block, from, cell);
    const [, behind] = this.document.insideAt(block, to, cell);
    return [from - before, to + behind];
  }

  /** Whether a range, else what is chosen, holds only a part of such a thing: letters can't take its place. */
  cutsThing(range: readonly [number, number] = this.range(), at = this.text?.at): boolean {
    return this.whole(range, at).some((place, end) => place !== range[end]);
  }
}
