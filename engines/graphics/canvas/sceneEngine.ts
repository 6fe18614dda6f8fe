import { freshId } from '../scene/freshId.ts';
import type { Box, DvgShape, Point, TableShape, TextShape } from '../scene/shapes.ts';
import { boxOfPoints, centreOf, cornersOf, isWithin, shapeBounds } from '../shapes/bounds.ts';
import { turnPoint } from '../shapes/resize.ts';
import {
  CELL_MARGIN,
  cellsOf,
  cellText,
  changeCell,
  newTable,
  readCellId,
  type PlacedCell,
} from '../tables/cells.ts';
import { LEAST_CELL } from '../tables/changeTable.ts';
import type { Numbers } from './canvasEngine.ts';
import type { LaidLetters } from './laidLetters.ts';
import type { View } from './sceneLayers.ts';
import { applyLook, byteLength } from './writeText.ts';
import { WritingEngine } from './writingEngine.ts';

export type TableLine =
  | { column: number; row?: undefined; size: number }
  | { row: number; column?: undefined; size: number };

/** The records of a drawing and of its tables, what is chosen of them, and where they stand in the view. */
export abstract class SceneEngine extends WritingEngine {
  protected abstract override readonly letters: LaidLetters;
  protected shapes: readonly DvgShape[] = [];
  protected byId: ReadonlyMap<string, DvgShape> = new Map();
  protected selected: readonly string[] = [];
  protected view: View = { x: 0, y: 0, zoom: 1 };

  /** Hears at once of what is written. */
  protected abstract onwrite(record: DvgShape): void;

  protected take(shapes: readonly DvgShape[]): void {
    this.shapes = shapes;
    this.byId = new Map(shapes.map((shape) => [shape.id, shape]));
    this.change();
  }

  protected put(record: DvgShape): void {
    this.take(
      this.byId.has(record.id)
        ? this.shapes.map((shape) => (shape.id === record.id ? record : shape))
        : [...this.shapes, record],
    );
  }

  setView(view: View): void {
    const { x, y, zoom } = this.view;
    if (view.x === x && view.y === y && view.zoom === zoom) return;
    this.view = { ...view };
    this.change();
  }

  // Places

  getZoom(): number {
    return this.view.zoom;
  }

  panBy(dx: number, dy: number): void {
    const { x, y, zoom } = this.view;
    this.setView({ x: x + dx, y: y + dy, zoom });
  }

  worldToScreen(x: number, y: number): Numbers {
    const view = this.view;
    return [view.x + x * view.zoom, view.y + y * view.zoom];
  }

  protected toScene(x: number, y: number): Point {
    const view = this.view;
    return { x: (x - view.x) / view.zoom, y: (y - view.y) / view.zoom };
  }

  protected boxOf(shape: DvgShape): Box {
    const isLaid = shape.kind === 'text' && shape.pathId === undefined;
    return isLaid ? this.letters.bounds(shape) : shapeBounds(shape);
  }

  // What is chosen

  selectedId(): string | null {
    return this.selected.at(-1) ?? null;
  }

  selectedIds(): readonly string[] {
    return this.selected;
  }

  setSelected(id: string | null): void {
    this.setSelectedSet(id === null ? [] : [id]);
  }

  setSelectedSet(ids: readonly string[]): void {
    const known = [...new Set(ids)].filter((id) => this.byId.has(id));
    const before = this.selected;
    if (known.length === before.length && known.every((id, at) => id === before[at])) return;
    this.selected = known;
    this.change();
  }

  shapeBbox(id: string): Numbers {
    const shape = this.byId.get(id);
    if (!shape) return [];
    const { x, y, w, h } = this.boxOf(shape);
    return [x, y, w, h];
  }

  // Records, also those of cells

  shapeJson(id: string): DvgShape | null {
    const shape = this.byId.get(id);
    if (shape) return shape;
    const cell = this.#cellOf(id);
    return cell ? cellText(cell.table, cell.placed) : null;
  }

  replaceShape(id: string, record: DvgShape): void {
    const cell = this.byId.has(id) ? undefined : this.#cellOf(id);
    const whole = cell && record.kind === 'text' ? this.#written(cell, record) : record;
    this.put(whole);
    this.onwrite(whole);
  }

  #table(id: string): TableShape | undefined {
    const shape = this.byId.get(id);
    return shape?.kind === 'table' ? shape : undefined;
  }

  #cellOf(id: string): { table: TableShape; placed: PlacedCell } | undefined {
    const place = readCellId(id);
    const table = place && this.#table(place.table);
    const placed =
      table &&
      cellsOf(table).find(({ row, column }) => row === place.row && column === place.column);
    return placed && { table, placed };
  }

  /** A row grows with what stands in it. */
  #written(
    { table, placed }: { table: TableShape; placed: PlacedCell },
    { text, spans }: TextShape,
  ): TableShape {
    const { row, column } = placed;
    const changed = changeCell(table, row, column, ({ spans: _spans, ...cell }) => ({
      ...cell,
      text,
      ...(spans && { spans }),
    }));
    const now = cellsOf(changed).find((one) => one.row === row && one.column === column);
    if (!now) return changed;
    const { y, h } = this.letters.bounds(cellText(changed, now));
    const missing = y + h + CELL_MARGIN - (now.box.y + now.box.h);
    const last = row + Math.max(1, now.cell.rows ?? 1) - 1;
    if (missing <= 0) return changed;
    const rows = changed.rows.map((height, at) => (at === last ? height + missing : height));
    return { ...changed, rows };
  }

  protected override turnOf(text: TextShape): { centre: Point; degrees: number } {
    const table = this.byId.has(text.id) ? undefined : this.#cellOf(text.id)?.table;
    if (!table) return super.turnOf(text);
    return { centre: centreOf(shapeBounds(table)), degrees: table.rotation ?? 0 };
  }

  // Tables

  /** Stands in the drawing once its record is there. */
  insertTable(x: number, y: number, rows: number, columns: number): string {
    const id = freshId(this.byId, 'table');
    this.put(newTable(id, this.toScene(x, y), rows, columns));
    return id;
  }

  cellAt(id: string, x: number, y: number): Numbers {
    const table = this.#table(id);
    if (!table) return [];
    const at = turnPoint(this.toScene(x, y), centreOf(shapeBounds(table)), -(table.rotation ?? 0));
    const found = cellsOf(table).find(({ box }) => isWithin(at, box));
    return found ? [found.row, found.column] : [];
  }

  cellRect(id: string, row: number, column: number): Numbers {
    const cell = this.#cellOf(`${id}|${row}|${column}`);
    if (!cell) return [];
    const { rotation = 0 } = cell.table;
    const centre = centreOf(shapeBounds(cell.table));
    const corners = cornersOf(cell.placed.box).map((corner) => turnPoint(corner, centre, rotation));
    const { x, y, w, h } = boxOfPoints(corners);
    return [x, y, w, h];
  }

  cellText(id: string, row: number, column: number): string | null {
    return this.#cellOf(`${id}|${row}|${column}`)?.placed.cell.text ?? null;
  }

  enterCellEdit(id: string, row: number, column: number): boolean {
    return !this.#table(id)?.locked && this.enterEdit(`${id}|${row}|${column}`);
  }

  /** The line under a point by which a column becomes wider or a row higher, and how large that is now. */
  tableLineAt(id: string, x: number, y: number, reach: number): TableLine | null {
    const table = this.#table(id);
    if (!table || table.locked) return null;
    const at = turnPoint(this.toScene(x, y), centreOf(shapeBounds(table)), -(table.rotation ?? 0));
    const near = (start: number, sizes: readonly number[], place: number) => {
      let edge = start;
      return sizes.findIndex((size) => Math.abs((edge += size) - place) * this.view.zoom <= reach);
    };
    const column = near(table.x, table.cols, at.x);
    if (column >= 0) return { column, size: table.cols[column] ?? 0 };
    const row = near(table.y, table.rows, at.y);
    return row >= 0 ? { row, size: table.rows[row] ?? 0 } : null;
  }

  /** Until whoever drags the line takes the record, the drawing itself does not change. */
  tableSetColWidth(id: string, column: number, width: number): void {
    const table = this.#table(id);
    const to = Math.max(LEAST_CELL, width);
    if (table)
      this.put({ ...table, cols: table.cols.map((one, at) => (at === column ? to : one)) });
  }

  tableSetRowHeight(id: string, row: number, height: number): void {
    const table = this.#table(id);
    const to = Math.max(LEAST_CELL, height);
    if (table) this.put({ ...table, rows: table.rows.map((one, at) => (at === row ? to : one)) });
  }

  /** What is no look of its ground or its lines counts for all its letters. */
  setCellAttr(id: string, row: number, column: number, attribute: string, value: string): void {
    const cell = this.#cellOf(`${id}|${row}|${column}`);
    if (!cell) return;
    if (attribute !== 'align' && attribute !== 'bg') {
      const text = cellText(cell.table, cell.placed);
      const range = [0, byteLength(text.text)] as const;
      return this.replaceShape(text.id, applyLook(text, range, attribute, value));
    }
    const changed = changeCell(cell.table, row, column, ({ [attribute]: _before, ...rest }) => ({
      ...rest,
      ...(value !== '' && { [attribute]: value }),
    }));
    this.replaceShape(id, changed);
  }
}
