import { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import type { CaretState } from '@dovrane/engines/document/caret/caretState.ts';
import type { StyledLine } from '@dovrane/engines/document/commands/styledLines.ts';
import { EditorCommands } from '@dovrane/engines/document/commands/editorCommands.ts';
import type { WritingHistory } from '@dovrane/engines/changes/writingHistory.ts';
import type { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type { FontFaceName } from '@dovrane/engines/fonts/fontLoader.ts';
import { untrack } from 'svelte';
import type { OpenWord } from '../openWord.ts';
import { untilLoaded } from '../untilLoaded.ts';
import { placeOf, returnTo, type WritingPlace } from './writingPlace.ts';
import { PageZones } from './zones/pageZones.svelte.ts';

/** Signs of other scripts are shown soon after they were typed. */
const FONTS_MS = 300;
/** The menu comes when the button is pressed, or when it is let go. */
const MENU_MS = 1000;

type Act = (caret: CaretController) => void;

interface Told {
  onEdit: () => void;
  /** What the version before has left, for whoever goes on writing in this one. */
  before?: Left | undefined;
}

interface Left {
  place: WritingPlace;
  waiting: Act[];
}

/**
 * An open document with a caret in it. What is typed before writing can begin waits here, and follows in its order.
 */
export class WritingSurface {
  readonly caret: CaretController;
  readonly zones: PageZones;
  readonly #document: CrdtEditor;
  readonly #open: OpenWord;
  #state = $state.raw<CaretState>();
  /** The person writes with keys: the pointer is out of the way until it moves. */
  writes = $state(false);
  hasFocus = $state(false);
  /** What a finger has chosen by being held, until it taps elsewhere. */
  held = $state.raw<CaretState>();
  /** A selection is being drawn. */
  isDrawing = $state(false);
  /** Nothing scrolls under a pointer that presses. */
  isPressed = false;
  /** The next Tab leaves the page. */
  leaves = false;
  #field: HTMLTextAreaElement | undefined;
  /** The field had the focus, and another one is to come. */
  #isBetween = false;
  /** What has been done since writing was allowed, until it can begin. */
  #waiting: Act[] | null = null;
  /** What has to be done before that. */
  #first: Act[] = [];
  #isAllowed = false;
  #canBegin = false;
  /** A newer version is on its way, for which everything waits. */
  #isHeld = false;
  readonly #before: Left | undefined;
  /** What is typed has to wait for longer than a moment. */
  isLate = $state(false);
  readonly #faces = new Set<string>();
  #fontsLater: ReturnType<typeof setTimeout> | undefined;
  readonly #stop: () => void;
  #isOver = false;

  constructor(open: OpenWord, { onEdit, before }: Told) {
    this.#open = open;
    this.#before = before;
    const { document } = open.renderer.press;
    this.#document = document;
    const commands = new EditorCommands(document, { history: historyOf(document) });
    this.caret = new CaretController(document, commands, open.renderer, () => {
      onEdit();
      this.#fontsLater ??= setTimeout(() => void this.#bringFonts(), FONTS_MS);
    });
    this.zones = new PageZones(this.caret);
    this.#state = this.caret.state;
    this.#stop = this.caret.subscribe((state) => {
      this.#state = state;
      this.#followFonts(state);
    });
  }

  get state(): CaretState {
    return this.#state ?? this.caret.state;
  }

  /** Whoever may only read has a caret too, to choose and copy text. */
  async allowWriting(): Promise<void> {
    if (this.#isAllowed) return;
    this.#isAllowed = true;
    this.#waiting = this.#before?.waiting ?? [];
    if (this.#before) returnTo(this.caret, this.#before.place);
    const startWriting = await untilLoaded(loadWriting, {
      isOver: () => this.#isOver,
      onLate: () => (this.isLate = true),
    });
    if (!startWriting) return;
    this.#document.startWriting(startWriting);
    this.isLate = false;
    this.#canBegin = true;
    this.#begin();
  }

  #begin(): void {
    if (!this.#canBegin || this.#isHeld) return;
    const acts = [...this.#first, ...(this.#waiting ?? [])];
    this.#waiting = null;
    this.#first = [];
    for (const act of acts) act(this.caret);
  }

  /** What is typed from now on waits for a newer version, or until it is clear that none comes. */
  hold(isHeld: boolean): void {
    this.#isHeld = isHeld;
    if (!isHeld) this.#begin();
    else if (this.#isAllowed) this.#waiting ??= [];
  }

  /** For the newer version. */
  leave(): Left {
    return { place: placeOf(this.caret), waiting: this.#waiting ?? [] };
  }

  /** As soon as one can write, and before anybody does. */
  whenReady(act: Act): void {
    if (this.#waiting) this.#first.push(act);
    else act(this.caret);
  }

  /** What somebody does with the text, at once or as soon as it can be done. */
  act(act: Act): void {
    if (this.#waiting) this.#waiting.push(act);
    else act(this.caret);
  }

  paste(lines: readonly StyledLine[]): void {
    this.act((caret) => {
      caret.pasteStyled(lines);
      void this.#open.loadPictures();
    });
  }

  get isWaiting(): boolean {
    return this.#waiting !== null && this.#waiting.length > 0;
  }

  /** Null while the bar is closed. */
  get findBar(): { replace: boolean } | null {
    return this.#state ? this.caret.findBar : null;
  }

  /** The pages have been laid out anew by others. */
  refresh(): void {
    this.caret.showPage(this.caret.state.page);
  }

  /** Changes when the page has to be painted again. */
  revisionOf(page: number): number {
    return this.#state ? this.caret.revisionOf(page) : 0;
  }

  /** The field that takes what is typed; another one takes over where the first one was left. */
  holdField(field: HTMLTextAreaElement): () => void {
    this.#field = field;
    if (this.#isBetween) this.focus();
    this.#isBetween = false;
    return () => {
      this.#isBetween = untrack(() => this.hasFocus);
      if (this.#field === field) this.#field = undefined;
    };
  }

  focus(): void {
    this.#field?.focus({ preventScroll: true });
  }

  /** The menu of the browser opens over the field, which knows how to copy and to paste. */
  offerMenu({ clientX, clientY }: MouseEvent): void {
    const field = this.#field;
    if (!field) return;
    field.focus({ preventScroll: true });
    const before = field.style.cssText;
    field.style.cssText = `${before}; position: fixed; inset: ${clientY - 10}px auto auto ${clientX - 10}px; width: 20px; height: 20px; pointer-events: auto`;
    const back = () => (field.style.cssText = before);
    field.addEventListener('contextmenu', () => setTimeout(back), { once: true });
    setTimeout(back, MENU_MS);
  }

  /** What somebody is about to write in is there before its first letter. */
  #followFonts({ fontFamily: family, bold, italic }: CaretState): void {
    const face = `${family} ${bold} ${italic}`;
    if (this.#faces.has(face)) return;
    this.#faces.add(face);
    void this.#bringFonts({ family, bold, italic });
  }

  async #bringFonts(...next: readonly FontFaceName[]): Promise<void> {
    this.#fontsLater = undefined;
    const count = await this.#open.loadFonts(...next);
    if (count > 0 && !this.#isOver) this.caret.relayout();
  }

  close(): void {
    this.#isOver = true;
    clearTimeout(this.#fontsLater);
    this.#stop();
  }
}

/** The library of shared documents is large: whoever only reads does without it. */
async function loadWriting() {
  const [{ loadTogether }, { startWriting }] = await Promise.all([
    import('@dovrane/engines/together/loroInPage.ts'),
    import('@dovrane/engines/document/writing/startWriting.ts'),
  ]);
  await loadTogether();
  return startWriting;
}

/** It begins with the first change, and there is none to take back before. */
function historyOf(document: CrdtEditor): WritingHistory {
  return {
    step: (...step) => document.history()?.step(...step),
    undo: () => document.history()?.undo() ?? false,
    redo: () => document.history()?.redo() ?? false,
    canUndo: () => document.history()?.canUndo() ?? false,
    canRedo: () => document.history()?.canRedo() ?? false,
    top: () => document.history()?.top() ?? { undo: undefined, redo: undefined },
  };
}
