import { findMatches, type MatchOptions } from '../find/findMatches.ts';
import type { Alignment, ListRecord, RunRecord, TableRecord } from '../records.ts';
import type { ActiveText } from './activeText.ts';
import { isAllowedLinkHref } from './links.ts';
import { TextCommands } from './textCommands.ts';
import { pixelsOf } from './textLook.ts';

/** In points. */
export const FONT_SIZES = [8, 9, 10, 11, 12, 14, 16, 18, 20, 24, 28, 36, 48, 72] as const;
const BULLETS = 5;
const NUMBERS = 0;
/** A quarter of an inch, in twentieths of a point. */
const HANGING = 360;

/** What can be done with the text that somebody writes in. */
export class EditorCommands extends TextCommands {
  // How it looks

  #change(act: (text: ActiveText, from: number, to: number) => void, needsSelection = false): void {
    const [from, to] = this.range();
    if (!this.text || (needsSelection && from === to)) return;
    this.step();
    act(this.text, from, to);
    this.reread();
  }

  editorApplyAlign(alignment: Alignment): void {
    this.#change((text) => text.property('align', alignment));
  }

  editorApplyParaProp(property: string, value: string): void {
    this.#change((text) => text.property(property, value));
  }

  editorApplyFontFamily(family: string): void {
    this.editorApplyToSelection('fontFamily', family);
  }

  /** Where nothing is chosen, the next letters look so. */
  editorApplyToSelection(attribute: string, value: string): void {
    const [from, to] = this.range();
    if (from === to) this.nextLook = { ...this.nextLook, [attribute]: value };
    this.#change((text, from, to) => text.format(from, to, attribute, value), true);
  }

  editorApplyHighlight(highlight: string): void {
    this.editorApplyToSelection('highlight', highlight);
  }

  /** To the next of the usual sizes. */
  editorNudgeFontSize(step: 1 | -1): void {
    const now = this.editorSelectionFontSize() || (this.chosen()[0]?.sz ?? 22) / 2;
    const next =
      step === 1
        ? FONT_SIZES.find((size) => size > now)
        : FONT_SIZES.findLast((size) => size < now);
    if (next) this.editorApplyToSelection('fontSize', String(pixelsOf(next * 2)));
  }

  editorToggleHangingIndent(): void {
    this.#change((text) => {
      const { indL = 0, indF = 0 } = Object(JSON.parse(text.propertiesJson || '{}'));
      if (indF < 0) return void text.property('firstLine', '0');
      text.property('indentLeft', String(indL + HANGING));
      text.property('firstLine', String(-HANGING));
    });
  }

  editorApplyHyperlink(address: string): boolean {
    const href = address.trim();
    const active = this.text;
    const [from, to] = this.range();
    if (!isAllowedLinkHref(href) || !active || active.at.cell || from === to) return false;
    this.step();
    const isDone = this.document.setLink(active.at.block, from, to, href);
    if (isDone) {
      active.format(from, to, 'fill', '0563c1');
      active.format(from, to, 'underline', 'true');
    }
    this.reread();
    return isDone;
  }

  editorApplyList(kind: string): void {
    this.#change((text) => {
      const list: ListRecord | undefined = text.listJson ? JSON.parse(text.listJson) : undefined;
      text.list(list?.fmt === (kind === 'bullet' ? BULLETS : NUMBERS) ? 'none' : kind);
    });
  }

  /** A look that was copied, as JSON. */
  editorPasteFormat(json: string): void {
    let look: RunRecord;
    try {
      look = Object(JSON.parse(json));
    } catch {
      return;
    }
    const { b, i, s, u, sz = 0, c, hl = '' } = look;
    const attributes = {
      bold: String(Boolean(b)),
      italic: String(Boolean(i)),
      strike: String(Boolean(s)),
      underline: String(Boolean(u)),
      ...(sz > 0 && { fontSize: String(sz / 1.5) }),
      ...(c && { fill: c }),
      highlight: hl,
    };
    this.#change((text, from, to) => {
      for (const [key, value] of Object.entries(attributes)) text.format(from, to, key, value);
    }, true);
  }

  /** Tells how many places it has changed: in paragraphs and cells, where they may be written in. */
  editorReplaceAll(
    find: string,
    replacement: string,
    matchCase: boolean,
    wholeWord = false,
  ): number {
    let count = 0;
    if (find === '') return count;
    const options = { matchCase, wholeWord };
    this.inOneStep(() => {
      for (let block = 0; block < this.document.blockCount(); block += 1) {
        if (this.document.blockReadOnly(block)) continue;
        count +=
          this.document.blockKind(block) === 'table'
            ? this.#replaceInCells(block, find, replacement, options)
            : this.#replaceInParagraph(block, find, replacement, options);
      }
    });
    this.reread();
    this.editorSetSelection(this.anchor, this.focus);
    return count;
  }

  #replaceInParagraph(
    block: number,
    find: string,
    replacement: string,
    options: MatchOptions,
  ): number {
    const found = findMatches(this.document.paragraphText(block), find, options);
    if (found.length === 0) return 0;
    const locked = this.fields(block).filter(({ readOnly }) => readOnly);
    // From the last one on, so that the places of the others stay what they are.
    return found.toReversed().filter(({ from, to }) => {
      if (locked.some((field) => from < field.to && to > field.from)) return false;
      if (this.isTracking) {
        const now = this.now();
        if (!this.document.trackDelete(block, from, to, now)) return false;
        return replacement === '' || this.document.trackInsert(block, from, replacement, now);
      }
      const before = this.document.paragraphText(block);
      this.document.deleteText(block, from, to - from);
      if (this.document.paragraphText(block) === before) return false;
      return replacement === '' || this.document.insertText(block, from, replacement);
    }).length;
  }

  #replaceInCells(block: number, find: string, replacement: string, options: MatchOptions): number {
    // Cells take no changes that others accept.
    if (this.isTracking) return 0;
    const table: TableRecord = JSON.parse(this.document.tableGridJson(block) || '{"cells":[]}');
    return table.cells.flatMap(({ r: row, ci: col }) =>
      findMatches(this.document.cellText(block, row, col), find, options)
        .toReversed()
        .filter(({ from, to }) =>
          this.document.cellReplaceRange(block, row, col, from, to, replacement),
        ),
    ).length;
  }

  editorSetFootnoteText(id: string, text: string): void {
    this.step(true);
    this.document.setFootnoteText(id, text);
    this.reread();
  }
}
