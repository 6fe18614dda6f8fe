import { CodePoints } from '../text/codePoints.ts';
import { DocumentReader } from './documentReader.ts';
import type { Variant } from './records.ts';
import { textOfAll } from './writing/paragraphSpots.ts';
import type { Writing } from './writing/startWriting.ts';
import type { BlockPlace } from './writing/writer.ts';

/** Writes in tables, headers and footers, and sets margins. Refused changes leave all as it was. */
export class PageEditor extends DocumentReader {
  protected write<Answer>(
    block: number,
    refused: Answer,
    write: (writing: Writing, at: BlockPlace) => Answer,
  ): Answer {
    const { story } = this.scope ?? {};
    const writing = this.writing;
    return story && writing ? write(writing, { story, blocks: this.blocks, block }) : refused;
  }

  // Sections, headers and footers

  /** Refused where no room would be left for text. */
  setSectionMarginsPx(
    section: number,
    top: number,
    bottom: number,
    left: number,
    right: number,
  ): boolean {
    const record = this.file.sections().records[section];
    const margins = { top, bottom, left, right };
    return (record && this.writing?.setMargins(section, record, margins)) ?? false;
  }

  /**
   * Writes in the place of some bytes, from a byte of one of its paragraphs on; between two of them lies one. Where no
   * section before has such a header or footer, this one gets it.
   */
  editSectionHeaderFooterText(
    section: number,
    isFooter: boolean,
    variant: Variant,
    paragraph: number,
    byte: number,
    remove: number,
    text: string,
  ): boolean {
    const zone = this.zone(section, isFooter, variant);
    const writing = this.writing;
    const isThere = () => zone().length > 0 || writing?.makeZone(section, isFooter, variant);
    if (!writing || (remove === 0 && text === '') || !isThere()) return false;
    const points = new CodePoints(textOfAll(zone()));
    if (paragraph >= zone().length) return false;
    const from = startOf(points, paragraph) + byte;
    const range = [points.fromBytes(from), points.fromBytes(from + remove)] as const;
    return writing.replaceRange(zone, range, text);
  }

  splitSectionHeaderFooterPara(
    section: number,
    isFooter: boolean,
    variant: Variant,
    paragraph: number,
    byte: number,
  ): boolean {
    return this.editSectionHeaderFooterText(section, isFooter, variant, paragraph, byte, 0, '\n');
  }

  /** `footer` is 0 or 1; places are bytes of the whole text of the header or footer. */
  setHeaderFooterFormat(
    section: number,
    footer: number,
    variant: Variant,
    from: number,
    to: number,
    key: string,
    value: string,
  ): boolean {
    const zone = this.zone(section, footer === 1, variant);
    const points = new CodePoints(textOfAll(zone()));
    const range = [points.fromBytes(from), points.fromBytes(to)] as const;
    return this.writing?.formatRange(zone, range, key, value) ?? false;
  }

  // Tables: rows and columns count from 0.

  /** Behind a paragraph. */
  insertTable(block: number, rows: number, columns: number): boolean {
    return this.write(block, false, (writing, place) =>
      writing.insertTable(place, { rows, columns }),
    );
  }

  tableInsertRow(block: number, row: number, below: boolean): boolean {
    return this.write(block, false, (writing, place) => writing.insertRow(place, row, below));
  }

  tableInsertCol(block: number, column: number, right: boolean): boolean {
    const room = this.isInBody ? this.file.sections().roomAt(block) : 0;
    return this.write(block, false, (writing, place) =>
      writing.insertColumn(place, column, { right, room }),
    );
  }

  /** The last row goes with its table, and so does the last column. */
  tableDeleteRow(block: number, row: number): boolean {
    return this.write(block, false, (writing, place) => writing.deleteRow(place, row));
  }

  tableDeleteCol(block: number, column: number): boolean {
    return this.write(block, false, (writing, place) => writing.deleteColumn(place, column));
  }

  // Writing in cells. Places are characters of `cellText`.

  cellInsert(block: number, row: number, column: number, at: number, text: string): boolean {
    return this.cellReplaceRange(block, row, column, at, at, text);
  }

  cellDelete(block: number, row: number, column: number, at: number, count: number): boolean {
    return this.cellReplaceRange(block, row, column, at, at + count, '');
  }

  cellReplaceRange(
    block: number,
    row: number,
    column: number,
    from: number,
    to: number,
    text: string,
  ): boolean {
    const cell = this.cellParagraphs(block, row, column);
    return this.writing?.replaceRange(cell, [from, to], text) ?? false;
  }

  cellSplitParagraph(block: number, row: number, column: number, at: number): boolean {
    return this.writing?.splitParagraph(this.cellParagraphs(block, row, column), at) ?? false;
  }

  cellMergeParagraph(block: number, row: number, column: number, at: number): boolean {
    return this.writing?.mergeParagraph(this.cellParagraphs(block, row, column), at) ?? false;
  }

  cellApplyFormat(
    block: number,
    row: number,
    column: number,
    from: number,
    to: number,
    key: string,
    value: string,
  ): boolean {
    const cell = this.cellParagraphs(block, row, column);
    return this.writing?.formatRange(cell, [from, to], key, value) ?? false;
  }

  /** Of all its paragraphs from one character to another. */
  cellApplyParaProp(
    block: number,
    row: number,
    column: number,
    key: string,
    value: string,
    from = 0,
    to = from,
  ): boolean {
    const cell = this.cellParagraphs(block, row, column);
    return this.writing?.setProperty(cell, [from, to], key, value) ?? false;
  }

  cellApplyList(
    block: number,
    row: number,
    column: number,
    kind: string,
    from = 0,
    to = from,
  ): boolean {
    const cell = this.cellParagraphs(block, row, column);
    return this.writing?.setList(cell, [from, to], kind) ?? false;
  }
}

/** Where a paragraph begins in a text of several, in bytes. */
const startOf = (points: CodePoints, paragraph: number) =>
  points.text
    .split('\n')
    .slice(0, paragraph)
    .reduce((sum, one) => sum + new CodePoints(one).byteLength + 1, 0);
