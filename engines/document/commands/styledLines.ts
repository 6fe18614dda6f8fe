import { CodePoints } from '../../text/codePoints.ts';
import type { Alignment } from '../records.ts';
import type { NewPicture } from '../writing/newPictures.ts';
import { isAllowedLinkHref } from './links.ts';
import type { Active } from './activeText.ts';
import { TextCommands } from './textCommands.ts';

/** What other programs hand over: a paragraph with its look. */
export interface StyledLine {
  runs: readonly StyledRun[];
  /** As pages name it: "Heading1". */
  style?: string;
  list?: 'bullet' | 'number' | 'none';
  /** Of its list, from 0. */
  level?: number;
  align?: Alignment;
  /** A row of a table by its number; `runs` hold the same with tabs between the cells, for where no table can stand. */
  row?: { table: number; cells: readonly (readonly StyledRun[])[] };
  /** Nothing that stands there already comes into its paragraph. */
  isApart?: boolean;
}

export interface StyledRun {
  text: string;
  marks: readonly TextMark[];
  href?: string;
  /** Further formats by their names, such as "fill" and "fontSize". */
  look?: Readonly<Record<string, string>>;
  /** In place of letters: a picture, or a note that says this. */
  picture?: NewPicture;
  note?: string;
}

export type TextMark = 'bold' | 'italic' | 'underline' | 'strike' | 'superscript' | 'subscript';

export const textOfLine = ({ runs }: StyledLine) => runs.map(({ text }) => text).join('');

export class StyledCommands extends TextCommands {
  /** Lines that become paragraphs; the first goes on where the caret is, and keeps its look there. */
  editorInsertStyled(given: readonly StyledLine[]): void {
    const active = this.text;
    if (!active || active.at.cell) return;
    if (this.far) {
      return this.inOneStep(() => {
        if (this.removeSelection()) this.editorInsertStyled(given);
      });
    }
    const { block } = active.at;
    const [from, to] = this.range();
    const isBehind = to < active.points.count;
    // What stands beside a table is no part of its rows, and behind a picture one writes on.
    const last = given.at(-1);
    const lines = [
      ...(from > 0 && (given[0]?.row ?? given[0]?.isApart) ? [{ runs: [] }] : []),
      ...given,
      ...((isBehind && last?.row) || last?.isApart ? [{ runs: [] }] : []),
    ];
    const isNew = (index: number) => {
      const isLast = index === lines.length - 1;
      return index > 0 || from === 0 ? !isLast || !isBehind : false;
    };
    this.inOneStep(() => {
      this.editorInsertLines(lines.map(textOfLine));
      if (this.refused) return;
      const places = lines.map((_, index) => ({ block: block + index, cell: null }));
      // Letters look as their paragraphs do, so these come first.
      this.document.changeTogether(places, () => {
        for (const [index, line] of lines.entries()) {
          if (isNew(index)) this.#standLike(line, block + index);
        }
        this.#list(
          lines.map((line, index) => (isNew(index) ? line.list : undefined)),
          block,
        );
      });
      this.document.changeTogether(places, () => {
        for (const [index, { runs }] of lines.entries()) {
          this.#lookLike(runs, block + index, index === 0 ? from : 0);
        }
      });
      this.reread();
      this.editorPutThings(lines);
      this.#layTables(lines, block);
    });
  }

  /** The pictures and notes of lines whose letters end at the caret. */
  editorPutThings(lines: readonly StyledLine[]): void {
    const { at } = this.text ?? {};
    let [end] = this.range();
    for (const [order, { runs, row }] of [...lines.entries()].toReversed()) {
      if (!at) return;
      const block = at.cell ? at.block : at.block - (lines.length - 1 - order);
      const start = end - new CodePoints(textOfLine({ runs })).count;
      if (!row) this.#putThings(runs, { block, cell: at.cell }, start);
      end = at.cell ? start - 1 : new CodePoints(this.document.paragraphText(block - 1)).count;
    }
    this.reread();
  }

  /** The last ones first: what stands before them keeps its place. */
  #putThings(runs: readonly StyledRun[], at: Active, start: number): void {
    const { document } = this;
    let end = start + new CodePoints(textOfLine({ runs })).count;
    const date = this.isTracking ? this.now() : undefined;
    for (const { text, picture, note } of runs.toReversed()) {
      end -= new CodePoints(text).count;
      if (picture) document.insertPicture(at, end, picture, date);
      if (note === undefined) continue;
      const id = document.insertFootnote(at.block, end, at.cell);
      if (id !== '') document.setFootnoteText(id, note);
    }
  }

  /** Rows that stand there as lines become tables, the last ones first: the places before them stay. */
  #layTables(lines: readonly StyledLine[], first: number): void {
    const { document } = this;
    const behind = document.blockCount() - this.editorActiveBlock();
    const [point] = this.range();
    const tables = Map.groupBy(lines.keys(), (at) => lines[at]?.row?.table);
    tables.delete(undefined);
    for (const rows of [...tables.values()].toReversed()) {
      const cells = rows.map((at) => lines[at]?.row?.cells ?? []);
      this.#layTable(cells, first + (rows[0] ?? 0));
    }
    if (tables.size === 0) return;
    const block = document.blockCount() - behind;
    const isText = document.blockKind(block) === 'paragraph';
    this.enter({ block: isText ? block : block + 1, cell: null }, isText ? point : 0);
  }

  #layTable(rows: readonly (readonly (readonly StyledRun[])[])[], first: number): void {
    const { document } = this;
    const table = first + rows.length;
    if (!document.insertTable(table - 1, rows.length, rows[0]?.length ?? 0)) return;
    for (const [row, cells] of rows.entries()) {
      for (const [column, runs] of cells.entries()) {
        document.cellInsert(table, row, column, 0, textOfLine({ runs }));
        let from = 0;
        for (const run of runs) {
          const to = from + new CodePoints(run.text).count;
          for (const format of formatsOf(run)) {
            document.cellApplyFormat(table, row, column, from, to, ...format);
          }
          from = to;
        }
        this.#putThings(runs, { block: table, cell: { row, col: column } }, 0);
      }
    }
    for (let line = table - 1; line >= first; line -= 1) {
      // One has to stay above a table that begins the text, and between two of them.
      const { count } = new CodePoints(document.paragraphText(line));
      if (!document.deleteBlock(line)) document.deleteText(line, 0, count);
    }
  }

  #lookLike(runs: readonly StyledRun[], block: number, start: number): void {
    let from = start;
    for (const run of runs) {
      const { text, href } = run;
      const to = from + new CodePoints(text).count;
      const format = (key: string, value: string) =>
        this.document.applyFormat(block, from, to, key, value);
      for (const one of formatsOf(run)) format(...one);
      if (href && isAllowedLinkHref(href) && this.document.setLink(block, from, to, href)) {
        format('fill', LINK_COLOUR);
        format('underline', 'true');
      }
      from = to;
    }
  }

  #standLike({ style, list, level = 0, align }: StyledLine, block: number): void {
    if (style) this.document.applyParaProp(block, 'style', style);
    if (align) this.document.applyParaProp(block, 'align', align);
    if (list && level > 0) this.document.applyParaProp(block, 'listLevel', String(level));
  }

  /** Entries that follow each other make one list. */
  #list(kinds: readonly StyledLine['list'][], first: number): void {
    for (const [index, kind] of kinds.entries()) {
      if (!kind || (index > 0 && kinds[index - 1] === kind)) continue;
      const next = kinds.findIndex((other, at) => at > index && other !== kind);
      const last = first + (next < 0 ? kinds.length : next) - 1;
      const isListed = this.document.paragraphListJson(first + index) !== '';
      if (kind !== 'none' || isListed) this.document.applyList(first + index, kind, last);
    }
  }
}

const formatsOf = ({ marks, look = {} }: StyledRun) => [
  ...Object.entries(look),
  ...marks.map((mark): [string, string] => [mark, 'true']),
];

export const LINK_COLOUR = '0563c1';
