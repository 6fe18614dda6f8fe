import type { XmlElement } from '../office/xmlNodes.ts';
import type { DocumentFile } from './file/documentFile.ts';
import type { Formats, Look, Surroundings } from './formats/formats.ts';
import type { CellStyles } from './tables/cellStyles.ts';
import { gridOf, type Cell, type Grid } from './tables/grid.ts';
import { blocksIn, type Block, type Blocks } from './text/blocks.ts';
import type { OpenField } from './text/fieldCodes.ts';
import { isEmptyForm } from './text/formFields.ts';
import { ListCounters } from './text/listCounters.ts';
import type { Nodes } from './text/nodes.ts';
import type { Piece } from './text/pieces.ts';
import { readParagraph, type Reading } from './text/readParagraph.ts';

/** What all texts of one file share. */
export interface Opened {
  file: DocumentFile;
  formats: Formats;
  cellStyles: CellStyles;
  nodes: Nodes;
  /** Shown in form fields that nobody has filled in. */
  placeholder: string;
}

/** A paragraph as it is read in its place. */
export interface Paragraph {
  readonly node: XmlElement;
  readonly look: Look;
  readonly reading: Reading;
  /** Fields that were open before it. */
  readonly open: OpenField | undefined;
  /** What its list writes before it. */
  readonly marker: string | undefined;
}

interface Known extends Paragraph {
  readonly pieces: readonly Piece[];
  marker: string | undefined;
}

export interface Table {
  grid: Grid;
  around: (cell: Cell) => Surroundings;
}

/** A block with all that was read in it: of a table, the paragraphs of its cells. */
interface Unit {
  edition: number;
  paragraphs: Known[];
  before: OpenField | undefined;
  after: OpenField | undefined;
}

/** Larger tables are not shown. */
export const MOST_CELLS = 5_000;
export const MOST_COLUMNS = 63;

/**
 * One text with an order of its own: the body, a header, a text box. Numbers of lists and fields that run on make a
 * paragraph depend on those before it, so it is read in its order, as far as somebody asks. After a change the same
 * way is gone again, past all blocks that are as they were.
 */
export class Story {
  readonly part: string;
  readonly root: XmlElement;
  readonly #opened: Opened;
  readonly #results = new Map<XmlElement, string>();
  #edition = 0;
  #seen: { edition: number; placeholder: string } | undefined;
  #places = new Map<XmlElement, number>();
  /** How many blocks were read, and what the next one depends on. */
  #read = 0;
  #counters = new ListCounters();
  #open: OpenField | undefined;

  readonly #units = new Map<XmlElement, Unit>();
  readonly #paragraphs = new Map<XmlElement, Known>();
  readonly #tables = new Map<XmlElement, Table>();
  /** What stands in the story itself, and in its cells. */
  readonly #containers = new Map<XmlElement, Blocks>();
  /** The block in which a node of a table stands. */
  readonly #holders = new Map<XmlElement, XmlElement>();

  constructor(opened: Opened, part: string, root: XmlElement) {
    this.#opened = opened;
    this.part = part;
    this.root = root;
  }

  blocks(container = this.root): Blocks {
    this.#readTo(container);
    return this.#containers.get(container) ?? { blocks: [], marks: [] };
  }

  /** Of a block that is known to it. Tables can be too large to show. */
  kindOf({ kind, node }: Block): Block['kind'] {
    return kind === 'table' && !this.table(node) ? 'unreadable' : kind;
  }

  /** All of them, those of tables too, in the order of the text. */
  *paragraphs(): Iterable<Paragraph> {
    for (const { node } of this.blocks().blocks) {
      this.#readTo(node);
      yield* this.#units.get(node)?.paragraphs ?? [];
    }
  }

  paragraph(node: XmlElement | undefined): Paragraph | undefined {
    if (!node) return undefined;
    this.#readTo(node);
    return this.#paragraphs.get(node);
  }

  table(node: XmlElement | undefined): Table | undefined {
    if (!node) return undefined;
    this.#readTo(node);
    return this.#tables.get(node);
  }

  /** While these are the same, a block reads the same, with all that stands in it. None for tables within cells. */
  sourcesOf(block: XmlElement): readonly unknown[] {
    this.#readTo(block);
    const paragraph = this.#paragraphs.get(block);
    return paragraph ? [paragraph, paragraph.marker] : [this.#units.get(block)];
  }

  /** Another one after every change, also of what is only shown. */
  get edition(): number {
    this.#refresh();
    return this.#edition;
  }

  /** Shows another result in a field than the file holds. */
  showResult(paragraph: XmlElement, field: XmlElement, text: string): void {
    this.#results.set(field, text);
    this.#paragraphs.delete(paragraph);
    this.#units.delete(this.#holders.get(paragraph) ?? paragraph);
    this.#seen = undefined;
  }

  #refresh(): void {
    const { nodes, placeholder } = this.#opened;
    const edition = nodes.edition(this.root);
    if (this.#seen?.edition === edition && this.#seen.placeholder === placeholder) return;
    if (this.#seen && this.#seen.placeholder !== placeholder) {
      this.#units.clear();
      this.#paragraphs.clear();
    }
    this.#seen = { edition, placeholder };
    this.#edition += 1;
    const found = blocksIn(nodes, this.root);
    this.#containers.set(this.root, found);
    this.#places = new Map(found.blocks.map(({ node }, place) => [node, place]));
    this.#read = 0;
    this.#counters = new ListCounters();
    this.#open = undefined;
  }

  #readTo(node: XmlElement): void {
    this.#refresh();
    const last = this.#places.get(this.#holders.get(node) ?? node) ?? -1;
    const { blocks = [] } = this.#containers.get(this.root) ?? {};
    for (; this.#read <= last; this.#read += 1) {
      const block = blocks[this.#read];
      if (!block) break;
      const unit = this.#unitOf(block);
      this.#open = unit.after;
      let isSame = true;
      for (const paragraph of unit.paragraphs) {
        const marker = this.#markerOf(paragraph);
        isSame &&= paragraph.marker === marker;
        paragraph.marker = marker;
      }
      if (!isSame) this.#units.set(block.node, { ...unit });
    }
  }

  #unitOf(block: Block): Unit {
    const edition = this.#opened.nodes.edition(block.node);
    const known = this.#units.get(block.node);
    if (known?.edition === edition && known.before === this.#open) return known;
    const unit = { edition, paragraphs: [], before: this.#open, after: this.#open };
    this.#readBlock(block, unit);
    this.#units.set(block.node, unit);
    return unit;
  }

  #readBlock({ kind, node }: Block, unit: Unit, around?: Surroundings): void {
    if (kind === 'paragraph') {
      const paragraph = this.#readParagraph(node, unit.after, around);
      this.#paragraphs.set(node, paragraph);
      unit.paragraphs.push(paragraph);
      unit.after = paragraph.reading.open;
    }
    if (kind !== 'table') return;
    const { nodes, cellStyles } = this.#opened;
    const grid = gridOf(nodes, node);
    this.#tables.delete(node);
    if (grid.cells.length > MOST_CELLS || grid.columns > MOST_COLUMNS) return;
    const table = { grid, around: cellStyles.around(nodes, node, grid) };
    this.#tables.set(node, table);
    const holder = this.#holders.get(node) ?? node;
    for (const cell of grid.cells) {
      const found = blocksIn(nodes, cell.node);
      this.#containers.set(cell.node, found);
      this.#holders.set(cell.node, holder);
      for (const block of found.blocks) {
        this.#holders.set(block.node, holder);
        this.#readBlock(block, unit, table.around(cell));
      }
    }
  }

  #readParagraph(
    node: XmlElement,
    open: OpenField | undefined,
    around: Surroundings | undefined,
  ): Known {
    const { nodes, formats, placeholder } = this.#opened;
    const pieces = nodes.pieces(node);
    const look = formats.paragraph(nodes.properties(node), around);
    const known = this.#paragraphs.get(node);
    if (known?.pieces === pieces && known.look === look && known.open === open) return known;
    const reading = readParagraph(pieces, {
      open,
      isHidden: (own) => formats.text(look, own).hidden === true,
      instead: (element, stored) =>
        this.#results.get(element) ??
        (placeholder !== '' && isEmptyForm(element, stored) ? placeholder : undefined),
    });
    return { node, look, reading, open, pieces, marker: undefined };
  }

  #markerOf({ look }: Paragraph): string | undefined {
    const { list, listLevel = 0 } = look.format;
    const levels = this.#opened.formats.lists.get(list ?? 0);
    return list && levels ? this.#counters.next(list, levels, listLevel) : undefined;
  }
}

/** Goes through a story once after each change, however often somebody asks. */
export function onceEdited<Found>(story: Story, find: (story: Story) => Found): () => Found {
  let last: { edition: number; found: Found } | undefined;
  return () => {
    const { edition } = story;
    if (last?.edition !== edition) last = { edition, found: find(story) };
    return last.found;
  };
}
