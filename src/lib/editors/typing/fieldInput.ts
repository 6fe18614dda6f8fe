import { typedEdit, type FieldText, type TypedEdit } from './typedEdit.ts';

/** A text that is written in through an input field. Places are units of strings, lines end with "\n". */
export interface FieldTarget {
  /** What the field holds of it, and what is chosen there; nothing while it can't be said. */
  read(): (ChosenUnits & { text: string }) | undefined;
  choose(chosen: ChosenUnits): void;
  /** `before` is the text in which that was written, with what was chosen there. */
  write(edit: TypedEdit, before: FieldText): void;
  /** What was written last had been composed, and is whole now. */
  compose?(): void;
  /** What keyboards of phones ask for where others press keys. */
  enter(): void;
  undo(): void;
  redo(): void;
  /** Beyond the beginning or the end of what the field holds. */
  erase(step: 1 | -1): void;
}

export interface ChosenUnits {
  anchor: number;
  focus: number;
}

/**
 * Keeps an input field and the text that is written in alike, however somebody writes: by keys, a composition, dictation
 * or a keyboard that completes words.
 */
export class FieldInput {
  readonly #target: FieldTarget;
  #field: HTMLTextAreaElement | undefined;
  #isComposing = false;
  /** As the text knows it: a composition chooses its letters again before it changes them. */
  #before: FieldText = { text: '', start: 0, end: 0 };

  constructor(target: FieldTarget) {
    this.#target = target;
  }

  hold(field: HTMLTextAreaElement): () => void {
    this.#field = field;
    const events = new AbortController();
    const { signal } = events;
    field.addEventListener('beforeinput', (event) => this.#prepare(event), { signal });
    field.addEventListener('input', () => this.#take(), { signal });
    field.addEventListener('compositionstart', () => (this.#isComposing = true), { signal });
    field.addEventListener('compositionend', () => this.#endComposing(), { signal });
    document.addEventListener('selectionchange', () => this.#followField(), { signal });
    this.follow();
    return () => events.abort();
  }

  /** Shows the text as it is now. */
  follow(): void {
    const field = this.#field;
    // A composition would be lost with every change from outside.
    const now = this.#isComposing ? undefined : this.#target.read();
    if (!field || !now) return;
    const { text, anchor, focus } = now;
    if (field.value !== text) field.value = text;
    const [start, end] = [Math.min(anchor, focus), Math.max(anchor, focus)];
    if (field.selectionStart !== start || field.selectionEnd !== end) {
      field.setSelectionRange(start, end, anchor > focus ? 'backward' : 'forward');
    }
    this.#before = heldIn(field);
  }

  /** Whether the letters before the caret may still become others. */
  get isComposing(): boolean {
    return this.#isComposing;
  }

  /** Takes over what is chosen in the field: it tells of that a moment later, and a key may ask before. */
  catchUp(): void {
    this.#followField();
  }

  /** What phones send in place of keys. */
  #prepare(event: InputEvent): void {
    this.#followField();
    const target = this.#target;
    const { start, end, text } = this.#before;
    const isCaret = start === end;
    const acts: Readonly<Record<string, (() => void) | false>> = {
      insertLineBreak: () => target.enter(),
      insertParagraph: () => target.enter(),
      historyUndo: () => target.undo(),
      historyRedo: () => target.redo(),
      deleteContentBackward: isCaret && start === 0 && (() => target.erase(-1)),
      deleteContentForward: isCaret && end === text.length && (() => target.erase(1)),
    };
    const act = acts[event.inputType];
    if (!act || this.#isComposing) return;
    event.preventDefault();
    act();
  }

  #take(): void {
    if (!this.#field) return;
    const before = this.#before;
    this.#before = heldIn(this.#field);
    const edit = typedEdit(before, this.#before);
    if (edit) this.#target.write(edit, this.#placeOf(before));
    this.follow();
  }

  /**
   * Others may have written since the field followed the text. Its caret has stayed with its letters meanwhile, and what
   * is typed belongs there.
   */
  #placeOf(before: FieldText): FieldText {
    const now = this.#target.read();
    if (!now || now.text === before.text) return before;
    const { text, anchor, focus } = now;
    return { text, start: Math.min(anchor, focus), end: Math.max(anchor, focus) };
  }

  #endComposing(): void {
    this.#isComposing = false;
    this.#target.compose?.();
    this.follow();
  }

  /** Some keyboards move the caret themselves. */
  #followField(): void {
    const field = this.#field;
    if (this.#isComposing || !field || document.activeElement !== field) return;
    const now = this.#target.read();
    const { selectionStart: start, selectionEnd: end, selectionDirection } = field;
    if (!now || field.value !== now.text) return;
    const { anchor, focus } = now;
    if (start === Math.min(anchor, focus) && end === Math.max(anchor, focus)) return;
    const isBackward = selectionDirection === 'backward';
    this.#target.choose(isBackward ? { anchor: end, focus: start } : { anchor: start, focus: end });
  }
}

const heldIn = ({ value, selectionStart, selectionEnd }: HTMLTextAreaElement): FieldText => ({
  text: value,
  start: selectionStart,
  end: selectionEnd,
});
