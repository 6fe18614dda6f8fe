import type { DrawingContext } from '@dovrane/engines/deck/draw/canvas.ts';
import type { LaidParagraph } from '@dovrane/engines/deck/draw/text/layoutSceneText.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { formatLetters } from '@dovrane/engines/deck/edit/text/editText.ts';
import type { Place } from '@dovrane/engines/deck/scene.ts';
import type { EditedSlide, SlideView } from '../slideView.ts';
import { CaretInText, type TextCaret } from './caretInText.ts';
import { drawCaretLine, drawChosen, caretFallbackColor, turnedAsText } from './drawCaret.ts';
import type { Step } from './caretMoves.ts';
import { caretBox, chosenBoxes, pointOnCanvas } from './letterPlaces.ts';
import { commonLook, type CommonLook } from './commonLook.ts';
import { plainPen, type Pen } from './pen.ts';
import { pressTextKey, type TextKey } from './textKeys.ts';
import {
  isSamePlace,
  piecesIn,
  runPlaceAt,
  type RunPiece,
  type RunPlace,
  type TextRange,
} from './textPlaces.ts';
import { deleteRange, insertLines } from './writeText.ts';

/** Whether the deck has changed, or only the caret; null when the text has no use for it. */
export type TextOutcome = 'edited' | 'moved' | null;
export type TextMark = 'bold' | 'italic' | 'underline' | 'strike';

/** A paragraph that is chosen, and the first of its runs, by which the deck knows it. */
export interface ChosenParagraph {
  shape: number;
  para: number;
  run: number;
}

type Dressing = (
  core: OpenDeck,
  slide: number,
  letters: Pick<RunPiece, 'run' | 'from' | 'to'>,
) => boolean;

const MARKS = { bold: 'b', italic: 'i', underline: 'u', strike: 's' } as const;

/**
 * Writes in the text of a shape. It holds no text: that is read from the scene of the slide and changed in the deck. After
 * each change, members want the scene as it is then.
 */
export class CanvasTextEditor extends CaretInText {
  /** Another one writes so that changes can be rejected. */
  pen: Pen = plainPen;
  /** What was chosen at a caret for the letters that are typed there next. */
  #coming: { caret: TextCaret; look: CommonLook; changes: Dressing[] } | undefined;

  // What is chosen

  selectionRunSegments(...view: SlideView): (RunPlace & { len: number; text: string })[] {
    const segments = this.#pieces(view);
    return segments.map(({ run, from, to, text }) => ({ run, char: from, len: to - from, text }));
  }

  #pieces(view: SlideView): RunPiece[] {
    const range = this.selection();
    return range ? piecesIn(this.own(view), range) : [];
  }

  selectedText(...view: SlideView): string {
    const range = this.selection();
    if (!range) return '';
    const { start, end } = range;
    return this.own(view)
      .filter(({ para }) => para >= start.para && para <= end.para)
      .map((paragraph) => piecesIn([paragraph], range))
      .map((pieces) => pieces.map(({ text }) => text).join(''))
      .join('\n');
  }

  /** Those that the selection covers, or that of the caret. */
  selectionParagraphs(...view: SlideView): ChosenParagraph[] {
    const { caret } = this;
    if (!caret) return [];
    const { start, end } = this.selection() ?? { start: caret, end: caret };
    return this.own(view)
      .filter(({ para }) => para >= start.para && para <= end.para)
      .map(({ shape, para, runOffset }) => ({ shape, para, run: runOffset }));
  }

  /** What the chosen letters have in common, or how the next typed letter looks. */
  look(...view: SlideView): CommonLook {
    const pieces = this.#pieces(view);
    if (pieces.length > 0) return commonLook(pieces.map(({ look }) => look));
    const paragraph = this.paragraph(view);
    const here = paragraph ? runPlaceAt(paragraph, this.caret?.byte ?? 0).look : {};
    return { ...here, ...this.#comingHere()?.look };
  }

  /** In points, as one sees it: a shape can make its text smaller. */
  selectionFontSize(...view: SlideView): number {
    const { sz = 0 } = this.look(...view);
    const shown = this.#shownSize(view);
    return shown === 1 ? sz / 100 : Math.round((sz * shown) / 100);
  }

  selectionFontFamily(...view: SlideView): string {
    return this.look(...view).f ?? '';
  }

  #shownSize([scene]: SlideView): number {
    return (scene.shapes[this.caret?.shape ?? -1]?.fscale ?? 100_000) / 100_000;
  }

  // Writing

  /** Line feeds begin paragraphs. */
  insertAtCaret(
    ...[core, slide, scene, width, height, scale, text]: [...EditedSlide, text: string]
  ): TextOutcome {
    const place = this.caretRunChar(scene, width, height, scale);
    return place ? this.#insert(core, slide, place, text) : null;
  }

  #insert(core: OpenDeck, slide: number, place: RunPlace, text: string): TextOutcome {
    const { caret } = this;
    if (!caret || !insertLines(core, slide, place, text, this.pen)) return null;
    const lines = text.split('\n');
    const coming = lines.length === 1 ? this.#comingHere()?.changes : undefined;
    const to = place.char + Array.from(text).length;
    for (const change of coming ?? [])
      change(core, slide, { run: place.run, from: place.char, to });
    const bytes = new TextEncoder().encode(lines.at(-1)).length;
    const before = lines.length === 1 ? caret.byte : 0;
    this.moveTo({ para: caret.para + lines.length - 1, byte: before + bytes });
    return 'edited';
  }

  /** In the place of what is chosen, and in the look of its first letters. */
  replaceSelected(
    ...[core, slide, scene, width, height, scale, text]: [...EditedSlide, text: string]
  ): TextOutcome {
    const view: SlideView = [scene, width, height, scale];
    const [first] = this.#pieces(view);
    const isDeleted = this.deleteSelected(core, slide, ...view);
    const place = first ? { run: first.run, char: first.from } : this.caretRunChar(...view);
    const outcome = place && text !== '' ? this.#insert(core, slide, place, text) : null;
    return isDeleted ? 'edited' : outcome;
  }

  deleteSelected(...[core, slide, ...view]: EditedSlide): boolean {
    const range = this.selection();
    return range !== undefined && this.deleteSelection(core, slide, this.own(view), range);
  }

  /** Of the paragraphs of the shape that holds the caret, which goes behind what stays when it goes on to the right. */
  deleteSelection(
    core: OpenDeck,
    slide: number,
    paragraphs: readonly LaidParagraph[],
    range: TextRange,
    step: Step = -1,
  ): boolean {
    const kept = deleteRange(core, slide, paragraphs, range, this.pen);
    if (kept === undefined) return false;
    const { para, byte } = range.start;
    this.moveTo({ para, byte: step === 1 ? byte + kept : byte });
    return true;
  }

  splitAtCaret(...[core, slide, ...view]: EditedSlide): TextOutcome {
    const { caret } = this;
    const place = this.caretRunChar(...view);
    if (!caret || !place || !this.pen.split(core, slide, place.run, place.char)) return null;
    this.moveTo({ para: caret.para + 1, byte: 0 });
    return 'edited';
  }

  /** Null for keys that mean nothing in a text, and for those up and down: see `moveLine`. */
  handleKey(
    ...[core, slide, scene, width, height, scale, event]: [...EditedSlide, event: TextKey]
  ): TextOutcome {
    const view: SlideView = [scene, width, height, scale];
    if (!this.paragraph(view)) return null;
    return pressTextKey(this, [core, slide, ...view], this.own(view), event);
  }

  // Looks; a caret keeps them for the letters that are typed next

  /** Off where all chosen letters have it, else on. */
  applyFormat(
    ...[core, slide, scene, width, height, scale, kind]: [...EditedSlide, kind: TextMark]
  ): TextOutcome {
    const view: SlideView = [scene, width, height, scale];
    const flag = MARKS[kind];
    const wanted = this.look(...view)[flag] === 1 ? 0 : 1;
    const look = { [kind]: `${wanted}` };
    return this.#dress(
      [core, slide, ...view],
      { [flag]: wanted },
      (core, slide, { run, from, to }) => formatLetters(core, slide, run, [from, to], look),
    );
  }

  /** Six digits; "" for the colour of the theme, or no highlight. */
  applyColor(
    ...[core, slide, scene, width, height, scale, colour, target = 'text']: [
      ...EditedSlide,
      colour: string,
      target?: 'text' | 'highlight',
    ]
  ): TextOutcome {
    const part = target === 'highlight' ? 'hl' : 'c';
    const look = { [part]: colour || undefined };
    const on: EditedSlide = [core, slide, scene, width, height, scale];
    return this.#dress(on, look, (core, slide, { run, from, to }) =>
      formatLetters(core, slide, run, [from, to], {
        [target === 'highlight' ? 'highlight' : 'colour']: colour,
      }),
    );
  }

  applyFontFamily(
    ...[core, slide, scene, width, height, scale, family]: [...EditedSlide, family: string]
  ): TextOutcome {
    const on: EditedSlide = [core, slide, scene, width, height, scale];
    return this.#dress(on, { f: family }, (core, slide, { run, from, to }) =>
      formatLetters(core, slide, run, [from, to], { font: family }),
    );
  }

  /** In points, as `selectionFontSize` answers it. */
  applyFontSize(
    ...[core, slide, scene, width, height, scale, points]: [...EditedSlide, points: number]
  ): TextOutcome {
    const view: SlideView = [scene, width, height, scale];
    const size = Math.round((points * 100) / this.#shownSize(view));
    return this.#dress([core, slide, ...view], { sz: size }, (core, slide, { run, from, to }) =>
      formatLetters(core, slide, run, [from, to], { size: `${size}` }),
    );
  }

  #dress([core, slide, ...view]: EditedSlide, look: CommonLook, change: Dressing): TextOutcome {
    const pieces = this.#pieces(view).toReversed();
    for (const piece of pieces) change(core, slide, piece);
    if (pieces.length > 0) return 'edited';
    const { caret } = this;
    const before = this.#comingHere();
    if (caret) {
      const changes = [...(before?.changes ?? []), change];
      this.#coming = { caret, look: { ...before?.look, ...look }, changes };
    }
    return 'moved';
  }

  /** Whoever moves the caret no longer means it. */
  #comingHere() {
    const { caret } = this;
    const before = this.#coming?.caret;
    const isHere = caret && before?.shape === caret.shape && isSamePlace(before, caret);
    if (!isHere) this.#coming = undefined;
    return this.#coming;
  }

  // What one sees, in pixels of the canvas

  /** The upper end of the caret. */
  caretOnCanvas(...view: SlideView): Place | undefined {
    const paragraph = this.paragraph(view);
    const caret = paragraph && caretBox(this.layout, paragraph, this.caret?.byte ?? 0);
    if (!caret) return undefined;
    const [x, y] = pointOnCanvas(paragraph, [caret.x, caret.y]);
    return { ...caret, x, y };
  }

  /** One for each line of what is chosen, before the canvas is turned as the shape is. */
  selectionPlaces(...view: SlideView): Place[] {
    const range = this.selection();
    return range ? chosenBoxes(this.layout, this.own(view), range) : [];
  }

  drawCaret(
    ...[context, scene, width, height, scale, showCaret = true]: [
      context: DrawingContext,
      ...SlideView,
      showCaret?: boolean,
    ]
  ): void {
    const view: SlideView = [scene, width, height, scale];
    const { caret } = this;
    const shape = scene.shapes[caret?.shape ?? -1];
    const paragraph = this.paragraph(view);
    if (!caret || !shape || !paragraph) return;
    turnedAsText(context, shape, paragraph, () => {
      drawChosen(context, this.selectionPlaces(...view));
      if (!showCaret) return;
      drawCaretLine(context, this.layout, paragraph, caret.byte, caretFallbackColor(shape));
    });
  }
}
