import { findMatches, type Match } from '../../text/findMatches.ts';
import type { Alignment, ListRecord, RunRecord, TableRecord } from '../records.ts';
import type { Active, ActiveText } from './activeText.ts';
import { isAllowedLinkHref } from './links.ts';
import { LINK_COLOUR, StyledCommands } from './styledLines.ts';
import { pixelsOf } from './textLook.ts';

/** In points. */
export const FONT_SIZES = [8, 9, 10, 11, 12, 14, 16, 18, 20, 24, 28, 36, 48, 72] as const;
const BULLETS = 5;
const NUMBERS = 0;
/** A quarter of an inch, in twentieths of a point. */
const HANGING = 360;

/** What can be done with the text that somebody writes in. */
export class EditorCommands extends StyledCommands {
  // How it looks

  /** In each text of the selection, the last first, as one step. */
  #change(act: (text: ActiveText, from: number, to: number) => void, needsSelection = false): void {
    const pieces = this.pieces().filter(({ range }) => !needsSelection || range()[0] < range()[1]);
    if (pieces.length === 0) return;
    this.step();
    const change = () => {
      for (const text of pieces.toReversed()) act(text, ...text.range());
    };
    if (pieces.length === 1) change();
    else {
      const places = pieces.map(({ at }) => at);
      this.document.changeTogether(places, change);
    }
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
    if (!this.editorSelectionSpan()) this.nextLook = { ...this.nextLook, [attribute]: value };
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
    const indents = (text: ActiveText) => Object(JSON.parse(text.propertiesJson || '{}'));
    const isHanging = this.pieces().every((text) => indents(text).indF < 0);
    this.#change((text) => {
      if (isHanging) return void text.property('firstLine', '0');
      const { indL = 0, indF = 0 } = indents(text);
      if (indF >= 0) text.property('indentLeft', String(indL + HANGING));
      text.property('firstLine', String(-HANGING));
    });
  }

  /** Where a whole selection can be a link, in paragraphs. */
  editorApplyHyperlink(address: string): boolean {
    const href = address.trim();
    const isChosen = this.editorSelectionSpan() !== null && this.editorActiveCell() === '';
    if (!isAllowedLinkHref(href) || !isChosen) return false;
    let isDone = false;
    this.#change((text, from, to) => {
      const { block, cell } = text.at;
      if (cell || !this.document.setLink(block, from, to, href)) return;
      isDone = true;
      text.format(from, to, 'fill', LINK_COLOUR);
      text.format(from, to, 'underline', 'true');
    }, true);
    return isDone;
  }

  /** Each in its own list, as far as there are levels. */
  editorNudgeListLevel(step: 1 | -1): void {
    this.#change((text) => {
      const list: ListRecord | undefined = text.listJson ? JSON.parse(text.listJson) : undefined;
      const level = (list?.lvl ?? -1) + step;
      if (list && level >= 0 && level <= 8) text.property('listLevel', String(level));
    });
  }

  editorApplyList(kind: string): void {
    const listJson = this.editorListInfo();
    const list: ListRecord | undefined = listJson ? JSON.parse(listJson) : undefined;
    const chosen = list?.fmt === (kind === 'bullet' ? BULLETS : NUMBERS) ? 'none' : kind;
    const pieces = this.pieces();
    const last = new Map<number, number>();
    // Paragraphs that follow each other make one list.
    for (const { at } of pieces.toReversed()) {
      if (!at.cell) last.set(at.block, last.get(at.block + 1) ?? at.block);
    }
    this.#change((text) => {
      const { block, cell } = text.at;
      if (cell) text.list(chosen);
      else if (!last.has(block - 1)) this.document.applyList(block, chosen, last.get(block));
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
    const texts = this.#writableTexts().flatMap((at) => {
      const found = findMatches(this.#textAt(at), find, { matchCase, wholeWord });
      return found.length > 0 ? [{ at, found }] : [];
    });
    let count = 0;
    this.inOneStep(() => {
      const all = texts.map(({ at }) => at);
      this.document.changeTogether(all, () => {
        for (const { at, found } of texts.toReversed()) {
          const done = found.toReversed().filter((match) => this.#replace(at, match, replacement));
          count += done.length;
        }
      });
    });
    this.reread();
    this.editorSetSelection(this.anchor, this.focus);
    return count;
  }

  #writableTexts(): Active[] {
    return Array.from({ length: this.document.blockCount() }, (_, block) => block).flatMap(
      (block): Active[] => {
        if (this.document.blockReadOnly(block)) return [];
        if (this.document.blockKind(block) !== 'table') return [{ block, cell: null }];
        // Cells take no changes that others accept.
        const json = this.isTracking ? '' : this.document.tableGridJson(block);
        const table: TableRecord = JSON.parse(json || '{"cells":[]}');
        return table.cells.map(({ r: row, ci: col }) => ({ block, cell: { row, col } }));
      },
    );
  }

  #textAt({ block, cell }: Active): string {
    return cell
      ? this.document.cellText(block, cell.row, cell.col)
      : this.document.paragraphText(block);
  }

  /** False where somebody may not write. */
  #replace(at: Active, { from, to }: Match, text: string): boolean {
    const { document } = this;
    const { block, cell } = at;
    if (this.cutsThing([from, to], at)) return false;
    if (cell) return document.cellReplaceRange(block, cell.row, cell.col, from, to, text);
    if (this.isTracking) {
      const now = this.now();
      return (
        document.trackDelete(block, from, to, now) &&
        (text === '' || document.trackInsert(block, from, text, now))
      );
    }
    return this.replaceLetters(block, [from, to], text);
  }

  editorSetFootnoteText(id: string, text: string): void {
    this.step(true);
    this.document.setFootnoteText(id, text);
    this.reread();
  }
}
