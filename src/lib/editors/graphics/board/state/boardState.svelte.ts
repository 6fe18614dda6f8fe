import type { Artboard, SceneGuide } from '@dovrane/engines/graphics/scene/scene.ts';
import type { Box, DvgShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import type { GapMarker, SnapGuide } from '@dovrane/engines/graphics/shapes/snap.ts';
import { FIRST_STYLE, type BoardStyle } from './boardStyle.ts';
import {
  isForOne,
  type BezierInProgress,
  type CropEdit,
  type Gesture,
  type PathEdit,
  type PendingText,
  type Tool,
} from './gesture.ts';
import { SceneHistory, type SceneContent } from './sceneHistory.svelte.ts';
import type { WordTalk } from './wordTalk.ts';

/** A picture as it is kept in drawings, and how large it is by itself. */
export interface ReadPicture {
  href: string;
  width: number;
  height: number;
  name: string;
}

interface Options {
  /** That of the host, when several views share one. */
  history?: SceneHistory | undefined;
  /** Hears what stands there after each change. */
  onchange?(content: SceneContent): void;
}

/**
 * A drawing while somebody works on it. `commit` is a step that undo takes back, and `goOn` makes it longer; `live` is part
 * of one that goes on, such as a drag, and the next `commit` ends it.
 */
export class BoardState {
  readonly history: SceneHistory;
  readonly #onchange: Options['onchange'];
  #content = $state.raw<SceneContent>({ shapes: [], guides: [], boards: [] });
  /** What undo goes back to while a step is not over. */
  #settled = this.#content;

  readonly shapes = $derived<readonly DvgShape[]>(this.#content.shapes);
  readonly guides = $derived<readonly SceneGuide[]>(this.#content.guides);
  readonly boards = $derived<readonly Artboard[]>(this.#content.boards);

  tool = $state<Tool>('select');
  /** Several shapes are drawn with it in a row. */
  isToolKept = $state(false);
  style = $state.raw<BoardStyle>(FIRST_STYLE);
  chosen = $state.raw<ReadonlySet<string>>(new Set());
  /** The one of the chosen shapes that was chosen last. */
  primary = $state<string | null>(null);
  /** In which new pictures are placed. */
  activeBoard = $state<string | null>(null);
  selectedBoard = $state<string | null>(null);

  gesture = $state.raw<Gesture | null>(null);
  pendingText = $state.raw<PendingText | null>(null);
  bezier = $state.raw<BezierInProgress | null>(null);
  pathEdit = $state.raw<PathEdit | null>(null);
  crop = $state.raw<CropEdit | null>(null);
  isDrawingBoard = $state(false);
  snapGuides = $state.raw<readonly SnapGuide[]>([]);
  gaps = $state.raw<readonly GapMarker[]>([]);

  /** A point of the drawing stands at pan + point × zoom, in pixels of the surface. */
  pan = $state.raw<Point>({ x: 0, y: 0 });
  zoom = $state(1);
  /** What was fitted into the view; it counts as long as `pan` is the same. */
  fitted = $state.raw<{ box: Box; pan: Point } | null>(null);
  /** Of the surface, in pixels. */
  size = $state.raw({ w: 0, h: 0 });
  isSpaceHeld = $state(false);
  /** Somebody writes in the drawing itself, or changes it there. */
  isInHand = $state(false);
  /** Who may see it, and can be named in its texts. */
  people = $state.raw<readonly { id: string; name: string }[]>([]);
  /** While somebody writes: puts a picture at the caret. */
  embed: ((picture: ReadPicture) => void) | null = null;
  /** Where words can be commented. */
  talk = $state.raw<WordTalk | null>(null);
  /** What is moved or drawn lands on a grid. */
  hasGrid = $state(false);
  hasRulers = $state(false);

  readonly byId = $derived(new Map(this.shapes.map((shape) => [shape.id, shape])));
  /** In the order of the drawing. */
  readonly chosenShapes = $derived(this.shapes.filter(({ id }) => this.isChosen(id)));

  constructor(content: SceneContent, { history = new SceneHistory(), onchange }: Options = {}) {
    this.history = history;
    this.#onchange = onchange;
    this.#content = this.#settled = content;
  }

  get content(): SceneContent {
    return this.#content;
  }

  /** Whoever takes the same tool once more keeps it. */
  takeTool(tool: Tool): void {
    this.isToolKept = this.tool === tool && isForOne(tool);
    this.tool = tool;
  }

  isChosen(id: string): boolean {
    return id === this.primary || this.chosen.has(id);
  }

  choose(ids: Iterable<string>): void {
    const chosen = [...ids];
    this.chosen = new Set(chosen);
    this.primary = chosen.at(-1) ?? null;
  }

  /** One step of undo, together with whatever `live` has changed since the last one. */
  commit(change: Partial<SceneContent> = {}): void {
    this.#content = { ...this.#content, ...change };
    if (isSame(this.#content, this.#settled)) return;
    this.history.record(this.#settled);
    this.#settle();
  }

  /** More of the last step, such as the next letter of a word. */
  goOn(change: Partial<SceneContent>): void {
    this.#content = { ...this.#content, ...change };
    this.#settle();
  }

  live(change: Partial<SceneContent>): void {
    this.#content = { ...this.#content, ...change };
  }

  /** Back to the last step. */
  giveUp(): void {
    this.#content = this.#settled;
  }

  undo(): void {
    this.giveUp();
    const content = this.history.undo(this.#content);
    if (content) this.#goTo(content);
  }

  redo(): void {
    this.giveUp();
    const content = this.history.redo(this.#content);
    if (content) this.#goTo(content);
  }

  /** What came from elsewhere, such as another version of the file, and is no step of this person. */
  take(content: SceneContent): void {
    if (isSame(content, this.#settled)) return;
    this.#content = this.#settled = content;
    this.#forgetGone();
  }

  #goTo(content: SceneContent): void {
    this.#content = content;
    this.pathEdit = this.crop = null;
    this.#forgetGone();
    this.#settle();
  }

  #settle(): void {
    this.#settled = this.#content;
    this.#onchange?.(this.#content);
  }

  /** Nothing stays chosen that is not there. */
  #forgetGone(): void {
    this.choose([...this.chosen].filter((id) => this.byId.has(id)));
    const boards = new Set(this.boards.map(({ id }) => id));
    if (!boards.has(this.selectedBoard ?? '')) this.selectedBoard = null;
    if (!boards.has(this.activeBoard ?? '')) this.activeBoard = this.boards[0]?.id ?? null;
  }
}

const isSame = (one: SceneContent, other: SceneContent) =>
  one.shapes === other.shapes && one.guides === other.guides && one.boards === other.boards;
