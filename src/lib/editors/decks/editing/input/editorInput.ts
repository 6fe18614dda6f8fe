import { scrollerOf } from '../canvas/fitCanvas.ts';
import type { SnapGuides } from '../canvas/snapping.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { CaretBlink } from './caretBlink.ts';
import { copyOrCut, paste } from './clipboard.ts';
import { takeDropped } from './dropping.ts';
import { pressKey } from './keys.ts';
import { Nudging } from './nudging.ts';
import { Pointing, type Band } from './pointing.ts';

/** Hears what somebody does with pointer, keys and clipboard while the canvas has the focus. */
export class EditorInput {
  readonly caret: CaretBlink;
  readonly nudging: Nudging;
  readonly #editor: PresentationEditor;
  readonly #pointing: Pointing;
  readonly #events = new AbortController();
  #field: HTMLElement | undefined;
  /** The next Tab leaves the slide. */
  leaves = false;

  constructor(editor: PresentationEditor) {
    this.#editor = editor;
    this.caret = new CaretBlink(() => editor.render());
    this.nudging = new Nudging(editor);
    this.#pointing = new Pointing(editor);
    this.#listen();
  }

  get guides(): SnapGuides {
    return this.#pointing.guides;
  }

  get isDragging(): boolean {
    return this.#pointing.isDragging;
  }

  get band(): Band | undefined {
    return this.#pointing.band;
  }

  /** The field at the caret, which takes what is written. It counts as the canvas. */
  holdField(field: HTMLElement): () => void {
    this.#field = field;
    field.addEventListener('focus', () => this.showFocus(), { signal: this.#events.signal });
    field.addEventListener('blur', () => this.showFocus(), { signal: this.#events.signal });
    return () => {
      if (this.#field === field) this.#field = undefined;
    };
  }

  get hasFocus(): boolean {
    const { activeElement } = document;
    return activeElement === this.#editor.canvas || this.isInField;
  }

  get isInField(): boolean {
    return this.#field !== undefined && document.activeElement === this.#field;
  }

  focus(): void {
    const { text, canvas } = this.#editor;
    const target = text?.caret && this.#field ? this.#field : canvas;
    if (document.activeElement !== target) target.focus({ preventScroll: true });
  }

  /** The caret blinks only where letters would arrive. */
  showFocus(): void {
    if (this.hasFocus && this.#editor.text?.caret) this.caret.start();
    else this.caret.stop();
  }

  /** What was moved by keys is written before anything else happens. */
  settle(): void {
    this.nudging.write();
  }

  /** What is dragged stays where it is now. */
  letGo(): void {
    if (this.isDragging) this.#pointing.up();
  }

  /** The pointer is down, and what it does is not done. */
  get isBusy(): boolean {
    return this.#pointing.isBusy;
  }

  destroy(): void {
    this.settle();
    this.caret.stop();
    this.#events.abort();
  }

  #listen(): void {
    const { canvas, options } = this.#editor;
    const { signal } = this.#events;
    if (!canvas.hasAttribute('tabindex')) canvas.tabIndex = 0;
    canvas.style.touchAction = 'pinch-zoom';
    const pointing = this.#pointing;
    canvas.addEventListener('pointerdown', (event) => pointing.down(event), { signal });
    canvas.addEventListener('pointermove', (event) => pointing.move(event), { signal });
    canvas.addEventListener('pointerleave', () => pointing.hover(), { signal });
    canvas.addEventListener('click', (event) => pointing.click(event), { signal });
    window.addEventListener('pointerup', () => pointing.up(), { signal });
    window.addEventListener('pointercancel', () => pointing.up(), { signal });
    const onfocus = () => {
      this.leaves = false;
      this.showFocus();
    };
    canvas.addEventListener('focus', onfocus, { signal });
    canvas.addEventListener('blur', () => this.showFocus(), { signal });
    const whenFocused =
      <Heard extends Event>(act: (event: Heard) => boolean) =>
      (event: Heard) => {
        if (this.hasFocus && !event.defaultPrevented && act(event)) event.preventDefault();
      };
    const editor = this.#editor;
    window.addEventListener(
      'keydown',
      whenFocused((event) => !pointing.isHolding && pressKey(editor, event)),
      { signal },
    );
    for (const kind of ['copy', 'cut'] as const) {
      const hear = whenFocused((event: ClipboardEvent) => copyOrCut(editor, event));
      window.addEventListener(kind, hear, { signal });
    }
    if (!options.readOnly) {
      window.addEventListener(
        'paste',
        whenFocused((event) => paste(editor, event)),
        { signal },
      );
    }
    const room = scrollerOf(canvas) ?? canvas;
    takeDropped(editor, room, signal);
    const fit = () => {
      if (editor.isDestroyed) return;
      editor.render();
      // What stands beside the selection moves along.
      editor.told();
    };
    // A canvas that changes its size at once would have the page measured again.
    const observer = new ResizeObserver(() => requestAnimationFrame(() => fit()));
    observer.observe(scrollerOf(canvas) ?? canvas.parentElement ?? canvas);
    signal.addEventListener('abort', () => observer.disconnect());
  }
}
