import type { CrdtEditor } from '../crdtEditor.ts';
import type { Alignment, RunRecord } from '../records.ts';
import { ActiveText, type Active } from './activeText.ts';
import type { CodePoints } from '../../text/codePoints.ts';
import { copied, type Copied } from './copied.ts';
import { withAttributes } from './textLook.ts';
import type { WritingHistory } from '../../changes/writingHistory.ts';

export type EditRefused = 'readOnly' | 'lineBreak' | 'trackedTable';

export interface CommandsOptions {
  history: WritingHistory;
  now?: () => string;
}

/** The text that somebody writes in, and what is chosen there. Anchor and focus are bytes in that text. */
export class ChosenText {
  protected readonly document: CrdtEditor;
  protected readonly options: CommandsOptions;
  protected text: ActiveText | undefined;
  protected anchor = 0;
  protected focus = 0;
  /** How the next letters are to look; it goes when the caret does. */
  protected nextLook: Readonly<Record<string, string>> = {};
  protected isTracking = false;
  #isOneStep = false;
  /** Why the last command did nothing. */
  refused: EditRefused | null = null;

  constructor(document: CrdtEditor, options: CommandsOptions) {
    this.document = document;
    this.options = options;
  }

  // Where one writes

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
    this.anchor = this.focus = this.text?.points.toBytes(point) ?? 0;
  }

  editorSetSelection(anchor: number, focus: number): void {
    this.nextLook = {};
    const most = this.text?.points.byteLength ?? 0;
    this.anchor = Math.min(Math.max(anchor, 0), most);
    this.focus = Math.min(Math.max(focus, 0), most);
  }

  editorSelectionRange(): [anchor: number, focus: number] {
    return [this.anchor, this.focus];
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

  // What the selection is like

  protected chosen(): RunRecord[] {
    const [from, to] = this.bytes();
    const runs = this.text?.runsIn(from, to) ?? [];
    return from === to ? runs.map((run) => withAttributes(run, this.nextLook)) : runs;
  }

  /** What all of the selection has; the first run's for none in common. */
  #shared<Value>(read: (run: RunRecord) => Value, mixed: Value): Value {
    const [first, ...others] = this.chosen().map(read);
    if (first === undefined) return mixed;
    return others.every((other) => other === first) ? first : mixed;
  }

  /** Bold, italic, underlined, struck, each 1 or 0; then 1 above the line, 2 below. */
  editorSelectionAttrs(): Uint8Array {
    const is = (read: (run: RunRecord) => unknown) =>
      Number(this.#shared((run) => Boolean(read(run)), false));
    return Uint8Array.of(
      is(({ b }) => b),
      is(({ i }) => i),
      is(({ u }) => u),
      is(({ s }) => s),
      this.#shared(({ va = 0 }) => va, 0),
    );
  }

  editorSelectionFontFamily = () => this.#shared(({ ff = '' }) => ff, '');
  /** In points; 0 when there are several. */
  editorSelectionFontSize = () => this.#shared(({ sz = 0 }) => sz / 2, 0);
  editorSelectionColor = () => this.#shared(({ c = '' }) => c, '');
  editorSelectionHighlight = () => this.#shared(({ hl = '' }) => hl, '');
  editorSelectionHref = () => this.#shared(({ href = '' }) => href, '');

  editorAlign(): Alignment | '' {
    return this.text?.alignment ?? '';
  }

  editorListInfo = () => this.text?.listJson ?? '';

  /** As `ParagraphRecord`; empty when there is none. */
  editorParagraphProps = () => this.text?.propertiesJson ?? '';

  editorParagraphStyle(): string {
    const json = this.editorParagraphProps();
    return json ? String(Object(JSON.parse(json)).style ?? '') : '';
  }

  editorCanUndo = () => this.options.history.canUndo();
  editorCanRedo = () => this.options.history.canRedo();

  undo(): void {
    if (this.options.history.undo()) this.#stay();
  }

  redo(): void {
    if (this.options.history.redo()) this.#stay();
  }

  /** After steps back, the paragraph may be another one, or gone. */
  #stay(): void {
    const at = this.text?.at;
    if (!at) return;
    const block = Math.min(at.block, this.document.blockCount() - 1);
    const isSame =
      block === at.block && (at.cell === null) === (this.document.blockKind(block) === 'paragraph');
    if (isSame) this.reread();
    else this.text = undefined;
    this.editorSetSelection(this.anchor, this.focus);
  }

  /** What follows is a step of its own. */
  checkpoint(): void {
    this.step();
  }

  protected step(joins = false, isTyping = joins): void {
    if (!this.#isOneStep) this.options.history.step(joins, isTyping);
  }

  /** What somebody writes elsewhere is a step too, one with the typing before it where that goes on. */
  goOnTyping(joins: boolean): void {
    this.step(joins);
  }

  /** All that this does is taken back at once. */
  inOneStep(act: () => void): void {
    this.step();
    const before = this.#isOneStep;
    this.#isOneStep = true;
    try {
      act();
    } finally {
      this.#isOneStep = before;
    }
  }

  editorTopSteps = () => this.options.history.top();

  editorTrackOn = () => this.isTracking;
  editorSetTrack(on: boolean): void {
    this.isTracking = on;
  }

  toDocx = (unreadable: string) => this.document.toDocx(unreadable);

  /** Undefined when nothing is chosen. */
  editorCopy(): Copied | undefined {
    const [from, to] = this.range();
    return this.text && from !== to ? copied(this.text.runs, from, to) : undefined;
  }

  // Moving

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
    this.focus = points.toBytes(place);
    if (!extend) this.anchor = this.focus;
  }

  editorSelectAll(): void {
    this.editorSetSelection(0, this.text?.points.byteLength ?? 0);
  }

  protected bytes(): [from: number, to: number] {
    return [Math.min(this.anchor, this.focus), Math.max(this.anchor, this.focus)];
  }

  /** The selection in code points. */
  protected range(): [from: number, to: number] {
    const [from, to] = this.bytes();
    const { points } = this.text ?? {};
    return points ? [points.fromBytes(from), points.fromBytes(to)] : [0, 0];
  }

  protected readonly now = () => this.options.now?.() ?? new Date().toISOString();

  protected refuse(reason: EditRefused): false {
    this.refused = reason;
    return false;
  }
}
