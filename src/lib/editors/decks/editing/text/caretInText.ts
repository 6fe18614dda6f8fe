import { idsOf } from '@dovrane/engines/deck/draw/shapeEffects.ts';
import { keptText } from '@dovrane/engines/deck/draw/text/keptText.ts';
import type { LaidParagraph } from '@dovrane/engines/deck/draw/text/layoutSceneText.ts';
import type { LayoutEngine } from '@dovrane/engines/text/layoutEngine.ts';
import type { SlideView } from '../slideView.ts';
import { endOf, lineAround, placeAcross, START, wordAround, type Step } from './caretMoves.ts';
import { hitByte, localPt } from './letterPlaces.ts';
import {
  byteOf,
  inOrder,
  isSamePlace,
  runPlaceAt,
  type RunPlace,
  type TextPlace,
  type TextRange,
} from './textPlaces.ts';

/** Where somebody writes: `shape` is its place among those of the scene. */
export interface TextCaret extends TextPlace {
  shape: number;
}

/** How far beside a paragraph a press still means it. */
const BESIDE = 2;

/** The caret in the text of one shape, and what is chosen there. Points are pixels of the canvas. */
export class CaretInText {
  readonly layout: LayoutEngine;
  caret: TextCaret | null = null;
  /** The other end of what is chosen. */
  anchor: TextPlace | null = null;
  /** Where a press began, for as long as the pointer is held. */
  dragAnchor: TextPlace | null = null;
  /** Where the caret came from when it went up or down, for as long as it goes on so. */
  #column: { x: number; caret: TextCaret | null } | null = null;

  constructor(layout: LayoutEngine) {
    this.layout = layout;
  }

  shapeParas(shape: number, ...[scene, width, height, scale]: SlideView): LaidParagraph[] {
    const laid = keptText(scene.shapes, width, height, scale, this.layout);
    return laid.filter((paragraph) => paragraph.shape === shape);
  }

  /** Those of the shape that holds the caret. */
  protected own(view: SlideView): LaidParagraph[] {
    return this.caret ? this.shapeParas(this.caret.shape, ...view) : [];
  }

  protected paragraph(view: SlideView, para = this.caret?.para): LaidParagraph | undefined {
    return this.own(view).find((paragraph) => paragraph.para === para);
  }

  /** Nothing when there are no letters between both ends. */
  selection(): TextRange | undefined {
    const { caret, anchor } = this;
    if (!caret || !anchor || isSamePlace(anchor, caret)) return undefined;
    return inOrder(anchor, { para: caret.para, byte: caret.byte });
  }

  hasAnchor(): boolean {
    return this.anchor !== null;
  }

  clearAnchor(): void {
    this.anchor = null;
  }

  leave(): void {
    this.caret = this.anchor = this.dragAnchor = null;
  }

  /** Within the shape. */
  moveTo({ para, byte }: TextPlace, extend = false): void {
    const { caret } = this;
    if (!caret) return;
    this.anchor = extend ? (this.anchor ?? { para: caret.para, byte: caret.byte }) : null;
    this.caret = { shape: caret.shape, para, byte };
  }

  choose({ start, end }: TextRange): void {
    this.moveTo(start);
    this.moveTo(end, true);
  }

  collapseSelectionToStart(): void {
    const range = this.selection();
    if (range) this.moveTo(range.start);
    this.anchor = null;
  }

  selectWord(...view: SlideView): void {
    const paragraph = this.paragraph(view);
    const word = paragraph && wordAround(paragraph, this.caret?.byte ?? 0);
    if (word) this.choose(word);
  }

  /** The line as one sees it. */
  selectLine(...view: SlideView): void {
    const paragraph = this.paragraph(view);
    const line = paragraph && lineAround(this.layout, paragraph, this.caret?.byte ?? 0);
    if (line) this.choose(line);
  }

  selectAll(...view: SlideView): void {
    const own = this.own(view);
    if (own.length > 0) this.choose({ start: START, end: endOf(own) });
  }

  /** To the line below, or with -1 above; false without a caret. */
  moveLine(step: Step, extend: boolean, ...view: SlideView): boolean {
    const { caret } = this;
    const column = this.#column?.caret === caret ? this.#column?.x : undefined;
    const found = caret && placeAcross(this.layout, this.own(view), caret, step, column);
    if (!found) return false;
    this.moveTo(found.place, extend);
    this.#column = { x: found.x, caret: this.caret };
    return true;
  }

  // Places as the deck knows them

  caretRunChar(...view: SlideView): RunPlace | undefined {
    return this.#runPlaceOf(this.caret, view);
  }

  anchorRunChar(...view: SlideView): RunPlace | undefined {
    return this.#runPlaceOf(this.anchor, view);
  }

  #runPlaceOf(place: TextPlace | null, view: SlideView): RunPlace | undefined {
    const paragraph = place && this.paragraph(view, place.para);
    if (!paragraph) return undefined;
    const { run, char } = runPlaceAt(paragraph, place.byte);
    return { run, char };
  }

  setCaretFromRunChar(...[scene, width, height, scale, run, char]: [...SlideView, ...At]): void {
    for (const one of keptText(scene.shapes, width, height, scale, this.layout)) {
      const byte = byteOf(one, { run, char });
      if (byte !== undefined) this.caret = { shape: one.shape, para: one.para, byte };
    }
  }

  setAnchorFromRunChar(...[scene, width, height, scale, run, char]: [...SlideView, ...At]): void {
    for (const one of this.own([scene, width, height, scale])) {
      const byte = byteOf(one, { run, char });
      if (byte !== undefined) this.anchor = { para: one.para, byte };
    }
  }

  // The pointer

  /** Whether a paragraph was hit: of the shape `only` if it is given, and of none before the first `minShape`. */
  pointerDown(...[scene, width, height, scale, x, y, only, minShape = 0]: Press): boolean {
    this.leave();
    const hidden = new Set(scene.hidden_ids);
    const laid = keptText(scene.shapes, width, height, scale, this.layout);
    const paragraph = laid.findLast((one) => {
      const shape = scene.shapes[one.shape];
      if (one.shape < minShape || one.shape !== (only ?? one.shape)) return false;
      if (!shape || idsOf(shape).some((id) => hidden.has(id))) return false;
      const [atX, atY] = localPt(one, [x, y]);
      const isWithin = atX >= one.x - BESIDE && atX <= one.x + one.w + BESIDE;
      return isWithin && atY >= one.y && atY <= one.y + one.h;
    });
    if (!paragraph) return false;
    const { shape, para } = paragraph;
    const byte = hitByte(this.layout, paragraph, localPt(paragraph, [x, y]));
    this.caret = { shape, para, byte };
    this.dragAnchor = { para, byte };
    return true;
  }

  pointerMove(...[scene, width, height, scale, x, y]: [...SlideView, x: number, y: number]): void {
    const { caret, dragAnchor } = this;
    const own = this.own([scene, width, height, scale]);
    const [first] = own;
    if (!caret || !dragAnchor || !first) return;
    const point = localPt(first, [x, y]);
    const under = own.find((one) => point[1] >= one.y && point[1] <= one.y + one.h);
    const paragraph = under ?? own.find(({ para }) => para === caret.para);
    if (!paragraph) return;
    const { shape, para } = paragraph;
    this.caret = { shape, para, byte: hitByte(this.layout, paragraph, point) };
    this.anchor = dragAnchor;
  }

  pointerUp(): void {
    this.dragAnchor = null;
  }
}

type At = [run: number, char: number];
type Press = [...SlideView, x: number, y: number, only: number | null, minShape?: number];
