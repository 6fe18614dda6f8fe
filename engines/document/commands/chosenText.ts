import type { WritingHistory } from '../../changes/writingHistory.ts';
import type { CrdtEditor } from '../crdtEditor.ts';
import type { Alignment, RunRecord } from '../records.ts';
import type { Stays } from '../writing/editAcross.ts';
import { copied, type Copied } from './copied.ts';
import { thingsIn, type SourceOf } from './copiedThings.ts';
import { looksOf, type Looks } from './looks.ts';
import { Selection } from './selection.ts';
import { withAttributes } from './textLook.ts';

export type EditRefused = Stays | 'lineBreak';

export interface CommandsOptions {
  history: WritingHistory;
  now?: () => string;
}

/** What the selected text is like, and the steps that led there. */
export class ChosenText extends Selection {
  protected readonly options: CommandsOptions;
  protected isTracking = false;
  #isOneStep = false;
  /** Why the last command did nothing. */
  refused: EditRefused | null = null;

  constructor(document: CrdtEditor, options: CommandsOptions) {
    super(document);
    this.options = options;
  }

  // What the selection is like

  #looks: { key: string; looks: Looks } | undefined;

  /** Nothing while the selection stays in one text. */
  #looksAcross(): Looks | undefined {
    const span = this.far && this.editorSelectionSpan();
    if (!span) return undefined;
    const key = JSON.stringify([this.document.edition, span]);
    if (this.#looks?.key !== key) {
      this.#looks = { key, looks: looksOf(this.document, this.pieces()) };
    }
    return this.#looks.looks;
  }

  protected chosen(): RunRecord[] {
    const across = this.#looksAcross();
    if (across) return [...across.runs.values()];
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
    return onlyOf(this.#looksAcross()?.aligns) ?? this.text?.alignment ?? '';
  }

  /** As `ListRecord`; empty where there is none, or several kinds. */
  editorListInfo(): string {
    return onlyOf(this.#looksAcross()?.lists.values()) ?? this.text?.listJson ?? '';
  }

  /** Of the paragraph that is written in, as `ParagraphRecord`; empty when there is none. */
  editorParagraphProps = () => this.text?.propertiesJson ?? '';

  editorParagraphStyle(): string {
    return onlyOf(this.#looksAcross()?.styles) ?? this.text?.style ?? '';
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
  inOneStep(act: () => void, isTyping = false): void {
    this.step(false, isTyping);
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
  editorCopy(sourceOf?: SourceOf): Copied | undefined {
    const span = this.editorSelectionSpan();
    const pieces = this.pieces();
    const isEnded = span !== null && pieces.at(-1)?.at.block !== span.endBlock;
    if (!span) return undefined;
    const things = sourceOf && thingsIn(this.document, pieces, isEnded, sourceOf);
    return copied(pieces, things, isEnded);
  }

  protected readonly now = () => this.options.now?.() ?? new Date().toISOString();

  protected refuse(reason: EditRefused): false {
    this.refused = reason;
    return false;
  }
}

/** The only one there is, empty for several; undefined where nobody has looked. */
function onlyOf<Value extends string>(values: Iterable<Value> | undefined): Value | '' | undefined {
  const [first = '', ...others] = values ?? [];
  return values && (others.length === 0 ? first : '');
}
