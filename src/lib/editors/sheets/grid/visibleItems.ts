import type { WorkbookCell } from '@dovrane/engines/sheets/records.ts';
import type { CellRange } from '@dovrane/engines/sheets/references.ts';
import { kindOf } from '@dovrane/engines/sheets/numberFormats.ts';
import { BUCKET, isShown, type Axis, type GridModel, type Measurer } from './gridModel.ts';

export interface Viewport {
  top: number;
  left: number;
  width: number;
  height: number;
}

type Align = 'left' | 'center' | 'right';

export interface LaidCell {
  row: number;
  column: number;
  cell: WorkbookCell;
  text: string;
  align: Align;
  left: number;
  /** Wider than its column when the text runs over into others. */
  width: number;
}

export interface LaidMerge {
  range: CellRange;
  cell: WorkbookCell | undefined;
  text: string;
  align: Align;
  top: number;
  left: number;
  width: number;
  height: number;
}

export interface VisibleItems {
  rows: readonly number[];
  columns: readonly number[];
  cells: LaidCell[];
  merges: LaidMerge[];
  /** How many merged cells were looked at. */
  visited: number;
}

/** What is in sight, and a little more around it. */
export function visibleGridItems(
  model: GridModel,
  view: Viewport,
  overscan: number,
  measurer: Measurer,
): VisibleItems {
  const rows = within(model.rows, view.top - overscan, view.top + view.height + overscan);
  const columns = within(model.columns, view.left - overscan, view.left + view.width + overscan);
  if (rows.length === 0 || columns.length === 0) {
    return { rows, columns, cells: [], merges: [], visited: 0 };
  }
  const { merges, spans, visited } = layMerges(model, rows, columns, measurer);
  const cells = rows.flatMap((row) =>
    new Row(model, row, spans.get(row) ?? [], measurer).lay(columns),
  );
  return { rows, columns, cells, merges, visited };
}

/** The rows or columns that meet a stretch; hidden ones have no size and meet none. */
export function within({ count, offsets }: Axis, from: number, to: number): number[] {
  let [low, high] = [1, count + 1];
  while (low < high) {
    const middle = (low + high) >>> 1;
    if ((offsets[middle] ?? 0) <= from) low = middle + 1;
    else high = middle;
  }
  const found: number[] = [];
  for (let index = low; index <= count && (offsets[index - 1] ?? 0) < to; index += 1) {
    if ((offsets[index] ?? 0) > (offsets[index - 1] ?? 0)) found.push(index);
  }
  return found;
}

type Span = [left: number, right: number];

function layMerges(
  { merges, mergesByBucket, at, rows, columns }: GridModel,
  seenRows: readonly number[],
  seenColumns: readonly number[],
  measurer: Measurer,
) {
  const [first = 0, last = 0] = [seenRows[0], seenRows.at(-1)];
  const [leftmost = 0, rightmost = 0] = [seenColumns[0], seenColumns.at(-1)];
  const spans = new Map<number, Span[]>();
  const laid: LaidMerge[] = [];
  const visited = new Set<number>();
  for (let bucket = Math.floor(first / BUCKET); bucket <= Math.floor(last / BUCKET); bucket += 1) {
    for (const index of mergesByBucket.get(bucket) ?? []) visited.add(index);
  }
  for (const index of visited) {
    const range = merges[index];
    if (!range || range.bottom < first || range.top > last) continue;
    const { top, left, bottom, right } = range;
    for (let row = Math.max(top, first); row <= Math.min(bottom, last); row += 1) {
      spans.set(row, [...(spans.get(row) ?? []), [left, right]]);
    }
    if (right < leftmost || left > rightmost) continue;
    const box = {
      top: rows.offsets[top - 1] ?? 0,
      left: columns.offsets[left - 1] ?? 0,
      height: (rows.offsets[bottom] ?? 0) - (rows.offsets[top - 1] ?? 0),
      width: (columns.offsets[right] ?? 0) - (columns.offsets[left - 1] ?? 0),
    };
    if (box.width === 0 || box.height === 0) continue;
    const cell = at(top, left);
    const text = isShown(cell) ? fitted(cell, measurer.text(cell), box.width, measurer) : '';
    laid.push({ range, cell, text, align: cell?.horizontal ?? 'left', ...box });
  }
  laid.sort((one, other) => one.range.top - other.range.top || one.range.left - other.range.left);
  return { merges: laid, spans, visited: visited.size };
}

/** A number that does not fit would be read as another one. */
function fitted(cell: WorkbookCell, text: string, width: number, measurer: Measurer): string {
  const { padding, isNumber } = measurer;
  if (!isNumber(cell) || measurer.width(text, cell) + padding <= width) return text;
  const room = width - padding;
  const shorter =
    withFewerDecimals(cell, text, room, measurer) ??
    measurer.shorter?.(cell).find((one) => measurer.width(one, cell) <= room);
  if (shorter !== undefined) return shorter;
  return '#'.repeat(Math.max(1, Math.floor((width - padding) / measurer.width('#'))));
}

/** In the general format, as many decimals are shown as there is room for. */
function withFewerDecimals(
  cell: WorkbookCell,
  text: string,
  room: number,
  { width }: Measurer,
): string | undefined {
  const point = /^-?\d+([.,])\d+$/.exec(text)?.[1];
  if (!point || kindOf(cell.numFmt) !== 'general') return undefined;
  const most = Math.floor(room / width('0')) - text.indexOf(point);
  for (let decimals = Math.min(most, 15); decimals >= 0; decimals -= 1) {
    const shorter = String(Number(Number(cell.value).toFixed(decimals))).replace('.', point);
    if (width(shorter, cell) <= room) return shorter;
  }
  return undefined;
}

export function alignOf(cell: WorkbookCell, { isNumber }: Pick<Measurer, 'isNumber'>): Align {
  if (cell.horizontal) return cell.horizontal;
  if (cell.type === 'b' || cell.type === 'e') return 'center';
  return isNumber(cell) ? 'right' : 'left';
}

/** Lays out one row: texts run over into cells that have nothing to show. */
class Row {
  readonly #model: GridModel;
  readonly #row: number;
  readonly #spans: readonly Span[];
  readonly #measurer: Measurer;
  readonly #filled: ReadonlySet<number>;

  constructor(model: GridModel, row: number, spans: readonly Span[], measurer: Measurer) {
    this.#model = model;
    this.#row = row;
    this.#spans = spans;
    this.#measurer = measurer;
    this.#filled = new Set(model.filled.get(row));
  }

  lay(columns: readonly number[]): LaidCell[] {
    const filled = this.#model.filled.get(this.#row);
    const [first = 0, last = 0] = [columns[0], columns.at(-1)];
    const [from, to] = [this.#start(first), this.#end(last)];
    const items: LaidCell[] = [];
    const before = this.#cell(filled.findLast((column) => column < first));
    if (before && before.left + before.width > from) items.push(before);
    for (const column of columns) {
      const laid = this.#filled.has(column) ? this.#cell(column) : undefined;
      if (laid) items.push(laid);
    }
    const after = this.#cell(filled.find((column) => column > last));
    if (after && after.left < to) items.push(after);
    // Empty cells that are there, but for those over which a text runs.
    const texts = [...items];
    for (const column of columns) {
      const cell =
        this.#filled.has(column) || this.#isMerged(column) ? undefined : this.#at(column);
      const left = this.#start(column);
      if (!cell || texts.some((one) => one.left <= left && one.left + one.width > left)) continue;
      const width = this.#end(column) - left;
      items.push({ row: this.#row, column, cell, text: '', align: 'left', left, width });
    }
    return items.toSorted((one, other) => one.column - other.column);
  }

  #start = (column: number) => this.#model.columns.offsets[column - 1] ?? 0;
  #end = (column: number) => this.#model.columns.offsets[column] ?? 0;
  #at = (column: number) => this.#model.at(this.#row, column);
  #isMerged = (column: number) =>
    this.#spans.some(([left, right]) => column >= left && column <= right);
  #isBlocked = (column: number) =>
    column < 1 ||
    column > this.#model.columns.count ||
    this.#filled.has(column) ||
    this.#isMerged(column);

  #cell(column: number | undefined): LaidCell | undefined {
    const cell = column === undefined || this.#isMerged(column) ? undefined : this.#at(column);
    if (!isShown(cell) || column === undefined) return undefined;
    const measurer = this.#measurer;
    const align = alignOf(cell, measurer);
    let [left, right] = [this.#start(column), this.#end(column)];
    const own = right - left;
    const text = fitted(cell, measurer.text(cell), own, measurer);
    const missing = measurer.width(text, cell) + measurer.padding - own;
    if (missing > 0 && !measurer.isNumber(cell)) {
      const half = align === 'center' ? missing / 2 : missing;
      if (align !== 'right') right = this.#reach(column, 1, half);
      if (align !== 'left') left = this.#reach(column, -1, half);
    }
    return { row: this.#row, column, cell, text, align, left, width: right - left };
  }

  /** How far a text gets that needs so much more room. */
  #reach(column: number, step: 1 | -1, missing: number): number {
    let [at, left] = [column, missing];
    while (left > 0 && !this.#isBlocked(at + step)) {
      at += step;
      left -= this.#end(at) - this.#start(at);
    }
    return step === 1 ? this.#end(at) : this.#start(at);
  }
}
