import type { XmlElement } from '../office/xmlNodes.ts';
import type { SharedDocument } from '../together/document.ts';
import { pictureRecords, shapeRecords } from './drawingRecords.ts';
import { fieldsIn, formFieldRecords } from './fields.ts';
import { flagOf, W } from './file/names.ts';
import { plainText } from './notes.ts';
import { openDocument, type OpenDocument } from './openDocument.ts';
import {
  alignmentOf,
  blockRecord,
  isContentsLine,
  listRecord,
  paragraphRecord,
  runRecords,
  textOf,
  type ParagraphPlace,
} from './paragraphRecords.ts';
import type { Alignment, Variant } from './records.ts';
import { drawingsOf, fontsIn, mediaIn, storyIn } from './stories.ts';
import type { Story } from './story.ts';
import { cellParagraphs, cellRuns, cellText, tableRecord, type CellPlace } from './tableRecords.ts';
import { cellAt, gridOf } from './tables/grid.ts';
import type { Block } from './text/blocks.ts';
import { isLocked } from './text/formFields.ts';
import { revisionsIn } from './text/revisions.ts';
import type { startWriting, Writing } from './writing/startWriting.ts';
import type { BlockPlace } from './writing/writer.ts';

/** What members for blocks answer for: the body, or what a scope was set to. */
interface Scope {
  story: Story;
  container: XmlElement;
}

/**
 * A document as pages and commands use it: blocks are numbered from 0, answers that end in “Json” are the texts of
 * `records.ts`. It only asks the modules around it.
 */
export class CrdtEditor {
  readonly #document: OpenDocument;
  #writing: Writing | undefined;
  #scopes: (Scope | undefined)[] = [];

  private constructor(document: OpenDocument) {
    this.#document = document;
  }

  /** Throws `UnreadableFile`. */
  static fromDocx(bytes: Uint8Array): CrdtEditor {
    return new CrdtEditor(openDocument(bytes));
  }

  /** What it reads are plain objects, which go with the last one who knows them; changes must be given back. */
  free(): void {
    this.#scopes = [];
    this.#writing?.free();
  }

  /** Shown in form fields that are empty. */
  setDefaultPlaceholder(text: string): void {
    this.#document.opened.placeholder = text;
  }

  /** Font families, those for signs that common fonts lack among them. */
  usedFonts(): string {
    return JSON.stringify(fontsIn(this.#document.opened, this.#document.stories()));
  }

  /** The pictures that pages show, in their order, each with its name in `media`. */
  *pictures(): Iterable<[name: string, bytes: Uint8Array]> {
    const { opened, stories } = this.#document;
    for (const name of mediaIn(opened, stories())) {
      const bytes = opened.file.parts.bytes(name);
      if (bytes) yield [name, bytes];
    }
  }

  // Scopes: what the members for blocks answer for.

  /** The text of a shape; tells how many blocks it has. Scopes can be set within each other. */
  setShapeScope(block: number, shape: number): number {
    const { story } = this.#scope ?? {};
    const shapes = this.#drawings(block).flatMap(({ drawing }) =>
      drawing.is === 'shape' ? [drawing] : [],
    );
    const content = shapes[shape]?.content;
    const inner = story && content && storyIn(this.#document.opened, story.part, content);
    return this.#enter(inner && { story: inner, container: inner.root });
  }

  /** What stands in a cell, with its own tables and pictures. */
  setCellScope(block: number, row: number, column: number): number {
    const cell = this.#cell(block, row, column);
    return this.#enter(cell && { story: cell.story, container: cell.cell.node });
  }

  /** A header or a footer, by its handle in `sectionsJson`. */
  setZoneScope(handle: number): number {
    const story = this.#document.zone(handle);
    return this.#enter(story && { story, container: story.root });
  }

  /** Leaves the scope that was set last. */
  clearRenderScope(): void {
    this.#scopes.pop();
  }

  #enter(scope: Scope | undefined): number {
    this.#scopes.push(scope);
    return this.blockCount();
  }

  get #scope(): Scope | undefined {
    const { body } = this.#document;
    return this.#scopes.length > 0 ? this.#scopes.at(-1) : { story: body, container: body.root };
  }

  get #blocks(): readonly Block[] {
    const { story, container } = this.#scope ?? {};
    return story?.blocks(container).blocks ?? [];
  }

  // Blocks

  blockCount(): number {
    return this.#blocks.length;
  }

  /** "unreadable" ones are kept and cannot be shown; when it is for their size, they have `tableDims`. */
  blockKind(block: number): Block['kind'] {
    const found = this.#blocks[block];
    return (found && this.#scope?.story.kindOf(found)) ?? 'unreadable';
  }

  blockReadOnly(block: number): boolean {
    const found = this.#blocks[block];
    if (this.blockKind(block) === 'unreadable' || found?.within.some(isLocked)) return true;
    return this.#ask(block, ({ paragraph }) => isContentsLine(paragraph)) ?? false;
  }

  paraIdOf(block: number): string {
    return this.#ask(block, ({ paragraph }) => this.#document.ids().of(paragraph.node)) ?? '';
  }

  headingsJson(): string {
    return JSON.stringify(this.#document.headings());
  }

  /** Where a link to "#name" leads; empty when there is no such place. */
  bookmarkJson(name: string): string {
    return answer(this.#document.bookmarks().get(name));
  }

  // Paragraphs

  /** Asks about a paragraph in the scope; undefined for blocks of other kinds. */
  #ask<Answer>(block: number, find: (at: ParagraphPlace) => Answer): Answer | undefined {
    const { story } = this.#scope ?? {};
    const paragraph = story?.paragraph(this.#blocks[block]?.node);
    return story && paragraph && find({ opened: this.#document.opened, story, paragraph });
  }

  paragraphText(block: number): string {
    return this.#ask(block, ({ paragraph }) => textOf(paragraph)) ?? '';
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
    return answer(blockRecord(this.#document.opened.formats.tabStep, first));
  }

  paragraphListJson(block: number): string {
    return answer(this.#ask(block, listRecord));
  }

  paragraphAlign(block: number): Alignment {
    return this.#ask(block, ({ paragraph }) => alignmentOf(paragraph.look.format)) ?? 'left';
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
    const { opened } = this.#document;
    const part = this.#scope?.story.part ?? '';
    const blocksOf = (content: XmlElement) => storyIn(opened, part, content).blocks().blocks.length;
    return answer(shapeRecords(this.#drawings(block), blocksOf));
  }

  // Fields, notes, comments

  formFieldsJson(block: number): string {
    const found = this.#blocks[block];
    const fields = found && this.#ask(block, ({ paragraph }) => formFieldRecords(paragraph, found));
    return answer(fields ?? []);
  }

  fieldsJson(): string {
    return answer(this.#fields().map(({ record }) => record));
  }

  #fields() {
    const { story } = this.#scope ?? {};
    return story ? fieldsIn(story, this.#blocks) : [];
  }

  /** Shows another result, such as the number of the page at hand. The document itself keeps its own. */
  setFieldResult(block: number, ordinal: number, text: string): boolean {
    const found = this.#fields().find(
      ({ record }) => record.block === block && record.ord === ordinal,
    );
    if (found) this.#scope?.story.showResult(found.paragraph, found.field.element, text);
    return found !== undefined;
  }

  footnotesJson(): string {
    return answer(this.#document.noteRecords());
  }

  commentsJson(): string {
    return answer(this.#document.comments);
  }

  commentAnchors(): string {
    return answer(this.#document.commentAnchors());
  }

  blockCommentIds(block: number): string {
    return answer([...(this.#document.commentsByBlock().get(block) ?? [])]);
  }

  // Tables

  #cell(block: number, row: number, column: number): CellPlace | undefined {
    const { story } = this.#scope ?? {};
    const grid = story?.table(this.#blocks[block]?.node)?.grid;
    const cell = grid && cellAt(grid, row, column);
    return story && cell && { opened: this.#document.opened, story, cell };
  }

  tableGridJson(block: number): string {
    const node = this.#blocks[block]?.node;
    const table = this.#scope?.story.table(node);
    return answer(node && table && tableRecord(this.#document.opened, node, table));
  }

  tableDims(block: number): string {
    const node = this.#blocks[block]?.node;
    if (!node?.is(W, 'tbl')) return '';
    const { rows, columns } = gridOf(this.#document.opened.nodes, node);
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

  /** Of the paragraph of the cell that is written in. */
  cellParagraphPropsJson(block: number, row: number, column: number): string {
    return this.#inCell(block, row, column, (paragraph) => this.paragraphPropsJson(paragraph));
  }

  cellParagraphListJson(block: number, row: number, column: number): string {
    return this.#inCell(block, row, column, (paragraph) => this.paragraphListJson(paragraph));
  }

  #inCell(block: number, row: number, column: number, find: (paragraph: number) => string): string {
    this.setCellScope(block, row, column);
    const first = this.#blocks.findIndex(({ kind }) => kind === 'paragraph');
    const found = find(first);
    this.clearRenderScope();
    return found;
  }

  // Sections, headers and footers

  sectionsJson(): string {
    return answer(this.#document.sections().records);
  }

  /** "evenOdd" tells whether even pages have headers and footers of their own. */
  sectionFlag(name: string): boolean {
    const settings = this.#document.opened.file.related('settings');
    return name === 'evenOdd' && flagOf(settings, 'evenAndOddHeaders') === true;
  }

  sectionHeaderFooterText(section: number, isFooter: boolean, variant: Variant): string {
    const found = this.#document.sections().records[section];
    const handle = found?.[isFooter ? 'footers' : 'headers'][variant] ?? -1;
    return plainText(this.#document.zone(handle));
  }

  // Writing

  /**
   * Until somebody hands in the module that writes, which needs the library of shared documents, all members below
   * refuse. Answers the changes, for histories, rooms and those who store them.
   */
  startWriting(start: typeof startWriting, changes?: SharedDocument): SharedDocument {
    this.#writing ??= start(this.#document.opened, changes);
    return this.#writing.document;
  }

  /** The file with its changes; blocks that cannot be read here are in it as they were. */
  toDocx(unreadable: string): Uint8Array {
    return this.#writing?.save(unreadable) ?? this.#document.opened.file.parts.save();
  }

  #write<Answer>(
    block: number,
    refused: Answer,
    write: (writing: Writing, at: BlockPlace) => Answer,
  ): Answer {
    const { story } = this.#scope ?? {};
    const writing = this.#writing;
    return story && writing ? write(writing, { story, blocks: this.#blocks, block }) : refused;
  }

  splitBlock(block: number, at: number): boolean {
    return this.#write(block, false, (writing, place) => writing.splitBlock(place, at));
  }

  mergeBlock(block: number): number {
    return this.#write(block, -1, (writing, place) => writing.mergeBlock(place));
  }

  deleteBlock(block: number): boolean {
    return this.#write(block, false, (writing, place) => writing.deleteBlock(place));
  }

  /** Paragraphs need no preparation: tells whether another attempt makes sense. */
  ensureEditable(block: number): boolean {
    return this.#write(block, false, (writing, place) => writing.isWritable(place));
  }

  insertText(block: number, at: number, text: string): boolean {
    return this.#write(block, false, (writing, place) => writing.insertText(place, at, text));
  }

  deleteText(block: number, at: number, count: number): void {
    this.#write(block, false, (writing, place) => writing.deleteText(place, [at, at + count]));
  }

  applyFormat(block: number, from: number, to: number, key: string, value: string): boolean {
    const range = [from, to] as const;
    return this.#write(block, false, (writing, place) =>
      writing.applyFormat(place, range, key, value),
    );
  }

  applyParaProp(block: number, key: string, value: string): boolean {
    return this.#write(block, false, (writing, place) => writing.applyParaProp(place, key, value));
  }

  applyList(block: number, kind: string): boolean {
    return this.#write(block, false, (writing, place) => writing.applyList(place, kind));
  }

  setLink(block: number, from: number, to: number, address: string): boolean {
    return this.#write(block, false, (writing, place) =>
      writing.setLink(place, [from, to], address),
    );
  }
}

/** JSON; empty for what is not there. */
const answer = (found: unknown): string => JSON.stringify(found) ?? '';
