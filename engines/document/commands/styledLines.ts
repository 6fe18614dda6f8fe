import { CodePoints } from './codePoints.ts';
import { isAllowedLinkHref } from './links.ts';
import { TextCommands } from './textCommands.ts';

/** What other programs hand over: a paragraph with its look. */
export interface StyledLine {
  runs: readonly StyledRun[];
  /** As pages name it: "Heading1". */
  style?: string;
  list?: 'bullet' | 'number';
  /** Of its list, from 0. */
  level?: number;
}

export interface StyledRun {
  text: string;
  marks: readonly TextMark[];
  href?: string;
}

export type TextMark = 'bold' | 'italic' | 'underline' | 'strike' | 'superscript' | 'subscript';

export const textOfLine = ({ runs }: StyledLine) => runs.map(({ text }) => text).join('');

export class StyledCommands extends TextCommands {
  /** Lines that become paragraphs; the first goes on where the caret is, and keeps its look there. */
  editorInsertStyled(lines: readonly StyledLine[]): void {
    const active = this.text;
    if (!active || active.at.cell) return;
    const { block } = active.at;
    const [from, to] = this.range();
    const isBehind = to < active.points.count;
    const isNew = (index: number) =>
      index > 0 ? index < lines.length - 1 || !isBehind : active.points.count === 0;
    this.inOneStep(() => {
      this.editorInsertLines(lines.map(textOfLine));
      if (this.refused) return;
      for (const [index, line] of lines.entries()) {
        this.#lookLike(line.runs, block + index, index === 0 ? from : 0);
        if (isNew(index)) this.#standLike(line, block + index);
      }
      this.reread();
    });
  }

  #lookLike(runs: readonly StyledRun[], block: number, start: number): void {
    let from = start;
    for (const { text, marks, href } of runs) {
      const to = from + new CodePoints(text).count;
      const format = (key: string, value: string) =>
        this.document.applyFormat(block, from, to, key, value);
      for (const mark of marks) format(mark, 'true');
      if (href && isAllowedLinkHref(href) && this.document.setLink(block, from, to, href)) {
        format('fill', LINK_COLOUR);
        format('underline', 'true');
      }
      from = to;
    }
  }

  #standLike({ style, list, level = 0 }: StyledLine, block: number): void {
    if (style) this.document.applyParaProp(block, 'style', style);
    if (list) this.document.applyList(block, list);
    if (list && level > 0) this.document.applyParaProp(block, 'listLevel', String(level));
  }
}

export const LINK_COLOUR = '0563c1';
