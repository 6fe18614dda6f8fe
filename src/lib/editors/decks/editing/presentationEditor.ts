import { chaptersNow, type ChapterRecord } from '@dovrane/engines/deck/edit/learning/chapters.ts';
import { removeRecord } from '@dovrane/engines/deck/edit/learning/records.ts';
import { rulesNow } from '@dovrane/engines/deck/edit/learning/rules.ts';
import { addVariable } from '@dovrane/engines/deck/edit/learning/variables.ts';
import { recordsOf } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import { layoutRecords } from '@dovrane/engines/deck/edit/now/layouts.ts';
import { sectionsNow } from '@dovrane/engines/deck/edit/now/sections.ts';
import {
  currentDesign,
  hiddenSlides,
  slideName,
  unreadableSlides,
  usedFonts,
} from '@dovrane/engines/deck/edit/reading.ts';
import type {
  DesignLook,
  DesignRecord,
  LayoutRecord,
  SectionRecord,
  TableAbilities,
} from '@dovrane/engines/deck/edit/records.ts';
import { chatNow, say, type ChatMessage } from '@dovrane/engines/deck/edit/review/chat.ts';
import {
  resolveDeletion,
  type DeletionRecord,
} from '@dovrane/engines/deck/edit/review/deletions.ts';
import { resolveRevisions } from '@dovrane/engines/deck/edit/review/revisions.ts';
import type { RevisionRecord } from '@dovrane/engines/deck/edit/review/revisionsNow.ts';
import {
  effects,
  flipped,
  seenColour,
  setLook,
} from '@dovrane/engines/deck/edit/shapes/setLook.ts';
import { changeTable } from '@dovrane/engines/deck/edit/shapes/tables.ts';
import { chooseDesign } from '@dovrane/engines/deck/edit/slides/chooseDesign.ts';
import {
  addSection,
  deleteSection,
  renameSection,
} from '@dovrane/engines/deck/edit/slides/editSections.ts';
import {
  deleteSlide,
  setBackground,
  setLayout,
  setNotes,
  setTransition,
} from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import {
  indent,
  setAlignment,
  setList as setListKind,
  setSpacing,
} from '@dovrane/engines/deck/edit/text/setParagraph.ts';
import { openRuns } from '@dovrane/engines/deck/edit/together/openRuns.ts';
import type { LearningRecord } from '@dovrane/engines/deck/read/learningLayer.ts';
import type { Place } from '@dovrane/engines/deck/scene.ts';
import { isForOthers, offeredFonts } from '@dovrane/engines/fonts/catalogue.ts';
import type { InteractiveKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { redoRun, undoRun } from '@dovrane/engines/together/runs.ts';
import { addImageFile, addMediaFile } from './acts/addFiles.ts';
import * as adding from './acts/addShapes.ts';
import { alignShapes, type ShapeAlignment } from './acts/alignShapes.ts';
import * as blocks from './acts/blocks.ts';
import * as settings from './acts/blockSettings.ts';
import { DeckClipboard } from './acts/deckClipboard.ts';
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
  readonly clipboard = new DeckClipboard();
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
    return slides.takeBack(this, (core) => core.history.undo());
  }
  redo(): boolean {
    return slides.takeBack(this, (core) => core.history.redo());
  }

  // Slides. Those that are named by a key need not be in sight

  /** Behind the one in sight; `layouts` names what there is, "" takes the same layout again. */
  addSlideWithLayout(layoutId: string): boolean {
    return slides.addSlide(this, layoutId);
  }
  /** While changes are tracked, it is only proposed. */
  deleteSlide(key = this.slideUid()): boolean {
    if (this.tracked.isOn) return this.tracked.proposeSlide(key);
    return this.edit((core) => deleteSlide(core, key));
  }
  /** "" takes the one of the layout. */
  setSlideBackground(colour: string): boolean {
    return this.edit((core) => setBackground(core, this.slideUid(), digits(colour)));
  }
  setSlideLayout(layoutId: string): boolean {
    return this.edit((core) => setLayout(core, this.slideUid(), layoutId));
  }
  setTransition(kind: string, direction = ''): boolean {
    return this.edit((core) => setTransition(core, this.slideUid(), kind, direction));
  }
  setDesign(id: string, paletteId: string, look: DesignLook): boolean {
    return this.edit((core) => chooseDesign(core, { id, palette: paletteId, look }));
  }
  notes(): string {
    return this.core.now.notes(this.slideUid());
  }
  /** The difference to what stands there is written, so it can follow each key. */
  setNotes(text: string): boolean {
    this.core.history.step(true);
    const isChanged = setNotes(this.core, this.current, text);
    if (isChanged) this.options.onChange?.();
    return isChanged;
  }
  /** It begins with the slide in sight, and ends before the next one. */
  addSection(name: string): boolean {
    return this.edit((core) => addSection(core, this.slideUid(), name)) !== '';
  }
  renameSection(id: string, name: string): boolean {
    return this.edit((core) => renameSection(core, id, name));
  }
  /** Its slides stay. */
  deleteSection(id: string): boolean {
    return this.edit((core) => deleteSection(core, id));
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
    return this.clipboard.copyShapes(this);
  }
  /** The place of the last copy. */
  pasteShape(): number {
    return this.clipboard.pasteShapes(this);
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
      setLook(core, ...at, 'fill', seenColour(digits(colour), opacity * 1000)),
    );
  }
  setShapeLine(colour: string, opacity = 100): boolean {
    return this.editShapes((core, ...at) =>
      setLook(core, ...at, 'lineColour', seenColour(digits(colour), opacity * 1000)),
    );
  }
  setShapeLineWidth(points: number): boolean {
    return shapes.setLineWidth(this, points);
  }
  /** As scenes number them, -1 for a line without gaps. */
  setShapeLineDash(dash: number): boolean {
    return this.editShapes((core, ...at) => setLook(core, ...at, 'lineDash', dash));
  }
  /** From 0, a corner, to 100, half of the shorter side. */
  setShapeCorner(share: number): boolean {
    return this.editShapes((core, ...at) =>
      setLook(core, ...at, 'form', `roundRect,${Math.round(share * 500)}`),
    );
  }
  setShapeGeometry(form: string): boolean {
    return this.editShapes((core, ...at) => setLook(core, ...at, 'form', form));
  }
  setShapeFlip(horizontal: boolean, vertical: boolean): boolean {
    return this.editShapes((core, ...at) =>
      setLook(core, ...at, 'flip', flipped(horizontal, vertical)),
    );
  }
  /** "" for no glow. */
  setShapeEffects(shadow: boolean, glow: string): boolean {
    return this.editShapes((core, ...at) =>
      setLook(core, ...at, 'effects', effects(shadow, digits(glow))),
    );
  }
  shapeEffects(): { shadow: boolean; glowHex: string | null } | null {
    return shapes.effectsOf(this);
  }
  setImageAlpha(opacity: number): boolean {
    return this.editShapes((core, ...at) =>
      setLook(core, ...at, 'alpha', Math.round(opacity * 1000)),
    );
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

  // What people work with on slides. Cards write it member by member; these are for whoever has a whole block at hand

  /** Of the whole deck. */
  elearning(): { objects: readonly LearningRecord[] } {
    return { objects: this.core.now.blockTexts.blocks() };
  }
  interactiveObjectsBySlide(): blocks.BlocksOfSlide[] {
    return blocks.blocksBySlide(this.elearning().objects, (uid) => this.slideIndexOfUid(uid));
  }
  /** Answers its id. */
  insertInteractive(kind: InteractiveKind): string {
    return blocks.insertInteractive(this, kind);
  }
  removeInteractive(id: string): boolean {
    return blocks.removeInteractive(this, id);
  }
  updateQuiz(id: string, quiz: settings.QuizSettings): boolean {
    return blocks.change(this, id, 'quiz', settings.quizOf(quiz));
  }
  updateScenario(id: string, scenario: settings.ScenarioSettings): boolean {
    return blocks.change(this, id, 'scenario', settings.scenarioOf(scenario));
  }
  updateLikert(
    id: string,
    prompt: string,
    statements: settings.LikertStatements,
    scaleMin: number,
    scaleMax: number,
    leftLabel: string,
    rightLabel: string,
  ): boolean {
    const likert = { prompt, statements, scaleMin, scaleMax, leftLabel, rightLabel };
    return blocks.change(this, id, 'likert', settings.likertOf(likert));
  }
  updateImageHotspot(
    id: string,
    question: string,
    imageSrc: string,
    multiple: boolean,
    points: number,
    showHints: boolean,
    sampleN: number,
    spots: readonly settings.Spot[],
  ): boolean {
    const asked = { question, imageSrc, multiple, points, showHints, sampleN, spots };
    return blocks.change(this, id, 'imageHotspot', settings.imageHotspotOf(asked));
  }
  updateDropZone(id: string, zone: settings.DropZoneSettings): boolean {
    return blocks.change(this, id, 'dropZone', settings.dropZoneOf(zone));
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
    return this.editParagraphs((core, ...at) => setListKind(core, ...at, style || 'none'));
  }
  /** As scenes have it in `pa`. */
  setParaAlign(alignment: number): boolean {
    return this.editParagraphs((core, ...at) => setAlignment(core, ...at, alignment));
  }
  /** As scenes have it in `lsp`. */
  setLineSpacing(spacing: number): boolean {
    return this.editParagraphs((core, ...at) => setSpacing(core, ...at, spacing));
  }
  adjustIndent(step: number): boolean {
    return this.editParagraphs((core, ...at) => indent(core, ...at, step));
  }

  // Tables, by the cell that is chosen or holds the caret

  tableAbilities(): TableAbilities | null {
    return tables.abilitiesOf(this);
  }
  tableInsertRow(isAfter: boolean): boolean {
    return tables.editTable(this, (core, ...at) =>
      changeTable(core, ...at, isAfter ? 'rowAfter' : 'rowBefore'),
    );
  }
  tableInsertColumn(isAfter: boolean): boolean {
    return tables.editTable(this, (core, ...at) =>
      changeTable(core, ...at, isAfter ? 'columnAfter' : 'columnBefore'),
    );
  }
  tableMergeRight(): boolean {
    return tables.editTable(this, (core, ...at) => changeTable(core, ...at, 'mergeRight'));
  }
  tableMergeDown(): boolean {
    return tables.editTable(this, (core, ...at) => changeTable(core, ...at, 'mergeDown'));
  }
  tableSplitCell(): boolean {
    return tables.editTable(this, (core, ...at) => changeTable(core, ...at, 'split'));
  }
  tableDeleteRow(): boolean {
    return tables.editTable(this, (core, ...at) => changeTable(core, ...at, 'noRow'));
  }
  tableDeleteColumn(): boolean {
    return tables.editTable(this, (core, ...at) => changeTable(core, ...at, 'noColumn'));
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
    return this.edit((core) => resolveRevisions(core, accept, id));
  }
  resolveDeletion(id: string, accept: boolean): boolean {
    return this.edit((core) => resolveDeletion(core, id, accept));
  }
  resolveAllRevisions(accept: boolean): boolean {
    return this.edit((core) => resolveRevisions(core, accept));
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
    how?: { isBack: boolean },
  ): 'changed' | 'unchanged' | 'refused' {
    return this.together.apply([updates].flat(), lands, how);
  }
  releaseRun(): void {
    this.together.land();
  }
  /** What was changed here since they were told last. */
  collabDelta(): Uint8Array[] | null {
    return this.together.pieces();
  }
  collabVersion(): Uint8Array {
    return this.core.document.version();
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
    return JSON.stringify(openRuns(this.core));
  }
  agentRun(): AgentRun | null {
    return this.together.agentRun();
  }
  /** Takes back all that an agent did in one go, and nothing else; false when that is no longer possible. */
  revertAgentRun(id: string): boolean {
    return this.edit((core) => undoRun(core.document, id));
  }
  restoreAgentRun(id: string): boolean {
    return this.edit((core) => redoRun(core.document, id));
  }
  redraw(): void {
    this.render();
  }

  // What people write to each other

  chatMessages(): ChatMessage[] {
    return chatNow(this.core);
  }
  postChat(text: string): boolean {
    const { author, onChange } = this.options;
    const isSaid = say(this.core, { role: 'user', author: author?.name ?? '', text }) !== '';
    if (isSaid) onChange?.();
    return isSaid;
  }

  // What there is in the deck

  layouts(): LayoutRecord[] {
    return layoutRecords(this.core.deck);
  }
  sections(): SectionRecord[] {
    return sectionsNow(this.core);
  }
  chapters(): ChapterRecord[] {
    return chaptersNow(this.core);
  }
  /** Rules read and change them. */
  elearningVars(): LearningRecord[] {
    return recordsOf(this.core, 'vars');
  }
  /** "number", "text", "bool" or "list"; false where one of that name is there. */
  addVar(name: string, kind: string, initial: string): boolean {
    return this.edit((core) => addVariable(core, name, kind, initial));
  }
  removeVar(id: string): boolean {
    return this.edit((core) => removeRecord(core, 'vars', id));
  }
  /** What the rules of the deck wait for. */
  elearningEvents(): LearningRecord[] {
    return this.elearningEventsFull().map(({ id, trigger, target }) => ({ id, trigger, target }));
  }
  elearningEventsFull(): LearningRecord[] {
    return rulesNow(this.core);
  }
  /** Their places. */
  hiddenSlides(): number[] {
    return hiddenSlides(this.core);
  }
  slideNames(): string[] {
    return this.slides.keys.map((key) => slideName(this.core, key));
  }
  usedFonts(): string[] {
    return usedFonts(this.core).filter((family) => !isForOthers(family));
  }
  /** The families that people can choose from. */
  offeredFaces(): string[] {
    return [...offeredFonts];
  }
  /** Of the design that the deck has now. */
  activeDesignInfo(): DesignRecord | null {
    return currentDesign(this.core) ?? null;
  }
  unreadableSlides(): number[] {
    return unreadableSlides(this.core);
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
