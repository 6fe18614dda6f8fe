import { unescape } from '../office/xmlEscapes.ts';
import type { CellColumns } from './packedCells.ts';
import { COLUMNS, placeOfRef, ROWS } from './references.ts';
import { readText } from './writtenText.ts';

/** What a row says of itself. */
export interface ScannedRow {
  row: number;
  height: string | undefined;
  hidden: string | undefined;
}

/** Of the texts that the sheets share: where each begins and ends. */
export interface SharedTexts {
  text: string;
  starts: readonly number[];
  ends: readonly number[];
}

/**
 * Reads the rows of a sheet from its source, letter by letter: a tree of a million cells would take seconds. `source` is
 * what stands within `sheetData`.
 */
export function scanSheet(
  source: string,
  shared: SharedTexts,
): { cells: CellColumns; rows: ScannedRow[] } {
  const found = new FoundCells(shared);
  const rows: ScannedRow[] = [];
  const scan = new Scanner(source);
  let row = 0;
  for (let name = scan.open(); name !== undefined; name = scan.open()) {
    if (name !== 'row') {
      scan.skip();
      continue;
    }
    const attributes = scan.attributes();
    row = Math.min(Number(attributes.get('r')) || row + 1, ROWS);
    rows.push({ row, height: attributes.get('ht'), hidden: attributes.get('hidden') });
    if (!scan.isEmpty) readRow(scan, found, row);
  }
  return { cells: found.packed(), rows };
}

function readRow(scan: Scanner, found: FoundCells, row: number): void {
  let column = 0;
  for (let name = scan.open(); name !== undefined; name = scan.open()) {
    const attributes = name === 'c' ? scan.attributes() : undefined;
    // Without a reference, a cell follows the one before it.
    const place =
      attributes && (placeOfRef(attributes.get('r') ?? '') ?? { row, column: column + 1 });
    if (!attributes || !place || place.column > COLUMNS) {
      scan.skip();
      continue;
    }
    column = place.column;
    const style = Number(attributes.get('s')) || 0;
    found.begin(place.row, column, style, attributes.get('t') ?? 'n');
    if (!scan.isEmpty) readCell(scan, found);
  }
}

function readCell(scan: Scanner, found: FoundCells): void {
  for (let name = scan.open(); name !== undefined; name = scan.open()) {
    if (name === 'v') found.value(readText(scan.text(name)));
    else if (name === 'is') found.value(plainText(scan));
    else if (name === 'f') {
      const attributes = scan.attributes();
      const text = scan.isEmpty ? '' : scan.text(name);
      found.formula(text, attributes);
    } else scan.skip();
  }
}

/** The runs of a text that stands in its cell, without what tells how it is read aloud. */
function plainText(scan: Scanner): string {
  let text = '';
  if (scan.isEmpty) return text;
  for (let name = scan.open(); name !== undefined; name = scan.open()) {
    if (name === 't') text += readText(scan.text(name));
    else if (name === 'r') text += plainText(scan);
    else scan.skip();
  }
  return text;
}

/** Goes from tag to tag. Names lose their prefixes. */
class Scanner {
  readonly #source: string;
  #at = 0;
  /** Of the tag that was opened last: it has no content. */
  isEmpty = false;
  #tag: [from: number, to: number] = [0, 0];

  constructor(source: string) {
    this.#source = source;
  }

  /** The next element within the one that is open; undefined at its end, which is left then. */
  open(): string | undefined {
    const source = this.#source;
    for (;;) {
      const sign = source.indexOf('<', this.#at);
      if (sign < 0) {
        this.#at = source.length;
        return undefined;
      }
      const next = source.charCodeAt(sign + 1);
      if (next === SLASH) {
        this.#at = endOf(source, sign, '>');
        return undefined;
      }
      if (next === EXCLAMATION || next === QUESTION) {
        this.#at = endOf(source, sign, source.startsWith('<!--', sign) ? '-->' : '>');
        continue;
      }
      return this.#enter(sign + 1);
    }
  }

  #enter(from: number): string {
    const source = this.#source;
    let [at, name] = [from, from];
    for (; ; at += 1) {
      const code = source.charCodeAt(at);
      if (code === COLON) name = at + 1;
      // A blank, the end, or a text that breaks off.
      if (code <= 32 || code === GREATER || code === SLASH || Number.isNaN(code)) break;
    }
    const named = source.slice(name, at);
    let end = source.indexOf('>', at);
    if (end < 0) end = source.length;
    this.#tag = [at, end];
    this.isEmpty = source.charCodeAt(end - 1) === SLASH;
    this.#at = end + 1;
    return named;
  }

  attributes(): ReadonlyMap<string, string> {
    const attributes = new Map<string, string>();
    const [from, to] = this.#tag;
    const source = this.#source;
    let at = from;
    while (at < to) {
      const equals = source.indexOf('=', at);
      if (equals < 0 || equals > to) break;
      let open = equals + 1;
      while (source.charCodeAt(open) <= 32) open += 1;
      const close = source.indexOf(source.charAt(open), open + 1);
      if (close < 0) break;
      const name = source.slice(at, equals).trim();
      attributes.set(name.slice(name.indexOf(':') + 1), unescape(source.slice(open + 1, close)));
      at = close + 1;
    }
    return attributes;
  }

  /** What stands in the element that was opened last, which is left then. */
  text(name: string): string {
    if (this.isEmpty) return '';
    const source = this.#source;
    const end = source.indexOf('<', this.#at);
    const text = unescape(source.slice(this.#at, end < 0 ? source.length : end));
    this.#at = end < 0 ? source.length : end;
    if (source.startsWith('<![CDATA[', end)) {
      const close = source.indexOf(']]>', end);
      this.#at = close < 0 ? source.length : close + 3;
      return text + source.slice(end + 9, close < 0 ? source.length : close) + this.text(name);
    }
    this.open();
    return text;
  }

  skip(): void {
    if (this.isEmpty) return;
    for (let inner = this.open(); inner !== undefined; inner = this.open()) this.skip();
  }
}

const [SLASH, EXCLAMATION, QUESTION, COLON, GREATER] = [47, 33, 63, 58, 62];

function endOf(source: string, from: number, sign: string): number {
  const end = source.indexOf(sign, from);
  return end < 0 ? source.length : end + sign.length;
}

/** Gathers the cells of a sheet into columns of numbers. */
class FoundCells {
  readonly #shared: SharedTexts;
  readonly #rows: number[] = [];
  readonly #columns: number[] = [];
  readonly #styles: number[] = [];
  readonly #types: number[] = [];
  readonly #typeNames = ['n', 's'];
  readonly #starts: number[] = [];
  readonly #ends: number[] = [];
  #texts: string[] = [];
  #length = 0;
  readonly #formulas: { cell: number; start: number; end: number; origin: string | undefined }[] =
    [];
  #formulaText = '';
  /** The cells that define a shared formula, by its index. */
  readonly #origins = new Map<string, { cell: number; start: number; end: number }>();
  readonly #arrays = new Map<number, string>();
  #isSorted = true;

  constructor(shared: SharedTexts) {
    this.#shared = shared;
  }

  begin(row: number, column: number, style: number, type: string): void {
    const [lastRow = 0, lastColumn = 0] = [this.#rows.at(-1), this.#columns.at(-1)];
    if (row < lastRow || (row === lastRow && column <= lastColumn)) this.#isSorted = false;
    let known = this.#typeNames.indexOf(type);
    if (known < 0) known = this.#typeNames.push(type) - 1;
    this.#rows.push(row);
    this.#columns.push(column);
    this.#styles.push(style);
    this.#types.push(known);
    this.#starts.push(1);
    this.#ends.push(0);
  }

  value(text: string): void {
    const cell = this.#rows.length - 1;
    let [start, end]: [number | undefined, number | undefined] = [undefined, undefined];
    if (this.#typeNames[this.#types[cell] ?? 0] === 's') {
      [start, end] = [this.#shared.starts[Number(text)], this.#shared.ends[Number(text)]];
    } else {
      start = this.#length;
      this.#texts.push(text);
      end = this.#length += text.length;
    }
    this.#starts[cell] = start ?? 1;
    this.#ends[cell] = end ?? 0;
  }

  formula(text: string, attributes: ReadonlyMap<string, string>): void {
    const cell = this.#rows.length - 1;
    const type = attributes.get('t');
    const index = type === 'shared' ? attributes.get('si') : undefined;
    const start = this.#formulaText.length;
    this.#formulaText += text;
    const own = { cell, start, end: this.#formulaText.length };
    const ref = attributes.get('ref');
    if (type === 'array' && ref !== undefined) this.#arrays.set(cell, ref);
    if (index !== undefined && text !== '') this.#origins.set(index, own);
    if (text !== '') this.#formulas.push({ ...own, origin: undefined });
    else if (index !== undefined) this.#formulas.push({ ...own, origin: index });
  }

  packed(): CellColumns {
    const order = this.#isSorted ? undefined : this.#order();
    const placed = (numbers: readonly number[]) =>
      order ? order.map((cell) => numbers[cell] ?? 0) : numbers;
    // Where a cell stands now.
    const now = order && new Map(order.map((cell, at) => [cell, at]));
    const at = (cell: number) => (now ? (now.get(cell) ?? -1) : cell);
    // A cell may point to a formula that is defined further down.
    const formulas = this.#formulas
      .flatMap(({ cell, start, end, origin }) => {
        const written = origin === undefined ? { cell, start, end } : this.#origins.get(origin);
        return written && at(cell) >= 0
          ? [{ ...written, cell: at(cell), origin: at(written.cell) }]
          : [];
      })
      .toSorted((one, other) => one.cell - other.cell);
    return {
      rows: Uint32Array.from(placed(this.#rows)),
      columns: Uint16Array.from(placed(this.#columns)),
      lastColumn: this.#columns.reduce((last, column) => Math.max(last, column), 0),
      styles: Uint16Array.from(placed(this.#styles)),
      types: Uint8Array.from(placed(this.#types)),
      typeNames: this.#typeNames,
      starts: Uint32Array.from(placed(this.#starts)),
      ends: Uint32Array.from(placed(this.#ends)),
      text: this.#texts.join(''),
      formulas: {
        cells: Uint32Array.from(formulas, ({ cell }) => cell),
        starts: Uint32Array.from(formulas, ({ start }) => start),
        ends: Uint32Array.from(formulas, ({ end }) => end),
        origins: Uint32Array.from(formulas, ({ origin }) => origin),
        text: this.#formulaText,
        arrays: new Map(
          [...this.#arrays].flatMap(([cell, ref]) => (at(cell) < 0 ? [] : [[at(cell), ref]])),
        ),
      },
    };
  }

  /** Row by row. Of a cell that is there twice, the last one counts. */
  #order(): number[] {
    const last = new Map<number, number>();
    for (const [cell, row] of this.#rows.entries()) {
      last.set(row * (COLUMNS + 1) + (this.#columns[cell] ?? 0), cell);
    }
    return [...last].toSorted(([one], [other]) => one - other).map(([, cell]) => cell);
  }
}
