import type { LayoutEngine } from '../../text/layoutEngine.ts';
import type { Paginator } from '../../text/paginator.ts';
import type { CrdtEditor } from '../crdtEditor.ts';
import type { RevisionRecord, RunRecord, SectionRecord, Variant } from '../records.ts';
import { NOTE_BAND } from './breakPages.ts';
import { bytesOf, sizeOf } from './content.ts';
import { floatingOf, paragraphsIn, paragraphsOf, picturesOf } from './drawings.ts';
import type { Box, Floating } from './frames.ts';
import type { HeaderFooterPainter, PageContext, ZoneTile } from './headerFooterPainter.ts';
import type { LaidCell } from './laid.ts';
import { type PageGeometry, PageLayout, type PlacedBlock } from './pageLayout.ts';
import { fill, paintBlock, paintFrame, paintNote, paintShape, paintStory } from './paintBlocks.ts';
import { blankPage, rowsOf, type Sheet } from './sheet.ts';
import {
  allTextBoxes,
  type Caret,
  caretIn,
  isShown,
  type PageBox,
  type Position,
  positionIn,
  rangeBoxes,
  textBoxes,
} from './textPlaces.ts';

export interface PlacedPicture extends PageBox {
  /** Below 0 in headers and footers. */
  block: number;
  drawing: Floating;
  isBehind: boolean;
}

export interface PageZonePlace {
  page: number;
  isFooter: boolean;
  section: number;
  variant: Variant;
  tile: ZoneTile | null;
}

export interface PageLink {
  /** An address, or "#" and the name of a bookmark. */
  href: string;
  text: string;
  boxes: readonly PageBox[];
}

export interface RevisionContent {
  lo: number;
  hi: number;
  kind: 'ins' | 'del';
  author: string;
  size: number;
  /** As a canvas takes it. */
  font: string;
}

export interface LineNumber {
  page: number;
  x: number;
  y: number;
  n: number;
}

const USUAL: PageGeometry = { defaultPx: 44 / 3 };

/** Paints pages, and tells which place of the text is where, without breaking lines for others again. */
export class PageRenderer extends PageLayout {
  /** Lays out headers and footers. */
  zones: HeaderFooterPainter | undefined;

  #paper: PageRenderer | undefined;

  override setScreen(screen: { width: number; paper: PageRenderer } | undefined): void {
    super.setScreen(screen);
    this.#paper = screen?.paper;
  }

  /** The same text on the sheets that it is printed on. */
  get sheets(): PageRenderer {
    return this.#paper ?? this;
  }

  static fromDocument(document: CrdtEditor, engine: LayoutEngine, paginator: Paginator) {
    return new PageRenderer(document, engine, paginator, USUAL);
  }

  protected override reserveRoom(sections: SectionRecord[]): boolean {
    // They belong to the paper.
    if (this.screen) return super.reserveRoom(sections);
    this.zones?.reserveRoom(sections);
    return this.zones !== undefined;
  }

  // Places

  /** The text under a point of a page, or nearest to it. */
  hitTest(page: number, x: number, y: number): Position | undefined {
    const inColumn = this.blocksOnPage(page).filter((placed) => {
      const { width, gap } = this.columnsOf(this.sectionOfBlock[placed.block]);
      const { cols } = this.section(this.sectionOfBlock[placed.block]);
      const isThere = cols === 1 || (x >= placed.x - gap / 2 && x < placed.x + width + gap / 2);
      return isThere && placed.to > placed.from;
    });
    const away = ({ y: top, from, to }: PlacedBlock) => Math.max(top - y, y - (top + to - from), 0);
    const nearest = inColumn.toSorted((a, b) => away(a) - away(b))[0];
    if (!nearest) return undefined;
    const bottom = nearest.y + nearest.to - nearest.from;
    const inside = Math.max(nearest.y + 0.5, Math.min(y, bottom - 0.5));
    return positionIn(this.press, nearest, x, inside);
  }

  selectionRectsFor(block: number, from: number, to: number): PageBox[] {
    return this.markBoxes(block, from, to);
  }

  cellSelectionRects(block: number, row: number, col: number, from: number, to: number): PageBox[] {
    return this.placed(block).flatMap((placed) =>
      rangeBoxes(this.press, placed, textBoxes(placed, { row, col }), [from, to]),
    );
  }

  /** A block as a whole: of a table its cells, on each page that it stands on. */
  blockBoxes(block: number): PageBox[] {
    return this.placed(block).flatMap(({ page, laid, x, y, from, to, width }) => {
      if (laid.kind !== 'table') return [{ page, x, y, w: width, h: to - from }];
      return laid.cells.flatMap(({ x0, x1, y0, y1 }) => {
        const [top, bottom] = [Math.max(y0, from), Math.min(y1, to)];
        const box = { page, x: x + laid.x + x0, y: y + top - from, w: x1 - x0, h: bottom - top };
        return box.h > 0 ? [box] : [];
      });
    });
  }

  /** With the baseline of each line, from its top. */
  markBoxes(block: number, from: number, to: number): (PageBox & { baseline: number })[] {
    return this.placed(block).flatMap((placed) =>
      rangeBoxes(this.press, placed, textBoxes(placed), [from, to]),
    );
  }

  caretAt(block: number, byte: number): Caret | undefined {
    return this.#caret(block, byte);
  }

  cellCaretAt(block: number, row: number, col: number, byte: number): Caret | undefined {
    return this.#caret(block, byte, { row, col });
  }

  #caret(block: number, byte: number, cell?: { row: number; col: number }): Caret | undefined {
    for (const placed of this.placed(block)) {
      const caret = caretIn(this.press, placed, textBoxes(placed, cell), byte);
      if (caret) return caret;
    }
    return undefined;
  }

  /** The column of a row's cell under `x`, or of the nearest one. */
  cellColumnAt(block: number, row: number, x: number): number | undefined {
    const [placed] = this.placed(block);
    if (placed?.laid.kind !== 'table') return undefined;
    const { x: left, cells } = placed.laid;
    const at = x - placed.x - left;
    const away = ({ x0, x1 }: LaidCell) => (at >= x0 && at < x1 ? 0 : Math.max(x0 - at, at - x1));
    const own = cells.filter(({ record }) => record.r === row);
    return own.toSorted((a, b) => away(a) - away(b))[0]?.record.ci;
  }

  /** The first picture of a paragraph. */
  imageBoxAt(block: number): (PageBox & { media: string }) | undefined {
    const [placed] = this.placed(block);
    if (!placed) return undefined;
    const found = this.picturesOnPage(placed.page).find((picture) => picture.block === block);
    if (!found) return undefined;
    const { page, x, y, w, h, drawing } = found;
    return { page, x, y, w, h, media: 'media' in drawing ? drawing.media : '' };
  }

  blockOrigin(block: number): { page: number; y: number } | undefined {
    const [placed] = this.placed(block);
    return placed && { page: placed.page, y: placed.y };
  }

  tableRowCount(block: number): number {
    const laid = this.blocks[block];
    return laid?.kind === 'table' ? laid.rows.length - 1 : 0;
  }

  footnoteAt(page: number, x: number, y: number): string | undefined {
    return this.footnotesOnPage(page).find(
      (note) => x >= note.x && x < note.x + note.w && y >= note.y && y < note.y + note.h,
    )?.id;
  }

  /** All paragraphs of a page in reading order, for those who do not see it. */
  textOnPage(page: number): string[] {
    return this.blocksOnPage(page).flatMap((placed) =>
      allTextBoxes(placed)
        .filter((box) => isShown(placed, box.y + box.laid.lineHeight / 2))
        .map(({ laid: { marker, content } }) => {
          const number = marker?.runs.map(({ t }) => t).join('') ?? '';
          return `${number} ${content.text}`.trim();
        })
        .filter((text) => text !== ''),
    );
  }

  /** What leads somewhere, line by line. */
  linksOnPage(page: number): PageLink[] {
    return this.blocksOnPage(page).flatMap((placed) =>
      allTextBoxes(placed).flatMap((box) => {
        let passed = box.from;
        return box.laid.content.runs.flatMap((run) => {
          const from = passed;
          // The numbers of notes are none of the text's own letters.
          if (!box.laid.content.notes.some(({ num }) => run.va === 1 && num === run.t)) {
            passed += bytesOf(run.t);
          }
          const { href } = run;
          if (!href || passed === from) return [];
          const boxes = rangeBoxes(this.press, placed, [box], [from, passed]);
          return boxes.length > 0 ? [{ href, text: run.t, boxes }] : [];
        });
      }),
    );
  }

  /** The header or footer that a page shows, or would show if it were there. */
  zoneAt(page: number, isFooter: boolean): PageZonePlace | undefined {
    if (this.screen) return undefined;
    const context = this.#contextAt(page);
    const variant = this.zones?.variantOf(context);
    if (variant === undefined) return undefined;
    const tile = this.zones?.tile(context, isFooter) ?? null;
    return { page, isFooter, section: this.pageSectionAt(page), variant, tile };
  }

  // Painting

  /** Its header and its footer, once somebody has handed in who lays them out. */
  #zonesAt(page: number): ZoneTile[] {
    const { zones, screen } = this;
    if (!zones || screen) return [];
    const context = this.#contextAt(page);
    return [false, true].flatMap((isFooter) => zones.tile(context, isFooter) ?? []);
  }

  #contextAt(page: number): PageContext {
    const section = this.sectionAt(page);
    // A section can begin to count anew.
    let number = page + 1;
    for (let from = page; from >= 0; from -= 1) {
      const { start } = this.sectionAt(from);
      if (!this.isFirstPageOfSection(from) || start === undefined) continue;
      number = start + page - from;
      break;
    }
    const isFirst = this.isFirstPageOfSection(page);
    return { section, isFirst, number, count: this.pageCount() };
  }

  /** All pictures of a page with their places, wherever they stand; those behind the text come first. */
  picturesOnPage(page: number): PlacedPicture[] {
    const section = this.sectionAt(page);
    const inZones = this.#zonesAt(page)
      .flatMap(({ story, x, y }) => paragraphsIn(story, x, y))
      .flatMap((paragraph) => picturesOf(paragraph, section))
      .map(({ drawing, box }) => ({ ...box, page, block: -1, drawing, isBehind: true }));
    const inText = this.blocksOnPage(page).flatMap(({ laid, block, x, y, from, to }) =>
      paragraphsOf(laid, x, y - from)
        .flatMap((paragraph) => picturesOf(paragraph, section))
        // Of a table that goes on elsewhere, each page shows its own.
        .filter(({ drawing, box }) => drawing.float !== 'inline' || isWithin(box, y, y + to - from))
        .map(({ drawing, box }) => {
          return { ...box, page, block, drawing, isBehind: drawing.float === 'behind' };
        }),
    );
    const all = [...inZones, ...inText];
    return [...all.filter(({ isBehind }) => isBehind), ...all.filter(({ isBehind }) => !isBehind)];
  }

  /** What somebody proposes to change in a paragraph, with the letters it is written in. */
  revisionContent(block: number): RevisionContent[] {
    const revisions: RevisionRecord[] = JSON.parse(this.press.document.revisionsJson(block));
    if (revisions.length === 0) return [];
    const runs: RunRecord[] = JSON.parse(this.press.document.paragraphRunsJson(block));
    return revisions.map(({ lo, hi, kind, author }) => {
      let passed = 0;
      const run = runs.find(({ t }) => (passed += bytesOf(t)) > lo);
      const size = run?.sz ? sizeOf(run.sz) : this.press.defaultPx;
      const font = `${size}px ${run?.ff ? `"${run.ff}"` : 'sans-serif'}`;
      return { lo, hi, kind, author, size, font };
    });
  }

  /** The numbers beside lines, each so many; `restarts` on every page. */
  lineNumberRows(interval: number, restarts: boolean): LineNumber[] {
    const every = Math.max(1, Math.round(interval));
    const rows: LineNumber[] = [];
    let [count, last] = [0, -1];
    for (const { page, x, y, from, to, laid } of this.blocks.flatMap((_, at) => this.placed(at))) {
      if (to <= from) continue;
      if (restarts && page !== last) count = 0;
      last = page;
      const line = (laid.kind === 'paragraph' && laid.lineHeight) || this.press.defaultPx;
      for (let order = 0; order < Math.max(1, Math.round((to - from) / line)); order += 1) {
        count += 1;
        if (count % every === 0) rows.push({ page, x, y: y + order * line, n: count });
      }
    }
    return rows;
  }

  /** Between columns, as far down as the longest one goes. */
  #columnLines(blocks: readonly PlacedBlock[]): Omit<Box, 'w'>[] {
    const sections = Map.groupBy(blocks, ({ block }) => this.sectionOfBlock[block]);
    return [...sections].flatMap(([section, own]) => {
      const { cols, colLine } = this.section(section);
      if (!colLine) return [];
      const { left, width, gap } = this.columnsOf(section);
      const top = Math.min(...own.map(({ y }) => y));
      const bottom = Math.max(...own.map(({ y, from, to }) => y + to - from));
      return Array.from({ length: cols - 1 }, (_, column) => {
        return { x: left + (column + 1) * (width + gap) - gap / 2, y: top, h: bottom - top };
      });
    });
  }

  /** Red, green, blue and opacity of a page, without what is painted over it: pictures, headers, marks. */
  renderPage(page: number): Uint8Array {
    const sheet = blankPage(this.pageWidthAt(page), this.pageHeightAt(page), this.renderScale);
    this.paintOn(sheet, page);
    return sheet.pixels;
  }

  /** The same on a sheet of another make. */
  paintOn(sheet: Sheet, page: number): void {
    const { press } = this;
    const section = this.sectionAt(page);
    const { w, mt, mb, ml, mr, bdr } = section;
    const h = this.pageHeightAt(page);
    const blocks = this.blocksOnPage(page);
    for (const line of this.#columnLines(blocks)) {
      fill(sheet, { ...line, w: 1 / sheet.scale }, COLUMN_LINE);
    }
    for (const { story, x, y } of this.#zonesAt(page)) {
      paintStory(press, sheet, story, { x, y });
      for (const { drawing, box, text } of paragraphsIn(story, x, y).flatMap((paragraph) =>
        floatingOf(paragraph, section),
      )) {
        if ('fill' in drawing) paintShape(press, sheet, { box, shape: drawing, text });
      }
    }
    for (const { laid, x, y, from, to } of blocks) {
      const isWhole = from === 0 && to >= laid.height;
      const rows = isWhole ? { ...sheet, above: 0 } : rowsOf(sheet, y, y + to - from);
      paintBlock(press, rows, laid, { x, y: y - from - rows.above });
    }
    for (const { drawing, box, text } of this.floating(blocks)) {
      if ('fill' in drawing) paintShape(press, sheet, { box, shape: drawing, text });
    }
    const notes = this.footnotesOnPage(page);
    const [first] = notes;
    if (first) {
      const line = { x: first.x, y: first.y - NOTE_BAND / 2, w: first.w / 3 };
      fill(sheet, { ...line, h: 1 / sheet.scale }, NOTE_LINE);
    }
    for (const { id, x, y, h: height, from } of notes) {
      const note = this.notesById.get(id);
      const rows = rowsOf(sheet, y, y + height);
      if (note) paintNote(press, rows, note, { x, y: y - from - rows.above });
    }
    if (bdr) {
      const frame = {
        x: ml - PAGE_FRAME,
        y: mt - PAGE_FRAME,
        w: w - ml - mr + 2 * PAGE_FRAME,
        h: h - mt - mb + 2 * PAGE_FRAME,
      };
      paintFrame(sheet, frame, [bdr, bdr, bdr, bdr]);
    }
  }
}
const COLUMN_LINE = 'aaaaaa';
const NOTE_LINE = '808080';
const PAGE_FRAME = 16;

const isWithin = ({ y, h }: Box, top: number, bottom: number) =>
  y + h / 2 >= top && y + h / 2 < bottom;
