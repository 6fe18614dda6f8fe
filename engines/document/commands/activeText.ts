import type { Alignment, RunRecord } from '../records.ts';
import { CodePoints } from '../../text/codePoints.ts';
import type { CrdtEditor } from '../crdtEditor.ts';

/** Where somebody writes: a paragraph of the document, or a cell of a table. */
export interface Active {
  block: number;
  cell: { row: number; col: number } | null;
}

/** The same, for who may leave out the cell. */
export type TextOf = Pick<Active, 'block'> & { cell?: Active['cell'] | undefined };

export const textAt = (document: CrdtEditor, { block, cell }: TextOf): string =>
  cell ? document.cellText(block, cell.row, cell.col) : document.paragraphText(block);

/** One way to read and change the text of a paragraph or of a cell. */
export class ActiveText {
  readonly #document: CrdtEditor;
  readonly at: Active;
  readonly points: CodePoints;
  /** What is chosen in it, in code points: a cell can have several paragraphs. */
  readonly range: () => readonly [from: number, to: number];

  constructor(document: CrdtEditor, at: Active, range: () => readonly [from: number, to: number]) {
    this.#document = document;
    this.at = at;
    this.range = range;
    this.points = new CodePoints(textAt(document, at));
  }

  /** From one byte to another, as far as it goes. */
  static part(document: CrdtEditor, at: Active, from = 0, to = Infinity): ActiveText {
    const text: ActiveText = new ActiveText(document, at, () => [
      text.points.fromBytes(from),
      text.points.fromBytes(to),
    ]);
    return text;
  }

  get runs(): RunRecord[] {
    const { block, cell } = this.at;
    const json = cell
      ? this.#document.cellRunsJson(block, cell.row, cell.col)
      : this.#document.paragraphRunsJson(block);
    return JSON.parse(json || '[]');
  }

  /** The runs that a range of bytes touches; for an empty one that before it, in whose look one would write. */
  runsIn(from: number, to: number): RunRecord[] {
    let end = 0;
    const all = this.runs.map((run) => {
      const start = end;
      end += new CodePoints(run.t).byteLength;
      return { run, start, end };
    });
    const within = all.filter((one) => one.start < to && one.end > from);
    const found = from === to ? all.filter((one) => one.start < from && one.end >= from) : within;
    const some = found.length > 0 ? found : all.slice(0, 1);
    const letters = some.filter(({ run }) => !run.eq);
    return (letters.length > 0 ? letters : some).map(({ run }) => run);
  }

  format(from: number, to: number, key: string, value: string): boolean {
    const { block, cell } = this.at;
    return cell
      ? this.#document.cellApplyFormat(block, cell.row, cell.col, from, to, key, value)
      : this.#document.applyFormat(block, from, to, key, value);
  }

  property(key: string, value: string): boolean {
    const { block, cell } = this.at;
    return cell
      ? this.#document.cellApplyParaProp(block, cell.row, cell.col, key, value, ...this.range())
      : this.#document.applyParaProp(block, key, value);
  }

  list(kind: string): boolean {
    const { block, cell } = this.at;
    return cell
      ? this.#document.cellApplyList(block, cell.row, cell.col, kind, ...this.range())
      : this.#document.applyList(block, kind);
  }

  /** As `ParagraphRecord` and `ListRecord`. */
  get propertiesJson(): string {
    const { block, cell } = this.at;
    return cell
      ? this.#document.cellParagraphPropsJson(block, cell.row, cell.col, this.range()[0])
      : this.#document.paragraphPropsJson(block);
  }

  /** The id of its paragraph's style. */
  get style(): string {
    const json = this.propertiesJson;
    return json ? String(Object(JSON.parse(json)).style ?? '') : '';
  }

  get alignment(): Alignment {
    const { block, cell } = this.at;
    return cell
      ? this.#document.cellParagraphAlign(block, cell.row, cell.col, this.range()[0])
      : this.#document.paragraphAlign(block);
  }

  get listJson(): string {
    const { block, cell } = this.at;
    return cell
      ? this.#document.cellParagraphListJson(block, cell.row, cell.col, this.range()[0])
      : this.#document.paragraphListJson(block);
  }
}
