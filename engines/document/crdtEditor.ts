import type { SharedDocument } from '../together/document.ts';
import type { Active } from './commands/activeText.ts';
import type { WritingHistory } from '../changes/writingHistory.ts';
import { answer } from './documentReader.ts';
import { TWIPS_TO_PIXEL } from './file/names.ts';
import { openDocument } from './openDocument.ts';
import { PageEditor } from './pageEditor.ts';
import { spanBetween } from './places.ts';
import { listedRevision, type FoundRevision } from './revisionList.ts';
import type { CellName } from './records.ts';
import { spotAt } from './writing/paragraphSpots.ts';
import type { Spot, Stays } from './writing/editAcross.ts';
import type { NewPicture } from './writing/newPictures.ts';
import type { readDvo } from './writing/dvo.ts';
import type { startWriting } from './writing/startWriting.ts';
import type { BlockPlace } from './writing/writer.ts';

/**
 * A document as pages and commands use it: blocks are numbered from 0, answers that end in “Json” are the texts of
 * `records.ts`. It only asks the modules around it.
 */
export class CrdtEditor extends PageEditor {
  #writer = '';
  #author = '';

  /** Throws `UnreadableFile`. */
  static fromDocx(bytes: Uint8Array): CrdtEditor {
    return new CrdtEditor(openDocument(bytes));
  }

  /**
   * A document of our own, as `toDvo` writes it. Hand in the modules that read and write changes, with the library of
   * shared documents loaded. Throws `UnreadableFile`.
   */
  static fromDvo(bytes: Uint8Array, read: typeof readDvo, start: typeof startWriting): CrdtEditor {
    const { source, changes } = read(bytes);
    const document = CrdtEditor.fromDocx(source);
    document.startWriting(start, changes);
    return document;
  }

  // Writing

  /**
   * Until somebody hands in the module that writes, which needs the library of shared documents, all members below
   * refuse. Answers the changes, for histories, rooms and those who store them.
   */
  startWriting(start: typeof startWriting, changes?: SharedDocument): SharedDocument {
    this.writing ??= start(this.file, changes);
    return this.writing.document;
  }

  /** Nothing before `startWriting`. */
  get changes(): SharedDocument | undefined {
    return this.writing?.document;
  }

  /** Steps that are taken back one by one, from the first call on; nothing before `startWriting`. */
  history(): WritingHistory | undefined {
    return this.writing?.history();
  }

  /** What follows is a step of its own. */
  checkpoint(): void {
    this.writing?.checkpoint();
  }

  /** The file with its changes; blocks that cannot be read here are in it as they were. */
  toDocx(unreadable: string): Uint8Array {
    return this.writing?.save(unreadable) ?? this.file.opened.file.parts.save();
  }

  /** The first file followed by its changes, which go on from there; nothing before `startWriting`. */
  toDvo(): Promise<Uint8Array> | undefined {
    return this.writing?.toDvo();
  }

  /**
   * Many changes of letters at once, in these paragraphs and cells. They are read as they were before it: what stands
   * further back must be changed first.
   */
  changeTogether(places: readonly Active[], change: () => void): void {
    const all = places.flatMap(({ block, cell }) =>
      cell
        ? this.cellParagraphs(block, cell.row, cell.col)()
        : this.write(block, [], (_, place): BlockPlace[] => [place]),
    );
    this.writing?.together(all, change);
  }

  /** Each of `lines` begins a paragraph before the rest. */
  splitBlock(block: number, at: number, lines?: readonly string[]): boolean {
    return this.write(block, false, (writing, place) => writing.splitBlock(place, at, lines));
  }

  mergeBlock(block: number): number {
    return this.write(block, -1, (writing, place) => writing.mergeBlock(place));
  }

  deleteBlock(block: number): boolean {
    return this.write(block, false, (writing, place) => writing.deleteBlock(place));
  }

  /** All between two places of the body, tables as a whole; what is left is joined. Tells why nothing went. */
  deleteAcross(from: Spot, to: Spot): Stays | undefined {
    return this.write(from.block, 'readOnly', (writing, place) =>
      writing.deleteAcross(place, from, to),
    );
  }

  /** Paragraphs need no preparation: tells whether another attempt makes sense. */
  ensureEditable(block: number): boolean {
    return this.write(block, false, (writing, place) => writing.isWritable(place));
  }

  insertText(block: number, at: number, text: string): boolean {
    return this.write(block, false, (writing, place) => writing.insertText(place, at, text));
  }

  /** Tells whether anything could go; `withThings` takes pictures and notes at both ends along. */
  deleteText(block: number, at: number, count: number, withThings = false): boolean {
    return this.write(block, false, (writing, place) =>
      writing.deleteText(place, [at, at + count], withThings),
    );
  }

  applyFormat(block: number, from: number, to: number, key: string, value: string): boolean {
    const range = [from, to] as const;
    return this.write(block, false, (writing, place) =>
      writing.applyFormat(place, range, key, value),
    );
  }

  applyParaProp(block: number, key: string, value: string): boolean {
    return this.write(block, false, (writing, place) => writing.applyParaProp(place, key, value));
  }

  /** Of several paragraphs, those up to `last`, one list is made. */
  applyList(block: number, kind: string, last = block): boolean {
    return this.write(block, false, (writing, place) => writing.applyList(place, kind, last));
  }

  setLink(block: number, from: number, to: number, address: string): boolean {
    return this.write(block, false, (writing, place) =>
      writing.setLink(place, [from, to], address),
    );
  }

  /** A field that is empty holds its placeholder, which goes. */
  insertInField(block: number, key: string, at: number, text: string): boolean {
    return this.write(block, false, (writing, place) =>
      writing.insertInField(place, key, at, text),
    );
  }

  /** Begins an empty footnote, and answers the id of its record; empty where nobody can write. */
  insertFootnote(block: number, at: number, cell: Active['cell'] = null): string {
    const spot = this.#spotIn({ block, cell }, at);
    return (spot && this.writing?.insertNote(spot.place, spot.at)) ?? '';
  }

  /** No larger than there is room; in a cell, `at` is a place in `cellText`. */
  insertPicture(
    { block, cell }: Active,
    at: number,
    picture: NewPicture,
    trackedAt?: string,
  ): boolean {
    const spot = this.#spotIn({ block, cell }, at);
    const sections = this.file.sections();
    const columns = cell ? Number(this.tableDims(block).split(',')[1]) : 1;
    const room = sections.roomAt(block) / TWIPS_TO_PIXEL / columns;
    const { width, height } = picture;
    const scale = Math.min(1, room / width, sections.heightAt(block) / height);
    const fitted = { ...picture, width: width * scale, height: height * scale };
    const revision = trackedAt ? { author: this.#writer, date: trackedAt } : undefined;
    return (spot && this.writing?.insertPicture(spot.place, spot.at, fitted, revision)) ?? false;
  }

  /** The first one that stands in the line at this place. */
  deletePicture(active: Active, at: number, trackedAt?: string): boolean {
    const spot = this.#spotIn(active, at);
    const revision = trackedAt ? { author: this.#writer, date: trackedAt } : undefined;
    return (spot && this.writing?.deletePicture(spot.place, spot.at, revision)) ?? false;
  }

  #spotIn({ block, cell }: Active, at: number): { place: BlockPlace; at: number } | undefined {
    if (cell) return spotAt(this.cellParagraphs(block, cell.row, cell.col)(), at);
    const place = this.write<BlockPlace | undefined>(block, undefined, (_, found) => found);
    return place && { place, at };
  }

  /** Of a footnote or an endnote. */
  setFootnoteText(id: string, text: string): boolean {
    const story = this.file.notes.story(id);
    return (story && this.writing?.setNoteText(story, text)) ?? false;
  }

  /** Takes away its number in the text as well. */
  deleteFootnote(id: string): boolean {
    const found = this.file.noteReferences().find((one) => one.id === id);
    return (found && this.writing?.deleteNote(found)) ?? false;
  }

  // Tracked changes: what people propose, for others to accept or reject. Dates are ISO date-times.

  /** Under whose name they are recorded from now on. */
  setWriter(name: string): void {
    this.#writer = name;
  }

  trackInsert(block: number, at: number, text: string, date: string): boolean {
    const revision = { author: this.#writer, date };
    return this.write(block, false, (writing, place) =>
      writing.insertText(place, at, text, revision),
    );
  }

  /** What the same person has proposed to add just goes. */
  trackDelete(block: number, from: number, to: number, date: string): boolean {
    const revision = { author: this.#writer, date };
    return this.write(block, false, (writing, place) =>
      writing.markDeleted(place, [from, to], revision),
    );
  }

  /** All between two places of the body. Paragraphs are joined once that is accepted. */
  trackDeleteAcross(from: Spot, to: Spot, date: string): Stays | undefined {
    const revision = { author: this.#writer, date };
    return this.write(from.block, 'readOnly', (writing, place) =>
      writing.markAcross(place, [from, to], revision),
    );
  }

  /** A place in `cellText`; the text stands in one paragraph. */
  trackInsertCell(
    block: number,
    row: number,
    column: number,
    at: number,
    text: string,
    date: string,
  ): boolean {
    const spot = spotAt(this.cellParagraphs(block, row, column)(), at);
    const revision = { author: this.#writer, date };
    return (spot && this.writing?.insertText(spot.place, spot.at, text, revision)) ?? false;
  }

  trackInsertInField(block: number, key: string, at: number, text: string, date: string): boolean {
    const revision = { author: this.#writer, date };
    return this.write(block, false, (writing, place) =>
      writing.insertInField(place, key, at, text, revision),
    );
  }

  /** All in the body, as `ListedRevision`s. */
  revisionListJson(): string {
    return answer(this.file.revisions().map(listedRevision));
  }

  /** False when it is no longer as it was listed. */
  resolveRevision(id: string, accept: boolean): boolean {
    const found = this.file.revisions().filter((one) => listedRevision(one).id === id);
    return this.#resolveRevisions(found, accept) > 0;
  }

  /** Tells how many it has decided. */
  resolveAllRevisions(accept: boolean): number {
    return this.#resolveRevisions(this.file.revisions(), accept);
  }

  #resolveRevisions(revisions: readonly FoundRevision[], accept: boolean): number {
    return this.writing?.resolveRevisions(this.file.body, revisions, accept) ?? 0;
  }

  // Comments, as the saved file holds them. No history knows them, and nobody else hears of them. Ids are whole numbers.

  /** Who says what follows, where no other author is named. */
  setAuthor(name: string, _id: string, _kind: string): boolean {
    this.#author = name;
    return this.writing !== undefined;
  }

  /** `storedId` is written into the file, and comes back in `commentsJson`. */
  addComment(
    block: number,
    id: number,
    author: string,
    date: string,
    text: string,
    _mentions = '[]',
    storedId = '',
  ): boolean {
    const comment = { id, author: author || this.#author, date, text, storedId };
    return this.writing?.comments.add(block, comment) ?? false;
  }

  /** False for an answer to an answer. */
  addReply(
    parent: number,
    id: number,
    author: string,
    date: string,
    text: string,
    _mentions = '[]',
    storedId = '',
  ): boolean {
    const reply = { id, author: author || this.#author, date, text, storedId };
    return this.writing?.comments.answer(parent, reply) ?? false;
  }

  /** In bytes. */
  setCommentAnchor(
    id: number,
    startBlock: number,
    lo: number,
    endBlock: number,
    hi: number,
    cell?: CellName,
  ): void {
    this.writing?.comments.anchor(id, { startBlock, lo, endBlock, hi, ...(cell && { cell }) });
  }

  setCommentResolved(id: number, resolved: boolean): void {
    this.writing?.comments.resolve(id, resolved);
  }

  /** With its answers. */
  deleteComment(id: number): void {
    this.writing?.comments.remove(id);
  }

  // Places in the body that stay with their letters while people write, as texts; in bytes.

  rangeStartCursor(block: number, byte: number, cell?: CellName): string {
    return this.write(block, '', (writing, place) => writing.cursorAt(place, byte, 'start', cell));
  }

  rangeEndCursor(block: number, byte: number, cell?: CellName): string {
    return this.write(block, '', (writing, place) => writing.cursorAt(place, byte, 'end', cell));
  }

  /** The range between two of them, as a `SpanRecord`; empty when nothing of it is left, or in another file. */
  cursorRangeJson(start: string, end: string): string {
    const [from, to] = [this.writing?.find(start), this.writing?.find(end)];
    const span = from && to && spanBetween(from, to);
    const isLeft = span && (span.startBlock < span.endBlock || span.lo < span.hi);
    return isLeft ? answer(span) : '';
  }
}
