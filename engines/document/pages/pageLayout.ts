import type { LayoutEngine } from '../../text/layoutEngine.ts';
import type { Paginator } from '../../text/paginator.ts';
import type { CrdtEditor } from '../crdtEditor.ts';
import type { NoteRecord, SectionRecord } from '../records.ts';
import {
  blocksOn,
  breakPages,
  type FlowBlock,
  marginsOf,
  NO_PAGES,
  type PageRecord,
  type Pages,
  type Placement,
} from './breakPages.ts';
import { type NoteReference, pixels } from './content.ts';
import { floatingOf, paragraphsOf } from './drawings.ts';
import type { Box } from './frames.ts';
import { KeptBlocks } from './keptBlocks.ts';
import type { LaidBlock, Press } from './laid.ts';
import { layBlock, spaceBetween } from './layBlocks.ts';
import { type LaidNote, layNote } from './layNote.ts';
import { differingPages } from './pageLooks.ts';
import { onScreen, SCREEN_MARGIN } from './onScreen.ts';
import { setParagraph } from './setText.ts';
import { isAlikeWrapping, type Obstacle, type Wrapping, wrapText } from './wrapText.ts';

export interface PageGeometry {
  /** The size of letters that name none, in pixels. */
  defaultPx: number;
}

/** A block, or the part of one that stands on a page; `x` and `y` are the left top corner of the part. */
export interface PlacedBlock extends Placement {
  block: number;
  laid: LaidBlock;
  x: number;
  y: number;
  width: number;
}

/** Where a notice stands in place of a block. */
export interface UnreadableBox extends Box {
  block: number;
  tooLarge: boolean;
}

export interface PlacedNote extends Box {
  id: string;
  from: number;
}

/** What was laid out, and the pages that it made. */
interface Standing {
  blocks: readonly LaidBlock[];
  wrapping: readonly (Wrapping | undefined)[];
  pages: Pages;
}

interface Screen {
  width: number;
  paper: PageLayout;
}

export interface WideTable {
  block: number;
  y: number;
  h: number;
  /** The width of the table with the margins beside it. */
  across: number;
}

/** How long laying out goes on without a pause. */
const SLICE_MS = 30;
/** How often text gives way anew to what has moved with it. */
const WRAPPING_PASSES = 3;
/** One can press an empty page too. */
const LEAST_HEIGHT = 24;

/**
 * Lays a document out as pages and keeps the result, until something changes. All places are pixels from a page's left
 * top corner.
 */
export class PageLayout {
  readonly press: Press;
  readonly paginator: Paginator;
  /** Device pixels for one of the page. */
  renderScale = 1;
  #sections: SectionRecord[] = [];
  /** What the document said of them. */
  #sectionsRead = '';
  #isZone = false;
  /** Counts how often all was laid out. */
  #turn = 0;
  readonly #reserves = new Map<number, number>();
  protected sectionOfBlock: number[] = [];
  protected blocks: readonly LaidBlock[] = [];
  #wrapping: readonly (Wrapping | undefined)[] = [];
  #references = new Map<number, NoteReference[]>();
  protected notesById = new Map<string, LaidNote>();
  #notes = new Map<string, LaidNote>();
  #notesRead = '';
  #pages = NO_PAGES;
  /** As if nothing floated, and then each time that text has given way: the next layout goes on from there. */
  #standings: readonly Standing[] = [];
  /** How text gives way on a page, from its first block on. */
  readonly #wrapped = new WeakMap<PageRecord, readonly (Wrapping | undefined)[]>();
  protected screen: Screen | undefined;
  /** How far tables are scrolled to the side. */
  readonly #shifts = new Map<number, number>();

  constructor(
    document: CrdtEditor,
    engine: LayoutEngine,
    paginator: Paginator,
    { defaultPx }: PageGeometry,
  ) {
    this.press = {
      document,
      engine,
      defaultPx,
      placeholderInk: '',
      isOnScreen: false,
      kept: new KeptBlocks(),
    };
    this.paginator = paginator;
    this.#sections = JSON.parse(document.sectionsJson());
  }

  // What takes effect at the next `relayout`.

  setPlaceholderInk(colour: string): void {
    this.press.placeholderInk = colour;
  }

  /** For headers and footers, which have no notes. */
  setHeaderMode(isZone: boolean): void {
    this.#isZone = isZone;
  }

  /** As `sectionsJson`, with the room that headers and footers need. */
  setSections(json: string): void {
    this.#sections = JSON.parse(json);
    this.#sectionsRead = this.press.document.sectionsJson();
  }

  /** The width of the screen that the text is set for. */
  get onScreen(): number | undefined {
    return this.screen?.width;
  }

  setUnreadableReserve(block: number, height: number): void {
    this.#reserves.set(block, height);
  }

  /**
   * Sets the text in the width of a screen; `paper` lays out the pages that it is printed on, and tells where they begin.
   * Without a screen, it is set on its own paper.
   */
  setScreen(screen: Screen | undefined): void {
    this.screen = screen;
    this.press.isOnScreen = screen !== undefined;
    if (screen) {
      const { kept, placeholderInk } = this.press;
      Object.assign(screen.paper.press, { kept, placeholderInk });
    }
    this.#shifts.clear();
    this.#sectionsRead = '';
  }

  /**
   * After any change, also of fonts: what has stayed the same is kept. Name the block when all happened within one.
   * Answers which pages must be painted again; when nothing has changed, all of them.
   */
  relayout(changed?: number): { from: number; to: number } {
    this.screen?.paper.relayout(changed);
    const before = this.#pages;
    const count = this.press.document.blockCount();
    const hasOtherSections = this.#readSections();
    const isAlone =
      changed !== undefined &&
      !hasOtherSections &&
      count === this.#standings[0]?.blocks.length &&
      this.#keepsNotes(changed);
    const steps = this.#layAll(count, isAlone ? changed : undefined);
    while (!steps.next().done);
    return differingPages(before, this.#pages);
  }

  /** Reads the notes again, and tells whether all other blocks refer to the same ones as before. */
  #keepsNotes(changed: number): boolean {
    if (this.#references.size === 0) return true;
    const isRead = this.press.document.footnotesJson() === this.#notesRead;
    if (isRead && !this.#references.has(changed)) return true;
    const others = () =>
      JSON.stringify([...this.#references].filter(([block]) => block !== changed));
    const before = others();
    this.#readNotes();
    return others() === before;
  }

  /** Sections move with the text, and can get other margins or headers. Tells whether anything is new. */
  #readSections(): boolean {
    const json = this.press.document.sectionsJson();
    const isRead = json === this.#sectionsRead;
    const sections: SectionRecord[] = JSON.parse(json);
    if (this.#isZone || (!this.reserveRoom(sections) && isRead)) return false;
    const before = JSON.stringify(this.#sections);
    this.#sectionsRead = json;
    this.#sections = sections;
    return JSON.stringify(sections) !== before;
  }

  /** For a screen, or for headers and footers that need more than the margins: tells whether it may change any. */
  protected reserveRoom(sections: SectionRecord[]): boolean {
    const { screen } = this;
    if (!screen) return false;
    for (const [at, section] of sections.entries()) sections[at] = onScreen(section, screen.width);
    return true;
  }

  /**
   * The first layout, with pauses in which the page can do other things. `shown` is told whenever there are more pages
   * to look at; it answers whether anybody still wants to see them.
   */
  async layOutInSlices(shown: () => Promise<boolean>): Promise<void> {
    this.#readSections();
    const steps = this.#steps();
    let since = performance.now();
    let seen = 0;
    while (!steps.next().done) {
      if (performance.now() - since < SLICE_MS) continue;
      // Breaking pages takes longer the more there are, so it is done ever more seldom.
      if (this.blocks.length > 2 * seen) {
        seen = this.blocks.length;
        this.#break(0);
      }
      if (!(await shown())) return;
      since = performance.now();
    }
  }

  /** The paper beside a screen is laid out as far as the text itself. */
  *#steps(): Generator<undefined, void> {
    const count = this.press.document.blockCount();
    const { paper } = this.screen ?? {};
    if (!paper) return yield* this.#layAll(count);
    paper.#readSections();
    const others = paper.#layAll(count);
    for (const _ of this.#layAll(count)) {
      others.next();
      yield;
    }
    while (!others.next().done) yield;
    this.#break(this.#standings.length - 1);
  }

  /** Rests after each block, and ends when somebody has begun anew meanwhile. All but one can stay as they are. */
  *#layAll(count: number, changed?: number): Generator<undefined, void> {
    const turn = (this.#turn += 1);
    const before = this.#standings;
    this.#wrapping = [];
    if (changed === undefined) {
      let section = 0;
      this.sectionOfBlock = Array.from({ length: count }, (_, block) => {
        while ((this.#sections[section + 1]?.from ?? Infinity) <= block) section += 1;
        return section;
      });
      this.#readNotes();
      const blocks: LaidBlock[] = [];
      this.blocks = blocks;
      for (let block = 0; block < count; block += 1) {
        blocks.push(this.#lay(block));
        yield;
        if (turn !== this.#turn) return;
      }
    } else {
      this.blocks = before[0]?.blocks.with(changed, this.#lay(changed)) ?? [];
    }
    const isAlone = changed !== undefined;
    this.#break(0, isAlone);
    for (let pass = 1; pass <= WRAPPING_PASSES; pass += 1) {
      const [alone, given] = [before[pass - 1], before[pass]];
      const old = this.#wrapping;
      const wrapping = this.#wrap();
      const moved = [...this.blocks.keys()].filter(
        (block) => !isAlikeWrapping(old[block], wrapping[block]),
      );
      this.#wrapping = wrapping;
      if (moved.length === 0) {
        this.#standings = this.#standings.slice(0, pass);
        return;
      }
      const blocks = [...this.blocks];
      for (const block of moved) {
        const isAsBefore =
          alone?.blocks[block] === blocks[block] && given?.wrapping[block] === wrapping[block];
        blocks[block] = (isAsBefore && given?.blocks[block]) || this.#lay(block);
        yield;
        if (turn !== this.#turn) return;
      }
      this.blocks = blocks;
      this.#break(pass, isAlone);
    }
  }

  #lay(block: number): LaidBlock {
    return layBlock(this.press, block, {
      width: this.columnsOf(this.sectionOfBlock[block]).width,
      notes: this.#references.get(block),
      exclusion: this.#wrapping[block]?.exclusion,
      reserve: this.#reserves.get(block),
    });
  }

  protected section(index = 0): SectionRecord {
    const found = this.#sections[index] ?? this.#sections.at(-1);
    if (!found) throw new Error('Every document has a section');
    return found;
  }

  protected columnsOf(section = 0): { width: number; gap: number; left: number } {
    const { w, ml, mr, cols, colGap } = this.section(section);
    return {
      width: Math.max(1, (w - ml - mr - (cols - 1) * colGap) / cols),
      gap: colGap,
      left: ml,
    };
  }

  #readNotes(): void {
    this.#references = new Map();
    this.notesById = new Map();
    const known = this.#notes;
    this.#notes = new Map();
    if (this.#isZone) return;
    this.#notesRead = this.press.document.footnotesJson();
    const records: NoteRecord[] = JSON.parse(this.#notesRead);
    for (const { id, number, block, off, text, row, col } of records) {
      if (number <= 0 || block < 0) continue;
      const family = JSON.parse(this.press.document.paragraphRunsJson(block))[0]?.ff ?? '';
      const { width } = this.columnsOf(this.sectionOfBlock[block]);
      const key = JSON.stringify([id, number, text, family, width, this.press.engine.fontCount]);
      const note = known.get(key) ?? layNote(this.press, { id, number, text, family }, width);
      this.#notes.set(key, note);
      this.notesById.set(id, note);
      const others = this.#references.get(block) ?? [];
      const all = [...others, { id, off, num: String(number), row, col }];
      this.#references.set(
        block,
        all.toSorted((a, b) => a.off - b.off),
      );
    }
  }

  /** What has stayed the same keeps its pages. With `isAlone`, one block has changed, and what gives way with it. */
  #break(pass: number, isAlone = false): void {
    const { blocks } = this;
    const wrapping = this.#wrapping;
    const before = this.#standings[pass] ?? this.#standings[pass - 1];
    const pages = before?.pages ?? NO_PAGES;
    const moved = blocks.length - pages.blocks.length;
    const isKept = (block: number) =>
      before?.blocks[block] === blocks[block] &&
      before?.blocks[block - 1] === blocks[block - 1] &&
      before?.wrapping[block] === wrapping[block];
    const mayKeep = isAlone && moved === 0 && !this.screen;
    const flow = blocks.map((_, block) => {
      const known = pages.blocks[block];
      if (mayKeep && known && isKept(block)) return known;
      const now = this.#flowOf(block);
      return [known, pages.blocks[block - moved]].find((one) => one && isSame(one, now)) ?? now;
    });
    this.#pages = breakPages(flow, this.#sections, pages);
    const standings = [...this.#standings];
    standings[pass] = { blocks, wrapping, pages: this.#pages };
    this.#standings = standings;
  }

  #flowOf(block: number): FlowBlock {
    const { paper } = this.screen ?? {};
    const [above, laid] = [this.blocks[block - 1], this.blocks[block]];
    if (!laid) throw new Error('Only what is laid out comes onto pages');
    const push = this.#wrapping[block]?.push ?? 0;
    const notes = this.#references.get(block)?.flatMap(({ id }) => this.notesById.get(id) ?? []);
    return {
      look: laid,
      push,
      before: spaceBetween(above, laid) + push,
      height: laid.height,
      empty: laid.kind === 'paragraph' && laid.empty,
      break: paper ? paper.#beginsPage(block) : breakBefore(above, laid),
      keepNext: laid.kind === 'paragraph' && laid.content.props.keepNext,
      section: this.sectionOfBlock[block] ?? 0,
      notes: notes ?? NO_NOTES,
      cuts: () => this.#cuts(laid),
    };
  }

  /** Tells it as a break, for the same text on a screen. */
  #beginsPage(block: number): FlowBlock['break'] {
    const page = this.#pageOf(block);
    return page !== undefined && page !== this.#pageOf(block - 1) ? 'page' : '';
  }

  /** Where a block begins. */
  #pageOf(block: number): number | undefined {
    return this.#pages.placements[block]?.[0]?.page;
  }

  #cuts(laid: LaidBlock): readonly number[] {
    if (laid.kind === 'table') return laid.rows;
    if (laid.kind === 'unreadable') return [];
    this.#set(laid);
    const lines: { y: number; h: number }[] = JSON.parse(this.press.engine.lineSpansJson());
    return [...lines.map(({ y, h }) => y + h), ...laid.inline.map(({ y, h }) => y + h)];
  }

  #set(laid: LaidBlock): void {
    if (laid.kind !== 'paragraph') return;
    setParagraph(this.press.engine, { ...laid, defaultPx: this.press.defaultPx, scale: 1 });
  }

  /** How all paragraphs give way to what floats, as they stand now. */
  #wrap(): (Wrapping | undefined)[] {
    const wrapping: (Wrapping | undefined)[] = Array.from(this.blocks, () => undefined);
    for (const [page, record] of this.#pages.pages.entries()) {
      const known = this.#wrapped.get(record) ?? this.#wrapOn(page);
      this.#wrapped.set(record, known);
      if (known.length === 0) continue;
      const [first] = blocksOn(this.#pages, page);
      for (const [at, one] of known.entries()) if (one) wrapping[first + at] = one;
    }
    return wrapping;
  }

  /** That of a page, from its first block on; what begins further up gives way there. */
  #wrapOn(page: number): (Wrapping | undefined)[] {
    const [first, end] = blocksOn(this.#pages, page);
    const all = Array.from({ length: end - first }, (_, at) => this.placed(first + at)[0]);
    const own = all.map((placed) => (placed?.page === page ? placed : undefined));
    const obstacles = this.floating(own.filter((placed) => placed !== undefined)).flatMap(
      ({ drawing, box }): Obstacle[] => {
        const { wrap, wrapText: sides } = drawing;
        return wrap === 'none' ? [] : [{ ...box, page, wrap, sides }];
      },
    );
    if (obstacles.length === 0) return [];
    const pushed = new Set<Obstacle>();
    return own.map((place) => {
      if (place?.laid.kind !== 'paragraph') return undefined;
      const { block, laid } = place;
      const { cols } = this.section(this.sectionOfBlock[block]);
      if (cols > 1) return undefined;
      const right = Math.max(0, pixels(laid.content.props.indR));
      const band = {
        page,
        x: place.x + laid.indent,
        w: place.width - laid.indent - right,
        y: place.y - (this.#wrapping[block]?.push ?? 0),
        h: Math.max(laid.height, laid.lineHeight),
        lineHeight: laid.lineHeight,
      };
      return wrapText(band, obstacles, 2 * this.press.defaultPx, pushed);
    });
  }

  /** What floats, with the page that it stands on. */
  protected floating(placed: readonly PlacedBlock[]) {
    return placed.flatMap(({ block, laid, page, x, y, from }) => {
      const section = this.sectionAt(page);
      const top = y - from - (this.#wrapping[block]?.push ?? 0);
      return paragraphsOf(laid, x, top).flatMap((paragraph) =>
        floatingOf(paragraph, section).map((found) => ({ ...found, page })),
      );
    });
  }

  /** The parts of a block, with their places. */
  protected placed(block: number): PlacedBlock[] {
    const laid = this.blocks[block];
    if (!laid) return [];
    return (this.#pages.placements[block] ?? []).map((placement) => {
      const section = this.sectionOfBlock[block];
      const { width, gap, left } = this.columnsOf(section);
      const x = left + placement.column * (width + gap) - this.shiftOf(block);
      const y = this.pageMarginsAt(placement.page).top + placement.top;
      return { ...placement, block, laid, width, x, y };
    });
  }

  // Pages

  pageCount(): number {
    return Math.max(1, this.#pages.pages.length);
  }

  pageSectionAt(page: number): number {
    return this.#pages.pages[page]?.section ?? 0;
  }

  protected sectionAt(page: number): SectionRecord {
    return this.section(this.pageSectionAt(page));
  }

  pageWidthAt(page: number): number {
    return this.sectionAt(page).w;
  }

  pageHeightAt(page: number): number {
    const { fits, h } = this.sectionAt(page);
    return fits ? Math.max(LEAST_HEIGHT, Math.ceil(this.#pages.pages[page]?.used ?? 0)) : h;
  }

  /** The pages of paper that begin on this part of a screen, and how far down. */
  paperOn(page: number): { number: number; y: number }[] {
    const { paper } = this.screen ?? {};
    if (!paper) return [];
    return this.blocksOnPage(page).flatMap(({ block, laid, y, from, to }) => {
      const [first, ...others] = paper.placed(block);
      if (!first) return [];
      const begins = from === 0 && paper.#beginsPage(block) === 'page';
      const starts = begins && first.page > 0 ? [{ number: first.page + 1, y: 0 }] : [];
      for (const other of others) {
        const at = sameHeight(other.laid, other.from, laid);
        if (at >= from && at < to) starts.push({ number: other.page + 1, y: y + at - from });
      }
      return starts;
    });
  }

  /** The page of paper that the beginning of this one belongs to. */
  paperAt(page: number): number {
    const { paper } = this.screen ?? {};
    if (!paper) return page;
    const [first] = this.blocksOnPage(page);
    if (!first) return 0;
    const { block, laid, from } = first;
    const parts = paper.placed(block);
    const part = parts.findLast((one) => sameHeight(one.laid, one.from, laid) <= from);
    return (part ?? parts[0])?.page ?? 0;
  }

  /** Tables that are wider than their screen. */
  wideTables(page: number): WideTable[] {
    if (!this.screen) return [];
    return this.blocksOnPage(page).flatMap(({ block, laid, y, from, to, width }) => {
      if (laid.kind !== 'table' || laid.width <= width + 1) return [];
      return [{ block, y, h: to - from, across: laid.width + 2 * SCREEN_MARGIN }];
    });
  }

  /** How far a table is scrolled to the side. */
  shiftOf(block: number): number {
    return this.#shifts.get(block) ?? 0;
  }

  shiftTable(block: number, by: number): void {
    this.#shifts.set(block, by);
  }

  pageMarginsAt(page: number): { top: number; bottom: number; left: number; right: number } {
    const section = this.sectionAt(page);
    const { mt, mb } = marginsOf(section, this.isFirstPageOfSection(page));
    const { ml, mr } = section;
    return { top: mt, bottom: mb, left: ml, right: mr };
  }

  isFirstPageOfSection(page: number): boolean {
    return page === 0 || this.pageSectionAt(page) !== this.#pages.pages[page - 1]?.last;
  }

  blocksOnPage(page: number): PlacedBlock[] {
    const [first, end] = blocksOn(this.#pages, page);
    return Array.from({ length: end - first }, (_, at) => first + at).flatMap((block) =>
      this.placed(block).filter((placed) => placed.page === page),
    );
  }

  /** Blocks that cannot be shown: notices stand in their places. */
  unreadableBoxes(page: number): UnreadableBox[] {
    return this.blocksOnPage(page).flatMap(({ laid, block, x, y, width, from, to }) =>
      laid.kind === 'unreadable'
        ? [{ block, x, y, w: width, h: to - from, tooLarge: laid.tooLarge }]
        : [],
    );
  }

  footnotesOnPage(page: number): PlacedNote[] {
    const { ml, mr, w } = this.sectionAt(page);
    const notes = this.#pages.pages[page]?.notes ?? [];
    return notes.map(({ note, from, height, y }) => ({
      id: note.id,
      from,
      x: ml,
      y,
      w: w - ml - mr,
      h: height,
    }));
  }
}

/** Where text is on a screen that begins at a height of the same block on paper. */
function sameHeight(onPaper: LaidBlock, height: number, laid: LaidBlock): number {
  if (onPaper.kind === 'table' && laid.kind === 'table') {
    return laid.rows[onPaper.rows.findIndex((row) => row >= height - 0.5)] ?? laid.height;
  }
  const line = (laid.kind === 'paragraph' && laid.lineHeight) || 1;
  return Math.round((height / (onPaper.height || 1)) * (laid.height / line)) * line;
}

const NO_NOTES: readonly LaidNote[] = [];

/** All else follows from what it looks like. */
const isSame = (one: FlowBlock, other: FlowBlock) =>
  (['look', 'push', 'before', 'break', 'section'] as const).every(
    (key) => one[key] === other[key],
  ) &&
  one.notes.length === other.notes.length &&
  one.notes.every((note, at) => note === other.notes[at]);

function breakBefore(above: LaidBlock | undefined, laid: LaidBlock): FlowBlock['break'] {
  const after = above?.kind === 'paragraph' ? above.content.props.breakAfter : '';
  const own = laid.kind === 'paragraph' ? laid.content.props : undefined;
  if (after === 'page' || own?.pageBreak || own?.breakBefore) return 'page';
  return after === 'column' || own?.columnBreak ? 'column' : '';
}
