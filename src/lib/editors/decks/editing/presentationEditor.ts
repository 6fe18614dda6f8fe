import type {
  ChapterRecord,
  DesignLook,
  DeletionRecord,
  DesignRecord,
  LayoutRecord,
  RevisionRecord,
  SectionRecord,
  TableAbilities,
} from '@dovrane/engines/deck/crdtPresentation.ts';
import type { Place } from '@dovrane/engines/deck/scene.ts';
import { offeredFonts } from '@dovrane/engines/fonts/catalogue.ts';
import { addImageFile, addMediaFile } from './acts/addFiles.ts';
import * as adding from './acts/addShapes.ts';
import { alignShapes, type ShapeAlignment } from './acts/alignShapes.ts';
import * as listings from './acts/listings.ts';
import { ShapeClipboard } from './acts/shapeClipboard.ts';
import * as shapes from './acts/shapes.ts';
import * as slides from './acts/slides.ts';
import * as tables from './acts/tables.ts';
import * as words from './acts/words.ts';
import type { Point } from './canvas/turning.ts';
import { EditedDeck, type EditorParts } from './editedDeck.ts';
import type { EditorOptions, MediaKind } from './editorOptions.ts';
import { DeckSearch, type SearchState } from './find/deckSearch.ts';
import { EditorInput } from './input/editorInput.ts';
import { exportPptx, type ExportedDeck } from './opening/exportPptx.ts';
import type { DeckSource } from './opening/openDeckSource.ts';
import { openEditor } from './opening/openEditor.ts';
import type { ChatMessage } from './review/chatMessages.ts';
import { chooseWords } from './review/chooseWords.ts';
import type { DeckComment } from './review/slideReview.ts';
import type { EditedSlide, SlideView } from './slideView.ts';
import type { TextMark } from './text/canvasTextEditor.ts';
import {
  EditorTogether,
  type AgentRun,
  type DeckPeer,
  type RemoteCursor,
} from './together/editorTogether.ts';
import { insertStyledText, type StyledText } from './text/insertStyledText.ts';
import { setList, type ListChoice } from './text/setList.ts';
import { textSelection, type TextSelection } from './text/textSelection.ts';

export type { EditedSlide, SlideView };

/**
 * All that can be done with an open deck. Members act on the slide in sight and on what is chosen there; they answer -1,
 * "" or false when nothing came of it. Places and sizes are EMU, colours "#" and six digits, shares percent.
 */
export class PresentationEditor extends EditedDeck {
  readonly input: EditorInput;
  readonly clipboard = new ShapeClipboard();
  readonly together: EditorTogether;
  readonly search = new DeckSearch(this);

  static open(
    canvas: HTMLCanvasElement,
    source: DeckSource,
    options: EditorOptions = {},
  ): Promise<PresentationEditor> {
    return openEditor(source, (parts) => new PresentationEditor(canvas, parts, options));
  }

  constructor(canvas: HTMLCanvasElement, parts: EditorParts, options: EditorOptions = {}) {
    super(canvas, parts, options);
    this.input = new EditorInput(this);
    this.together = new EditorTogether(this);
  }

  undo(): boolean {
    return slides.takeBack(this, (core) => core.undo());
  }
  redo(): boolean {
    return slides.takeBack(this, (core) => core.redo());
  }

  // Slides. Those that are named by a key need not be in sight

  /** Behind the one in sight; `layouts` names what there is, "" takes the same layout again. */
  addSlideWithLayout(layoutId: string): boolean {
    return slides.addSlide(this, layoutId);
  }
  /** While changes are tracked, it is only proposed. */
  deleteSlide(key = this.slideUid()): boolean {
    if (this.tracked.isOn) return this.tracked.proposeSlide(key);
    return this.edit((core) => core.deleteSlideByKey(key));
  }
  /** "" takes the one of the layout. */
  setSlideBackground(colour: string): boolean {
    return this.edit((core, slide) => core.setSlideBackground(slide, digits(colour)));
  }
  setSlideLayout(layoutId: string): boolean {
    return this.edit((core) => core.setSlideLayout(this.slideUid(), layoutId));
  }
  setTransition(kind: string, direction = ''): boolean {
    return this.edit((core, slide) => core.setTransition(slide, kind, direction));
  }
  setDesign(id: string, paletteId: string, look: DesignLook): boolean {
    return this.edit((core) => core.setDesign(id, paletteId, look));
  }
  notes(): string {
    return this.core.slideNotes(this.current);
  }
  /** The difference to what stands there is written, so it can follow each key. */
  setNotes(text: string): boolean {
    this.core.checkpoint(true);
    const isChanged = this.core.setSlideNotes(this.current, text);
    if (isChanged) this.options.onChange?.();
    return isChanged;
  }
  /** It begins with the slide in sight, and ends before the next one. */
  addSection(name: string): boolean {
    return this.edit((core) => core.addSection(this.slideUid(), name)) !== '';
  }
  renameSection(id: string, name: string): boolean {
    return this.edit((core) => core.renameSection(id, name));
  }
  /** Its slides stay. */
  deleteSection(id: string): boolean {
    return this.edit((core) => core.deleteSection(id));
  }
  /** The whole text of a run. */
  setRunText(run: number, text: string): boolean {
    return words.setRunText(this, run, text);
  }

  // Shapes

  selectShapes(chosen: readonly number[]): void {
    shapes.select(this, chosen);
  }
  duplicateShape(): boolean {
    return shapes.duplicate(this);
  }
  /** While changes are tracked, it is only proposed. */
  deleteShape(): boolean {
    return this.tracked.isOn ? this.tracked.proposeShapes() : shapes.remove(this);
  }
  groupSelected(): boolean {
    return shapes.group(this);
  }
  ungroupSelected(): boolean {
    return shapes.ungroup(this);
  }
  alignShapes(alignment: ShapeAlignment): boolean {
    return alignShapes(this, alignment);
  }
  /** 3 to the front, 0 to the back, 2 and 1 by one. */
  reorderShape(position: number): boolean {
    return shapes.reorder(this, position);
  }
  copySelectedShape(): boolean {
    return this.clipboard.copy(this);
  }
  /** The place of the last copy. */
  pasteShape(): number {
    return this.clipboard.paste(this);
  }
  /** What is left out stays as it is; degrees are 60,000ths. */
  setShapeFrame(change: Partial<Place & { rot: number }>): boolean {
    return shapes.setFrame(this, change);
  }
  setShapeHidden(shape: number | undefined, isHidden: boolean): boolean {
    return shapes.setHidden(this, shape, isHidden);
  }
  /** "" for none. */
  setShapeFill(colour: string, opacity = 100): boolean {
    return this.editShapes((core, ...at) =>
      core.setShapeFill(...at, digits(colour), opacity * 1000),
    );
  }
  setShapeLine(colour: string, opacity = 100): boolean {
    return this.editShapes((core, ...at) =>
      core.setShapeLine(...at, digits(colour), opacity * 1000),
    );
  }
  setShapeLineWidth(points: number): boolean {
    return shapes.setLineWidth(this, points);
  }
  /** As scenes number them, -1 for a line without gaps. */
  setShapeLineDash(dash: number): boolean {
    return this.editShapes((core, ...at) => core.setShapeLineDash(...at, dash));
  }
  /** From 0, a corner, to 100, half of the shorter side. */
  setShapeCorner(share: number): boolean {
    return this.editShapes((core, ...at) => core.setShapeCorner(...at, Math.round(share * 500)));
  }
  setShapeGeometry(form: string): boolean {
    return this.editShapes((core, ...at) => core.setShapeGeometry(...at, form));
  }
  setShapeFlip(horizontal: boolean, vertical: boolean): boolean {
    return this.editShapes((core, ...at) => core.setShapeFlip(...at, horizontal, vertical));
  }
  /** "" for no glow. */
  setShapeEffects(shadow: boolean, glow: string): boolean {
    return this.editShapes((core, ...at) => core.setShapeEffects(...at, shadow, digits(glow)));
  }
  shapeEffects(): { shadow: boolean; glowHex: string | null } | null {
    return shapes.effectsOf(this);
  }
  setImageAlpha(opacity: number): boolean {
    return this.editShapes((core, ...at) => core.setImageAlpha(...at, Math.round(opacity * 1000)));
  }

  // New shapes; they stand in the middle, or about the one that is given, are chosen, and answer their place

  /** With the caret in it. */
  addTextBox(): number {
    return adding.addTextBox(this);
  }
  /** A preset form such as "ellipse" or "line". */
  addShape(form: string, fill = ''): number {
    return adding.addShape(this, form, digits(fill));
  }
  addTable(rows: number, columns: number): number {
    return adding.addTable(this, rows, columns);
  }
  /** A size of 0 leaves it to the picture. The bytes come into the deck. */
  addImage(name: string, bytes: Uint8Array, width = 0, height = 0): number {
    return adding.addImage(this, name, bytes, { w: width, h: height });
  }
  addImageRef(name: string, bytes: Uint8Array, width = 0, height = 0): number {
    return adding.addImageRef(this, name, bytes, { w: width, h: height });
  }
  addMedia(name: string, bytes: Uint8Array, kind: MediaKind, width = 0, height = 0): number {
    return adding.addMedia(this, name, bytes, kind, { w: width, h: height });
  }
  /** Keeps the picture outside the deck where that is possible. */
  addImageFile(file: File, width = 0, height = 0, middle?: Point): Promise<number> {
    return addImageFile(this, file, { w: width, h: height, middle });
  }
  addMediaFile(
    file: File,
    kind: MediaKind,
    width = 0,
    height = 0,
    middle?: Point,
  ): Promise<number> {
    return addMediaFile(this, file, kind, { w: width, h: height, middle });
  }
  insertStyledText(text: StyledText): number {
    return insertStyledText(this, text);
  }

  // Text: what is chosen, or all of the shapes that are chosen

  textSelection(): TextSelection | null {
    return textSelection(this);
  }
  applyFormat(kind: TextMark): boolean {
    return this.editText((text, on) => text.applyFormat(...on, kind));
  }
  applyFont(family: string): boolean {
    return this.editText((text, on) => text.applyFontFamily(...on, family));
  }
  applyFontSize(points: number): boolean {
    return this.editText((text, on) => text.applyFontSize(...on, points));
  }
  applyColor(colour: string, target: 'text' | 'highlight' = 'text'): boolean {
    return this.editText((text, on) => text.applyColor(...on, digits(colour), target));
  }
  setList(kind: ListChoice): boolean {
    return setList(this, kind);
  }
  setNumberStyle(style: string): boolean {
    return this.editParagraphs((core, ...at) => core.setNumberStyle(...at, style));
  }
  /** As scenes have it in `pa`. */
  setParaAlign(alignment: number): boolean {
    return this.editParagraphs((core, ...at) => core.setParaAlign(...at, alignment));
  }
  /** As scenes have it in `lsp`. */
  setLineSpacing(spacing: number): boolean {
    return this.editParagraphs((core, ...at) => core.setLineSpacing(...at, spacing));
  }
  adjustIndent(step: number): boolean {
    return this.editParagraphs((core, ...at) => core.adjustIndent(...at, step));
  }

  // Tables, by the cell that is chosen or holds the caret

  tableAbilities(): TableAbilities | null {
    return tables.abilitiesOf(this);
  }
  tableInsertRow(isAfter: boolean): boolean {
    return tables.editTable(this, (core, ...at) => core.tableInsertRow(...at, isAfter));
  }
  tableInsertColumn(isAfter: boolean): boolean {
    return tables.editTable(this, (core, ...at) => core.tableInsertColumn(...at, isAfter));
  }
  tableMergeRight(): boolean {
    return tables.editTable(this, (core, ...at) => core.tableMergeRight(...at));
  }
  tableMergeDown(): boolean {
    return tables.editTable(this, (core, ...at) => core.tableMergeDown(...at));
  }
  tableSplitCell(): boolean {
    return tables.editTable(this, (core, ...at) => core.tableSplitCell(...at));
  }
  tableDeleteRow(): boolean {
    return tables.editTable(this, (core, ...at) => core.tableDeleteRow(...at));
  }
  tableDeleteColumn(): boolean {
    return tables.editTable(this, (core, ...at) => core.tableDeleteColumn(...at));
  }
  tableDuplicate(): boolean {
    return shapes.duplicate(this);
  }

  // Words on all slides

  /** Answers how many there are. "" ends the search. */
  find(query: string, matchCase = false): number {
    return this.search.find(query, matchCase);
  }
  findNext(): boolean {
    return this.search.step(1);
  }
  findPrev(): boolean {
    return this.search.step(-1);
  }
  searchState(): SearchState {
    return this.search.state;
  }
  replaceCurrent(query: string, by: string, matchCase = false): boolean {
    return this.search.replaceCurrent(query, by, matchCase);
  }
  /** Answers how many. */
  replaceAll(query: string, by: string, matchCase = false): number {
    return this.search.replaceAll(query, by, matchCase);
  }

  // What waits for a decision

  isTracking(): boolean {
    return this.tracked.isOn;
  }
  /** From now on, what is written or deleted here waits for one. */
  setTracking(isOn: boolean): void {
    this.tracked.turn(isOn);
  }
  revisions(): readonly RevisionRecord[] {
    return this.tracked.all.revisions;
  }
  /** Of shapes and slides. */
  deletions(): readonly DeletionRecord[] {
    return this.tracked.all.deletions;
  }
  revisionCount(): number {
    return this.revisions().length;
  }
  resolveRevision(id: string, accept: boolean): boolean {
    return this.edit((core) => core.resolveRevision(id, accept));
  }
  resolveDeletion(id: string, accept: boolean): boolean {
    return this.edit((core) => core.resolveDeletion(id, accept));
  }
  resolveAllRevisions(accept: boolean): boolean {
    return this.edit((core) => core.resolveAllRevisions(accept));
  }
  gotoRevision(id: string): void {
    const revision = this.revisions().find((one) => one.id === id);
    if (revision) chooseWords(this, revision.slide, revision.pieces);
  }

  // With others

  /** Merges what they sent. Slides stay as they were while `lands` says that an agent is at work, until `releaseRun`. */
  applyCollabOps(
    updates: Uint8Array | readonly Uint8Array[],
    lands: () => boolean = () => false,
  ): 'changed' | 'unchanged' | 'refused' {
    return this.together.apply([updates].flat(), lands);
  }
  releaseRun(): void {
    this.together.land();
  }
  /** What was changed here since they were told last. */
  collabDelta(): Uint8Array[] | null {
    return this.together.pieces();
  }
  collabVersion(): Uint8Array {
    return this.core.oplogVvBytes();
  }
  setIdentity(name: string, color: string, id = ''): void {
    this.together.setIdentity(name, color, id);
  }
  publishPresence(): Uint8Array {
    return this.together.publish();
  }
  /** For whoever has just come. */
  presenceState(): Uint8Array {
    return this.together.publish();
  }
  /** Whether somebody has come or gone. */
  applyPresence(message: Uint8Array): boolean {
    return this.together.meet(message);
  }
  peers(): DeckPeer[] {
    return this.together.peers();
  }
  /** On the slide in sight. */
  remoteCursors(): RemoteCursor[] {
    return this.together.remoteCursors();
  }
  openRunsJson(): string {
    return this.core.openRunsJson();
  }
  agentRun(): AgentRun | null {
    return this.together.agentRun();
  }
  /** Takes back all that an agent did in one go, and nothing else; false when that is no longer possible. */
  revertAgentRun(id: string): boolean {
    return this.edit((core) => core.revertAgentRun(id));
  }
  restoreAgentRun(id: string): boolean {
    return this.edit((core) => core.restoreAgentRun(id));
  }
  redraw(): void {
    this.render();
  }

  // What people write to each other

  chatMessages(): ChatMessage[] {
    return JSON.parse(this.core.chatJson());
  }
  postChat(text: string): boolean {
    const { author, onChange } = this.options;
    const isSaid = this.core.addChatMessage('user', author?.name ?? '', text) !== '';
    if (isSaid) onChange?.();
    return isSaid;
  }

  // What there is in the deck

  layouts(): LayoutRecord[] {
    return listings.layouts(this.core);
  }
  sections(): SectionRecord[] {
    return listings.sections(this.core);
  }
  chapters(): ChapterRecord[] {
    return listings.chapters(this.core);
  }
  /** Their places. */
  hiddenSlides(): number[] {
    return listings.hiddenSlides(this.core);
  }
  slideNames(): string[] {
    return this.slides.keys.map((key) => this.core.slideName(key));
  }
  usedFonts(): string[] {
    return listings.usedFonts(this.core);
  }
  /** The families that people can choose from. */
  offeredFaces(): string[] {
    return [...offeredFonts];
  }
  /** Of the design that the deck has now. */
  activeDesignInfo(): DesignRecord | null {
    return listings.activeDesign(this.core);
  }
  unreadableSlides(): number[] {
    return this.core.unreadableSlides();
  }
  /** Nothing in the deck could be read. */
  unreadableDeck(): boolean {
    return this.slideCount > 0 && this.unreadableSlides().length === this.slideCount;
  }

  /**
   * `language` is that of new text, such as "de-CH". Fetches first what lies outside, and names what cannot be had. Comments
   * take the place of those that the deck has.
   */
  toPptx(language: string, comments?: readonly DeckComment[]): Promise<ExportedDeck> {
    return exportPptx(this, language, comments);
  }
}

/** The deck knows colours without "#". */
const digits = (colour: string) => colour.replace('#', '').toUpperCase();
