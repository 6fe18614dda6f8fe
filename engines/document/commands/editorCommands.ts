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
      active.format(from, to, 'fill', LINK_COLOUR);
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
  #replace({ block, cell }: Active, { from, to }: Match, text: string): boolean {
    const { document } = this;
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
