import { renderSlideScene } from '@dovrane/engines/deck/draw/renderSlideScene.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import type { AnimationStep, Place, SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';
import { isBlank } from './acts/isBlank.ts';
import { editShapes } from './acts/shapes.ts';
import * as slides from './acts/slides.ts';
import * as words from './acts/words.ts';
import { AnimationPreview } from './canvas/animationPreview.ts';
import { DeckPictures } from './canvas/deckPictures.ts';
import { pixelRatioOf } from './canvas/fitCanvas.ts';
import { HeldSlides } from './canvas/heldSlides.ts';
import { selectionPlace } from './canvas/selectionPlace.ts';
import { ShapeSelection } from './canvas/shapeSelection.ts';
import { withPlaceWords } from './canvas/withPlaceWords.ts';
import { cellPlaces, wordPlaces } from './canvas/wordPlaces.ts';
import { drawEditedSlide } from './drawEditedSlide.ts';
import type { EditorOptions } from './editorOptions.ts';
import type { DeckSearch } from './find/deckSearch.ts';
import type { EditorInput } from './input/editorInput.ts';
import { TrackedChanges } from './review/trackedChanges.ts';
import type { EditorTogether } from './together/editorTogether.ts';
import type { SlideView } from './slideView.ts';
import type { CanvasTextEditor } from './text/canvasTextEditor.ts';
import { fitToText } from './text/fitToText.ts';
import { loadLetters } from '../drawing/loadLetters.ts';
import { uiStateOf, type UiState } from './uiState.ts';

/** What an editor is made of. Without letters, slides are only shown. */
export interface EditorParts {
  core: OpenDeck;
  text?: CanvasTextEditor | undefined;
  layout?: LayoutEngine | undefined;
  title: string;
}

/** A deck of which one slide is seen on a canvas, and how it changes. What can be done with it stands in `PresentationEditor`. */
export abstract class EditedDeck {
  readonly canvas: HTMLCanvasElement;
  readonly options: EditorOptions;
  readonly core: OpenDeck;
  /** Nothing until letters could be loaded: slides are shown, and nobody changes them. */
  text: CanvasTextEditor | undefined;
  layout: LayoutEngine | undefined;
  readonly title: string;
  readonly slides: HeldSlides;
  readonly pictures: DeckPictures;
  readonly selection: ShapeSelection;
  readonly tracked: TrackedChanges;
  abstract readonly input: EditorInput;
  abstract readonly together: EditorTogether;
  abstract readonly search: DeckSearch;
  readonly preview: AnimationPreview;
  current = 0;
  /** The key of that slide, which stays when others come, go or move. */
  #key: string;
  /** 1 fills the room that the canvas has. */
  zoom = 1;
  isDestroyed = false;

  constructor(canvas: HTMLCanvasElement, parts: EditorParts, options: EditorOptions = {}) {
    if (!canvas.getContext('2d')) throw new Error('canvas 2d indisponible');
    this.canvas = canvas;
    this.options = options;
    this.core = parts.core;
    this.core.nameOf = options.shapeNames;
    this.text = parts.text;
    this.layout = parts.layout;
    this.title = parts.title;
    this.slides = new HeldSlides(parts.core, () => this.#hear());
    this.#key = this.slides.keys[0] ?? '';
    this.pictures = new DeckPictures(parts.core, options.resolveMedia);
    this.selection = new ShapeSelection(() => ({
      view: this.view,
      slide: this.slideUid(),
      ratio: pixelRatioOf(canvas),
    }));
    this.preview = new AnimationPreview(() => this.render());
    this.tracked = new TrackedChanges(this);
  }

  destroy(): void {
    if (this.isDestroyed) return;
    this.input.destroy();
    this.isDestroyed = true;
    this.preview.stop();
    this.slides.free();
    this.pictures.free();
    this.layout?.free();
    this.core.free();
  }

  // What is seen

  get readOnly(): boolean {
    return this.options.readOnly ?? false;
  }
  get slideCount(): number {
    return this.slides.count;
  }
  get scene(): SlideScene {
    return this.slides.of(this.current);
  }
  /** What is drawn, with a word in each empty place, and without the text of what lies over the slide. */
  get worded(): SlideScene {
    const { placeWords } = this.options;
    const words = this.readOnly ? undefined : placeWords?.();
    const covered = new Set(this.core.now.blockTexts.on(this.slideUid()).keys());
    return withPlaceWords(this.scene, { words, written: this.text?.caret?.shape, covered });
  }
  /** Height over width. */
  get aspect(): number {
    return this.slides.size[1] / this.slides.size[0];
  }
  /** Nobody has written anything yet. */
  get blank(): boolean {
    return isBlank(this);
  }
  /** Its place among the shapes of the scene. */
  get selectedShape(): number | undefined {
    return this.selection.selected;
  }
  /** All that are chosen together. */
  get selectedShapes(): readonly number[] {
    return this.selection.all;
  }
  get view(): SlideView {
    const { width, height } = this.canvas;
    return [this.scene, width, height, width / this.slides.size[0]];
  }
  slideUid(slide = this.current): string {
    return this.slides.keys[slide] ?? '';
  }
  slideIndexOfUid(uid: string): number {
    return this.slides.keys.indexOf(uid);
  }
  animations(): AnimationStep[] {
    return this.animationsOf(this.current);
  }
  animationsOf(slide: number): AnimationStep[] {
    return this.slides.of(slide).anims ?? [];
  }
  uiState(): UiState {
    return uiStateOf(this);
  }
  /** Where the chosen text or the chosen shapes stand, in pixels of the page from the canvas's corner. */
  selectionPlace(of: 'text' | 'shapes'): Place | undefined {
    return selectionPlace(this, of);
  }
  /** Where there is something to read, or a cell beside the one that is chosen, measured alike. */
  wordPlaces(): Place[] {
    return [...wordPlaces(this), ...cellPlaces(this)];
  }

  /** Draws the slide with all that is chosen on it. */
  render(): void {
    if (!this.isDestroyed) drawEditedSlide(this);
  }
  /** Draws a slide on another canvas, as large as that is. `bring` fetches its letters and pictures. */
  renderTo(canvas: HTMLCanvasElement, slide: number): void {
    const context = canvas.getContext('2d');
    if (!context || this.isDestroyed) return;
    const { width, height } = canvas;
    const scale = width / this.slides.size[0];
    const { imagesElsewhere } = this.pictures;
    const scene = this.slides.of(slide);
    renderSlideScene(context, scene, width, height, scale, this.layout, imagesElsewhere);
  }
  async bring(slide: number, width: number, onNews: () => void): Promise<void> {
    const scene = this.slides.of(slide);
    const count = this.layout ? await loadLetters(scene, this.layout) : 0;
    if (this.isDestroyed) return;
    if (count > 0) onNews();
    const size = { width, scale: width / this.slides.size[0] };
    await this.pictures.bring(scene, size, onNews);
  }
  /** Plays the steps of the slide once; false when it has none. */
  previewAnimations(): boolean {
    return this.preview.play(this.animations());
  }

  goto(slide: number): void {
    slides.goto(this, slide);
    this.#key = this.slideUid();
    void this.loadFonts();
  }
  zoomIn(): void {
    this.#zoomTo(this.zoom * 1.25);
  }
  zoomOut(): void {
    this.#zoomTo(this.zoom / 1.25);
  }
  zoomReset(): void {
    this.#zoomTo(1);
  }
  zoomFit(): void {
    this.#zoomTo(1);
  }
  #zoomTo(zoom: number): void {
    this.zoom = Math.min(4, Math.max(0.25, zoom));
    this.render();
    this.told();
  }
  /** What is typed from now on goes to the slide. */
  focusCanvas(): void {
    this.input.focus();
  }

  // Changing it

  /** Changes the deck in one step of undo, draws it and tells of it. Everything below goes this way; so can others. */
  edit<Answer>(act: (core: OpenDeck, slide: number) => Answer): Answer {
    this.input.settle();
    const { shapes } = this.scene;
    this.core.history.step();
    const answer = act(this.core, this.current);
    if (isChange(answer)) this.changed(shapes);
    return answer;
  }
  /** The caret goes elsewhere: what is written there is taken back, and decided about, by itself. */
  liftPen(): void {
    this.text?.pen.lift();
    this.core.history.step();
  }
  /** Each shape that is chosen, all in one step. */
  editShapes(act: (core: OpenDeck, slide: number, shape: number) => boolean): boolean {
    return editShapes(this, act);
  }
  /** The text at the caret, or all text of the shapes that are chosen. */
  editText(act: words.TextAct): boolean {
    return words.editText(this, act);
  }
  /** Puts the caret into a shape, before its text or at the end, or chooses all of it. */
  writeIn(shape: number, choice?: { all?: boolean; atEnd?: boolean }): boolean {
    return words.writeIn(this, shape, choice);
  }
  /** Each paragraph there, by one of its runs. */
  editParagraphs(act: (core: OpenDeck, slide: number, run: number) => boolean): boolean {
    return words.editParagraphs(this, act);
  }
  /**
   * After a change of the deck that `edit` did not make: shows it and tells of it. Given the shapes as they were, those
   * that are as high as their text are made to fit it.
   */
  changed(before: readonly SceneShape[] = []): void {
    this.refresh();
    if (fitToText(this, before)) this.refresh();
    this.input.showFocus();
    this.options.onChange?.();
  }
  /** The caret or what is chosen has changed. */
  told(): void {
    this.options.onSelectionChange?.();
  }
  /** Shows what the deck is now. */
  refresh(): void {
    this.#isBehind = false;
    this.slides.release();
    slides.follow(this, this.#key);
    this.#key = this.slideUid();
    this.render();
    void this.loadFonts();
  }
  #isBehind = false;
  /** Somebody has changed the deck. Who does it here shows it as soon as all is done; for others it happens then. */
  #hear(): void {
    this.#isBehind = true;
    queueMicrotask(() => {
      if (!this.#isBehind || this.isDestroyed) return;
      this.refresh();
      this.told();
    });
  }
  /** They could not be loaded when the deck was opened. */
  takeLetters(text: CanvasTextEditor, layout: LayoutEngine): void {
    this.text = text;
    this.layout = layout;
    this.refresh();
    this.told();
  }
  /** Brings letters that the slide in sight did not need before, such as the first emoji or another font. */
  async loadFonts(): Promise<void> {
    const count = this.layout ? await loadLetters(this.worded, this.layout) : 0;
    if (count > 0) this.render();
  }
}

/** The deck answers false, "" or a negative number when it has not changed. */
const isChange = (answer: unknown) =>
  answer !== false && answer !== '' && !(typeof answer === 'number' && answer < 0);
