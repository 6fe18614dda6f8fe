import type { SectionRecord } from '../records.ts';

/** A note at the foot of a page, with the height of its text and of one line of it. */
export interface FlowNote {
  id: string;
  height: number;
  line: number;
}

/** A block as far as breaking pages cares. */
export interface FlowBlock {
  /** The room between it and what stands above. */
  before: number;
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
  id: string;
  from: number;
  height: number;
  y: number;
}

export interface PageRecord {
  section: number;
  notes: NoteSlice[];
  /** Of its text, with the notes below it. */
  used: number;
}

export interface Pages {
  pages: PageRecord[];
  /** Of each block, in order; most have one part. */
  placements: Placement[][];
}

/** Between the text and its notes. */
export const NOTE_BAND = 16;

interface WaitingNote extends FlowNote {
  from: number;
}

/** Puts blocks onto pages, each whole where a page is high enough, with the notes that they refer to below them. */
export function breakPages(
  blocks: readonly FlowBlock[],
  sections: readonly SectionRecord[],
): Pages {
  const flow = new Flow(sections);
  const placements = blocks.map((block, index) => {
    const kept = keptWith(blocks, index);
    return flow.place(block, blocks[index - 1], kept);
  });
  return { pages: flow.end(), placements };
}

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

class Flow {
  readonly #sections: readonly SectionRecord[];
  readonly #pages: PageRecord[] = [];
  #page: PageRecord = { section: 0, notes: [], used: 0 };
  #column = 0;
  #y = 0;
  /** Where the columns of this stretch of the page begin. */
  #top = 0;
  /** How far down the page is filled, in whatever column. */
  #bottom = 0;
  #notes: WaitingNote[] = [];

  constructor(sections: readonly SectionRecord[]) {
    this.#sections = sections;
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
    const isFirst = this.#pages.at(-1)?.section !== this.#page.section;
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
    const isFull = this.#y + needs + waiting > this.#room;
    if (isFull && !block.empty && this.#y > this.#top) {
      this.#nextColumn();
      return this.place({ ...block, before: fits ? before : 0, break: '' }, undefined);
    }
    this.#notes.push(...block.notes.map((note) => ({ ...note, from: 0 })));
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
    const before = this.#section;
    const changes = block.section !== this.#page.section && above !== undefined;
    const isSamePage =
      next?.type === 'continuous' &&
      (['w', 'h', 'mt', 'mb', 'ml', 'mr'] as const).every((side) => next[side] === before?.[side]);
    if (changes && isSamePage) {
      this.#top = this.#y = this.#bottom;
      this.#column = 0;
      this.#page.section = block.section;
    } else if ((changes || block.break === 'page') && !this.#isFresh) {
      this.#nextPage();
    } else if (block.break === 'column' && !this.#isFresh) {
      this.#nextColumn();
    }
    if (this.#isFresh) this.#page.section = block.section;
  }

  #nextColumn(): void {
    if (this.#column + 1 < (this.#section?.cols ?? 1)) {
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
    const sum = this.#notes.reduce((total, { height, from }) => total + height - from, 0);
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
    for (const note of this.#notes) {
      const rest = note.height - note.from;
      if (later.length > 0) {
        later.push(note);
      } else if (rest <= free) {
        slices.push({ id: note.id, from: note.from, height: rest });
        free -= rest;
      } else {
        const least = isBare && slices.length === 0 ? 1 : 0;
        const lines = Math.max(least, Math.floor(free / note.line));
        const height = Math.min(rest, lines * note.line);
        if (height > 0) slices.push({ id: note.id, from: note.from, height });
        if (height < rest) later.push({ ...note, from: note.from + height });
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
    this.#page = { section: this.#page.section, notes: [], used: 0 };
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
