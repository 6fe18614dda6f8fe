import type { DvgShape } from '../scene/shapes.ts';
import type { Look } from './writeText.ts';

/** Numbers that belong together, as [x, y, width, height]; boxes follow each other. None where there is nothing. */
export type Numbers = readonly number[];

/**
 * Writes in a text of a drawing, or in a cell of a table, whose id is "<table>|<row>|<column>". Places in a text are bytes
 * of UTF-8, points are pixels of the view, and boxes are in units of the drawing.
 */
export interface TextEngine {
  /** The text in which somebody writes. */
  editingShapeId(): string | null;
  /** Whether that is a text. */
  enterEdit(id: string): boolean;
  /** The record that was written in; of a cell, its table. */
  exitEdit(): DvgShape | null;
  shapeJson(id: string): DvgShape | null;
  replaceShape(id: string, record: DvgShape): void;

  /** [start, end] of what is chosen; both are the same for a caret. */
  editorSelectionRange(): Numbers;
  /** The caret stands at the end, also when that comes before the start. */
  editorSetSelection(start: number, end: number): void;
  editorSelectAll(): void;
  editorSelectLineAt(x: number, y: number): void;
  editorSelectWordAt(x: number, y: number): void;
  /** With `extend`, what is chosen grows or shrinks to there. */
  editorClickAt(x: number, y: number, extend: boolean): void;

  /** To the line above or below, as they are shown; the caret keeps its column on the way. */
  editorStepLine(step: 1 | -1, extend: boolean): void;
  /** To the beginning or the end of the line, as it is shown. */
  editorLineEdge(step: 1 | -1, extend: boolean): void;

  /** In the place of what is chosen; the caret stands behind it. */
  editorInsert(text: string): void;
  /** A picture among the letters, in units of the drawing. */
  editorInsertEmbed(href: string, width: number, height: number, name: string): void;
  /** With nothing chosen, it counts for what is written next. An empty value takes the attribute away. */
  editorApplyToSelection(attribute: string, value: string): void;
  /** Whether all that is chosen is bold, for example, or what is written next. */
  editorHas(attribute: 'bold' | 'italic' | 'underline' | 'strike'): boolean;

  /** What the first chosen letter has beside its text, or what is written next. */
  editorLook(): Look;

  hitTestIndexAt(x: number, y: number): number;
  wordBoundsAt(x: number, y: number): Numbers;
  lineBoundsAt(x: number, y: number): Numbers;
  commentAt(x: number, y: number): string | null;
  /** Of the caret, or of another place where one could stand. */
  editorCaretRect(byte?: number): Numbers;
  /** A box for each line. */
  editorTextRangeRects(start: number, end: number): Numbers;
  worldToScreen(x: number, y: number): Numbers;
}

/** What a drag has moved, and how far. */
export interface Moved {
  ids: readonly string[];
  dx: number;
  dy: number;
}

/**
 * A drawing on a canvas: it draws, finds what lies under a point, and carries out what the pointer does. What comes of
 * that it answers as records; the drawing itself belongs to whoever asks. Whatever cannot begin answers `false`.
 */
export interface CanvasEngine extends TextEngine {
  /** Answers at once while nothing has changed. */
  render(): void;
  getZoom(): number;
  panBy(dx: number, dy: number): void;

  selectedId(): string | null;
  selectedIds(): readonly string[];
  setSelected(id: string | null): void;
  setSelectedSet(ids: readonly string[]): void;
  shapeBbox(id: string): Numbers;

  hitTestId(x: number, y: number): string | null;
  /** `reach` is how far beside a handle a point still means it. */
  handleAt(x: number, y: number, reach: number): string | null;
  cursorForHandle(handle: string): string | null;

  beginDrag(x: number, y: number): boolean;
  dragTo(x: number, y: number): void;
  endDrag(): Moved | null;
  beginResize(handle: string, x: number, y: number): boolean;
  resizeTo(x: number, y: number): void;
  endResize(): DvgShape | null;
  /** With the tool that was chosen last. */
  beginCreate(x: number, y: number): boolean;
  extendCreate(x: number, y: number): void;
  endCreate(): DvgShape | null;
  /** Rubs away parts of a picture. */
  beginErase(x: number, y: number): boolean;
  extendErase(x: number, y: number): void;
  endErase(): DvgShape | null;
  beginMarquee(x: number, y: number): boolean;
  extendMarquee(x: number, y: number): void;
  endMarquee(): void;

  insertTable(x: number, y: number, rows: number, columns: number): string;
  /** [row, column]. */
  cellAt(table: string, x: number, y: number): Numbers;
  cellRect(table: string, row: number, column: number): Numbers;
  cellText(table: string, row: number, column: number): string | null;
  enterCellEdit(table: string, row: number, column: number): boolean;
  tableSetColWidth(table: string, column: number, width: number): void;
  tableSetRowHeight(table: string, row: number, height: number): void;
  setCellAttr(table: string, row: number, column: number, attribute: string, value: string): void;
}
