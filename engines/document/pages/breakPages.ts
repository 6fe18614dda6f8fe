import type { SectionRecord } from '../records.ts';

/** A note at the foot of a page, with the height of its text and of one line of it. */
export interface FlowNote {
  id: string;
  height: number;
  line: number;
}

/** A block as far as breaking pages cares. The same record stands for one that nobody has changed. */
export interface FlowBlock {
  /** What it looks like, of which only who paints it knows more. */
  look: unknown;
  /** The room between it and what stands above; of that, how far it has given way. */
  before: number;
  push: number;
  height: number;
  /** An empty line never begins a page. */
  empty: boolean;
  break: '' | 'page' | 'column';
  /** It stands where the next block begins. */
  keepNext: boolean;
  section: number;
  notes: readonly FlowNote[];
  /** Where it can be cut when no page is high enough for it: between lines, or rows. */
  cuts: () => readonly number[];
}

/** A part of a block, from its height `from` to `to`, on a page; `top` counts from the top margin. */
export interface Placement {
  page: number;
  column: number;
  top: number;
  from: number;
  to: number;
}

/** A part of a note, from its height `from` on; `y` counts from the top of the page. */
export interface NoteSlice {
  note: FlowNote;
  from: number;
  height: number;
  y: number;
}

export interface PageRecord {
  /** It begins with this section, whose paper it is; others can go on below it, up to the last one. */
  section: number;
  last: number;
  notes: NoteSlice[];
  /** Of its text, with the notes below it. */
  used: number;
}

export interface Pages {
  /** Nothing changes on a page for as long as its record is the same one. */
  pages: readonly PageRecord[];
  /** Of each block, in order; most have one part. */
  placements: readonly (readonly Placement[])[];
  /** What they were made of: of each section its looks, as text. */
  blocks: readonly FlowBlock[];
  geometries: readonly string[];
  marks: readonly Mark[];
}

/** From the first block on a page to the one behind the last. */
export function blocksOn({ placements }: Pages, page: number): [from: number, to: number] {
  const firstWith = (isThere: (places: readonly Placement[]) => boolean) => {
    let [from, to] = [0, placements.length];
    while (from < to) {
      const middle = (from + to) >> 1;
      if (isThere(placements[middle] ?? [])) to = middle;
      else from = middle + 1;
    }
    return from;
  };
  return [
    firstWith((places) => (places.at(-1)?.page ?? 0) >= page),
    firstWith((places) => (places[0]?.page ?? 0) > page),
  ];
}

/** Between the text and its notes. */
export const NOTE_BAND = 16;

interface WaitingNote {
  note: FlowNote;
  from: number;
}

/** How things stand once a block has begun a page: all that follows depends on this alone. */
interface Mark {
  block: number;
  /** How many pages are full. */
  pages: number;
  section: number;
  last: number;
  column: number;
  y: number;
  top: number;
  bottom: number;
  even: number;
  notes: readonly WaitingNote[];
}

/**
 * Puts blocks onto pages, each whole where a page is high enough, with the notes that they refer to below them. With
 * the pages that were there before, it does so from the first one with another block to where a page begins as before.
 */
export function breakPages(
  blocks: readonly FlowBlock[],
  sections: readonly SectionRecord[],
  before?: Pages,
): Pages {
  const geometries = sections.map((section) => JSON.stringify({ ...section, from: 0 }));
  const isSame = before && geometries.join() === before.geometries.join();
  const old = isSame ? before : NO_PAGES;
  const { above, below } = sameEnds(old.blocks, blocks);
  let first = above;
  const isEven = (block: FlowBlock | undefined) => block && endsEven(sections, block.section);
  while (blocks[first - 1]?.keepNext || isEven(blocks[first - 1])) first -= 1;
  const start = old.marks.findLastIndex(({ block }) => block < first);
  const marks = old.marks.slice(0, start + 1);
  const flow = new Flow(sections, marks.at(-1), old.pages);
  const placements = old.placements.slice(0, (marks.at(-1)?.block ?? -1) + 1);
  const made = { blocks, geometries, marks, placements };

  const moved = blocks.length - old.blocks.length;
  let next = start + 1;
  for (let index = placements.length; index < blocks.length; index += 1) {
    const block = blocks[index];
    const { pageCount } = flow;
    const begins = block?.section !== blocks[index - 1]?.section;
    if (begins) flow.even = isEven(block) ? evenHeight(blocks, index, sections) : Infinity;
    if (block) placements.push(flow.place(block, blocks[index - 1], keptWith(blocks, index)));
    if (flow.pageCount === pageCount) continue;
    const mark = flow.mark(index);
    while ((old.marks[next]?.block ?? Infinity) < index - moved) next += 1;
    const known = old.marks[next];
    const isAsBefore = index >= blocks.length - below && known?.block === index - moved;
    if (isAsBefore && isAlike(mark, known) && flow.comesBehind(old.pages[known.pages - 1])) {
      const turned = mark.pages - known.pages;
      for (const places of old.placements.slice(known.block + 1)) {
        const isThere = turned === 0;
        placements.push(
          isThere ? places : places.map((one) => ({ ...one, page: one.page + turned })),
        );
      }
      for (const one of old.marks.slice(next)) {
        marks.push({ ...one, block: one.block + moved, pages: one.pages + turned });
      }
      return { ...made, pages: [...flow.full, ...old.pages.slice(known.pages)] };
    }
    marks.push(mark);
  }
  return { ...made, pages: flow.end() };
}

export const NO_PAGES: Pages = { pages: [], placements: [], blocks: [], geometries: [], marks: [] };

/** How many entries are the same from the beginning on, and how many others up to the end. */
function sameEnds(old: readonly unknown[], now: readonly unknown[]) {
  const most = Math.min(old.length, now.length);
  let above = 0;
  while (above < most && old[above] === now[above]) above += 1;
  let below = 0;
  while (below < most - above && old.at(-1 - below) === now.at(-1 - below)) below += 1;
  return { above, below };
}

const isAlike = (one: Mark, other: Mark) =>
  (['section', 'last', 'column', 'y', 'top', 'bottom', 'even'] as const).every(
    (key) => one[key] === other[key],
  ) &&
  one.notes.length === other.notes.length &&
  one.notes.every(
    ({ note, from }, at) => note === other.notes[at]?.note && from === other.notes[at]?.from,
  );

/** Whether the columns of a section are as long as each other, since more text follows on the same page. */
function endsEven(sections: readonly SectionRecord[], section: number): boolean {
  const [own, next] = [sections[section], sections[section + 1]];
  return own !== undefined && own.cols > 1 && next !== undefined && goesOnBelow(own, next);
}

const goesOnBelow = (above: SectionRecord | undefined, next: SectionRecord | undefined) =>
  next?.type === 'continuous' && next.w === above?.w && next.h === above.h;

/** How high columns must be at least to hold a section that begins with this block. */
function evenHeight(
  blocks: readonly FlowBlock[],
  from: number,
  sections: readonly SectionRecord[],
): number {
  const { section = 0 } = blocks[from] ?? {};
  const { cols = 1, h = 0 } = sections[section] ?? {};
  let end = from;
  while (blocks[end]?.section === section) end += 1;
  const own = blocks.slice(from, end);
  if (own.some((block) => block.break !== '' && block !== own[0])) return Infinity;
  const kept = own.map((_, at) => keptWith(blocks, from + at));
  const columnsOf = (height: number) => {
    let [columns, y] = [1, 0];
    for (const [at, block] of own.entries()) {
      const needs = block.before + block.height + (kept[at] ?? 0);
      const isFull = y > 0 && y + needs > height && !block.empty;
      if (isFull) columns += 1;
      y = isFull ? block.height : y + block.before + block.height;
    }
    return columns;
  };
  const sum = own.reduce((total, { before, height }) => total + before + height, 0);
  let height = Math.max(sum / cols, ...own.map((block) => block.height));
  while (height <= h && columnsOf(height) > cols) height += EVEN_STEP;
  return height <= h ? height : Infinity;
}
const EVEN_STEP = 4;

/** How much room those below need that a block must not be parted from. */
function keptWith(blocks: readonly FlowBlock[], index: number): number {
  let height = 0;
  for (let at = index; blocks[at]?.keepNext; at += 1) {
    const next = blocks[at + 1];
    if (!next || next.break !== '' || next.section !== blocks[index]?.section) break;
    // Of what is cut anyway, the beginning is enough.
    const [first = next.height] = next.height > MOST_KEPT ? next.cuts() : [];
    height += next.before + Math.min(next.height, first);
  }
  return height > MOST_KEPT ? 0 : height;
}
const MOST_KEPT = 700;

/** The first page of a section can have a higher header, and so less room. */
export function marginsOf(section: SectionRecord, isFirst: boolean): { mt: number; mb: number } {
  return (isFirst && section.first) || section;
}

const START: Mark = {
  block: -1,
  pages: 0,
  section: 0,
  last: 0,
  column: 0,
  y: 0,
  top: 0,
  bottom: 0,
  even: Infinity,
  notes: [],
};

class Flow {
  readonly #sections: readonly SectionRecord[];
  readonly #pages: PageRecord[];
  #page: PageRecord;
  #column: number;
  #y: number;
  /** Where the columns of this stretch of the page begin. */
  #top: number;
  /** How far down the page is filled, in whatever column. */
  #bottom: number;
  #notes: WaitingNote[];
  /** How high the columns are that end with their section, if there is room for them. */
  even: number;

  /** Goes on where one stood, with the pages that were full then. */
  constructor(
    sections: readonly SectionRecord[],
    mark: Mark = START,
    pages: readonly PageRecord[] = [],
  ) {
    this.#sections = sections;
    this.#pages = pages.slice(0, mark.pages);
    this.#page = { section: mark.section, last: mark.last, notes: [], used: 0 };
    this.#column = mark.column;
    this.#y = mark.y;
    this.#top = mark.top;
    this.#bottom = mark.bottom;
    this.#notes = [...mark.notes];
    this.even = mark.even;
  }

  mark(block: number): Mark {
    const { section, last } = this.#page;
    const pages = this.#pages.length;
    const notes = [...this.#notes];
    const [column, y, top, bottom] = [this.#column, this.#y, this.#top, this.#bottom];
    return { block, pages, section, last, column, y, top, bottom, even: this.even, notes };
  }

  get pageCount(): number {
    return this.#pages.length;
  }

  get full(): readonly PageRecord[] {
    return this.#pages;
  }

  /** The first page of a section can have other margins. */
  comesBehind(page: PageRecord | undefined): boolean {
    return this.#pages.at(-1)?.last === page?.last;
  }

  get #section(): SectionRecord | undefined {
    return this.#sections[this.#page.section];
  }

  get #room(): number {
    if (!this.#section) return Infinity;
    const { mt, mb } = this.#margins;
    return Math.max(1, this.#section.h - mt - mb);
  }

  get #margins() {
    const isFirst = this.#pages.at(-1)?.last !== this.#page.section;
    return this.#section ? marginsOf(this.#section, isFirst) : { mt: 0, mb: 0 };
  }

  get #isFresh(): boolean {
    return this.#y === 0 && this.#column === 0;
  }

  /** `kept` is what has to have room below it. */
  place(block: FlowBlock, above: FlowBlock | undefined, kept = 0): Placement[] {
    this.#enter(block, above);
    const { fits = false } = this.#section ?? {};
    const before = this.#y === this.#top && this.#top === 0 && !fits ? 0 : block.before;
    const own = block.notes.length > 0 ? this.#noteRoom(block) : 0;
    const waiting = Math.min(this.#waitingHeight(), this.#room);
    const needs = before + block.height + own + kept;
    const isFull =
      this.#y + needs + waiting > this.#room ||
      // Rounded, heights that are equal could differ.
      (!this.#isLastColumn &&
        this.#y + before + block.height + kept > this.#top + this.even + 0.01);
    if (isFull && !block.empty && this.#y > this.#top) {
      this.#nextColumn();
      return this.place({ ...block, before: fits ? before : 0, break: '' }, undefined);
    }
    this.#notes.push(...block.notes.map((note) => ({ note, from: 0 })));
    if (block.height > this.#room && !block.empty) return this.#cut(block, before);
    return [this.#put(before, 0, block.height, block.empty)];
  }

  #put(before: number, from: number, to: number, empty = false): Placement {
    const top = this.#y + before;
    const placed = { page: this.#pages.length, column: this.#column, top, from, to };
    this.#y = top + to - from;
    if (!empty) this.#bottom = Math.max(this.#bottom, this.#y);
    return placed;
  }

  /** What is higher than a page goes on at the top of the next ones. */
  #cut(block: FlowBlock, before: number): Placement[] {
    const places: Placement[] = [];
    const cuts = block.cuts();
    let from = 0;
    let space = before;
    while (from < block.height) {
      const free = this.#room - this.#y - space;
      const end = block.height - from <= free ? block.height : undefined;
      const to = end ?? cuts.findLast((cut) => cut > from && cut - from <= free);
      if (to === undefined && this.#y > 0) {
        this.#nextColumn();
        space = 0;
        continue;
      }
      // A single line or row that is higher than a page is shown as far as there is room.
      const until = to ?? cuts.find((cut) => cut > from) ?? block.height;
      places.push(this.#put(space, from, until));
      from = until;
      space = 0;
      if (from < block.height) this.#nextColumn();
    }
    return places;
  }

  #enter(block: FlowBlock, above: FlowBlock | undefined): void {
    const next = this.#sections[block.section];
    const changes = block.section !== this.#page.last && above !== undefined;
    if (changes && goesOnBelow(this.#section, next)) {
      this.#top = this.#y = this.#bottom;
      this.#column = 0;
      this.#page.last = block.section;
    } else if ((changes || block.break === 'page') && !this.#isFresh) {
      this.#nextPage();
    } else if (block.break === 'column' && !this.#isFresh) {
      this.#nextColumn();
    }
    if (this.#isFresh) this.#page.section = this.#page.last = block.section;
  }

  get #isLastColumn(): boolean {
    return this.#column + 1 >= (this.#sections[this.#page.last]?.cols ?? 1);
  }

  #nextColumn(): void {
    if (!this.#isLastColumn) {
      this.#column += 1;
      this.#y = this.#top;
    } else {
      this.#nextPage();
    }
  }

  #nextPage(): void {
    this.#closePage();
    [this.#column, this.#y, this.#top, this.#bottom] = [0, 0, 0, 0];
  }

  #waitingHeight(): number {
    const sum = this.#notes.reduce((total, { note, from }) => total + note.height - from, 0);
    return sum > 0 ? sum + NOTE_BAND : 0;
  }

  /** A note may go on on the next page, but its first line stands where the text refers to it. */
  #noteRoom({ notes: [first] }: FlowBlock): number {
    return (first?.line ?? 0) + (this.#notes.length === 0 ? NOTE_BAND : 0);
  }

  #closePage(): void {
    const room = this.#room;
    const isBare = this.#bottom === 0;
    let free = room - this.#bottom - (this.#notes.length > 0 ? NOTE_BAND : 0);
    const slices: Omit<NoteSlice, 'y'>[] = [];
    const later: WaitingNote[] = [];
    for (const waiting of this.#notes) {
      const { note, from } = waiting;
      const rest = note.height - from;
      if (later.length > 0) {
        later.push(waiting);
      } else if (rest <= free) {
        slices.push({ note, from, height: rest });
        free -= rest;
      } else {
        const least = isBare && slices.length === 0 ? 1 : 0;
        const lines = Math.max(least, Math.floor(free / note.line));
        const height = Math.min(rest, lines * note.line);
        if (height > 0) slices.push({ note, from, height });
        if (height < rest) later.push({ note, from: from + height });
      }
    }
    const used = slices.reduce((sum, { height }) => sum + height, 0);
    const text = Math.max(this.#bottom, this.#y);
    const below = used > 0 ? text + NOTE_BAND : text;
    this.#page.used = below + used;
    // Notes stand at the foot of the page, however little text there is.
    let y = this.#section?.fits ? below : this.#margins.mt + room - used;
    for (const slice of slices) {
      this.#page.notes.push({ ...slice, y });
      y += slice.height;
    }
    this.#notes = later;
    this.#pages.push(this.#page);
    const { last } = this.#page;
    this.#page = { section: last, last, notes: [], used: 0 };
  }

  end(): PageRecord[] {
    this.#closePage();
    while (this.#notes.length > 0) {
      this.#bottom = 0;
      this.#closePage();
    }
    return this.#pages;
  }
}
