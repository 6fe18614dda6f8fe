import { emptyCopy } from '../../together/copy.ts';
import { openDocument, type SharedDocument, type Taken } from '../../together/document.ts';
import { openHistory, type History } from '../../together/history.ts';
import { VersionVector } from '../../together/loro.ts';
import type { Presence } from '../../together/presence.ts';
import { recordIn, type Stored } from '../kinds/members.ts';
import { acceptedFlow } from './acceptedFlow.ts';
import { caretAt, openSeats, placeOfCaret, type LessonSeat, type PlaceInBlock } from './carets.ts';
import { idOfBlock, isRecord, type FlowJson, type SectionJson } from './flow.ts';
import { FlowReview } from './flowReview.ts';
import { EDIT, HeldLesson } from './heldLesson.ts';
import { holdsLesson, LESSON, NO_LESSON, openLesson, seedLesson } from './seedLesson.ts';

/** JSON, or the record itself: a block's id goes along with that. */
export type Given = string | Stored;

/**
 * A lesson that several people and agents write at once. Sections are named by their ids, blocks by their places; whoever has a
 * block's id uses `lesson`. What is refused changes nothing and answers false.
 */
export class FlowCrdt {
  /** What waits in it for a decision. */
  readonly review = new FlowReview(this);
  #open: { document: SharedDocument; lesson: HeldLesson; history: History };
  #seats: Presence<LessonSeat> | undefined;
  #message: Uint8Array = new Uint8Array();
  #peer: bigint | undefined;

  constructor(document: SharedDocument = seedLesson(NO_LESSON)) {
    this.#open = opened(document);
  }

  get document(): SharedDocument {
    return this.#open.document;
  }

  get lesson(): HeldLesson {
    return this.#open.lesson;
  }

  /** Of what was done here, in its gestures. */
  get history(): History {
    return this.#open.history;
  }

  /** Blocks that nobody has changed are the same records as before. */
  get flow(): FlowJson {
    return this.lesson.flow;
  }

  /** As learners read it, and as it is stored. */
  get accepted(): FlowJson {
    return acceptedFlow(this.flow);
  }

  free(): void {
    this.#seats?.close();
    close(this.#open);
  }

  // Loading and storing

  fromFlowJson(json: string): boolean {
    const flow = read(json);
    return Array.isArray(flow?.['sections']) && this.#load(seedLesson(flow));
  }

  fromDvo(record: Uint8Array): boolean {
    const document = openLesson(record);
    return document !== undefined && this.#load(document);
  }

  /** A copy, or all that was ever written as one update. */
  fromBytes(bytes: Uint8Array): boolean {
    const document = openLesson(bytes) ?? openDocument(LESSON, emptyCopy(LESSON));
    if (!document) return false;
    document.take(bytes);
    if (holdsLesson(document)) return this.#load(document);
    document.free();
    return false;
  }

  #load(document: SharedDocument): boolean {
    const before = this.#open;
    this.#open = opened(document);
    close(before);
    return true;
  }

  toFlowJson(): string {
    return JSON.stringify(this.accepted);
  }

  toDvo(): Uint8Array<ArrayBuffer> {
    return this.document.copy();
  }

  exportSnapshot(): Uint8Array<ArrayBuffer> {
    return this.document.copy();
  }

  // Blocks

  insertBlock(section: string, at: number, block: Given): boolean {
    const record = read(block);
    return !!record && this.lesson.insertBlock(section, at, record);
  }

  appendBlock(section: string, block: Given): boolean {
    return this.insertBlock(section, this.#section(section)?.blocks.length ?? 0, block);
  }

  /** It stays the same block: whoever writes in it goes on. */
  replaceBlock(section: string, at: number, block: Given): boolean {
    const record = read(block);
    return !!record && this.#at(section, at, (id) => this.lesson.writeBlock(id, record));
  }

  /** Some of them; null clears one. */
  updateBlockProps(section: string, at: number, props: Given): boolean {
    const record = read(props);
    return !!record && this.#at(section, at, (id) => this.lesson.writeProps(id, record));
  }

  setBlockVariant(section: string, at: number, variant: string): boolean {
    return this.#at(section, at, (id) => this.lesson.writeVariant(id, variant));
  }

  deleteBlock(section: string, at: number): boolean {
    return this.#at(section, at, (id) => this.lesson.deleteBlock(id));
  }

  /** `target` is its place once it stands there. */
  moveBlock(section: string, at: number, into: string, target: number): boolean {
    return this.#at(section, at, (id) => this.lesson.moveBlock(id, into, target));
  }

  /** In letters, of which 😀 is one. */
  splitTextBlock(section: string, at: number, letters: number): boolean {
    return this.#at(section, at, (id) => this.lesson.splitBlock(id, this.#unitsIn(id, letters)));
  }

  mergeTextBlockWithPrevious(section: string, at: number): boolean {
    return this.#at(section, at, (id) => this.lesson.joinWithPrevious(id));
  }

  #section(id: string): SectionJson | undefined {
    return this.flow.sections.find((section) => section.id === id);
  }

  #at(section: string, at: number, edit: (id: string) => boolean): boolean {
    const block = this.#section(section)?.blocks[at];
    const id = block && idOfBlock(block);
    return id !== undefined && edit(id);
  }

  // Sections, and the lesson itself

  insertSection(at: number, section: Given): boolean {
    const record = read(section);
    if (record) this.lesson.insertSection(at, record);
    return !!record;
  }

  appendSection(section: Given): boolean {
    return this.insertSection(this.flow.sections.length, section);
  }

  deleteSection(id: string): boolean {
    return this.lesson.deleteSection(id);
  }

  moveSection(from: number, to: number): boolean {
    const section = this.flow.sections[from];
    return !!section && this.lesson.moveSection(section.id, to);
  }

  updateSection(at: number, fields: Given): boolean {
    const [record, section] = [read(fields), this.flow.sections[at]];
    return !!record && !!section && this.lesson.writeSection(section.id, record);
  }

  /** Null clears a field. */
  setFlowMeta(fields: Given): boolean {
    const record = read(fields);
    if (record) this.lesson.writeAbout(record);
    return !!record;
  }

  // Undo of what was done here

  undo(): boolean {
    return this.history.undo();
  }

  redo(): boolean {
    return this.history.redo();
  }

  canUndo(): boolean {
    return this.history.canUndo();
  }

  canRedo(): boolean {
    return this.history.canRedo();
  }

  /** What follows is undone at once. */
  beginBatch(): void {
    this.history.next();
  }

  endBatch(): void {
    this.history.next();
  }

  // Changes as they travel

  oplogVvBytes(): Uint8Array {
    return this.document.version();
  }

  exportUpdatePieces(version: Uint8Array): Uint8Array[] {
    return this.document.piecesSince(version);
  }

  exportUpdatesFrom(version: Uint8Array): Uint8Array {
    const from = new VersionVector(version);
    const update = this.document.loro.export({ mode: 'update', from });
    from.free();
    return update;
  }

  importUpdates(...pieces: Uint8Array[]): Taken {
    return this.document.take(...pieces);
  }

  // Places that stay with their letters

  /** Of the beginning of a range, or of its end. */
  cursorAnchorAt(
    section: number,
    block: number,
    letters: number,
    isEnd: boolean,
  ): Uint8Array | undefined {
    const id = this.#blockId(section, block);
    if (id === undefined) return undefined;
    const place = { block: id, at: this.#unitsIn(id, letters) };
    return new TextEncoder().encode(caretAt(this.lesson, place, isEnd ? 'behind' : 'before'));
  }

  /** `{ block, char }`; "" when its block stands there no more. */
  cursorResolve(section: number, anchor: Uint8Array): string {
    const place = this.#placeOf(new TextDecoder().decode(anchor));
    if (place?.section !== section) return '';
    return JSON.stringify({ block: place.block, char: place.offset });
  }

  caretAt(place: PlaceInBlock): string {
    return caretAt(this.lesson, place);
  }

  placeOfCaret(caret: string): PlaceInBlock | undefined {
    return placeOfCaret(this.document.loro, this.lesson, caret);
  }

  #blockId(section: number, block: number): string | undefined {
    const record = this.flow.sections[section]?.blocks[block];
    return record && idOfBlock(record);
  }

  #placeOf(caret: string): { section: number; block: number; offset: number } | undefined {
    const place = this.placeOfCaret(caret);
    if (!place) return undefined;
    const offset = [...(this.lesson.textOf(place.block)?.slice(0, place.at) ?? '')].length;
    for (const [section, { blocks }] of this.flow.sections.entries()) {
      const block = blocks.findIndex((one) => idOfBlock(one) === place.block);
      if (block >= 0) return { section, block, offset };
    }
    return undefined;
  }

  /** Letters, as places that text areas count. */
  #unitsIn(id: string, letters: number): number {
    const text = this.lesson.textOf(id)?.toString() ?? '';
    return [...text].slice(0, letters).join('').length;
  }

  // Who is here: for those who come without a room of ours, which has seats of its own

  /** Under which number others see this person; what they write has another one. */
  setPeerId(peer: string): void {
    this.#peer = BigInt(peer);
  }

  setPresence(section: number, block: number, letters: number, name: string, color: string): void {
    const anchor = this.cursorAnchorAt(section, block, letters, true);
    this.setPresenceAnchor(section, anchor ?? new Uint8Array(), name, color);
  }

  setPresenceAnchor(_section: number, anchor: Uint8Array, name: string, color: string): void {
    const caret = new TextDecoder().decode(anchor);
    this.#presence().set({ name, color, ...(caret && { caret }) });
  }

  /** The last message of `setPresence`, for the others. */
  awarenessEncode(): Uint8Array {
    return this.#message;
  }

  awarenessApply(message: Uint8Array): boolean {
    return this.#presence().take(message);
  }

  /** `{ peer, section, block, offset, name, color, kind }[]` */
  remotePresenceJson(): string {
    const others = [...this.#presence().others()].map(
      ([peer, { name, color, kind, caret = '' }]) => {
        const place = this.#placeOf(caret) ?? { section: 0, block: -1, offset: 0 };
        return { peer: `${peer}`, ...place, name, color, kind };
      },
    );
    return JSON.stringify(others);
  }

  #presence(): Presence<LessonSeat> {
    const peer = this.#peer ?? this.document.peer;
    return (this.#seats ??= openSeats({ peer, send: (message) => (this.#message = message) }));
  }

  // Agents that write at this moment: editors hold still until they have landed

  /** Answers the stamp of a run that begins now. */
  openAgentRun(now: number): number {
    this.document.edit('runs', () => this.#runs().set(`${now}`, now));
    return now;
  }

  /** Answers its record; "" for one that was never opened. */
  recordAgentRun(stamp: number, time: string): string {
    if (this.#runs().get(`${stamp}`) === undefined) return '';
    this.document.edit('runs', () => this.#runs().delete(`${stamp}`));
    return `${stamp} ${time}`;
  }

  /** `{ t }[]` */
  openRunsJson(): string {
    return JSON.stringify(Object.values(recordIn(this.#runs().toJSON())).map((t) => ({ t })));
  }

  #runs() {
    return this.document.loro.getMap('landing');
  }
}

function opened(document: SharedDocument) {
  return { document, lesson: new HeldLesson(document), history: openHistory(document, EDIT) };
}

function close({ document, lesson, history }: ReturnType<typeof opened>): void {
  lesson.free();
  history.free();
  document.free();
}

function read(given: Given): Stored | undefined {
  if (typeof given !== 'string') return given;
  try {
    const value: unknown = JSON.parse(given);
    return isRecord(value) ? value : undefined;
  } catch {
    // Whoever asked hears that it was refused.
    return undefined;
  }
}
