import type { FontFaceName } from '../fonts/fontLoader.ts';
import type { XmlElement } from '../office/xmlNodes.ts';
import { pictureRecords, shapeRecords } from './drawingRecords.ts';
import { fieldsIn, formFieldRecords } from './fields.ts';
import { flagOf, W } from './file/names.ts';
import { type OpenDocument } from './openDocument.ts';
import {
  alignmentShown,
  blockRecord,
  isContentsLine,
  listRecord,
  paragraphRecord,
  runRecords,
  textOf,
  type ParagraphPlace,
} from './paragraphRecords.ts';
import type { Alignment, CellName, Variant } from './records.ts';
import { drawingsOf, facesIn, mediaIn, storyIn } from './stories.ts';
import type { Story } from './story.ts';
import { cellParagraphs, cellRuns, cellText, tableRecord, type CellPlace } from './tableRecords.ts';
import { cellAt, gridOf } from './tables/grid.ts';
import type { Block } from './text/blocks.ts';
import { isLocked } from './text/formFields.ts';
import { insideOf } from './text/readParagraph.ts';
import { revisionsIn } from './text/revisions.ts';
import { paragraphsIn, spotAt, textOfAll, type Paragraphs } from './writing/paragraphSpots.ts';
import type { Writing } from './writing/startWriting.ts';

/** What members for blocks answer for: the body, or what a scope was set to. */
interface Scope {
  story: Story;
  container: XmlElement;
}

/** What a document says, also of what was changed in it. It only asks the modules around it. */
export class DocumentReader {
  protected readonly file: OpenDocument;
  protected writing: Writing | undefined;
  #scopes: (Scope | undefined)[] = [];

  protected constructor(document: OpenDocument) {
    this.file = document;
  }

  /** What it reads are plain objects, which go with the last one who knows them; changes must be given back. */
  free(): void {
    this.#scopes = [];
    this.writing?.free();
  }

  /** Shown in form fields that are empty. */
  setDefaultPlaceholder(text: string): void {
    this.file.opened.placeholder = text;
  }

  /** Font families, those for signs that common fonts lack among them. */
  usedFonts(): string {
    const families = new Set(this.usedFaces().map(({ family }) => family));
    families.delete('');
    return JSON.stringify([...families]);
  }

  /** The same, and whether letters are bold or slanted. */
  usedFaces(): FontFaceName[] {
    return facesIn(this.file.opened, this.file.stories());
  }

  /** The pictures that pages show, in their order, each with its name in `media`; without those that are known. */
  *pictures(isKnown = (_name: string) => false): Iterable<[name: string, bytes: Uint8Array]> {
    const { opened, stories } = this.file;
    for (const name of mediaIn(opened, stories())) {
      const bytes = isKnown(name) ? undefined : this.picture(name);
      if (bytes) yield [name, bytes];
    }
  }

  /** By its name in `media`. */
  picture(name: string): Uint8Array | undefined {
    const { file, nodes } = this.file.opened;
    return nodes.newPicture(name) ?? file.parts.bytes(name);
  }

  // Scopes: what the members for blocks answer for.

  /** The text of a shape; tells how many blocks it has. Scopes can be set within each other. */
  setShapeScope(block: number, shape: number): number {
    const { story } = this.scope ?? {};
    const shapes = this.#drawings(block).flatMap(({ drawing }) =>
      drawing.is === 'shape' ? [drawing] : [],
    );
    const content = shapes[shape]?.content;
    const inner = story && content && storyIn(this.file.opened, story.part, content);
    return this.#enter(inner && { story: inner, container: inner.root });
  }

  /** What stands in a cell, with its own tables and pictures. */
  setCellScope(block: number, row: number, column: number): number {
    const cell = this.#cell(block, row, column);
    return this.#enter(cell && { story: cell.story, container: cell.cell.node });
  }

  /** A header or a footer, by its handle in `sectionsJson`. */
  setZoneScope(handle: number): number {
    const story = this.file.zone(handle);
    return this.#enter(story && { story, container: story.root });
  }

  /** Another number after each change in a header or footer. */
  zoneEdition(handle: number): number {
    const root = this.file.zone(handle)?.root;
    return root ? this.file.opened.nodes.edition(root) : 0;
  }

  /** Leaves the scope that was set last. */
  clearRenderScope(): void {
    this.#scopes.pop();
  }

  #enter(scope: Scope | undefined): number {
    this.#scopes.push(scope);
    return this.blockCount();
  }

  /** Whether members for blocks answer for the body. */
  protected get isInBody(): boolean {
    return this.#scopes.length === 0;
  }

  protected get scope(): Scope | undefined {
    const { body } = this.file;
    return this.#scopes.length > 0 ? this.#scopes.at(-1) : { story: body, container: body.root };
  }

  protected get blocks(): readonly Block[] {
    const { story, container } = this.scope ?? {};
    return story?.blocks(container).blocks ?? [];
  }

  // Blocks

  /** Another number after every change of the body. */
  get edition(): number {
    return this.file.body.edition;
  }

  blockCount(): number {
    return this.blocks.length;
  }

  /** "unreadable" ones are kept and cannot be shown; when it is for their size, they have `tableDims`. */
  blockKind(block: number): Block['kind'] {
    const found = this.blocks[block];
    return (found && this.scope?.story.kindOf(found)) ?? 'unreadable';
  }

  /** While these are the same, so is all that is told of a block. The first one is missing where nobody knows. */
  blockSources(block: number): readonly unknown[] {
    const { story, container } = this.scope ?? {};
    const { blocks = [] } = story?.blocks(container) ?? {};
    const node = blocks[block]?.node;
    if (!story || !node) return [];
    const formatOf = (other: number) => story.paragraph(blocks[other]?.node)?.look.format;
    const own = story.sourcesOf(node);
    // Paragraphs that share a frame have no line between them.
    return formatOf(block)?.borders ? [...own, formatOf(block - 1), formatOf(block + 1)] : own;
  }

  blockReadOnly(block: number): boolean {
    const found = this.blocks[block];
    if (this.blockKind(block) === 'unreadable' || found?.within.some(isLocked)) return true;
    return this.#ask(block, ({ paragraph }) => isContentsLine(paragraph)) ?? false;
  }

  /** A cell has the name of its first paragraph. */
  paraIdOf(block: number, cell?: CellName): string {
    if (cell)
      return this.#inCell({ block, row: cell.row, column: cell.col, at: 0 }, (one) =>
        this.paraIdOf(one),
      );
    return this.#ask(block, ({ paragraph }) => this.file.ids().of(paragraph.node)) ?? '';
  }

  headingsJson(): string {
    return JSON.stringify(this.file.headings());
  }

  /** Where a link to "#name" leads; empty when there is no such place. */
  bookmarkJson(name: string): string {
    return answer(this.file.bookmarks().get(name));
  }

  // Paragraphs

  /** Asks about a paragraph in the scope; undefined for blocks of other kinds. */
  #ask<Answer>(block: number, find: (at: ParagraphPlace) => Answer): Answer | undefined {
    const { story } = this.scope ?? {};
    const paragraph = story?.paragraph(this.blocks[block]?.node);
    return story && paragraph && find({ opened: this.file.opened, story, paragraph });
  }

  paragraphText(block: number): string {
    return this.#ask(block, ({ paragraph }) => textOf(paragraph)) ?? '';
  }

  /** How many characters lie before and behind a place within what only goes as a whole, as an equation does. */
  insideAt(block: number, at: number, cell?: CellName | null): [before: number, behind: number] {
    const own = this.scope && { story: this.scope.story, blocks: this.blocks, block };
    const inCell = cell && spotAt(this.cellParagraphs(block, cell.row, cell.col)(), at);
    const { place = own, at: character } = inCell ?? { at };
    const reading = place?.story.paragraph(place.blocks[place.block]?.node)?.reading;
    return reading ? insideOf(reading, character) : [0, 0];
  }

  paragraphRunsJson(block: number): string {
    return answer(this.#ask(block, runRecords) ?? []);
  }

  paragraphPropsJson(block: number): string {
    const near = (other: number) => this.#ask(other, ({ paragraph }) => paragraph.look.format);
    const around = { before: near(block - 1), after: near(block + 1) };
    const own = this.#ask(block, (at) => paragraphRecord(at, around));
    if (own) return answer(own);
    const { story, cell } = this.#cell(block, 0, 0) ?? {};
    const first = story?.paragraph(story.blocks(cell?.node).blocks[0]?.node);
    return answer(blockRecord(this.file.opened.formats.tabStep, first));
  }

  paragraphListJson(block: number): string {
    return answer(this.#ask(block, listRecord));
  }

  paragraphAlign(block: number): Alignment {
    return this.#ask(block, alignmentShown) ?? 'left';
  }

  /** What somebody proposes to add to the paragraph, or to take out. */
  revisionsJson(block: number): string {
    return answer(this.#ask(block, ({ paragraph }) => revisionsIn(paragraph.reading)) ?? []);
  }

  #drawings(block: number) {
    return this.#ask(block, drawingsOf) ?? [];
  }

  /** The first of its pictures; empty when it has none. */
  paragraphImageJson(block: number): string {
    return answer(pictureRecords(this.#drawings(block))[0]);
  }

  paragraphImagesJson(block: number): string {
    return answer(pictureRecords(this.#drawings(block)));
  }

  paragraphShapesJson(block: number): string {
    const { opened } = this.file;
    const part = this.scope?.story.part ?? '';
    const blocksOf = (content: XmlElement) => storyIn(opened, part, content).blocks().blocks.length;
    return answer(shapeRecords(this.#drawings(block), blocksOf));
  }

  // Fields, notes, comments

  formFieldsJson(block: number): string {
    const found = this.blocks[block];
    const { nodes } = this.file.opened;
    const fields =
      found && this.#ask(block, ({ paragraph }) => formFieldRecords(paragraph, found, nodes));
    return answer(fields ?? []);
  }

  fieldsJson(): string {
    return answer(this.#fields().map(({ record }) => record));
  }

  #fields() {
    const { story } = this.scope ?? {};
    return story ? fieldsIn(story, this.blocks) : [];
  }

  /** Shows another result, such as the number of the page at hand. The document itself keeps its own. */
  setFieldResult(block: number, ordinal: number, text: string): boolean {
    const found = this.#fields().find(
      ({ record }) => record.block === block && record.ord === ordinal,
    );
    if (found) this.scope?.story.showResult(found.paragraph, found.field.element, text);
    return found !== undefined;
  }

  footnotesJson(): string {
    return answer(this.file.noteRecords());
  }

  commentsJson(): string {
    return answer(this.writing?.comments.records() ?? this.file.comments);
  }

  commentAnchors(): string {
    return answer(this.writing?.comments.anchors() ?? this.file.commentAnchors());
  }

  blockCommentIds(block: number): string {
    const known = () => [...(this.file.commentsByBlock().get(block) ?? [])];
    return answer(this.writing?.comments.idsIn(block) ?? known());
  }

  // Tables

  #cell(block: number, row: number, column: number): CellPlace | undefined {
    const { story } = this.scope ?? {};
    const grid = story?.table(this.blocks[block]?.node)?.grid;
    const cell = grid && cellAt(grid, row, column);
    return story && cell && { opened: this.file.opened, story, cell };
  }

  tableGridJson(block: number): string {
    const node = this.blocks[block]?.node;
    const table = this.scope?.story.table(node);
    return answer(node && table && tableRecord(this.file.opened, node, table));
  }

  tableDims(block: number): string {
    const node = this.blocks[block]?.node;
    if (!node?.is(W, 'tbl')) return '';
    const { rows, columns } = gridOf(this.file.opened.nodes, node);
    return `${rows.length},${columns}`;
  }

  /** Paragraphs end with "\n", lines within them with "\v". */
  cellText(block: number, row: number, column: number): string {
    const at = this.#cell(block, row, column);
    return at ? cellText(at) : '';
  }

  cellParasJson(block: number, row: number, column: number): string {
    const at = this.#cell(block, row, column);
    return answer(at ? cellParagraphs(at) : []);
  }

  cellRunsJson(block: number, row: number, column: number): string {
    const at = this.#cell(block, row, column);
    return answer(at ? cellRuns(at) : []);
  }

  /** Of the paragraph of the cell with this character, as all members do that take one. */
  cellParagraphPropsJson(block: number, row: number, column: number, at = 0): string {
    return this.#inCell({ block, row, column, at }, (one) => this.paragraphPropsJson(one));
  }

  cellParagraphAlign(block: number, row: number, column: number, at = 0): Alignment {
    return this.#inCell({ block, row, column, at }, (one) => this.paragraphAlign(one));
  }

  cellParagraphListJson(block: number, row: number, column: number, at = 0): string {
    return this.#inCell({ block, row, column, at }, (one) => this.paragraphListJson(one));
  }

  #inCell<Answer>(
    { block, row, column, at }: { block: number; row: number; column: number; at: number },
    find: (paragraph: number) => Answer,
  ): Answer {
    const spot = spotAt(this.cellParagraphs(block, row, column)(), at);
    this.setCellScope(block, row, column);
    const found = find(spot?.place.block ?? -1);
    this.clearRenderScope();
    return found;
  }

  /** Those that make its text. */
  protected cellParagraphs(block: number, row: number, column: number): Paragraphs {
    return () => {
      const { story, cell } = this.#cell(block, row, column) ?? {};
      return story && cell ? paragraphsIn(story, cell.node, false) : [];
    };
  }

  // Sections, headers and footers

  sectionsJson(): string {
    return answer(this.file.sections().records);
  }

  /** "evenOdd" tells whether even pages have headers and footers of their own. */
  sectionFlag(name: string): boolean {
    const settings = this.file.opened.file.related('settings');
    return name === 'evenOdd' && flagOf(settings, 'evenAndOddHeaders') === true;
  }

  /** Paragraphs end with "\n", lines within them with "\v". */
  sectionHeaderFooterText(section: number, isFooter: boolean, variant: Variant): string {
    return textOfAll(this.zone(section, isFooter, variant)());
  }

  protected zone(section: number, isFooter: boolean, variant: Variant): Paragraphs {
    return () => {
      const found = this.file.sections().records[section];
      const handle = found?.[isFooter ? 'footers' : 'headers'][variant] ?? -1;
      const story = this.file.zone(handle);
      return story ? paragraphsIn(story) : [];
    };
  }
}

/** JSON; empty for what is not there. */
export const answer = (found: unknown): string => JSON.stringify(found) ?? '';
