import type { Box, DvgShape, Point, TextShape } from '../scene/shapes.ts';
import { boxOfPoints, centreOf, cornersOf, shapeBounds } from '../shapes/bounds.ts';
import { turnPoint } from '../shapes/resize.ts';
import { PICTURE_SIGN } from '../text/pictures.ts';
import { readCellId } from '../tables/cells.ts';
import type { Numbers, TextEngine } from './canvasEngine.ts';
import {
  applyLook,
  byteLength,
  flatRuns,
  hasLookAll,
  lineAround,
  lookAt,
  replaceLetters,
  valueOf,
  wordAround,
  type Look,
} from './writeText.ts';

/** Where the letters of a text stand, before it is turned; in units of the drawing. */
export interface LetterPlaces {
  caret(text: TextShape, byte: number): Box;
  /** One for each line. */
  boxes(text: TextShape, start: number, end: number): readonly Box[];
  hit(text: TextShape, point: Point): number;
}

/** Clockwise, in units of the drawing. */
export interface PlacedBox {
  box: Box;
  centre: Point;
  degrees: number;
}

interface Writing {
  id: string;
  anchor: number;
  /** Where the caret stands. */
  focus: number;
  /** Of what is written next, when somebody has said so. */
  look?: Look;
  /** Where the caret came from, for as long as it goes up and down. */
  column?: number;
}

/** Beside every line. */
const FAR = 1e6;

/** Somebody writes in one text at a time. Whoever builds on this knows the drawing, and how it lies on the screen. */
export abstract class WritingEngine implements TextEngine {
  #own: Writing | undefined;

  protected abstract readonly letters: LetterPlaces;
  protected abstract toScene(x: number, y: number): Point;
  abstract shapeJson(id: string): DvgShape | null;
  abstract replaceShape(id: string, record: DvgShape): void;
  abstract worldToScreen(x: number, y: number): Numbers;

  /** Something looks different now, such as what is chosen. */
  protected abstract change(): void;

  /** Clockwise; a cell turns with its table. */
  protected turnOf(text: TextShape): { centre: Point; degrees: number } {
    return { centre: centreOf(shapeBounds(text)), degrees: text.rotation ?? 0 };
  }

  get #writing(): Writing | undefined {
    return this.#own;
  }

  set #writing(writing: Writing | undefined) {
    this.#own = writing;
    this.change();
  }

  editingShapeId(): string | null {
    return this.#writing?.id ?? null;
  }

  enterEdit(id: string): boolean {
    const text = this.#textOf(id);
    if (text) {
      const end = byteLength(text.text);
      this.#writing = { id, anchor: end, focus: end };
    }
    return text !== undefined;
  }

  exitEdit(): DvgShape | null {
    const id = this.#writing?.id;
    this.#writing = undefined;
    return id === undefined ? null : this.shapeJson(readCellId(id)?.table ?? id);
  }

  #textOf(id: string): TextShape | undefined {
    const record = this.shapeJson(id);
    return record?.kind === 'text' ? record : undefined;
  }

  /** The text as it stands now, and what is chosen in it: others may have shortened it. */
  #now() {
    const writing = this.#writing;
    const text = writing && this.#textOf(writing.id);
    if (!text) return undefined;
    const length = byteLength(text.text);
    const [anchor, focus] = [Math.min(writing.anchor, length), Math.min(writing.focus, length)];
    const range = [Math.min(anchor, focus), Math.max(anchor, focus)] as const;
    return { text, anchor, focus, range, writing, length };
  }

  editorSelectionRange(): Numbers {
    return this.#now()?.range ?? [];
  }

  editorSetSelection(start: number, end: number): void {
    const now = this.#now();
    if (!now) return;
    const within = (byte: number) => Math.max(0, Math.min(byte, now.length));
    const [anchor, focus] = [within(start), within(end)];
    if (anchor === now.anchor && focus === now.focus) return;
    this.#writing = { id: now.writing.id, anchor, focus };
  }

  editorSelectAll(): void {
    this.editorSetSelection(0, Infinity);
  }

  editorSelectLineAt(x: number, y: number): void {
    this.#choose(this.lineBoundsAt(x, y));
  }

  editorSelectWordAt(x: number, y: number): void {
    this.#choose(this.wordBoundsAt(x, y));
  }

  #choose([start, end]: Numbers): void {
    if (start !== undefined && end !== undefined) this.editorSetSelection(start, end);
  }

  editorClickAt(x: number, y: number, extend: boolean): void {
    const focus = this.hitTestIndexAt(x, y);
    this.editorSetSelection(extend ? (this.#now()?.anchor ?? focus) : focus, focus);
  }

  editorStepLine(step: 1 | -1, extend: boolean): void {
    const now = this.#now();
    if (!now) return;
    const { text, writing, length } = now;
    const caret = this.letters.caret(text, now.focus);
    const column = writing.column ?? caret.x;
    const found = this.letters.hit(text, { x: column, y: caret.y + (0.5 + step) * caret.h });
    // Beyond the first and the last line there is only the edge of the text.
    const isThere = (this.letters.caret(text, found).y - caret.y) * step > 0;
    const focus = isThere ? found : step === 1 ? length : 0;
    this.#writing = { id: writing.id, anchor: extend ? now.anchor : focus, focus, column };
  }

  editorLineEdge(step: 1 | -1, extend: boolean): void {
    const now = this.#now();
    if (!now) return;
    const { y, h } = this.letters.caret(now.text, now.focus);
    const focus = this.letters.hit(now.text, { x: step * FAR, y: y + h / 2 });
    this.editorSetSelection(extend ? now.anchor : focus, focus);
  }

  editorInsert(letters: string): void {
    this.#insert(letters);
  }

  editorInsertEmbed(embed: string, embedWidth: number, embedHeight: number, name: string): void {
    this.#insert(PICTURE_SIGN, {
      embed,
      embedWidth,
      embedHeight,
      ...(name && { embedName: name }),
    });
  }

  #insert(letters: string, look?: Look): void {
    const now = this.#now();
    if (!now) return;
    const { text, range, writing } = now;
    const { id } = writing;
    const focus = range[0] + byteLength(letters);
    const written = replaceLetters(text, range, letters, look ?? writing.look);
    this.#writing = { id, anchor: focus, focus };
    this.replaceShape(id, written);
  }

  editorApplyToSelection(attribute: string, value: string): void {
    const now = this.#now();
    if (!now) return;
    const { text, range, writing, focus } = now;
    if (range[0] < range[1]) {
      this.replaceShape(writing.id, applyLook(text, range, attribute, value));
    } else {
      const look: Look = { ...(writing.look ?? lookAt(text, focus)) };
      const said = valueOf(text, attribute, value);
      if (said === undefined) delete look[attribute];
      else look[attribute] = said;
      this.#writing = { ...writing, look };
    }
  }

  editorHas(attribute: 'bold' | 'italic' | 'underline' | 'strike'): boolean {
    const now = this.#now();
    if (!now) return false;
    const { text, range, writing, focus } = now;
    if (range[0] < range[1]) return hasLookAll(text, range, attribute);
    const look = writing.look ?? lookAt(text, focus);
    const own = (attribute === 'bold' || attribute === 'italic') && text[attribute];
    return look[attribute] ?? (own || false);
  }

  editorLook(): Look {
    const now = this.#now();
    return now ? (now.writing.look ?? lookAt(now.text, ...now.range)) : {};
  }

  hitTestIndexAt(x: number, y: number): number {
    const now = this.#now();
    return now ? this.letters.hit(now.text, this.#within(now.text, x, y)) : 0;
  }

  wordBoundsAt(x: number, y: number): Numbers {
    const now = this.#now();
    return now ? wordAround(now.text.text, this.hitTestIndexAt(x, y)) : [];
  }

  lineBoundsAt(x: number, y: number): Numbers {
    const now = this.#now();
    return now ? lineAround(now.text.text, this.hitTestIndexAt(x, y)) : [];
  }

  commentAt(x: number, y: number): string | null {
    const now = this.#now();
    if (!now) return null;
    const { text } = now;
    const at = this.#within(text, x, y);
    const holds = (box: Box) =>
      at.x >= box.x && at.x <= box.x + box.w && at.y >= box.y && at.y <= box.y + box.h;
    const found = flatRuns(text.spans).find(
      ({ comment, start, end }) => comment && this.letters.boxes(text, start, end).some(holds),
    );
    return found?.comment ?? null;
  }

  editorCaretRect(byte?: number): Numbers {
    const now = this.#now();
    return now ? this.#turned(now.text, this.letters.caret(now.text, byte ?? now.focus)) : [];
  }

  editorTextRangeRects(start: number, end: number): Numbers {
    const now = this.#now();
    if (!now) return [];
    return this.letters.boxes(now.text, start, end).flatMap((box) => this.#turned(now.text, box));
  }

  /** The same boxes as they lie before the text is turned around a point. */
  lettersAt(start: number, end: number): PlacedBox[] {
    const text = this.#now()?.text;
    if (!text || start >= end) return [];
    return this.letters.boxes(text, start, end).map((box) => ({ box, ...this.turnOf(text) }));
  }

  /** A point of the view as it lies to a text that is turned. */
  #within(text: TextShape, x: number, y: number): Point {
    const { centre, degrees } = this.turnOf(text);
    return turnPoint(this.toScene(x, y), centre, -degrees);
  }

  /** Around its corners, for a text that is turned. */
  #turned(text: TextShape, { x, y, w, h }: Box): Numbers {
    const { centre, degrees } = this.turnOf(text);
    if (degrees === 0) return [x, y, w, h];
    const box = boxOfPoints(
      cornersOf({ x, y, w, h }).map((one) => turnPoint(one, centre, degrees)),
    );
    return [box.x, box.y, box.w, box.h];
  }
}
